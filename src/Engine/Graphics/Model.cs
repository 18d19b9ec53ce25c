using System.Numerics;

namespace Engine.Graphics;

/// <summary>A shape as it is near and as it is from far away.</summary>
public readonly record struct ModelPart(string Name, Mesh Near, Mesh Far);

/// <summary>Where a part hangs, and on which other joint (-1: on none).</summary>
public readonly record struct Joint(string Name, int Parent, Vector3 Pivot);

/// <summary>A thing as it was packed: shapes with their light, what glows around them, and the light they leave for others.</summary>
public sealed record Model(ModelPart[] Parts, Mesh? Glow = null, LightField? Light = null, Joint[]? Joints = null)
{
    const int Magic = 0x314C444D; // "MDL1"

    public void Write(Stream stream)
    {
        using var to = new BinaryWriter(stream, System.Text.Encoding.UTF8, true);
        to.Write(Magic);
        to.Write((byte)Parts.Length);
        foreach (var part in Parts)
        {
            to.Write(part.Name);
            part.Near.Write(to);
            part.Far.Write(to);
        }
        to.Write(Glow is not null);
        Glow?.Write(to);
        to.Write(Light is not null);
        Light?.Write(to);
        to.Write((byte)(Joints?.Length ?? 0));
        foreach (var joint in Joints ?? [])
        {
            to.Write(joint.Name);
            to.Write((sbyte)joint.Parent);
            for (var i = 0; i < 3; i++) to.Write(joint.Pivot[i]);
        }
    }

    public static Model Read(Stream stream)
    {
        using var from = new BinaryReader(stream, System.Text.Encoding.UTF8, true);
        if (from.ReadInt32() != Magic) throw new InvalidDataException("This is no model");
        var parts = new ModelPart[from.ReadByte()];
        for (var i = 0; i < parts.Length; i++) parts[i] = new(from.ReadString(), Mesh.Read(from), Mesh.Read(from));
        var glow = from.ReadBoolean() ? Mesh.Read(from) : null;
        var light = from.ReadBoolean() ? LightField.Read(from) : null;
        var joints = new Joint[from.ReadByte()];
        for (var i = 0; i < joints.Length; i++)
            joints[i] = new(from.ReadString(), from.ReadSByte(), new(from.ReadSingle(), from.ReadSingle(), from.ReadSingle()));
        return new(parts, glow, light, joints.Length == 0 ? null : joints);
    }
}
