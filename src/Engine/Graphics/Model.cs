using System.Numerics;

namespace Engine.Graphics;

/// <summary>A part of a model, with a coarser mesh for the far view.</summary>
public readonly record struct ModelPart(string Name, Mesh Near, Mesh Far);

/// <summary>A joint, and the one that it depends on (-1 for none).</summary>
public readonly record struct Joint(string Name, int Parent, Vector3 Pivot);

/// <summary>An empty place to which the game attaches something, such as the owner's banner, and the size of things there.</summary>
public readonly record struct Slot(string Name, Vector3 At, float Size = 1);

/// <summary>A packed model: its parts with baked light, the glow around them, and the light for figures inside.</summary>
public sealed record Model(ModelPart[] Parts, Mesh? Glow = null, LightField? Light = null, Joint[]? Joints = null, Slot[]? Slots = null)
{
    const int Magic = 0x334C444D; // "MDL3"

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
            Write(joint.Pivot, to);
        }
        to.Write((byte)(Slots?.Length ?? 0));
        foreach (var slot in Slots ?? [])
        {
            to.Write(slot.Name);
            Write(slot.At, to);
            to.Write(slot.Size);
        }
    }

    IEnumerable<Mesh> Meshes => Parts.SelectMany(part => new[] { part.Near, part.Far }).Concat(Glow is null ? [] : [Glow]);

    /// <param name="file">Gives the packed model, now and whenever a mesh is needed that was let go.</param>
    public static Model Read(Func<byte[]> file)
    {
        var model = Read(file());
        foreach (var mesh in model.Meshes) mesh.Again = ReadAgain;
        return model;

        // all at once, because the others will be needed soon, too
        void ReadAgain()
        {
            foreach (var (mesh, same) in model.Meshes.Zip(Read(file()).Meshes)) mesh.Take(same);
        }
    }

    static Model Read(byte[] file)
    {
        using var from = new BinaryReader(new MemoryStream(file));
        if (from.ReadInt32() != Magic) throw new InvalidDataException("This is no model");
        var parts = new ModelPart[from.ReadByte()];
        for (var i = 0; i < parts.Length; i++) parts[i] = new(from.ReadString(), Mesh.Read(from), Mesh.Read(from));
        var glow = from.ReadBoolean() ? Mesh.Read(from) : null;
        var light = from.ReadBoolean() ? LightField.Read(from) : null;
        var joints = new Joint[from.ReadByte()];
        for (var i = 0; i < joints.Length; i++)
            joints[i] = new(from.ReadString(), from.ReadSByte(), ReadPlace(from));
        var slots = new Slot[from.ReadByte()];
        for (var i = 0; i < slots.Length; i++) slots[i] = new(from.ReadString(), ReadPlace(from), from.ReadSingle());
        return new(parts, glow, light, joints.Length == 0 ? null : joints, slots);
    }

    static void Write(Vector3 place, BinaryWriter to)
    {
        for (var i = 0; i < 3; i++) to.Write(place[i]);
    }

    static Vector3 ReadPlace(BinaryReader from) => new(from.ReadSingle(), from.ReadSingle(), from.ReadSingle());
}
