using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>What happened while the player was away. It is kept until he has seen it, even if he closes the game before.</summary>
public sealed class RecentActivityComponent : IGameComponent
{
    const string FileName = "WhileAway";

    public List<BattleSummary> RecentAttacks { get; set; } = [];
    public List<WYWASummary> WYWAEvents { get; set; } = [];

    /// <summary>Whether this is his first visit today.</summary>
    public bool IsNewDay { get; set; }

    /// <summary>The component; it is made when it is first needed.</summary>
    public static RecentActivityComponent Existing() =>
        GameComponentFactory.Instance.TryGetComponent<RecentActivityComponent>(out var existing)
            ? existing
            : GameComponentFactory.Instance.CreateComponent<RecentActivityComponent>();

    /// <summary>
    /// Whether it is told without being asked for. Changes alone aren't. What comes to wait later in the day is no news of his absence.
    /// </summary>
    public bool CheckIsWorthTelling()
    {
        if (RecentAttacks.Count > 0 || IsNewDay && LocalPlayer.Instance is { HasNonCombatEventNotifications: true }) return true;
        if (IsNewDay) Keep(false);
        return false;
    }

    public void AddAttack(BattleSummary attack) => Add([attack], []);

    /// <summary>Of changes of the same kind, only the last one counts.</summary>
    public void Add(List<BattleSummary> attacks, List<WYWASummary> changes, bool isNewDay = false)
    {
        RecentAttacks.AddRange(attacks);
        WYWAEvents.RemoveAll(known => changes.Exists(change => change.Name == known.Name));
        WYWAEvents.AddRange(changes);
        Keep(IsNewDay || isNewDay);
    }

    /// <summary>The player has seen it.</summary>
    public void Forget()
    {
        PersistentDataStore.Instance?.DeleteFile(FileName);
        GameComponentFactory.Instance.DestroyComponent<RecentActivityComponent>();
    }

    public void Create()
    {
        if (PersistentDataStore.Instance?.Read(FileName, ModelJson.Read<RecentActivityComponent>) is { } kept)
            (RecentAttacks, WYWAEvents, IsNewDay) = (kept.RecentAttacks, kept.WYWAEvents, kept.IsNewDay);
    }

    public void Destroy()
    {
        RecentAttacks = [];
        WYWAEvents = [];
    }

    void Keep(bool isNewDay)
    {
        IsNewDay = isNewDay;
        PersistentDataStore.Instance?.Write(FileName, ModelJson.Write(this));
    }
}
