/*
 * Works out the number behind a line about an ability and pairs it with the function that formats
 * it. OfAbility asks ValueOf for the given level and the next, then formats the first number and
 * the difference. ValueOf lets AbilityFor choose the row and Follow go on to a summoned
 * combatant's ability before it reads the value. Target and aiming types travel as integers too,
 * to fit the same pair.
 */
using ZarnCore;
using static ZarnClient.UI.StatFormats;
using static ZarnCore.CardDisplayStatType;
using static ZarnCore.CardStatDisplayOptions;

namespace ZarnClient.UI;

public static partial class CardStatValues
{
    /// <summary>
    /// Lets DPS keep fractions in an integer: power 5 with a cooldown of 3 ticks gives 1666, not 1.
    /// DPSValue divides by the same constant.
    /// </summary>
    internal const float FloatPrecision = 1000;

    const TargetValidations Foes = TargetValidations.EnemyCharacter | TargetValidations.EnemyObject;
    const TargetValidations Friends = TargetValidations.AllyCharacter | TargetValidations.AllyObject;

    public enum ValidTargetType { None, Air, Ground, Both, Objects, Allies, All }

    /// <summary>How the player aims a card in a battle.</summary>
    public enum CardPlayType { Flick, LeftRight, TargetHorizontal, Target360, Spell }

    static string OfAbility(Line line, AbilityRow rules, int level, out string gain)
    {
        // For values stored as negative numbers. The sign turns both value and difference, so -20
        // growing to -25 shows 20 and a gain of +5.
        var sign = line.Has(ReverseSign) ? -1 : 1;
        var (now, format) = ValueOf(line, rules, level);
        gain = UpgradeValue(sign * (ValueOf(line, rules, level + 1).Value - now), format);
        return format(sign * now);
    }

    static (int Value, Func<int, string> Format) ValueOf(Line line, AbilityRow rules, int level)
    {
        var ability = Follow(line, new(AbilityFor(line, rules), level));
        // Values without an arm of their own go to PlainValue and appear as plain numbers, unless
        // DefaultToTime marks them as ticks.
        return line.Value switch
        {
            DPSEnemyCharacter => (DPS(ability, ability.EnemyCharacterPower), DPSValue),
            DPSAllyCharacter => (DPS(ability, ability.AllyCharacterPower), DPSValue),
            DPSAllyObject => (DPS(ability, ability.AllyObjectPower), DPSValue),
            Cooldown => (ability.Cooldown, TimeValue),
            CardDisplayStatType.ProjectileTiming => (ability.ProjectileTiming, TimeValue),
            SpawnTime => (ability.SpawnTimeLimit, TimeValue),
            CastTime => (ability.TriggerTime, TimeValue),
            CardDisplayStatType.Range => (ability.Range, StatFormats.Range),
            AoERange => (ability.AoERange, StatFormats.Range),
            CardDisplayStatType.TargetType => ((int)TargetsOf(ability), StatFormats.TargetType),
            CardDisplayStatType.CardPlay => ((int)PlayOf(ability), StatFormats.CardPlay),
            MovementSpeed => ((int)((SpawnOf(line, ability) as CharacterRow)?.Speed ?? 0), Speed),
            _ => (PlainValue(line, ability), line.Has(DefaultToTime) ? TimeValue : RawValue),
        };
    }

    /// <summary>
    /// Health is that of the summoned combatant, at the ability's level plus SpawnTuning3: level 5
    /// and a tuning of -1 give its health at level 4. Without a summon, and for values not listed,
    /// the result is 0.
    /// </summary>
    static int PlainValue(Line line, AbilityTuningData ability) => line.Value switch
    {
        Health => SpawnOf(line, ability)?.MaxHealth(ability.Level + ability.SpawnTuning3) ?? 0,
        EnemyCharacterPower => ability.EnemyCharacterPower,
        EnemyObjectPower => ability.EnemyObjectPower,
        AllyCharacterPower => ability.AllyCharacterPower,
        AllyObjectPower => ability.AllyObjectPower,
        SelfPower => ability.SelfPower,
        CreatorPower => ability.CreatorPower,
        AoEHeight => ability.AoEHeight,
        SpawnTuning1 => ability.SpawnTuning1,
        SpawnTuning2 => ability.SpawnTuning2,
        SpawnTuning3 => ability.SpawnTuning3,
        TargetLimits => ability.TargetLimit,
        MinRange => ability.MinRange,
        SpawnLevel => ability.Level + ability.SpawnTuning3,
        _ => 0,
    };

    /// <summary>The ability that the line describes: the given one, one of the stance that it starts, or the one that follows it.</summary>
    static AbilityRow AbilityFor(Line line, AbilityRow ability) =>
        line.Has(UseStanceAbilityGroup)
            ? Tables.Abilities[ability.Group![line.Has(UseChainedAbility) ? 2 : line.Has(LookAtSecondaryBasic) ? 1 : 0]]
        : line.Has(UseChainedAbility) ? Tables.Abilities[ability.SpawnId]
        : ability;

    /// <summary>If the line asks for it, goes from an ability that summons to the ability of the summoned one, up to two times.</summary>
    static AbilityTuningData Follow(Line line, AbilityTuningData ability)
    {
        // These two are read from the combatant through SpawnOf, not from its ability, so Follow
        // must stop one step earlier. With SpawnOfSpawn, a power takes two steps; health takes
        // one, and SpawnOf then finds the second summon.
        var isOfTheSummoned = line.Value is Health or MovementSpeed;
        if (!line.Has(LookAtSpawnedCombatant) || isOfTheSummoned && !line.Has(SpawnOfSpawn)) return ability;
        // When a second summon is meant, the first step has its own flag for the secondary
        // ability, and LookAtSecondaryBasic is left for the step after it.
        ability = AbilityOfSpawn(
            line, ability, !line.Has(line.Has(SpawnOfSpawn) ? UseSecondaryBasicForSpawnOfSpawn : LookAtSecondaryBasic));
        return line.Has(SpawnOfSpawn) && !isOfTheSummoned ? AbilityOfSpawn(line, ability, !line.Has(LookAtSecondaryBasic)) : ability;
    }

    /// <summary>
    /// Returns the given ability unchanged if nothing is summoned or the summoned one has no such
    /// ability (id 0), so the line falls back to the summoner's value.
    /// </summary>
    static AbilityTuningData AbilityOfSpawn(Line line, AbilityTuningData ability, bool primary) =>
        SpawnOf(line, ability) is { } spawn && (primary ? spawn.PrimaryAbilityId : spawn.SecondaryAbilityId) is not 0 and var id
            ? new(Tables.Abilities[id], ability.Level + ability.SpawnTuning3)
            : ability;

    static ICombatantRow? SpawnOf(Line line, AbilityTuningData ability) => line.Has(ProjectileIDForSpawn)
        ? ability.Rules.SummonOf(ability.Rules.ProjectileId)
        : ability.Spawn;

    /// <summary>The power for each tick, in thousandths.</summary>
    static int DPS(AbilityTuningData ability, int power) => ability.Cooldown == 0 ? 0 : power * (int)FloatPrecision / ability.Cooldown;

    static ValidTargetType TargetsOf(AbilityTuningData ability)
    {
        // Tested first, because an ability for allies alone would fail the enemy tests below and
        // end as None.
        if (!Reaches(Foes) && Reaches(Friends)) return ValidTargetType.Allies;
        var (flying, ground) = (Reaches(TargetValidations.EnemyFlying), Reaches(TargetValidations.EnemyGround));
        if (!Reaches(TargetValidations.EnemyCharacter))
            return Reaches(TargetValidations.EnemyObject) ? ValidTargetType.Objects : ValidTargetType.None;
        // Allies matter only beside both kinds of enemies: air, ground and allies give All, but
        // ground and allies give Ground.
        return (flying, ground) switch
        {
            (true, true) => Reaches(Friends) ? ValidTargetType.All : ValidTargetType.Both,
            (false, true) => ValidTargetType.Ground,
            (true, false) => ValidTargetType.Air,
            _ => ValidTargetType.None,
        };

        // A status effect is enough, so an ability that does no damage can still have targets.
        bool Reaches(TargetValidations any) => ability.CanDamage(any) || ability.CanApplyStatus(any);
    }

    static CardPlayType PlayOf(AbilityTuningData ability)
    {
        var staysOnFloor = ability.HasOption(AbilityOptions.RestrictToSameLevel);
        // BehaviorDirection is an integer whose meaning depends on BehaviorType, so it is read
        // through the direction enum of that type. A Targeted ability with AoEHeight 3 gives
        // Target360, but with height 1, or restricted to its level, TargetHorizontal.
        return ability.BehaviorType switch
        {
            AbilityBehaviorID.Teleport or AbilityBehaviorID.Targeted =>
                staysOnFloor || ability.AoEHeight <= 1 ? CardPlayType.TargetHorizontal : CardPlayType.Target360,
            AbilityBehaviorID.Whirlwind => CardPlayType.Flick,
            AbilityBehaviorID.Charge => CardPlayType.LeftRight,
            AbilityBehaviorID.Aura =>
                ability.BehaviorDirection == (int)AuraDirection.HalfVerticalAxis ? CardPlayType.LeftRight : CardPlayType.Flick,
            AbilityBehaviorID.Projectile => (ProjectileDirection)ability.BehaviorDirection switch
            {
                ProjectileDirection.Target => staysOnFloor ? CardPlayType.TargetHorizontal : CardPlayType.Target360,
                ProjectileDirection.Horizontal => CardPlayType.LeftRight,
                _ => CardPlayType.Flick,
            },
            AbilityBehaviorID.Channeled =>
                ability.BehaviorDirection == (int)ChanneledDirection.Horizontal ? CardPlayType.LeftRight : CardPlayType.Target360,
            _ => CardPlayType.Target360,
        };
    }
}
