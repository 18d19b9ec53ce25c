/*
 * Picks the player's daily missions, swaps one for another on request and follows his progress
 * until they are complete. HandOut and Replace choose rows that CanBeDone accepts and pass them to
 * Give, which stores a PlusMission in the profile and tells the client through the answer. Count
 * turns a deed into progress on the missions that ask for it. A stored mission keeps the kind of
 * its reward and a vault's tier; other amounts are looked up by RewardOf, at the level that the
 * player has by then.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Hands out the daily missions and counts the player's progress.</summary>
static class DailyMissions
{
    const int ADay = 3;
    const int BoxTier = 10;

    /// <summary>
    /// Vaults are missing here because HandOut gives one for the first errand of a day, and Replace
    /// passes it on, without asking PaymentFor.
    /// </summary>
    static readonly RewardType[] Payments =
    [
        RewardType.Gold, RewardType.Crystals, RewardType.Crowns, RewardType.Stone, RewardType.PEP, RewardType.Xp,
    ];

    /// <summary>Replaces yesterday's missions. Finished ones stay until their reward is collected.</summary>
    public static void HandOut(Visit visit)
    {
        var profile = visit.Profile;
        // The client must be told before RemoveAll runs, because afterwards the profile no longer
        // holds the ids of what was removed.
        foreach (var old in profile.MissionsPlus.Where(mission => !mission.Completed || mission.Collected))
            visit.Answer.Remove(SyncElementType.missionsPlus, old.InternalId);
        profile.MissionsPlus.RemoveAll(mission => !mission.Completed || mission.Collected);
        // Old missions are cleared even for a player whose level is too low to get new ones.
        if (profile.Level < Tuning.Unlocks.DailyMissions) return;

        var dice = visit.Roll("missions");
        var possible = Tables.Missions.Rows.Where(rules => CanBeDone(rules, profile)).ToLookup(rules => rules.Status);
        var errands = possible[MissionStatus.Normal].ToList();
        // A picked row leaves the list, so the errands of one day differ from each other. If just
        // two rows are possible, the player gets two instead of three.
        for (var i = 0; i < ADay && errands.Count > 0; i++)
        {
            var rules = dice.Pick(errands);
            errands.Remove(rules);
            Give(visit, rules, i == 0 ? RewardType.UnlockedVault : PaymentFor(rules, profile, dice));
        }
        // There is no draw among activities: whoever can do one gets it, and the dice decide only
        // how it pays.
        foreach (var rules in possible[MissionStatus.Activity]) Give(visit, rules, PaymentFor(rules, profile, dice));
    }

    /// <summary>Replaces an unfinished mission by another one with as good a reward. Of activities everybody has the same.</summary>
    [Answers("ReRollMission", ProfileShape.Core)]
    public static void Replace(Visit visit, Fields request)
    {
        var (id, profile) = (request.Number("slot"), visit.Profile);
        var old = profile.MissionsPlus.Find(mission => mission.InternalId == id);
        // The old mission is still in the profile here, so its own row is excluded too and can't
        // come back as its replacement.
        var others = Tables.Missions.Rows
            .Where(rules => rules.Status == MissionStatus.Normal && CanBeDone(rules, profile))
            .Where(rules => !profile.MissionsPlus.Exists(mission => mission.MissionId == rules.Id))
            .ToList();
        // Refusing comes before paying, so a player isn't charged when there is nothing to swap
        // in. A completed mission can't be swapped, nor can an activity.
        if (old is not { Completed: false } || others.Count == 0
            || Tables.Missions[old.MissionId].Status != MissionStatus.Normal)
        {
            throw Refusal.TooLate("this mission can't be replaced");
        }
        // The price depends on how long the day still lasts. Timestamps are in milliseconds:
        // 7,200,000 left become 7,200 seconds.
        var secondsLeft = (int)((profile.DailyAccumulators!.ExpirationTs - visit.Now) / 1000);
        visit.Pay(CurrencyType.Crowns, Tables.MissionPrices.GetCrownCosts(secondsLeft), "another mission");
        profile.MissionsPlus.Remove(old);
        visit.Answer.Remove(SyncElementType.missionsPlus, old.InternalId);
        var dice = visit.Roll("missions");
        var next = dice.Pick(others);
        // A vault stays a vault. Any other payment is drawn again, since the new row may not pay
        // in the old currency.
        Give(visit, next, old.RewardType == RewardType.UnlockedVault ? RewardType.UnlockedVault : PaymentFor(next, profile, dice));
    }

    /// <summary>The reward of a mission at the player's current level.</summary>
    public static Reward RewardOf(PlusMission mission, PlayerProfile profile)
    {
        if (mission.RewardType == RewardType.UnlockedVault)
            return new() { Type = RewardType.UnlockedVault, Count = 1, TypeId = mission.VaultTier };
        return new()
        {
            Type = mission.RewardType,
            Count = Tables.Missions[mission.MissionId].RewardAt(profile.Level, mission.RewardType),
        };
    }

    /// <summary>
    /// Counts something that the player has done. The target is a card's id; what the context means depends on the mission.
    /// </summary>
    public static void Count(
        this Visit visit, MissionPlusRequirementType deed, int times = 1, int target = 0, int context = 0, MissionCategory? category = null)
    {
        if (times <= 0) return;
        foreach (var mission in visit.Profile.MissionsPlus)
        {
            // Missions whose row is no longer in the table are passed over, as are completed ones.
            if (mission.Completed || Tables.Missions.Find(mission.MissionId) is not { } rules) continue;
            if (rules.Requirement != deed || rules.Context != context) continue;
            // A row with TargetId 0 accepts any target, and a caller that gives no category
            // matches rows of any category. The context above has no such wildcard: 0 matches just
            // 0.
            if (rules.TargetId is not 0 and var wanted && wanted != target
                || category is not null && rules.Category != category)
            {
                continue;
            }
            // Progress never runs past the goal. With 4 of 5 done and times = 3, done is 1 and the
            // mission is complete.
            var done = Math.Min(times, rules.Count - mission.Progress);
            mission.Progress += done;
            mission.TrackedProgressSinceReset += done;
            mission.Completed = mission.Progress >= rules.Count;
            visit.Answer.Update(SyncElementType.missionsPlus, mission);
            // The nested call walks the same list, which is allowed because neither pass adds or
            // removes missions. Completed is set before it, so the nested pass skips this mission
            // and the recursion ends.
            if (mission.Completed && rules.Activity == MissionActivityType.DailyActivity)
                visit.Count(MissionPlusRequirementType.FinishAllActivities);
        }
    }

    static void Give(Visit visit, MissionRow rules, RewardType reward)
    {
        // The id comes from a counter in the player's notes that is raised first, so two missions
        // with the same row can still be told apart.
        var mission = new PlusMission
        {
            MissionId = rules.Id,
            InternalId = (int)++visit.Notes.Records,
            CreatedTs = visit.Now,
            RewardType = reward,
            VaultTier = reward == RewardType.UnlockedVault ? BoxTier : 0,
        };
        visit.Profile.MissionsPlus.Add(mission);
        visit.Answer.Add(SyncElementType.missionsPlus, mission);
    }

    /// <summary>
    /// Pick needs at least one candidate. CanBeDone guarantees it by its last condition, so rules
    /// must have passed that check for the same profile.
    /// </summary>
    static RewardType PaymentFor(MissionRow rules, PlayerProfile profile, Dice dice) => dice.Pick([.. PaymentsFor(rules, profile)]);

    /// <summary>
    /// A payment counts if the row pays more than nothing for it at this level and the player has
    /// unlocked the currency.
    /// </summary>
    static IEnumerable<RewardType> PaymentsFor(MissionRow rules, PlayerProfile profile) =>
        Payments.Where(payment => rules.RewardAt(profile.Level, payment) > 0 && IsKnownTo(profile, payment));

    static bool IsKnownTo(PlayerProfile profile, RewardType reward) => reward switch
    {
        RewardType.Crystals => profile.CrystalsUnlocked,
        RewardType.Stone => profile.StoneUnlocked,
        RewardType.PEP => profile.PEPUnlocked,
        _ => true,
    };

    /// <summary>Whether the player has unlocked everything that the mission needs, and owns its room.</summary>
    static bool CanBeDone(MissionRow rules, PlayerProfile profile) =>
        rules.PlayerLevel <= profile.Level
        && rules.Status != MissionStatus.DevDistribute
        && (rules.TargetId == 0 || profile.GetPlayerCard(rules.TargetId) is not null)
        && (rules.Category != MissionCategory.Kingdom || profile.KingdomMap?.FortressInfo is not null)
        && (rules.Requirement != MissionPlusRequirementType.FortressChallenge || profile.ActiveChallenge != 0)
        && PaymentsFor(rules, profile).Any();
}
