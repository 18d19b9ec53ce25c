using HouseServer;

namespace Workbench.Packing.Rules;

/// <summary>Reads when something is there.</summary>
static class Occasions
{
    /// <summary>Reads <c>days 2 6 1</c>: two days of every six, beginning with the second.</summary>
    public static void SetTimes(Recurring thing, Entry entry)
    {
        var days = entry.Numbers("days");
        (thing.Days, thing.Every, thing.From) =
            (days.ElementAtOrDefault(0), Math.Max(1, days.ElementAtOrDefault(1)), days.ElementAtOrDefault(2));
        thing.When = Of(entry);
    }

    /// <summary>Reads <c>when BattleComplete outcome -1 userLevel 3..9</c>: a point of the game, then names and values in turn.</summary>
    static Occasion? Of(Entry entry)
    {
        if (entry.Words("when") is not { } words) return null;
        if (words.Split(' ') is not [var point, .. var needs] || needs.Length % 2 != 0)
            throw entry.Mistake("\"when\" takes a point of the game, and then names and values");
        if (!Occasion.Points.TryGetValue(point, out var known)) throw entry.Mistake($"nobody asks at {point}");
        var occasion = new Occasion { Point = point };
        foreach (var need in needs.Chunk(2))
        {
            if (!known.Contains(need[0])) throw entry.Mistake($"nobody knows {need[0]} at {point}");
            occasion.Needs[need[0]] = need[1];
        }
        return occasion;
    }
}
