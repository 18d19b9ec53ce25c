/*
 * Builds the meshes of the reward cards: a back, a picture front and a hero's stage for each entry
 * of the colour list. Enumerating All sends a fresh Shape through Made, which runs one of the
 * three Build methods and then bakes light into the finished corners. The builders share one gold
 * rim and stack plates towards -Z, each in front of the last, using outlines that the helpers
 * below compute around the card's middle.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Vaults;

/// <summary>
/// The cards that fly out of a vault, 4.4 by 6.4. The back shows a tower, the front a picture, or a hero who stands on a ledge. They are
/// lit from below, by the vault.
/// </summary>
static class RewardCards
{
    /// <summary>
    /// The card's middle is the origin, so its edges lie at 2.2 and 3.2 to either side. Made counts
    /// on this when it turns height into light.
    /// </summary>
    public const float Wide = 4.4f, High = 6.4f;

    /// <summary>The part of the front that a picture covers, as high for its width as the pictures of cards, and its middle.</summary>
    public const float PictureWide = 3.76f, PictureHigh = PictureWide * 23 / 18, PictureAt = 0.3f;

    const int CornerSteps = 3;

    public const string Back = "back", Front = "front", Stage = "stage";

    /// <summary>Things that aren't cards, then the rarities from common to legendary.</summary>
    public static readonly Ink[] Colours = ["#1F9452", "#5F7FB0", "#2A72E0", "#8A38DC", "#E0661C"];

    public static int Kinds => Colours.Length;

    /// <summary>
    /// The query is lazy, so each enumeration builds every shape again. Names join side and index:
    /// "back 0", "front 0", "stage 0", then "back 1", up to "stage 4".
    /// </summary>
    public static IEnumerable<(string Name, Shape Shape)> All =>
        from kind in Enumerable.Range(0, Kinds)
        from side in ((string Name, Action<Shape, Ink> Build)[])[(Back, BuildBack), (Front, BuildFront), (Stage, BuildStage)]
        select ($"{side.Name} {kind}", Made(shape => side.Build(shape, Colours[kind].Shiny(0.4f))));

    /// <summary>
    /// Lighting comes after the build because it loops over corners that must already exist. It
    /// replaces whatever Light and Key the builder left on them.
    /// </summary>
    static Shape Made(Action<Shape> build)
    {
        var shape = new Shape(2) { Vary = 0 };
        build(shape);
        for (var i = 0; i < shape.Corners.Count; i++)
        {
            var corner = shape.Corners[i];
            // Falls from 1 at the bottom edge (y = -3.2) to 0 at the top edge, and is clamped for
            // parts that reach past them.
            var low = Math.Clamp(0.5f - corner.Position.Y / High, 0, 1);
            // Faces that look down gain most. On the bottom edge a corner facing straight down
            // gets 0.5 + 1.2 = 1.7, which makes its red 0.34 + 1.2 * 1.7 = 2.38, while one facing
            // up at the top edge keeps only the bluish base.
            var fromVault = low * 0.5f + MathF.Max(0, -corner.Normal.Y) * 1.2f;
            shape.Corners[i] = corner with
            {
                Light = new Vector3(0.34f, 0.33f, 0.44f) + new Vector3(1.2f, 0.74f, 0.34f) * fromVault,
                Key = 0.7f,
            };
        }
        return shape;
    }

    static void Rim(Shape s) => s.With(Gold).Board(Rounded(Wide / 2, High / 2, 0.44f), 0.3f, 0.08f);

    static void BuildBack(Shape s, Ink colour)
    {
        Rim(s);
        using (s.Move(0, 0, -0.16f)) s.With(colour.Times(0.75f)).Board(Rounded(2.04f, 3.04f, 0.32f), 0.12f, 0.05f, false);
        // The gold diamond is larger than the coloured one in front of it, so what sticks out
        // becomes a border.
        using (s.Move(0, 0, -0.24f)) s.With(Gold).Board(Diamond(1.45f, 2.3f), 0.12f, 0.05f, false);
        using (s.Move(0, 0, -0.32f)) s.With(colour.Glowing(0.45f)).Board(Diamond(1.2f, 1.95f), 0.12f, 0.05f, false);
        using (s.Move(0, 0, -0.41f)) s.With(Gold).Board(Tower, 0.14f, 0.05f, false);
        foreach (var x in (int[])[-1, 1])
            foreach (var y in (int[])[-1, 1]) s.With(Gold).Ball(x * 1.4f, y * 2.35f, -0.24f, 0.2f, 6, 3);
    }

    static void BuildFront(Shape s, Ink colour)
    {
        Rim(s);
        using (s.Move(0, 0, -0.16f)) s.With(colour.Times(0.8f)).Board(Rounded(2.04f, 3.04f, 0.32f), 0.12f, 0.05f, false);
        using (s.Move(0, PictureAt, -0.22f))
            s.With(Gold).Board(Rounded(PictureWide / 2 + 0.08f, PictureHigh / 2 + 0.08f, 0.1f), 0.12f, 0.04f, false);
        using (s.Move(0, PictureAt, -0.28f))
            s.With(((Ink)"#2E3A5E").Glowing(0.2f)).Board(Rounded(PictureWide / 2, PictureHigh / 2, 0.06f), 0.08f, 0.02f, false);
        // The picture's gold frame ends at 0.3 - 2.40 - 0.08 = -2.18, so jewels of radius 0.16 at
        // -2.57 clear it.
        Jewels(s, -2.57f, -0.24f);
    }

    /// <summary>An arch with an evening of its own, and a ledge for the hero.</summary>
    static void BuildStage(Shape s, Ink colour)
    {
        Rim(s);
        using (s.Move(0, 0, -0.16f)) s.With(colour.Times(0.7f)).Board(Rounded(2.04f, 3.04f, 0.32f), 0.12f, 0.05f, false);
        using (s.Move(0, 0, -0.22f)) s.With(Gold).Board(Arch(1.66f, -2, 1.15f), 0.12f, 0.05f, false);
        using (s.Move(0, 0, -0.28f)) s.With(((Ink)"#4B2F96").Glowing(0.3f)).Board(Arch(1.46f, -1.9f, 1.1f), 0.1f, 0.03f, false);
        // The ledge's upper face is at -2.15 + 0.17 = -1.98, just above the foot of the gold arch
        // at -2, so no gap shows between them.
        s.With(Gold).Box(0, -2.15f, -0.75f, 3.5f, 0.34f, 1.5f, 0.1f);
        s.With(colour.Times(0.8f)).Box(0, -2.6f, -0.4f, 3, 0.6f, 0.5f, 0.12f);
        Jewels(s, -2.6f, -0.65f);
    }

    static void Jewels(Shape s, float y, float z)
    {
        for (var i = -1; i <= 1; i++) s.With(Gold.Glowing(0.6f)).Ball(i * 0.7f, y, z, 0.16f, 8, 4);
    }

    static readonly Vector2[] Tower =
    [
        new(-0.62f, -0.8f), new(0.62f, -0.8f), new(0.5f, 0.2f), new(0.72f, 0.3f), new(0.72f, 0.8f), new(0.36f, 0.8f), new(0.36f, 0.55f),
        new(0.18f, 0.55f), new(0.18f, 0.8f), new(-0.18f, 0.8f), new(-0.18f, 0.55f), new(-0.36f, 0.55f), new(-0.36f, 0.8f),
        new(-0.72f, 0.8f), new(-0.72f, 0.3f), new(-0.5f, 0.2f),
    ];

    static Vector2[] Diamond(float x, float y) => [new(0, y), new(x, 0), new(0, -y), new(-x, 0)];

    /// <summary>
    /// Two feet at low, then nine points from the right side over the top to the left. The curve is
    /// flattened to 0.8, so Arch(1.66f, -2, 1.15f) peaks at 1.15 + 1.33 = 2.48.
    /// </summary>
    static Vector2[] Arch(float x, float low, float high) =>
    [
        new(-x, low), new(x, low),
        .. from i in Enumerable.Range(0, 9)
           let angle = MathF.PI * i / 8
           select new Vector2(MathF.Cos(angle) * x, high + MathF.Sin(angle) * x * 0.8f),
    ];

    /// <summary>
    /// Takes half the width and half the height. Each corner gives four points, both ends included,
    /// running from +X round through +Y. The cast to float matters: whole-number division would put
    /// steps 0 to 2 all at the corner's start.
    /// </summary>
    static Vector2[] Rounded(float x, float y, float radius) =>
    [
        .. from corner in Enumerable.Range(0, 4)
           from step in Enumerable.Range(0, CornerSteps + 1)
           let angle = (corner + (float)step / CornerSteps) * MathF.PI / 2
           select new Vector2(
               (corner is 0 or 3 ? x - radius : radius - x) + MathF.Cos(angle) * radius,
               (corner < 2 ? y - radius : radius - y) + MathF.Sin(angle) * radius),
    ];
}
