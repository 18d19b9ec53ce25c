using Engine;
using Engine.Animation;
using Engine.Interface;
using ZarnClient.UI;

namespace TolmCommon.Client;

/// <summary>One entry of an unfolded list.</summary>
public sealed class FluidPopupListItem : Component
{
    public required FluidText text;
    public required FluidButton button;

    public Signal OnButtonClick => button.Clicked;

    public void SetData(string entry) => text.Text = entry;
}

/// <summary>
/// Lets the player choose one of several words. It unfolds over everything else with the chosen entry in the middle, and comes to rest
/// on an entry when it is scrolled.
/// </summary>
public sealed class FluidPopupList : Component
{
    static FluidPopupList? unfolded;

    readonly FloatTween snapTween = new();
    IReadOnlyList<string> entries = [];
    float listHeight;
    bool snapToClosest;

    /// <summary>The list is no higher than its entries when it has fewer than this.</summary>
    public int maxVisibleElements = 6;

    /// <summary>Seconds to come to rest, from that speed on.</summary>
    public float snapTime = 0.15f, snapThreshold = 200;

    public required FluidScrollRect scrollRect;

    /// <summary>Opens the list; shows what is chosen.</summary>
    public required FluidButton activationButton;

    /// <summary>Lies around the open list.</summary>
    public required FluidButton closeButton;

    public required FluidViewPool<FluidPopupListItem> itemPool;

    /// <summary>Empty rows that let the first and the last entry come into the middle.</summary>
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

    /// <summary>A word that isn't there chooses the first one.</summary>
    public string SelectedValue
    {
        get => SelectedIndex < entries.Count ? entries[SelectedIndex] : "";
        set => SelectedIndex = entries.Index().FirstOrDefault(entry => entry.Item == value).Index;
    }

    /// <returns>Whether there was a list to close.</returns>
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

    /// <returns>Whether there was anything to close.</returns>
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
        listHeight = scrollRect.RectTransform.Size.Y;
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

    /// <summary>Where the list stands when that entry is in the middle.</summary>
    float PositionOf(int index) => entries.Count < 2 ? 1 : 1 - index / (entries.Count - 1f);

    void FitHeights()
    {
        var (item, count) = (itemPool.Template!.RectTransform.SizeDelta.Y, entries.Count);
        var list = scrollRect.RectTransform;
        list.SizeDelta = list.SizeDelta with { Y = count < maxVisibleElements || listHeight / item > count ? item * Math.Max(1, count) : listHeight };
        var room = (scrollRect.Viewport.Size.Y - item) / 2;
        header.SizeDelta = header.SizeDelta with { Y = room };
        footer.SizeDelta = footer.SizeDelta with { Y = room };
    }
}
