using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What a new day brings, by the calendar on the player's wall.</summary>
static class DailyBonus
{
    const int NewPlayers = 0;

    public static bool IsOver(PlayerProfile profile, long now) => profile.DailyAccumulators is not { } today || now >= today.ExpirationTs;

    /// <summary>Before a request, so that nobody acts on yesterday's figures, and after it for what the player has just grown into.</summary>
    public static void Renew(Visit visit)
    {
        var profile = visit.Profile;
        var isNewDay = IsOver(profile, visit.Now);
        if (isNewDay)
        {
            var midnight = visit.LocalDay(visit.Now).AddDays(1).ToDateTime(default).AddHours(-profile.UtcOffset);
            profile.DailyAccumulators = new() { ExpirationTs = BackendManager.ToServerTimestamp(midnight) };
        }
        TourGroup.Settle(visit);
        if (isNewDay || profile.ActiveChallenge == 0) DefensiveBattles.Challenge(visit, profile.DailyAccumulators!.ExpirationTs);
        if (isNewDay || profile.MissionsPlus.Count == 0) DailyMissions.HandOut(visit);
    }

    /// <summary>After the sequence for new players the others take turns.</summary>
    [Answers("GetDailyBonus", ProfileShape.Core)]
    public static void GetDailyBonus(Visit visit, Fields request)
    {
        var (bonus, days) = (visit.Profile.LoginBonus!, DailyBonusDataFacade.Instance);
        if (visit.Now < bonus.LastCollection + GameTuningDataFacade.Instance.GetIntValue("dailyBonusRefreshRate"))
            throw Refusal.BadData("one a day");
        var rewards = days.GetRewards(bonus.SequenceId, bonus.SequenceIndex) ?? [];
        visit.Grant(rewards, $"day {bonus.SequenceIndex} of {bonus.SequenceId}");
        visit.Answer["bonus"] = rewards;
        bonus.LastCollection = visit.Now;
        if (days.GetRewards(bonus.SequenceId, ++bonus.SequenceIndex) is null)
        {
            bonus.SequenceIndex = 0;
            bonus.SequenceId = days.GetRewards(bonus.SequenceId + 1, 0) is null ? NewPlayers + 1 : bonus.SequenceId + 1;
        }
    }
}
