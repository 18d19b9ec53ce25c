/*
 * Turns the spawn data of an ability into orders for new combatants. The public methods check the
 * spawning type, gather the common data in a SpawnInfo and an OwnerInfo, and call SpawnSingle once
 * for each spawn up to the limit. That spreads the location, finds a node, takes an id, prepares
 * status effects for this id and hands the order to the simulation. The node is marked at once if
 * the spawn takes up room, so the spawns of a series depend on the order in which they are made.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>
/// Gives the target position of a spawned object. Characters don't use it; they get the position of
/// their own node.
/// </summary>
public delegate Int3 StartingTargetPosition(Combatant caster, Int3 location, AbilityTuningData tuning);

/// <summary>Creates what abilities spawn. New combatants are ordered at once and created at the end of the turn.</summary>
public static partial class CombatResolution
{
    /// <summary>
    /// Squared distances below this mean that location and source are the same place.
    /// </summary>
    const int NoDistance = 1;

    /// <summary>
    /// Passed by value to SpawnAll, so counting up LimitIndex there doesn't change the caller's
    /// copy.
    /// </summary>
    struct SpawnInfo
    {
        /// <summary>
        /// May be null until SpawnAll has checked it; SpawnSingle relies on it being set.
        /// </summary>
        public ICombatantRow? Spawn;
        public int LimitIndex, SpawnLimit, TargetID, SpawnLevel, SpawnDisplayLevel;
        /// <summary>
        /// SpawnLocation is where the spawn is wanted. SourceLocation is where it comes from, and
        /// its distance to the wanted place limits the search for a node.
        /// </summary>
        public Int3 SpawnLocation, SourceLocation;
    }

    /// <summary>
    /// What all spawns of one call have in common, so it is determined once before the loop.
    /// </summary>
    readonly record struct OwnerInfo(int Id, IBuildItem? BuildItem, bool OccupiesLocation, StartingTargetPosition? Aim);

    static SimBase Sim => Accessors.Sim!;

    public static void ResolveSpawning(Combatant caster, AbilityTuningData tuning, Int3 targetLocation, StartingTargetPosition? aim) =>
        ResolveSpawning(caster, tuning, targetLocation, tuning.Spawn, aim);

    public static void ResolveSpawning(
        Combatant caster, AbilityTuningData tuning, Int3 targetLocation, ICombatantRow? spawn, StartingTargetPosition? aim)
    {
        if (tuning.SpawningType is not (AbilitySpawnType.Stationary or AbilitySpawnType.Character)) return;
        var info = GetSpawnInfo(caster, tuning, targetLocation);
        info.Spawn = spawn;
        SpawnAll(caster, tuning, info, aim);
    }

    /// <summary>Creates what a shot or hit spawns at its target.</summary>
    public static void ResolveSpawningAtTarget(
        Combatant caster, AbilityTuningData tuning, Int3 sourceLocation, Int3 targetLocation, int targetId)
    {
        if (tuning.SpawningType is not (AbilitySpawnType.Stationary or AbilitySpawnType.Character)) return;
        var info = GetSpawnInfo(caster, tuning, targetLocation);
        info.Spawn = tuning.Spawn;
        // The search for a node is measured from where the shot or hit came from, not from the
        // caster's position.
        info.SourceLocation = sourceLocation;
        info.TargetID = targetId;
        SpawnAll(caster, tuning, info, null);
    }

    /// <summary>Creates random troops, chosen from all characters of this battle, with one random number for each.</summary>
    public static void ResolveRandomSpawning(Combatant caster, AbilityTuningData tuning, Int3 targetLocation, StartingTargetPosition? aim)
    {
        // Without any characters nothing is spawned, so a random number is never drawn from an
        // empty range.
        if (tuning.SpawningType != AbilitySpawnType.Character || CombatDependencyBuilder.Instance is not { CharacterCount: > 0 } troops)
            return;
        var info = GetSpawnInfo(caster, tuning, targetLocation);
        var rarity = CombatUtilities.RarityFromCombatant(caster);
        // Without an object row the owner info says that the place is occupied, so each random
        // troop reserves its node.
        var owner = GetSpawnedOwnerInfo(caster, tuning, null, aim);
        for (info.LimitIndex = 0; info.LimitIndex < info.SpawnLimit; info.LimitIndex++)
        {
            // Must come from the simulation's own random numbers, or the same start and inputs
            // would no longer lead to the same result.
            info.Spawn = troops.Character(Accessors.Sim!.Random.Next(0, troops.CharacterCount));
            var troopRarity = CombatDependencyBuilder.CardRarityFor(info.Spawn.Id, CardType.Hero);
            // Replaces the level from GetSpawnInfo, because the rarity can differ from troop to
            // troop.
            info.SpawnLevel = CombatUtilities.LevelConversion(tuning.Level + tuning.SpawnTuning3, rarity, troopRarity);
            SpawnSingle(caster, tuning, info, owner);
        }
    }

    /// <summary>Limits the lifetime of the combatant that will get this id.</summary>
    public static void AddTimeLimitStatusEffect(Combatant creator, int targetId, int timeLimit)
    {
        // If no data object is available, the combatant is still created, but without a time
        // limit.
        if (Sim.StatusEffectManager.NewDataObject() is not { } data) return;
        data.StatusType = StatusBehaviorID.Temporary;
        data.CreatorId = creator.Id;
        data.CreatorTeamId = creator.TeamId;
        data.InitialDuration = data.RemainingDuration = timeLimit;
        Sim.StatusEffectManager.CreatePendingStatusEffect(targetId, data);
    }

    static void SpawnAll(Combatant caster, AbilityTuningData tuning, SpawnInfo info, StartingTargetPosition? aim)
    {
        if (info.Spawn is null) return;
        var owner = GetSpawnedOwnerInfo(caster, tuning, info.Spawn as ObjectRow, aim);
        for (info.LimitIndex = 0; info.LimitIndex < info.SpawnLimit; info.LimitIndex++) SpawnSingle(caster, tuning, info, owner);
    }

    /// <summary>
    /// SpawnTuning3 is added to the ability's level here: level 5 with -1 spawns at level 4.
    /// </summary>
    static SpawnInfo GetSpawnInfo(Combatant caster, AbilityTuningData tuning, Int3 targetLocation) => new()
    {
        SpawnLimit = Sim.AbilityManager.GetSpawnLimit(caster, tuning),
        SpawnLocation = targetLocation,
        SourceLocation = caster.Position,
        SpawnLevel = tuning.Level + tuning.SpawnTuning3,
        SpawnDisplayLevel = caster.DisplayLevel,
    };

    /// <summary>
    /// A heart that was spawned by another one has the same owner as that one. The owner of a pet can also own what the pet's creator
    /// spawns.
    /// </summary>
    static OwnerInfo GetSpawnedOwnerInfo(Combatant caster, AbilityTuningData tuning, ObjectRow? thing, StartingTargetPosition? aim)
    {
        // The heart rule comes first and wins over UsePetAsOwner. If that option is set but no
        // teammate with an owner is found, the owner id is 0.
        var id = thing is { IsHeart: true } && caster.Type == CombatantType.Stationary ? caster.OwnerId
            : tuning.HasOption(AbilityOptions.UsePetAsOwner) ? CombatUtilities.TeammateWithOwner(caster)?.Id ?? 0
            : caster.Id;
        // Characters have no object row and therefore occupy their node; objects do so only if
        // their row says TakesPlace.
        return new(id, caster.OwningBuildItem, thing is null or { TakesPlace: true }, aim);
    }

    static void SpawnSingle(Combatant caster, AbilityTuningData tuning, in SpawnInfo info, in OwnerInfo owner)
    {
        var isCharacter = info.Spawn is CharacterRow;
        var flying = info.Spawn is CharacterRow { IsFlying: true };
        var location = GetSpawnSpreadLocation(info.SpawnLocation, info.LimitIndex, info.SpawnLimit, tuning);
        var node = SpawnNode(location, info.SourceLocation, flying, owner.OccupiesLocation, tuning);
        // The id is taken before the combatant exists, so that status effects can be prepared for
        // it. This happens while the order is being filled in, thus before the order is announced.
        var newId = Sim.CombatantFactory.NewId();
        Sim.AddToPendingCreation(new()
        {
            Id = newId,
            Level = info.SpawnLevel,
            DisplayLevel = info.SpawnDisplayLevel,
            OwnerId = owner.Id,
            OwningBuildItem = owner.BuildItem,
            TeamId = SetupPendingStatusEffects(newId, caster, tuning),
            Rules = info.Spawn!,
            Node = node,
            NodeAlreadyOccupied = true,
            SpawnedFromSpell = caster.Type == CombatantType.Spell,
            SpawnedFromBoss = caster.IsBoss || caster.FromBoss,
            IsPet = tuning.HasOption(AbilityOptions.SummonAsPet),
            TargetPosition = isCharacter || owner.Aim is null ? node.Position : owner.Aim(caster, caster.AbilityLocation, tuning),
            TargetId = info.TargetID,
        }, tuning.BehaviorType == AbilityBehaviorID.RandomTroopSpawn);

        // The place is reserved from now on, so that the next spawn looks for another one.
        if (!owner.OccupiesLocation) return;
        if (info.Spawn is ObjectRow thing)
            AStarInterface.SetObstaclePenalty(node, true, StationaryCombatant.GetPenaltyType(thing.ObstacleType), false);
        else AStarInterface.SetCharacterPenalty(node, true, flying);
    }

    static GraphNode SpawnNode(Int3 location, Int3 source, bool flying, bool occupies, AbilityTuningData tuning)
    {
        var distance = AStarInterface.SquareDistance(location, source);
        // A distance of 0 would leave no room to search, so the limit is lifted instead.
        if (distance < NoDistance) distance = int.MaxValue;
        var needsPlace = occupies
            || (!tuning.HasOption(AbilityOptions.AllowSpawnOnObstacle)
                && AStarInterface.GetClosestNonObstacleNodeWithin(location, source, distance, out _));
        if (!needsPlace) return AStarInterface.GetClosestNavigableNode(location)!;
        // Falls back step by step: a free node within the distance, then the closest free node
        // anywhere, then the closest navigable one even if it is occupied.
        return AStarInterface.GetClosestUnoccupiedNodeWithin(location, source, distance, flying, out var free) ? free!
            : AStarInterface.GetClosestUnoccipiedNode(location, flying) ?? AStarInterface.GetClosestNavigableNode(location)!;
    }

    /// <summary>Several spawns are placed in a row around the location, right and left alternately.</summary>
    static Int3 GetSpawnSpreadLocation(Int3 location, int index, int limit, AbilityTuningData tuning)
    {
        if (limit <= 1 || !tuning.HasOption(AbilityOptions.SpreadSpawnsAlongAoE)) return location;
        // With an odd number the first stays in the middle. The index is lowered for the others,
        // which are then spread like an even number.
        if (limit % 2 == 1 && index-- == 0) return location;
        var step = tuning.AoERange / (limit / 2);
        // With a range of 4 and 4 spawns the step is 2, and the offsets are 2, -2, 4 and -4 nodes.
        // If there are too many for a whole step, they go from right to left node by node: a range
        // of 1 and 4 spawns give 1, 0, -1, and the one left over is put in the middle.
        var nodes = step > 0 ? (index % 2 == 0 ? 1 : -1) * (index / 2 + 1) * step
            : index > 2 * tuning.AoERange ? 0
            : tuning.AoERange - index;
        return new(location.x + nodes * AStarInterface.NodeDistance, location.y, location.z);
    }

    /// <summary>
    /// Prepares the status effects that the new combatant has from the beginning. Returns its team: spawns of a charmed combatant are
    /// charmed, too.
    /// </summary>
    static int SetupPendingStatusEffects(int newId, Combatant caster, AbilityTuningData tuning)
    {
        var manager = Sim.StatusEffectManager;
        var team = caster.TeamId;
        if (caster.CombatStats.EffectFromID(StatusBehaviorID.Charmed) is { } charm)
        {
            // The spawn is given the team opposite to the caster's current one, together with the
            // charm's data.
            team = team == Constants.AttackerTeamID ? Constants.DefenderTeamID : Constants.AttackerTeamID;
            manager.CreateNewPendingStatusEffect(newId, charm.Data);
        }
        if (tuning.SpawnTimeLimit > 0) AddTimeLimitStatusEffect(caster, newId, tuning.SpawnTimeLimit);
        if (tuning.HasOption(AbilityOptions.SpawnAsGuard)) AddPatrolStatus(caster, newId);
        if ((caster.IsBoss || caster.FromBoss) && tuning.SpawningType == AbilitySpawnType.Stationary) TransferDamageToBoss(caster, newId);
        return team;
    }

    static void AddPatrolStatus(Combatant creator, int targetId)
    {
        // Patrol data comes from the creator's room. Without a room the error is logged and the
        // spawn is created without a patrol.
        if (creator.OwningBuildItem is IRoom room)
            Sim.StatusEffectManager.CreateNewPendingStatusEffect(targetId, room.CreatePatrolData(creator));
        else Log.Error("Patrol trying to be set on null room object");
    }

    /// <summary>Damage to a boss's objects also hits the boss, as long as they exist.</summary>
    static void TransferDamageToBoss(Combatant caster, int targetId)
    {
        // The boss is checked first, so that no data object is fetched that wouldn't be used.
        if (Sim.TargetingManager.Boss is not { } boss || Sim.StatusEffectManager.NewDataObject() is not { } data) return;
        data.StatusType = StatusBehaviorID.DamageTransfer;
        // The creator is the boss and not the caster: RaidRehearsal reads this id to find the
        // protector when it restores a broken object.
        data.CreatorId = boss.Id;
        data.CreatorTeamId = caster.TeamId;
        data.UserData = 100;
        data.UserData2 = 1;
        data.InitialDuration = -1;
        Sim.StatusEffectManager.CreatePendingStatusEffect(targetId, data);
    }
}
