namespace ZarnCore.Backend.Model;

/// <summary>
/// An attack deck. Read from the service it holds cards of its own until the profile points it at the player's; a card that the
/// player no longer has leaves an empty place.
/// </summary>
public sealed class RaidParty : BaseModel
{
    public List<Card?> Cards { get; set; } = [];

    public List<Card> HeroesAndSpells => [.. Cards.OfType<Card>().Where(card => card.CardType != CardType.Ability)];

    /// <summary>The deck as the service stores it.</summary>
    public string Serialize(int deckIndex, bool active) => ModelJson.Write(new
    {
        deckIndex,
        active,
        cards = Cards.Count == 0 ? null : Cards.OfType<Card>().Select(card => card.CardId),
    });
}
