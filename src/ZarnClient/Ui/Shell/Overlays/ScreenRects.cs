using System.Numerics;
using Engine;
using Engine.Graphics;

namespace ZarnClient.UI;

/// <summary>Converts rectangles between pixels and shares of the screen, and places four parts around a rectangle.</summary>
public static class ScreenRects
{
    public static Vector2 NormalizeToScreen(Vector2 point) => point / Screen.Size;

    /// <summary>Moves a part of a full-screen layout over a box in the world. Does nothing if there is no camera.</summary>
    public static void Cover(RectTransform piece, Vector3 corner, Vector3 size)
    {
        if (World.Camera is not { } camera) return;
        var (from, to) = (camera.ToPicture(corner), camera.ToPicture(corner + size));
        Fill(piece, new(from.X, from.Y), new(to.X, to.Y));
    }

    /// <summary>Makes four parts of a full-screen layout fill the space around a rectangle.</summary>
    public static void Surround(Rect hole, RectTransform left, RectTransform right, RectTransform top, RectTransform bottom)
    {
        var (from, to) = (NormalizeToScreen(hole.Min), NormalizeToScreen(hole.Max));
        Fill(left, Vector2.Zero, new(from.X, 1));
        Fill(right, new(to.X, 0), Vector2.One);
        Fill(top, new(from.X, to.Y), new(to.X, 1));
        Fill(bottom, new(from.X, 0), new(to.X, from.Y));
    }

    static void Fill(RectTransform piece, Vector2 from, Vector2 to) =>
        (piece.AnchorMin, piece.AnchorMax, piece.SizeDelta, piece.AnchoredPosition) = (from, to, Vector2.Zero, Vector2.Zero);
}
