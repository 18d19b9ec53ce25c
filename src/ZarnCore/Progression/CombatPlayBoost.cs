using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

public sealed class CombatEventsPlayBoostUsed : StaticBaseEvent<CombatEventsPlayBoostUsed, CombatPlayBoost>;

/// <summary>A boost in the current battle. The number of uses is limited, with a pause between them.</summary>
public sealed class CombatPlayBoost(PlayBoostSlot slot, int index, int maxUseCount)
{
    const int TurnsPerSecond = 4;

    int activeTurn;

    public PlayBoostSlot Slot => slot;

    /// <summary>Its place among the boosts of the battle.</summary>
    public int Index => index;

    public int MaxUseCount => maxUseCount;
    public int UseCount { get; private set; }

    /// <summary>Seconds between uses.</summary>
    public float Cooldown { get; } = Tuning.Game.PlayBoostCooldownMS / 1000f;

    public bool HasUse => UseCount < maxUseCount;
    public bool CanUse => HasUse && Accessors.CombatSim!.Turn >= activeTurn;

    public void Use()
    {
        if (!CanUse) return;
        UseCount++;
        activeTurn = Accessors.CombatSim!.Turn + (int)MathF.Ceiling(Cooldown * TurnsPerSecond);
        CombatEventsPlayBoostUsed.SendMessage(this);
    }
}

/// <summary>The attacker's boosts, without those that he has none of.</summary>
public sealed class CombatPlayBoostManager
{
    readonly List<CombatPlayBoost> playBoosts = [];

    public int PlayBoostCount => playBoosts.Count;

    public void Init(PlayerProfile attacker)
    {
        playBoosts.Clear();
        var most = Tuning.Game.PlayBoostsPerBattle;
        var boosts = attacker.PlayBoostInfo;
        foreach (var slot in boosts.Slots)
        {
            if (slot?.Card is null) continue;
            var owned = boosts.CountOf(slot.BoostId);
            if (owned > 0) playBoosts.Add(new(slot, playBoosts.Count, Math.Min(owned, most)));
        }
    }

    public CombatPlayBoost? GetPlayBoost(int index) => (uint)index < (uint)playBoosts.Count ? playBoosts[index] : null;
}
