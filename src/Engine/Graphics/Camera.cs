using System.Numerics;

namespace Engine.Graphics;

/// <summary>Looks into a left-handed world: x right, y up, z into the picture. Points on the picture run from 0, 0 lower left to 1, 1.</summary>
public sealed class Camera
{
    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; } = Quaternion.Identity;
    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 40;
    public bool Orthographic { get; set; }
    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float OrthographicSize { get; set; } = 100;
    public float Near { get; set; } = 1;
    public float Far { get; set; } = 1500;
    public float Aspect { get; set; } = 16 / 9f;
    public uint Layers { get; set; } = uint.MaxValue;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Matrix4x4 View
    {
        get
        {
            var (x, y, z) = (Right, Up, Forward);
            return new(x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0,
                -Vector3.Dot(x, Position), -Vector3.Dot(y, Position), -Vector3.Dot(z, Position), 1);
        }
    }

    public Matrix4x4 Projection
    {
        get
        {
            var depth = Far - Near;
            if (Orthographic)
                return new(1 / (OrthographicSize * Aspect), 0, 0, 0, 0, 1 / OrthographicSize, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1);
            var scale = 1 / MathF.Tan(FieldOfView * MathF.PI / 360);
            return new(scale / Aspect, 0, 0, 0, 0, scale, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
        }
    }

    public Camera LookAt(Vector3 point)
    {
        var ahead = Vector3.Normalize(point - Position);
        Rotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(ahead.X, ahead.Z), -MathF.Asin(ahead.Y), 0);
        return this;
    }

    /// <summary>The place on the picture, and how far in front of the camera.</summary>
    public Vector3 ToPicture(Vector3 point)
    {
        var ahead = Vector3.Dot(point - Position, Forward);
        var clip = Vector4.Transform(new Vector4(point, 1), View * Projection);
        return new(clip.X / clip.W / 2 + 0.5f, clip.Y / clip.W / 2 + 0.5f, ahead);
    }

    /// <summary>What lies behind a place on the picture: where the line starts, and where it leads.</summary>
    public (Vector3 From, Vector3 Along) Ray(Vector2 onPicture)
    {
        var (x, y) = ((onPicture.X * 2 - 1) * Aspect, onPicture.Y * 2 - 1);
        if (Orthographic) return (Position + (Right * x + Up * y) * OrthographicSize, Forward);
        var lens = MathF.Tan(FieldOfView * MathF.PI / 360);
        return (Position, Vector3.Normalize(Forward + (Right * x + Up * y) * lens));
    }
}
