using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Rolls the content of a vault: first currencies, then cards from common to legendary.</summary>
static class VaultContents
{
    static readonly CardRarity[] Rarities = [CardRarity.Common, CardRarity.Rare, CardRarity.Epic, CardRarity.Legendary];

    /// <param name="league">The player's, since some vaults count something else in place of leagues.</param>
    public static List<Reward> Roll(Vault vault, int league, Dice dice)
    {
        if (RowFor(vault, dice) is not { } row) return [new() { Type = RewardType.Gold, Count = 50 }];
        var contents = new List<Reward>();
        Add(RewardType.Gold, row.Gold);
        Add(RewardType.Crowns, row.Crowns);
        Add(RewardType.Stone, row.Stone);
        if (Scripted(vault) is { } scripted) return [.. contents, .. scripted];
        (int count, int spread)[] cards =
        [
            (row.CommonCardCount, row.CommonCardSpread), (row.RareCardCount, row.RareCardSpread),
            (row.EpicCardCount, row.EpicCardSpread), (row.LegendaryCardCount, row.LegendaryCardSpread),
        ];
        foreach (var (rarity, (count, spread)) in Rarities.Zip(cards))
            contents.AddRange(RollCards(rarity, count, spread, Math.Max(vault.PlayerLeagueLevel, league), dice));
        return contents;

        void Add(RewardType type, int amount)
        {
            if (amount > 0) contents.Add(new() { Type = type, Count = amount });
        }
    }

    /// <summary>The cards of a newcomer's first vaults are always the same.</summary>
    static IEnumerable<Reward>? Scripted(Vault vault) =>
        Tables.ScriptedVaults.Find((vault.PlayerLeagueLevel, vault.Type, vault.Tier, vault.ContextualData)) is { } scripted
            ? scripted.CardIds.Zip(scripted.CardCounts, (card, count) =>
                new Reward { Type = RewardType.Card, TypeId = card, Count = count })
            : null;

    /// <summary>Chooses different cards of a rarity and divides the number of copies between them.</summary>
    public static IEnumerable<Reward> RollCards(CardRarity rarity, int count, int spread, int league, Dice dice)
    {
        var open = OpenIn(league, rarity);
        var chosen = new List<Reward>();
        for (var kinds = Math.Min(Math.Clamp(spread, 1, Math.Max(1, count)), open.Count); chosen.Count < kinds && count > 0;)
        {
            var card = dice.Pick(open);
            open.Remove(card);
            chosen.Add(new() { Type = RewardType.Card, TypeId = card.Id, Count = 1 });
        }
        for (var left = count - chosen.Count; left > 0 && chosen.Count > 0; left--) dice.Pick(chosen).Count++;
        return chosen;
    }

    /// <summary>
    /// Whoever is promised a rarity before his league has any of it gets the first spells and rooms of that kind. Heroes wait for their
    /// league.
    /// </summary>
    static List<CardRow> OpenIn(int league, CardRarity rarity)
    {
        var cards = Tables.Cards.Rows
            .Where(card =>
                card is { Status: CardStatus.Normal, RestrictFromRandomUnlock: 0 }
                && card.Rarity == rarity
                && card.Type is CardType.Hero or CardType.Spell or CardType.Room or CardType.Kingdom)
            .ToLookup(card => card.League <= league);
        if (cards.Contains(true)) return [.. cards[true]];
        var things = cards[false].Where(card => card.Type != CardType.Hero);
        return [.. things.GroupBy(card => card.League).OrderBy(first => first.Key).Take(1).SelectMany(first => first)];
    }

    /// <summary>Adds copies to the same cards, for a player who pays for more.</summary>
    public static List<Reward> Juice(List<Reward> contents, int moreCards)
    {
        var juiced = contents.ConvertAll(reward => new Reward { Type = reward.Type, Count = reward.Count, TypeId = reward.TypeId });
        var cards = juiced.FindAll(reward => reward.Type == RewardType.Card);
        for (var i = 0; i < moreCards && cards.Count > 0; i++) cards[i % cards.Count].Count++;
        return juiced;
    }

    /// <summary>
    /// Chooses one of the rows for the vault's tier and league by their weights. Leagues above the table's highest use that one.
    /// </summary>
    static VaultContentRow? RowFor(Vault vault, Dice dice)
    {
        if (Offer(vault) is not { } first) return null;
        var rows = Tables.VaultContents.Alternatives(first.Tier, first.League).ToList();
        var roll = dice.Next(Math.Max(1, rows.Sum(row => row.Weight)));
        return rows.FirstOrDefault(row => (roll -= row.Weight) < 0) ?? rows[0];
    }

    /// <summary>The first of those rows, which also says what more cards cost.</summary>
    public static VaultContentRow? Offer(Vault vault)
    {
        for (var league = vault.PlayerLeagueLevel; league >= 0; league--)
            if (Tables.VaultContents.Find(vault.Tier, league) is { } row) return row;
        return null;
    }
}
