using System.Numerics;
using Engine;

namespace TolmCommon.Client;

/// <summary>
/// The point of the screen to which a group is attached, for sizes other than 1920 x 1080: a corner, the middle of an edge, or the centre.
/// </summary>
public enum Hang { TL, T, TR, L, C, R, BL, B, BR }

/// <summary>Places pieces by the measures of the drawn screens: 1920 x 1080, from the upper left corner.</summary>
public static class Placing
{
    public static readonly Vector2 Board = new(1920, 1080);

    /// <summary>Places the upper left corner relative to that of the parent.</summary>
    public static SceneObject At(this SceneObject piece, float x, float y)
    {
        var rect = piece.RectTransform;
        rect.AnchorMin = rect.AnchorMax = new(0, 1);
        rect.AnchoredPosition = new Vector2(x, -y) + rect.SizeDelta * new Vector2(rect.Pivot.X, rect.Pivot.Y - 1);
        return piece;
    }

    public static SceneObject At(this SceneObject piece, float x, float y, float width, float height) =>
        piece.Sized(width, height).At(x, y);

    /// <summary>Places a piece where it was drawn. On screens of other sizes it keeps its distance from the given point.</summary>
    public static SceneObject At(this SceneObject piece, Hang hang, float x, float y, float width, float height)
    {
        var rect = piece.Sized(width, height).RectTransform;
        var anchor = new Vector2((int)hang % 3, 2 - (int)hang / 3) / 2;
        rect.AnchorMin = rect.AnchorMax = anchor;
        rect.AnchoredPosition = new Vector2(x, Board.Y - y - height) + rect.SizeDelta * rect.Pivot - anchor * Board;
        return piece;
    }

    public static SceneObject At(this SceneObject piece, Hang hang, float x, float y) =>
        piece.At(hang, x, y, piece.RectTransform.SizeDelta.X, piece.RectTransform.SizeDelta.Y);

    /// <summary>Centres the piece in its parent, with an optional offset.</summary>
    public static SceneObject Centered(this SceneObject piece, float right = 0, float down = 0)
    {
        var rect = piece.RectTransform;
        rect.AnchorMin = rect.AnchorMax = new(0.5f);
        rect.AnchoredPosition = new Vector2(right, -down) + rect.SizeDelta * (rect.Pivot - new Vector2(0.5f));
        return piece;
    }

    /// <summary>Scales the piece down in a narrow window, so that it keeps to the left edge of its parent.</summary>
    /// <param name="taken">The width that other pieces of the parent need.</param>
    public static SceneObject ShrinkingToTheLeft(this SceneObject piece, float taken)
    {
        piece.RectTransform.Pivot = new(0, 0.5f);
        return piece.At(0, 0).With(new Shrinking { Taken = taken, Sharers = 1 });
    }

    public static SceneObject Sized(this SceneObject piece, float width, float height)
    {
        piece.RectTransform.SizeDelta = new(width, height);
        return piece;
    }

    /// <summary>Fills the parent, less a margin on each side.</summary>
    public static SceneObject Filling(this SceneObject piece, float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        var rect = piece.RectTransform;
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        (rect.OffsetMin, rect.OffsetMax) = (new(left, bottom), new(-right, -top));
        return piece;
    }

    /// <summary>Attaches the piece to the upper edge with its own height and a margin on both sides.</summary>
    /// <param name="right">The margin on the right, if it is another one.</param>
    public static SceneObject AlongTop(this SceneObject piece, float margin, float? right = null)
    {
        var rect = piece.RectTransform;
        (rect.AnchorMin, rect.AnchorMax) = (new(0, 1), Vector2.One);
        (rect.OffsetMin, rect.OffsetMax) = (rect.OffsetMin with { X = margin }, rect.OffsetMax with { X = -(right ?? margin) });
        return piece;
    }

    /// <summary>Attaches the piece to the right edge with its own width and a margin at both ends.</summary>
    public static SceneObject AlongRight(this SceneObject piece, float margin)
    {
        var rect = piece.RectTransform;
        (rect.AnchorMin, rect.AnchorMax) = (new(1, 0), Vector2.One);
        (rect.OffsetMin, rect.OffsetMax) = (new(-rect.SizeDelta.X, margin), new(0, -margin));
        return piece;
    }

    /// <summary>As wide as the parent and as high as the drawn screens, in the middle of high windows.</summary>
    public static SceneObject AcrossTheMiddle(this SceneObject piece)
    {
        var rect = piece.RectTransform;
        (rect.AnchorMin, rect.AnchorMax) = (new(0, 0.5f), new(1, 0.5f));
        (rect.OffsetMin, rect.OffsetMax) = (new(0, -Board.Y / 2), new(0, Board.Y / 2));
        return piece;
    }

    public static SceneObject Named(this SceneObject piece, string name)
    {
        piece.Name = name;
        return piece;
    }

    public static SceneObject Hidden(this SceneObject piece)
    {
        piece.SetActive(false);
        return piece;
    }

    /// <summary>Makes a picture catch touches.</summary>
    public static SceneObject Touchable(this SceneObject piece)
    {
        piece.Image.CatchesTouches = true;
        return piece;
    }

    extension(SceneObject piece)
    {
        public FluidText Text => piece.Part<FluidText>();
        public FluidButton Button => piece.Part<FluidButton>();
        public FluidImage Image => piece.Part<FluidImage>();

        /// <summary>The first component of that kind on the piece or below it.</summary>
        public T Part<T>() where T : class =>
            piece.GetBelow<T>(inactiveToo: true) ?? throw new InvalidOperationException($"{piece} has no {typeof(T).Name}");
    }
}
