using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>Draws a wall of the given size that faces the player at z 0. The room turns it for its sides.</summary>
public delegate void Wall(Shape s, float width, float height);

/// <summary>Plaster for living rooms, bare stone for gates and cellars. Stone everywhere would look like a dungeon.</summary>
public static class Walls
{
    public static Wall Courses(Ink stone, float row = 2.1f) => (s, width, height) =>
    {
        s.Backdrop = true;
        s.With(Mortar).Pane(0, 0, width, height, 0);
        s.Backdrop = false;
        s.Vary = 0.13f;
        for (var y = 0f; y < height - 0.2f;)
        {
            var high = MathF.Min(row * s.Roll(0.85f, 1.15f), height - y);
            if (height - y - high < row * 0.4f) high = height - y;
            for (var x = s.Roll(-2, 0); x < width;)
            {
                var wide = row * s.Roll(1.2f, 2.2f);
                if (width - x - wide < 0.8f) wide = width - x;
                if (x + wide > 0.3f)
                {
                    s.With(stone).Stone(
                        MathF.Max(0, x) + 0.04f,
                        y + 0.04f, x + wide - 0.04f, y + high - 0.04f,
                        -0.3f + s.Roll(-0.07f, 0.07f),
                        0.3f, 0.17f);
                }
                x += wide;
            }
            y += high;
        }
        s.Vary = 0.06f;
    };

    /// <summary>Boards below and plaster above, with timber posts between the bays of a long wall.</summary>
    public static Wall Plastered(Ink plaster, Ink boards, float wainscot = 5.5f, bool posts = false) => (s, width, height) =>
    {
        s.Vary = 0.03f;
        s.With(plaster).Pane(0, wainscot, width, height, 0);
        s.Backdrop = true;
        s.With(boards.Times(0.3f)).Pane(0, 0, width, wainscot, 0);
        s.Backdrop = false;
        s.Vary = 0.12f;
        for (var x = 0f; x < width - 0.1f;)
        {
            var wide = MathF.Min(s.Roll(1.3f, 2.1f), width - x);
            s.With(boards).Stone(x + 0.03f, 0, x + wide - 0.03f, wainscot, -0.3f, 0.3f, 0.1f);
            x += wide;
        }
        s.Vary = 0.05f;
        s.With(boards.Times(1.15f)).Box(width / 2, wainscot + 0.1f, -0.35f, width, 0.5f, 0.7f, 0.1f, Sides.Back);
        s.Box(width / 2, 0.4f, -0.35f, width, 0.8f, 0.6f, 0.1f, Sides.Back);
        if (posts && width > Room.Depth)
        {
            s.Ink = boards.Times(0.9f);
            var bays = (int)(width / 10);
            for (var i = 0; i <= bays; i++)
                s.Box(width * i / bays, (height + wainscot) / 2, -0.2f, 0.9f, height - wainscot, 0.6f, 0.1f, Sides.Back);
            s.Box(width / 2, height - 0.6f, -0.2f, width, 0.9f, 0.7f, 0.1f, Sides.Back);
        }
        s.Vary = 0.06f;
    };
}
