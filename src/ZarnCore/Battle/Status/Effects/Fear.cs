/*
 * Makes the bearer run to a portal: Attach sets the Feared behaviour and raises his speed, Flee
 * chooses the target again on each update, and Detach takes all of it back.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore.StatusEffects;

/// <summary>The bearer runs to the nearest portal and does nothing else.</summary>
public sealed class Fear() : BaseStatusBehavior(StatusBehaviorID.Fear, StatusTraits.Debuff | StatusTraits.Order)
{
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        combatant.CombatStats.Status.ApplyBehavior(BehaviorStatus.Feared);
        Change(combatant, BodyStatus.MovementSpeed, 1);
        Flee(combatant);
    }

    public override void Update(Combatant combatant, StatusEffect effect) => Flee(combatant);

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        combatant.CombatStats.Status.RemoveBehavior(BehaviorStatus.Feared);
        Change(combatant, BodyStatus.MovementSpeed, -1);
        // Without this he would go on running to the portal after the fear has ended.
        combatant.ResetTarget(true);
    }

    static void Flee(Combatant combatant)
    {
        var refuge = ClosestPortal(combatant.Position);
        // If the ability can't be interrupted, the next update tries again. If he is already on
        // his way to this portal and has no combatant as target, his target is left alone, so that
        // it isn't reset on every update.
        if (!combatant.InteruptAbility() || (combatant.TargetCombatant is null && combatant.TargetPosition == refuge)) return;
        combatant.ResetTarget(true);
        combatant.SetTarget(refuge);
    }

    /// <summary>The first of several equally near portals. Without a portal the bearer stays where he is.</summary>
    static Int3 ClosestPortal(Int3 from)
    {
        var (closest, best) = (from, int.MaxValue);
        var portals = PortalPlacementRegister.Instance;
        for (var i = 0; i < portals.Count; i++)
        {
            var place = GridSpaceConvertor.ToWorldSpacePosition(portals.PortalByIndex(i)!);
            var distance = AStarInterface.SquareDistance(place, from);
            // The strict comparison keeps the first of equally near portals.
            if (distance < best) (closest, best) = (place, distance);
        }
        return closest;
    }
}
