using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The player looks at his guild, or searches one. The guild is updated every minute.</summary>
public sealed class GameModeGuildState : ModeComponent
{
    const float RefreshSeconds = 60;

    float untilRefresh = RefreshSeconds;

    protected override void Update(float seconds)
    {
        if ((untilRefresh -= seconds) > 0) return;
        untilRefresh = RefreshSeconds;
        if (GuildUtilities.LocalPlayerGuild?.Hash is { } guild) House.Service.GetMyGuildInfo(guild);
    }
}
