using System.Numerics;
using Content.World.Baking;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Outside;

/// <summary>
/// A method that builds a piece of a hold's outside, in every level's style. What closes a left side comes mirrored for the right one, too;
/// what stands on or in the earth has a twin below ground.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OutsideAttribute(string name) : Attribute
{
    public string Name => name;
    public bool Sided { get; init; }
    public bool Sinks { get; init; } = true;

    /// <summary>Seen from the piece, the room it is put on lies right of it (a wall), below it (a roof) or above it; none for what is a room itself.</summary>
    public RoomSide Room { get; init; } = RoomSide.Right;
}

public enum RoomSide { Right, Below, Above, None }

/// <summary>
/// A piece while it is built, in the measures of the rooms it is put on: their front at z 0, their back wall at z 12. The part called
/// <see cref="Free"/> is seen only where nothing stands beside the wall.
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

    /// <summary>Where the game hangs things of its own, by name.</summary>
    public List<Slot> Slots { get; } = [];

    /// <summary>Where the lit room is that the piece is put on.</summary>
    public Bounds Room { get; private set; } = Bounds.Nothing;

    public Scope Part(string name)
    {
        Parts.Add(name);
        Shape.Joint = Parts.Count;
        return new(Shape);
    }

    /// <summary>The shape was built mirrored; all else follows.</summary>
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
