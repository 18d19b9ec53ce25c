namespace ZarnCore.Backend.Model;

/// <summary>
/// An attack deck. Read from the service it holds cards of its own until the profile points it at the player's; a card that the
/// player no longer has leaves an empty place.
/// </summary>
public sealed class RaidParty : BaseModel
{
    public List<Card?> Cards { get; set; } = [];

    public List<Card> HeroesAndSpells => [.. Cards.OfType<Card>().Where(card => card.CardType != CardType.Ability)];

    public string Serialize(int deckIndex, bool active) => ModelJson.Write(ForService(deckIndex, active));

    internal object ForService(int deckIndex, bool active, string? battleId = null) => new
    {
        deckIndex,
        active,
        cards = Cards.Count == 0 ? null : Cards.OfType<Card>().Select(card => card.CardId),
        battleId,
    };
}
