/*
 * Holds what a combatant aims at, either another combatant or a mere point, and chooses between
 * its two basic attacks accordingly. UpdateTarget lets the AI pick a target, may switch to the
 * secondary attack, and sends characters that are left without a target towards an objective. The
 * setters of TargetCombatant and TargetType both call CountFight, which keeps the opponent's
 * EngagedTargetCount in step. Dropping a target can interrupt the running ability, and ending an
 * ability can in turn drop the target.
 */
using XnaGeometry;

namespace ZarnCore;

/// <summary>A combatant has chosen its target itself or was taunted.</summary>
public sealed class CombatantTargetSetEvent : TolmCommon.Core.StaticBaseEvent<CombatantTargetSetEvent, Combatant>;

public partial class Combatant
{
    TargetingBehaviors secondaryTargeting;
    /// <summary>
    /// The enemy whose EngagedTargetCount includes this combatant, with the id it had when it was
    /// counted.
    /// </summary>
    Combatant? opponent;
    int opponentId;

    public TargetingBehaviors PrimaryTargeting { get; protected set; }
    public Int3 TargetPosition { get; set; }
    public int TargetCombatantId { get; private set; }

    public TargetType TargetType
    {
        get;
        set
        {
            field = value;
            CountFight();
        }
    }

    /// <summary>Whether the target has changed since the last call of <see cref="UpdateTarget"/>.</summary>
    public bool TargetUpdated { get; private set; }

    /// <summary>Setting it doesn't change the target's position and type.</summary>
    public Combatant? TargetCombatant
    {
        get;
        set
        {
            field = value;
            TargetCombatantId = value?.Id ?? 0;
            CountFight();
        }
    }

    public void SetTarget(Combatant? target, bool interrupt, bool useObjectiveTargeting)
    {
        PriorityTargeting = false;
        if (target is null)
        {
            // Must be read before the target is cleared. Without a forced interrupt, losing a
            // target that is already inactive lets the running ability go on.
            var stop = interrupt || TargetCombatant is { IsActive: true };
            TargetCombatant = null;
            TargetPosition = Position;
            TargetType = TargetType.None;
            // This can call ResetTarget again. The recursion ends because ResetAbilityIfComplete
            // has by then cleared TickCount and moved on to the next ability.
            if (stop) InteruptAbility();
            return;
        }

        // Ids are compared, not objects, since a pooled object can come back as a different
        // combatant.
        var isNew = target.Id != TargetCombatantId;
        TargetCombatant = target;
        TargetPosition = target.Position;
        // The first match wins: a ready primary attack means Engaged even for an objective or
        // obstacle. An obstacle doesn't replace Rally, so that type survives.
        if (PrimaryBasic.IsReady(this, true)) TargetType = TargetType.Engaged;
        else if (target.IsObjective && useObjectiveTargeting) TargetType = TargetType.Objective;
        else if (!target.IsObstacle) TargetType = TargetType.Enemy;
        else if (TargetType != TargetType.Rally) TargetType = TargetType.Obstacle;
        if (!isNew) return;
        TargetUpdated = true;
        if (interrupt) InteruptAbility();
    }

    public virtual void SetTarget(Int3 point)
    {
        // Compared before the position is overwritten. The "or" keeps an earlier change that
        // UpdateTarget hasn't reported yet.
        TargetUpdated |= point != TargetPosition;
        TargetPosition = point;
        TargetCombatant = null;
        TargetType = TargetType.None;
    }

    public virtual void ResetTarget(bool interrupt) => SetTarget(null, interrupt, false);

    public virtual bool ValidObjectiveTarget(Combatant target) => target.TeamId != TeamId && target.IsObjective;

    /// <summary>The point of this combatant that others walk to or aim at from the given point.</summary>
    public virtual Int3 GetClosestPoint(Int3 point) => Position;

    /// <summary>Looks for a better target if possible. Returns whether the target has changed or moved.</summary>
    public virtual bool UpdateTarget()
    {
        var before = TargetPosition;
        // A new target is sought only between abilities and only while the primary attack is next,
        // so a running or requested ability keeps its target.
        if (!IsExecutingAbility && BehaviorStatus == BehaviorStatus.Normal && CurrentAbility == PrimaryBasic)
        {
            var prioritised = CombatantAI.UpdateTarget(this, PrimaryTargeting, PrimaryBasic.TuningData, true);
            SwitchToSecondaryIfValid(!prioritised);
            if (Type == CombatantType.Character && TargetType == TargetType.None && !IsPet) HeadForObjective();
        }
        else if (BehaviorStatus == BehaviorStatus.Taunted)
        {
            // A taunted combatant may use its secondary attack, but only on the target it was
            // given, whose movement it follows.
            SwitchToSecondaryIfValid(false);
            if (TargetCombatant is not null) TargetPosition = TargetCombatant.Position;
        }
        var changed = TargetUpdated || TargetPosition != before;
        TargetUpdated = false;
        return changed;
    }

    public void SwitchToSecondaryIfValid(bool allowRetarget)
    {
        if (SecondaryBasic is not { } secondary || !IsCooldownReady(secondary)) return;
        // With Rally or Engaged, a primary attack that is off cooldown goes first.
        if (TargetType is TargetType.Rally or TargetType.Engaged && GetCooldown(PrimaryBasic) <= 0) return;
        if (secondaryTargeting == TargetingBehaviors.None)
        {
            // Must come before the ability is switched: an interrupt while the secondary attack is
            // waiting would put the primary one back.
            if (allowRetarget) ResetTarget(false);
            CurrentAbility = secondary;
            return;
        }
        var target = TargetCombatant;
        var tuning = secondary.TuningData;
        var blocked = target is null || !tuning.IsValidTarget(this, target) || !CombatantAI.InAbilityRange(this, target, tuning);
        // A target that can't be hit, or isn't engaged yet, may be exchanged for one in range of
        // the secondary attack. If there is none, the primary attack stays current.
        if (allowRetarget && (blocked || TargetType != TargetType.Engaged))
        {
            if (CombatantAI.FindBestTarget(this, secondaryTargeting | TargetingBehaviors.MustBeInAbilityRange, tuning) is not { } found)
                return;
            CurrentAbility = secondary;
            SetTarget(found, false, false);
        }
        else if (!blocked)
        {
            CurrentAbility = secondary;
            if (allowRetarget) SetTarget(target, false, false);
        }
    }

    /// <summary>
    /// A valid objective becomes the target. One that is invalid though in range makes the
    /// combatant stay where it is, and one out of range is approached through its closest point.
    /// </summary>
    void HeadForObjective()
    {
        var objective = CombatantAI.GetObjectiveTarget(this);
        if (objective == TargetCombatant) return;
        if (objective is null) SetTarget(null, false, true);
        else if (CombatantAI.CombatantIsValidTargetNoLoSCheck(this, objective, PrimaryTargeting, PrimaryBasic.TuningData))
            SetTarget(objective, false, true);
        else if (CombatantAI.InAbilityRange(this, objective, PrimaryBasic.TuningData)) SetTarget(null, false, true);
        else SetTarget(objective.GetClosestPoint(Position));
    }

    /// <summary>Updates the <see cref="EngagedTargetCount"/> of the target.</summary>
    void CountFight()
    {
        var engaged = TargetType == TargetType.Engaged && TargetCombatant?.TeamId != TeamId ? TargetCombatant : null;
        if (engaged == opponent && engaged?.Id == opponentId) return;
        // If the id differs, the pooled object has begun a new use with its own count, which must
        // not be lowered for the old fight.
        if (opponent is not null && opponent.Id == opponentId) opponent.EngagedTargetCount--;
        (opponent, opponentId) = (engaged, engaged?.Id ?? 0);
        if (engaged is not null) engaged.EngagedTargetCount++;
    }

    /// <summary>
    /// Runs after InitAbilities, because SetTarget asks PrimaryBasic whether it is ready. If the
    /// wanted target no longer exists, its position is used instead.
    /// </summary>
    void InitTarget(in CombatantInfo info)
    {
        TargetCombatant = null;
        TargetPosition = Position;
        TargetType = TargetType.None;
        TargetUpdated = false;
        if (info.TargetId != 0 && CombatUtilities.GetCombatantFromId(info.TargetId) is { } target) SetTarget(target, true, false);
        else if (info.TargetId != 0 || info.TargetPosition != Position) SetTarget(info.TargetPosition);
        else ResetTarget(true);
    }
}
