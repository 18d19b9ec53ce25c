/*
 * Builds the map of each campaign chapter as a tree of scene objects. CampaignMaps hands out one
 * named builder per chapter; calling it loads the chapter's packed land, ways and ground sheet, or
 * takes them from the cache, and lets a new CampaignMap put a copy together. Copies of a chapter
 * share that PackedChapter, so the ground lights of one copy are drawn on the sheet of all. Build
 * makes the levels first, hangs the ways on them, then adds land, things, plants and homes and
 * moves the whole to its place. When the shelf forgets a file, the cached chapter, its template
 * and its texture go together.
 */
using System.Numerics;
using Content.World.Land;
using Content.World.Map;
using Content.World.Shaping;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.Audio;
using ZarnClient.UI;
using Ground = Content.World.Map.Ground;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Campaign;

/// <summary>The maps of the campaign's chapters, put together from packed land and models.</summary>
static class CampaignMaps
{
    static readonly Dictionary<Chapter, PackedChapter> Loaded = [];
    /// <summary>
    /// A read is given nothing but the file, so the chapter has to be found again from the file's
    /// name.
    /// </summary>
    static readonly ReadAhead<PackedChapter> Read = new(file => new(ChapterOf(file.Name)));

    /// <summary>
    /// Listing the names reads no land; that happens only when a builder is called.
    /// </summary>
    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> All() =>
        from chapter in Chapter.All
        select (NameOf(chapter), (Func<SceneObject>)(() => new CampaignMap(Load(chapter)).Build()));

    internal static string NameOf(Chapter chapter) => $"campaign-map-{chapter.Name}";

    /// <summary>
    /// First throws if no chapter has the file's name without its extension, so files on this shelf
    /// must be named after chapters.
    /// </summary>
    static Chapter ChapterOf(string file) => Chapter.All.First(chapter => chapter.Name == Path.GetFileNameWithoutExtension(file));

    static PackedChapter Load(Chapter chapter) =>
        Loaded.TryGetValue(chapter, out var packed)
            ? packed
            : Loaded[chapter] = Read.Take(PackedContent.Find(ChapterPacking.LandOf(chapter))!);

    sealed class Shelf : IShelf
    {
        public string Folder => ChapterPacking.Folder;

        public void Prepare(ContentFile file)
        {
            // Only the land file starts a read; another file that bears a chapter's name is passed
            // over.
            if (file.Name == ChapterPacking.LandOf(ChapterOf(file.Name))) Read.Prepare(file);
        }

        /// <summary>
        /// Clears what was read ahead, the finished template and the loaded chapter, so that the
        /// next Load reads anew. Remove also tells whether the chapter was loaded at all; if not,
        /// there is no texture to drop.
        /// </summary>
        public void Forget(string file)
        {
            var chapter = ChapterOf(file);
            Read.Forget(file);
            Templates.Forget(NameOf(chapter));
            if (Loaded.Remove(chapter, out var packed)) packed.Sheet.Texture.Drop();
        }
    }
}

/// <summary>What all copies of a chapter's map share.</summary>
sealed class PackedChapter(Chapter chapter)
{
    /// <summary>So far away that neither holds nor the kingdom throw their shadows here.</summary>
    public static readonly Vector3 Place = new(-1500, 0, 0);

    public Chapter Chapter => chapter;
    public ChapterWays Ways { get; } = new(chapter);
    public Model Land { get; } = ChapterPacking.ReadLand(chapter);
    /// <summary>
    /// The sheet is laid at the same Place to which Build moves the map. The two must agree,
    /// because GroundLights enters its lights in world coordinates.
    /// </summary>
    public LandSheet Sheet { get; } = ChapterPacking.ReadSheet(chapter, new(Place.X, Place.Z));
}

sealed class CampaignMap(PackedChapter packed)
{
    /// <summary>The place of a lamp that is seen from everywhere.</summary>
    public const string Beam = "Beam";

    const float Fineness = 0.2f, HouseSize = 1.85f;

    /// <summary>Seconds in which sails turn once, and a boat, the beam of a lighthouse or the northern lights go to and fro.</summary>
    const float SailTurn = 24, Drift = 46, BeamSway = 18, Sway = 34;

    /// <summary>Seconds in which a flake falls through the picture.</summary>
    const float SnowFall = 30;

    /// <summary>
    /// One and One add the water's colour to what is behind it, so black parts stay invisible.
    /// </summary>
    static readonly Material Flow = new Material("flow") { Queue = Material.Transparent }
        .Set("_SrcBlend", (int)Blend.One).Set("_DstBlend", (int)Blend.One);

    readonly Chapter chapter = packed.Chapter;
    readonly LandSheet sheet = packed.Sheet;
    readonly Material turf = OnSheet("turf", Material.Opaque, packed.Sheet), sea = OnSheet("sea", Material.Opaque + 10, packed.Sheet);

    public SceneObject Build()
    {
        // The boat comes after the houses, so its index is the number of houses: with six houses
        // it is level 7.
        WorldCampaignMapLevel[] levels = [.. chapter.Houses.Select((_, i) => House(i)), Boat()];
        // Way i leads to level i + 1, and the first level has none. There may be no more ways than
        // houses, and they must be set before the tree below collects them.
        for (var i = 0; i < packed.Ways.Ways.Count; i++) levels[i + 1].way = Way(i);
        // Parts with a space in their name are left out here, since cliffs, ropes and lamps are
        // fetched by name in Level and Way. OfType drops the missing way of the first level.
        var map = new SceneObject("")
            .Add([.. packed.Land.Parts.Where(part => !part.Name.Contains(' ')).Select(Land)])
            .Add([.. levels.Select(level => level.SceneObject), .. levels.Select(level => level.way?.SceneObject).OfType<SceneObject>()])
            .Add([.. chapter.Things.Select(Put)])
            .Add([.. Growth()])
            .Add([.. Homes()])
            .With(new ChapterAir(chapter.Air), new GroundLights(sheet, [.. RoadOfLight()]), new WorldCampaignMap
            {
                levels = levels,
                extents = new(106, 45.9f),
                offset = Outlook.Distance,
                fov = Outlook.Lens,
                pitch = Outlook.Pitch,
                ambience = chapter.Winter is null ? AmbienceType.CampaignMapAmbience : AmbienceType.CampaignMapAmbience_Snow,
            });
        // All is laid out around the origin until here. GroundLights and ChapterAir read their
        // world position when enabled, so the map must stand at its place by then.
        map.Transform.LocalPosition = PackedChapter.Place;
        map.SetLayerBelow(WorldCampaignMap.Layer);
        return map;
    }

    static Material OnSheet(string shader, int queue, LandSheet sheet) =>
        new Material(shader) { Queue = queue }.Set("_MainTex", sheet.Texture).Set("_MainTex_ST", sheet.ToPicture);

    /// <summary>
    /// Water, veil and snow get their movement by their exact name. The snow jumps back after each
    /// fall, which stays unseen only if the flakes repeat at the distance of WinterLand.Fall.
    /// </summary>
    SceneObject Land(ModelPart part)
    {
        var land = new SceneObject(part.Name).With(new MeshRenderer { Mesh = part.Near, SharedMaterial = MaterialOf(part) });
        return part.Name switch
        {
            ChapterLand.Flow => land.With(new WaterFlow { Speed = new(0, 0.16f) }),
            ChapterLand.Veil => land.With(Endless("Sway", new Clip(Sway) { Loops = true }.Move(
                "", x: Curve.Through((0, 0), (Sway / 4, 2.4f), (Sway * 3 / 4, -2.4f), (Sway, 0))))),
            ChapterLand.Snow => land.With(Endless("Fall", new Clip(SnowFall) { Loops = true }.Move(
                "", x: Curve.Linear(0, 0, SnowFall, WinterLand.Fall.X), y: Curve.Linear(0, 0, SnowFall, WinterLand.Fall.Y)))),
            _ => land,
        };
    }

    static Animator Endless(string name, Clip clip) => new(new AnimatorState(name, clip));

    /// <summary>
    /// Only the word before the first space counts, so whatever follows it in a part's name doesn't
    /// change the material.
    /// </summary>
    Material MaterialOf(ModelPart part) => part.Name.Split(' ')[0] switch
    {
        ChapterLand.Turf => turf,
        ChapterLand.Sea => sea,
        ChapterLand.Cloud => CloudSheet.Material.Value,
        ChapterLand.Light or ChapterLand.Veil or ChapterLand.Snow => ModelObjects.Glow,
        ChapterLand.Flow => Flow,
        _ => ModelObjects.Lit,
    };

    /// <summary>
    /// Makes new objects on each call, and gives an empty array if the chapter has no such part.
    /// </summary>
    SceneObject[] Land(string name) => [.. packed.Land.Parts.Where(part => part.Name == name).Select(Land)];

    WorldCampaignMapLevel House(int index)
    {
        // Only the last house is scaled by Grand: 1.85 * 0.8 = 1.48 on the upper shelf.
        var size = HouseSize * (index == chapter.Houses.Length - 1 ? chapter.Grand : 1);
        return Level(index, $"campaign-{chapter.Name}-{index + 1}", chapter.House(index), size, shade: 5.5f);
    }

    WorldCampaignMapLevel Boat()
    {
        var place = Outlook.On(chapter.Boat.X, chapter.Boat.Y, Ground.Sea);
        var boat = Level(chapter.Houses.Length, CoastHouses.Visitors, place, HouseSize, shade: 0);
        boat.SceneObject.With(Swimming(way: 1.4f));
        return boat;
    }

    /// <summary>
    /// Holds each level twice, burning and asleep, for WorldCampaignMapLevel to choose from. The
    /// size goes to the model and not to the level's object, so that the cliffs keep their scale
    /// and the shift by -at below cancels the house's place exactly. The model is the first of each
    /// array, which is why that shift skips it.
    /// </summary>
    WorldCampaignMapLevel Level(int index, string name, Vector3 at, float size, float shade)
    {
        SceneObject[] lit = [Put(name, default, size, shade: shade), .. Land(ChapterLand.CliffOf(index, lit: true))];
        SceneObject[] dark = [Put(name + MapPiece.Asleep, default, size, shade: shade), .. Land(ChapterLand.CliffOf(index, lit: false))];
        // The call is sized relative to an ordinary house, which gives 1.
        var call = Call(size / HouseSize);
        var level = new WorldCampaignMapLevel { levelId = index + 1, lit = lit, dark = dark, newLevelHighlight = call };
        var house = new SceneObject(name).With(level);
        house.Transform.LocalPosition = at;
        house.Add(lit).Add(dark).Add(call);
        // the land isn't where the house is
        foreach (var cliff in lit[1..].Concat(dark[1..])) cliff.Transform.LocalPosition = -at;
        level.SetLocked(true);
        call.SetActive(false);
        return level;
    }

    /// <summary>Whoever may be visited next has all his lamps out, and light stands over his roof.</summary>
    SceneObject Call(float size)
    {
        // Size widens only the halo. On the ground lie one wide light in front and twelve small
        // ones, 30 degrees apart on an ellipse; they leave the sheet when the call is hidden, as
        // GroundLights removes them on disable.
        var glow = new Glows();
        glow.Halo(new(0, 3.4f, 4), 9 * size, "#FFB348", 0.5f);
        glow.Patch(new(0, 10, 2), new(3.4f, 0, 0), new(0, 9, 0), GlowKind.Beam, "#FFC870", 0.9f);
        (Vector2, float, float)[] lights =
        [
            (new(0, -3), 10, 1.2f),
            .. Enumerable.Range(0, 12).Select(i => MathF.SinCos(i * MathF.Tau / 12)).Select(turn =>
                (new Vector2(turn.Cos * 4.7f, turn.Sin * 4.4f), 2f, 0.8f)),
        ];
        return new SceneObject("call").With(
            new MeshRenderer { Mesh = glow.ToMesh(), SharedMaterial = ModelObjects.Glow }, new GroundLights(sheet, lights));
    }

    CampaignWay Way(int index)
    {
        var way = new SceneObject($"way {index + 1}");
        List<(SceneObject, SceneObject)> lamps = [];
        // Each lamp is placed twice, burning and dead, and the pair is kept in the order of the
        // way. Planks look the same either way and so get no twin.
        foreach (var thing in packed.Ways.Ways[index].Things)
        {
            var shown = Put(thing.Model, thing.At, thing.Scale, thing.Turn);
            way.Add(shown);
            if (thing.IsPlank) continue;
            var dead = Put(thing.Model + MapPiece.Asleep, thing.At, thing.Scale, thing.Turn);
            way.Add(dead);
            lamps.Add((shown, dead));
        }
        // Lit and dark ropes are paired by position, so both lists must have the same order; Zip
        // drops what is left over. The lamps hang below the burning rope and vanish with it.
        foreach (var (burning, dead) in Land(ChapterLand.RopesOf(index, lit: true)).Zip(Land(ChapterLand.RopesOf(index, lit: false))))
        {
            way.Add(burning.Add(Land(ChapterLand.LampsOf(index))), dead);
            lamps.Add((burning, dead));
        }
        var guide = Guide(packed.Ways.Ways[index].Places);
        return way.Add(guide).Add(new CampaignWay
        {
            guide = guide,
            lamps = [.. lamps],
            notes = [.. Enumerable.Range(1, 5).Select(note => new ClipData($"lantern-{note}"))],
            arrival = new("HouseOpens"),
        });
    }

    /// <summary>A light as if somebody carried it from door to door. It begins anew where it came from.</summary>
    static SceneObject Guide(IReadOnlyList<Vector3> places)
    {
        const float pace = 7, high = 1.6f, rest = 0.8f;
        var (time, gone) = (0f, new List<(float Time, Vector3 At)>());
        // Each place gets the time at which the light arrives: 14 units at pace 7 take 2 seconds.
        for (var i = 0; i < places.Count; i++)
        {
            if (i > 0) time += Vector3.Distance(places[i - 1], places[i]) / pace;
            gone.Add((time, places[i]));
        }
        var glow = new Glows();
        glow.Halo(default, 2.2f, "#FFC870", 1);
        glow.Halo(default, 0.7f, "#FFF4D0", 1);
        // The light grows for 0.4 seconds, shrinks for the last 0.4 and stays at nothing while it
        // rests, which hides the jump back to the start. A walk of 10 seconds has keys at 0, 0.4,
        // 9.6, 10 and 10.8; one below 0.8 seconds would put them out of order.
        var walk = new Clip(time + rest) { Loops = true }
            .Move("", Along(at => at.X), Along(at => at.Y + high), Along(at => at.Z))
            .Scale("", Curve.Through((0, 0), (0.4f, 1), (time - 0.4f, 1), (time, 0), (time + rest, 0)));
        return new SceneObject("guide").With(
            new MeshRenderer { Mesh = glow.ToMesh(), SharedMaterial = ModelObjects.Glow }, new Animator(new AnimatorState("Walk", walk)));

        Curve Along(Func<Vector3, float> axis) => Curve.Through([.. gone.Select(place => (place.Time, axis(place.At)))]);
    }

    /// <summary>Trees and flowers wherever nobody lives or walks.</summary>
    IEnumerable<SceneObject> Growth()
    {
        Vector3[] houses = [.. chapter.Houses.Select((_, i) => chapter.House(i))];
        Vector3[] places = [.. packed.Ways.Ways.SelectMany(way => way.Places)];
        for (var x = -60f; x < 60; x += 2.8f)
            for (var z = -34f; z < 28; z += 2.6f)
            {
                // The dice are made from the grid cell alone: x = -60 and z = -34 give (-420,
                // -238).
                var dice = new Int2((int)(x * 7), (int)(z * 7));
                var at = new Vector2(x + 2 * dice.Dice(1), z + 2 * dice.Dice(2));
                var top = chapter.Ground(at);
                // Ground gives -9 where there is no shelf, so a negative top means water. A null
                // from Growth doesn't match the pattern and leaves the spot bare.
                if (top < 0 || IsTaken(at, top) || chapter.Growth(dice.Dice(5)) is not var (model, variants, size)) continue;
                // A roll of 0.6 among 4 variants gives 2, hence "map-copse~2"; variant 0 has no
                // suffix.
                var variant = (int)(dice.Dice(6) * variants);
                yield return Put(variant == 0 ? model : $"{model}~{variant}", new(at.X, top, at.Y), size, shade: 1.5f * size);
            }

        // Keeps plants off the rims of shelves as high as this ground or higher; lower rims don't
        // matter. Ground at the height of a shelf with its own soils, like the ice of Eiderdown,
        // stays bare. Comparing floats exactly works because top is itself one of the shelves' Top
        // values. The last house keeps a wider space, and ways keep 2 units.
        bool IsTaken(Vector2 at, float top) =>
            chapter.Shelves.Any(shelf => MathF.Abs(shelf.Within(at)) < 1 && shelf.Top >= top || shelf.Soils is not null && shelf.Top == top)
            || houses.Any(house => Vector2.Distance(new(house.X, house.Z - 1), at) < (house == houses[^1] ? 7.4f : 5.2f))
            || chapter.Cave is { } cave && Vector2.Distance(new(cave.Noon.X, cave.Noon.Z), at) < 6.4f
            || places.Any(place => Vector2.DistanceSquared(new(place.X, place.Z), at) < 4);
    }

    /// <summary>
    /// Without a cave there are none, and a home whose spot meets no wall is left out.
    /// </summary>
    IEnumerable<SceneObject> Homes() =>
        from home in chapter.Cave?.Homes ?? []
        let at = chapter.Cave!.Behind(home.X, home.Y)
        where at is not null
        select Put(home.Model, at.Value, home.Size);

    /// <summary>What the low sun or moon lays on the water.</summary>
    IEnumerable<(Vector2 At, float Reach, float Strength)> RoadOfLight()
    {
        var low = chapter.LowLight;
        // Goes down the picture while drifting from the sun or moon towards the middle: on the
        // lamp coast from 925 to about 844. Strength falls from about 0.8 to 0.19 of the
        // chapter's, and spots over land are skipped.
        for (var y = 130; y < 520; y += 9)
        {
            var at = Outlook.On(low.X + (640 - low.X) * (y - 120) / 1400f, y, Ground.Sea);
            if (chapter.Ground(new(at.X, at.Z)) < 0)
                yield return (new(at.X, at.Z), low.Width * (1.5f - y / 600f), low.Strength * (1 - y / 640f));
        }
    }

    /// <summary>What is at sea level moves with the waves.</summary>
    SceneObject Put(Thing thing)
    {
        var at = Outlook.On(thing.X, thing.Y, thing.Top);
        if (thing.Top > 0) return Put(thing.Model, at, thing.Scale, shade: thing.Hangs ? 0 : 1.6f * thing.Scale);
        // The side to which a thing sets out depends on its X, so that boats don't move in step:
        // 980 gives 1.4, 1130 gives -1.4.
        return Put(thing.Model, at, thing.Scale).With(Swimming(thing.Scale * (thing.X % 20 < 10 ? 1.4f : -1.4f)));
    }

    /// <param name="way">How far it goes to each side.</param>
    static Animator Swimming(float way)
    {
        // The tilt has eleven keys, 4.6 seconds apart. The first and last are both -2.5, so the
        // loop closes without a jerk.
        var clip = new Clip(Drift) { Loops = true }
            .Move("", x: Curve.Through((0, 0), (Drift / 4, way), (Drift * 3 / 4, -way), (Drift, 0)))
            .Turn("", z: Curve.Through([.. Enumerable.Range(0, 11).Select(i => (i * Drift / 10, i % 2 == 0 ? -2.5f : 2.5f))]));
        return new(new AnimatorState("Drift", clip));
    }

    SceneObject Put(string name, Vector3 at, float size, float turn = 0, float shade = 0)
    {
        var model = ModelTemplates.Load(name);
        // The slots are taken out of the copy given to Still, because the loop below fills them
        // itself.
        var thing = ModelObjects.Still(model with { Slots = null }, name);
        foreach (var renderer in thing.GetAllBelow<MeshRenderer>(inactiveToo: true)) renderer.Fineness = Fineness;
        (thing.Transform.LocalPosition, thing.Transform.LocalScale, thing.Transform.LocalEulerAngles) = (at, new(size), new(0, turn, 0));
        (Vector2, float, float)[] lights =
        [
            .. from slot in model.Slots ?? []
               where slot.Name == MapPiece.Lamplight
               select (new Vector2(slot.At.X, slot.At.Z), slot.Size, 0.55f),
        ];
        // Named slots are filled through Turning, which calls Put again, so a model may carry
        // others that carry more. An asleep model passes its suffix on, so its sails are the
        // asleep ones. These children are scaled along with their parent.
        foreach (var slot in model.Slots ?? [])
            if (slot.Name == Beam) thing.Add(LightBeam(slot.At));
            else if (slot.Name.StartsWith("campaign", StringComparison.Ordinal))
                thing.Add(
                    Turning(name.EndsWith(MapPiece.Asleep, StringComparison.Ordinal) ? slot.Name + MapPiece.Asleep : slot.Name, slot.At));
        // Without lamps or shade there is nothing to draw on the sheet, so no component is added.
        return lights.Length == 0 && shade == 0 ? thing : thing.With(new GroundLights(sheet, lights) { Shade = shade });
    }

    /// <summary>Sails turn while somebody is at home.</summary>
    SceneObject Turning(string name, Vector3 at)
    {
        var wheel = Put(name, at, 1);
        // A whole turn ends where it began, so the loop has no visible seam.
        return name.EndsWith(MapPiece.Asleep, StringComparison.Ordinal) ? wheel : wheel.With(new Animator(new AnimatorState(
            "Turn", new Clip(SailTurn) { Loops = true }.Turn("", z: Curve.Linear(0, 0, SailTurn, -360)))));
    }

    /// <summary>Two rays, one of them out to the ships that never come.</summary>
    static SceneObject LightBeam(Vector3 at)
    {
        var rays = new Glows();
        rays.Ray(default, new(-26, 2.64f, -1.4f), Vector3.UnitY, 0.32f, 1.7f, "#FFD890", 1.5f);
        rays.Ray(default, new(18, -1.56f, -1.4f), Vector3.UnitY, 0.32f, 1.3f, "#FFD890", 1.2f);
        // Both rays are in one mesh and tilt together by up to 2.2 degrees: when one end rises,
        // the other sinks.
        var beam = new SceneObject("beam").With(
            new MeshRenderer { Mesh = rays.ToMesh(), SharedMaterial = ModelObjects.Glow },
            new Animator(new AnimatorState("Sway", new Clip(BeamSway) { Loops = true }
                .Turn("", z: Curve.Through((0, 0), (BeamSway / 4, 2.2f), (BeamSway * 3 / 4, -2.2f), (BeamSway, 0))))));
        beam.Transform.LocalPosition = at;
        return beam;
    }
}
