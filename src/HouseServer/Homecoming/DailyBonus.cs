using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What is renewed each day, at midnight in the player's time zone.</summary>
static class DailyBonus
{
    const int WeeksOfNewPlayers = 4;

    public static bool IsOver(PlayerProfile profile, long now) => profile.DailyAccumulators is not { } today || now >= today.ExpirationTs;

    /// <summary>
    /// Called before a request, so that it works with today's values, and after it, for features that the request has unlocked.
    /// </summary>
    public static void Renew(Visit visit)
    {
        var profile = visit.Profile;
        var isNewDay = IsOver(profile, visit.Now);
        if (isNewDay) profile.DailyAccumulators = new() { ExpirationTs = profile.MidnightAfter(visit.Now) };
        TourGroup.Settle(visit);
        SeasonEnds.Settle(visit);
        if (isNewDay || profile.ActiveChallenge == 0) DefensiveBattles.Challenge(visit, profile.DailyAccumulators!.ExpirationTs);
        if (isNewDay || profile.MissionsPlus.Count == 0) DailyMissions.HandOut(visit);
    }

    /// <summary>The first weeks have presents of their own; then the others take turns.</summary>
    [Answers("GetDailyBonus", ProfileShape.Core)]
    public static void GetDailyBonus(Visit visit, Fields request)
    {
        var bonus = visit.Profile.LoginBonus!;
        if (visit.Now < bonus.LastCollection + Tuning.Game.DailyBonusIntervalMS)
            throw Refusal.TooLate("today's bonus is collected already");
        var rewards = Tables.DailyGifts.Find(bonus.SequenceId, bonus.SequenceIndex)?.Rewards ?? [];
        visit.Grant(rewards, $"day {bonus.SequenceIndex} of {bonus.SequenceId}");
        visit.Answer["bonus"] = rewards;
        bonus.LastCollection = visit.Now;
        if (Tables.DailyGifts.Find(bonus.SequenceId, ++bonus.SequenceIndex) is null)
        {
            bonus.SequenceIndex = 0;
            bonus.SequenceId = Tables.DailyGifts.Find(bonus.SequenceId + 1, 0) is null ? WeeksOfNewPlayers : bonus.SequenceId + 1;
        }
    }
}
