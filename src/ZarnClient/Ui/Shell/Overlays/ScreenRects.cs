using System.Numerics;
using Engine;
using Engine.Graphics;

namespace ZarnClient.UI;

/// <summary>Converts rectangles between pixels and shares of the screen, and lays parts over them or around them.</summary>
public static class ScreenRects
{
    public static Vector2 NormalizeToScreen(Vector2 point) => point / Screen.Size;

    /// <summary>Lays a part over a box in the world. Does nothing if there is no camera.</summary>
    public static void Cover(RectTransform piece, Vector3 corner, Vector3 size)
    {
        if (World.Camera is not { } camera) return;
        var (from, to) = (camera.ToPicture(corner), camera.ToPicture(corner + size));
        Fill(piece, new(from.X, from.Y), new(to.X, to.Y));
    }

    /// <summary>Makes four parts fill the space around a rectangle.</summary>
    public static void Surround(Rect hole, RectTransform left, RectTransform right, RectTransform top, RectTransform bottom)
    {
        var (from, to) = (NormalizeToScreen(hole.Min), NormalizeToScreen(hole.Max));
        Fill(left, Vector2.Zero, new(from.X, 1));
        Fill(right, new(to.X, 0), Vector2.One);
        Fill(top, new(from.X, to.Y), new(to.X, 1));
        Fill(bottom, new(from.X, 0), new(to.X, from.Y));
    }

    /// <summary>Lays a part over a share of the screen, however much of it the part's parent covers.</summary>
    public static void Fill(RectTransform piece, Vector2 from, Vector2 to)
    {
        var around = ((RectTransform)piece.Parent!).ScreenRect;
        (piece.AnchorMin, piece.AnchorMax) = (Within(from), Within(to));
        (piece.SizeDelta, piece.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);

        Vector2 Within(Vector2 share) => (share * Screen.Size - around.Min) / around.Size;
    }
}
