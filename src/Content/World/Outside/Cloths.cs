/*
 * Draws the leagues' flags, a room banner and a garland into a Shape, and bakes such a shape into
 * a Model. The link between the two steps is the shape's Joint: Flag puts its cloth on joint 1 and
 * leaves the pole on 0, and Bake makes a model part of each joint.
 */
using System.Numerics;
using Content.World.Props;
using Content.World.Shaping;
using Engine.Graphics;
using static Content.World.Shaping.Palette;

namespace Content.World.Outside;

/// <summary>The flags and banners of the leagues.</summary>
public static class Cloths
{
    public static readonly (string League, Ink Cloth, Ink Mark)[] Leagues =
    [
        ("Bronze", "#B06A3A", Cream), ("Silver", "#A9B6CA", "#3E4A66"), ("Gold", "#E8B33C", "#7C3040"), ("Jade", "#2F9A78", Gold),
        ("Ruby", "#C8384F", Gold), ("Diamond", "#7FCDEE", "#FFFFFF"), ("Masters", "#7E55C8", Gold), ("Champions", "#F4E4B8", "#C8384F"),
    ];

    /// <summary>The pole stands at the origin. The cloth is a part of its own, because it moves.</summary>
    public static void Flag(Shape s, Ink cloth, Ink mark)
    {
        const float pole = 7.4f, length = 7.6f, height = 4;
        s.With(Timber.Times(0.8f)).Tube(new(0, 0, 0), new(0, pole, 0), 0.22f, 0.14f, 7);
        s.With(Gold).Ball(0, pole + 0.2f, 0, 0.36f, 9, 6);
        s.Joint = 1;
        // At the free end the middle reaches only 0.74 of the length and the corners all of it,
        // which cuts a notch into the tail.
        s.With(cloth).Sheet(10, 4, (u, v) =>
        {
            // The factor u keeps the cloth still at the pole and lets the wave grow outwards.
            // Since 6.2 is nearly a full turn, one wave fits the length.
            var swing = MathF.Sin(u * 6.2f) * u;
            return new(
                0.1f + u * length * (1 - 0.26f * (1 - MathF.Abs(v * 2 - 1))),
                pole - 0.15f - v * height * (1 - 0.3f * u) - 0.6f * u + swing * 0.4f,
                swing * 0.9f);
        }, (u, v) => v is < 0.12f or > 0.88f ? mark.Colour : cloth.Colour * (0.9f + 0.25f * MathF.Cos(u * 6.2f)));
        // Later shapes would otherwise join the moving cloth.
        s.Joint = 0;
    }

    /// <summary>The banner hangs down from the origin.</summary>
    public static void RoomBanner(Shape s, Ink cloth, Ink mark) => s.Banner(0, 0, 0, 3.3f, 8.2f, cloth, mark);

    /// <summary>A string of pennants between two nails, as long as a room of one step is wide. It hangs down from the origin.</summary>
    public static void Garland(Shape s)
    {
        const float half = 14.6f, sag = 1.7f;
        Ink[] colours = ["#E4572E", "#F2C14E", "#2BB3A3", "#FFF0D2", "#7E55C8"];
        static Vector3 On(float u) => new(u * half, -sag * (1 - u * u), 0);
        Span<Vector3> line = stackalloc Vector3[13];
        // Thirteen points run from u -1 to 1, with i = 6 at the lowest point. The divisor has to
        // stay half of the last index.
        for (var i = 0; i < line.Length; i++) line[i] = On(i / 6f - 1);
        s.With(Rope).Tube(line, [0.09f], 4, false);
        for (var i = 0; i < 11; i++)
        {
            // Dividing by 5.6 and not 5 keeps the outer pennants at about x 13, clear of the nails
            // at 14.6.
            var at = On((i - 5) / 5.6f);
            using (s.Move(at.X, at.Y, at.Z))
                s.With(colours[i % colours.Length]).Board([new(-0.95f, 0), new(0.95f, 0), new(0, -2.5f - i % 2 * 0.4f)], 0.12f, 0.03f);
        }
    }

    public static Model Bake(Shape shape, int rays)
    {
        Figures.FigureBaking.Shade(shape, rays);
        // Runs after Shade, because it dims and tints the light already stored in the corners.
        for (var i = 0; i < shape.Corners.Count; i++)
            shape.Corners[i] = shape.Corners[i] with { Light = shape.Corners[i].Light * new Vector3(0.62f, 0.58f, 0.6f), Key = 0.8f };
        // Max throws on a shape without corners, so something has to be drawn first. A flag gives
        // 2 parts, a garland 1.
        var parts = shape.Corners.Max(corner => corner.Joint) + 1;
        return new(
            [.. Enumerable.Range(0, parts)
                .Select(joint => shape.PartOn(joint).ToMesh())
                .Select((mesh, i) => new ModelPart(i == 0 ? "" : "Cloth", mesh, mesh))]);
    }
}
