using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>An attack deck that is being edited, with places for heroes and spells that can be empty.</summary>
public sealed class RaidPartyData
{
    public HeroSummaryData[] HeroSummaries { get; set; } = [];
    public Card?[] Spells { get; set; } = [];

    /// <summary>The heroes before the spells.</summary>
    public IEnumerable<Card> Cards => HeroSummaries.Select(summary => summary.Hero).Concat(Spells).OfType<Card>();

    public bool IsComplete => Cards.Count() == HeroSummaries.Length + Spells.Length;

    /// <summary>Puts the heroes and spells into places in their order; the remaining places are empty.</summary>
    public static RaidPartyData Of(IEnumerable<Card?> cards, int heroCount, int spellCount)
    {
        return new()
        {
            HeroSummaries = [.. Places(CardType.Hero, heroCount).Select(hero => new HeroSummaryData { Hero = hero })],
            Spells = [.. Places(CardType.Spell, spellCount)],
        };

        IEnumerable<Card?> Places(CardType type, int count)
        {
            var taken = cards.Where(card => card?.CardType == type).ToList();
            return taken.Concat(Enumerable.Repeat<Card?>(null, Math.Max(0, count - taken.Count)));
        }
    }

    public bool Contains(Card card) => Cards.Any(other => other.CardId == card.CardId);

    /// <summary>The place of a hero; without one, the first empty place.</summary>
    public HeroSummaryData? GetHeroSummary(Card? hero) => Array.Find(HeroSummaries, summary => summary.Hero?.CardId == hero?.CardId);
}
