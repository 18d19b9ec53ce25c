using System.Numerics;
using Content.World.Baking;
using Content.World.Props;
using Content.World.Shaping;

namespace Content.World.Vaults;

/// <summary>Marks a method that builds a vault. The model has this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class VaultAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>A vault while it is built: about 12 wide, facing the player, with its lid shut. Its foot is the origin.</summary>
public sealed class Vault
{
    public const int Body = 0, Lid = 1;

    const int CoinsOnTop = 147;

    public Shape Shape { get; } = new(3) { Detail = 0.8f };

    /// <summary>The axis of the lid, and its angle when it is open.</summary>
    public Vector3 Hinge { get; set; }
    public float Opens { get; set; } = 72;

    /// <summary>The middle of the opening, its width, and the colour of the light from inside.</summary>
    public Vector3 Mouth { get; private set; }
    public float Wide { get; private set; }
    public Ink Shine { get; private set; }

    public Matrix4x4 Opened =>
        Matrix4x4.CreateTranslation(-Hinge) * Matrix4x4.CreateRotationX(Opens * MathF.PI / 180) * Matrix4x4.CreateTranslation(Hinge);

    /// <summary>The lamps that only an open vault has.</summary>
    public Lamp[] Lamps =>
    [
        new(Mouth + new Vector3(0, 2.6f, -0.4f), Shine.Colour * 42, 1.6f, 46, 1),
        new(Mouth + new Vector3(0, 1.2f, -Wide * 0.55f), Shine.Colour * 24, 1.2f, 30, 1),
        new(Mouth + new Vector3(0, 8, -7), Shine.Colour * 62, 2, 60, 1),
    ];

    public Shape On(int joint)
    {
        Shape.Joint = joint;
        return Shape;
    }

    /// <summary>Fills the body with gold up to its rim.</summary>
    public void Fill(float height, float width, float depth, Ink shine, float heap = 1.5f)
    {
        (Mouth, Wide, Shine) = (new(0, height, 0), width, shine);
        var s = On(Body);
        var from = s.Corners.Count;
        s.Coins(0, 0, width, heap, 16, depth, height - 0.35f);
        for (var i = from; i < s.Corners.Count; i++)
        {
            // The mound is darker than the coins on it, so that they stand out.
            var tint = i < from + CoinsOnTop ? new Vector3(0.62f, 0.46f, 0.3f) : Vector3.One;
            s.Corners[i] = s.Corners[i] with { Glow = 0.12f, Colour = s.Corners[i].Colour * tint };
        }
    }
}
