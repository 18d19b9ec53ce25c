namespace ZarnCore.Backend.Model;

/// <summary>
/// An attack deck. The service sends it with copies of cards, which the profile replaces by those of the collection. A card that the player
/// doesn't have any more leaves an empty place.
/// </summary>
public sealed class RaidParty : BaseModel
{
    public List<Card?> Cards { get; set; } = [];

    public List<Card> HeroesAndSpells => [.. Cards.OfType<Card>().Where(card => card.CardType != CardType.Ability)];

    internal object ForService(int deckIndex, bool active, string? battleId = null) => new
    {
        deckIndex,
        active,
        cards = Cards.Count == 0 ? null : Cards.OfType<Card>().Select(card => card.CardId),
        battleId,
    };
}
