using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>A list of ranks. The player's own row stands below it as long as it isn't among those in sight.</summary>
public sealed class LeaderboardController : Component
{
    public required FluidScrollRect scroll;
    public required FluidViewPool<LeaderboardItem> rows;
    public required LeaderboardItem ownRow;

    /// <summary>Null if the player's rank is too low for the list.</summary>
    LeaderboardItem? ownItem;

    bool isPlaced;

    public void Clear()
    {
        rows.ReleaseAll();
        (ownItem, isPlaced) = (null, false);
    }

    /// <param name="own">The player's entry; null while he has none.</param>
    /// <param name="beginsAtOwn">The list begins with the player's neighbours, and not with the best.</param>
    /// <param name="fill">Shows an entry in a row, which may be the player's own.</param>
    public void Show<T>(
        IReadOnlyList<T> entries, T? own, bool beginsAtOwn, Func<T, T, bool> areSame, Action<LeaderboardItem, T, bool> fill) where T : class
    {
        Clear();
        isPlaced = own is not null;
        foreach (var entry in entries)
        {
            var isOwn = own is not null && areSame(entry, own);
            var row = rows.Acquire(scroll.Content!, row => fill(row, entry, isOwn));
            if (isOwn) ownItem = row;
        }
        if (own is not null) fill(ownRow, own, true);
        scroll.VerticalNormalizedPosition = 1;
        if (beginsAtOwn && ownItem is { } there)
            FrameTasks.After(this, Wait.Frame, () => scroll.EnsureRectTransformInViewport(there.RectTransform));
    }

    /// <summary>The place of a row is known only after the list was laid out.</summary>
    protected override void OnUpdate() => ownRow.SceneObject.SetActive(isPlaced && !IsInSight());

    bool IsInSight()
    {
        if (ownItem is null) return false;
        var (seen, wanted) = (scroll.Viewport.ScreenRect, ownItem.RectTransform.ScreenRect);
        return wanted.Center.Y >= seen.Y && wanted.Center.Y <= seen.Max.Y;
    }
}
