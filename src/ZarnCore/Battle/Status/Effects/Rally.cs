/*
 * Leads combatants to the creator of the effect, such as a marker. Rally's Update calls
 * SetRallyTarget, which asks GetRallyTarget whom to walk to and sets a target only when the
 * present one no longer serves; false means that the order is over. SetOff and Halt change the
 * behaviour and the speed in opposite ways and have to be called in pairs. UserData3 carries the
 * choice between following and going directly from one update to the next.
 */
namespace ZarnCore.StatusEffects;

/// <summary>
/// The bearer goes to the creator until he is within the number of nodes in the first value. On the way he may follow a hero in front of
/// him; the third value is 1 once he goes there directly.
/// </summary>
public abstract class RallyOrder(StatusBehaviorID id, StatusTraits traits) : BaseStatusBehavior(id, traits)
{
    /// <summary>
    /// A squared distance, so 16 nodes.
    /// </summary>
    const int FurthestLeader = 256;

    protected static void SetOff(Combatant combatant)
    {
        combatant.CombatStats.Status.ApplyBehavior(BehaviorStatus.Rallied);
        Change(combatant, BodyStatus.MovementSpeed, 1);
    }

    protected static void Halt(Combatant combatant)
    {
        combatant.CombatStats.Status.RemoveBehavior(BehaviorStatus.Rallied);
        Change(combatant, BodyStatus.MovementSpeed, -1);
    }

    /// <summary>Gives the bearer his previous target back.</summary>
    protected static void RestoreTarget(Combatant combatant)
    {
        // The old target is only taken up again if it is active and its Id is still the one that
        // the bearer remembers.
        if (combatant.TargetCombatant is { IsActive: true } target && target.Id == combatant.TargetCombatantId)
            combatant.SetTarget(target, false, false);
        else combatant.ResetTarget(true);
    }

    /// <summary>Updates the bearer's way. Returns false when he has arrived or can't go on.</summary>
    /// <param name="allowObstacle">Whether he continues to attack an obstacle.</param>
    protected static bool SetRallyTarget(Combatant combatant, StatusEffectData data, bool allowObstacle, bool interrupt)
    {
        // Comes before the check for abilities, so arrival is noticed even while he is executing
        // one.
        if (GetRallyTarget(combatant, data, out var follow) is not { } target) return false;
        var previous = combatant.TargetCombatant;
        // With interrupt he tries to break off his ability, otherwise he waits for its end. True
        // keeps the order alive meanwhile.
        if (interrupt ? !combatant.InteruptAbility() : combatant.IsExecutingAbility) return true;
        // A rally target that still has a path is kept, so the way isn't searched anew on each
        // update.
        if (!(allowObstacle && previous is { IsObstacle: true })
            && (combatant.TargetType != TargetType.Rally || combatant is CombatCharacter { Path: null }))
        {
            combatant.ResetTarget(true);
            if (!follow)
            {
                combatant.SetTarget(target.Position);
                // From now on GetRallyTarget returns the creator without looking for heroes.
                data.UserData3 = 1;
            }
            else if (target is CombatCharacter { Path: null }) return true;
            else combatant.SetTarget(target, true, false);
            combatant.TargetType = TargetType.Rally;
        }
        // If the hero he followed is attacking an obstacle, he helps him. That hero was read
        // before ResetTarget for this reason.
        if (previous is CombatCharacter { TargetCombatant: { IsObstacle: true } obstacle }) combatant.SetTarget(obstacle, true, false);
        return true;
    }

    static Combatant? GetRallyTarget(Combatant combatant, StatusEffectData data, out bool follow)
    {
        follow = false;
        if (CombatUtilities.GetCombatantFromId(data.CreatorId) is not { IsActive: true } place) return null;
        var best = AStarInterface.SquareDistance(combatant.Position, place.Position);
        // Both sides are squared: with 3 in UserData, he has arrived at a squared distance of 9 or
        // less.
        if (data.UserData * data.UserData >= best) return null;
        if (data.UserData3 == 1) return place;

        var target = place;
        foreach (var ally in Accessors.Sim!.State.Attackers)
        {
            if (!ValidRallyTarget(combatant, ally, place)) continue;
            var distance = AStarInterface.SquareDistance(ally.Position, place.Position);
            // The search begins with the bearer's own distance, so he follows only heroes nearer
            // to the goal, and two can't follow each other. At 100 himself, with heroes at 121, 81
            // and 49, he takes the one at 49.
            if (distance < best) (target, best, follow) = (ally, distance, true);
        }
        return target;
    }

    static bool ValidRallyTarget(Combatant combatant, Combatant ally, Combatant place) =>
        ally is { IsActive: true, IsHero: true, BehaviorStatus: BehaviorStatus.Rallied, IsExecutingAbility: false }
        && ally != combatant && ally != place && ally.TeamId == combatant.TeamId
        && !ally.CombatStats.HasStatus(StatusBehaviorID.WeaponRally)
        && ally.Position.y == combatant.Position.y
        && AStarInterface.SquareDistance(ally.Position, combatant.Position) <= FurthestLeader;
}

public class Rally(StatusBehaviorID id) : RallyOrder(id, StatusTraits.Order)
{
    public Rally() : this(StatusBehaviorID.Rally) { }

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        SetOff(combatant);
        combatant.ResetTarget(true);
        data.UserData3 = 0;
    }

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        // With a mind shield he gets no rally target, but the order isn't ended either.
        if (combatant.CombatStats.Status.StatusAmount(BodyStatus.MindShield) <= 0 && !SetRallyTarget(combatant, effect.Data, true, false))
            effect.Data.End();
    }

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        Halt(combatant);
        RestoreTarget(combatant);
    }

    public override void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData)
    {
        base.Refresh(current, combatant, newData);
        // After a refresh he may follow a hero again.
        current.UserData3 = 0;
    }
}
