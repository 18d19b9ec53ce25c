namespace ZarnClient;

public enum CombatEventType
{
    TurnUpdated, AbilityTriggered, CombatantCreated, CombatantRemoved, CombatantHealthChanged, CombatantStartAbility, CombatantTriggerTime,
    CombatantMoved, CombatantMovementBlocked, BuffApplied, BuffRemoved, BuffRefreshed, AlternateRun, AlternateIdle, DeathCountdown,
    AbilityInterupted, StatsChanged, NonDamageHit, CombatantWin, CombatantDefeat, CombatantTie, CooldownTriggered, CooldownChanged,
    ScaleChanged, CombatantSecondaryHealthBarChanged,
}

/// <summary>An event of the battle that isn't shown yet. The meaning of its numbers depends on the type.</summary>
public sealed class QueuedEvent(CombatEventType type, int combatantId)
{
    public const int Nobody = -1;

    /// <summary>The seconds until it is shown.</summary>
    public float Turn { get; set; } = CombatRendererConstants.RENDERLAG * CombatRendererConstants.SecondsPerTurn;

    public CombatEventType Type => type;
    public int CombatantId => combatantId;
    public int UserData0 { get; set; }
    public int UserData1 { get; set; }
    public int UserData2 { get; set; }
    public int UserData3 { get; set; }
}
