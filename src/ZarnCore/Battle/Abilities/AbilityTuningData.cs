/*
 * Holds the numbers of an ability for one level and decides whom it may hit. The constructor
 * copies the table row and lets Grow raise the values for the level, leaving the row itself
 * unchanged. The target checks come in layers: the static IsValidTarget compares the flags with
 * team, kind and movement; the overloads with a team add the target's state; the overloads with a
 * caster add the rules for self, creator, boss and repeated hits.
 */
namespace ZarnCore;

/// <summary>The values of an ability at one level. They are unpacked and increased for the level once, when the ability is made.</summary>
public sealed class AbilityTuningData
{
    /// <summary>
    /// The row with the values before growth; the properties below hold the grown ones.
    /// </summary>
    public AbilityRow Rules { get; }
    public int Level { get; }
    public AbilityBehaviorID BehaviorType { get; }
    public int BehaviorDirection { get; }

    /// <summary>The flight time of projectiles; other behaviours use it for other times.</summary>
    public int ProjectileTiming { get; }

    public int Range { get; }
    public int MinRange { get; }
    public int TriggerTime { get; }
    public int Duration { get; }
    public int Cooldown { get; }
    public AbilityOptions Options { get; }
    public DamageType DamageType { get; }
    public TargetValidations DamageValidation { get; }
    public TargetValidations StatusValidation { get; }
    public AbilitySpawnType SpawningType { get; }

    /// <summary>The id of the character, object, status effect or following ability, depending on type and behaviour.</summary>
    public int SpawnID { get; }

    /// <summary>The character or object that it spawns.</summary>
    public ICombatantRow? Spawn { get; }

    /// <summary>
    /// Null if the row names no projectile, which its id 0 expresses.
    /// </summary>
    public ProjectileRow? Projectile { get; }

    /// <summary>
    /// The values from here on can be set because Grow rewrites them after they were copied from
    /// the row.
    /// </summary>
    public int EnemyCharacterPower { get; set; }
    public int EnemyObjectPower { get; set; }
    public int AllyCharacterPower { get; set; }
    public int AllyObjectPower { get; set; }
    public int CreatorPower { get; set; }
    public int SelfPower { get; set; }
    public int TargetLimit { get; set; }
    public int AoERange { get; set; }
    public int AoEHeight { get; set; }
    public int SpawnTimeLimit { get; set; }
    public int SpawnTuning1 { get; set; }
    public int SpawnTuning2 { get; set; }
    public int SpawnTuning3 { get; set; }

    public AbilityTuningData(AbilityRow rules, int level)
    {
        Rules = rules;
        Level = level;
        BehaviorType = rules.BehaviorType;
        BehaviorDirection = rules.BehaviorDirection;
        ProjectileTiming = rules.ProjectileTiming;
        TargetLimit = rules.TargetLimit;
        AoEHeight = rules.AoEHeight;
        AoERange = rules.AoERange;
        Range = rules.Range;
        MinRange = rules.MinRange;
        TriggerTime = rules.TriggerTime;
        Cooldown = rules.Cooldown;
        Duration = rules.Duration;
        SpawnTimeLimit = rules.SpawnTimeLimit;
        SpawnTuning1 = rules.SpawnTuning1;
        SpawnTuning2 = rules.SpawnTuning2;
        SpawnTuning3 = rules.SpawnTuning3;
        SpawningType = rules.SpawningType;
        EnemyCharacterPower = rules.EnemyCharacterPower;
        EnemyObjectPower = rules.EnemyObjectPower;
        AllyCharacterPower = rules.AllyCharacterPower;
        AllyObjectPower = rules.AllyObjectPower;
        CreatorPower = rules.CreatorPower;
        SelfPower = rules.SelfPower;
        Options = rules.Options;
        DamageType = rules.DamageType;
        DamageValidation = rules.DamageValidation;
        StatusValidation = rules.StatusValidation;
        SpawnID = rules.SpawnId;
        Projectile = rules.ProjectileId == 0 ? null : Tables.Projectiles.Find(rules.ProjectileId);
        Spawn = rules.Summon;
        // Growth comes last because it works on the values copied above and also reads Options and
        // Level. Level 1 is the base, so its values stay as they are in the row.
        if (level >= 2) Grow(rules.PowerProgression, rules.SpawnProgression, rules.TargetProgression);
    }

    /// <summary>
    /// One common bit is enough for this and the next two checks; with several flags they mean "any
    /// of these", not "all of these".
    /// </summary>
    public bool HasOption(AbilityOptions any) => (Options & any) != 0;
    public bool CanDamage(TargetValidations any) => (DamageValidation & any) != 0;
    public bool CanApplyStatus(TargetValidations any) => (StatusValidation & any) != 0;

    /// <summary>The ability's effect on this target: positive numbers are damage, negative ones healing.</summary>
    public int GetPower(int casterTeam, Combatant target) => (target.Type, target.TeamId == casterTeam) switch
    {
        (CombatantType.Character, false) => EnemyCharacterPower,
        (CombatantType.Stationary, false) => EnemyObjectPower,
        (CombatantType.Character, true) => AllyCharacterPower,
        (CombatantType.Stationary, true) => AllyObjectPower,
        _ => 0,
    };

    /// <summary>
    /// DoNotTargetCharacters is applied here and not in the overload that takes a team, so the two
    /// can answer differently for the same target.
    /// </summary>
    public bool IsValidTarget(Combatant caster, Combatant target) =>
        !(target.Type == CombatantType.Character && HasOption(AbilityOptions.DoNotTargetCharacters))
        && (IsValidDamageTarget(caster, target) || IsValidStatusTarget(caster, target));

    /// <summary>
    /// Without a caster there is nothing to check for self, creator or earlier hits; just team,
    /// state and flags count.
    /// </summary>
    public bool IsValidTarget(int casterTeam, Combatant target) =>
        IsValidDamageTarget(casterTeam, target) || IsValidStatusTarget(casterTeam, target);

    public static bool IsValidTarget(int casterTeam, Combatant target, TargetValidations allowed)
    {
        bool Allows(TargetValidations any) => (allowed & any) != 0;
        // HeroOnly and OnlySpawnersAndGuards narrow the choice. A target that passes them still
        // needs the permitting bits below.
        if (Allows(TargetValidations.HeroOnly) && !target.IsHero) return false;
        if (Allows(TargetValidations.OnlySpawnersAndGuards) && !IsSpawnerOrGuard(target)) return false;
        var isCharacter = target.Type == CombatantType.Character;
        // Allies need a single permitting bit, the one for their kind. Flying allies are accepted
        // unless AllyGroundOnly is set.
        if (target.TeamId == casterTeam)
            return !(target.IsObstacle && Allows(TargetValidations.ExcludeAllyObstacles))
                && !(target.IsFlying && Allows(TargetValidations.AllyGroundOnly))
                && Allows(isCharacter ? TargetValidations.AllyCharacter : TargetValidations.AllyObject);
        // Enemies need two bits. With EnemyCharacter and EnemyGround set, a walking enemy
        // character is valid, a flying one fails for want of EnemyFlying, and an object on the
        // ground fails for want of EnemyObject.
        return !(target.IsObstacle && Allows(TargetValidations.ExcludeEnemyObstacles))
            && Allows(target.IsFlying ? TargetValidations.EnemyFlying : TargetValidations.EnemyGround)
            && Allows(isCharacter ? TargetValidations.EnemyCharacter : TargetValidations.EnemyObject);
    }

    /// <summary>
    /// Negative power is healing, so a target with NoHealing is refused if the ability would heal
    /// it; power 0 is still accepted.
    /// </summary>
    public bool IsValidDamageTarget(int casterTeam, Combatant? target) =>
        target is { IsActive: true, IsTargetable: true }
        && IsValidTarget(casterTeam, target, DamageValidation)
        && (!target.NoHealing || GetPower(casterTeam, target) >= 0);

    /// <summary>
    /// Status flags mean nothing unless the ability spawns a status effect.
    /// </summary>
    public bool IsValidStatusTarget(int casterTeam, Combatant? target) =>
        SpawningType == AbilitySpawnType.StatusEffect
        && target is { IsActive: true, IsTargetable: true }
        && IsValidTarget(casterTeam, target, StatusValidation);

    /// <summary>
    /// A definite answer for self or creator wins; null passes the question on to the boss
    /// exception and the team rules. The target can't be null at WasHitBefore, because the check
    /// before it has already refused null.
    /// </summary>
    public bool IsValidDamageTarget(Combatant caster, Combatant? target) =>
        IsValidAsSelfOrCreator(caster, target, DamageValidation)
        ?? (IsBossTransferringDamageToSelf(caster, target)
            || (IsValidDamageTarget(caster.TeamId, target) && !WasHitBefore(caster, target!)));

    public bool IsValidStatusTarget(Combatant caster, Combatant? target) =>
        IsValidAsSelfOrCreator(caster, target, StatusValidation)
        ?? (IsValidStatusTarget(caster.TeamId, target) && !WasHitBefore(caster, target!));

    /// <summary>A boss can take over the damage of others, although he is on their side.</summary>
    public static bool IsBossTransferringDamageToSelf(Combatant caster, Combatant? target) =>
        target is { IsBoss: true } && caster.Type == CombatantType.Projectile && caster.TeamId == target.TeamId
        && caster.Rules.Id == Constants.TransferProjectileID;

    /// <summary>
    /// Projectiles behave as if HitOnce were set; other casters need the option. The ids of earlier
    /// targets are looked up in the caster's tracking data.
    /// </summary>
    bool WasHitBefore(Combatant caster, Combatant target) =>
        (caster.Type == CombatantType.Projectile || HasOption(AbilityOptions.HitOnce)) && caster.AbilityTrackingData.Contains(target.Id);

    static bool? IsValidAsSelfOrCreator(Combatant caster, Combatant? target, TargetValidations allowed)
    {
        const TargetValidations CreatorToo = TargetValidations.Creator | TargetValidations.CreatorAsTarget;
        // For the caster itself this one bit settles the matter, yes or no, and the team rules are
        // not asked.
        if (target == caster) return (allowed & TargetValidations.SelfAsAlly) != 0;
        // Both creator bits must be set. If they aren't, the result is null rather than false, so
        // the creator can still be valid as an ordinary ally.
        return (allowed & CreatorToo) == CreatorToo && target is not null && target.Id == caster.OwnerId ? true : null;
    }

    /// <summary>
    /// A character counts if it has the guard status, an object if its current ability spawns
    /// characters. Other types pass.
    /// </summary>
    static bool IsSpawnerOrGuard(Combatant target) => target.Type switch
    {
        CombatantType.Character => target.CombatStats.HasStatus(StatusBehaviorID.GuardPatrol),
        CombatantType.Stationary => target.CurrentAbility.TuningData.SpawningType == AbilitySpawnType.Character,
        _ => true,
    };

    /// <summary>Each byte of a progression word is the growth of a value in percent per level; 0 means no growth.</summary>
    void Grow(uint power, uint spawn, uint target)
    {
        // Both enemy powers share the lowest byte and both ally powers the next one. With a power
        // word of 0x050A, the enemy values grow by 10 percent per level and the ally values by 5.
        EnemyCharacterPower = Grown(EnemyCharacterPower, power, 0);
        EnemyObjectPower = Grown(EnemyObjectPower, power, 0);
        AllyCharacterPower = Grown(AllyCharacterPower, power, 8);
        AllyObjectPower = Grown(AllyObjectPower, power, 8);
        SelfPower = Grown(SelfPower, power, 16);
        CreatorPower = Grown(CreatorPower, power, 24);
        SpawnTimeLimit = Grown(SpawnTimeLimit, spawn, 0);
        SpawnTuning1 = GrownOrStepped(SpawnTuning1, spawn, 8);
        SpawnTuning2 = GrownOrStepped(SpawnTuning2, spawn, 16);
        SpawnTuning3 = Grown(SpawnTuning3, spawn, 24);
        TargetLimit = Grown(TargetLimit, target, 0);
        AoERange = Grown(AoERange, target, 8);
        AoEHeight = Grown(AoEHeight, target, 16);
    }

    int Grown(int value, uint word, int bit) => CombatUtilities.GetPercentageGrowth(value, AbilityRow.Bits(word, bit, 8), Level);

    /// <summary>
    /// With SpawnProgressionAsLevelSkip the byte is a number of levels, and the value rises by 1
    /// each time that many are gained. For value 3 and byte 2, level 4 gives 3 + 3 / 2 = 4 and
    /// level 5 gives 5. Byte 0 leaves the value alone and avoids a division by zero.
    /// </summary>
    int GrownOrStepped(int value, uint word, int bit) =>
        !HasOption(AbilityOptions.SpawnProgressionAsLevelSkip) ? Grown(value, word, bit)
        : AbilityRow.Bits(word, bit, 8) is var levels and not 0 ? value + (Level - 1) / levels
        : value;
}
