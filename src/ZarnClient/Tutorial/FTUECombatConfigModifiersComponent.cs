/*
 * Holds the battle settings of the running tutorial and writes three of them into each
 * CombatConfig that CombatConfigOptions.TutorialChanges passes on. The others stay here, to be
 * read through Current.
 */
using TolmCommon.Core;
using ZarnCore;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>Settings for battles that are part of a tutorial. The component exists only while such a tutorial runs.</summary>
public sealed class FTUECombatConfigModifiersComponent : IGameComponent
{
    /// <summary>
    /// Null outside such tutorials, so callers need their own normal behaviour for that case.
    /// </summary>
    public static FTUECombatConfigModifiersComponent? Current =>
        GameComponentFactory.Instance.TryGetComponent<FTUECombatConfigModifiersComponent>(out var component) ? component : null;

    public bool UnlimitedTurns { get; set; }

    /// <summary>With -1 the player chooses the portal.</summary>
    public int DefaultPortalIndex { get; set; }

    public bool ShuffleRaidDeck { get; set; }
    public bool DisablePreAttackTimers { get; set; }
    public bool SkipAttackPlanningScreen { get; set; }
    public bool SkipMulliganScreen { get; set; }
    public bool PartiallyDisableAttackModeScreen { get; set; }
    public bool DisableSurrender { get; set; }
    public bool Defensive { get; set; }
    public bool DisableDefensiveExitButton { get; set; }

    /// <summary>
    /// Destroy must remove this same handler, or the settings would outlive the tutorial.
    /// </summary>
    public void Create() => CombatConfigOptions.TutorialChanges += ApplyModifications;
    public void Destroy() => CombatConfigOptions.TutorialChanges -= ApplyModifications;

    public void ApplyModifications(CombatConfig config)
    {
        // The turn limit is left alone unless it is lifted, whereas the next two settings replace
        // the config's values even when they are false.
        if (UnlimitedTurns) config.TurnLimit = int.MaxValue;
        (config.ShuffleRaidDeck, config.Defensive) = (ShuffleRaidDeck, Defensive);
    }
}
