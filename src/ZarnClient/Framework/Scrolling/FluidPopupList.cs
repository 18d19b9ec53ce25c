using Engine;
using Engine.Animation;
using Engine.Interface;
using ZarnClient.UI;

namespace TolmCommon.Client;

/// <summary>An entry of an open list.</summary>
public sealed class FluidPopupListItem : Component
{
    public required FluidText text;
    public required FluidButton button;

    public Signal OnButtonClick => button.Clicked;

    public void SetData(string entry) => text.Text = entry;
}

/// <summary>
/// Lets the player choose one of several texts. The list opens over everything else with the selected entry in the middle, and when it is
/// scrolled it stops at an entry.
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

    /// <summary>Empty rows, so that the first and the last entry can be in the middle.</summary>
    public required RectTransform header, footer;

    public FluidButton ActivationButton => activationButton;
    public bool IsDisplayingList => unfolded == this;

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
        header.SetAsFirstSibling();
        footer.SetAsLastSibling();
        FitHeights();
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
            snapTween.Start(position, PositionOf((int)MathF.Round((1 - position) * (entries.Count - 1))), snapTime);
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
        scrollRect.VerticalNormalizedPosition = PositionOf(SelectedIndex);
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

    /// <summary>The position of the list at which that entry is in the middle.</summary>
    float PositionOf(int index) => entries.Count < 2 ? 1 : 1 - index / (entries.Count - 1f);

    void FitHeights()
    {
        var (item, count, list) = (itemPool.Template!.RectTransform.SizeDelta.Y, entries.Count, scrollRect.RectTransform);
        list.SizeDelta = list.SizeDelta with { Y = item * Math.Clamp(count, 1, maxVisibleElements) };
        var room = (scrollRect.Viewport.Size.Y - item) / 2;
        header.SizeDelta = header.SizeDelta with { Y = room };
        footer.SizeDelta = footer.SizeDelta with { Y = room };
    }
}
