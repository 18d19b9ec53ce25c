using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Chooses who raids the player's hold.</summary>
static class Raiders
{
    const int MostLevelsAhead = 5;
    const int NearestNeighbours = 12;

    /// <summary>A level more or less counts as much as so many hexes.</summary>
    const int LevelWeighs = 10;

    /// <summary>Of a hundred raids on a hold on the map, so many are by players who don't live there. They can be avenged.</summary>
    const int PercentFromElsewhere = 40;

    public static ComingRaid Next(Visit visit, Dice dice, long at)
    {
        var profile = visit.Profile;
        if (profile.KingdomMap?.FortressInfo is not null && dice.Next(100) >= PercentFromElsewhere)
            return With(visit, dice, at, OnMap(visit, dice));
        HashSet<int> notHim = [.. visit.Notes.RivalsMet, .. visit.Map.Neighbours.All(visit).Select(neighbour => neighbour.Rival.Number)];
        var rival = visit.Rivals.Find(dice, Level(profile, visit.Notes.HeldInARow), profile.Medals, at, notHim);
        return ComingRaid.On(profile, visit.Rivals.Profile(rival, at), null, at, dice);
    }

    public static ComingRaid With(Visit visit, Dice dice, long at, Neighbour neighbour) =>
        ComingRaid.On(visit.Profile, Forecast.ProfileOf(visit, neighbour), neighbour, at, dice);

    /// <summary>A neighbour with heroes like the player's, who belongs to another guild.</summary>
    public static Neighbour OnMap(Visit visit, Dice dice)
    {
        var (own, level) = (visit.Hold().Position, Level(visit.Profile, visit.Notes.HeldInARow));
        return dice.Pick([.. visit.Map.Neighbours.All(visit)
            .Where(neighbour => neighbour.Guild is null || neighbour.Guild.Hash != visit.Profile.Guild?.Hash)
            .OrderBy(neighbour => HexGrid.Distance(own, neighbour.Hex) + LevelWeighs * Math.Abs(neighbour.Rival.Level - level))
            .Take(NearestNeighbours)]);
    }

    /// <summary>
    /// They are measured by the player's own heroes, so that whoever neglects his hold for them feels it. Nobody comes who doesn't think
    /// that he is a little stronger, and a hold that nobody can take draws better raiders.
    /// </summary>
    public static int Level(PlayerProfile profile, int heldInARow = 0) =>
        FindOpponent.StrengthOf(profile) + Math.Min(1 + heldInARow / 2, MostLevelsAhead);
}
