using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnClient;
using ZarnCore.Backend.Model;

namespace Content.World;

/// <summary>Makes scene objects of packed models.</summary>
public static class ModelObjects
{
    public static readonly Material Lit = new("lit"),
        Glow = new Material("glow") { Queue = Material.Transparent + 100 }
            .Set("_SrcBlend", (int)Blend.One)
            .Set("_DstBlend", (int)Blend.One);

    /// <summary>A model without joints, such as a room, a wall or a piece of land. Each part becomes an object with its name.</summary>
    public static SceneObject Still(Model model, string name = "")
    {
        var root = new SceneObject(name).With(new MeshRenderer
        {
            Mesh = model.Parts[0].Near,
            FarMesh = model.Parts[0].Far,
            SharedMaterial = Lit,
        });
        foreach (var slot in model.Slots ?? [])
        {
            var place = new SceneObject(slot.Name);
            (place.Transform.LocalPosition, place.Transform.LocalScale) = (slot.At, new(slot.Size));
            root.Add(place);
        }
        if (model.Light is { } light) root.Add(new LitSpace(light));
        foreach (var part in model.Parts[1..])
            root.Add(new SceneObject(part.Name).With(new MeshRenderer { Mesh = part.Near, FarMesh = part.Far, SharedMaterial = Lit }));
        if (model.Glow is { } glow) root.Add(new SceneObject("Glow").With(new MeshRenderer { Mesh = glow, SharedMaterial = Glow }));
        foreach (var heaps in root.Transform.Children.GroupBy(part => part.SceneObject.Name.Split(' ')[0]).ToArray())
            if (Enum.TryParse<CurrencyType>(heaps.Key, out var currency))
                root.Add(new RoomStorageRenderLevels(currency, [.. heaps.Select(heap => heap.SceneObject)]));
        return root;
    }

    /// <summary>
    /// A figure with an object for each joint. Figures are built facing the player but walk along their own z, so the model is turned
    /// inside its object.
    /// </summary>
    public static SceneObject Jointed(Model model, string name = "", bool turned = true)
    {
        var joints = model.Joints!;
        var bones = joints.Select(joint => new SceneObject(joint.Name)).ToArray();
        for (var i = 0; i < joints.Length; i++)
        {
            if (joints[i].Parent < 0) continue;
            bones[i].Transform.SetParent(bones[joints[i].Parent].Transform);
            bones[i].Transform.LocalPosition = joints[i].Pivot - joints[joints[i].Parent].Pivot;
        }
        var skin = new JointedRenderer
        {
            Mesh = model.Parts[0].Near, FarMesh = model.Parts[0].Far, SharedMaterial = Lit,
            Joints = [.. bones.Select((bone, i) => (bone.Transform, joints[i].Pivot))],
        };
        var top = new SceneObject(name).With(skin);
        if (model.Glow is { } glow) bones[0].Add(new SceneObject("Glow").With(new MeshRenderer { Mesh = glow, SharedMaterial = Glow }));
        if (!turned) return top.Add(bones[0]);
        var facing = new SceneObject("Facing").Add(bones[0]);
        facing.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        return top.Add(facing);
    }
}
