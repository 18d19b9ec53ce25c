namespace Engine.Graphics;

/// <summary>Shows a mesh at the position of its object.</summary>
public class MeshRenderer : Component
{
    static readonly Material Plain = new("lit");

    Material material = Plain;
    bool ownMaterial;

    public Mesh? Mesh { get; set; }

    /// <summary>A coarser mesh for the far view.</summary>
    public Mesh? FarMesh { get; set; }

    /// <summary>Small things change to their far mesh earlier: 0.5 means at half the distance.</summary>
    public float Fineness { get; set; } = 1;

    /// <summary>The material that this renderer was given. Changing its values affects all renderers that share it.</summary>
    public Material SharedMaterial
    {
        get => material;
        set => (material, ownMaterial) = (value, false);
    }

    /// <summary>A material for this renderer only; it is copied when first asked for.</summary>
    public Material Material
    {
        get
        {
            if (!ownMaterial) (material, ownMaterial) = (material.Copy(), true);
            return material;
        }
        set => (material, ownMaterial) = (value, true);
    }

    /// <summary>The box around the mesh in the world, which is also right for hidden objects.</summary>
    public virtual Bounds Bounds => Mesh?.Bounds.Placed(Transform.ToWorld) ?? Bounds.Nothing;

    protected override void OnEnable() => World.Stage.Renderers.Add(this);

    protected override void OnDisable() => World.Stage.Renderers.Remove(this);
}
