/*
 * Holds the parts that the campaign's houses share: ground, windows, lamps, rooms, people, smoke
 * and barrels. IsDark decides between the lit and the shut state, and the helpers that take a
 * MapPiece and deal with light ask it themselves, so callers need no test for them. Somebody and
 * Barrel get just a Shape and cannot ask. Solids go to p.Shape and follow its current move, while
 * light is handed to the piece.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Campaign;

/// <summary>What all houses of the campaign are made of. The first variant has its lamps lit, the second is shut and dark.</summary>
static class Houses
{
    static readonly Ink Shut = "#39435E";

    /// <summary>
    /// Exactly variant 1 is dark; 0 and anything from 2 up count as lit. A piece whose variants
    /// mean something else should not use the helpers that rely on this.
    /// </summary>
    public static bool IsDark(MapPiece p) => p.Variant == 1;

    /// <summary>
    /// The ground rises from 0.5 at the edge to 0.6 in the middle, which is why things on it stand
    /// at about 0.6. Its skirt goes down to -0.5.
    /// </summary>
    public static void Yard(MapPiece p, Ink ink, float radius = 10.5f) =>
        p.Shape.With(ink).Lathe([new(radius + 0.5f, -0.5f), new(radius, 0.5f), new(0, 0.6f)], p.Far ? 8 : 14, 40, 0.05f);

    /// <summary>
    /// In the dark the shut colour wins over any glass the caller chose; otherwise glass is passed
    /// on as it is, null included.
    /// </summary>
    public static void Window(MapPiece p, float x, float y, float z, float width, float height, float turn = 0, Ink? glass = null) =>
        p.Shape.LitPane(x, y, z, width, height, turn, IsDark(p) ? Shut : glass);

    /// <summary>
    /// Size scales the box and the light, but not the post or the pool. Without a post the lamp
    /// hangs free at the same place.
    /// </summary>
    public static void Lamp(MapPiece p, float x, float y, float z, float size = 1, float pool = 16, bool post = true)
    {
        if (post) p.Shape.With(Timber.Times(0.7f)).Tube(new(x, 0, z), new(x, y, z), 0.25f, 0.2f, 4);
        p.Shape.With(IsDark(p) ? Shut : LampGlass).Box(x, y + 0.5f, z, 0.9f * size, 1.2f * size, 0.9f * size, 0.2f);
        if (!IsDark(p)) p.Light(x, y + 0.5f, z, "#FFB155", 46 * size, 0.6f, 30, 4.4f * size, pool);
    }

    /// <summary>Glows while somebody is at home.</summary>
    public static Ink Lit(MapPiece p, Ink ink, float glow) => IsDark(p) ? ink.Towards(Shut, 0.6f) : ink.Glowing(glow);

    /// <summary>One room behind an open front; shutters close it when nobody is there.</summary>
    public static void Room(MapPiece p, float x, float y, float width, float high, float front, float back, Ink lamp, Ink wall, Ink outside)
    {
        // Front must be the smaller z, because depths are taken as back - front.
        var (s, left, right, middle) = (p.Shape, x - width / 2, x + width / 2, (front + back) / 2);
        foreach (var side in (int[])[-1, 1])
            s.With(outside).Box(x + side * width / 2, y + high / 2, middle, 0.9f, high, back - front, 0.12f, Sides.Bottom);
        s.With(Timber).Box(x, y, middle - 0.2f, width + 1.4f, 0.6f, back - front + 0.9f, 0.1f, Sides.Bottom);
        s.With(Timber).Box(x, y + high, middle - 0.2f, width + 1.4f, 0.7f, back - front + 0.9f, 0.12f);
        if (IsDark(p))
        {
            // Six shutters share the width, and each is 0.03 wider than its part so that no light
            // line shows between them. The return then skips the glowing walls and the lamp.
            for (var i = 0; i < 6; i++)
                s.With(Timber.Towards(Shut, 0.45f).Times(s.Roll(0.8f, 1)))
                    .Box(
                        left + (i + 0.5f) * width / 6, y + high / 2, front + 0.5f, width / 6 + 0.03f, high - 0.2f, 0.4f, 0.08f, Sides.Back);
            return;
        }
        var glow = p.Far ? 1 : 0.16f;
        s.With(wall.Towards(lamp, 0.5f).Glowing(glow)).Pane(left, y, right, y + high, back);
        s.With(wall.Towards(lamp, 0.3f).Times(0.85f).Glowing(glow))
            .Quad(
                new(left, y + 0.35f, front), new(right, y + 0.35f, front), new(right, y + 0.35f, back), new(left, y + 0.35f, back),
                Vector3.UnitY);
        p.Lamps.Add(Baking.Lamp.Of(x, y + high * 0.62f, front + 2, lamp, 30, 0.6f, 14));
        p.Warm(x, front - 3, 17);
    }

    /// <summary>
    /// Draws a person with the feet at the given point, 3.8 high to the tip of the hat. It does not
    /// know the variant, so callers leave it out in the dark.
    /// </summary>
    public static void Somebody(Shape s, float x, float y, float z, Ink coat, Ink hat)
    {
        using var _ = s.Move(x, y, z);
        s.With(coat).Lathe([new(0.8f, 0), new(0.4f, 2)], 6, 60);
        s.With(Skin).Ball(0, 2.6f, 0, 0.75f, 6, 5);
        s.With(hat).Lathe([new(0.85f, 2.8f), new(0.5f, 3.4f), new(0, 3.8f)], 6, 60);
    }

    /// <summary>
    /// Seven puffs rise by 1.8 each and drift sideways with i squared, up to 6.1. Strength falls
    /// from 0.26 to 0.06; with a ninth puff it would drop below zero. Size widens the puffs but not
    /// the path.
    /// </summary>
    public static void Smoke(MapPiece p, float x, float y, float z, Ink ink, float size = 1)
    {
        if (!IsDark(p))
            for (var i = 0; i < 7; i++)
                p.Glows.Halo(new(x + i * i * 0.17f, y + i * 1.8f, z), (1.2f + i * 0.5f) * size, ink, 0.26f - i * 0.033f);
    }

    public static void Barrel(Shape s, float x, float y, float z, Ink ink, float size = 1)
    {
        using var _ = s.Stand(x, y, z, 0, size);
        s.With(ink).Lathe([new(0.95f, 0), new(1.2f, 1.1f), new(0.95f, 2.2f), new(0, 2.2f)], 8, 30);
        s.With(DarkIron).Lathe([new(1.14f, 0.5f), new(1.18f, 0.75f)], 8, 30);
        // The upper hoop mirrors the lower one about the belly at 1.1 and keeps its iron ink.
        s.Lathe([new(1.18f, 1.45f), new(1.14f, 1.7f)], 8, 30);
    }
}
