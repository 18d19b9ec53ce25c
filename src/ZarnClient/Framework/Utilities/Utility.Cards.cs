using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace TolmCommon.Client.UI;

public static partial class Utility
{
    /// <summary>Whether the card's damage is physical or magical.</summary>
    public static DamageType GetDamageType(Card card)
    {
        var abilities = AbilitySimDataFacade.Instance;
        return BasicAbility(card) is not 0 and var ability ? abilities.DamageType(abilities.GetIndexOfAbilityID(ability)) : DamageType.None;
    }

    public static string? GetTypeIconName(Card? card) =>
        card is null ? null : UserInterfaceAssetReferences.GetDamageTypeSpriteName(GetDamageType(card));

    static int BasicAbility(Card card)
    {
        var row = CardUtilities.GetDataSetTableIndex(card);
        switch (card.CardType)
        {
            case CardType.Hero: return CharacterSimDataFacade.Instance.GetBasicAbilityID(row, true);
            case CardType.Spell: return SpellDataFacade.Instance.GetBasicAbilityID(row, true);
            case CardType.Ability: return card.TargetId;
            case CardType.Room when RoomRulesDataFacade.Instance.GetStationaryObjectCount(row) > 0:
                RoomRulesDataFacade.Instance.GetStationaryCombatant(row, 0, out var defence, out _);
                var defences = StationaryCombatantSimDataFacade.Instance;
                return defences.GetBasicAbilityID(defences.IndexFromID(defence), true);
            default: return 0;
        }
    }
}
