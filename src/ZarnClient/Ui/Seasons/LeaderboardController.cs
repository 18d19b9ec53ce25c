using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>A list of ranks. The player's own row stands below it as long as it isn't among those in sight.</summary>
public sealed class LeaderboardController : Component
{
    public required LongRows<LeaderboardItem> rows;
    public required LeaderboardItem ownRow;
    public required RectTransform list;

    /// <summary>The height that the list leaves free for the player's own row.</summary>
    public required float ownRoom;

    /// <summary>-1 if the player's rank is too low for the list.</summary>
    int ownEntry = -1;

    bool isPlaced;

    public void Clear()
    {
        rows.Clear();
        (ownEntry, isPlaced) = (-1, false);
    }

    /// <param name="own">The player's entry; null while he has none.</param>
    /// <param name="beginsAtOwn">The list begins with the player's neighbours, and not with the best.</param>
    /// <param name="fill">Shows an entry in a row, which may be the player's own.</param>
    /// <param name="stays">Whoever was reading the same list goes on where he was.</param>
    public void Show<T>(
        IReadOnlyList<T> entries, T? own, bool beginsAtOwn, Func<T, T, bool> areSame, Action<LeaderboardItem, T, bool> fill,
        bool stays = false) where T : class
    {
        (ownEntry, isPlaced) = (-1, own is not null);
        for (var entry = 0; own is not null && ownEntry < 0 && entry < entries.Count; entry++)
            if (areSame(entries[entry], own)) ownEntry = entry;
        rows.Show(entries, (row, entry) => fill(row, entry, own is not null && areSame(entry, own)), stays);
        if (own is not null) fill(ownRow, own, true);
        if (beginsAtOwn && ownEntry >= 0) FrameTasks.After(this, Wait.Frame, () => rows.ScrollTo(ownEntry));
    }

    /// <summary>
    /// The place of a row is known only after the list was laid out. The room below stays free even while the player's row is in sight: a
    /// list that grew would begin anew, and lose the row again.
    /// </summary>
    protected override void OnUpdate()
    {
        ownRow.SceneObject.SetActive(isPlaced && !rows.IsInSight(ownEntry));
        list.OffsetMin = new(0, isPlaced ? ownRoom : 0);
    }
}
