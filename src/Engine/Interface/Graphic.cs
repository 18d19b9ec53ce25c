using System.Numerics;
using Engine.Graphics;

namespace Engine.Interface;

/// <summary>A visible element of the interface. After a change its triangles are built again when it is next drawn.</summary>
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

    /// <summary>A material may be shared: then its values affect all graphics that use it.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether touches stop at this element, even where it is transparent.</summary>
    public bool CatchesTouches { get; set; } = true;

    /// <summary>
    /// Whether a finger on it counts as being on the interface. False for elements that lie over the world and move with it.
    /// </summary>
    public bool HidesWorld { get; set; } = true;

    /// <summary>Lets the triangles be built again before the next drawing.</summary>
    public void Redraw() => built = false;

    /// <summary>Whether a point in the rectangle's own space is on the graphic.</summary>
    public virtual bool Contains(Vector2 point) => RectTransform.Rect.Contains(point);

    protected abstract void Populate(InterfaceMesh mesh);

    /// <summary>Whether it is shown in the world, where an object's size doesn't determine the number of pixels.</summary>
    internal bool InWorld { get; set; }

    /// <summary>The resolution for which the triangles are being built.</summary>
    protected float PixelsPerUnit { get; private set; } = 1;

    /// <param name="canvas">The resolution of the canvas.</param>
    protected virtual float ResolutionOn(float canvas) => canvas;

    internal InterfaceMesh Build(float pixelsPerUnit)
    {
        var (size, resolution) = (RectTransform.Size, ResolutionOn(pixelsPerUnit));
        if (built && builtSize == size && PixelsPerUnit == resolution) return mesh;
        (built, builtSize, PixelsPerUnit) = (true, size, resolution);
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
