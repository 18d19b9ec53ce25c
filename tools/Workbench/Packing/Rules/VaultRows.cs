/*
 * Spreads each vault over three lists: one row in Sim, one in Scripted for each child, and one in
 * Rewards for each league. The vault's number joins them, as Id in the first and as Tier in the
 * others. The lists grow with each Add and are read when all vaults are in.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

sealed class VaultRows(CardIds cards)
{
    /// <summary>
    /// Also the count of numbers that a reward field needs when it is given, one for each league.
    /// </summary>
    const int Leagues = 6;

    public List<VaultRow> Sim { get; } = [];
    public List<VaultContentRow> Rewards { get; } = [];
    public List<ScriptedVaultRow> Scripted { get; } = [];

    public void Add(Entry vault)
    {
        var id = vault.NeededId;
        // Hours become seconds, and a vault without "hours" gets a single time of 0. The opening
        // sequence is named after the model if there is one, else after the picture.
        Sim.Add(new()
        {
            Id = id,
            Name = vault.Name,
            IsRaidVault = vault.Has("raid") ? 1 : 0,
            UnlockTimes = vault.Has("hours") ? [.. vault.Numbers("hours").Select(hours => hours * 3600)] : [0],
            Purchasable = vault.Has("shop") ? 1 : 0,
            UnlockSequence = "opening-" + (vault.Has("model") ? vault.Words("model") : vault.Words("picture")),
            Image = vault.Words("picture") + "-closed",
        });

        // The number of a child is its Progress. CardIds and CardCounts come from the same list,
        // so the same place in both means the same card.
        foreach (var raid in vault.Children)
        {
            var contents = cards.Rewards(raid, "cards");
            Scripted.Add(new()
            {
                Type = VaultType.Raid,
                Tier = id,
                Progress = raid.NeededId,
                Weight = 1,
                CardIds = [.. contents.Select(card => card.TypeId)],
                CardCounts = [.. contents.Select(card => card.Count)],
            });
        }

        // Two numbers are needed: the cost in the first league and the count of juiced cards. The
        // cost rises by a quarter of its start with each league, so 100 gives 100, 125, 150 and so
        // on up to 225. Multiplying before dividing keeps the quarters; only the end result is
        // rounded down.
        var juice = vault.Numbers("juice");
        for (var league = 0; league < Leagues; league++)
        {
            // A field that is left out counts as 0 in each league.
            int Of(string field) => vault.Numbers(field) is { Length: > 0 } numbers ? numbers[league] : 0;
            Rewards.Add(new()
            {
                Tier = id,
                League = league,
                Weight = 1,
                JuiceCost = juice[0] * (4 + league) / 4,
                JuicedCards = juice[1],
                Gold = Of("gold"),
                Crowns = Of("crowns"),
                CommonCardCount = Of("common"),
                CommonCardSpread = CardIds.Spread(Of("common")),
                RareCardCount = Of("rare"),
                RareCardSpread = CardIds.Spread(Of("rare")),
                EpicCardCount = Of("epic"),
                EpicCardSpread = CardIds.Spread(Of("epic")),
                LegendaryCardCount = Of("legendary"),
                LegendaryCardSpread = CardIds.Spread(Of("legendary")),
            });
        }
    }
}
