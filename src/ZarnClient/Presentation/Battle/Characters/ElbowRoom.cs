using ZarnCore;
using ZarnCore.FortressMap;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient;

/// <summary>
/// Shows the people on a floor beside each other, though in the battle several often share a place. Whoever came from the left stays on the
/// left until he has clearly passed the others. Only what is seen moves.
/// </summary>
public sealed class ElbowRoom
{
    const float Overtakes = 6, FromWalls = 4.5f, FarthestAside = 28;

    /// <summary>A person weighs 1, so that things don't give way.</summary>
    const float WeightOfThings = 1000;

    /// <summary>Whoever is this near to a thing strikes it by hand.</summary>
    const float ArmsLength = 16;

    /// <param name="Strikes">The id of whom or what the person strikes, or 0.</param>
    record struct Place(float X, float Half, float Weight, CharacterRendererObject? Who, int Strikes = 0, float Along = 0);

    /// <summary>Neighbours who would touch and so share a row.</summary>
    record struct Row(float Sum, float Weight, int Count)
    {
        public readonly float Start => Sum / Weight;
    }

    readonly List<Character> standing = [];
    readonly List<Place> places = [];
    readonly List<Row> rows = [];

    public void Arrange(List<Character> characters, List<StationaryObject> things)
    {
        standing.RemoveAll(static character => !IsSeen(character));
        foreach (var character in characters)
            if (IsSeen(character) && !standing.Contains(character)) Add(character);
        KeepOrder();
        for (var next = 0; next < standing.Count;)
        {
            var floor = FloorOf(standing[next]);
            places.Clear();
            for (; next < standing.Count && FloorOf(standing[next]) == floor; next++)
            {
                var (someone, isStill) = (standing[next].RenderObject, standing[next].CurrentState != CharacterState.Moving);
                places.Add(new(XOf(standing[next]), someone.HalfWidth, 1, someone, isStill ? standing[next].TargetId : 0));
                someone.MayLeap = false;
            }
            foreach (var thing in things)
                if (MathF.Round(thing.RenderObject.Root.Transform.Position.Y) == floor && IsStruck(thing, floor)) Add(thing);
            MakeRows();
            StepAside();
        }
    }

    static float XOf(Character character) => character.RenderObject.Ground.X;
    static float FloorOf(Character character) => MathF.Round(character.RenderObject.Ground.Y);
    static bool IsSeen(Character character) => character.RenderObject is { Render: not null, Root.ActiveSelf: true, StartFade: false };

    /// <summary>Between two blows as well.</summary>
    bool IsStruck(StationaryObject thing, float floor)
    {
        foreach (var character in standing)
            if (FloorOf(character) == floor
                && character.TargetId == thing.RenderObject.Id
                && character.CurrentState != CharacterState.Moving)
            {
                return true;
            }
        return false;
    }

    void Add(Character newcomer)
    {
        var next = 0;
        while (next < standing.Count && !IsBefore(newcomer, standing[next], clearly: 0)) next++;
        standing.Insert(next, newcomer);
    }

    void Add(StationaryObject thing)
    {
        var at = thing.RenderObject.Root.Transform.Position.X;
        var next = 0;
        while (next < places.Count && places[next].X <= at + 1) next++;
        if (thing.RenderObject.CanBePassed) next -= GoRound(thing.RenderObject, at, next);
        places.Insert(next, new(at, thing.RenderObject.HalfWidth, WeightOfThings, null));
    }

    /// <summary>
    /// In the battle all strike a thing from the same side. They are seen all around it, so that nobody strikes from behind a friend's
    /// back. Returns how many go to the right; negative numbers go to the left.
    /// </summary>
    int GoRound(StationaryRendererObject thing, float at, int next)
    {
        var (left, right) = (0, 0);
        while (next > left && Strikes(places[next - 1 - left])) left++;
        while (next + right < places.Count && Strikes(places[next + right])) right++;
        for (var i = next - left; i < next + right; i++) places[i].Who?.MayLeap = true;
        return (left - right) / 2;

        bool Strikes(Place place) => place.Strikes == thing.Id && Math.Abs(place.X - at) <= thing.HalfWidth + ArmsLength;
    }

    /// <summary>By floors, and on each floor from left to right.</summary>
    void KeepOrder()
    {
        for (var i = 1; i < standing.Count; i++)
            for (var j = i; j > 0 && IsBefore(standing[j], standing[j - 1], clearly: Overtakes); j--)
                (standing[j - 1], standing[j]) = (standing[j], standing[j - 1]);
    }

    static bool IsBefore(Character a, Character b, float clearly) =>
        FloorOf(a) < FloorOf(b) || FloorOf(a) == FloorOf(b) && XOf(a) + clearly < XOf(b);

    /// <summary>A row stands around the middle of where its people are. Rows that would then touch become one.</summary>
    void MakeRows()
    {
        rows.Clear();
        for (var i = 0; i < places.Count; i++)
        {
            var place = places[i];
            if (i > 0) place.Along = places[i - 1].Along + places[i - 1].Half + place.Half;
            places[i] = place;
            var row = new Row((place.X - place.Along) * place.Weight, place.Weight, 1);
            for (; rows.Count > 0 && rows[^1].Start > row.Start; rows.RemoveAt(rows.Count - 1))
                row = new(rows[^1].Sum + row.Sum, rows[^1].Weight + row.Weight, rows[^1].Count + row.Count);
            rows.Add(row);
        }
    }

    void StepAside()
    {
        var first = 0;
        foreach (var row in rows)
        {
            var last = first + row.Count - 1;
            var (left, right) = EndsOfFloor(places[first]);
            var start = Math.Max(left - places[first].Along, Math.Min(row.Start, right - places[last].Along));
            var farthest = FarthestAside;
            for (var i = first; i <= last; i++) farthest = Math.Max(farthest, Math.Abs(start + places[i].Along - places[i].X));
            // A crowd stands closer together.
            for (; first <= last; first++)
                places[first].Who?.Beside = (start + places[first].Along - places[first].X) * FarthestAside / farthest;
        }
    }

    /// <summary>Doors are open, so people stand in them too, but nobody steps out of the house into the air.</summary>
    static (float Left, float Right) EndsOfFloor(Place someone)
    {
        var nowhere = (float.MinValue, float.MaxValue);
        if (someone.Who is not { Ground: var ground } || Grid.Instance is not { IsDeserialized: true } grid) return nowhere;
        var cell = Grid.WorldPositionFromPoint(new((int)ground.X, (int)ground.Y, 0));
        if (grid.CellVerified(cell)?.Room is null) return nowhere;
        var (first, last) = (cell.x, cell.x);
        while (grid.CellVerified(first - 1, cell.y)?.Room is not null) first--;
        while (grid.CellVerified(last + 1, cell.y)?.Room is not null) last++;
        return (EdgeOf(first) + FromWalls, EdgeOf(last + 1) - FromWalls);

        float EdgeOf(int column) => Nodes.ToNavNodeSpace(column, cell.y).x * AStarInterface.NodeDistance;
    }
}
