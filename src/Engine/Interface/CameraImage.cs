using Engine.Graphics;

namespace Engine.Interface;

/// <summary>
/// Shows what a camera sees, on nothing: a figure or a thing among the widgets. It is drawn anew each frame while it shows. The
/// camera is not the main one and sees only the layer that its model is on.
/// </summary>
public class CameraImage : RawImage
{
    static readonly List<CameraImage> All = [];

    public CameraImage()
    {
        Texture = new("camera", 1, 1);
        Uv = new(0, 1, 1, -1); // drawn pictures begin with their lower row
    }

    public static IReadOnlyList<CameraImage> Shown => All;

    public Camera? Camera { get; set; }

    internal override void Joined()
    {
        base.Joined();
        All.Add(this);
    }

    internal override void Left()
    {
        base.Left();
        All.Remove(this);
    }
}
