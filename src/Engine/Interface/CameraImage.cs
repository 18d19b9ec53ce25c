using Engine.Graphics;

namespace Engine.Interface;

/// <summary>
/// Shows what a camera sees, with a transparent background: a figure or thing among the widgets. It is drawn again in each frame. The
/// camera isn't the main one and shows only the layer of its model.
/// </summary>
public class CameraImage : RawImage
{
    static readonly List<CameraImage> All = [];

    public CameraImage()
    {
        Texture = new("camera", 1, 1);
        Uv = new(0, 1, 1, -1); // drawn textures begin with the lowest row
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
