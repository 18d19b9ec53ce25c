using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace HouseServer;

/// <summary>The medals and victories that the player has won in a tour.</summary>
sealed record TourStanding(int Season, int Medals, int Wins);

/// <summary>
/// A group of fifty players who compete for a week. The computed ones approach their final number of medals, each at his own rate.
/// </summary>
static class TourGroup
{
    const int Others = 49;
    const int MedalsAWin = 18;

    /// <summary>What somebody wins in a week who raids several times each evening.</summary>
    const int MedalsAWeek = 560;

    /// <summary>Counts a victory. Whoever wants to take part is in the tour with his first one of the week.</summary>
    public static void CountRaid(Visit visit, int medals)
    {
        var (profile, tour) = (visit.Profile, CurrentTour(visit));
        if (medals <= 0 || !profile.WeeklyTourUnlocked || !profile.JoinsTours) return;
        if (visit.Notes.Tour?.Season != tour)
        {
            visit.Notes.Tour = new(tour, 0, 0);
            profile.SeasonTourBracket = new()
            {
                SeasonId = tour,
                Title = profile.SeasonTourBracket.Title,
                BracketId = 1 + visit.Roll("bracket").Next(1000),
            };
        }
        visit.Notes.Tour = new(tour, visit.Notes.Tour!.Medals + medals, visit.Notes.Tour.Wins + 1);
    }

    /// <summary>The ranking, best first; empty while the player isn't in the tour.</summary>
    public static List<LeaderboardEntry> Entries(Visit visit)
    {
        if (visit.Notes.Tour is not { } own) return [];
        var (bracket, gone) = (visit.Profile.SeasonTourBracket, SeasonCalendar.ShareGone(own.Season, visit.Now));
        var entries = new List<LeaderboardEntry> { Leaderboards.EntryOf(visit.Profile) };
        (entries[0].Medals, entries[0].AttackWins) = (own.Medals, own.Wins);
        for (var other = 0; other < Others; other++)
        {
            var dice = visit.Chance.For("tour", own.Season * 1000L + bracket.BracketId, other);
            var eagerness = 0.02 + Math.Pow(dice.Share(), 2.2);
            var medals = (int)(MedalsAWeek * (1 + 0.2 * bracket.Title) * eagerness * Math.Pow(gone, 0.7 + 0.7 * dice.Share()));
            Rival rival;
            do rival = visit.Rivals.At(Rivals.Anybody(dice), visit.Now);
            while (entries.Exists(known => known.PlayerId == rival.Id));
            var entry = Leaderboards.EntryOf(visit, rival);
            (entry.Medals, entry.AttackWins, entry.DefenseWins) = (medals, medals / MedalsAWin, medals / 60);
            entries.Add(entry);
        }
        return Leaderboards.Ranked(entries, bracket.Title);
    }

    /// <summary>Ends a tour: the player gets a vault with his prize, and his title may rise or fall.</summary>
    public static void Settle(Visit visit)
    {
        if (visit.Notes.Tour is not { } own || own.Season == CurrentTour(visit)) return;
        var (profile, entries) = (visit.Profile, Entries(visit));
        var rank = entries.Find(entry => entry.PlayerId == profile.PlayerId)!.Rank;
        var title = profile.SeasonTourBracket.Title;
        SeasonPrizes.Award(visit, own.Season, rank, title);
        visit.Notes.Tour = null;
        if (TourRules.CalculateBracketChange(rank, title, entries.Count) is var next && next == title) return;
        profile.SeasonTourBracket = new() { SeasonId = own.Season, Title = next, BracketId = profile.SeasonTourBracket.BracketId };
        visit.Away.Add(new() { Name = WYWAEventType.tourTitleChange, NewValue = next, OldValue = title });
    }

    /// <summary>How much the player's title increases the loot of raids.</summary>
    public static float RaidBoost(PlayerProfile profile, bool isOnMap) =>
        Tables.Titles.Find(profile.SeasonTourBracket.Title) is { } title
            ? isOnMap ? title.KingdomsBoost : title.RaidsBoost
            : 0;

    /// <summary>How much the player's title increases the gold of the campaign.</summary>
    public static float TrialsBoost(PlayerProfile profile) => Tables.Titles.Find(profile.SeasonTourBracket.Title)?.TrialsBoost ?? 0;

    static int CurrentTour(Visit visit) => SeasonCalendar.Current(EventType.Tour, visit.Now)!.Value;
}
