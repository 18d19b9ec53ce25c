using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>A list of ranks, with the player's own row below it.</summary>
public sealed class LeaderboardController : Component
{
    public required LongRows<LeaderboardItem> rows;
    public required LeaderboardItem ownRow;
    public required RectTransform list;

    bool isPlaced;

    public void Clear()
    {
        rows.Clear();
        isPlaced = false;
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
        var ownEntry = own is null ? -1 : entries.TakeWhile(entry => !areSame(entry, own)).Count();
        rows.Show(entries, (row, entry) => fill(row, entry, own is not null && areSame(entry, own)), stays);
        if (own is not null) fill(ownRow, own, true);
        if (beginsAtOwn && ownEntry >= 0 && ownEntry < entries.Count) FrameTasks.After(this, Wait.Frame, () => rows.ScrollTo(ownEntry));
    }

    /// <summary>Only whole rows have room.</summary>
    protected override void OnUpdate()
    {
        ownRow.SceneObject.SetActive(isPlaced);
        list.OffsetMin = new(0, (isPlaced ? rows.Step : 0) + (RectTransform.Size.Y + rows.Spacing) % rows.Step);
    }
}
