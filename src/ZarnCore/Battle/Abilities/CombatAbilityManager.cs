/*
 * Creates the abilities of a battle and finds them again by a key made of table row and level.
 * Init subscribes to the events and creates what the dependency builder already lists; later keys
 * arrive through DependenciesAdded. Both ways lead to CreateAbility, and abilities with the same
 * behaviour type share one behaviour object. Looking up an ability creates nothing and gives null
 * for an unknown key. The events for created and removed combatants drive the persistent abilities
 * and the death listeners.
 */
using TolmCommon.Core;

namespace ZarnCore;

public delegate void DeathCallback(Combatant caster, AbilityTuningData tuning, Combatant dead);

/// <summary>
/// The abilities of a battle. They are made before it begins, from the list of what is needed. Also applies permanent abilities to new
/// combatants, and informs abilities that wait for a death.
/// </summary>
public sealed class CombatAbilityManager
{
    /// <summary>
    /// A key holds the row's index above the lowest 16 bits and the level in them.
    /// </summary>
    const int KeyShift = 16;
    const int KeyMask = 0xFFFF;

    readonly Dictionary<AbilityBehaviorID, ICombatAbilityBehavior> abilityBehaviorDictionary = [];
    readonly Dictionary<int, CombatAbility> abilityDictionary = [];
    /// <summary>
    /// By the id of the combatant that carries the ability.
    /// </summary>
    readonly Dictionary<int, Combatant> persistentAbilities = [];
    readonly Dictionary<int, DeathListener> deathListeners = [];
    readonly SpawnTracking spawnTracking = new();
    int idGenerator;

    /// <summary>
    /// Index 3 and level 5 give 3 * 65536 + 5 = 196613. The level must lie between 0 and 65535, or
    /// it would change the index.
    /// </summary>
    public static int AbilityKey(AbilityRow ability, int level) => ability.Index << KeyShift | level;
    /// <summary>
    /// Gives null if the index is outside the table.
    /// </summary>
    public static AbilityRow? AbilityFromKey(int key) => Tables.Abilities.Rows.ElementAtOrDefault(key >> KeyShift);
    public static int AbilityLevelFromKey(int key) => key & KeyMask;

    public void Init(SimBase sim)
    {
        spawnTracking.Init(sim);
        CombatEventsCombatantCreated.AddListener(sim, CombatantCreated);
        CombatEventsCombatantRemoved.AddListener(sim, CombatantRemoved);
        if (CombatDependencyBuilder.Instance is { } dependencies)
            for (var i = 0; i < dependencies.AbilityCount; i++) CreateAbility(dependencies.AbilityKey(i));
        CombatDependenciesAddedEvent.AddListener(sim, DependenciesAdded);
    }

    public void Deinit() => deathListeners.Clear();

    /// <summary>The next id of an ability's execution, beginning with 1.</summary>
    public int NewId() => ++idGenerator;

    public bool CreateAbility(int key)
    {
        // A key may be announced repeatedly; only the first time creates something.
        if (abilityDictionary.ContainsKey(key)) return false;
        // The key must belong to an existing row, because the row is read without a test.
        var ability = AbilityFromKey(key)!;
        abilityDictionary.Add(key, new(GetOrCreateBehavior(ability.BehaviorType), ability, AbilityLevelFromKey(key)));
        return true;
    }

    public CombatAbility? GetAbility(AbilityRow ability, int level) => GetAbilityByKey(AbilityKey(ability, level));
    public CombatAbility? GetAbilityByKey(int key) => abilityDictionary.GetValueOrDefault(key);
    public ICombatAbilityBehavior? GetAbilityBehaviorByID(AbilityBehaviorID id) => abilityBehaviorDictionary.GetValueOrDefault(id);

    /// <summary>How many more the ability may spawn.</summary>
    public int GetSpawnLimit(Combatant combatant, AbilityTuningData tuning) => spawnTracking.GetSpawnLimit(combatant, tuning);

    /// <summary>Called when an ordered spawn can't be created.</summary>
    public void ForgetSpawn(in CombatantInfo info) => spawnTracking.Forget(info.OwnerId, info.Rules.Index, info.Type, info.Id);

    /// <summary>Calls back at every death except the caster's own, until the caster is removed. Each caster has one listener.</summary>
    public void AddDeathListener(Combatant caster, AbilityTuningData tuning, DeathCallback onDeath) =>
        deathListeners[caster.Id] = new(caster, tuning, onDeath);

    public void RemoveDeathLister(Combatant caster) => deathListeners.Remove(caster.Id);

    ICombatAbilityBehavior GetOrCreateBehavior(AbilityBehaviorID id)
    {
        if (abilityBehaviorDictionary.TryGetValue(id, out var known)) return known;
        // The class is found by the name of the enum value: Channeled needs
        // ZarnCore.Abilities.Channeled. A new id therefore needs a class of the same name with a
        // parameterless constructor.
        var type = ProgramTypes.Find($"ZarnCore.Abilities.{id}")
            ?? throw new InvalidOperationException($"There is no class for the ability {id}");
        return abilityBehaviorDictionary[id] = (ICombatAbilityBehavior)Activator.CreateInstance(type)!;
    }

    void DependenciesAdded(IReadOnlyList<int> keys, CombatDependencyType type, CombatDependencySource source)
    {
        if (type != CombatDependencyType.Ability) return;
        foreach (var key in keys) CreateAbility(key);
    }

    void CombatantCreated(Combatant combatant)
    {
        // A persistent object is only registered. It returns before the loop, so it is hit neither
        // by itself nor by the others here.
        if (combatant.Rules is ObjectRow { IsPersistent: true })
        {
            persistentAbilities.Add(combatant.Id, combatant);
            return;
        }
        if (!combatant.IsTargetable) return;
        foreach (var caster in persistentAbilities.Values)
        {
            var tuning = caster.CurrentAbility.TuningData;
            // The newcomer is hit at once by each active persistent ability that reaches it at
            // this moment.
            if (caster.IsActive && CombatantAI.InAbilityRange(caster, combatant, tuning))
                CombatResolution.ResolveCombatHit(caster, combatant, tuning);
        }
    }

    void CombatantRemoved(Combatant combatant)
    {
        persistentAbilities.Remove(combatant.Id);
        if (deathListeners.Count == 0) return;
        // Must come before the loop, so that a caster isn't told of its own death.
        RemoveDeathLister(combatant);
        // A callback must not add a listener for a new caster, as that would change the dictionary
        // during the enumeration and make it throw.
        foreach (var listener in deathListeners.Values) listener.OnDeath(listener.Caster, listener.Tuning, combatant);
    }

    sealed record DeathListener(Combatant Caster, AbilityTuningData Tuning, DeathCallback OnDeath);
}
