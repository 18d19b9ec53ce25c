/*
 * Builds the tour book from the "tour" entries and the separate "prize" entries. Prizes gives each
 * prize the ranks between the one before it and its own number, which is why the entries are
 * sorted first.
 */
using HouseServer;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>Turns the weekly tours and their prizes into their file.</summary>
static class TourRows
{
    /// <summary>
    /// The sort by Id lets the prizes stand in any order in the sources. Without it a lower number
    /// after a higher one would give a group that ends before it starts.
    /// </summary>
    public static TourBook Of(Catalogue catalogue) => new()
    {
        Tours =
        [
            .. catalogue.Of("tour").Select(tour => new Tour
            {
                Name = TextKeys.Name(tour),
                Description = TextKeys.Description(tour),
                Picture = tour.Words("picture")!,
                Avatar = tour.Words("avatar")!,
            }),
        ],
        Prizes = [.. Prizes(catalogue.Of("prize").OrderBy(prize => prize.Id))],
    };

    /// <summary>
    /// The number of a prize is the last rank that gets it. Prizes 1, 5 and 20 cover the ranks 1 to
    /// 1, 2 to 5 and 6 to 20.
    /// </summary>
    static IEnumerable<RankGroupRewardConfig> Prizes(IEnumerable<Entry> prizes)
    {
        var first = 1;
        foreach (var prize in prizes)
        {
            // A prize must have a number, as reading Value from an empty Id throws.
            yield return new()
            {
                LowRank = first,
                HighRank = prize.Id!.Value,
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
                PEP = prize.Number("PEP"),
            };
            // The next group starts right after this one, so no rank is left out or covered twice.
            first = prize.Id.Value + 1;
        }
    }
}
