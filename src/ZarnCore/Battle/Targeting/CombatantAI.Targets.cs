/*
 * Chooses, keeps and drops the target of a combatant. UpdateTarget is the main path: a priority
 * target wins, else ChooseTarget checks or resets the present one and then searches with
 * FindBestTarget, or follows the owner's lead for a pet. Candidates pass a range test and a
 * validity test before they are compared in pairs. The result lives on the combatant itself, as
 * TargetCombatant, TargetCombatantId, TargetType and TargetPosition, and TargetType decides which
 * checks a held target still has to pass. UpdateTargetFromHeroAllies is a separate entry that
 * takes over another hero's target.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>How combatants choose their targets, what they see and how far their abilities reach.</summary>
public static partial class CombatantAI
{
    /// <summary>A target with this many attackers is worse than one with fewer.</summary>
    const int Crowd = 50;

    /// <summary>
    /// Multiplies the height gap in world units, which is added to a squared distance, so targets
    /// on the same level are strongly preferred.
    /// </summary>
    const int HeightWeight = 10;

    /// <summary>Heroes help each other within 16 nodes.</summary>
    const int SquareHelpDistance = 256;

    /// <summary>Keeps, drops or finds a target. Returns true if a marked enemy has become the target.</summary>
    public static bool UpdateTarget(Combatant combatant, TargetingBehaviors targeting, AbilityTuningData tuning, bool interrupt)
    {
        if (targeting == TargetingBehaviors.None || tuning.BehaviorType == AbilityBehaviorID.DebugDoNothing) return false;
        var before = combatant.TargetCombatant;
        var prioritised = Accessors.Sim!.TargetingManager.GetPriorityTarget(combatant);
        if (!prioritised) ChooseTarget(combatant, targeting, tuning, interrupt);
        // Compares only the state before and after, so a target that was reset and then found
        // again sends no message.
        if (combatant.TargetCombatant != before) CombatantTargetSetEvent.SendMessage(combatant);
        return prioritised;
    }

    static void ChooseTarget(Combatant combatant, TargetingBehaviors targeting, AbilityTuningData tuning, bool interrupt)
    {
        Combatant? keptObstacle = null;
        // Without Retarget, or on patrol, the present target is only checked. Otherwise it is
        // dropped for a fresh search.
        if (!Has(targeting, TargetingBehaviors.Retarget) || combatant.TargetType == TargetType.Patrol)
            SynchronizeTarget(combatant, targeting, tuning, interrupt);
        else
        {
            if (combatant.TargetType is TargetType.Obstacle or TargetType.Engaged
                && combatant.TargetCombatant is { IsObstacle: true } obstacle)
            {
                // Remembered before the reset as a fallback, so that a combatant busy with an
                // obstacle goes back to it if the search finds nothing better.
                keptObstacle = obstacle;
            }
            combatant.ResetTarget(true);
        }
        // Engaged and rallying combatants skip the search. With other types a target that has just
        // been kept can still be replaced by a better one.
        if (combatant.TargetType is TargetType.Engaged or TargetType.Rally) return;
        if (combatant.IsPet) UpdatePetTarget(combatant, targeting, combatant.CombatStats.Awareness, tuning);
        else if ((FindBestTarget(combatant, targeting, tuning) ?? keptObstacle) is { } found) combatant.SetTarget(found, interrupt, false);
    }

    /// <summary>Drops a target that isn't valid any more.</summary>
    public static void SynchronizeTarget(Combatant combatant, TargetingBehaviors targeting, AbilityTuningData tuning, bool interrupt)
    {
        if (combatant.TargetCombatant is not { } target) return;
        // The id is stored apart from the reference, and a mismatch means that the object no
        // longer stands for the combatant that was chosen.
        if (target.Id != combatant.TargetCombatantId || !target.IsActive)
        {
            combatant.ResetTarget(interrupt);
            return;
        }
        // An obstacle stays the target as long as it is active; sight, range and team aren't
        // tested again. An objective that fails its own test goes on to the general one below.
        if (combatant.TargetType == TargetType.Obstacle) return;
        if (combatant.TargetType == TargetType.Objective && combatant.ValidObjectiveTarget(target)) return;

        var minimum = combatant.BasicMinRange;
        // The range is tested again here because CombatantIsValidTarget, when called with false,
        // can accept objectives and obstacles before it gets to its own range test.
        var keep = CombatantIsValidTarget(combatant, target, targeting, tuning, false)
            && (minimum < 1 || minimum * minimum <= AStarInterface.SquareDistance(combatant.Position, target.Position))
            && (!RequireInRange(combatant, target, targeting) || InAbilityRange(combatant, target, combatant.CurrentAbility.TuningData));
        // The target may have moved since the last update, so the stored position is refreshed.
        if (keep) combatant.TargetPosition = target.Position;
        else combatant.ResetTarget(interrupt);
    }

    public static Combatant? FindBestTarget(Combatant combatant, TargetingBehaviors targeting, AbilityTuningData tuning)
    {
        var candidates = Has(targeting, TargetingBehaviors.MustBeValidForAbility)
            ? GetAbilityTargets(combatant.TeamId, tuning)
            : GetTargetingTargets(combatant, targeting);
        Combatant? best = null;
        if (candidates is null) return null;
        for (var i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            // Pets skip the range test, as they look for whoever attacks their owner.
            if ((combatant.IsPet || CombatantIsValidRange(combatant, candidate, targeting, tuning))
                && CombatantIsValidTarget(combatant, candidate, targeting, tuning, true))
                best = GetBestCombatantInRange(combatant, best ?? candidate, candidate, targeting);
        }
        return best;
    }

    /// <summary>The better of two targets; the first if they are equal.</summary>
    static Combatant? GetBestCombatantInRange(Combatant combatant, Combatant a, Combatant b, TargetingBehaviors targeting)
    {
        if (combatant.IsPet)
        {
            var (aAttacks, bAttacks) = (a.TargetCombatantId == combatant.OwnerId, b.TargetCombatantId == combatant.OwnerId);
            // An attacker of the owner beats any other candidate; two attackers are compared by
            // the rules below, and two others give null.
            if (aAttacks != bAttacks) return aAttacks ? a : b;
            if (!aAttacks) return null;
        }
        if (LessCrowded(combatant, a, b, targeting) is { } lessCrowded) return lessCrowded;
        if (Has(targeting, TargetingBehaviors.LowestHealth) && a.CombatStats.Health != b.CombatStats.Health)
            return a.CombatStats.Health < b.CombatStats.Health ? a : b;
        var position = combatant.Position;
        return GetWeightingTargetingDistance(position, b.Position) < GetWeightingTargetingDistance(position, a.Position) ? b : a;
    }

    /// <summary>
    /// Null means that crowding doesn't decide. With a limit of 50, 60 against 55 picks the 55 and
    /// 50 against 49 picks the 49, but 49 against 3 gives null. A choice among allies only isn't
    /// affected by crowding.
    /// </summary>
    static Combatant? LessCrowded(Combatant combatant, Combatant a, Combatant b, TargetingBehaviors targeting)
    {
        if (!Has(targeting, TargetingBehaviors.Enemy) && a.TeamId == combatant.TeamId) return null;
        var (atA, atB) = (a.EngagedTargetCount, b.EngagedTargetCount);
        return atA >= Crowd && atB < atA ? b : atB >= Crowd && atA < atB ? a : null;
    }

    static int GetWeightingTargetingDistance(Int3 a, Int3 b) => AStarInterface.SquareDistance(a, b) + HeightWeight * Math.Abs(a.y - b.y);

    /// <summary>Pets defend their owner, attack his target, or follow him.</summary>
    static void UpdatePetTarget(Combatant pet, TargetingBehaviors targeting, int leash, AbilityTuningData tuning)
    {
        if (CombatUtilities.GetCombatantFromId(pet.OwnerId) is not { IsActive: true } owner)
        {
            // Without an active owner it stops being a pet, so the next update searches for it as
            // for any other combatant.
            pet.IsPet = false;
            return;
        }
        // The order sets the priorities: defending comes first, and the count saves a search when
        // nobody is engaged with the owner.
        if (owner.EngagedTargetCount >= 1 && FindBestTarget(pet, targeting, tuning) is { } attacker)
        {
            pet.SetTarget(attacker, true, false);
            return;
        }
        if (owner.TargetType == TargetType.Engaged)
        {
            pet.SetTarget(owner.TargetCombatant, true, true);
            return;
        }
        var ability = owner.CurrentAbility;
        // Only for an ability other than a basic one that uses the pet in the owner's place, so
        // the pet is sent to where the ability is aimed.
        if (owner.IsExecutingAbility && !owner.IsBasic(ability) && ability.HasOption(AbilityOptions.UsePetAsOwner))
        {
            pet.SetTarget(ability.GetAbilityLocation(owner, owner.AbilityLocation));
            return;
        }
        // Within the leash the pet heads for where the owner is going, else back to the owner. A
        // leash of 6 allows a squared distance of up to 36.
        var near = AStarInterface.SquareDistance(pet.Position, owner.Position) <= leash * leash;
        pet.SetTarget(near ? owner.TargetPosition : owner.Position);
    }

    /// <summary>A hero joins the nearest fight of another hero on the same floor.</summary>
    public static void UpdateTargetFromHeroAllies(Combatant combatant, TargetingBehaviors targeting, AbilityTuningData tuning)
    {
        var position = combatant.Position;
        var reach = SquareHelpDistance;
        // An ally farther away than the combatant's own target isn't worth helping: with a target
        // at squared distance 100, only allies within 100 count, not 256.
        if (combatant.TargetCombatant is { } own) reach = Math.Min(reach, AStarInterface.SquareDistance(position, own.Position));

        Combatant? best = null;
        var bestDistance = int.MaxValue;
        var allies = Accessors.Sim!.State.Attackers;
        for (var i = 0; i < allies.Count; i++)
        {
            var ally = allies[i];
            if (!ally.IsActive || ally == combatant || !ally.IsHero || ally.Position.y != position.y) continue;
            if (AStarInterface.SquareDistance(position, ally.Position) > reach) continue;
            // Objectives aren't shared, and an ally's target whose id doesn't match the stored one
            // is out of date.
            if (ally.TargetCombatant is not { } target || ally.TargetType == TargetType.Objective || target.Id != ally.TargetCombatantId)
                continue;
            if (!CombatantIsValidTarget(combatant, target, targeting, tuning, true)
                || !CanReachAllysTarget(combatant, target, targeting, tuning))
            {
                continue;
            }
            // Reach was measured to the ally, but the choice goes to the nearest target.
            var distance = AStarInterface.SquareDistance(position, target.Position);
            if (distance < bestDistance) (best, bestDistance) = (target, distance);
        }
        if (best is null) return;
        combatant.SetTarget(best, false, false);
        // SetTarget may already have made it Engaged, which must stay. Assist matters later:
        // CombatantIsValidTarget then keeps the target without line of sight when it rechecks it.
        if (combatant.TargetType != TargetType.Engaged) combatant.TargetType = TargetType.Assist;
    }

    /// <summary>
    /// Sight is waived only if both the targeting and the ability ignore it.
    /// </summary>
    static bool CanReachAllysTarget(Combatant combatant, Combatant target, TargetingBehaviors targeting, AbilityTuningData tuning) =>
        !RequireInRange(combatant, target, targeting)
        || (InAbilityRange(combatant, target, combatant.CurrentAbility.TuningData)
            && ((Has(targeting, TargetingBehaviors.IgnoreLoS) && tuning.HasOption(AbilityOptions.IgnoreLoS))
                || InLineOfSight(combatant, target, targeting)));

    public static bool CombatantIsValidTargetNoLoSCheck(
        Combatant combatant, Combatant target, TargetingBehaviors targeting, AbilityTuningData tuning)
    {
        if (!target.IsTargetable || !target.IsActive) return false;
        if (Has(targeting, TargetingBehaviors.MustBeValidForAbility) && !tuning.IsValidTarget(combatant, target)) return false;
        var (enemies, allies) = (Has(targeting, TargetingBehaviors.Enemy), Has(targeting, TargetingBehaviors.Ally));
        var sameTeam = target.TeamId == combatant.TeamId;
        // With only Enemy set, a teammate gives true == true and is refused; with only Ally set,
        // an enemy gives false == false and is refused. With both or neither, the team doesn't
        // matter.
        if (enemies != allies && sameTeam == enemies) return false;
        if (target == combatant && Has(targeting, TargetingBehaviors.IgnoreSelf)) return false;
        // Stealth hides only from the other team, so allies can still be chosen.
        if (!sameTeam && target.CombatStats.Status.StatusAmount(BodyStatus.Stealth) > 0) return false;
        if (Has(targeting, TargetingBehaviors.Wounded) && target.CombatStats.Health >= target.CombatStats.MaxHealth) return false;
        return !(Has(targeting, TargetingBehaviors.GroundOnly) && target.IsFlying)
            && !(Has(targeting, TargetingBehaviors.CharacterOnly) && target.Type != CombatantType.Character);
    }

    /// <summary>
    /// Pass true for checkAllLineOfSight to judge a new candidate and false to recheck a held
    /// target, which is judged more leniently.
    /// </summary>
    public static bool CombatantIsValidTarget(
        Combatant combatant, Combatant target, TargetingBehaviors targeting, AbilityTuningData tuning, bool checkAllLineOfSight)
    {
        if (!CombatantIsValidTargetNoLoSCheck(combatant, target, targeting, tuning)) return false;
        var isStationary = combatant.Type == CombatantType.Stationary;
        if (!isStationary && !checkAllLineOfSight && (target.IsObjective || target.IsObstacle)) return true;

        // IgnoreLoS in the targeting isn't enough by itself: an awareness override, or an ability
        // that needs sight together with MustBeInAbilityRange, brings the sight test back.
        var mustSee = !Has(targeting, TargetingBehaviors.IgnoreLoS)
            || combatant.CombatStats.Status.StatusAmount(BodyStatus.AwarenessOverride) != 0
            || (!tuning.HasOption(AbilityOptions.IgnoreLoS) && Has(targeting, TargetingBehaviors.MustBeInAbilityRange));
        if (mustSee && (checkAllLineOfSight || combatant.TargetType != TargetType.Assist) && !InLineOfSight(combatant, target, targeting))
            return false;
        // Stationary combatants can't go after a target, so theirs must always be in range. The
        // range is that of the current ability, not of the tuning passed in.
        return (!isStationary && !RequireInRange(combatant, target, targeting))
            || InAbilityRange(combatant, target, combatant.CurrentAbility.TuningData);
    }

    /// <summary>Whether a target counts only within range, because it is on another floor or runs away.</summary>
    static bool RequireInRange(Combatant combatant, Combatant target, TargetingBehaviors targeting) =>
        (!Has(targeting, TargetingBehaviors.IgnoreLoS) && combatant.Position.y != target.Position.y)
        || target.BehaviorStatus == BehaviorStatus.Feared;

    /// <summary>Whether the combatant can see the target. From a stairwell raiders also see the rooms next to it.</summary>
    static bool CombatantIsValidRange(Combatant combatant, Combatant target, TargetingBehaviors targeting, AbilityTuningData tuning)
    {
        if (target.IsObstacle && target.TeamId != combatant.TeamId && !Has(targeting, TargetingBehaviors.AllowTargetObstacles))
            return false;
        if (Has(targeting, TargetingBehaviors.MustBeInAbilityRange) || combatant.Type != CombatantType.Character)
            return InAbilityRange(combatant, target, tuning);

        var position = combatant.Position;
        var point = target.GetClosestPoint(position);
        // Only the horizontal distance counts here; floors are dealt with by the validity test.
        // With a minimum of 2 and an awareness of 8, gaps from 2 to 8 nodes pass.
        var distance = Math.Abs(position.x - point.x);
        if (distance >= combatant.BasicMinRange * AStarInterface.NodeDistance
            && distance <= combatant.CombatStats.Awareness * AStarInterface.NodeDistance) return true;

        if (combatant.TeamId != Constants.AttackerTeamID || target.Type != CombatantType.Stationary) return false;
        if (target.OwningBuildItem is not { } item || point.y != position.y) return false;
        var cell = Grid.Instance.Cell(GridSpaceConvertor.FromWorldSpace(position));
        // The item must start in the next cell to the right or end in the next one to the left:
        // from column 5, an item 3 wide fits at x = 6 or at x = 2, where it fills columns 2 to 4.
        return cell.HasProperty(GridCell.PropertiesMasks.Stairwell)
            && (item.GridPos.x == cell.Pos.x + 1 || item.GridPos.x == cell.Pos.x - item.GridSize.x);
    }

    public static Combatant? GetObjectiveTarget(Combatant combatant) => Accessors.Sim!.TargetingManager.GetObjective(combatant);

    /// <summary>
    /// True if at least one bit is shared, so a combined value asks for any of its flags and not
    /// for all.
    /// </summary>
    static bool Has(TargetingBehaviors targeting, TargetingBehaviors behavior) => (targeting & behavior) != 0;
}
