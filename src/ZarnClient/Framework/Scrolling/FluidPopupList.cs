using Engine;
using Engine.Animation;
using ZarnClient.UI;

namespace TolmCommon.Client;

/// <summary>An entry of an open list.</summary>
public sealed class FluidPopupListItem : Component
{
    public required FluidText text;
    public required FluidButton button;

    /// <summary>Lies behind the selected entry.</summary>
    public required SceneObject mark;

    public Signal OnButtonClick => button.Clicked;

    public void SetData(string entry) => text.Text = entry;
}

/// <summary>
/// Lets the player choose one of several texts. The list opens over everything else with the selected entry as near to the middle as the
/// others allow, and when it is scrolled it stops at an entry.
/// </summary>
public sealed class FluidPopupList : Component
{
    static FluidPopupList? unfolded;

    readonly FloatTween snapTween = new();
    IReadOnlyList<string> entries = [];
    bool snapToClosest;

    /// <summary>The list is as high as its entries, but not higher than this many of them.</summary>
    public int maxVisibleElements = 6;

    /// <summary>The seconds it takes to stop at an entry, and the speed below which it begins to.</summary>
    public float snapTime = 0.15f, snapThreshold = 200;

    public required FluidScrollRect scrollRect;

    /// <summary>Opens the list and shows the selected text.</summary>
    public required FluidButton activationButton;

    /// <summary>Covers the rest of the screen while the list is open.</summary>
    public required FluidButton closeButton;

    public required FluidViewPool<FluidPopupListItem> itemPool;

    public FluidButton ActivationButton => activationButton;
    public bool IsDisplayingList => unfolded == this;

    /// <summary>How many entries are out of sight.</summary>
    int Hidden => Math.Max(0, entries.Count - maxVisibleElements);

    public int SelectedIndex
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, Math.Max(0, entries.Count - 1));
            activationButton.SetText(SelectedValue);
        }
    }

    /// <summary>An unknown text selects the first entry.</summary>
    public string SelectedValue
    {
        get => SelectedIndex < entries.Count ? entries[SelectedIndex] : "";
        set => SelectedIndex = entries.Index().FirstOrDefault(entry => entry.Item == value).Index;
    }

    /// <returns>Whether a list was open.</returns>
    public static bool HideAny() => unfolded?.Hide() ?? false;

    public void SetListData(IReadOnlyList<string> choices)
    {
        itemPool.ReleaseAll(item => item.OnButtonClick.Clear());
        entries = choices;
        for (var i = 0; i < entries.Count; i++)
        {
            var index = i;
            var item = itemPool.Acquire(scrollRect.Content!);
            item.SetData(entries[i]);
            item.OnButtonClick.Add(() => OnItemClicked(index));
        }
        var (list, rows) = (scrollRect.RectTransform, Math.Clamp(entries.Count, 1, maxVisibleElements));
        var row = itemPool.Template!.RectTransform.SizeDelta.Y;
        list.SizeDelta = list.SizeDelta with { Y = row * rows };
        scrollRect.WheelStep = 2 * row;
        SelectedIndex = 0;
    }

    /// <returns>Whether the list was open.</returns>
    public bool Hide()
    {
        if (!IsDisplayingList) return false;
        (unfolded, snapToClosest) = (null, false);
        snapTween.Stop();
        foreach (var part in (SceneObject[])[closeButton.SceneObject, scrollRect.SceneObject])
        {
            if (!part.IsAlive()) continue;
            part.SetActive(false);
            part.Transform.SetParent(Transform, Keep.World);
        }
        return true;
    }

    protected override void OnWake()
    {
        activationButton.Clicked.Add(DisplayList);
        closeButton.Clicked.Add(() => Hide());
    }

    protected override void OnEnable()
    {
        scrollRect.OnDragBeginEvent.AddListener(this, OnDragBegin);
        scrollRect.OnDragEndEvent.AddListener(this, OnDragEnd);
    }

    protected override void OnDisable() => Hide();

    protected override void OnUpdate()
    {
        if (snapTween.IsRunning)
        {
            snapTween.Advance(GameTime.Delta);
            scrollRect.VerticalNormalizedPosition = snapTween.Value;
        }
        else if (snapToClosest && MathF.Abs(scrollRect.Velocity.Y) < snapThreshold)
        {
            snapToClosest = false;
            var position = scrollRect.VerticalNormalizedPosition;
            snapTween.Start(position, PositionFrom((int)MathF.Round((1 - position) * Hidden)), snapTime);
        }
    }

    void DisplayList()
    {
        if (IsDisplayingList) return;
        HideAny();
        unfolded = this;
        var overlay = GameMenu.Instance?.OpenMiscWidget<OverlayWidget>().Content;
        foreach (var part in (SceneObject[])[closeButton.SceneObject, scrollRect.SceneObject])
        {
            if (overlay is not null) part.Transform.SetParent(overlay, Keep.World);
            part.SetActive(true);
            part.Transform.SetAsLastSibling();
        }
        foreach (var (i, item) in itemPool.Allocated.Index()) item.mark.SetActive(i == SelectedIndex);
        scrollRect.VerticalNormalizedPosition = PositionFrom(SelectedIndex - maxVisibleElements / 2);
    }

    void OnItemClicked(int index)
    {
        SelectedIndex = index;
        Hide();
    }

    void OnDragBegin(FluidScrollRect dragged)
    {
        snapToClosest = false;
        snapTween.Stop();
    }

    void OnDragEnd(FluidScrollRect dragged) => snapToClosest = true;

    /// <summary>The position of the list at which that entry is the first in sight.</summary>
    float PositionFrom(int index) => Hidden == 0 ? 1 : 1 - Math.Clamp(index, 0, Hidden) / (float)Hidden;
}
