/*
 * Lists for each card rarity what a donation to the guild vault brings in points, experience and
 * gold. The rarity is the key of the table, so one lookup by CardRarity gives the whole row.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How many points a donated card is worth, and the donor's reward.</summary>
public sealed class GuildVaultDonationRewardTableFacade()
    : RulesDataFacade<GuildVaultDonationRewardTableFacade, CardRarity, DonationRow>(new(row => row.Rarity));

public sealed record DonationRow : RulesRow
{
    [Slot(0), Key("cardRarity"), RowKey] public CardRarity Rarity { get; init; }
    [Slot(1), Key("guildVaultPointGrant")] public int Points { get; init; }
    [Slot(2), Key("xpGrant")] public int Experience { get; init; }
    [Slot(3), Key("goldGrant")] public int Gold { get; init; }
}
