using Engine;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>One below the other. With <see cref="ReverseDrawOrder"/> each lies over the one below it.</summary>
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

    /// <summary>Makes room for that many elements.</summary>
    /// <param name="onlyGrow">Never less than the height it had when it was shown.</param>
    public void SizeToElements(float elementHeight, int count, bool onlyGrow)
    {
        var height = count * elementHeight + Spacing * (count - 1);
        if (!onlyGrow || height > baseHeight) SetHeight(height);
    }

    /// <summary>Makes room for children that are groups themselves.</summary>
    public void SizeToVariableHeightElements()
    {
        var height = Spacing * (Transform.Children.Count - 1);
        foreach (var child in Transform.Children) height += child.SceneObject.Get<FluidVerticalLayoutGroup>()?.PreferredHeight ?? 0;
        SetHeight(height);
    }

    /// <summary>Lays out anew after the next frame has begun, for what is known only then.</summary>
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

/// <summary>Side by side. With <see cref="ReverseDrawOrder"/> the last one comes first.</summary>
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
