using ZarnCore;

namespace Workbench.Packing.Rules;

sealed class VaultRows
{
    const int Leagues = 6;

    public List<VaultSimDataFacade.MappedRows> Sim { get; } = [];
    public List<VaultRewardProgressionDataFacade.MappedRows> Rewards { get; } = [];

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
