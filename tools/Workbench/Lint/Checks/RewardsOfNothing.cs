using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Lint.Checks;

/// <summary>A reward names a thing by its id. The table of that id depends on the reward's type.</summary>
static class RewardsOfNothing
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
    [
        .. from level in tables.Rows<PlayerLevelProgressionDataFacade, PlayerLevelRow>()
           from reward in level.row.Rewards
           where IsNothing(tables, reward.Type, reward.TypeId)
           select level.table.Wrong(level.row, "rewards", $"there is no {reward.Type} {reward.TypeId}"),
        .. from day in tables.Rows<DailyBonusDataFacade, DailyBonusDataFacade.MappedRows>()
           from reward in day.row.rewards
           where IsNothing(tables, reward.Type, reward.TypeId)
           select day.table.Wrong(day.row, "rewards", $"there is no {reward.Type} {reward.TypeId}"),
        .. from prize in tables.Rows<CampaignRewardsSharedDataFacade, CampaignRewardRow>()
           from reward in prize.row.Rewards.SelectMany(award => award.Predetermined)
           where IsNothing(tables, reward.Type, reward.TypeId)
           select prize.table.Wrong(prize.row, "rewards", $"there is no {reward.Type} {reward.TypeId}"),
    ];

    static bool IsNothing(AllTables tables, RewardType type, int id) => type switch
    {
        RewardType.Card or RewardType.CardUpgrade => !tables.Of<CardSimDataFacade>().Ids.Contains(id),
        RewardType.Vault or RewardType.UnlockedVault => !tables.Of<VaultSimDataFacade>().Ids.Contains(id),
        RewardType.Avatar => !tables.Of<AvatarDataFacade>().Ids.Contains(id),
        RewardType.PlayBoost => !tables.Of<PlayBoostsDataFacade>().Ids.Contains(id),
        _ => !Enum.IsDefined(type),
    };
}
