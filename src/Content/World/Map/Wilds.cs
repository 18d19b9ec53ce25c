using System.Numerics;
using Engine;
using ZarnClient.Kingdoms;
using Int2 = XnaGeometry.Int2;
using Screen = Engine.Screen;

namespace Content.World.Map;

/// <summary>
/// Shows what grows and stands on land that nobody owns, as far as the camera sees it. What leaves the picture is kept, and used again.
/// </summary>
sealed class Wilds : Component
{
    /// <summary>How many more hexes are shown on each side. High things are visible before their hex is, so there are more below.</summary>
    const int Around = 1, Below = 3;

    static readonly Lazy<Dictionary<Int2, WildThing[]>> Things =
        new(() => LandPacking.ReadThings().GroupBy(thing => thing.Hex).ToDictionary(all => all.Key, all => all.ToArray()));

    readonly Dictionary<WildThing, SceneObject> shown = [];
    readonly Dictionary<string, Stack<SceneObject>> spare = [];
    readonly List<WildThing> gone = [];

    protected override void OnLateUpdate()
    {
        if (!KingdomMapHelper.IsInPicture) return;
        var (first, last) = View();
        foreach (var thing in shown.Keys)
            if (Int2.Max(thing.Hex, first) != thing.Hex || Int2.Min(thing.Hex, last) != thing.Hex || IsInTheWay(thing)) gone.Add(thing);
        foreach (var thing in gone) Hide(thing);
        gone.Clear();
        for (var x = first.x; x <= last.x; x++)
            for (var y = first.y; y <= last.y; y++)
                foreach (var thing in Things.Value.GetValueOrDefault(new(x, y)) ?? [])
                    if (!shown.ContainsKey(thing) && !IsInTheWay(thing)) shown[thing] = Show(thing);
    }

    static (Int2 First, Int2 Last) View()
    {
        var (width, height) = (Screen.Size.X, Screen.Size.Y);
        var (a, b, c, d) = (HexAt(new(0, 0)), HexAt(new(width, 0)), HexAt(new(0, height)), HexAt(new(width, height)));
        return (Int2.Min(Int2.Min(a, b), Int2.Min(c, d)) - new Int2(Around, Around),
            Int2.Max(Int2.Max(a, b), Int2.Max(c, d)) + new Int2(Around, Below));

        static Int2 HexAt(Vector2 onScreen) => KingdomMapHelper.GetHexPosFromWorldPos(KingdomMapHelper.GroundAt(onScreen));
    }

    /// <summary>Owners clear their land, but leave the ways through it as they are.</summary>
    static bool IsInTheWay(WildThing thing) =>
        KingdomMapHelper.MapHexObjects?.GetBuildingAtHex(thing.Hex) is not null
        || !thing.IsRoadside && KingdomMapHelper.MapBoundaries?.IsHexOwned(thing.Hex) == true;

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

    void Hide(WildThing thing)
    {
        shown.Remove(thing, out var found);
        found!.SetActive(false);
        if (!spare.TryGetValue(thing.Model, out var kept)) spare[thing.Model] = kept = new();
        kept.Push(found);
    }
}
