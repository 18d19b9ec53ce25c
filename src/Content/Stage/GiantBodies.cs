/*
 * Builds a gatekeeper as a tree of scene objects from the parts of a model, and builds the
 * animated pieces of armour that drop from him. Make hangs the parts on a giant or on the figure
 * inside it, then gives BossRenderObject the armour, the wounds and the animator. The number in an
 * armour part's name ties all this together: it is the health percentage at which the piece goes,
 * it finds the matching wound, and through FallingName it names the template that FallingArmour
 * offers.
 */
using System.Numerics;
using Content.World;
using Content.World.Giants;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using ZarnClient;

namespace Content.Stage;

/// <summary>Puts the gatekeepers together from their packed parts.</summary>
static class GiantBodies
{
    /// <summary>How far a gatekeeper stands behind the front edge of the floor that raiders walk on.</summary>
    public const float Depth = 17;

    /// <summary>The middle of the floor, where the battle has everything that stands still.</summary>
    const float MiddleOfFloor = 4;

    static readonly Material Skin = new Material("lit").Set("_TintColor", Vector4.One);

    /// <summary>How they move, what raiders aim at, and where their own blows come from.</summary>
    static readonly Dictionary<string, (Func<Animator> Motions, Vector3 Chest, Vector3 Muzzle)> Known = new()
    {
        ["the-threshing-gate"] = (GateMotions.Make, new(-6, 13, -8), new(0, 9, -5)),
        ["mother-ninepin"] = (NinepinMotions.Make, new(-6, 14, -13), new(-4, 26, -11)),
    };

    public static bool Has(string name) => Known.ContainsKey(name);

    /// <summary>
    /// The name must be a key of Known, or the lookup throws; Has tells beforehand. The model must
    /// bring a glow mesh.
    /// </summary>
    public static SceneObject Make(string name, Model model)
    {
        var animator = Known[name].Motions();
        var (giant, figure) = (new SceneObject("Giant").With(animator), new SceneObject(Giant.FigureName));
        // The giant is placed from the middle of the floor, not from its front edge: 17 - 4 = 13.
        giant.Transform.LocalPosition = new(0, 0, Depth - MiddleOfFloor);
        // Parts beside the giant hang on him directly, so they do not follow when the figure
        // moves; the rest do, like the glow and the aim points.
        foreach (var part in model.Parts)
            (part.Name.StartsWith(Giant.BesideName, StringComparison.Ordinal) ? giant : figure).Add(Part(model, part));
        figure.Add(Glowing("Glow", model.Glow!));
        foreach (var (aim, at) in ((string, Vector3)[])[("Chest", Known[name].Chest), ("Muzzle", Known[name].Muzzle)])
        {
            var point = new SceneObject(aim);
            point.Transform.LocalPosition = at;
            figure.Add(point);
        }
        // The figure must hang under the giant before the armour is looked up, because Find starts
        // from the giant.
        giant.Add(figure);
        return new SceneObject("").Add(giant).With(new BossRenderObject
        {
            bossBody = giant,
            bossArmor = [.. ArmourOf(model).Select(piece => new Armor
            {
                armorObject = giant.Find($"{Giant.ArmourName} {piece}")!,
                wound = giant.Find($"{Giant.WoundName} {piece}"),
                removeAtPercentHealth = piece,
                vfxDestroyTemplate = FallingName(name, piece),
            })],
            animator = animator,
            numCelebrationAnimations = GiantMotions.Celebrations,
        });
    }

    /// <summary>Pieces of armour that were struck off. They lie where they have fallen.</summary>
    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> FallingArmour() =>
        from giant in Known.Keys
        from piece in ArmourOf(ModelTemplates.Load(giant))
        select (FallingName(giant, piece), (Func<SceneObject>)(() => Falling(ModelTemplates.Load(giant), $"{Giant.ArmourName} {piece}")));

    static string FallingName(string giant, int piece) => $"{giant}-loses-{piece}";

    /// <summary>
    /// Reads the number after the space in each armour part's name. A second word that is no whole
    /// number makes the parse throw.
    /// </summary>
    static IEnumerable<int> ArmourOf(Model model) =>
        from part in model.Parts
        let words = part.Name.Split(' ')
        where words[0] == Giant.ArmourName
        select int.Parse(words[1]);

    static SceneObject Part(Model model, ModelPart part)
    {
        // A wound starts hidden and stays at the origin, so it needs no slot. Any other part needs
        // a slot of its own name, or PivotOf throws.
        if (part.Name.StartsWith(Giant.WoundName, StringComparison.Ordinal))
        {
            var wound = Glowing(part.Name, part.Near);
            wound.SetActive(false);
            return wound;
        }
        var shown = Solid(part);
        shown.Transform.LocalPosition = PivotOf(model, part.Name);
        return shown;
    }

    static SceneObject Solid(ModelPart part) => new SceneObject(part.Name).With(new MeshRenderer
    {
        Mesh = part.Near, FarMesh = part.Far, SharedMaterial = Skin,
    });

    static SceneObject Glowing(string name, Mesh light) =>
        new SceneObject(name).With(new MeshRenderer { Mesh = light, SharedMaterial = ModelObjects.Glow });

    static Vector3 PivotOf(Model model, string part) => model.Slots!.First(slot => slot.Name == part).At;

    /// <summary>It flies up and outwards, turning over, and comes to rest on the ground.</summary>
    static SceneObject Falling(Model model, string name)
    {
        var (pivot, piece) = (PivotOf(model, name), Solid(model.Parts.First(part => part.Name == name)));
        // Heights count from the pivot: one at height 10 puts the ground at 1.8 - 10 = -8.2. The
        // piece flies towards the side its pivot is on; at X = 0 the side is 0 and it drops
        // without drifting sideways.
        var (side, ground) = (MathF.Sign(pivot.X), 1.8f - pivot.Y);
        // Slopes of an even pull: twice the distance over the time. It climbs 7 in 0.45 seconds,
        // starting at about 31; from there to a ground of -8.2 it takes 0.8 seconds and lands at
        // -15.2 * 2 / 0.8 = -38.
        var (rising, falling) = (7 * 2 / 0.45f, (ground - 7) * 2 / 0.8f);
        var height = new Curve(
            new(0, 0, 0, rising), new(0.45f, 7), new(1.25f, ground, falling, 14), new(1.42f, ground + 1.2f), new(1.6f, ground, -14));
        // The clip finds the piece by name, so both must use the same one. Movement ends at 1.6
        // seconds, after a small bounce, and the piece lies still until 2.
        return new SceneObject("").Add(piece, Effects.Crash()).With(new Animator(new AnimatorState("Fall", new Clip(2)
            .Move(name, Curve.Through((0, 0), (1.25f, side * 15), (1.6f, side * 17)), height, Curve.Through((0, 0), (0.3f, -3), (1.4f, 4)))
            .Turn(
                name,
                Curve.Through((0, 0), (1.25f, 420), (1.6f, 432)),
                Curve.Through((0, 0), (1.6f, side * 24)),
                Curve.Through((0, 0), (1.25f, side * -200), (1.6f, side * -186))))));
    }
}
