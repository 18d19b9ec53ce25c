using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The player prepares a raid. His parties can be changed only in this mode.</summary>
public sealed class GameModeBattleSetupState : IGameComponent
{
    static GameComponentFactory Components => GameComponentFactory.Instance;

    public void Create()
    {
        if (!Components.ContainsComponent<RaidDeckConfigComponent>()) Components.CreateComponent<RaidDeckConfigComponent>();
    }

    public void Destroy()
    {
        if (!Components.TryGetComponent<RaidDeckConfigComponent>(out var decks)) return;
        decks.CommitChanges(isAutoFill: false);
        Components.DestroyComponent<RaidDeckConfigComponent>();
    }
}
