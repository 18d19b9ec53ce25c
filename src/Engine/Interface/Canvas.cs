using System.Numerics;

namespace Engine.Interface;

/// <summary>
/// The root of an interface. The topmost canvas covers the screen and scales its content to fit; one inside another only groups elements.
/// </summary>
public class Canvas : Component
{
    static readonly List<Canvas> Shown = [];
    static readonly List<(RectTransform Piece, Rect Area)> Solid = [];
    static int solidIn = -1;

    /// <summary>Canvases with a higher order are in front; of equal ones, the one that was shown last.</summary>
    public int Order
    {
        get;
        set
        {
            field = value;
            if (Shown.Remove(this)) Insert();
        }
    }

    /// <summary>How many pixels one unit of the interface has.</summary>
    public float ScaleFactor
    {
        get => IsRoot ? field : Above!.ScaleFactor;
        set
        {
            field = value;
            Fit();
        }
    } = 1;

    /// <summary>How far in front of a camera that draws the interface it lies.</summary>
    public float PlaneDistance { get; set; } = 100;

    public bool IsRoot => Above is null;

    Canvas? Above => Transform.Parent?.SceneObject.GetAbove<Canvas>();

    /// <summary>The topmost element at that point that catches touches.</summary>
    public static SceneObject? TopmostAt(Vector2 point)
    {
        for (var i = Shown.Count - 1; i >= 0; i--)
            if (TopmostAt(Shown[i].RectTransform, point) is { } hit) return hit;
        return null;
    }

    /// <summary>Whether an element at that point keeps touches from the world behind it.</summary>
    public static bool HidesWorldAt(Vector2 point)
    {
        for (var i = Shown.Count - 1; i >= 0; i--)
            if (TopmostAt(Shown[i].RectTransform, point, hidingWorld: true) is not null) return true;
        return false;
    }

    /// <summary>
    /// Whether a solid piece of the interface, one that catches touches and isn't clear, lies over a part of the screen, in front of the
    /// element's own ones. A veil over the whole screen doesn't count.
    /// </summary>
    public static bool IsCovered(RectTransform element, Rect area)
    {
        if (solidIn != GameTime.Frame)
        {
            solidIn = GameTime.Frame;
            Solid.Clear();
            foreach (var canvas in Shown) CollectSolid(canvas.RectTransform);
        }
        for (var i = Solid.Count - 1; i >= 0; i--)
            if (Solid[i].Area.Touches(area)) return !Solid[i].Piece.IsWithin(element);
        return false;
    }

    /// <summary>Adds all visible elements to the list, from back to front.</summary>
    public static void Paint(DrawList list)
    {
        list.Clear();
        Paint(list.Adding);
    }

    /// <summary>Hands over all visible elements, from back to front.</summary>
    internal static void Paint(Action<Painted> add)
    {
        foreach (var canvas in Shown) Paint(canvas.RectTransform, add, canvas.ScaleFactor, 1, null, null);
    }

    internal override void Joined()
    {
        if (!IsRoot) return;
        Insert();
        Screen.Resized.Add(Fit);
        Fit();
    }

    internal override void Left()
    {
        if (Shown.Remove(this)) Screen.Resized.Remove(Fit);
    }

    void Insert()
    {
        var at = Shown.FindIndex(other => other.Order > Order);
        Shown.Insert(at < 0 ? Shown.Count : at, this);
    }

    void Fit()
    {
        if (!IsRunning || !IsRoot) return;
        var rect = RectTransform;
        rect.SizeDelta = Screen.Size / ScaleFactor;
        rect.AnchoredPosition = Screen.Size * rect.Pivot;
        rect.LocalScale = new(ScaleFactor, ScaleFactor, ScaleFactor);
    }

    static SceneObject? TopmostAt(RectTransform rect, Vector2 point, bool hidingWorld = false)
    {
        if (rect.Group is { CatchesTouches: false }) return null;
        if (rect.Mask is not null && !rect.Contains(point)) return null;
        for (var i = rect.Children.Count - 1; i >= 0; i--)
        {
            if (rect.Children[i] is RectTransform { SceneObject.ActiveSelf: true } child
                && TopmostAt(child, point, hidingWorld) is { } hit) return hit;
        }
        if (rect.Graphic is not { CatchesTouches: true } graphic || hidingWorld && !graphic.HidesWorld) return null;
        return graphic.Contains(rect.ScreenToLocal(point)) ? rect.SceneObject : null;
    }

    static void CollectSolid(RectTransform rect)
    {
        if (rect.Group is { CatchesTouches: false } or { Alpha: <= 0 }) return;
        if (rect.Graphic is { CatchesTouches: true, Color.A: > 0 } && rect.ScreenRect is var area
            && (area.Width < Screen.Width || area.Height < Screen.Height)) Solid.Add((rect, area));
        // a list's rows don't reach beyond it
        if (rect.Mask is not null) return;
        for (var i = 0; i < rect.Children.Count; i++)
            if (rect.Children[i] is RectTransform { SceneObject.ActiveSelf: true } child) CollectSolid(child);
    }

    static void Paint(RectTransform rect, Action<Painted> add, float pixels, float alpha, Rect? clip, MaskShape? shape)
    {
        if (rect.Group is { } group) alpha *= group.Alpha;
        if (alpha <= 0) return;
        if (rect.Mask is { } mask)
        {
            var area = rect.ScreenRect;
            if (mask.Shape is { } sprite) shape = MaskShape.Over(rect, sprite);
            clip = clip?.Shared(area) ?? area;
            if (clip is { Width: <= 0 } or { Height: <= 0 }) return;
        }
        if (rect.Graphic is { } graphic) add(new(graphic, graphic.Build(pixels), alpha, clip, shape));
        for (var i = 0; i < rect.Children.Count; i++)
            if (rect.Children[i] is RectTransform { SceneObject.ActiveSelf: true } child) Paint(child, add, pixels, alpha, clip, shape);
    }
}
