/*
 * Behaviours that move combatants at once instead of letting them walk: the caster itself, the
 * targets around a spell, those in a room, or those who step on a portal. Most of them go through
 * Teleport.TeleportCombatant, which moves the combatant and then resets its target and its
 * movement; VerticalRoomTeleport does the same steps itself because it may have to share a node.
 * Destinations are navigation nodes, preferably free ones. The room and the portal work on over
 * many ticks and use the caster's AbilityTrackingData to tell whom they have already dealt with.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore.Abilities;

/// <summary>Teleports the caster to the targeted position.</summary>
public sealed class Teleport : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.Teleport;

    /// <summary>Returns false if the combatant is doing something that can't be interrupted; then it stays where it is.</summary>
    public static bool TeleportCombatant(Combatant combatant, GraphNode node, bool interrupt)
    {
        // The interrupt comes before the move, so a refusal leaves position and target untouched.
        // With interrupt false nothing can refuse, and the method returns true.
        if (interrupt && !combatant.InteruptAbility()) return false;
        CombatEvents.Move(combatant, node, SpecialMovementType.Teleport, true);
        combatant.ResetTarget(interrupt);
        combatant.Reset();
        return true;
    }

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick != combatant.AbilityTriggerTime) return true;
        var location = GetAbilityLocation(combatant, combatant.AbilityLocation, tuning);
        // The search compares squared distances, so a Range of 3 is passed as 9. If no free node
        // lies within it, FreeNodeFor chooses one for the location instead.
        var range = tuning.Range * tuning.Range;
        var node = AStarInterface.GetClosestUnoccupiedNodeWithin(location, combatant.Position, range, combatant.IsFlying, out var within)
            ? within!
            : FreeNodeFor(combatant, location);
        TeleportCombatant(combatant, node, true);
        CombatResolution.ResolveStatusEffect(combatant, combatant, tuning);
        combatant.ResetTarget(true);
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is not null) report(caster, caster, tuning);
    }
}

/// <summary>Teleports next to the most dangerous enemy and hits him.</summary>
public sealed class TeleportSingleAttack : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.TeleportSingleAttack;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick != combatant.AbilityTriggerTime || CombatantAI.GetMostPowerfulCombatant(combatant, tuning) is not { } target)
            return true;
        // A target already in range is hit from where the caster stands. The same happens if
        // FindNode gives nothing. Passing false keeps the teleport from interrupting the caster,
        // whose blow follows in this same tick.
        if (!CombatantAI.InAbilityRange(combatant, target, tuning) && FindNode(combatant, target, tuning) is { } node)
            Teleport.TeleportCombatant(combatant, node, false);
        CombatResolution.ResolveCombatHit(combatant, target, tuning);
        combatant.ResetTarget(true);
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is not null && CombatantAI.GetMostPowerfulCombatant(caster, tuning) is { } target) report(caster, target, tuning);
    }

    /// <summary>If there is no free place next to the target, both share one until the target moves.</summary>
    static GraphNode? FindNode(Combatant combatant, Combatant target, AbilityTuningData tuning)
    {
        // The target's position is both the goal and the centre of the search, so the free node
        // lies within the ability's range of the target.
        var (at, range) = (target.Position, tuning.Range * tuning.Range);
        if (AStarInterface.GetClosestUnoccupiedNodeWithin(at, at, range, combatant.IsFlying, out var free)) return free;
        // A target that isn't a CombatCharacter can't share its node, so the caster gets no node
        // and stays where it is.
        if (target is not CombatCharacter character) return null;
        character.PassingThrough = true;
        return character.Node;
    }
}

/// <summary>A spell that teleports those around it to its own position.</summary>
public sealed class SpellTeleport : CombatAbilityBehaviorBase
{
    /// <summary>
    /// The hit decides over the rest: if it doesn't resolve, the target is neither moved nor given
    /// the status effect, and 0 is returned. The free node is looked up for each target in turn, so
    /// places taken by those moved before it can be taken into account.
    /// </summary>
    static readonly DoActionOnTarget TeleportAction = (caster, target, tuning) =>
    {
        if (!CombatResolution.ResolveCombatHit(caster!, target, tuning)) return 0;
        Teleport.TeleportCombatant(target, FreeNodeFor(target, caster!.Position), true);
        CombatResolution.ResolveStatusEffect(caster, target, tuning);
        CombatEventsNonDamageHit.SendMessage(target, caster.CurrentAbility.Rules.Index, false);
        return 1;
    };

    public override AbilityBehaviorID Id => AbilityBehaviorID.SpellTeleport;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick != combatant.AbilityTriggerTime) return true;
        CombatantAI.GetAoETargets(combatant, combatant.Position, tuning, null, TeleportAction);
        // The spell is spent after this one action, so it is switched off even if it found no
        // targets.
        combatant.IsActive = false;
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) =>
        GetTargetsAround(caster, location, tuning, report);
}

/// <summary>Moves everyone in the caster's room down or up by a floor.</summary>
public sealed class VerticalRoomTeleport : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.VerticalRoomTeleport;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        // The tracking data may still hold ids from an earlier ability, and those targets would be
        // passed over for the hit.
        if (tick == 0) combatant.AbilityTrackingData.Clear();
        // From the trigger tick on, the room is searched again at every tick, so those who enter
        // later are affected too.
        if (tick < combatant.AbilityTriggerTime) return true;
        var combatants = Accessors.Sim!.State.Combatants;
        // Count is read again on each pass, so the loop copes with a list that changes length
        // while effects are resolved.
        for (var i = 0; i < combatants.Count; i++)
            if (CombatantAI.InCasterRoom(combatant, combatants[i])) ApplyEffect(combatant, combatants[i], tuning);
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is not null) report(caster, caster, tuning);
    }

    static void ApplyEffect(Combatant caster, Combatant target, AbilityTuningData tuning)
    {
        var hit = caster.AbilityTrackingData.Contains(target.Id);
        // A target already in the tracking data skips the validity check and isn't hit again, but
        // it can still be moved if it returns to the wrong floor.
        if (!hit && !tuning.IsValidTarget(caster, target)) return;
        var up = (VerticalRoomTeleportDirection)tuning.BehaviorDirection == VerticalRoomTeleportDirection.Up;
        // Going up, those at another height than the caster are moved; going down, those at the
        // caster's height. The rest are where they belong and get their hit. Going down with the
        // caster at height 0, a target at 0 is moved by minus RoomHeight; at the next tick its
        // height differs, so it is hit there if it still counts as in the room.
        if (up != (target.Position.y == caster.Position.y))
            Drop(target, up ? GridSpaceConvertor.RoomHeight : -GridSpaceConvertor.RoomHeight);
        else if (!hit) CombatResolution.ResolveCombatHit(caster, target, tuning);
    }

    static void Drop(Combatant target, int height)
    {
        if (target is not CombatCharacter character || !character.InteruptAbility()) return;
        var position = character.Position;
        var node = AStarInterface.GetClosestNavigableNode(new(position.x, position.y + height, position.z))!;
        // Read before the move, as afterwards the character's own presence on the node could count
        // as well.
        var taken = node.OccupationPenalty(character.IsFlying) != 0;
        CombatEvents.Move(character, node, SpecialMovementType.Teleport, true);
        character.ResetTarget(true);
        character.Reset();
        // Two characters would otherwise stand in each other's way on the same node. The flag is
        // set last, after Reset.
        if (taken) character.PassingThrough = true;
    }
}

/// <summary>A portal creates its exit and teleports everyone who steps on it. It also affects those around it.</summary>
public sealed class CreatePortal : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.CreatePortal;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        // The exit has the same rules as the entrance and so runs this behaviour too. Without an
        // owner it stops here; otherwise it would create an exit of its own.
        if (combatant.OwnerId == 0) return true;
        // The exit comes before the loop over the targets, because it corrects the TargetPosition
        // to which they are sent in this same tick.
        if (tick == combatant.AbilityTriggerTime) CreateDestinationPortal(combatant, tuning);
        if (tick < combatant.AbilityTriggerTime || CombatantAI.GetAbilityTargets(combatant.TeamId, tuning) is not { } targets) return true;
        for (var i = 0; i < targets.Count; i++)
        {
            var target = targets[i];
            if (!tuning.IsValidTarget(combatant, target) || combatant.AbilityTrackingData.Contains(target.Id)) continue;
            // Passing through needs exactly the portal's position. Those who are merely in its
            // area are hit instead.
            if (target.Position == combatant.Position) SendThrough(combatant, target);
            else if (CombatantAI.InAoERange(combatant.Position, target, tuning, false))
                CombatResolution.ResolveCombatHit(combatant, target, tuning);
        }
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) =>
        GetTargetsAround(caster, location, tuning, report);

    public override Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) =>
        GetAbilityLocationInRoom(combatant, location, tuning);

    public override Int3 GetSpawnLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) => combatant.Position;

    static void SendThrough(Combatant portal, Combatant target)
    {
        if (!Teleport.TeleportCombatant(target, FreeNodeFor(target, portal.TargetPosition), true)) return;
        // The id is noted after a successful teleport, so a target that couldn't be interrupted
        // gets another chance at the next tick, while one that has passed is ignored from then on.
        portal.AbilityTrackingData.Add(target.Id);
        CombatEvents.RemoveStatusEffect(target, StatusBehaviorID.Rally);
    }

    /// <summary>The exit has no owner, so no one can go back through it.</summary>
    static void CreateDestinationPortal(Combatant portal, AbilityTuningData tuning)
    {
        var node = AStarInterface.GetClosestNavigableNode(portal.TargetPosition)!;
        // The aimed point may not be navigable. Writing the node's position back makes travellers
        // arrive around the real exit.
        portal.TargetPosition = node.Position;
        var sim = Accessors.Sim!;
        // The exit is only queued for creation here, so its id is drawn beforehand and the time
        // limit refers to it by that id.
        var id = sim.CombatantFactory.NewId();
        sim.AddToPendingCreation(new()
        {
            Id = id,
            Level = tuning.Level,
            TeamId = portal.TeamId,
            Rules = portal.Rules,
            Node = node,
        }, false);
        CombatResolution.AddTimeLimitStatusEffect(portal, id, tuning.SpawnTimeLimit);
    }
}
