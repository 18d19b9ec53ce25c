using System.Numerics;

namespace Engine.Graphics;

/// <summary>Looks along its object's z axis. Positions on the picture run from 0, 0 (lower left) to 1, 1.</summary>
public sealed class Camera : Component
{
    /// <summary>Whether this camera shows the world behind the interface.</summary>
    public bool Main { get; init; } = true;

    /// <summary>The vertical angle in degrees.</summary>
    public float FieldOfView { get; set; } = 40;

    public bool Orthographic { get; set; }

    /// <summary>Half the height that an orthographic camera shows.</summary>
    public float OrthographicSize { get; set; } = 100;

    public float Near { get; set; } = 1;
    public float Far { get; set; } = 1500;
    public float Aspect { get; set; } = 16 / 9f;

    /// <summary>
    /// One bit for each layer of scene objects that the camera shows. Models inside the interface have cameras of their own.
    /// </summary>
    public uint Layers { get; set; } = ~(1u << Engine.Layers.Ui3D);

    public Matrix4x4 View
    {
        get
        {
            var (x, y, z, at) = (Transform.Right, Transform.Up, Transform.Forward, Transform.Position);
            return new(
                x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0, -Vector3.Dot(x, at), -Vector3.Dot(y, at), -Vector3.Dot(z, at), 1);
        }
    }

    public Matrix4x4 Projection
    {
        get
        {
            var depth = Far - Near;
            if (Orthographic)
            {
                return new(
                    1 / (OrthographicSize * Aspect), 0, 0, 0, 0, 1 / OrthographicSize, 0, 0, 0, 0, 2 / depth, 0, 0, 0,
                    -(Far + Near) / depth, 1);
            }
            var scale = 1 / MathF.Tan(FieldOfView * MathF.PI / 360);
            return new(scale / Aspect, 0, 0, 0, 0, scale, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
        }
    }

    /// <summary>The point's position on the picture (x, y) and its distance in front of the camera (z).</summary>
    public Vector3 ToPicture(Vector3 point)
    {
        var clip = Vector4.Transform(new Vector4(point, 1), View * Projection);
        return new(clip.X / clip.W / 2 + 0.5f, clip.Y / clip.W / 2 + 0.5f, Vector3.Dot(point - Transform.Position, Transform.Forward));
    }

    /// <summary>The ray from the camera through a position on the picture.</summary>
    public (Vector3 From, Vector3 Along) Ray(Vector2 onPicture)
    {
        var (x, y) = ((onPicture.X * 2 - 1) * Aspect, onPicture.Y * 2 - 1);
        if (Orthographic) return (Transform.Position + (Transform.Right * x + Transform.Up * y) * OrthographicSize, Transform.Forward);
        var lens = MathF.Tan(FieldOfView * MathF.PI / 360);
        return (Transform.Position, Vector3.Normalize(Transform.Forward + (Transform.Right * x + Transform.Up * y) * lens));
    }

    /// <summary>How many world units one pixel shows at that distance, with that many rows of pixels.</summary>
    public float Grain(float distance, int lines) =>
        (Orthographic ? 2 * OrthographicSize : 2 * distance * MathF.Tan(FieldOfView * MathF.PI / 360)) / lines;

    /// <summary>Whether a sphere may be visible, in the whole picture or in a strip of it: -1 is its lower edge, 1 its upper one.</summary>
    public bool Sees(Vector3 middle, float radius, float from = -1, float to = 1)
    {
        var away = middle - Transform.Position;
        var ahead = Vector3.Dot(away, Transform.Forward);
        if (ahead < Near - radius || ahead > Far + radius) return false;
        var slope = Orthographic ? 0 : MathF.Tan(FieldOfView * MathF.PI / 360);
        var high = Orthographic ? OrthographicSize : MathF.Max(ahead, 0) * slope;
        var (above, room) = (Vector3.Dot(away, Transform.Up), radius * MathF.Sqrt(1 + slope * slope));
        return above > from * high - room && above < to * high + room
            && MathF.Abs(Vector3.Dot(away, Transform.Right)) < high * Aspect + radius * MathF.Sqrt(1 + slope * slope * Aspect * Aspect);
    }

    protected override void OnEnable()
    {
        if (!Main) return;
        World.Camera = this;
        if (Screen.Height > 0) Aspect = (float)Screen.Width / Screen.Height;
    }

    protected override void OnDisable()
    {
        if (World.Camera == this) World.Camera = null;
    }
}
