/*
 * Finds a card's damage type through a single ability, which is chosen by the card's type. The id
 * 0 means that there is none.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace TolmCommon.Client.UI;

public static partial class Utility
{
    /// <summary>Whether the card's damage is physical or magical.</summary>
    public static DamageType GetDamageType(Card card) =>
        BasicAbility(card) is not 0 and var ability ? Tables.Abilities[ability].DamageType : DamageType.None;

    /// <summary>
    /// A room counts by its first object; one that isn't found or has no objects gives 0.
    /// </summary>
    static int BasicAbility(Card card) => card.CardType switch
    {
        CardType.Hero => Tables.Characters[card.TargetId].PrimaryAbilityId,
        CardType.Spell => Tables.Spells[card.TargetId].AbilityId,
        CardType.Ability => card.TargetId,
        CardType.Room when Tables.Rooms.Find(card.TargetId) is { ObjectIds: [var defence, ..] } => Tables.Objects[defence].PrimaryAbilityId,
        _ => 0,
    };
}
