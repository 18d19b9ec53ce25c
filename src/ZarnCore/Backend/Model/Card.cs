namespace ZarnCore.Backend.Model;

/// <summary>A card of a collection, a deck or a reward. Its other properties are read from the card table each time.</summary>
public sealed class Card : BaseModel
{
    public int CardId { get; set; }

    /// <summary>Copies owned, or granted by a reward.</summary>
    public int Count { get; set; }

    public int Level { get; set; }

    public CardType CardType => Row is >= 0 and var row ? Rules.GetCardType(row) : CardType.Invalid;

    /// <summary>The id of the hero, spell, ability, room or kingdom building that the card stands for.</summary>
    public int TargetId => Row is >= 0 and var row ? Rules.GetTargetID(row) : 0;

    public CardStatus CardStatus => Row is >= 0 and var row ? Rules.GetStatus(row) : CardStatus.FullDeprecation;
    public CardRarity Rarity => Row is >= 0 and var row ? Rules.GetRarity(row) : CardRarity.Invalid;
    public int DisplayLevel => Level + CardUtilities.GetLevelDisplayAdjustment(Rarity);

    static CardSimDataFacade Rules => CardSimDataFacade.Instance;
    int Row => Rules.GetIndex(CardId);
}
