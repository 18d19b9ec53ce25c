using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

[Flags]
public enum CharacterOptions
{
    None = 0,
    IsHero = 1,
    Flying = 2,
    IgnoreHealthProgression = 4,

    /// <summary>Can be chosen when a battle needs more kinds of characters than its fortress has.</summary>
    ReplicatorTarget = 8,
    UseHeroHealthProgression = 16,
}

/// <summary>The values of heroes, troops and summoned creatures for battles.</summary>
public sealed class CharacterSimDataFacade
    : RulesDataFacade<CharacterSimDataFacade, CharacterSimDataFacade.MappedRows>, ICombatantSimDataProvider
{
    /// <summary>A hero can also be found by the ids of his two card abilities.</summary>
    readonly RowIndex<MappedRows, int> byId = new(row => [row.characterid, .. row.triggeredAbilities.Take(2)]);

    public override bool Sim => true;

    public bool SetProperties(int index, Combatant combatant)
    {
        if (index < 0) return false;
        combatant.IsHero = IsHero(index) && combatant.TeamId == Constants.AttackerTeamID;
        combatant.OccupiesNavigationNode = true;
        combatant.IsFlying = IsFlying(index);
        return true;
    }

    public bool SetCombatStats(int index, int level, CombatStats stats)
    {
        var isKnown = index >= 0;
        stats.SpeedGear = isKnown ? GetSpeed(index) : SpeedGear.Slowest;
        stats.MaxHealth = isKnown ? GetMaxHealth(index, level) : 100;
        stats.Awareness = isKnown ? Rows[index].awareness : 5;
        return isKnown;
    }

    public int GetMaxHealth(int index, int level) =>
        HealthProgression.At(level, Rows[index].maxhealth, IgnoresHealthProgression(index),
            (Rows[index].options & (CharacterOptions.IsHero | CharacterOptions.UseHeroHealthProgression)) != 0);

    public int GetBasicAbilityID(int index, bool primaryAbility) =>
        primaryAbility ? Rows[index].primarybasicability : Rows[index].secondarybasicability;
    public int GetDeathAbilityID(int index) => Rows[index].deathability;
    public TargetingBehaviors GetTargetingBehaviors(int index, bool primaryAbility) =>
        primaryAbility ? Rows[index].primaryTargeting : Rows[index].secondaryTargeting;
    public int IndexFromID(int definitionID) => Count == 0 ? -1 : Find(byId, definitionID);
    public int IDFromIndex(int index) => Rows[index].characterid;

    public SpeedGear GetSpeed(int index) => Rows[index].speed;
    public int GetEyeHeight(int index) => Rows[index].eyeHeight;
    public CharacterOptions Options(int index) => Rows[index].options;
    public bool HasOptions(int index, CharacterOptions options) => Rows[index].options.HasFlag(options);
    public bool IsHero(int index) => HasOptions(index, CharacterOptions.IsHero);
    public bool IsFlying(int index) => HasOptions(index, CharacterOptions.Flying);
    public bool IgnoresHealthProgression(int index) => HasOptions(index, CharacterOptions.IgnoreHealthProgression);
    public int TriggeredAbilityCount(int index) => Rows[index].triggeredAbilities.Length;
    public int TriggeredAbility(int index, int abilityIndex) => Rows[index].triggeredAbilities[abilityIndex];

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int characterid;
        [Slot(1)] public SpeedGear speed;
        [Slot(2)] public int maxhealth;
        [Slot(3)] public int awareness;
        [Slot(4), Refers<AbilitySimDataFacade>] public int primarybasicability;
        [Slot(5), Refers<AbilitySimDataFacade>] public int secondarybasicability;
        [Slot(6), Refers<AbilitySimDataFacade>] public int deathability;
        [Slot(7)] public TargetingBehaviors primaryTargeting;
        [Slot(8)] public TargetingBehaviors secondaryTargeting;
        [Slot(9)] public CharacterOptions options;
        [Slot(10), Refers<AbilitySimDataFacade>] public int[] triggeredAbilities = [];
        [Slot(11)] public int eyeHeight;
    }
}
