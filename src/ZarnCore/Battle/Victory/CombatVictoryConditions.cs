/*
 * Scores a battle and ends it. Init stores the configuration and subscribes to the events whose
 * handlers fill CombatResults and the counters, so it must come before Evaluate and Surrender.
 * Evaluate announces changed stars and, once Completion gives a condition, records it and
 * broadcasts the outcome; Surrender reaches the same broadcast without waiting for a condition.
 * Ordinary battles are decided by stars, outposts by their objectives, and a goddess challenge by
 * whether all attackers have fallen.
 */
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Keeps the score of a battle, and determines after each turn whether it is over and who has won.</summary>
public sealed partial class CombatVictoryConditions(CombatSim sim)
{
    /// <summary>In fortresses with fewer hearts, each of the first two gives a star.</summary>
    const int FewestHeartsForPercent = 4;

    /// <summary>Ids, so that heroes who have changed teams still count.</summary>
    readonly HashSet<int> heroesAlive = [];

    CombatConfig combatConfig = null!;
    int heroesCreated;
    /// <summary>
    /// CombatantRemoved raises these two flags and AnnounceStars lowers them, so several losses
    /// between two evaluations make one announcement.
    /// </summary>
    bool attackerStarsChanged;
    bool defenderStarsChanged;

    public CombatResults CombatResults { get; } = new();

    /// <summary>Heroes who have fallen; in a challenge, all attackers.</summary>
    public int Fallen => heroesCreated - heroesAlive.Count;

    public int CountsTowardsStarsTotal { get; private set; }
    public int CountsTowardsStarsDestroyed { get; private set; }

    /// <summary>
    /// A defensive battle without metadata is a challenge too, because the pattern also fails on
    /// null.
    /// </summary>
    public bool IsGoddessChallenge => combatConfig.Defensive && CombatMetadataComponent.Instance is not { IsCampaign: true };

    /// <summary>While it is false, nothing is counted and the battle doesn't end.</summary>
    public bool EnforceVictoryConditions
    {
        get;
        set
        {
            // Without this check, setting the same value twice would subscribe the handlers again.
            if (field == value) return;
            field = value;
            if (value)
            {
                CombatEventsCombatantCreated.AddListener(CombatantCreated);
                CombatEventsCombatantRemoved.AddListener(CombatantRemoved);
            }
            else
            {
                CombatEventsCombatantRemoved.RemoveListener(CombatantRemoved);
                CombatEventsCombatantCreated.RemoveListener(CombatantCreated);
            }
        }
    }

    public void Init(CombatConfig config)
    {
        combatConfig = config;
        CombatEventsCombatantHealthChanged.AddListener(sim, HealthChanged);
        CombatEventsHeroCombatantCreated.AddListener(sim, HeroCreated);
        CombatEventsPlayBoostUsed.AddListener(sim, OnPlayBoostUsed);
        MarkInvalidReplay.AddListener(sim, InvalidateReplay);
        SurrenderRaid.AddListener(sim, Surrender);
        CombatExternalActionEmoji.AddListener(sim, AddToEmojiCount);
        EnforceVictoryConditions = config.VictoryConditions;
        if (CombatMetadataComponent.Instance is null or { IsCampaign: true }) InvalidateReplay();
    }

    public void Deinit() => EnforceVictoryConditions = false;

    public void Evaluate()
    {
        // Must be set before Completion, which compares it with LastTurn.
        CombatResults.TurnCount = sim.Turn;
        if (!IsGoddessChallenge) AnnounceStars();
        if (!EnforceVictoryConditions || Completion() is not { } condition) return;
        CombatResults.CompleteCondition = condition;
        CombatEvents.BroadcastGameFinishedEvent(Outcome(condition));
    }

    public void Surrender(bool invalidateReplay)
    {
        if (invalidateReplay)
        {
            MarkInvalidReplay.SendMessage();
            CombatResults.TurnCount = 0;
        }
        CombatResults.CompleteCondition = CombatCompleteCondition.Surrender;
        // The attacker keeps what he has earned so far, and the outcome still comes from comparing
        // stars, not from who gave up.
        CountAttackerStars();
        CombatResults.DefenderStars = Constants.CombatStars;
        CombatEvents.BroadcastGameFinishedEvent(OutcomeOfStars());
    }

    public void InvalidateReplay() => CombatResults.ReplayInvalidated = true;

    /// <summary>The outcome for the player who is watching.</summary>
    public static CombatOutcome GetCombatOutcomeFromStars(int attackerStars, int defenderStars, bool defensive) =>
        attackerStars == defenderStars ? CombatOutcome.Tie
        : attackerStars > defenderStars != defensive ? CombatOutcome.Victory
        : CombatOutcome.Loss;

    /// <summary>The number of hearts that must be destroyed for the first or the second star.</summary>
    public int GetStarRequirementRoomCount(int star)
    {
        if (CountsTowardsStarsTotal < FewestHeartsForPercent) return star;
        var percent = star == 1 ? Tuning.Game.PercentForFirstStar : Tuning.Game.PercentForSecondStar;
        // Rounded up, because part of a heart can't be destroyed: 50 percent of 7 hearts is 3.5,
        // so 4 are needed.
        return (int)MathF.Ceiling(percent / 100f * CountsTowardsStarsTotal);
    }

    /// <summary>
    /// The order decides when several conditions meet. The turn limit comes first, and only a count
    /// above LastTurn exceeds it. Objectives matter only while a hero lives: if the last hero and
    /// the last objective fall in the same turn, the result is HeroesDead, or null if more waves
    /// are due.
    /// </summary>
    CombatCompleteCondition? Completion()
    {
        if (CombatResults.TurnCount > combatConfig.LastTurn) return CombatCompleteCondition.TurnsExpired;
        if (heroesAlive.Count != 0) return sim.TargetingManager.ObjectiveTargetExists ? null : CombatCompleteCondition.ObjectivesDestroyed;
        return MoreWavesWillCome() ? null : CombatCompleteCondition.HeroesDead;
    }

    /// <summary>In the campaign only heroes count, as in raids.</summary>
    bool MoreWavesWillCome() =>
        combatConfig.Defensive && CombatMetadataComponent.Instance?.Challenge is { } challenge
        && heroesCreated < (IsGoddessChallenge ? challenge.TroopCount : challenge.Heroes.Count());

    /// <summary>
    /// Outposts and challenges are decided by the condition alone and return before stars are
    /// counted. In a challenge HeroesDead means that the attackers have fallen, so it is a victory.
    /// </summary>
    CombatOutcome Outcome(CombatCompleteCondition condition)
    {
        static CombatOutcome WonBy(bool won) => won ? CombatOutcome.Victory : CombatOutcome.Loss;
        if (KingdomBattleInfo.IsAgainstOutpost) return WonBy(condition == CombatCompleteCondition.ObjectivesDestroyed);
        if (IsGoddessChallenge) return WonBy(condition == CombatCompleteCondition.HeroesDead);
        CountAttackerStars();
        CombatResults.DefenderStars = Math.Min(Fallen, Constants.CombatStars);
        return OutcomeOfStars();
    }

    /// <summary>
    /// With 2 attacker stars against 1, a raid is a Victory and a defence a Loss.
    /// </summary>
    CombatOutcome OutcomeOfStars() =>
        GetCombatOutcomeFromStars(CombatResults.AttackerStars, CombatResults.DefenderStars, combatConfig.Defensive);

    void AnnounceStars()
    {
        if (attackerStarsChanged)
        {
            attackerStarsChanged = false;
            var (first, second, third) = CalculateAttackerStarCount();
            AttackerStarsUpdated.SendMessage(first, second, third);
        }
        if (!defenderStarsChanged) return;
        defenderStarsChanged = false;
        var lost = Fallen;
        DefenderStarsUpdated.SendMessage(lost > 0 ? 1 : 0, lost > 1 ? 1 : 0, lost > 2 ? 1 : 0);
    }

    void CountAttackerStars()
    {
        var (first, second, third) = CalculateAttackerStarCount();
        // The cast drops unfinished progress: 1, 0.5 and 0 make 1 star.
        CombatResults.AttackerStars = (int)(first + second + third);
        (CombatResults.AttackerStar1, CombatResults.AttackerStar2, CombatResults.AttackerStar3) = (first >= 1, second >= 1, third >= 1);
    }

    /// <summary>Two stars for destroyed hearts, one for the last objective.</summary>
    (float First, float Second, float Third) CalculateAttackerStarCount()
    {
        if (KingdomBattleInfo.IsAgainstOutpost)
        {
            // An outpost gives no stars, so the same call renews its percentage instead.
            CountOutpostDestruction();
            return (0, 0, 0);
        }
        var third = sim.TargetingManager.ObjectiveTargetExists ? 0 : 1;
        var destroyed = CountsTowardsStarsDestroyed;
        // Also keeps a total of 0 from reaching the division below.
        if (CountsTowardsStarsTotal < FewestHeartsForPercent) return (destroyed >= 1 ? 1 : 0, destroyed >= 2 ? 1 : 0, third);
        var percent = destroyed * 100 / CountsTowardsStarsTotal;
        var (first, second) = (combatConfig.AttackerStarDestructionPct1, combatConfig.AttackerStarDestructionPct2);
        // The second star begins where the first is full: with thresholds of 40 and 80, 60 percent
        // gives 1 and 20 / 40 = 0.5. Below 40 the difference is negative and is clamped to 0.
        return (Progress(percent, first), Progress(percent - first, second - first), third);

        static float Progress(int done, int needed) => Math.Clamp(done / (float)needed, 0, 1);
    }

    void CountOutpostDestruction()
    {
        var percent = CombatResults.ObjectivesPossible == 0
            ? 0
            : CombatResults.ObjectivesDestroyed * 100 / CombatResults.ObjectivesPossible;
        // Integer division rounds down, so 199 of 200 objectives give 99 and don't count as
        // complete.
        if (percent == 100) OutpostDestroyedUpdate.SendMessage();
        var isCamp = KingdomBattleInfo.Current!.AttackType == KingdomBattleInfo.KingdomAttackType.Camp;
        // The percentage itself is the amount. It is set, not added, so each call replaces the
        // last.
        CombatResults.CurrencyRecovered.SetAttackerCurrency(isCamp ? RewardType.Gold : RewardType.Crystals, percent);
    }
}
