/*
 * Carries the battle settings from a tutorial script to the component that applies them. Init
 * creates the component and copies the values into it once; Deinit destroys it, which ends their
 * effect. A new setting needs a property in both classes and a line in Init.
 */
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>
/// Changes settings of all battles during a tutorial. They are described in <see cref="FTUECombatConfigModifiersComponent"/>.
/// </summary>
public sealed class FTUEConfigurationCombatConfigModifiers : IFTUETutorialElementConfiguration
{
    public bool UnlimitedTurns { get; set; }
    /// <summary>
    /// The component's own property starts at 0, so this -1 reaches it only by the copy in Init.
    /// </summary>
    public int DefaultPortalIndex { get; set; } = -1;
    public bool ShuffleRaidDeck { get; set; }
    public bool DisablePreAttackTimers { get; set; }
    public bool SkipAttackPlanningScreen { get; set; }
    public bool SkipMulliganScreen { get; set; }
    public bool PartiallyDisableAttackModeScreen { get; set; }
    public bool DisableSurrender { get; set; }
    public bool Defensive { get; set; }
    public bool DisableDefensiveExitButton { get; set; }

    public void Init()
    {
        // Removes a component that is still there, so that a repeated Init starts with a new one.
        Deinit();
        var component = GameComponentFactory.Instance.CreateComponent<FTUECombatConfigModifiersComponent>();
        component.UnlimitedTurns = UnlimitedTurns;
        component.DefaultPortalIndex = DefaultPortalIndex;
        component.ShuffleRaidDeck = ShuffleRaidDeck;
        component.DisablePreAttackTimers = DisablePreAttackTimers;
        component.SkipAttackPlanningScreen = SkipAttackPlanningScreen;
        component.SkipMulliganScreen = SkipMulliganScreen;
        (component.PartiallyDisableAttackModeScreen, component.DisableSurrender) = (PartiallyDisableAttackModeScreen, DisableSurrender);
        (component.Defensive, component.DisableDefensiveExitButton) = (Defensive, DisableDefensiveExitButton);
    }

    /// <summary>
    /// The component is found by its type alone, so this also removes one that another
    /// configuration has created.
    /// </summary>
    public void Deinit() => GameComponentFactory.Instance.DestroyComponent<FTUECombatConfigModifiersComponent>();
}
