/*
 * Draws a street of houses for the campaign map, one method to a piece. Each house fills the
 * piece's Shape with a yard, rooms and a roof from the helpers in Houses, then adds whatever makes
 * it that house and no other. Two questions steer the drawing: p.Far asks for fewer sides and
 * rows, and IsDark(p) leaves out people and some of the lights. Fronts look towards negative z, so
 * a smaller z lies nearer the viewer. The mill does not draw its own sails; it adds a slot naming
 * the piece that Sails draws.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using static Content.World.Campaign.Houses;
using static Content.World.Shaping.Palette;

namespace Content.World.Campaign;

/// <summary>Who lives on the Upper Shelf.</summary>
static class ShelfHouses
{
    /// <summary>
    /// Sails uses this both as its Axle and as the height it draws around, so those two cannot
    /// drift apart. The mill writes 31.6 as a plain number for its shaft and its slot: change them
    /// all together.
    /// </summary>
    const float SailHeight = 31.6f;

    static readonly Ink Wall = "#D6C09C", Stone = "#A89A8E";

    /// <summary>
    /// The door has a frame of its own, standing at the hinge, so a single angle swings leaf and
    /// knobs together: 0 in the dark, 112 by light.
    /// </summary>
    [MapPiece("campaign-shelf-1", Sleeps = true)]
    public static void TheDoorIsOpen(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#9A8B72");
        Room(p, 0, 0.6f, 8.4f, 8, -3, 3.4f, "#FFB456", Wall, Wall);
        // The room ends at x = 4.2 and the wall beside it begins at 4.3. That wall's front lies at
        // 0.4 - 3 = -2.6, so the window at -2.75 stands just clear of it.
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Wall).Box(side * 6, 4.2f, 0.4f, 3.4f, 7.4f, 6, 0.2f, Sides.Bottom);
            Window(p, side * 6.1f, 3.2f, -2.75f, 1.5f, 2.2f);
        }
        s.HipRoof(new(0, 8.6f, 0.2f), 9, 5, 4, 6.4f, "#B8563E", p.Far ? 2 : 5, 0.6f, p.Far ? 0 : 2.2f);
        s.With("#8A6A62").Box(4, 13, 1, 1.7f, 5, 1.7f, 0.15f, Sides.Bottom);
        Smoke(p, 4, 16.4f, 1, "#9FB0CC");
        // the door itself: larger than any that is needed, and never shut
        using (s.Stand(-4.4f, 0.9f, -3.4f, IsDark(p) ? 0 : 112))
        {
            // The middle of the leaf stays about half its width from the hinge, so that it turns
            // on its edge. The dark leaf is wider: from -4.2 to 4 it covers nearly the whole front
            // of the room.
            s.With("#3F8C86").Box(IsDark(p) ? 4.3f : 3.6f, 3.9f, 0, IsDark(p) ? 8.2f : 7.2f, 7.6f, 0.6f, 0.15f);
            s.With(Brass).Ball(6.4f, 3.8f, -0.6f, 0.5f, 6, 4);
            s.With(Brass).Ball(6.4f, 3.8f, 0.6f, 0.5f, 6, 4);
        }
        if (!IsDark(p)) Somebody(s, 1.6f, 1, -0.8f, Teal, Straw);
        s.With("#B5533A").Box(0, 0.75f, -6, 5, 0.25f, 2.4f, 0.1f, Sides.Bottom);
        Lamp(p, 6.2f, 4.4f, -6.4f);
        s.RoundTree(-9.4f, 2.4f, 1.1f, "#A8683A", p.Far);
    }

    [MapPiece("campaign-shelf-2", Sleeps = true)]
    public static void TwoPikesAndAStove(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8E8378");
        Room(p, 0, 0.6f, 9, 6.6f, -3, 3, "#FF9A48", "#C89A74", Stone);
        // the stove fills half of the room
        using (s.Move(2, 0.9f, 0.6f))
        {
            s.With(DarkIron.Times(0.8f)).Lathe([new(1.9f, 0), new(2, 2.6f), new(1.2f, 3.8f), new(0.55f, 4), new(0.55f, 5.6f)], 8, 40);
            s.With(Lit(p, "#FF7A2C", 3.4f)).Pane(-0.9f, 0.8f, 0.9f, 2.2f, -2.05f);
        }
        s.HipRoof(new(0, 7.2f, 0.2f), 6.9f, 4.8f, 2.6f, 5.6f, "#5E7492", p.Far ? 2 : 5, 0.5f, p.Far ? 0 : 2.2f);
        // The pipe bends from x = 3 to x = 5 and ends at 18, so the smoke has to start over that
        // end and not over the stove.
        s.With(DarkIron).Tube([new(3, 9, 0), new(3, 14.4f, 0), new(5, 15.4f, 0), new(5, 18, 0)], [0.8f, 0.8f, 0.8f, 0.9f], 6);
        Smoke(p, 5, 18.6f, 0, "#B9A8B0", 1.2f);
        // crossed before the house, as tall as the law allows
        foreach (var side in (int[])[-1, 1])
        {
            // Each shaft starts on one side and ends on the other, so the pair crosses at x = 0,
            // about 9.8 up. As way is one unit long, head and collar can be placed by plain
            // distances along the shaft.
            Vector3 foot = new(side * 8.4f, 0.4f, -4.6f), tip = new(-side * 6, 16.5f, -3.6f), way = Vector3.Normalize(tip - foot);
            s.With(Timber.Times(1.15f)).Tube(foot, tip, 0.42f, 0.36f, 5);
            s.With(Steel.Times(1.3f)).Tube([tip, tip + way * 1, tip + way * 4.2f], [0.5f, 1.25f, 0.03f], 4);
            s.With("#D2492E").Tube(tip - way * 1.6f, tip - way * 0.2f, 0.9f, 0.6f, 6);
        }
        if (!IsDark(p)) Somebody(s, -2.4f, 1, -1, "#7C4A86", Steel.Shiny(0));
        foreach (var (x, z) in ((float, float)[])[(7.4f, 1), (7.2f, 2.6f), (8.4f, 1.9f)])
            s.With(Timber).Tube(new(x, 1.2f, z - 1), new(x, 1.2f, z + 2), 0.7f, null, 6);
        Lamp(p, -7, 4.2f, -6.6f);
    }

    /// <summary>
    /// House, roof, table and the crossbow on top share x = 2.4, which leaves the left to the oven
    /// at -5.6. Whoever moves the house must move them all.
    /// </summary>
    [MapPiece("campaign-shelf-3", Sleeps = true)]
    public static void BreadOrBolts(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#9A8B72");
        Room(p, 2.4f, 0.6f, 8.6f, 6.4f, -3, 3.4f, "#FFC062", "#E0C090", "#E2CFAE");
        s.HipRoof(new(2.4f, 7, 0.3f), 6.6f, 5, 3.6f, 4.6f, "#C98A3E", p.Far ? 2 : 5, 0.4f, p.Far ? 0 : 2.2f);
        // the oven
        using (s.Move(-5.6f, 0.4f, -0.4f))
        {
            s.With("#B86A50")
                .Lathe(
                    [new(4, 0), new(4, 2.4f), new(3, 4.6f), new(1.2f, 5.7f), new(1, 9.4f), new(1.3f, 9.5f), new(0, 9.6f)], p.Far ? 7 : 11,
                    40);
            // The dark pane lies just outside the oven's radius of 4. The glowing one is smaller
            // and 0.08 nearer, so the dark edge is left showing as a frame.
            s.With(Timber.Times(0.5f)).Pane(-1.8f, 0.7f, 1.8f, 3.2f, -4.02f);
            s.With(Lit(p, "#FF8A34", 3.6f)).Pane(-1.4f, 0.9f, 1.4f, 2.9f, -4.1f);
            if (!IsDark(p)) p.Light(0, 2.2f, -5.4f, "#FF9440", 70, 0.8f, 26, 4, 18);
        }
        Smoke(p, -5.6f, 11, -0.4f, "#C8B4A8");
        // loaves on a table, and what else he sells on the roof
        s.With(Timber).Box(2.4f, 1.9f, -5.6f, 8, 0.4f, 2, 0.1f);
        foreach (var side in (int[])[-1, 1]) s.With(Timber).Box(2.4f + side * 3.4f, 1, -5.6f, 0.4f, 1.8f, 1.4f, 0.05f);
        for (var i = 0; i < 5; i++)
            s.With(((Ink)"#E0A050").Times(s.Roll(0.9f, 1.1f))).Egg(new(-0.6f + i * 1.5f, 2.5f, -5.6f), new(0.66f, 0.5f, 0.95f), 0.2f, 6, 4);
        using (s.Move(2.4f, 12.6f, -1))
        {
            s.With(Timber).Box(0, -0.6f, 0.4f, 3.4f, 1, 3, 0.1f);
            s.With(Timber.Times(1.2f)).Tube(new(-0.4f, 0.3f, 2.4f), new(0.5f, 2.6f, -4.2f), 0.55f, null, 5);
            s.With("#B5533A")
                .Tube(
                    [new(-5.4f, 1, 0), new(-3.2f, 2.5f, -2.6f), new(0.4f, 2.6f, -3.8f), new(4, 2.5f, -2.6f), new(5.8f, 1, 0)],
                    [0.25f, 0.5f, 0.6f, 0.5f, 0.25f], 5);
            // Both halves of the string meet at one point behind the bow, which makes it look
            // drawn. Their outer ends repeat the first and last points of the bow, and the second
            // half keeps the ink of the first.
            s.With(Cream).Tube(new(-5.4f, 1, 0), new(0, 1.6f, 1.6f), 0.14f, null, 3);
            s.Tube(new(5.8f, 1, 0), new(0, 1.6f, 1.6f), 0.14f, null, 3);
            s.With(Steel.Times(1.3f)).Tube(new(0.45f, 2.7f, -4), new(0.8f, 3.4f, -6.6f), 0.55f, 0.02f, 4);
        }
        if (!IsDark(p)) Somebody(s, 3.4f, 1, -0.6f, Cream, Cream);
        Lamp(p, 8.2f, 4.2f, -6);
    }

    [MapPiece("campaign-shelf-4", Sleeps = true)]
    public static void MindTheHatch(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8E8378");
        // a deck of planks with a hole in it
        for (var i = 0; i < 9; i++)
            foreach (var side in (int[])[-1, 1])
                if (i is < 3 or > 5)
                {
                    // Planks 0 to 2 and 6 to 8 are whole and are drawn on one of the two passes
                    // only, or they would lie inside each other. Planks 3 to 5 get a short end on
                    // each pass, -9 to -7.4 and -2.6 to -1, which leaves the hole.
                    if (side > 0)
                        s.With(Timber.Times(s.Roll(0.95f, 1.25f))).Box(-8.4f + i * 2.1f, 1.1f, -5, 1.9f, 0.6f, 8, 0.1f, Sides.Bottom);
                }
                else s.With(Timber.Times(s.Roll(0.95f, 1.25f)))
                    .Box(-8.4f + i * 2.1f, 1.1f, -5 + side * 3.2f, 1.9f, 0.6f, 1.6f, 0.1f, Sides.Bottom);
        // This glowing floor fills that hole, from -7.4 to -2.6, and lies at 0.72, below the
        // undersides of the planks at 0.8.
        s.With(Lit(p, "#FFB04A", 2.6f))
            .Quad(new(-3.2f, 0.72f, -7.4f), new(3.2f, 0.72f, -7.4f), new(3.2f, 0.72f, -2.6f), new(-3.2f, 0.72f, -2.6f), Vector3.UnitY);
        if (!IsDark(p))
        {
            p.Light(0, 2.4f, -5, "#FFB155", 90, 1, 30, 0, 20);
            p.Glows.Patch(new(0, 6, -4.6f), new(3.6f, 0, 0), new(0, 5.4f, 0), GlowKind.Beam, "#FFB860", 0.55f);
        }
        s.With(Timber.Times(1.1f)).Box(-1.4f, 2.4f, -6.6f, 0.3f, 4.6f, 0.3f, 0.04f);
        s.Box(0.6f, 2.4f, -6.6f, 0.3f, 4.6f, 0.3f, 0.04f);
        foreach (var y in (float[])[2, 3.2f, 4.2f]) s.Box(-0.4f, y, -6.6f, 2, 0.25f, 0.25f, 0.04f);
        // its lid stands open, striped so that nobody can say he had not been told
        using (s.Place(Shape.Rotation(-62, 0, 0) * System.Numerics.Matrix4x4.CreateTranslation(0, 1.4f, -2.2f)))
            for (var i = 0; i < 6; i++)
                s.With(i % 2 == 0 ? "#E8B030" : "#3A3644").Box(-2.9f + i * 1.16f, 0, 2.4f, 1.16f, 0.4f, 4.8f, 0.05f);
        Room(p, 0, 6.6f, 9.4f, 6, 0.6f, 6, "#FFB862", "#CFAA7C", "#B4A088");
        s.With(Stone).Box(0, 3.4f, 3.6f, 9.8f, 6, 5, 0.3f, Sides.Bottom);
        foreach (var side in (int[])[-1, 1]) Window(p, side * 3.4f, 3.4f, 1, 1.3f, 1.8f);
        s.HipRoof(new(0, 12.8f, 3.4f), 7, 4.6f, 2.6f, 6, "#4F7F78", p.Far ? 2 : 5, 0.6f, p.Far ? 0 : 2.2f);
        s.Pennant(0, 18.4f, 3.4f, 4.4f, 4.4f, 2.4f, "#E8B030");
        if (!IsDark(p)) Somebody(s, 2, 7, 2, "#C9A257", Teal);
        Lamp(p, 8.4f, 4.8f, -8);
    }

    [MapPiece("campaign-shelf-5", Sleeps = true)]
    public static void TheSlateHunt(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8E8378");
        Room(p, -2, 0.6f, 9, 6, -3, 3, "#FFB262", "#D0B088", "#BFAE9A");
        // one steep roof, and half of it is gone
        s.HipRoof(new(-2, 6.8f, 0), 7, 5, 1.6f, 12, "#52688A", p.Far ? 3 : 7, 0.7f, p.Far ? 0 : 1.9f);
        for (var i = 0; i < 6; i++)
        {
            // Two rows of three: i % 3 is the column and i / 3, a whole-number division, the row.
            // The panes go back 0.46 for each unit above the eaves at 6.8, to follow the slope:
            // the row at 8.4 lies at about -4.36, the one at 11.1 at about -3.12.
            var (x, y) = (-4.4f + i % 3 * 2.3f + i / 3 * 1.1f, 8.4f + i / 3 * 2.7f);
            s.With(Timber.Times(0.5f)).Pane(x - 0.75f, y - 0.7f, x + 0.75f, y + 0.8f, -5.1f + (y - 6.8f) * 0.46f);
            s.With(Lit(p, "#FFB04A", 1.8f)).Pane(x - 0.55f, y - 0.5f, x + 0.55f, y + 0.6f, -5.22f + (y - 6.8f) * 0.46f);
        }
        s.Tower(6, 1, 2.7f, 13, "#BFAE9A", "#52688A", Brass, 0, p.Far ? 6 : 10);
        foreach (var y in (float[])[4, 8.6f]) Window(p, 6, y, -1.85f, 1.2f, 2);
        // the sling that shoots them
        using (s.Move(6, 13.6f, 1))
        {
            foreach (var side in (int[])[-1, 1]) s.With(Timber).Tube(new(side * 1.5f, 0, 0), new(side * 0.9f, 4, 0), 0.36f, null, 5);
            // At x = 0 the arm is about 4.1 high, where the posts end at 4, so it seems to rest on
            // them. The weight sits at its low end, the cup and its slate at the high one: move
            // the arm and they must follow.
            s.With(Timber.Times(1.2f)).Tube(new(2.4f, 1.8f, 0), new(-4.4f, 8.4f, -0.6f), 0.42f, 0.3f, 5);
            s.With(Stone).Box(2.6f, 1.2f, 0, 2, 2, 2, 0.3f);
            s.With(Leather).Egg(new(-4.6f, 8.4f, -0.6f), new(1.2f, 0.7f, 1), 0.6f, 6, 4);
            s.With("#6E88AE").Box(-4.6f, 9.1f, -0.6f, 1.7f, 0.4f, 1.3f, 0.05f);
        }
        // and a heap of those that came back
        for (var i = 0; i < 14; i++)
            using (s.Stand(-6.8f + i % 4 * 1.9f + s.Roll(-0.3f, 0.3f), 0.8f + i / 4 * 0.5f, -6.8f + s.Roll(-0.5f, 0.5f), s.Roll(-30, 30)))
                s.With(((Ink)"#6E88AE").Times(s.Roll(0.75f, 1.15f))).Box(0, 0, 0, 1.8f, 0.36f, 1.3f, 0.05f);
        if (!IsDark(p)) Somebody(s, -3.4f, 1, -1, "#3F6FB0", "#B5533A");
        Lamp(p, 3.4f, 4.4f, -6.8f);
    }

    /// <summary>
    /// The heights build on each other: two floors of rooms from 1 to 13, the roof at 13.2, the
    /// mill from 12, inside that roof, up to 33, then its cap, and the ball at 41. A change in one
    /// has to be carried upwards by hand.
    /// </summary>
    [MapPiece("campaign-shelf-6", Sleeps = true)]
    public static void TheMillersLastWord(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#94856E", 15);
        // a hall of two storeys, and the mill upon it
        for (var floor = 0; floor < 2; floor++)
            for (var column = 0; column < 3; column++)
                Room(
                    p, -7 + column * 7, 1 + floor * 6, 7, 6, -4.4f, 2, column == 1 && floor == 0 ? "#FF9A48" : "#FFB862",
                    column == 1 ? "#D8B98E" : "#CFAA7C", "#CDBB9E");
        s.HipRoof(new(0, 13.2f, -0.6f), 12.6f, 6, 7, 4, "#9A4A44", p.Far ? 2 : 4, 0.4f, p.Far ? 0 : 2.2f);
        using (s.Move(0, 12, 2))
            s.With("#E0D0B2").Lathe([new(6, 0), new(5.4f, 6), new(4.2f, 19), new(4.9f, 19.6f), new(4.9f, 21)], p.Far ? 8 : 14, 40);
        using (s.Move(0, 33, 2)) s.With("#9A4A44").Lathe([new(5.6f, -0.3f), new(4.2f, 3), new(2, 6), new(0, 7.4f)], p.Far ? 8 : 14, 50);
        s.With(Gold).Ball(0, 41, 2, 0.9f, 7, 5);
        // The mill narrows as it rises, so the upper window goes back with the wall: at 24.6 it
        // lies at -3.4 + 5.6 * 0.08, about -2.95.
        foreach (var (x, y) in ((float, float)[])[(-2, 19), (2, 19), (0, 24.6f)]) Window(p, x, y, -3.4f + (y - 19) * 0.08f, 1.7f, 2.7f);
        using (s.Move(0, 31.6f, -4.6f)) s.With(Timber.Times(0.8f)).Tube(new(0, 0, 4), new(0, 0, -1.4f), 1, 0.9f, 7);
        // The name has to match the one on Sails letter for letter. The slot lies on the line of
        // the shaft, which runs forward from -0.6 to -6.
        p.Slots.Add(new("campaign-sails", new(0, 31.6f, -5)));
        foreach (var side in (int[])[-1, 1])
        {
            s.Tower(side * 13, 0, 2.8f, 13, "#CDBB9E", "#9A4A44", Gold, 8, p.Far ? 6 : 10);
            foreach (var y in (float[])[4, 8.4f]) Window(p, side * 13, y, -2.95f, 1.2f, 2.2f);
            s.Pennant(side * 13, 21, 0, 4, 4.4f, 2.4f, "#E8B030");
            Lamp(p, side * 4.4f, 4.6f, -10.6f, 1.2f, 20);
        }
        for (var i = 0; i < 5; i++)
            using (s.Move(-11.5f + i % 3 * 2.2f, 0.6f + i / 3 * 1.6f, -8.4f + i / 3 * 0.4f))
                s.With("#E6D3A6").Lathe([new(1, 0), new(1.2f, 0.9f), new(0.6f, 1.9f), new(0.7f, 2.3f), new(0, 2.3f)], 6, 60);
        if (!IsDark(p))
            foreach (var (x, y) in ((float, float)[])[(-8, 1.4f), (6, 1.4f), (1, 7.4f)])
                Somebody(s, x, y, -2.4f, x < 0 ? Teal : Cream, Cream);
    }

    /// <summary>They have the last word in every wind.</summary>
    [MapPiece("campaign-sails", Sleeps = true, Axle = SailHeight)]
    public static void Sails(MapPiece p)
    {
        var s = p.Shape;
        // Held until the method ends, so that the arms turn about the hub and not about the
        // ground.
        using var _ = s.Move(0, SailHeight, 0);
        for (var i = 0; i < 4; i++)
            using (s.Turn(0, 0, i * 90 + 30))
            {
                s.With(Timber).Box(0, 8.6f, -0.7f, 0.6f, 17, 0.5f, 0.05f);
                for (var k = 0; k < 6; k++)
                {
                    var cloth = ((Ink)(k % 2 == 0 ? "#F4E4C2" : "#E0713E")).Times(1.05f);
                    // The cloths are 1.95 high on a step of 2.1. The gap this leaves, 5.675 to
                    // 5.825 after the first, is covered by the batten at 5.75, which is 0.25 high.
                    s.With(cloth).Box(1.85f, 4.7f + k * 2.1f, -0.5f, 3, 1.95f, 0.2f, 0.05f);
                    s.With(Timber).Box(1.8f, 5.75f + k * 2.1f, -0.75f, 3.4f, 0.25f, 0.25f, 0.03f);
                }
                if (IsDark(p)) continue;
                s.With(LampGlass).Ball(0.2f, 17.6f, -0.8f, 0.7f, 6, 4);
                // A glow does not follow the moves and turns of the Shape, so the lamp's place is
                // put through s.Local first. Without that, the halos of all four arms would gather
                // on one spot.
                p.Glows.Halo(Vector3.Transform(new(0.2f, 17.6f, -1), s.Local), 3.4f, "#FFB155", 0.4f);
            }
    }
}
