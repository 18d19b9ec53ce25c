/*
 * Builds a hold in eight levels, from the yard to the smoke of the chimney. Hold turns the variant
 * into columns, storeys and heights, mutes the level's colours, and hands piece and style on to
 * Yard, Side and Garden, while Room gets a place and a kind for each cell. They write into the one
 * shape of the piece and its lists of lamps and slots, so a changed Vary is set back before the
 * method ends. With Far, small things are skipped and towers get fewer sides.
 */
using System.Numerics;
using Content.World.Outside;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Map;

/// <summary>
/// A hold as its neighbours see it: a doll's house on a yard, open to the south, with towers, garden and lanterns. It grows with its level.
/// </summary>
static class Holds
{
    /// <summary>
    /// Width and height of a room, and the z of its open front and its back wall. The -0.9 of the
    /// slabs and walls in Hold is the middle of the two, (-3.4 + 1.6) / 2, and has to change with
    /// them.
    /// </summary>
    const float Cell = 6.2f, Storey = 5.6f, Front = -3.4f, Back = 1.6f;

    static readonly (Ink Lamp, Ink Wall)[] Rooms =
    [
        ("#FFB25A", "#D8B98E"), ("#FFB870", "#CFAA7C"), ("#FFC070", "#DCC6A2"), ("#6FD3FF", "#7FA0BC"), ("#FFB070", "#C89A74"),
        ("#C79BFF", "#9A86B8"), ("#FFB862", "#CFB088"),
    ];

    [MapPiece("map-hold", Levels = 8, Size = 1.25f)]
    public static void Hold(MapPiece p)
    {
        var (s, style) = (p.Shape, Muted(SkinStyle.Levels[p.Variant]));
        // Variant 0 has 2 by 2 rooms, half = 6.2 and top = 1 + 2 * 5.6 = 12.2. The third column
        // comes at variant 2, the third floor at variant 4: half = 9.3, top = 17.8.
        var columns = p.Variant < 2 ? 2 : 3;
        var floors = p.Variant < 4 ? 2 : 3;
        var half = columns * Cell / 2;
        var top = 1 + floors * Storey;
        Yard(p, style);

        // Kinds run on from a start that moves by 2 a level: variant 0 has 0 to 3, variant 1 has 2
        // to 5. Nine rooms are more than the seven kinds, so two kinds repeat there.
        for (var floor = 0; floor < floors; floor++)
            for (var column = 0; column < columns; column++)
                Room(p, -half + (column + 0.5f) * Cell, 1 + floor * Storey, (floor * columns + column + p.Variant * 2) % Rooms.Length);
        s.With(style.Wall.Times(0.9f)).Box(0, (1 + top) / 2, Back + 1.6f, 2 * half, top - 1, 2.4f, 0.1f, Sides.Bottom);
        for (var floor = 0; floor <= floors; floor++)
            s.With(floor == floors ? style.Wall.Times(1.1f) : Timber).Box(
                0, 1 + floor * Storey, -0.9f, 2 * half + 0.8f, 0.7f, Back - Front + 0.8f, 0.12f);
        for (var column = 0; column <= columns; column++)
        {
            var outer = column == 0 || column == columns;
            s.With(outer ? style.Wall.Times(1.05f) : Timber.Times(0.9f))
                .Box(
                    -half + column * Cell, (1 + top) / 2, -0.9f, outer ? 1.1f : 0.55f, top - 1, Back - Front, 0.1f,
                    Sides.Bottom | Sides.Top);
        }

        s.HipRoof(
            new(0, top + 0.3f, -0.2f), half + 1.6f, 5, half * 0.5f, 6.4f + columns * 0.5f, style.Roof, p.Far ? 2 : 5, style.Flare,
            p.Far ? 0 : 2.2f);
        if (!p.Far)
        {
            Dormer(s, -half * 0.42f, top + 1.1f, -4.6f, style);
            if (columns > 2) Dormer(s, half * 0.42f, top + 1.1f, -4.6f, style);
            // The smoke further down repeats this x and z and starts 0.9 above the chimney, which
            // ends at top + 7.3. Move them together.
            s.With("#8A6A62").Box(half * 0.62f, top + 5, 1.6f, 1.5f, 4.6f, 1.5f, 0.15f, Sides.Bottom);
        }
        var high = top + 1.5f + p.Variant * 0.3f;
        // The left tower is there at every level. The right one joins at variant 1 and stands 2.6
        // taller, the one behind the middle at variant 5.
        Side(p, style, -half - 2.1f, high, 7.5f);
        if (p.Variant > 0) Side(p, style, half + 2.1f, high + 2.6f, 8.5f);
        if (p.Variant > 4) s.Tower(0, 5.2f, 3.4f, top + 9, style.Wall.Times(0.96f), style.Roof, style.Trim, 10, p.Far ? 6 : 10);
        // The flag's place repeats the roof's 6.4 + columns * 0.5, and the banner's repeats the
        // cloth in Side on the left tower: same x, same high * 0.62, a little in front. Change
        // them together.
        p.Slots.Add(new("LeagueFlagParent", new(0, top + 6.4f + columns * 0.5f, -0.2f), 0.72f));
        p.Slots.Add(new("GuildRoomBanner", new(-half - 2.1f, high * 0.62f - 1.6f, -3.9f), 0.44f));
        p.Slots.Add(new(MapPiece.Shade, default, 21));
        Garden(p, style);
        // smoke from the kitchen
        if (p.Variant > 0)
            for (var i = 0; i < 7; i++)
                p.Glows.Halo(
                    new(half * 0.62f + i * i * 0.16f, top + 8.2f + i * 1.7f, 1.6f), 1.1f + i * 0.42f, "#9FB0CC", 0.24f - i * 0.03f);
    }

    /// <summary>So much sky above makes every roof bluer than its owner wanted.</summary>
    static SkinStyle Muted(SkinStyle style) =>
        style with { Roof = style.Roof.Towards("#98A0A8", 0.3f).Times(1.3f), Wall = style.Wall.Towards("#A8957E", 0.35f).Times(1.08f) };

    static void Room(MapPiece p, float x, float y, int kind)
    {
        var (s, (lamp, wall)) = (p.Shape, Rooms[kind]);
        var glow = p.Far ? 0.75f : 0.22f;
        s.With(wall.Towards(lamp, 0.5f).Glowing(glow)).Pane(x - Cell / 2, y, x + Cell / 2, y + Storey, Back);
        // The slab below is 0.7 thick and centred on y, so it ends at y + 0.35. The floor lies
        // 0.01 higher, or the two would flicker through each other.
        var (left, right, ground) = (x - Cell / 2, x + Cell / 2, y + 0.36f);
        s.With(wall.Towards(lamp, 0.3f).Times(0.85f).Glowing(glow))
            .Quad(new(left, ground, Front), new(right, ground, Front), new(right, ground, Back), new(left, ground, Back), Vector3.UnitY);
        p.Lamps.Add(Baking.Lamp.Of(x, y + 3.5f, -1, lamp, 42, 0.6f, 14));
        if (p.Far) return;
        if (kind % 3 != 1) Somebody(s, x + (kind % 2 == 0 ? 1.9f : -1.7f), y + 0.36f, -1.6f, kind);
        // Seven kinds share four furnishings: 4, 5 and 6 repeat 0, 1 and 2, so only kind 3 gets
        // the crystals.
        switch (kind % 4)
        {
            case 0:
                s.With("#9A5A5E").Box(x - 1.2f, y + 1, 0.4f, 2.6f, 1.1f, 1.6f, 0.2f, Sides.Bottom | Sides.Back);
                s.With(Cream).Box(x - 2, y + 1.6f, 0.4f, 0.9f, 0.5f, 1.4f, 0.15f, Sides.Bottom);
                break;
            case 1:
                s.With(Gold).Boulder(x + 0.6f, y + 0.3f, 0, 1.5f, 1.2f, Gold, 6);
                s.With(Timber).Box(x - 1.6f, y + 1, 0.2f, 1.6f, 1.3f, 1.2f, 0.15f, Sides.Bottom);
                break;
            case 2:
                s.With(Timber).Box(x, y + 1.3f, -0.4f, 2.6f, 0.3f, 1.4f, 0.08f);
                s.Box(x, y + 0.7f, -0.4f, 0.4f, 1, 0.4f, 0.05f, Sides.Bottom);
                s.With(Teal).Pane(x - 0.7f, y + 2.2f, x + 0.7f, y + 4.8f, Back - 0.1f);
                break;
            default:
                s.CrystalGroup(x + 0.4f, y + 0.3f, 0, 0.55f, Crystal, 4);
                break;
        }
    }

    /// <summary>Few corners, but at home.</summary>
    static void Somebody(Shape s, float x, float y, float z, int kind)
    {
        Ink coat = (kind % 4) switch { 0 => Teal, 1 => "#C9A257", 2 => "#7C4A86", _ => "#3F6FB0" };
        using var _ = s.Move(x, y, z);
        s.With(coat).Lathe([new(0.62f, 0), new(0.3f, 1.5f)], 6, 60);
        s.With(Skin).Ball(0, 2, 0, 0.56f, 6, 5);
        s.With(kind % 2 == 0 ? Steel.Shiny(0) : coat.Times(1.2f)).Lathe([new(0.62f, 2.15f), new(0.4f, 2.6f), new(0, 2.9f)], 6, 60);
    }

    static void Yard(MapPiece p, SkinStyle style)
    {
        var s = p.Shape;
        s.With(style.Wall.Towards("#8E7E66", 0.5f).Times(0.82f)).Lathe(
            [new(11.4f, -0.4f), new(11, 0.5f), new(10.6f, 0.9f), new(0, 0.95f)], 6, 30);
        if (p.Far) return;
        // flagstones towards the gate
        s.Vary = 0.16f;
        for (var i = 0; i < 5; i++)
            s.With("#B5A48C").Box((i % 2 - 0.5f) * 0.7f, 0.96f, -5.4f - i * 1.35f, 2.6f - i % 2 * 0.4f, 0.24f, 1.1f, 0.12f, Sides.Bottom);
        s.Vary = 0.06f;
    }

    static void Side(MapPiece p, SkinStyle style, float x, float height, float hat)
    {
        var s = p.Shape;
        s.Tower(x, -1, 2.5f, height, style.Wall, style.Roof, style.Trim, hat, p.Far ? 6 : 10);
        foreach (var y in (float[])[height * 0.36f, height * 0.7f]) s.LitPane(x, y, -3.75f, 1, 2.1f);
        if (p.Far) return;
        s.With(Teal.Times(1.15f)).Pane(x - 0.75f, height * 0.62f - 3.4f, x + 0.75f, height * 0.62f, -3.72f);
        // a few stones that the plaster has let go of
        s.Vary = 0.14f;
        for (var i = 0; i < 14; i++)
        {
            // A stone that would cover a window is left out, not moved: one turned by 24 degrees
            // or less and within 2 of a window's middle, taken as 1 above its lower edge. At
            // height 13.7 the lower middle is 5.9, so a stone at y = 6 is dropped with a turn of
            // 10 and kept with 30.
            var (turn, y) = (s.Roll(-70, 70), s.Roll(1.6f, height - 3.4f));
            using (s.Stand(x, y, -1, turn))
                if (MathF.Abs(turn) > 24 || MathF.Abs(y - height * 0.36f - 1) > 2 && MathF.Abs(y - height * 0.7f - 1) > 2)
                    s.With(style.Wall.Times(1.12f)).Stone(-0.75f, 0, 0.75f, 0.85f, -2.72f, 0.3f, 0.16f);
        }
        s.Vary = 0.06f;
    }

    static void Dormer(Shape s, float x, float y, float z, SkinStyle style)
    {
        s.With("#B79F84").Box(x, y + 1.1f, z + 1.7f, 2.2f, 2.3f, 3.4f, 0.1f, Sides.Bottom | Sides.Back);
        s.LitPane(x, y + 0.5f, z, 1, 1.4f);
        foreach (var side in (int[])[-1, 1])
        {
            // Each half of the little roof rises 1.6 over a width of 1.6, so the normal (side, 1,
            // 0) fits the slope exactly. Change one height or width and the normal must follow.
            Vector3 low = new(x + side * 1.6f, y + 1.9f, z - 0.4f), high = new(x, y + 3.5f, z - 0.4f), back = new(0, 0, 3.8f);
            s.With(style.Roof.Times(1.1f)).Quad(low, high, high + back, low + back, Vector3.Normalize(new(side, 1, 0)));
        }
    }

    /// <summary>Lanterns at the gate, bushes, and from the fourth level on a wall around it all.</summary>
    static void Garden(MapPiece p, SkinStyle style)
    {
        var s = p.Shape;
        foreach (var side in (int[])[-1, 1])
        {
            var (x, z) = (side * 3.4f, -9.4f);
            if (!p.Far) s.With(Timber.Times(0.7f)).Tube(new(x, 0.6f, z), new(x, 4.2f, z), 0.24f, 0.2f, 4);
            s.With(LampGlass).Box(x, 4.6f, z, 0.9f, 1.1f, 0.9f, 0.2f);
            p.Light(x, 4.6f, z, "#FFB155", 46, 0.6f, 30, 5);
        }
        p.Slots.Add(new(MapPiece.Lamplight, new(0, 0, -8), 24));
        foreach (var (x, z, size, leaves) in ((float, float, float, Ink)[])
            [
                (-14.6f, 1, 1.2f, "#5E8450"), (-13, 6.4f, 1.5f, "#A8683A"), (14.4f, 4.4f, 1.35f, "#6E8E4C"),
                (13.8f, -3.4f, 0.9f, "#5E8450"), (-13.6f, -5.4f, 0.85f, "#6E8E4C")])
            s.RoundTree(x, z, size, leaves, p.Far);
        if (!p.Far)
            foreach (var side in (int[])[-1, 1])
                for (var i = 0; i < 4; i++)
                {
                    // clipped hedges along the way to the gate
                    s.With("#55784A").Box(side * (4.6f + i * 0.35f), 0.8f, -12.2f - i * 1.7f, 1.1f, 1.5f, 1.5f, 0.35f, Sides.Bottom);
                    if (i % 2 == 1)
                        s.With(i == 1 ? "#E8A0A8" : "#F1DFC0").Ball(side * (4.6f + i * 0.35f), 1.7f, -12.2f - i * 1.7f, 0.42f, 5, 3);
                }
        // Three more trees stand close in while there is no wall; the return skips the ring below.
        if (p.Variant < 3)
        {
            s.RoundTree(-9.4f, 3.6f, 0.95f, "#5E8450", p.Far);
            s.RoundTree(9.2f, 4.4f, 1.1f, "#A8683A", p.Far);
            s.RoundTree(10.2f, -4.6f, 0.7f, "#5E8450", p.Far);
            return;
        }
        // the wall follows the hex, with a gap for the gate
        for (var side = 0; side < 6; side++)
        {
            // Corners are 60 degrees apart, so Corner(6) falls on Corner(0) and closes the ring. A
            // side of a hex is as long as its radius, 11.8, so a third is 3.93 and takes a block
            // 3.9 long.
            var (from, to) = (Corner(side), Corner(side + 1));
            for (var part = 0; part < 3; part++)
            {
                // Side 4 runs from 240 to 300 degrees, along the front at z = -10.2. Leaving out
                // its middle third opens the gate from x = -1.97 to 1.97.
                if (side == 4 && part == 1) continue;
                Vector3 a = Vector3.Lerp(from, to, part / 3f), b = Vector3.Lerp(from, to, (part + 1) / 3f), middle = (a + b) / 2;
                // The block is long in x and has to be turned along a to b. The minus is there
                // because the angle is measured from x towards z, against the sense of the turn.
                using (s.Stand(middle.X, 0, middle.Z, -MathF.Atan2(b.Z - a.Z, b.X - a.X) * 180 / MathF.PI))
                {
                    s.With(style.Wall.Times(0.98f)).Box(0, 1.7f, 0, 3.9f, 3.4f, 1.1f, 0.14f, Sides.Bottom);
                    if (!p.Far)
                        foreach (var x in (float[])[-1.3f, 0, 1.3f])
                            s.With(style.Wall.Times(1.15f)).Box(x, 3.8f, 0, 0.75f, 0.9f, 1.1f, 0.1f, Sides.Bottom);
                }
            }
            // Only from gets a tower, once a side, so no corner is built twice.
            s.Tower(from.X, from.Z, 1.25f, 4.8f, style.Wall, style.Roof, style.Trim, p.Variant > 5 ? 3.4f : 2.6f, p.Far ? 5 : 7);
        }

        static Vector3 Corner(int side)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / 6);
            return new(cos * 11.8f, 0, sin * 11.8f);
        }
    }
}
