/*
 * Pays out completed daily missions and clears the progress counters that the client has already
 * shown. Collect finds the mission by its InternalId, marks it as collected, then gives what
 * DailyMissions.RewardOf works out. The mission itself stays in the profile until
 * DailyMissions.HandOut removes it.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

static class CollectMission
{
    /// <summary>A vault as a reward is given unlocked. Every collected mission fills the bonus vault a little.</summary>
    [Answers("CollectFromMissionPlus", ProfileShape.Core)]
    public static void Collect(Visit visit, Fields request)
    {
        var id = request.Number("missionInternalId");
        // A mission that was collected before fails this test, so repeating the request pays
        // nothing.
        if (visit.Profile.MissionsPlus.Find(mission => mission.InternalId == id) is not { Completed: true, Collected: false } mission)
            throw Refusal.TooLate("nothing to collect");
        (mission.Collected, mission.TrackedProgressSinceReset) = (true, 0);
        visit.Answer.Update(SyncElementType.missionsPlus, mission);

        var reward = DailyMissions.RewardOf(mission, visit.Profile);
        // Grant would add an UnlockedVault as a DailyBonus vault. A mission's vault needs the type
        // DailyMission and its own tier, so it goes past Grant.
        if (mission.RewardType == RewardType.UnlockedVault) visit.AddVault(VaultType.DailyMission, mission.VaultTier, VaultState.Unlocked);
        else visit.Grant(reward, $"mission {mission.InternalId}");
        visit.AddBonusPoints(BonusKind.Mission, Tuning.Game.BonusPointsPerMission);
        visit.Answer["rewards"] = new[] { reward };
    }

    /// <summary>The client has shown the player his progress.</summary>
    [Answers("MissionPlusResetTrackedProgress")]
    public static void ResetTrackedProgress(Visit visit, Fields request)
    {
        foreach (var mission in visit.Profile.MissionsPlus) mission.TrackedProgressSinceReset = 0;
    }
}
