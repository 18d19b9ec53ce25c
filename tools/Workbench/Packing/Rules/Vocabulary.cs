/*
 * Turns the words in a field of an entry into one flags value. Both public methods pass their own
 * table of short forms and a bitwise or to Combined, which splits the field at "+" and folds the
 * parts together. The tables are only read once they are built.
 */
using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>The words for an ability's targets: members of the enumerations joined by "+", and the short forms below.</summary>
static class Vocabulary
{
    /// <summary>
    /// GroundEnemies is Enemies without EnemyFlying, while EnemyCharacters keeps the fliers and
    /// leaves out EnemyObject. Keys are matched with their exact case.
    /// </summary>
    static readonly Dictionary<string, TargetValidations> Targets = new()
    {
        ["Enemies"] = TargetValidations.EnemyCharacter | TargetValidations.EnemyObject | TargetValidations.EnemyFlying
            | TargetValidations.EnemyGround,
        ["GroundEnemies"] = TargetValidations.EnemyCharacter | TargetValidations.EnemyObject | TargetValidations.EnemyGround,
        ["EnemyCharacters"] = TargetValidations.EnemyCharacter | TargetValidations.EnemyFlying | TargetValidations.EnemyGround,
        ["Fliers"] = TargetValidations.EnemyFlying,
        ["Allies"] = TargetValidations.AllyCharacter,
        ["AlliesAndSelf"] = TargetValidations.AllyCharacter | TargetValidations.SelfAsAlly,
        ["AllCharacters"] = TargetValidations.EnemyCharacter | TargetValidations.EnemyFlying | TargetValidations.EnemyGround
            | TargetValidations.AllyCharacter | TargetValidations.SelfAsAlly,
    };

    static readonly Dictionary<string, TargetingBehaviors> Aims = new()
    {
        ["NearestFoe"] = TargetingBehaviors.MustBeValidForAbility | TargetingBehaviors.Enemy | TargetingBehaviors.Closest,
        ["NearestFoeAnywhere"] = TargetingBehaviors.MustBeValidForAbility | TargetingBehaviors.Enemy | TargetingBehaviors.Closest
            | TargetingBehaviors.IgnoreLoS,
        ["AnyFoe"] = TargetingBehaviors.Enemy | TargetingBehaviors.IgnoreLoS,
    };

    public static TargetValidations TargetsOf(Entry entry, string field) => Combined(entry, field, Targets, (all, one) => all | one);

    public static TargetingBehaviors AimOf(Entry entry, string field, string otherwise = "None") =>
        Combined(entry, field, Aims, (all, one) => all | one, otherwise);

    /// <summary>
    /// A word is looked up in the short forms first, so they win over a member of the same name.
    /// Where the entry gives null, otherwise is split instead. "Fliers+Allies" goes from zero to
    /// EnemyFlying and then to EnemyFlying | AllyCharacter. The caller brings join because C# has
    /// no | for a T that is only known to be an enumeration.
    /// </summary>
    static T Combined<T>(Entry entry, string field, Dictionary<string, T> words, Func<T, T, T> join, string otherwise = "None")
        where T : struct, Enum =>
        (entry.Words(field) ?? otherwise).Split('+').Aggregate(
            default(T),
            (all, word) => join(
                all,
                words.TryGetValue(word, out var several) ? several
                    : entry.Member<T>(field, word)));
}
