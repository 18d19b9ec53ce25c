using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>Deals the deck, loads what the raid brings, and goes on once the battle stands.</summary>
public sealed class GameModeLoadCombatAssetsState : ModeComponent
{
    bool dealt, loaded;

    public override void Create()
    {
        base.Create();
        if (GameModeCombatBaseState.Instance is null) GameComponentFactory.Instance.CreateComponent<GameModeCombatBaseState>();
    }

    protected override void Update(float seconds)
    {
        if (!dealt && ZarnCore.Accessors.AStarManager is { Ready: true })
        {
            dealt = true;
            var attacker = AttackingPlayer.Instance!.Profile!;
            CombatDependencyBuilder.Instance!.AddDependenciesAndSetDeck(attacker, attacker.CurrentRaidParty!);
            OnDemandAssetLoadOp.Instance.LoadRaidDependancies(() => loaded = true);
        }
        if (!loaded || Accessors.CombatGameMode is null) return;
        if (CombatMetadataComponent.Instance!.SkipMulligan) CombatEntryExitComponent.EnterAttackModeIntro();
        else GoTo<ZarnCore.GameModes.GameModeMulliganState>();
    }
}
