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
        Add(RewardType.Gold, row.gold);
        Add(RewardType.Crowns, row.crowns);
        Add(RewardType.Stone, row.stone);
        if (Scripted(vault) is { } scripted) return [.. contents, .. scripted];
        (int count, int spread)[] cards =
        [
            (row.commonCardCount, row.commonCardSpread), (row.rareCardCount, row.rareCardSpread),
            (row.epicCardCount, row.epicCardSpread), (row.legendaryCardCount, row.legendaryCardSpread),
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
    static IEnumerable<Reward>? Scripted(Vault vault)
    {
        var (rules, type) = (VaultRewardScriptedProgressionDataFacade.Instance, vault.Type);
        var (league, tier, progress) = (vault.PlayerLeagueLevel, vault.Tier, vault.ContextualData);
        return rules.GetCardIDs(league, type, tier, progress)?
            .Zip(rules.GetCardCounts(league, type, tier, progress)!, (card, count) =>
                new Reward { Type = RewardType.Card, TypeId = card, Count = count });
    }

    /// <summary>Chooses different cards of a rarity and divides the number of copies between them.</summary>
    public static IEnumerable<Reward> RollCards(CardRarity rarity, int count, int spread, int league, Dice dice)
    {
        var open = Tables.Cards.Rows
            .Where(card =>
                card is { Status: CardStatus.Normal, RestrictFromRandomUnlock: 0 }
                && card.Rarity == rarity
                && card.League <= league
                && card.Type is CardType.Hero or CardType.Spell or CardType.Room or CardType.Kingdom)
            .ToList();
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
    static VaultRewardProgressionDataFacade.MappedRows? RowFor(Vault vault, Dice dice)
    {
        var rules = VaultRewardProgressionDataFacade.Instance;
        var rows = new List<VaultRewardProgressionDataFacade.MappedRows>();
        for (var league = vault.PlayerLeagueLevel; league >= 0 && rows.Count == 0; league--) rules.Iterate(vault.Tier, league, rows.Add);
        if (rows.Count == 0) return null;
        var roll = dice.Next(Math.Max(1, rows.Sum(row => row.weight)));
        return rows.FirstOrDefault(row => (roll -= row.weight) < 0) ?? rows[0];
    }

    public static (int Crystals, int Cards) JuiceOffer(Vault vault)
    {
        var rules = VaultRewardProgressionDataFacade.Instance;
        for (var league = vault.PlayerLeagueLevel; league >= 0; league--)
            if (rules.GetIndex(vault.Tier, league) is >= 0 and var row)
                return (rules.GetJuiceCost(row), rules.GetJuicedAdditionalCards(row));
        return default;
    }
}
