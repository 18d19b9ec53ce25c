/*
 * Turns a rank in a season into a vault, and later turns that vault into rewards. Award stores no
 * rewards, just the facts of the win in the vault's AdditionalData. Contents takes those facts,
 * asks SeasonRecords for the matching prize and rolls the cards. Both must agree on PrizeDataKey,
 * which tells a guild's prize from a player's own.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>A season ends with a vault whose content is the prize of the player's rank.</summary>
static class SeasonPrizes
{
    const int VaultTier = 9;

    /// <summary>The client knows the prize of a guild's rank by this name.</summary>
    const string OfGuilds = "guildPrizeData";

    /// <summary>
    /// The league is noted at the time of the award, so Contents pays by that league even if the
    /// player has changed leagues since. The title counts for tours alone, which is why other
    /// callers can leave it at 0.
    /// </summary>
    public static void Award(Visit visit, int season, int rank, int title = 0, bool isForGuild = false) =>
        visit.AddVault(VaultType.League, VaultTier, VaultState.Unlocked).AdditionalData = new()
        {
            SeasonId = season,
            EventType = SeasonCalendar.KindOf(season),
            Title = title,
            LeagueLevel = visit.Profile.LeagueLevel,
            Rank = rank,
            PrizeDataKey = isForGuild ? OfGuilds : null,
        };

    /// <summary>What is in such a vault.</summary>
    public static List<Reward> Contents(Visit visit, AdditionalData won)
    {
        var grade = won.EventType == EventType.Tour ? won.Title : won.LeagueLevel;
        // A rank below the last paid group has no prize, and its vault is empty.
        if (SeasonRecords.PrizeFor(won.SeasonId, won.PrizeDataKey == OfGuilds, won.Rank, grade) is not { } prize) return [];
        // Cards are rolled for the league even in a tour, where the title sets just the amounts.
        var (dice, league) = (visit.Roll("season prize"), won.LeagueLevel);
        (RewardType Type, int Count)[] amounts =
        [
            (RewardType.Gold, prize.Gold),
            (RewardType.Crowns, prize.Crowns),
            (RewardType.Stone, prize.Stone),
            (RewardType.PEP, prize.PEP),
        ];
        return
        [
            .. from amount in amounts where amount.Count > 0 select new Reward { Type = amount.Type, Count = amount.Count },
            .. VaultContents.RollCards(CardRarity.Common, prize.CommonCardCount, prize.CommonCardSpread, league, dice),
            .. VaultContents.RollCards(CardRarity.Rare, prize.RareCardCount, prize.RareCardSpread, league, dice),
            .. VaultContents.RollCards(CardRarity.Epic, prize.EpicCardCount, prize.EpicCardSpread, league, dice),
            .. VaultContents.RollCards(CardRarity.Legendary, prize.LegendaryCardCount, prize.LegendaryCardSpread, league, dice),
            .. from card in prize.UniqueCards select new Reward { Type = RewardType.Card, Count = card.Count, TypeId = card.CardId },
            .. won.Rank == 1 && won.PrizeDataKey is null && SeasonRecords.AvatarOf(won.SeasonId) is { } avatar
                ? [new Reward { Type = RewardType.Avatar, Count = 1, TypeId = avatar }]
                : Array.Empty<Reward>(),
        ];
    }
}
