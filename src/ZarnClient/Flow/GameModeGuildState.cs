using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.GameModes;

/// <summary>The player looks at his guild, or searches one. The guild is updated at once and then every minute.</summary>
public sealed class GameModeGuildState : ModeComponent
{
    const float RefreshSeconds = 60;

    float untilRefresh;
    bool isAsking;

    public override void Create()
    {
        base.Create();
        if (ReplayManagerComponent.Instance is null) GameComponentFactory.Instance.CreateComponent<ReplayManagerComponent>();
    }

    protected override void Update(float seconds)
    {
        if (isAsking || GuildUtilities.LocalPlayerGuild?.Hash is not { } guild || (untilRefresh -= seconds) > 0) return;
        isAsking = true;
        BackendManager.Instance!.Communicator!.GetMyGuildInfo(guild, _ => (isAsking, untilRefresh) = (false, RefreshSeconds));
    }
}
