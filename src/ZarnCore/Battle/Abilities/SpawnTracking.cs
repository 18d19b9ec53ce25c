/*
 * Keeps the ids of spawns for each owner, grouped by table row and combatant type. An id is added
 * when the spawn is ordered and taken out when the combatant is removed or the order is forgotten.
 * GetSpawnLimit compares the size of such a group with the limit in the tuning.
 */
namespace ZarnCore;

/// <summary>Counts the living spawns of each spawner, including those that are ordered but not created yet.</summary>
sealed class SpawnTracking
{
    /// <summary>
    /// Replaces the row's index where all rows are counted as one.
    /// </summary>
    const int AnyRow = -1;

    readonly Dictionary<int, Spawner> trackedSpawners = [];

    public void Init(SimBase sim)
    {
        CombatEventsCombatantSpawnPending.AddListener(sim, CombatantSpawnPending);
        CombatEventsCombatantRemoved.AddListener(sim, CombatantRemoved);
    }

    public int GetSpawnLimit(Combatant combatant, AbilityTuningData tuning)
    {
        var perUse = Math.Max(1, tuning.SpawnTuning2);
        var alive = tuning.SpawnTuning1;
        // Without a limit for living spawns, only the number for each use counts.
        if (alive < 1) return perUse;
        // What a projectile spawns is counted for its owner.
        var spawnerId = combatant.Type == CombatantType.Projectile ? combatant.OwnerId : combatant.Id;
        var row = tuning.BehaviorType == AbilityBehaviorID.RandomTroopSpawn ? AnyRow : tuning.Spawn?.Index ?? AnyRow;
        var type = tuning.SpawningType == AbilitySpawnType.Character ? CombatantType.Character : CombatantType.Stationary;
        // With 5 allowed, 4 alive and 3 for each use the result is 1; with 5 or more alive it is
        // 0.
        return Math.Clamp(alive - NumberOfTrackedSpawns(spawnerId, row, type), 0, perUse);
    }

    public int NumberOfTrackedSpawns(int spawnerId, int row, CombatantType type) =>
        trackedSpawners.TryGetValue(spawnerId, out var spawner) && spawner.Spawns.TryGetValue((spawner.Row(row), type), out var ids)
            ? ids.Count
            : 0;

    void CombatantSpawnPending(int ownerId, int row, CombatantType type, int id, bool random)
    {
        if (ownerId == 0 || type is CombatantType.Projectile or CombatantType.Spell) return;
        // The first order decides whether the spawner counts as random, and this holds until the
        // spawner is removed.
        if (!trackedSpawners.TryGetValue(ownerId, out var spawner)) trackedSpawners[ownerId] = spawner = new(random);
        var kind = (spawner.Row(row), type);
        if (!spawner.Spawns.TryGetValue(kind, out var ids)) spawner.Spawns[kind] = ids = [];
        ids.Add(id);
    }

    void CombatantRemoved(Combatant combatant)
    {
        if (combatant.Type is CombatantType.Projectile or CombatantType.Spell) return;
        // The spawner's groups go with it. When its spawns are removed later, Forget finds no
        // entry and does nothing.
        trackedSpawners.Remove(combatant.Id);
        Forget(combatant.OwnerId, combatant.Rules.Index, combatant.Type, combatant.Id);
    }

    public void Forget(int ownerId, int row, CombatantType type, int id)
    {
        if (trackedSpawners.TryGetValue(ownerId, out var spawner) && spawner.Spawns.TryGetValue((spawner.Row(row), type), out var ids))
            ids.Remove(id);
    }

    /// <summary>For a spawner with random spawns, all of them are counted together.</summary>
    sealed class Spawner(bool spawnsAreRandom)
    {
        public Dictionary<(int Row, CombatantType Type), HashSet<int>> Spawns { get; } = [];
        public int Row(int row) => spawnsAreRandom ? AnyRow : row;
    }
}
