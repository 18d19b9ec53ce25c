using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Hands out the daily missions and counts the player's progress.</summary>
static class DailyMissions
{
    const int ADay = 3;
    const int BoxTier = 10;

    static readonly RewardType[] Payments =
    [
        RewardType.Gold, RewardType.Crystals, RewardType.Crowns, RewardType.Stone, RewardType.PEP, RewardType.Xp,
    ];

    static MissionsPlusDataFacade Rules => MissionsPlusDataFacade.Instance;

    /// <summary>Replaces yesterday's missions. Finished ones stay until their reward is collected.</summary>
    public static void HandOut(Visit visit)
    {
        var profile = visit.Profile;
        foreach (var old in profile.MissionsPlus.Where(mission => !mission.Completed || mission.Collected))
            visit.Answer.Remove(SyncElementType.missionsPlus, old.InternalId);
        profile.MissionsPlus.RemoveAll(mission => !mission.Completed || mission.Collected);
        if (profile.Level < Tuning.Unlocks.DailyMissions) return;

        var dice = visit.Roll("missions");
        var possible = Enumerable.Range(0, Rules.Count).Where(row => CanBeDone(row, profile)).ToLookup(Rules.GetMissionStatus);
        var errands = possible[MissionStatus.Normal].ToList();
        for (var i = 0; i < ADay && errands.Count > 0; i++)
        {
            var row = dice.Pick(errands);
            errands.Remove(row);
            Give(visit, row, i == 0 ? RewardType.UnlockedVault : PaymentFor(row, profile, dice));
        }
        foreach (var row in possible[MissionStatus.Activity]) Give(visit, row, PaymentFor(row, profile, dice));
    }

    /// <summary>Replaces an unfinished mission by another one with as good a reward. Of activities everybody has the same.</summary>
    [Answers("ReRollMission", ProfileShape.Core)]
    public static void Replace(Visit visit, Fields request)
    {
        var (id, profile) = (request.Number("slot"), visit.Profile);
        var old = profile.MissionsPlus.Find(mission => mission.InternalId == id);
        var others = Enumerable.Range(0, Rules.Count)
            .Where(row => Rules.GetMissionStatus(row) == MissionStatus.Normal && CanBeDone(row, profile))
            .Where(row => !profile.MissionsPlus.Exists(mission => mission.MissionId == Rules.GetId(row)))
            .ToList();
        if (old is not { Completed: false } || others.Count == 0
            || Rules.GetMissionStatus(Rules.GetIndexFromId(old.MissionId)) != MissionStatus.Normal)
        {
            throw Refusal.TooLate("this mission can't be replaced");
        }
        var secondsLeft = (int)((profile.DailyAccumulators!.ExpirationTs - visit.Now) / 1000);
        visit.Pay(CurrencyType.Crowns, MissionReRollProgressionDataFacade.Instance.GetCrownCosts(secondsLeft), "another mission");
        profile.MissionsPlus.Remove(old);
        visit.Answer.Remove(SyncElementType.missionsPlus, old.InternalId);
        var dice = visit.Roll("missions");
        var next = dice.Pick(others);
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
            Count = Rules.GetReward(Rules.GetIndexFromId(mission.MissionId), mission.RewardType, profile.Level),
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
            if (mission.Completed || Rules.GetIndexFromId(mission.MissionId) is not (>= 0 and var row)) continue;
            if (Rules.GetMissionRequirement(row) != deed || Rules.GetContextualData(row) != context) continue;
            if (Rules.GetTargetId(row) is not 0 and var wanted && wanted != target
                || category is not null && Rules.GetCategory(row) != category)
            {
                continue;
            }
            var done = Math.Min(times, Rules.GetRequirementCount(row) - mission.Progress);
            mission.Progress += done;
            mission.TrackedProgressSinceReset += done;
            mission.Completed = mission.Progress >= Rules.GetRequirementCount(row);
            visit.Answer.Update(SyncElementType.missionsPlus, mission);
            if (mission.Completed && Rules.GetMissionActivityType(row) == MissionActivityType.DailyActivity)
                visit.Count(MissionPlusRequirementType.FinishAllActivities);
        }
    }

    static void Give(Visit visit, int row, RewardType reward)
    {
        var mission = new PlusMission
        {
            MissionId = Rules.GetId(row),
            InternalId = (int)++visit.Notes.Records,
            CreatedTs = visit.Now,
            RewardType = reward,
            VaultTier = reward == RewardType.UnlockedVault ? BoxTier : 0,
        };
        visit.Profile.MissionsPlus.Add(mission);
        visit.Answer.Add(SyncElementType.missionsPlus, mission);
    }

    static RewardType PaymentFor(int row, PlayerProfile profile, Dice dice) => dice.Pick([.. PaymentsFor(row, profile)]);

    static IEnumerable<RewardType> PaymentsFor(int row, PlayerProfile profile) =>
        Payments.Where(payment => Rules.GetReward(row, payment, profile.Level) > 0 && IsKnownTo(profile, payment));

    static bool IsKnownTo(PlayerProfile profile, RewardType reward) => reward switch
    {
        RewardType.Crystals => profile.CrystalsUnlocked,
        RewardType.Stone => profile.StoneUnlocked,
        RewardType.PEP => profile.PEPUnlocked,
        _ => true,
    };

    /// <summary>Whether the player has unlocked everything that the mission needs, and owns its room.</summary>
    static bool CanBeDone(int row, PlayerProfile profile) =>
        Rules.GetPlayerLevel(row) <= profile.Level
        && Rules.GetMissionStatus(row) != MissionStatus.DevDistribute
        && (Rules.GetTargetId(row) == 0 || profile.GetPlayerCard(Rules.GetTargetId(row)) is not null)
        && (Rules.GetCategory(row) != MissionCategory.Kingdom || profile.KingdomMap?.FortressInfo is not null)
        && (Rules.GetMissionRequirement(row) != MissionPlusRequirementType.FortressChallenge || profile.ActiveChallenge != 0)
        && PaymentsFor(row, profile).Any();
}
