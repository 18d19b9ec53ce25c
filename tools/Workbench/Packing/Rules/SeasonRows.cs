/*
 * Builds the season book from the competitions and the lists of prizes in the catalogue. Kinds
 * ties the two together: its keys are the kinds of entry read as competitions and also the first
 * word in the name of a prize list. PrizesOf then turns the children of a list into groups of
 * ranks without gaps.
 */
using HouseServer;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>Turns competitions and their prizes into their file.</summary>
static class SeasonRows
{
    /// <summary>
    /// A kind added here also needs its case in TextKeys.Name and TextKeys.Description, or its
    /// texts get keys that begin with "$CARD_".
    /// </summary>
    static readonly Dictionary<string, EventType> Kinds = new()
    {
        ["tour"] = EventType.Tour,
        ["games"] = EventType.KingdomGames,
        ["siege"] = EventType.GateKeeper1,
        ["siege2"] = EventType.GateKeeper2,
    };

    public static SeasonBook Of(Catalogue catalogue) => new()
    {
        Competitions =
        [
            .. from kind in Kinds
               from competition in catalogue.Of(kind.Key)
               select new Competition
               {
                   Kind = kind.Value,
                   Name = TextKeys.Name(competition),
                   Description = TextKeys.Description(competition),
                   Picture = competition.Needed("picture"),
                   Avatar = competition.Words("avatar") ?? "",
               },
        ],
        Prizes =
        [
            .. from list in catalogue.Of("prizes")
               let words = list.Name.Split(' ')
               select new PrizeList
               {
                   // The name "tour guild" gives the kind Tour and a list for guilds; "tour" alone
                   // gives the list that is not for guilds.
                   Kind = Kinds.TryGetValue(words[0], out var kind) ? kind : throw list.Mistake($"there is no competition {words[0]}"),
                   IsForGuilds = words.Contains("guild"),
                   Ranks = [.. PrizesOf(list.Children)],
               },
        ],
    };

    /// <summary>
    /// A prize states only the last rank of its group, and the group starts after the one before.
    /// Prizes numbered 1, 3 and 10 cover the ranks 1 to 1, 2 to 3 and 4 to 10. They are taken in
    /// the order written, so their numbers have to rise.
    /// </summary>
    static IEnumerable<RankGroupRewardConfig> PrizesOf(IEnumerable<Entry> prizes)
    {
        var first = 1;
        foreach (var prize in prizes)
        {
            // A "special" above 0 becomes a single element with that count; otherwise the list is
            // empty.
            yield return new()
            {
                LowRank = first,
                HighRank = prize.NeededId,
                CommonCardCount = prize.Number("common"),
                CommonCardSpread = CardIds.Spread(prize.Number("common")),
                RareCardCount = prize.Number("rare"),
                RareCardSpread = CardIds.Spread(prize.Number("rare")),
                EpicCardCount = prize.Number("epic"),
                EpicCardSpread = CardIds.Spread(prize.Number("epic")),
                LegendaryCardCount = prize.Number("legendary"),
                LegendaryCardSpread = CardIds.Spread(prize.Number("legendary")),
                Gold = prize.Number("gold"),
                Crowns = prize.Number("crowns"),
                Stone = prize.Number("stone"),
                PEP = prize.Number("PEP"),
                UniqueCards = prize.Number("special") is > 0 and var count ? [new() { Count = count }] : [],
            };
            first = prize.NeededId + 1;
        }
    }
}
