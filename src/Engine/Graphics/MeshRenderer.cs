using System.Numerics;

namespace Engine.Graphics;

/// <summary>Shows a mesh at its object's place.</summary>
public class MeshRenderer : Component
{
    static readonly Material Plain = new("lit");

    Material material = Plain;
    bool ownMaterial;

    public Mesh? Mesh { get; set; }

    /// <summary>A coarser mesh for the far view.</summary>
    public Mesh? FarMesh { get; set; }

    /// <summary>What all renderers that were given the same material share.</summary>
    public Material SharedMaterial
    {
        get => material;
        set => (material, ownMaterial) = (value, false);
    }

    /// <summary>A material of this renderer's own, copied when first asked for.</summary>
    public Material Material
    {
        get
        {
            if (!ownMaterial) (material, ownMaterial) = (material.Copy(), true);
            return material;
        }
        set => (material, ownMaterial) = (value, true);
    }

    /// <summary>The box around it in the world. It is right even for what is hidden or has never been drawn.</summary>
    public virtual Bounds Bounds => Mesh?.Bounds.Placed(Transform.ToWorld) ?? Bounds.Nothing;

    protected override void OnEnable() => World.Stage.Renderers.Add(this);

    protected override void OnDisable() => World.Stage.Renderers.Remove(this);
}
