/*
 * Measures what door and card play are worth: for each hold, both doors and the three ways to
 * play, it fights a series of battles and sums them up in one record. Fight plays a single match
 * to its end and returns the stars of both sides.
 */
using Workbench.Battles;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Pace;

/// <summary>How raids on one hold end for a beginner's party of its level, who enters by one door and plays in one way.</summary>
sealed record HoldPace(string Hold, int Door, string Cards, int Battles, int Won, double Stars)
{
    /// <summary>
    /// Functions, so that each battle gets a card player of its own and nothing carries over.
    /// </summary>
    static readonly (string Name, Func<ICardPlayer?> Player)[] Ways =
    [
        ("none", () => null),
        ("careless", () => new CarelessCardPlayer()),
        ("auto", () => new CardPlayer()),
    ];

    /// <summary>
    /// Seed 1 and 20 battles give the seeds 1000 to 1019, the same for each door and way, so that
    /// these are compared on equal terms. It takes at least one battle, as the average of none
    /// throws.
    /// </summary>
    public static IEnumerable<HoldPace> Of(string? only, int seed, int battles) =>
        from hold in Arena.Holds
        where only is null || hold == only
        from door in new[] { 1, 2 }
        from way in Ways
        let fought = Enumerable.Range(0, battles).Select(battle => Fight(hold, door, way.Player(), seed * 1000 + battle)).ToList()
        let won = fought.Count(stars => stars.Own > stars.Lost)
        select new HoldPace(hold, door, way.Name, battles, won, Math.Round(fought.Average(stars => stars.Own), 2));

    static (int Own, int Lost) Fight(string hold, int door, ICardPlayer? cards, int seed)
    {
        var level = StoredHolds.LevelOf(hold);
        var match = new Match(Arena.Attacker(level, "starter"), Arena.Defender(level, Arena.Hold(hold)), seed);
        match.EnterByTurns(door - 1);
        // The turns are played only as they are enumerated, so the empty loop runs the battle; the
        // results are read after it.
        foreach (var _ in match.Turns(cards)) { }
        return (match.Battle.Results.AttackerStars, match.Battle.Results.DefenderStars);
    }
}
