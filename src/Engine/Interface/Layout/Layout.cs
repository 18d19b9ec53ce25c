using System.Numerics;

namespace Engine.Interface;

/// <summary>
/// Places the children of layout groups. Changes are applied before the frame is drawn, or at once by <see cref="Update"/>. Preferred sizes
/// are computed whenever they are needed, so they are always up to date.
/// </summary>
public static class Layout
{
    static readonly List<Transform> Outdated = [];
    static readonly List<LayoutController> Controllers = [];
    static bool underWay;

    /// <summary>The smallest size of the object, or its current size if none of its components has a minimum.</summary>
    public static float GetMinimum(RectTransform rect, int axis) =>
        Ask(rect, axis, static (element, axis) => element.GetMinimum(axis)) is >= 0 and var minimum ? minimum
            : Ask(rect, axis, static (element, axis) => element.GetPreferred(axis)) >= 0 ? 0 : rect.Size[axis];

    /// <summary>The size that the object's components want, or its current size if none of them wants any.</summary>
    public static float GetPreferred(RectTransform rect, int axis) =>
        Math.Max(GetMinimum(rect, axis), Ask(rect, axis, static (element, axis) => element.GetPreferred(axis)));

    /// <summary>Reports a change that may affect the layout groups above the object.</summary>
    public static void Changed(Transform at)
    {
        if (underWay) return;
        while (at.Parent is { } above && HasController(above)) at = above;
        if (HasController(at) && !Outdated.Contains(at)) Outdated.Add(at);
    }

    /// <summary>Applies all reported changes.</summary>
    public static void Update()
    {
        if (underWay) return;
        foreach (var controller in Controllers)
            if (controller.HasNewSize) Changed(controller.Transform);
        for (var i = 0; i < Outdated.Count; i++)
            if (Outdated[i] is RectTransform { SceneObject: { IsDestroyed: false, ActiveInHierarchy: true } } rect) LayOut(rect);
        Outdated.Clear();
    }

    internal static void Join(LayoutController controller)
    {
        Controllers.Add(controller);
        Changed(controller.Transform);
    }

    internal static void Leave(LayoutController controller)
    {
        Controllers.Remove(controller);
        Changed(controller.Transform);
    }

    static void LayOut(RectTransform top)
    {
        underWay = true;
        try
        {
            LayOut(top, 0);
            LayOut(top, 1);
        }
        finally
        {
            underWay = false;
        }
    }

    /// <summary>From top to bottom, and all widths before any height, because a text's height depends on its width.</summary>
    static void LayOut(RectTransform rect, int axis)
    {
        Run(rect.SceneObject, axis, sizesItself: true);
        Run(rect.SceneObject, axis, sizesItself: false);
        for (var i = 0; i < rect.Children.Count; i++)
            if (rect.Children[i] is RectTransform { SceneObject.ActiveSelf: true } child) LayOut(child, axis);
    }

    static void Run(SceneObject at, int axis, bool sizesItself)
    {
        for (var i = 0; i < at.Components.Count; i++)
            if (at.Components[i] is LayoutController { IsRunning: true } controller && controller.SizesItself == sizesItself)
                controller.LayOut(axis);
    }

    static bool HasController(Transform at)
    {
        var components = at.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is LayoutController { IsRunning: true }) return true;
        return false;
    }

    static float Ask(RectTransform rect, int axis, Func<ILayoutElement, int, float> question)
    {
        var answer = -1f;
        var components = rect.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].Enabled) continue;
            var wanted = question(element, axis);
            if (element is LayoutElement && wanted >= 0) return wanted;
            answer = Math.Max(answer, wanted);
        }
        return answer;
    }
}

/// <summary>A component that sets the size or position of rectangles.</summary>
public abstract class LayoutController : Component
{
    Vector2 laidOutSize, laidOutRoom;

    /// <summary>What sizes itself may also depend on the room that it has.</summary>
    internal bool HasNewSize => laidOutSize != RectTransform.Size || SizesItself && laidOutRoom != RectTransform.ParentSize;

    /// <summary>Whether it sets the rectangle of its own object. That is done before its children's.</summary>
    protected internal virtual bool SizesItself => false;

    protected abstract void SetHorizontal();
    protected abstract void SetVertical();

    protected override void OnChildrenChanged() => Layout.Changed(Transform);

    internal void LayOut(int axis)
    {
        if (axis == 0) SetHorizontal();
        else SetVertical();
        (laidOutSize, laidOutRoom) = (RectTransform.Size, RectTransform.ParentSize);
    }

    internal override void Joined() => Layout.Join(this);
    internal override void Left() => Layout.Leave(this);
}

/// <summary>Gives the object its preferred size.</summary>
public class ContentFitter : LayoutController
{
    public bool FitsWidth { get; set; }
    public bool FitsHeight { get; set; } = true;

    protected internal override bool SizesItself => true;

    protected override void SetHorizontal()
    {
        if (FitsWidth) RectTransform.SetSize(0, Layout.GetPreferred(RectTransform, 0));
    }

    protected override void SetVertical()
    {
        if (FitsHeight) RectTransform.SetSize(1, Layout.GetPreferred(RectTransform, 1));
    }
}

/// <summary>As wide or high as the parent, or larger if what it arranges needs more at least. Then it has to be scrolled.</summary>
public class RoomFitter(bool vertical) : LayoutController
{
    protected internal override bool SizesItself => true;

    protected override void SetHorizontal()
    {
        if (!vertical) Fit(0);
    }

    protected override void SetVertical()
    {
        if (vertical) Fit(1);
    }

    void Fit(int axis) =>
        RectTransform.SetSize(axis, Math.Max(RectTransform.ParentSize[axis], SceneObject.Get<LayoutGroup>()?.GetLeast(axis) ?? 0));
}

/// <summary>As wide as the parent, but at most as wide as it was made.</summary>
public class WidthFitter : LayoutController
{
    public float Most { get; set; } = 1920;

    protected internal override bool SizesItself => true;

    protected override void SetHorizontal() => RectTransform.SetSize(0, Math.Min(Most, RectTransform.ParentSize.X));

    protected override void SetVertical() { }
}

/// <summary>Keeps the object's proportions inside its parent.</summary>
public class AspectRatioFitter : LayoutController
{
    /// <summary>Width divided by height.</summary>
    public float Ratio { get; set; } = 1;

    /// <summary>Covers the whole parent instead of fitting into it.</summary>
    public bool Covers { get; set; }

    protected internal override bool SizesItself => true;

    protected override void SetHorizontal() => Fit();

    /// <summary>Only now the parent has its final height.</summary>
    protected override void SetVertical() => Fit();

    void Fit()
    {
        var room = RectTransform.ParentSize;
        if (room.X <= 0 || room.Y <= 0) return;
        var widthLeads = room.X / room.Y < Ratio != Covers;
        RectTransform.SetSize(0, widthLeads ? room.X : room.Y * Ratio);
        RectTransform.SetSize(1, widthLeads ? room.X / Ratio : room.Y);
    }
}
