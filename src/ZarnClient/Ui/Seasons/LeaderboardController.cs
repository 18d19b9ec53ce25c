using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>
/// A list of ranks. While the player's own row is out of sight, it waits at the edge behind which it lies, and below the list if it isn't
/// in it.
/// </summary>
public sealed class LeaderboardController : Component
{
    public required LongRows<LeaderboardItem> rows;
    public required LeaderboardItem ownRow;
    public required RectTransform list;

    bool isPlaced;
    int? ownEntry;

    public void Clear()
    {
        rows.Clear();
        (isPlaced, ownEntry) = (false, null);
    }

    /// <param name="own">The player's entry; null while he has none.</param>
    /// <param name="beginsAtOwn">The list begins with the player's neighbours, and not with the best.</param>
    /// <param name="fill">Shows an entry in a row, which may be the player's own.</param>
    /// <param name="stays">Whoever was reading the same list goes on where he was.</param>
    public void Show<T>(
        IReadOnlyList<T> entries, T? own, bool beginsAtOwn, Func<T, T, bool> areSame, Action<LeaderboardItem, T, bool> fill,
        bool stays = false) where T : class
    {
        isPlaced = own is not null;
        var before = own is null ? entries.Count : entries.TakeWhile(entry => !areSame(entry, own)).Count();
        ownEntry = before < entries.Count ? before : null;
        rows.Show(entries, (row, entry) => fill(row, entry, own is not null && areSame(entry, own)), stays);
        if (own is not null) fill(ownRow, own, true);
        if (beginsAtOwn && ownEntry is { } place) FrameTasks.After(this, Wait.Frame, () => rows.ScrollTo(place));
    }

    /// <summary>Only whole rows have room.</summary>
    protected override void OnUpdate()
    {
        var rest = (RectTransform.Size.Y + rows.Spacing) % rows.Step;
        list.OffsetMin = new(0, isPlaced && ownEntry is null ? rows.Step + rest : rest);
        var side = ownEntry is { } entry ? rows.SideOf(entry) : 1;
        ownRow.SceneObject.SetActive(isPlaced && side != 0);
        ownRow.RectTransform.AnchoredPosition = new(0, side < 0 ? RectTransform.Size.Y + rows.Spacing - rows.Step : rest);
    }
}
