/*
 * Prepares an attack in two independent strands: the cards and assets of the party, and the battle
 * itself, which starts when the navigation is ready. Update polls both and then enters the
 * mulligan, or the intro if that is skipped.
 */
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>Deals the cards, loads what the battle needs, and continues when the battle is ready.</summary>
public sealed class GameModeLoadCombatAssetsState : ModeComponent
{
    /// <summary>
    /// The first flag ensures that the deck is set once, though Update runs every frame; the second
    /// waits for the loading callback.
    /// </summary>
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
