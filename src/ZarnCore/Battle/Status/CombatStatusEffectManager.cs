/*
 * Creates, delivers and recycles status effects. Init makes one shared behaviour object per
 * StatusBehaviorID, while the state of a single effect lives in pooled StatusEffect and
 * StatusEffectData objects. The Create methods fill a data record and hand it to CombatEvents;
 * AttachStatusEffect joins a record to its behaviour and a combatant. Records for combatants that
 * do not exist yet wait in a list until the creation event. Whoever holds a record must pass it on
 * or release it, or IsWhole stays false.
 */
using TolmCommon.Core;

namespace ZarnCore;

/// <summary>The behaviours of all kinds of effects, and the pools of effects and their data.</summary>
public sealed class CombatStatusEffectManager
{
    const int Effects = 160;
    const int Patrols = 105;
    /// <summary>
    /// Larger than both effect pools together (160 + 105 = 265), as records are also held without
    /// an effect, by pending entries and by poison waiting for a basic attack.
    /// </summary>
    const int DataRecords = 305;

    readonly Pool<StatusEffect> pool = new(Effects);
    /// <summary>
    /// A separate pool keeps guard patrols from using up the effects of all other kinds. Taking and
    /// releasing must choose the pool by the same test.
    /// </summary>
    readonly Pool<StatusEffect> patrolPool = new(Patrols);
    readonly Pool<StatusEffectData> dataPool = new(DataRecords);
    /// <summary>
    /// Indexed by the numeric value of the id, so the enum values must run from 0 without gaps. The
    /// slot of None stays null.
    /// </summary>
    readonly IStatusBehavior[] statusBehaviorDictionary = new IStatusBehavior[Enum.GetValues<StatusBehaviorID>().Length];
    readonly List<(int TargetId, StatusEffectData Data)> pendingCharacterEffects = new(Effects);
    string? loggedErrorNewStatusEffect = "Unable to create new status effect.";
    string? loggedErrorNewStatusEffectData = "Unable to create new status effect data.";

    /// <summary>Whether all effects were returned to their pools.</summary>
    public bool IsWhole => pool.IsWhole && patrolPool.IsWhole && dataPool.IsWhole;

    public void Init(SimBase sim)
    {
        foreach (var id in Enum.GetValues<StatusBehaviorID>())
        {
            if (id == StatusBehaviorID.None) continue;
            // The class is found by the name of the enum member, so a new member without a class
            // of the same name makes Init throw.
            var type = ProgramTypes.Find($"ZarnCore.StatusEffects.{id}")
                ?? throw new InvalidOperationException($"There is no class for the status effect {id}");
            // Needs a constructor without parameters.
            var behavior = (IStatusBehavior)Activator.CreateInstance(type)!;
            // Kinds without a row in the table get -1.
            behavior.Init(Tables.Statuses.Find(id)?.Index ?? -1);
            statusBehaviorDictionary[(int)id] = behavior;
        }
        CombatEventsCombatantCreated.AddListener(sim, CombatantCreated);
    }

    public void Deinit()
    {
        foreach (var (_, data) in pendingCharacterEffects) ReleaseObject(data);
        pendingCharacterEffects.Clear();
        // Skips the empty slot of None. The other slots are filled by Init, which must have run
        // before.
        foreach (var behavior in statusBehaviorDictionary.AsSpan(1)) behavior.Deinit();
    }

    public IStatusBehavior BehaviorById(StatusBehaviorID id) => statusBehaviorDictionary[(int)id];

    /// <summary>
    /// Returns null when the pool is exhausted, which is logged the first time only; the caller
    /// then has to do without the effect.
    /// </summary>
    public StatusEffectData? NewDataObject()
    {
        var data = dataPool.GetObject();
        if (data is null) LogOnce(ref loggedErrorNewStatusEffectData);
        return data;
    }

    public void ReleaseObject(StatusEffectData data)
    {
        data.Clear();
        dataPool.ReleaseObject(data);
    }

    public void ReleaseObject(StatusEffect effect)
    {
        // Read before Deinit, which hands back the effect's data, because the choice of pool
        // depends on it.
        var isPatrol = effect.BehaviorId == StatusBehaviorID.GuardPatrol;
        ReleaseObject(effect.Deinit());
        (isPatrol ? patrolPool : pool).ReleaseObject(effect);
    }

    public void CreateStatusEffect(int creatorId, int teamId, Combatant target, AbilityTuningData tuning)
    {
        // Activity is checked first, so no record is taken from the pool for an inactive target.
        if (!target.IsActive || NewDataObject() is not { } data) return;
        data.StatusType = (StatusBehaviorID)tuning.SpawnID;
        data.CreatorId = creatorId;
        data.CreatorTeamId = teamId;
        data.InitialDuration = data.RemainingDuration = tuning.SpawnTimeLimit;
        data.AbilityIndex = tuning.Rules.Index;
        data.UserData = tuning.SpawnTuning1;
        data.UserData2 = tuning.SpawnTuning2;
        data.UserData3 = tuning.SpawnTuning3;
        data.FromStance = tuning.BehaviorType == AbilityBehaviorID.SetStance;
        CombatEvents.CreateStatusEffect(target, data);
    }

    /// <summary>Creates a copy of an existing effect.</summary>
    public void CreateStatusEffect(Combatant target, StatusEffectData referenceData)
    {
        // The caller keeps the reference data; only the copy is handed on.
        if (CopyOf(referenceData) is { } data) CombatEvents.CreateStatusEffect(target, data);
    }

    /// <summary>Creates an effect that isn't caused by an ability.</summary>
    public void CreateSimpleStatusEffect(int creatorId, Combatant target, StatusBehaviorID type, int duration, int userData)
    {
        if (!target.IsActive || NewDataObject() is not { } data) return;
        data.StatusType = type;
        data.CreatorId = creatorId;
        // No team is given, and AbilityIndex is left as the pooled record has it.
        data.CreatorTeamId = -1;
        data.InitialDuration = data.RemainingDuration = duration;
        data.UserData = userData;
        CombatEvents.CreateStatusEffect(target, data);
    }

    /// <summary>Keeps the data for a combatant that doesn't exist yet.</summary>
    public void CreatePendingStatusEffect(int targetId, StatusEffectData data) => pendingCharacterEffects.Add((targetId, data));

    public void CreateNewPendingStatusEffect(int targetId, StatusEffectData data)
    {
        // Queues a copy, so the caller still owns its data, whereas CreatePendingStatusEffect
        // takes over the record it is given.
        if (CopyOf(data) is { } copy) CreatePendingStatusEffect(targetId, copy);
    }

    /// <summary>The combatant that these effects were meant for won't be created.</summary>
    public void ForgetPendingStatusEffects(int targetId)
    {
        while (TakePending(targetId) is { } data) ReleaseObject(data);
    }

    /// <summary>Adds the effect to the combatant, or refreshes the one of the same kind and creator. Returns only new effects.</summary>
    public StatusEffect? AttachStatusEffect(Combatant combatant, StatusEffectData data)
    {
        var behavior = BehaviorById(data.StatusType);
        var stats = combatant.CombatStats;
        // For behaviours that allow several effects the condition fails at once, and no existing
        // effect is looked for.
        for (var i = 0; i < stats.NumberOfStatusEffects && !behavior.AllowMultiple; i++)
        {
            var current = stats.EffectFromIndex(i);
            // The same kind from another creator doesn't match, so the effects of two creators
            // exist side by side.
            if (current.BehaviorId != behavior.Id || current.CreatorId != data.CreatorId) continue;
            behavior.Refresh(current, combatant, data);
            CombatEventsStatusEffectRefreshed.SendMessage(
                combatant, current.BehaviorIndex, data.AbilityIndex, data.RemainingDuration, data.CreatorId);
            // This method owns the record it receives. It goes back to the pool after a refresh,
            // but only once Refresh and the event have read it, or when no effect is free;
            // otherwise the new effect keeps it.
            ReleaseObject(data);
            return null;
        }
        if ((behavior.Id == StatusBehaviorID.GuardPatrol ? patrolPool : pool).GetObject() is not { } effect)
        {
            LogOnce(ref loggedErrorNewStatusEffect);
            ReleaseObject(data);
            return null;
        }
        // Has to precede attaching, where the stats already ask the effect whether it is
        // behavioural.
        effect.Init(behavior, data);
        stats.AttachStatusEffect(combatant, effect);
        return effect;
    }

    void CombatantCreated(Combatant combatant)
    {
        while (TakePending(combatant.Id) is { } data) CombatEvents.CreateStatusEffect(combatant, data);
    }

    /// <summary>The oldest data that is kept for this combatant.</summary>
    StatusEffectData? TakePending(int targetId)
    {
        for (var i = 0; i < pendingCharacterEffects.Count; i++)
        {
            var (target, data) = pendingCharacterEffects[i];
            if (target != targetId) continue;
            // Keeps the order of the remaining entries, so effects are delivered in the order in
            // which they were queued. The entry is gone before its data is used, so it can't be
            // delivered twice.
            pendingCharacterEffects.RemoveAt(i);
            return data;
        }
        return null;
    }

    StatusEffectData? CopyOf(StatusEffectData data)
    {
        var copy = NewDataObject();
        if (copy is not null) data.Copy(copy);
        return copy;
    }

    static void LogOnce(ref string? error)
    {
        // Clearing the caller's field silences later failures of the same kind.
        if (error is not null) Log.Error(error);
        error = null;
    }
}
