using System.Numerics;

namespace Engine.Graphics;

/// <summary>Shows a mesh whose parts follow joints: scene objects that animators and game code turn.</summary>
public sealed class JointedRenderer : MeshRenderer
{
    readonly Vector3[] sides = new Vector3[6];
    Matrix4x4[] places = [];

    /// <summary>The object of each joint, and the joint's position in the mesh.</summary>
    public (Transform Bone, Vector3 Pivot)[] Joints { get; set; } = [];

    /// <summary>The frame in which a camera saw it last.</summary>
    public int SeenIn { get; set; }

    /// <summary>Whether all others are being drawn, and not this one.</summary>
    public bool IsOutOfSight => World.Stage.DrawnIn >= GameTime.Frame - 2 && SeenIn < World.Stage.DrawnIn - 1;

    /// <summary>The height above the object's foot at which the light is measured.</summary>
    public float ChestHeight { get; set; } = 3.6f;

    /// <summary>The bounds follow the first joint, because all others depend on it.</summary>
    public override Bounds Bounds => Mesh is null || Joints is not [var (bone, pivot), ..] ? base.Bounds
        : Mesh.Bounds.Placed(Matrix4x4.CreateTranslation(-pivot) * bone.ToWorld);

    protected override void OnEnable()
    {
        base.OnEnable();
        SeenIn = GameTime.Frame;
    }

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

    /// <summary>The light at the figure's position from six sides: -x, +x, -y, +y, -z, +z.</summary>
    public ReadOnlySpan<Vector3> Light
    {
        get
        {
            World.Stage.LightAt(Transform.Position + new Vector3(0, ChestHeight, 0), sides);
            return sides;
        }
    }
}
