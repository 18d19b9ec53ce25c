using System.Numerics;
using Content.World.Baking;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Outside;

/// <summary>
/// Marks a method that builds a piece of a fortress's outside, in the style of every level. A piece for the left side is also mirrored for
/// the right one; a piece that touches the earth also gets a version for below ground.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OutsideAttribute(string name) : Attribute
{
    public string Name => name;
    public bool Sided { get; init; }
    public bool Sinks { get; init; } = true;

    /// <summary>
    /// Where the room is, seen from the piece: right of a wall, below a roof, above an overhang. None for pieces that are rooms themselves.
    /// </summary>
    public RoomSide Room { get; init; } = RoomSide.Right;
}

public enum RoomSide { Right, Below, Above, None }

/// <summary>
/// A piece while it is built, in the measures of its room: the front at z 0, the back wall at z 12. The part called <see cref="Free"/> is
/// shown only where nothing stands beside the wall.
/// </summary>
public sealed class OutsidePiece(SkinStyle style, bool sunken, int seed)
{
    public const string Free = "Free", Whole = "Whole";

    public static string NameOf(string piece, int level, bool sunken, bool right) =>
        $"Template_Skin_Level{level + 1}_{(sunken ? "Under_" : "")}{piece}{(right ? "_Right" : "")}_01_Atlas";

    public static OutsidePiece Make(OutsideAttribute attribute, Action<OutsidePiece> build, int level, bool sunken, bool right)
    {
        var piece = new OutsidePiece(SkinStyle.Levels[level], sunken, level + 1)
        {
            Room = attribute.Room switch
            {
                RoomSide.Below => new(new(0, -20, 0.8f), new(32, -0.2f, 12)),
                RoomSide.Above => new(new(0, 0.2f, 0.8f), new(32, 20, 12)),
                RoomSide.None => Bounds.Nothing,
                _ => new(new(0.3f, 0, 0.8f), new(32, 20, 12)),
            },
        };
        if (!right) build(piece);
        else
        {
            using (piece.Shape.Stretch(-1, 1, 1)) build(piece);
            piece.Mirror();
        }
        return piece;
    }

    public Shape Shape { get; } = new(seed) { Detail = 0.8f };
    public SkinStyle Style { get; } = sunken ? style.Sunken : style;
    public bool Sunken => sunken;
    public List<Lamp> Lamps { get; } = [];
    public List<string> Parts { get; } = [];

    /// <summary>Named places where the game attaches other things.</summary>
    public List<Slot> Slots { get; } = [];

    /// <summary>The lit room that the piece belongs to.</summary>
    public Bounds Room { get; private set; } = Bounds.Nothing;

    public Scope Part(string name)
    {
        Parts.Add(name);
        Shape.Joint = Parts.Count;
        return new(Shape);
    }

    /// <summary>Mirrors everything but the shape, which was built mirrored.</summary>
    void Mirror()
    {
        for (var i = 0; i < Lamps.Count; i++) Lamps[i] = Lamps[i] with { At = Lamps[i].At * new Vector3(-1, 1, 1) };
        for (var i = 0; i < Slots.Count; i++) Slots[i] = Slots[i] with { At = Slots[i].At * new Vector3(-1, 1, 1) };
        if (!Room.IsEmpty) Room = new(Room.Min with { X = -Room.Max.X }, Room.Max with { X = -Room.Min.X });
    }

    public readonly struct Scope(Shape shape) : IDisposable
    {
        public void Dispose() => shape.Joint = 0;
    }
}
