using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>A camp, a cave or one of the places that designers have set.</summary>
sealed record OutpostPlace(Int2 Hex, OutpostEncounter Type, int Level, string Avatar)
{
    /// <summary>Gatekeepers and citadels don't burn down.</summary>
    public bool Burns => Type is OutpostEncounter.camp or OutpostEncounter.crystalCave;
}

/// <summary>Where holds, camps and caves stand on the kingdom map. This follows from the seed of the world and never changes.</summary>
sealed class Places
{
    const int BetweenHolds = 7;
    const int BetweenOutposts = 4;
    const int FreePlots = 8;

    /// <summary>Nobody begins with less land than others: it reaches that far around his hold.</summary>
    const int FirstLand = 2;

    /// <summary>From the first gatekeeper.</summary>
    const int FarthestPlot = 30;

    const int View = 8;
    const int Camps = 90;
    const int Caves = 40;
    const int CampsAtHome = 3;
    const int NearestCamp = 5;
    const int FarthestCamp = 7;
    const string Marauder = "raven";
    const string Digger = "badger";

    /// <summary>How much stronger camps are for each hex between them and the sea.</summary>
    const double LevelsAHex = 0.45;

    readonly Chance chance;

    public Places(Chance chance)
    {
        this.chance = chance;
        var special = SpecialOutposts().ToList();
        var free = Land.All.Where(Land.HasRoomForHold).OrderBy(hex => chance.For("place", HexGrid.IdOf(hex)).Next(int.MaxValue)).ToList();
        var holds = Choose(free, BetweenHolds, [.. special.Select(outpost => outpost.Hex)], free.Count);
        var gate = special.First(outpost => outpost.Type == OutpostEncounter.gateKeeper).Hex;
        Plots =
        [
            .. holds.Where(hex => Land.At(hex) == 1 && HexGrid.Distance(hex, gate) <= FarthestPlot)
                .Where(hex => HexGrid.Within(hex, FirstLand).All(Land.CanBeBuiltOn))
                .OrderByDescending(WaterInView).Take(FreePlots),
        ];
        Holds = [.. holds.Except(Plots)];
        var wild = Choose(free, BetweenOutposts, [.. holds, .. special.Select(outpost => outpost.Hex)], Camps + Caves);
        Outposts =
        [
            .. special,
            .. wild.Select((hex, place) => place < Camps
                ? Camp(hex, LevelAt(hex))
                : new(hex, OutpostEncounter.crystalCave, LevelAt(hex), Digger)),
        ];
    }

    /// <summary>Places that are kept free for players. They have the most beautiful views, over a lake or the sea.</summary>
    public IReadOnlyList<Int2> Plots { get; }

    public IReadOnlyList<Int2> Holds { get; }
    public IReadOnlyList<OutpostPlace> Outposts { get; }

    /// <summary>Camps that follow a player's hold wherever it moves, and grow with him.</summary>
    /// <param name="others">What else stands around it.</param>
    public List<OutpostPlace> CampsNear(Int2 hold, int level, List<OutpostPlace> others)
    {
        var taken = Holds.Concat(Outposts.Concat(others).Select(outpost => outpost.Hex)).Append(hold).ToList();
        var free = HexGrid.Within(hold, FarthestCamp)
            .Where(hex => HexGrid.Distance(hex, hold) >= NearestCamp && Land.HasRoomForHold(hex))
            .OrderBy(hex => chance.For("camp at home", HexGrid.IdOf(hold), HexGrid.IdOf(hex)).Next(int.MaxValue)).ToList();
        return [.. Choose(free, BetweenOutposts, taken, CampsAtHome).Select((hex, camp) => Camp(hex, Math.Max(1, level - camp)))];
    }

    /// <summary>One looks north over the map.</summary>
    static int WaterInView(Int2 hold) => HexGrid.Within(hold, View).Count(hex => hex.y < hold.y && Land.At(hex) == 0);

    public static OutpostPlace Camp(Int2 hex, int level) => new(hex, OutpostEncounter.camp, level, Marauder);

    static IEnumerable<OutpostPlace> SpecialOutposts() =>
        from type in Enum.GetValues<OutpostEncounter>()
        from outpost in Tables.SpecialOutposts.Of(type)
        select new OutpostPlace(outpost.Hex, type, outpost.Level, outpost.Avatar);

    /// <summary>Takes each hex that is far enough from all that were taken before.</summary>
    static List<Int2> Choose(List<Int2> free, int apart, List<Int2> taken, int most)
    {
        var before = taken.Count;
        foreach (var hex in free)
        {
            if (taken.Count - before == most) break;
            if (taken.TrueForAll(other => HexGrid.Distance(hex, other) >= apart)) taken.Add(hex);
        }
        return taken[before..];
    }

    static int LevelAt(Int2 hex)
    {
        var (least, most) = Neighbours.LevelsIn(Land.At(hex));
        var inland = 1;
        while (HexGrid.Within(hex, inland + 1).All(near => Land.At(near) != 0)) inland++;
        return Math.Min(most, least - 1 + (int)(inland * LevelsAHex));
    }
}
