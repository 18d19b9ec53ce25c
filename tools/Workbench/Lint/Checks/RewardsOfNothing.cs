/*
 * Checks that rewards can be given and that the things they name exist. Find goes through player
 * levels, daily gifts and campaign prizes, FindInShop through the wares of the shop, and both
 * leave the judgement on a single reward to Problem, which returns null when it has no objection.
 */
using HouseServer;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Lint.Checks;

/// <summary>A reward names a thing by its id. The table of that id depends on the reward's type.</summary>
static class RewardsOfNothing
{
    /// <summary>What can be paid with.</summary>
    static readonly RewardType[] Money =
        [RewardType.Crowns, RewardType.Gold, RewardType.Crystals, RewardType.Stone, RewardType.PEP];

    /// <summary>
    /// Campaign prizes hold their rewards one level deeper, and only the predetermined ones name a
    /// thing that can be checked here.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
    [
        .. from level in tables.Rows<PlayerLevelProgressionDataFacade, PlayerLevelRow>()
           from problem in level.row.Rewards.Select(reward => Problem(tables, reward.Type, reward.TypeId))
           where problem is not null
           select level.table.Wrong(level.row, "rewards", problem),
        .. from day in tables.Rows<DailyBonusDataFacade, DailyGiftRow>()
           from problem in day.row.Rewards.Select(reward => Problem(tables, reward.Type, reward.TypeId))
           where problem is not null
           select day.table.Wrong(day.row, "rewards", problem),
        .. from prize in tables.Rows<CampaignRewardsSharedDataFacade, CampaignRewardRow>()
           from reward in prize.row.Rewards.SelectMany(award => award.Predetermined)
           let problem = Problem(tables, reward.Type, reward.TypeId)
           where problem is not null
           select prize.table.Wrong(prize.row, "rewards", problem),
    ];

    /// <summary>
    /// The price is checked along with the rewards: the appended entry is null for a type in Money,
    /// and the where clause then drops it.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> FindInShop(AllTables tables) =>
        from ware in Shop.Instance.Wares
        let product = ware.Product
        from problem in product.Rewards!.Select(reward => Problem(tables, reward.Type, reward.TypeId))
            .Append(Money.Contains(product.Cost!.Type) ? null : $"nobody can pay with {product.Cost.Type}")
        where problem is not null
        select new Finding(Shop.FileName, product.ProductId!, "", problem);

    /// <summary>
    /// The type is judged before the id, because a type that can't be granted makes the id
    /// meaningless.
    /// </summary>
    static string? Problem(AllTables tables, RewardType type, int id)
    {
        if (!Grants.Gifts.Contains(type)) return $"nobody can be given {type}";
        var things = type switch
        {
            RewardType.Card => tables.Of<CardSimDataFacade>(),
            RewardType.Vault or RewardType.UnlockedVault => tables.Of<VaultSimDataFacade>(),
            RewardType.Avatar => tables.Of<AvatarDataFacade>(),
            RewardType.PlayBoost => tables.Of<PlayBoostsDataFacade>(),
            _ => null,
        };
        // For types without a table, things is null, and null == false is false, so their id isn't
        // checked. Writing this with ! wouldn't compile for a bool?.
        return things?.Ids.Contains(id) == false ? $"there is no {type} {id}" : null;
    }
}
