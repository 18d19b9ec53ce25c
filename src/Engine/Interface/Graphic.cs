using System.Numerics;
using Engine.Graphics;

namespace Engine.Interface;

/// <summary>Something to see in the interface. Its triangles are built when it is drawn after a change.</summary>
public abstract class Graphic : Component
{
    readonly InterfaceMesh mesh = new();
    Vector2 builtSize;
    bool built;

    public Color Color
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Redraw();
        }
    } = Color.White;

    /// <summary>Shared: a value set on it shows wherever it is used.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether pointers stop here, however transparent it is.</summary>
    public bool CatchesTouches { get; set; } = true;

    /// <summary>Whether a finger on it counts as being on the interface; off for what lies over the world and moves with it.</summary>
    public bool HidesWorld { get; set; } = true;

    public bool Maskable { get; set; } = true;

    /// <summary>Builds the triangles anew before the next drawing.</summary>
    public void Redraw() => built = false;

    /// <summary>Whether a point in the rectangle's own space touches the graphic.</summary>
    public virtual bool Contains(Vector2 point) => RectTransform.Rect.Contains(point);

    protected abstract void Populate(InterfaceMesh mesh);

    /// <summary>Shown in the world, where the object's size says nothing about pixels.</summary>
    internal bool InWorld { get; set; }

    /// <summary>How finely the graphic is shown, while it is built.</summary>
    protected float PixelsPerUnit { get; private set; } = 1;

    internal InterfaceMesh Build(float pixelsPerUnit)
    {
        var size = RectTransform.Size;
        if (built && builtSize == size && PixelsPerUnit == pixelsPerUnit) return mesh;
        (built, builtSize, PixelsPerUnit) = (true, size, pixelsPerUnit);
        mesh.Clear();
        Populate(mesh);
        return mesh;
    }

    internal override void Joined() => RectTransform.Graphic = this;

    internal override void Left()
    {
        if (RectTransform.Graphic == this) RectTransform.Graphic = null;
    }
}
