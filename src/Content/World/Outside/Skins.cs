/*
 * Builds the outside pieces of a fortress, one method for each piece, from the shared masonry and
 * roof helpers. A method reads the shape and style from its OutsidePiece, draws into the shape,
 * and adds lamps and slots to the piece. Where a piece can lie below ground, its Sunken branch
 * draws a row of boulders and returns early. Geometry drawn between piece.Part and its disposal
 * belongs to that named part, so the place of a call decides which part it joins. The viewer is on
 * the side of negative z.
 */
using System.Numerics;
using Content.World.Baking;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Outside;

/// <summary>Walls, towers and roofs. They are built for the left side: left of x 0 and one storey high.</summary>
static class Skins
{
    /// <summary>
    /// Storey is the height of a wall piece, Thick the width of a side wall, which spans x -6.4 to
    /// 0, and Cell the width of one room cell.
    /// </summary>
    const float Storey = 20, Thick = 6.4f, Cell = 32;

    static readonly Ink Moss = "#5B7350", IvyGreen = "#4F7A4A";

    [Outside("Mid", Sided = true)]
    public static void Mid(OutsidePiece piece)
    {
        var (s, style) = (piece.Shape, piece.Style);
        // The seam is drawn before the Free part opens, because it is all that shows where two
        // rooms meet. What follows belongs to the free side only, and the using closes the part on
        // the early return too.
        Seam(piece, 0);
        using var _ = piece.Part(OutsidePiece.Free);
        if (piece.Sunken)
        {
            Boulders(piece, -1.6f, 0, -1.6f, Storey);
            return;
        }
        s.Wall(-Thick, 0, 0, Storey, 0, style);
        s.Quoins(-Thick, 0, Storey, -0.4f, 2.2f, 2.6f, style.Wall.Times(1.08f), style.Course);
        // This band is centred just under the top and ends at 20.1, so it covers the joint with
        // the storey above.
        s.With(style.Wall.Times(1.15f)).Box(-Thick / 2 - 0.3f, Storey - 0.3f, 0.1f, Thick + 1.4f, 0.8f, 2.6f, 0.16f, Sides.Back);
        s.Window(-Thick / 2 + 0.1f, 6.6f, -1.05f, 1.8f, 6.2f, piece.Sunken ? DuskPane : LitPane, style.Wall.Times(1.2f), 1);
        if (!piece.Sunken) s.Ivy(new(-Thick + 0.7f, 0, -1.1f), 16, 2.2f, 130, IvyGreen);
    }

    [Outside("Base_Solid", Sided = true)]
    public static void BaseSolid(OutsidePiece piece)
    {
        var (s, style) = (piece.Shape, piece.Style);
        Seam(piece, 0);
        using var _ = piece.Part(OutsidePiece.Free);
        if (piece.Sunken)
        {
            Boulders(piece, -1.6f, 0, -1.6f, Storey);
            return;
        }
        // Foot also sets the wash that greens the lower stones, so it belongs to walls that stand
        // on the ground.
        Foot(piece);
        s.Wall(-Thick, 0, 0, Storey, 0, style);
        Buttress(piece, 0);
        s.Window(-Thick / 2 + 0.1f, 7.6f, -1.05f, 1.8f, 5.6f, piece.Sunken ? DuskPane : LitPane, style.Wall.Times(1.2f), 1);
    }

    /// <summary>A doorway with a lamp, and the buttress that carries what is above.</summary>
    [Outside("Base_Door", Sided = true)]
    public static void BaseDoor(OutsidePiece piece)
    {
        const float door = 11;
        var (s, style) = (piece.Shape, piece.Style);
        // Seam and boulders start at the height of the door, so that the opening below stays
        // clear.
        Seam(piece, door);
        using var _ = piece.Part(OutsidePiece.Free);
        if (piece.Sunken)
        {
            Boulders(piece, -1.6f, door, -1.6f, Storey);
            return;
        }
        Foot(piece);
        // The wall is built round the opening in two pieces: one above it, from 12.4 to the top,
        // and a narrow jamb on the left.
        s.Wall(-Thick, door + 1.4f, 0, Storey, 0, style);
        s.Wall(-Thick - 0.6f, 0, -Thick + 1.3f, door + 1.4f, 0, style);
        // Five stones form a flat arch. The sine lifts the middle one by 0.6 and the outer ones by
        // about 0.19.
        for (var i = 0; i < 5; i++)
        {
            s.With(style.Wall.Times(1.16f))
                .Box(-4.9f + i * 1.2f, door + 1 + MathF.Sin((i + 0.5f) / 5 * MathF.PI) * 0.6f, -0.6f, 1.16f, 2.4f, 1.6f, 0.16f, Sides.Back);
        }
        // the passage behind it, with a lamp
        s.Masonry(-Thick, -0.2f, 0.4f, door + 1.6f, 10.6f, style.Wall.Times(0.9f), 1.9f);
        s.With("#6B5040").Box(-Thick / 2, -0.25f, 5, Thick + 1, 0.5f, 11, 0.1f, Sides.Bottom);
        // The move puts the origin at the hinge, so the turn swings the door open about its edge
        // and not about its middle.
        using (s.Move(-0.9f, 0, 4))
        using (s.Turn(0, 68, 0))
        {
            for (var i = 0; i < 4; i++) s.With(Timber.Times(0.75f)).Box(-3 + i * 1.5f, 5.2f, 0, 1.44f, 10.4f, 0.6f, 0.1f);
            foreach (var y in (float[])[2.2f, 8]) s.With(DarkIron).Box(-0.8f, y, -0.35f, 5.4f, 0.6f, 0.2f, 0.08f);
        }
        piece.Lamps.Add(Lamp.Of(-2.6f, 9, 6, "#FFA85C", 44, 0.8f, 26));
        // WallLamp only draws the lantern. Its light exists because the returned lamp is added
        // here.
        piece.Lamps.Add(s.WallLamp(-Thick + 0.2f, 15.4f, -1, -1, 70));
        if (!piece.Sunken) s.Ivy(new(-Thick + 0.4f, 0, -1), 15, 1.4f, 90, IvyGreen);
    }

    /// <summary>A small round tower that leans out over the corner. Its first slot is for the flag of the owner's league.</summary>
    [Outside("Top", Sided = true, Room = RoomSide.Below)]
    public static void Top(OutsidePiece piece)
    {
        const float radius = 4.1f, high = 13;
        if (piece.Sunken)
        {
            Boulders(piece, -3.4f, 1.2f, 1, 1.2f);
            return;
        }
        var (s, style) = (piece.Shape, piece.Style);
        // The slot is given in the coordinates of the piece, so it repeats the -3 and 1 of the
        // move below and must change with them. Its height, 25.2, is the tip of the cone: 13.8 +
        // 11.4.
        piece.Slots.Add(new("LeagueFlagParent", new(-3, high + 12.2f, 1)));
        using var _ = s.Move(-3, 0, 1);
        s.Vary = 0.1f;
        // A bracket that widens from 1.2 to the radius of the tower. It hangs below y 0, in front
        // of the storey underneath.
        s.With(style.Wall.Times(1.1f)).Lathe(
            [
                new(1.2f, -5.6f), new(1.9f, -5), new(1.9f, -4.4f), new(2.9f, -3), new(2.9f, -2.4f), new(radius, -0.8f),
                new(radius + 0.3f, -0.2f), new(radius - 0.2f, 0.1f),
            ],
            16, 35);
        Ring(s, style, radius, 0, high);
        s.With(style.Wall.Times(1.18f))
            .Lathe([new(radius, high - 0.4f), new(radius + 0.6f, high), new(radius + 0.6f, high + 0.7f), new(radius, high + 1)], 16, 35);
        s.Window(0, 3.6f, -radius - 0.3f, 2.4f, 6, piece.Sunken ? DuskPane : LitPane, style.Wall.Times(1.2f), 2);
        Cone(s, style, radius + 1.3f, high + 0.8f, 11.4f);
        s.Finial(0, high + 11.8f, 0, 2.6f, style.Trim);
    }

    /// <summary>
    /// The left half of a roof over a room of two cells; its mirror image is the right half. A room of one cell has a whole roof.
    /// </summary>
    [Outside("Roof", Room = RoomSide.Below)]
    public static void Roof(OutsidePiece piece)
    {
        const float rise = 19;
        if (piece.Sunken)
        {
            Boulders(piece, 0, 0.9f, Cell, 0.9f);
            return;
        }
        var (s, style) = (piece.Shape, piece.Style);
        Cornice(piece, 0, Cell);
        // Right eave and right ridge are both at Cell, which tells Roof to leave out the hip and
        // close the gap there, so that the mirror image fits on.
        s.Roof(new(-1.6f, Cell, 1.2f, 19, Cell, rise, style.Flare), style);
        // The finials stand at z 6, the default RidgeZ of the plan, and would miss the ridge if
        // that changed.
        s.Finial(19, rise, 6, 3.4f, style.Trim);
        using (piece.Part(OutsidePiece.Whole))
        {
            Cornice(piece, 0, Cell);
            // The whole roof is symmetrical about x 16, the middle of the cell: eaves at -1.6 and
            // 33.6, ridge from 13 to 19. Both sides therefore get hips.
            s.Roof(new(-1.6f, Cell + 1.6f, 1.2f, 13, 19, rise - 2, style.Flare), style);
            s.Finial(13, rise - 2, 6, 3, style.Trim);
            s.Finial(19, rise - 2, 6, 3, style.Trim);
        }
        using (piece.Part("Whim 1")) s.Dormer(19, 4.4f, 0, style);
        using (piece.Part("Whim 2"))
        {
            s.Dormer(14.6f, 3.6f, -0.6f, style, 4, 4.2f);
            // The chimney starts at 9 and is 14 high, so it rises above either ridge.
            s.Chimney(22.4f, 9, 6, 14, style);
        }
        using (piece.Part("Whim 3"))
        {
            s.Dormer(14.4f, 3.4f, -0.8f, style, 3.8f, 4);
            s.Dormer(22.6f, 3.4f, -0.8f, style, 3.8f, 4);
        }
    }

    /// <summary>A support below a room that has nothing under it.</summary>
    [Outside("Overhang", Room = RoomSide.Above)]
    public static void Overhang(OutsidePiece piece)
    {
        if (piece.Sunken)
        {
            Boulders(piece, 0, -0.8f, Cell, -0.8f);
            return;
        }
        var s = piece.Shape;
        s.With(Timber.Times(0.8f)).Box(Cell / 2, -0.5f, 6, Cell, 1, 11.6f, 0.16f);
        // The beams run from x 2.4 to 29.6, which leaves the same margin at both ends of the cell.
        // Each has a brace that falls backwards to the wall behind.
        for (var i = 0; i < 5; i++)
        {
            var x = 2.4f + i * 6.8f;
            s.With(Timber.Times(0.95f)).Box(x, -1.3f, 5.4f, 1, 1.1f, 12, 0.14f);
            s.Tube([new(x, -1.4f, 0.8f), new(x, -3.4f, 4.4f), new(x, -6.2f, 9.4f)], [0.42f], 7);
        }
        s.With(piece.Style.Wall).Box(Cell / 2, -4, 11, Cell, 6, 1.6f, 0.2f, Sides.Back);
    }

    /// <summary>The top of a stair tower. Its middle is the middle of the cell above the last flight of stairs.</summary>
    [Outside("StaircaseCap", Sinks = false, Room = RoomSide.None)]
    public static void StaircaseCap(OutsidePiece piece)
    {
        // Half the width of the tower. The origin is the middle of the cell, so the floor of the
        // landing lies at -half.
        const float half = 10;
        var (s, style) = (piece.Shape, piece.Style);
        // a landing that is open to the front like the rooms, for characters who come up the stairs
        s.Wall(-half, 4.6f, half, 7.4f, 0, style);
        s.With("#C4AA92").Pane(-half, -half, half, 7.4f, 11.6f);
        s.With("#84593A").Box(0, -half - 0.1f, 6, 2 * half, 0.4f, 12, 0.05f);
        foreach (var side in (int[])[-1, 1])
        {
            s.Quoins(side * (half - 0.6f), -half, 7.4f, -0.4f, 2.4f, 2, style.Wall.Times(1.1f), style.Course);
            s.With(Timber).Box(side * (half - 1.1f), -2.4f, 6, 0.5f, 15, 11, 0.1f);
            // these sides are visible only where nothing stands beside the tower
            using (s.Move(side * half, 0))
            using (s.Turn(0, -side * 90, 0))
            using (s.Move(side < 0 ? -12 : 0, 0)) s.Wall(0, -half, 12, 7.4f, 0, style);
            s.Banner(side * 5.6f, 3.4f, 11.2f, 2.6f, 8, style.Cloth, Gold);
        }
        s.Window(0, -4.4f, 11.4f, 3.6f, 7, DuskPane, style.Wall.Times(1.1f), 2);
        s.Lantern(0, 1.2f, 5, 1.1f, 1.6f);
        piece.Lamps.Add(Lamp.Of(0, 1, 4.4f, "#FFB768", 96, 1, 34));
        for (var i = 0; i < 8; i++) s.With(style.Wall).Box(-9.1f + i * 2.6f, 6.7f, -1.2f, 1.1f, 1.5f, 1.8f, 0.2f, Sides.Back);
        s.With(style.Wall.Times(1.18f)).Box(0, 8, 5, 2 * half + 2.4f, 1.3f, 14, 0.24f);

        // where the bells hang
        foreach (var x in (float[])[-8, 0, 8])
            for (var i = 0; i < 3; i++)
            {
                s.With(style.Wall.Times(1.05f))
                    .Box(x, 8.6f + (i + 0.5f) * 2.4f, 0.4f, 2.2f - i % 2 * 0.25f, 2.36f, 2.2f, 0.18f, Sides.Back);
            }
        s.With("#5A4030").Pane(-half, 8.6f, half, 16, 10);
        foreach (var x in (float[])[-4, 4])
        {
            using (s.Move(x, 10.6f, 4))
            {
                s.With(Brass)
                    .Lathe([new(1.9f, 0), new(1.75f, 0.25f), new(1.35f, 1), new(1.15f, 2.1f), new(0.75f, 2.8f), new(0, 3)], 14, 50);
            }
            s.With(DarkIron).Ball(x, 10.5f, 4, 0.42f, 8, 6);
            s.With(Timber).Tube(new(x, 13.5f, 4), new(x, 16, 4), 0.25f, null, 6);
        }
        piece.Lamps.Add(Lamp.Of(0, 14, 5, "#FFB668", 60, 1, 26));
        s.With(style.Wall.Times(1.15f)).Box(0, 16.3f, 5, 2 * half + 1.4f, 1.1f, 13.4f, 0.22f);
        // The ridge is only 0.2 wide, which turns the roof into a spire. RidgeZ is 5 here, so the
        // finial stands at z 5 as well.
        s.Roof(new(-half - 2, half + 2, 16.7f, -0.1f, 0.1f, 33, style.Flare + 0.12f, -2.8f, 5, 2), style);
        s.Finial(0, 32.6f, 5, 4.4f, style.Trim, star: true);
    }

    /// <summary>The wall of a cellar: a row of boulders in front of the earth.</summary>
    static void Boulders(OutsidePiece piece, float fromX, float fromY, float toX, float toY)
    {
        var s = piece.Shape;
        var length = Vector2.Distance(new(fromX, fromY), new(toX, toY));
        // Cuts the distance into steps of at least 2.7, but lays two boulders even on a short
        // line: 20 gives 7, and 4.4 gives 2.
        var count = Math.Max(2, (int)(length / 2.7f));
        s.Vary = 0.2f;
        for (var i = 0; i < count; i++)
        {
            // The half step centres each boulder in its share, so none sits on the end points.
            var t = (i + 0.5f) / count;
            s.With(piece.Style.Wall).Egg(new(float.Lerp(fromX, toX, t), float.Lerp(fromY, toY, t), -1.3f),
                new(s.Roll(1.3f, 1.75f), s.Roll(1.2f, 1.6f), 1.5f), 0, 9, 6, 0.6f);
        }
        s.Vary = 0.06f;
    }

    /// <summary>The stones between two neighbouring rooms, from the given height up. Nothing else of a wall is visible there.</summary>
    static void Seam(OutsidePiece piece, float from) =>
        piece.Shape.Quoins(0, from, Storey - 1.6f, 0, 1.7f, 1.9f, piece.Style.Wall.Times(1.05f), 2.3f);

    static void Foot(OutsidePiece piece)
    {
        var moss = Moss.Colour;
        if (!piece.Sunken)
            piece.Shape.Wash = (at, normal, colour) =>
            {
                // Moss grows only on faces that look to the front or upwards.
                if (normal.Z > -0.2f && normal.Y < 0.2f) return colour;
                // Dampness falls from the ground to nothing at a height of about 9, and the sine
                // moves that limit up and down by 1.5 along the wall. At 4.5, where the sine is
                // zero, it is 0.5, which mixes in 27.5 percent of moss.
                var damp = Math.Clamp(1 - (at.Y + 1.5f * MathF.Sin(at.X * 1.7f)) / 9, 0, 1);
                // Scaling the moss by the length of the colour keeps dark stones dark.
                return Vector3.Lerp(colour, moss * colour.Length() * 1.5f, damp * 0.55f);
            };
        piece.Shape.With(piece.Style.Wall.Times(0.92f)).Box(-Thick / 2 - 0.4f, 0.5f, 0, Thick + 1.4f, 1.4f, 3, 0.24f, Sides.Back);
    }

    static void Buttress(OutsidePiece piece, float from)
    {
        var (s, style) = (piece.Shape, piece.Style);
        for (var i = 0; i < 6; i++)
        {
            s.With(style.Wall.Times(1.04f))
                .Box(-Thick - 2.2f + i * 0.26f, from + 1.45f + i * 2.9f, 0.2f, 5 - i * 0.5f, 2.84f, 4, 0.24f, Sides.Back);
        }
        s.With(style.Wall.Times(1.2f)).Box(-Thick - 0.8f, from + 18, 0.2f, 3, 1.1f, 4.2f, 0.3f, Sides.Back);
    }

    static void Cornice(OutsidePiece piece, float left, float right) =>
        piece.Shape.With(piece.Style.Wall.Times(1.15f))
            .Box((left + right) / 2, 0.45f, 5, right - left + 0.6f, 0.9f, 14, 0.2f, Sides.Left | Sides.Right);

    /// <summary>The front half of a round wall.</summary>
    static void Ring(Shape s, SkinStyle style, float radius, float bottom, float top)
    {
        // A dark drum just inside the stones, which shows in the joints.
        s.With(DarkStone).Lathe([new(radius - 0.1f, bottom), new(radius - 0.1f, top)], 16);
        s.Vary = 0.16f;
        // Whole courses only, stretched to fill the height: 13 at a course of 2.8 gives 4 rows of
        // 3.25. A wall lower than one course would get no stones.
        var rows = (int)((top - bottom) / style.Course);
        var high = (top - bottom) / rows;
        for (var row = 0; row < rows; row++)
            for (var i = 0; i < 7; i++)
            {
                // Each stone takes 24 degrees. Seven of them fill 168, so even rows run from 180
                // to 348 and odd rows, moved by half a stone, from 192 to 360. Both stay in the
                // front half.
                var from = 180 + (i + row % 2 * 0.5f) * 180f / 7.5f;
                using (s.Move(0, bottom + row * high + 0.05f))
                {
                    s.With(style.Wall).Lathe(
                        [new(radius, 0), new(radius + 0.3f, 0.25f), new(radius + 0.3f, high - 0.3f), new(radius, high - 0.08f)],
                        3, 50, 0, from + 0.8f, 180f / 7.5f - 1.6f);
                }
            }
        s.Vary = 0.06f;
    }

    /// <summary>A pointed roof of slates in rings.</summary>
    static void Cone(Shape s, SkinStyle style, float radius, float bottom, float height)
    {
        const int rings = 8;
        for (var ring = 0; ring < rings; ring++)
        {
            // A ring reaches a quarter step under the next one. The last would pass the tip, so
            // its end is clamped below.
            float t0 = (float)ring / rings, t1 = (ring + 1.25f) / rings;
            // Fewer slates towards the tip keep them from getting too narrow: 14 in the first
            // ring, 7 in the fifth, and never under 5.
            var slates = Math.Max(5, (int)(14 * (1 - t0)));
            for (var i = 0; i < slates; i++)
            {
                var from = 180 + (i + ring % 2 * 0.5f) * 180f / slates;
                s.Ink = style.Roof.Towards(style.OddSlate, s.Random.Next(7) == 0 ? 0.6f : 0).Times(s.Roll(0.78f, 1.2f));
                using (s.Move(0, bottom))
                {
                    // The profile starts inside and slightly lower, then steps out, which gives
                    // each slate a visible lower edge.
                    s.Lathe(
                        [
                            new(At(t0) - 0.3f, height * Rise(t0) - 0.1f),
                            new(At(t0) + 0.25f, height * Rise(t0)),
                            new(At(MathF.Min(1, t1)), height * Rise(MathF.Min(1, t1))),
                        ],
                        1, 30, 0, from, 180f / slates - 1);
                }
            }
        }
        s.With(Timber.Times(0.6f)).Lathe([new(0, bottom + 0.1f), new(radius - 0.2f, bottom)], 14);

        // The radius shrinks as the horizontal curve of RoofPlan.At does, from full at t 0 to zero
        // at t 1. With Flare 0.5, halfway up it is 0.431 of the radius.
        float At(float t) => radius * (1 - t + style.Flare * 0.55f * t * (t - 1));
        // Sags less than a RoofPlan: with Flare 0.5, t 0.5 gives 0.45 of the height.
        float Rise(float t) => t + style.Flare * t * (t - 1) * 0.4f;
    }
}
