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

    /// <summary>Whether it is told without being asked for. Changes alone aren't.</summary>
    public bool IsWorthTelling =>
        RecentAttacks.Count > 0 || IsNewDay && LocalPlayer.Instance is { HasNonCombatEventNotifications: true };

    /// <summary>The component; it is made when it is first needed.</summary>
    public static RecentActivityComponent Existing() =>
        GameComponentFactory.Instance.TryGetComponent<RecentActivityComponent>(out var existing)
            ? existing
            : GameComponentFactory.Instance.CreateComponent<RecentActivityComponent>();

    public void AddAttack(BattleSummary attack) => Add([attack], []);

    /// <summary>Of changes of the same kind, only the last one counts.</summary>
    public void Add(List<BattleSummary> attacks, List<WYWASummary> changes, bool isNewDay = false)
    {
        RecentAttacks.AddRange(attacks);
        WYWAEvents.RemoveAll(known => changes.Exists(change => change.Name == known.Name));
        WYWAEvents.AddRange(changes);
        IsNewDay |= isNewDay;
        PersistentDataStore.Instance?.Write(FileName, ModelJson.Write(this));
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
}
