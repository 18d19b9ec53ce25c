/*
 * Keeps a contagious damage effect going. Attach enters each bearer in the tracker of the virus's
 * creator, Update deals the damage and calls Spread, and Detach gives the tracker back to the pool
 * with the last live bearer. The trackers are shared by all bearers, so each Detach needs an
 * earlier Attach with the same CreatorId.
 */
using TolmCommon.Core;

namespace ZarnCore.StatusEffects;

/// <summary>
/// Damages its bearer and spreads to those around him. A copy can spread one time less than its original, and no one gets the virus of the
/// same creator twice, so every outbreak ends.
/// </summary>
public sealed class DamagingVirus() : BaseStatusBehavior(StatusBehaviorID.DamagingVirus, StatusTraits.Debuff)
{
    const int UsualOutbreaks = 5;
    const int VirusTickPeriod = 4;

    readonly Pool<VirusTracker> trackerPool = new(UsualOutbreaks);
    readonly Dictionary<int, VirusTracker> trackers = [];
    /// <summary>
    /// Scratch object that each Spread fills anew, so nothing may rely on its content between two
    /// calls.
    /// </summary>
    readonly StatusEffectData spreading = new();

    public override void Deinit() => trackers.Clear();

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        if (!trackers.TryGetValue(data.CreatorId, out var tracker)) trackers[data.CreatorId] = tracker = trackerPool.GetObject() ?? new();
        // Bearers are recorded here and not in Spread, so a candidate on whom the virus wasn't
        // attached can still get it later.
        tracker.HitTargets.Add(combatant.Id);
        tracker.LiveTargets++;
    }

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        // UserData3 counts down on every update, and the virus ends when it reaches 0.
        if (--effect.UserData3 < 1)
        {
            effect.Data.End();
            return;
        }
        if (effect.Elapsed < 1 || effect.Elapsed % VirusTickPeriod != 0) return;
        CombatResolution.ResolveCombat(effect, combatant, effect.UserData);
        if (effect.UserData3 >= VirusTickPeriod) Spread(combatant, effect);
    }

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        var tracker = trackers[data.CreatorId];
        if (--tracker.LiveTargets > 0) return;
        // Has to be emptied before it goes back to the pool, or the next outbreak would spare the
        // targets of this one.
        tracker.HitTargets.Clear();
        trackers.Remove(data.CreatorId);
        trackerPool.ReleaseObject(tracker);
    }

    public override void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData)
    {
        // A virus that has already run out isn't revived.
        if (current.UserData3 < 1) return;
        var elapsed = current.Elapsed;
        base.Refresh(current, combatant, newData);
        current.Data.InitialDuration += elapsed & VirusTickPeriod;
        // A refresh can't shorten the countdown: 3 left and 10 new give 10, but 10 left and 3 new
        // stay 10.
        current.UserData3 = Math.Max(current.UserData3, newData.UserData3);
    }

    void Spread(Combatant combatant, StatusEffect effect)
    {
        effect.Data.Copy(spreading);
        // The copy gets the full duration again but keeps the reduced countdown in UserData3,
        // which is what limits the spreading.
        spreading.RemainingDuration = effect.InitialDuration;
        // Otherwise the end of a stance would remove the copy too, as Stance.Detach removes all
        // effects with this flag.
        spreading.FromStance = false;
        var hitTargets = trackers[effect.CreatorId].HitTargets;
        var candidates = CombatantAI.GetTargetingTargets(combatant, TargetingBehaviors.Ally);
        for (var i = 0; i < candidates.Count; i++)
            if (candidates[i].IsActive && !hitTargets.Contains(candidates[i].Id)
                && CombatantAI.InRange(combatant.Position, candidates[i].Position, effect.UserData2, 0))
                CombatResolution.ResolveStatusEffect(combatant, candidates[i], spreading);
    }

    /// <summary>An outbreak, with all who had the virus of this creator.</summary>
    sealed class VirusTracker
    {
        public HashSet<int> HitTargets { get; } = [];
        public int LiveTargets { get; set; }
    }
}
