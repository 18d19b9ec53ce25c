/*
 * Describes what the store sells and the categories it is grouped by. A product's Rewards are also
 * the source of its reward type and its subscription properties, which are worked out on each read
 * and so follow changes to that list.
 */
using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

public enum ProductLabelType { None, League }

public enum CategoryLabelType { None, League, NoBanner }

/// <summary>Whether a product costs money, a currency of the game, or nothing.</summary>
public enum ProductType { Hard, Soft, Free }

/// <summary>Something that the store sells.</summary>
public sealed class Product
{
    /// <summary>The id of its category.</summary>
    public string? Category { get; set; }

    public string? ProductId { get; set; }
    public string? Name { get; set; }
    public string? Description { get; set; }

    /// <summary>A few words below its name.</summary>
    public string? Tip { get; set; }

    /// <summary>Stands across its corner.</summary>
    public string? BannerText { get; set; }

    /// <summary>Stands over the contents of a vault.</summary>
    public string? Label { get; set; }

    public ProductLabelType LabelType { get; set; }
    public int Value { get; set; }
    public int Priority { get; set; }
    public List<ProductReward>? Rewards { get; set; }
    public long AvailableTs { get; set; }
    public long ExpirationTs { get; set; }
    public Reward? Cost { get; set; }
    public ProductType ProductType { get; set; }
    public int PurchaseCount { get; set; }
    public int PurchasesAllowed { get; set; }
    public bool Hide { get; set; }

    /// <summary>
    /// The first reward decides, so the order of the list matters: gold followed by a card gives
    /// Gold. A null or empty list gives FreeVault.
    /// </summary>
    public RewardType RewardType => Rewards is [var first, ..] ? first.Type : RewardType.FreeVault;
    public bool IsSubscription => Subscription is not null;
    /// <summary>
    /// The reward's TypeId is the number of the enum member: 1 gives VaultSpeedUp. Without a
    /// subscription the 0 gives None.
    /// </summary>
    [Offered] public SubscriptionType SubscriptionType => (SubscriptionType)(Subscription?.TypeId ?? 0);

    /// <summary>
    /// Searches the whole list, unlike RewardType. Gold followed by a subscription therefore counts
    /// as a subscription although its RewardType is Gold. Null if there are no rewards or none
    /// matches.
    /// </summary>
    ProductReward? Subscription => Rewards?.Find(reward => reward.Type == RewardType.Subscription);
}

public sealed class ProductCategory
{
    public string? CategoryId { get; set; }
    public string? Name { get; set; }
    public string? Color { get; set; }
    public CategoryLabelType LabelType { get; set; }
    public int ColumnCount { get; set; }
    public int VisibleRowCount { get; set; }
    public int DisplayWeight { get; set; }
}

public sealed class ProductReward : Reward
{
    public string? LocalizationKey { get; set; }
    public string? Icon { get; set; }
    public bool IsHidden { get; set; }
}
