using System.Numerics;
using Content.World.Baking;
using Content.World.Shaping;
using Engine.Graphics;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>Marks a method that furnishes a room. The model has this name. Rooms that are built often have several variants.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RoomAttribute(string name, int width = 64, int height = 20) : Attribute
{
    public string Name => name;
    public int Width => width;
    public int Height => height;
    public int Variants { get; init; } = 1;
}

/// <summary>
/// An open-fronted box, 12 deep: the floor at y 0, the front at z 0, the back wall at z 12. A room is baked without its neighbours, so it
/// can stand anywhere. Its middle stays free for the objects that the game puts there.
/// </summary>
public sealed class Room
{
    public const float Depth = 12, Wall = 0.8f;

    public Room(float width, float height, int seed)
    {
        (Width, Height, Seed) = (width, height, seed);
        Shape = new(seed) { Detail = 0.8f };
    }

    public Shape Shape { get; }
    public List<Lamp> Lamps { get; } = [];
    public List<(string Model, Vector3 At)> Held { get; } = [];
    public List<string> Parts { get; } = [];

    /// <summary>Named places for the banners of the owner's league and guild.</summary>
    public List<Slot> Slots { get; } = [];

    /// <summary>Windows and fires: guards who have nothing to do like to stand there and look.</summary>
    public void Views(params ReadOnlySpan<float> places)
    {
        foreach (var x in places) Slots.Add(new(ZarnClient.Leisure.View, new(x, 0, Depth)));
    }

    public float Width { get; }
    public float Height { get; }
    public int Seed { get; }

    /// <summary>How coarse the model is from far away. Rooms that stand everywhere have to be cheap.</summary>
    public float FarGrain { get; set; } = 0.6f;

    public float Ceiling => Height - 1.8f;

    public void Light(float x, float y, float z, Ink colour, float strength, float size = 0.8f, float reach = 45) =>
        Lamps.Add(Lamp.Of(x, y, z, colour, strength * 1.24f, size, reach));

    /// <summary>Names an object that the game will put into the room, so that its shadow and its reflected colour are baked.</summary>
    public void Holds(string model, float x, float y = 0) => Held.Add((model, new(x, y, 4)));

    /// <summary>A part that the game shows and hides: one step of a heap of that currency.</summary>
    public Part Step(string currency, int step)
    {
        Parts.Add($"{currency} {step}");
        Shape.Joint = Parts.Count;
        return new(Shape);
    }

    public readonly struct Part(Shape shape) : IDisposable
    {
        public void Dispose() => shape.Joint = 0;
    }

    public void Shell(Wall wall, Ink floor, bool planks, float spandrel = 3, Ink? ceiling = null, Ink? frame = null)
    {
        var s = Shape;
        using (s.Move(0, 0, Depth)) wall(s, Width, Ceiling);
        using (s.Move(Wall, 0))
        using (s.Turn(0, -90, 0)) wall(s, Depth, Ceiling);
        using (s.Move(Width - Wall, 0))
        using (s.Turn(0, 90, 0))
        using (s.Move(-Depth, 0)) wall(s, Depth, Ceiling);
        Ground(floor, planks);
        Top(ceiling ?? Timber.Times(0.6f));
        Frame(spandrel, frame ?? Stone);
        Lining();
    }

    /// <summary>Dark surfaces behind the walls and below the floor, so that no sky shows through gaps between bricks and boards.</summary>
    void Lining()
    {
        const float behind = 1.2f, side = 0.1f, below = -0.7f;
        var (s, back, right) = (Shape, Depth + behind, Width - side);
        s.Backdrop = true;
        s.With("#40343A").Pane(0, below, Width, Height - 0.5f, back);
        s.Quad(new(side, 0, 1.5f), new(side, 0, back), new(side, Ceiling, back), new(side, Ceiling, 1.5f), Vector3.UnitX);
        s.Quad(new(right, 0, 1.5f), new(right, 0, back), new(right, Ceiling, back), new(right, Ceiling, 1.5f), -Vector3.UnitX);
        s.Quad(new(0, below, 1.5f), new(Width, below, 1.5f), new(Width, below, back), new(0, below, back), Vector3.UnitY);
        s.Backdrop = false;
    }

    public void Ground(Ink ink, bool planks, float left = 0)
    {
        var s = Shape;
        s.Vary = 0.14f;
        for (var z = 0f; z < Depth - 0.1f;)
        {
            var deep = MathF.Min(planks ? s.Roll(1.1f, 1.7f) : 2.4f, Depth - z);
            for (var x = left; x < Width - 0.1f;)
            {
                var wide = MathF.Min(planks ? s.Roll(7, 14) : s.Roll(2.4f, 4), Width - x);
                if (Width - x - wide < 1.2f) wide = Width - x;
                s.With(ink).Box(
                    x + wide / 2,
                    -0.2f + s.Roll(-0.02f, 0.02f),
                    z + deep / 2, wide - 0.06f, 0.4f, deep - 0.06f, 0.09f, Sides.Bottom | Sides.Back);
                x += wide;
            }
            z += deep;
        }
        s.Vary = 0.06f;
    }

    void Top(Ink ink)
    {
        var s = Shape;
        s.With(ink.Times(0.8f))
            .Quad(new(0, Ceiling, 0), new(Width, Ceiling, 0), new(Width, Ceiling, Depth), new(0, Ceiling, Depth), -Vector3.UnitY);
        var beams = Math.Max(2, (int)MathF.Round(Width / 6.4f));
        s.Ink = ink;
        for (var i = 0; i < beams; i++)
            s.Box(Width * (i + 0.5f) / beams, Ceiling - 0.45f, Depth / 2 + 0.6f, 0.9f, 1, Depth - 0.8f, 0.14f, Sides.Top | Sides.Back);
    }

    /// <summary>The front edge: half a pillar on each side and half a band above. The neighbours have the other halves.</summary>
    public void Frame(float spandrel, Ink ink)
    {
        const float bevel = 0.13f;
        var s = Shape;
        s.Vary = 0;
        for (var row = 0; row * 2.3f < Ceiling; row++)
        {
            var (from, to) = (row * 2.3f, MathF.Min(row * 2.3f + 2.3f, Ceiling));
            var bump = row % 2 * 0.14f;
            s.Ink = ink.Times(0.93f + 0.14f * ((row * 5 + 3) % 7) / 7f);
            s.Box((Wall + bump - bevel) / 2, (from + to) / 2, 0.5f, Wall + bump + bevel, to - from, 1.5f, bevel, Sides.Left | Sides.Back);
            s.Box(
                Width - (Wall + bump - bevel) / 2, (from + to) / 2, 0.5f, Wall + bump + bevel, to - from, 1.5f, bevel,
                Sides.Right | Sides.Back);
        }
        s.Vary = 0.09f;
        for (var x = 0f; x < Width - 0.1f;)
        {
            var wide = MathF.Min(s.Roll(2.8f, 4.6f), Width - x);
            if (Width - x - wide < 1.8f) wide = Width - x;
            s.With(ink.Times(1.05f)).Box(x + wide / 2, Height - 1.05f, 0.45f, wide, 1.35f, 1.9f, bevel, Sides.Back);
            x += wide;
        }
        s.Vary = 0.02f;
        s.With(ink.Times(1.12f)).Box(Width / 2, Height - 0.22f, 0.3f, Width, 0.42f, 2.1f, 0.1f, Sides.Back | Sides.Left | Sides.Right);
        s.Vary = 0.06f;
        if (spandrel > 0) Spandrels(spandrel, ink.Times(0.96f));
    }

    /// <summary>Rounded corners below the band.</summary>
    void Spandrels(float size, Ink ink)
    {
        const float blunt = 0.45f;
        var s = Shape;
        Span<Vector2> corner = stackalloc Vector2[9];
        corner[1] = new(0, -size);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * i / 5);
            corner[i + 2] = new(blunt + (size - blunt) * (1 - cos), -blunt - (size - blunt) * (1 - sin));
        }
        corner[8] = new(size, 0);
        s.Ink = ink;
        using (s.Move(Wall - 0.05f, Ceiling + 0.1f, 0.4f)) s.Board(corner, 1.1f, 0.12f);
        using (s.Move(Width - Wall + 0.05f, Ceiling + 0.1f, 0.4f))
        using (s.Stretch(-1, 1, 1)) s.Board(corner, 1.1f, 0.12f);
    }
}
