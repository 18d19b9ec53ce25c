namespace ZarnCore;

/// <summary>
/// The attacker's action points, which pay for cards: a start amount, an income each turn, a bonus towards the end, and a limit.
/// </summary>
public sealed class ActionPointManager(CombatSim sim)
{
    int baseRate;
    int bonusRate;
    int bonusTurn;

    public int ActionPointsMax { get; private set; }

    /// <summary>The bonus on the income, in percent.</summary>
    public int CurrentAPBonus { get; private set; }

    public int ActionPoints => sim.CombatState.ActionPoints;
    public float PercentageFull => ActionPoints / (float)ActionPointsMax;

    public void Init(CombatConfig config)
    {
        baseRate = config.ActionPointCollectionRateBase;
        bonusRate = config.ActionPointCollectionRateBonus;
        bonusTurn = KingdomBattleInfo.IsAgainstOutpost ? config.OutpostActionPointBonusTurnCount : config.ActionPointBonusTurnCount;
        ActionPointsMax = config.ActionPointLimit;
        sim.CombatState.ModifyActionPoints(config.ActionPointInitialCount);
        CombatEventsActionPointCountChanged.SendMessage(ActionPoints, ActionPointsMax);
        ActionPointAddBaseBonusPercent.AddListener(sim, AddBonusPercentage);
    }

    public int GetCollectionRate(int turn) => baseRate + (turn < bonusTurn ? 0 : bonusRate) + baseRate * CurrentAPBonus / 100;

    public void AwardTurnPoints()
    {
        var turn = sim.Turn;
        if (turn == bonusTurn && CombatMetadataComponent.Instance is not { IsDefenseMode: true }) ActionPointBonusStarted.SendMessage();
        ModifyActionPoints(GetCollectionRate(turn));
    }

    /// <summary>Never below 0 nor above the limit.</summary>
    public void ModifyActionPoints(int delta)
    {
        var change = Math.Max(Math.Min(delta, ActionPointsMax - ActionPoints), -ActionPoints);
        if (change != 0) CombatEvents.ModifyActionPoints(change);
    }

    public void SpendPoints(int count) => ModifyActionPoints(-Math.Abs(count));

    void AddBonusPercentage(int percentage) => CurrentAPBonus += percentage;
}
