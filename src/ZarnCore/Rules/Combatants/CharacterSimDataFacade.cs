/*
 * Provides the battle values of characters and writes them to combatants. SetProperties sets the
 * traits that depend on the row and the team, and SetCombatStats the numbers for a level. The
 * options decide whether a character is a hero, whether he flies and how his health grows. A row
 * is found by the character's id or by either of his first two triggered abilities, so these ids
 * must not clash.
 */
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
    /// <summary>
    /// Gives a character who is no hero the heroes' rate of growth. It has no effect together with
    /// IgnoreHealthProgression.
    /// </summary>
    UseHeroHealthProgression = 16,
}

/// <summary>The values of heroes, troops and summoned creatures for battles.</summary>
/// <remarks>A hero can also be found by the ids of his two card abilities.</remarks>
public sealed class CharacterSimDataFacade()
    : RulesDataFacade<CharacterSimDataFacade, int, CharacterRow>(new(character => [character.Id, .. character.AbilityIds.Take(2)]))
{
    public override bool Sim => true;

    /// <summary>
    /// An empty table answers null here without reaching the inherited lookup.
    /// </summary>
    public override CharacterRow? Find(int id) => Count == 0 ? null : base.Find(id);
}

public sealed record CharacterRow : RulesRow, ICombatantRow
{
    [Slot(0), Key("characterid"), RowKey] public int Id { get; init; }
    [Slot(1)] public SpeedGear Speed { get; init; }
    /// <summary>
    /// The base from which MaxHealth grows, not the health at a given level.
    /// </summary>
    [Slot(2), Key("maxhealth")] public int FirstHealth { get; init; }
    [Slot(3)] public int Awareness { get; init; }
    [Slot(4), Key("primarybasicability"), Refers<AbilitySimDataFacade>] public int PrimaryAbilityId { get; init; }
    [Slot(5), Key("secondarybasicability"), Refers<AbilitySimDataFacade>] public int SecondaryAbilityId { get; init; }
    [Slot(6), Key("deathability"), Refers<AbilitySimDataFacade>] public int DeathAbilityId { get; init; }
    [Slot(7)] public TargetingBehaviors PrimaryTargeting { get; init; }
    [Slot(8)] public TargetingBehaviors SecondaryTargeting { get; init; }
    [Slot(9)] public CharacterOptions Options { get; init; }

    /// <summary>The abilities that a hero has cards for.</summary>
    [Slot(10), Key("triggeredAbilities"), Refers<AbilitySimDataFacade>] public int[] AbilityIds { get; init; } = [];

    [Slot(11)] public int EyeHeight { get; init; }

    public CombatantType Type => CombatantType.Character;
    public CharacterLookRow Look => Tables.CharacterLooks.Rows[Index];
    public bool IsHero => Has(CharacterOptions.IsHero);
    public bool IsFlying => Has(CharacterOptions.Flying);

    /// <summary>
    /// True only if all the given flags are set: for a hero on foot, asking for IsHero and Flying
    /// together gives false.
    /// </summary>
    public bool Has(CharacterOptions options) => (Options & options) == options;

    public int MaxHealth(int level) => HealthProgression.At(
        level, FirstHealth,
        isFixed: Has(CharacterOptions.IgnoreHealthProgression),
        likeHeroes: IsHero || Has(CharacterOptions.UseHeroHealthProgression));

    public void SetProperties(Combatant combatant)
    {
        // The combatant's team must be set before this call. A hero on any team but the attackers'
        // is not marked as one, though his row's IsHero stays true.
        combatant.IsHero = IsHero && combatant.TeamId == Constants.AttackerTeamID;
        combatant.OccupiesNavigationNode = true;
        combatant.IsFlying = IsFlying;
    }

    /// <summary>
    /// Only health depends on the level; speed and awareness are copied as they are.
    /// </summary>
    public void SetCombatStats(int level, CombatStats stats) =>
        (stats.SpeedGear, stats.MaxHealth, stats.Awareness) = (Speed, MaxHealth(level), Awareness);
}
