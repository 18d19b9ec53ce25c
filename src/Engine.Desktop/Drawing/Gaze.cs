using System.Numerics;
using Engine.Graphics;

namespace Engine.Desktop.Drawing;

/// <summary>Remembers how a camera looked, to tell how far its picture has moved since.</summary>
sealed class Gaze
{
    static readonly Vector2[] Corners = [new(0, 0), new(0, 1), new(1, 0), new(1, 1)];

    readonly (Vector3 Place, Vector2 OnPicture)[] marks = new (Vector3, Vector2)[2 * Corners.Length];

    /// <param name="nearest">How far away the nearest thing is that matters.</param>
    public void Remember(Camera camera, Matrix4x4 view, float nearest)
    {
        for (var i = 0; i < marks.Length; i++)
        {
            var (from, along) = camera.Ray(Corners[i / 2]);
            var place = from + along * (i % 2 == 0 ? Math.Max(nearest, camera.Near) : camera.Far);
            marks[i] = (place, OnPicture(place, view));
        }
    }

    /// <summary>The greatest way that anything in the picture has gone, as a share of its height.</summary>
    public float MovedTo(Matrix4x4 view)
    {
        var most = 0f;
        foreach (var (place, before) in marks) most = MathF.Max(most, Vector2.Distance(OnPicture(place, view), before));
        return most / 2;
    }

    static Vector2 OnPicture(Vector3 place, Matrix4x4 view)
    {
        var at = Vector4.Transform(place, view);
        return new Vector2(at.X, at.Y) / at.W;
    }
}
