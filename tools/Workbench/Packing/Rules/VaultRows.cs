using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

sealed class VaultRows(CardIds cards)
{
    const int Leagues = 6;

    public List<VaultSimDataFacade.MappedRows> Sim { get; } = [];
    public List<VaultRewardProgressionDataFacade.MappedRows> Rewards { get; } = [];
    public List<VaultRewardScriptedProgressionDataFacade.MappedRows> Scripted { get; } = [];

    public void Add(Entry vault)
    {
        var id = vault.Id!.Value;
        Sim.Add(new()
        {
            vaultId = id,
            internalName = vault.Name,
            isRaidVault = vault.Has("raid") ? 1 : 0,
            unlockTimes = vault.Has("hours") ? [.. vault.Numbers("hours").Select(hours => hours * 3600)] : [0],
            purchasable = vault.Has("shop") ? 1 : 0,
            unlockSequenceName = "opening-" + (vault.Has("model") ? vault.Words("model") : vault.Words("picture")),
            imageName = vault.Words("picture") + "-closed",
        });

        foreach (var raid in vault.Children)
        {
            var contents = cards.Rewards(raid.Words("cards")!);
            Scripted.Add(new()
            {
                type = VaultType.Raid,
                tier = id,
                progress = raid.Id!.Value,
                weight = 1,
                cardIds = [.. contents.Select(card => card.TypeId)],
                cardCounts = [.. contents.Select(card => card.Count)],
            });
        }

        var juice = vault.Numbers("juice");
        for (var league = 0; league < Leagues; league++)
        {
            int Of(string field) => vault.Numbers(field) is { Length: > 0 } numbers ? numbers[league] : 0;
            Rewards.Add(new()
            {
                tier = id,
                league = league,
                weight = 1,
                juiceCost = juice[0] * (4 + league) / 4,
                juicedCardAmt = juice[1],
                gold = Of("gold"),
                crowns = Of("crowns"),
                commonCardCount = Of("common"),
                commonCardSpread = CardIds.Spread(Of("common")),
                rareCardCount = Of("rare"),
                rareCardSpread = CardIds.Spread(Of("rare")),
                epicCardCount = Of("epic"),
                epicCardSpread = CardIds.Spread(Of("epic")),
                legendaryCardCount = Of("legendary"),
                legendaryCardSpread = CardIds.Spread(Of("legendary")),
            });
        }
    }
}
