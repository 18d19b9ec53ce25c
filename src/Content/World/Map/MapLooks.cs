/*
 * Turns packed models and league flags into scene objects whose renderers have the fineness that
 * the map wants. Models with a lamplight or shade slot count as buildings and also get
 * GroundTraces, which puts a footprint into the shared LandSheet when it is enabled and takes it
 * out when it is disabled. If the building moves, the footprint is lifted and pressed anew at the
 * new place.
 */
using System.Numerics;
using Content.Stage;
using Engine;
using Engine.Graphics;
using ZarnClient;

namespace Content.World.Map;

/// <summary>Makes scene objects of what was packed for the kingdom map.</summary>
static class MapLooks
{
    /// <summary>The flags on the roofs of holds.</summary>
    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> Flags() =>
        from league in BannerRenderer.Leagues
        select ($"Template_WP_{league}_Flag_Kingdoms", (Func<SceneObject>)(() => Small(Marks.LeagueFlag(league))));

    public static SceneObject Make(string name)
    {
        var model = ModelTemplates.Load(name);
        var slots = model.Slots ?? [];
        var isBuilding = slots.Any(slot => slot.Name is MapPiece.Lamplight or MapPiece.Shade);
        var look = Small(ModelObjects.Still(model), isBuilding ? KingdomScene.FinenessOfBuildings : KingdomScene.Fineness);
        if (isBuilding) look.With(new GroundTraces(slots, hasPath: name.StartsWith("map-hold", StringComparison.Ordinal)));
        return look;
    }

    /// <summary>
    /// Inactive renderers are included, since one that is switched on later would otherwise keep
    /// its old fineness.
    /// </summary>
    static SceneObject Small(SceneObject look, float fineness = KingdomScene.Fineness)
    {
        foreach (var renderer in look.GetAllBelow<MeshRenderer>(inactiveToo: true)) renderer.Fineness = fineness;
        return look;
    }
}

/// <summary>Leaves shade, lamplight and a path on the ground while somebody stands there.</summary>
sealed class GroundTraces(Slot[] slots, bool hasPath) : Component
{
    const float ToGate = 2.9f, LongestPath = 13;

    static readonly Lazy<Vector2[]> Ways = new(LandPacking.ReadWays);

    Footprint? footprint;
    Vector3 place;

    protected override void OnEnable() => Press();

    protected override void OnDisable() => Lift();

    /// <summary>Buildings are moved while the player looks for their place.</summary>
    protected override void OnLateUpdate()
    {
        if (Transform.Position == place) return;
        Lift();
        Press();
    }

    /// <summary>
    /// Call it only when nothing is pressed, because the field keeps just one footprint and Lift
    /// can remove no other. The place is noted so that OnLateUpdate can tell a move.
    /// </summary>
    void Press()
    {
        place = Transform.Position;
        var at = new Vector2(place.X, place.Z);
        LandSheet.Instance.Add(footprint = new(
            at,
            slots.FirstOrDefault(slot => slot.Name == MapPiece.Shade).Size,
            [
                .. from slot in slots
                   where slot.Name == MapPiece.Lamplight
                   select (at + new Vector2(slot.At.X, slot.At.Z), slot.Size, 1.5f),
            ],
            hasPath ? PathFrom(at - new Vector2(0, ToGate)) : []));
    }

    void Lift()
    {
        if (footprint is not null) LandSheet.Instance.Remove(footprint);
        footprint = null;
    }

    /// <summary>From the gate to the next way, if there is one near enough.</summary>
    static Vector2[] PathFrom(Vector2 gate)
    {
        // Needs at least one place in Ways, as MinBy throws on an empty list of vectors.
        var end = Ways.Value.MinBy(place => Vector2.DistanceSquared(place, gate));
        if (Vector2.Distance(end, gate) > LongestPath) return [];
        // Pulls the middle of the curve south: from (0, 0) to (10, 0) the bend is (5, -1.2), and
        // the fifth of the nine points is (5, -0.6).
        var bend = (gate + end) / 2 - new Vector2(0, 1.2f);
        return
        [
            .. Enumerable.Range(0, 9).Select(i => Vector2.Lerp(Vector2.Lerp(gate, bend, i / 8f), Vector2.Lerp(bend, end, i / 8f), i / 8f)),
        ];
    }
}
