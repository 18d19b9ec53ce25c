using Engine;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A column. With <see cref="ReverseDrawOrder"/> each element is drawn over the one below it.</summary>
[Offered]
public class FluidVerticalLayoutGroup : VerticalLayoutGroup
{
    bool isReversed;
    float baseHeight;

    public bool ReverseDrawOrder
    {
        get;
        set
        {
            field = value;
            if (!value && isReversed) Reverse();
        }
    }

    /// <summary>Sets the height for that many elements.</summary>
    /// <param name="onlyGrow">Whether the height never falls below that at the beginning.</param>
    public void SizeToElements(float elementHeight, int count, bool onlyGrow)
    {
        var height = count * elementHeight + Spacing * (count - 1);
        if (!onlyGrow || height > baseHeight) SetHeight(height);
    }

    /// <summary>Sets the height for children that are groups themselves.</summary>
    public void SizeToVariableHeightElements()
    {
        var height = Spacing * (Transform.Children.Count - 1);
        foreach (var child in Transform.Children) height += child.SceneObject.Get<FluidVerticalLayoutGroup>()?.GetPreferred(1) ?? 0;
        SetHeight(height);
    }

    /// <summary>Arranges the elements again in the next frame, for sizes that are known only then.</summary>
    public void DelayedRedraw(Action? prepare = null) => FrameTasks.After(this, Wait.Frame, () =>
    {
        prepare?.Invoke();
        Layout.Changed(Transform);
    });

    protected override void OnEnable() => baseHeight = RectTransform.Size.Y;

    protected override void SetVertical()
    {
        if (ReverseDrawOrder && isReversed) Reverse();
        base.SetVertical();
        if (ReverseDrawOrder) Reverse();
    }

    void SetHeight(float height) => RectTransform.SizeDelta = RectTransform.SizeDelta with { Y = height };

    void Reverse()
    {
        isReversed = !isReversed;
        Transform.ReverseChildren();
    }
}

/// <summary>A row. With <see cref="ReverseDrawOrder"/> the last element comes first.</summary>
[Offered]
public class FluidHorizontalLayoutGroup : HorizontalLayoutGroup
{
    public bool ReverseDrawOrder
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Transform.ReverseChildren();
        }
    }
}

static class ChildOrder
{
    public static void ReverseChildren(this Transform parent)
    {
        for (var i = parent.Children.Count - 2; i >= 0; i--) parent.Children[i].SetAsLastSibling();
    }
}
