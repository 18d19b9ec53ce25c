namespace ZarnCore.Backend.Model;

/// <summary>A card of a collection, a deck or a reward. Its other properties are read from the card table each time.</summary>
public sealed class Card : BaseModel
{
    public int CardId { get; set; }

    /// <summary>Copies owned, or granted by a reward.</summary>
    public int Count { get; set; }

    public int Level { get; set; }

    public CardType CardType => Row?.Type ?? CardType.Invalid;

    /// <summary>The id of the hero, spell, ability, room or kingdom building that the card stands for.</summary>
    public int TargetId => Row?.TargetId ?? 0;

    public CardStatus CardStatus => Row?.Status ?? CardStatus.FullDeprecation;
    public CardRarity Rarity => Row?.Rarity ?? CardRarity.Invalid;
    public CardLookRow Look => Tables.Cards[CardId].Look;
    public int DisplayLevel => Level + CardUtilities.GetLevelDisplayAdjustment(Rarity);

    /// <summary>What the next level needs and brings; null at the highest.</summary>
    public CardLevelRow? NextLevel => Tables.CardLevels.Find(Rarity, Level + 1);

    CardRow? Row => Tables.Cards.Find(CardId);
}
