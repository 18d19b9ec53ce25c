using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How many points a donated card is worth, and the donor's reward.</summary>
public sealed class GuildVaultDonationRewardTableFacade
    : RulesDataFacade<GuildVaultDonationRewardTableFacade, GuildVaultDonationRewardTableFacade.MappedRows>
{
    readonly RowIndex<MappedRows, CardRarity> byRarity = new(row => row.cardRarity);

    public int GetIndex(CardRarity rarity) => Find(byRarity, rarity);
    public CardRarity GetCardRarity(int index) => Rows[index].cardRarity;
    public int GetVaultPoints(int index) => Rows[index].guildVaultPointGrant;
    public int GetXp(int index) => Rows[index].xpGrant;
    public int GetGold(int index) => Rows[index].goldGrant;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public CardRarity cardRarity;
        [Slot(1)] public int guildVaultPointGrant;
        [Slot(2)] public int xpGrant;
        [Slot(3)] public int goldGrant;
    }
}
