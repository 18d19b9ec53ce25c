using Engine;
using Engine.Graphics;
using ZarnClient.Kingdoms;
using Int2 = XnaGeometry.Int2;
using Screen = Engine.Screen;

namespace Content.World.Map;

/// <summary>
/// Shows what grows and stands on land that nobody owns, as far as the camera sees it. What leaves the picture is kept, and used again.
/// </summary>
sealed class Wilds : Component
{
    /// <summary>High things are visible before their hex is.</summary>
    const int Around = 1, Below = 3;

    static readonly Lazy<Dictionary<Int2, WildThing[]>> Things = new(() =>
        LandPacking.ReadThings().GroupBy(thing => thing.Hex).ToDictionary(hex => hex.Key, hex => hex.ToArray()));

    readonly Dictionary<Int2, (WildThing Thing, SceneObject Shown)[]> shown = [];
    readonly Dictionary<string, Stack<SceneObject>> spare = [];
    readonly List<Int2> gone = [];

    protected override void OnLateUpdate()
    {
        if (Engine.Graphics.World.Camera is null) return;
        var (first, last) = View();
        foreach (var hex in shown.Keys)
            if (hex.x < first.x || hex.x > last.x || hex.y < first.y || hex.y > last.y || IsTaken(hex)) gone.Add(hex);
        foreach (var hex in gone) Hide(hex);
        gone.Clear();
        for (var x = first.x; x <= last.x; x++)
            for (var y = first.y; y <= last.y; y++)
                if (Things.Value.TryGetValue(new(x, y), out var things) && !shown.ContainsKey(new(x, y)) && !IsTaken(new(x, y)))
                    shown[new(x, y)] = [.. things.Select(thing => (thing, Show(thing)))];
    }

    static (Int2 First, Int2 Last) View()
    {
        var (width, height) = (Screen.Size.X, Screen.Size.Y);
        Int2[] corners =
        [
            HexAt(new(0, 0)), HexAt(new(width, 0)), HexAt(new(0, height)), HexAt(new(width, height)),
        ];
        return (corners.Aggregate(Int2.Min) - new Int2(Around, Around), corners.Aggregate(Int2.Max) + new Int2(Around, Below));

        static Int2 HexAt(System.Numerics.Vector2 onScreen) => KingdomMapHelper.GetHexPosFromWorldPos(KingdomMapHelper.GroundAt(onScreen));
    }

    static bool IsTaken(Int2 hex) =>
        KingdomMapHelper.MapBoundaries?.IsHexOwned(hex) == true || KingdomMapHelper.MapHexObjects?.GetBuildingAtHex(hex) is not null;

    SceneObject Show(WildThing thing)
    {
        if (spare.TryGetValue(thing.Model, out var kept) && kept.TryPop(out var found)) found.SetActive(true);
        else
        {
            found = MapLooks.Make(thing.Model);
            found.Transform.SetParent(Transform);
        }
        found.Transform.Position = new(thing.At.X, 0, thing.At.Y);
        found.Transform.LocalEulerAngles = new(0, thing.Turn, 0);
        found.Transform.LocalScale = new(thing.Length, 1, 1);
        return found;
    }

    void Hide(Int2 hex)
    {
        shown.Remove(hex, out var things);
        foreach (var (thing, found) in things!)
        {
            found.SetActive(false);
            if (!spare.TryGetValue(thing.Model, out var kept)) spare[thing.Model] = kept = new();
            kept.Push(found);
        }
    }
}
