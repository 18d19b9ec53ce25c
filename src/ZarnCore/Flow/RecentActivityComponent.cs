using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Somebody has raided the player's hold while he was there. So it is told at once, and not as news of his absence.</summary>
public sealed class HoldRaided : StaticBaseEvent<HoldRaided, BattleSummary>;

/// <summary>What happened while the player was away. It is kept until he has seen it, even if he closes the game before.</summary>
public sealed class RecentActivityComponent : IGameComponent
{
    const string FileName = "WhileAway";

    public List<BattleSummary> RecentAttacks { get; set; } = [];
    public List<WYWASummary> WYWAEvents { get; set; } = [];

    /// <summary>Whether he has been away for so long that he wants to know what waits for him.</summary>
    public bool WasAway { get; set; }

    /// <summary>The component; it is made when it is first needed.</summary>
    public static RecentActivityComponent Existing() =>
        GameComponentFactory.Instance.TryGetComponent<RecentActivityComponent>(out var existing)
            ? existing
            : GameComponentFactory.Instance.CreateComponent<RecentActivityComponent>();

    /// <summary>Whether it is told without being asked for. What comes to wait after his return is no news of his absence.</summary>
    public bool CheckIsWorthTelling()
    {
        if (RecentAttacks.Count > 0) return true;
        if (!WasAway) return false;
        if (WYWAEvents.Count > 0 || LocalPlayer.Instance is { HasNonCombatEventNotifications: true }) return true;
        Keep(wasAway: false);
        return false;
    }

    /// <summary>Of changes of the same kind, only the last one counts.</summary>
    public void Add(List<BattleSummary> attacks, List<WYWASummary> changes, bool wasAway)
    {
        RecentAttacks.AddRange(attacks);
        WYWAEvents.RemoveAll(known => changes.Exists(change => change.Name == known.Name));
        WYWAEvents.AddRange(changes);
        Keep(WasAway || wasAway);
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
            (RecentAttacks, WYWAEvents, WasAway) = (kept.RecentAttacks, kept.WYWAEvents, kept.WasAway);
    }

    public void Destroy()
    {
        RecentAttacks = [];
        WYWAEvents = [];
    }

    void Keep(bool wasAway)
    {
        WasAway = wasAway;
        PersistentDataStore.Instance?.Write(FileName, ModelJson.Write(this));
    }
}
