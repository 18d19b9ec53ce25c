using System.Numerics;

namespace Engine.Graphics;

/// <summary>Shows a mesh whose parts hang on joints: objects of the scene that animators and game code turn.</summary>
public sealed class JointedRenderer : MeshRenderer
{
    readonly Vector3[] sides = new Vector3[6];
    Matrix4x4[] places = [];

    /// <summary>For each joint its object, and where in the mesh it turns.</summary>
    public (Transform Bone, Vector3 Pivot)[] Joints { get; set; } = [];

    /// <summary>How high above the object's foot the light is measured.</summary>
    public float ChestHeight { get; set; } = 3.6f;

    /// <summary>Follows the first joint, on which all others hang.</summary>
    public override Bounds Bounds => Mesh is null || Joints is not [var (bone, pivot), ..] ? base.Bounds
        : Mesh.Bounds.Placed(Matrix4x4.CreateTranslation(-pivot) * bone.ToWorld);

    public ReadOnlySpan<Matrix4x4> Places
    {
        get
        {
            if (places.Length != Joints.Length) places = new Matrix4x4[Joints.Length];
            for (var i = 0; i < places.Length; i++)
                places[i] = Matrix4x4.CreateTranslation(-Joints[i].Pivot) * Joints[i].Bone.ToWorld;
            return places;
        }
    }

    /// <summary>The light that falls on it where it stands, from -x +x -y +y -z +z.</summary>
    public ReadOnlySpan<Vector3> Light
    {
        get
        {
            World.Stage.LightAt(Transform.Position + new Vector3(0, ChestHeight, 0), sides);
            return sides;
        }
    }
}
