/*
 * Puts together the land around a battle or a fortress from ready models, one template for each
 * place. Piece loads a model and names its object after it, which later lookups by name rely on.
 * The Around overloads and OnTheHill set a place in front of the far hills and give it its air,
 * while the other templates add up their pieces themselves. DefaultBackground and LeagueProps also
 * fill lists that are read by level or by unlocked step, so the order in those lists carries
 * meaning.
 */
using System.Numerics;
using Content.World;
using Content.World.Giants;
using Content.World.Land;
using Content.World.Places;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using ZarnClient;

namespace Content.Stage;

/// <summary>The surroundings of fortresses, by the names of the bundles that layouts ask for.</summary>
static class Surroundings
{
    /// <summary>For each unlocked step: where the owner's ground begins, and the middle of the part that was added.</summary>
    static readonly float[] LeftEnds = [180, 96, 32], NewGround = [264, 138, 64];

    [Template("defaultbackground")]
    public static SceneObject DefaultBackground()
    {
        var earth = Piece("land-earth").With(new Diggings());
        var village = Piece("land-village");
        // One row for each entry of NewGround, in the same order. They come switched off and are
        // handed on below as the models for the unlocked steps.
        SceneObject[] stakes = [.. NewGround.Select(Stakes)];
        var land = new SceneObject("")
            .Add(earth, Piece("land-meadow").With(new Diggings()), Piece("land-hills"), Piece("land-birds"), Clouds(), village)
            .Add(stakes)
            .Add([.. Hills.Mills.Select(Sails)]);
        // The pieces are placed relative to the land, so moving the whole once brings them all to
        // the height of the ground.
        land.Transform.LocalPosition = new(0, Site.Ground, 0);
        // Level 1 adds nothing, level 2 "House 1", level 3 nothing, level 4 "House 2"; a house
        // that isn't found also counts as nothing. "Rise" must match the state in Stakes, and the
        // league names must match the templates from LeagueProps.
        return land.With(new FortressProgression
        {
            // one more house of the village with every second level
            sceneObjectsEnabledPerPlayerLevel = [.. Enumerable.Range(1, 2 * Village.Steps).Select(level =>
                new EnabledSceneObjectsList(level % 2 == 0 ? village.Transform.Child($"House {level / 2}")?.SceneObject : null))],
            fortressUnlockModels = stakes,
            fortressUnlockClips = [.. stakes.Select(_ => "Rise")],
            leagueLevelModels = [.. BannerRenderer.Leagues.Select(league => $"league-props-{league}")],
        });
    }

    /// <summary>
    /// The air is made for the same foot point at which Around sets the land, so the two have to
    /// move together.
    /// </summary>
    [Template("threshing-yard")]
    public static SceneObject ThreshingYard() => Around("land-threshing-yard", GiantAir.Dusk(GatekeeperFlights.Foot));

    [Template("ninepin-green")]
    public static SceneObject NinepinGreen() => Around("land-ninepin-green", GiantAir.Frost(GatekeeperFlights.Foot));

    /// <summary>
    /// The place's class is written with its namespace because the method of the same name would be
    /// found first.
    /// </summary>
    [Template("marauders-camp")]
    public static SceneObject MaraudersCamp() => Around("land-marauders-camp", OutpostAir.Camp, OutpostAir.Corner, OutpostAir.SmallSite)
        .With(Ends(World.Places.MaraudersCamp.Left, World.Places.MaraudersCamp.Right));

    [Template("citadel-hill")]
    public static SceneObject CitadelHill() => OnTheHill(OutpostAir.Citadel);

    [Template("rookery-hill")]
    public static SceneObject RookeryHill() => OnTheHill(OutpostAir.Rookery, fromBehind: true);

    [Template("quarry-hill")]
    public static SceneObject QuarryHill() => OnTheHill(OutpostAir.Quarry);

    [Template("bastion-hill")]
    public static SceneObject BastionHill() => OnTheHill(OutpostAir.Bastion, fromBehind: true);

    [Template("crystal-cavern")]
    public static SceneObject CrystalCavern()
    {
        var cavern = Piece("land-crystal-cavern");
        // Only the model is moved to the corner. The object that carries the ends and the camera's
        // area stays at the origin.
        cavern.Transform.LocalPosition = OutpostAir.Corner;
        return new SceneObject("").Add(cavern).With(
            new LocalAir { Air = OutpostAir.Cavern },
            Ends(World.Places.CrystalCavern.Left, World.Places.CrystalCavern.Right),
            new CameraTrigger { Area = Cameras.CavernHall, EnterCamera = Cameras.InCavernHall, ExitCamera = "CrystalCavesFollow" });
    }

    [Template("lamp-coast")]
    public static SceneObject LampCoast()
    {
        var coast = new SceneObject("").Add(Piece("land-lamp-coast"), Piece("land-lamp-sea"), Piece("land-birds"), Clouds());
        // The sea, birds and clouds hang on the same object as the coast, so they all move to the
        // corner with it.
        coast.Transform.LocalPosition = OutpostAir.Corner;
        return coast.With(new LocalAir { Air = OutpostAir.LampCoast }, Ends(World.Places.LampCoast.Left, World.Places.LampCoast.Right));
    }

    [Template("snow-street")]
    public static SceneObject SnowStreetPlace()
    {
        const float seconds = 34;
        // The snowfall has a holder of its own: the loop below places the holder, and the clip
        // moves the snowfall inside it. After 34 seconds it jumps back to its start, which stays
        // unseen only while the fall is a whole repeat of the snow's pattern.
        SceneObject[] pieces =
        [
            Piece("land-snow-street"), Piece("land-snow-peaks"),
            new SceneObject("sky").Add(Piece("land-snowfall").With(new Animator(new AnimatorState("Fall", new Clip(seconds) { Loops = true }
                .Move("", x: Curve.Linear(0, 0, seconds, SnowStreet.Fall.X), y: Curve.Linear(0, 0, seconds, SnowStreet.Fall.Y)))))),
        ];
        foreach (var piece in pieces) piece.Transform.LocalPosition = OutpostAir.Corner;
        return new SceneObject("").Add(pieces).With(new LocalAir { Air = OutpostAir.Winter }, Ends(SnowStreet.Left, SnowStreet.Right));
    }

    /// <summary>Holds here have cellars like all others.</summary>
    [Template("noon-well")]
    public static SceneObject NoonWell()
    {
        var cavern = new SceneObject("")
            .Add(Piece("land-earth").With(new Diggings()), Piece("land-noon-well").With(new Diggings()), Piece("land-noon-wall"));
        cavern.Transform.LocalPosition = new(0, Site.Ground, 0);
        return cavern.With(new LocalAir { Air = OutpostAir.NoonWell }, Ends(Ground.Left, Ground.Right));
    }

    /// <summary>What stands behind the very ends would be seen beside them.</summary>
    static LandEnds Ends(float left, float right) => new(left + 16, right - 16);

    static SceneObject Clouds()
    {
        var clouds = Piece("land-clouds");
        // The last renderer in the model is the one that gets the cloud sheet, so this depends on
        // the order of the model's parts.
        clouds.GetAllBelow<MeshRenderer>().Last().SharedMaterial = CloudSheet.Material.Value;
        // Out by 160 in 450 seconds and back in as many, so the loop has no jump.
        return clouds.With(new Animator(new AnimatorState(
            "Drift", new Clip(900) { Loops = true }.Move("", x: Curve.Through((0, 0), (450, 160), (900, 0))))));
    }

    static SceneObject Around(string place, Air air)
    {
        var around = Around(place, air, GatekeeperFlights.Foot, 0, GiantAir.Below(air));
        // Both lights are looked up by name below the new object. The place's model must contain
        // them, which is why only the two giants' places come this way.
        return around.With(new GatekeeperLight { There = around.Find(Giant.There)!, Gone = around.Find(Giant.Gone)! });
    }

    /// <summary>All citadels stand on the hill of the old kings, each on a side and at an hour of its own.</summary>
    static SceneObject OnTheHill(Air air, bool fromBehind = false)
    {
        var around = Around("land-citadel-hill", air, OutpostAir.Corner, OutpostAir.CitadelSite)
            .With(Ends(World.Places.CitadelHill.Left, World.Places.CitadelHill.Right));
        if (!fromBehind) return around;
        var hill = around.Find("land-citadel-hill")!.Transform;
        hill.LocalScale = new(-1, 1, 1);
        // Mirroring turns a point x of the hill into -x. The shift by twice the site's distance
        // puts the site back where it was, and a point 10 to its right now lies 10 to its left.
        // The far hills aren't mirrored.
        hill.LocalPosition += new Vector3(2 * OutpostAir.CitadelSite, 0, 0);
        return around;
    }

    /// <summary>A battle's place, with the hills behind its middle.</summary>
    static SceneObject Around(string place, Air air, Vector3 at, float middle, Air? entrance = null)
    {
        var (land, hills) = (Piece(place), Piece("land-hills"));
        land.Transform.LocalPosition = at;
        // The hills are centred on the battle by half a site's width, and set lower and farther
        // back than the land.
        hills.Transform.LocalPosition = at + new Vector3(middle - Site.Width / 2, -6, 30);
        return new SceneObject("").Add(land, hills).With(new LocalAir { Air = air, Entrance = entrance });
    }

    /// <summary>Flags of the league at both ends of the owner's ground.</summary>
    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> LeagueProps() =>
        from league in BannerRenderer.Leagues
        select ($"league-props-{league}", (Func<SceneObject>)(() =>
        {
            // One row for each unlocked step, in the order of LeftEnds, since the list below is
            // read by that step.
            var rows = LeftEnds.Select(left => Flags(league, left)).ToArray();
            return new SceneObject("").Add(rows).With(new FortressUnlockLeagueProps
            {
                enabledSceneObjectsPerUnlockLevel = [.. rows.Select(row => new EnabledSceneObjectsList(row))],
            });
        }));

    static SceneObject Flags(string league, float left)
    {
        var row = new SceneObject("flags");
        // Two flags stand left of the owner's ground, at 167 and 160 for the first step, and two
        // at the right end, which doesn't move. Each row has both pairs, so one row is enough to
        // mark the ground.
        foreach (var x in (float[])[left - 13, left - 20, Site.Width - 17, Site.Width - 10])
        {
            var flag = Marks.LeagueFlag(league);
            (flag.Transform.LocalPosition, flag.Transform.LocalScale) = (new(x, Site.Ground, 15), new(1.5f));
            row.Add(flag);
        }
        return row;
    }

    static SceneObject Sails((Vector3 At, float Size) mill)
    {
        // From 24 to -336 is one full turn, so the sails pass the loop's seam without a jerk.
        var sails = Piece("land-sails")
            .With(new Animator(new AnimatorState("Turn", new Clip(26) { Loops = true }.Turn("", z: Curve.Linear(0, 24, 26, -336)))));
        (sails.Transform.LocalPosition, sails.Transform.LocalScale) = (mill.At + Hills.Axle * mill.Size, new(mill.Size));
        return sails;
    }

    /// <summary>
    /// The stakes come up from 7 below, go 0.8 too high and then settle. The clip only moves them
    /// up and down; their place along the ground is set here.
    /// </summary>
    static SceneObject Stakes(float middle)
    {
        var stakes = Piece("land-stakes")
            .With(new Animator(new AnimatorState(
                "Rise", new Clip(1.6f).Move("", y: Curve.Through((0, -7), (0.7f, 0.8f), (1, 0), (1.6f, 0))))));
        stakes.Transform.LocalPosition = new(middle, 0, 13.4f);
        stakes.SetActive(false);
        return stakes;
    }

    static SceneObject Piece(string name) => ModelObjects.Still(ModelTemplates.Load(name), name);
}
