/*
 * Turns purchases, vault actions, boosts, ads and offers into analytics events. Ears pairs each
 * signal type with a function that takes the signal's payload and builds the event, or gives null
 * when a collected signal carries no vault. Purchases are sorted by PurchaseType, which decides
 * between a gold event, a vault event and a general transaction. Vaults run through VaultHandled,
 * which adds origin, contents and tier according to the action and the vault type. One piece of
 * state outlives a call: the shop's AccessedFromDeepLink flag, which Purchase reads and then
 * clears.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>What was bought, and what vaults have brought.</summary>
static class EconomyCatalogue
{
    /// <summary>
    /// TelemetryVaultAction and VaultCollected both end in VaultHandled. The second has no reward
    /// list and passes null, which is enough because only the Open action reads the rewards. A
    /// boost's cost goes under goldSpent or crownsSpent by its currency, and the other name gets
    /// null. Boost slots are told from 1, so slot 0 becomes 1.
    /// </summary>
    public static Ear[] Ears { get; } =
    [
        Ear.On<TelemetrySendStorePurchase, Product, List<Reward>>((product, _) => Purchase(product)),
        Ear.On<TelemetryDeepLinkPurchase, List<Reward>, string>(Exchange),
        Ear.On<TelemetryVaultAction, Vault, VaultAction, List<Reward>?>(VaultHandled),
        Ear.OnBus<VaultCollected>(won => won.Vault is { } vault ? VaultHandled(vault, VaultAction.Collect, null) : null),
        Ear.On<TelemetryVaultSpeedUp, int, Vault>((crowns, vault) => Event("vaultSpeedUp")
            .With(("crownsSpent", crowns), ("vaultTier", TierOf(vault.Tier)), ("vaultType", vault.Type))),
        Ear.On<TelemetryJuicedVaultPurchase, int, int, Vault>((cards, crystals, vault) => Event("vaultJuiced").With(
            ("vaultTier", TierOf(vault.Tier)), ("vaultType", vault.Type), ("cardsCollected", cards),
            ("crystalsSpent", crystals))),
        Ear.On<TelemetryPlayBoostPurchased, PlayBoostSlot, RewardType, int>((boost, currency, cost) => Event("boostPurchased")
            .With("itemAmount", 1)
            .WithKnown("goldSpent", currency == RewardType.Gold ? cost : null)
            .WithKnown("crownsSpent", currency == RewardType.Crowns ? cost : null)
            .WithBoost(boost)),
        Ear.On<TelemetryPlayBoostUsed, PlayBoostSlot, string, int>((boost, battle, count) =>
            Event("boostUsed").With(("itemAmount", count), ("battleID", battle)).WithBoost(boost)),
        Ear.On<TelemetryPlayBoostSwapped, string, string, string, int>((source, before, now, slot) => Event("boostSwapped")
            .With(("source", source), ("boostRemoved", before), ("boostAdded", now), ("boostSlotID", slot + 1))),
        Ear.On<TelemetryAdShown, string, int, string>((error, milliseconds, source) => Event("adShown")
            .With(("adProviderError", error), ("adRequestTimeMs", milliseconds), ("source", source))),
        Ear.On<TelemetryAdWatched, string>(source => Event("adWatched").With("source", source)),
        Ear.On<TelemetrySpecialOfferShown, Product, string>((product, type) => Event("offerShown").With(
            ("offerName", product.ProductId), ("offerType", type), ("offerDate", new DateTimeOffset(Clock.UtcNow).ToUnixTimeSeconds()))),
    ];

    static AnalyticsEvent Event(string name) => DeltaDNAManager.CreateBaseEvent(name);

    /// <summary>
    /// Handles a missing reward list as an empty one, which PurchaseType calls unknown and which
    /// therefore ends as a general transaction. A product without a cost is told as 0 crowns spent
    /// in the gold and vault events.
    /// </summary>
    static AnalyticsEvent Purchase(Product product)
    {
        var rewards = product.Rewards ?? [];
        switch (PurchaseType(rewards))
        {
            // PurchaseType gives this name only for a list of exactly one reward, so rewards[0]
            // exists here and in the vault case below. Changing its list patterns would break
            // that.
            case "GoldPurchase":
                return Event("goldPurchased").With(
                    ("crownsSpent", product.Cost?.Count ?? 0), ("goldCollected", rewards[0].Count), ("itemName", product.ProductId));
            case "VaultPurchase":
                return Event("vaultPurchased").With(
                    ("crownsSpent", product.Cost?.Count ?? 0), ("vaultTier", TierOf(rewards[0].TypeId)), ("vaultType", VaultType.Store));
            // Takes all remaining types, bundles and unknown purchases included, and passes the
            // type on as transactionName. A product without a cost leaves productsSpent empty.
            case var type:
                var (spent, received) = (new AnalyticsProduct(), new AnalyticsProduct());
                if (product.Cost is { } cost) spent.AddCurrency(cost.Type, cost.Count);
                foreach (var reward in rewards) AddReceived(received, reward);
                var store = StoreManagerComponent.Instance;
                var told = Event("transaction").With(
                    ("productID", product.ProductId), ("transactionName", type), ("transactionType", "PURCHASE"),
                    ("productsReceived", received), ("productsSpent", spent),
                    ("source", store is { AccessedFromDeepLink: true } ? "deeplink" : "shop"));
                // Must come after the source has been read above. Left set, the flag would mark
                // the next ordinary shop transaction as a deeplink too.
                if (store is not null) store.AccessedFromDeepLink = false;
                return told;
        }
    }

    /// <summary>
    /// Goes by the number of rewards first: two or more are a bundle whatever they hold, so two
    /// gold rewards give BundlePurchase and not GoldPurchase. One reward is named by its type, and
    /// an empty list falls to the last arm.
    /// </summary>
    public static string PurchaseType(IReadOnlyList<Reward> rewards) => rewards switch
    {
        [_, _, ..] => "BundlePurchase",
        [var only] => only.Type switch
        {
            RewardType.Card => "CardPurchase",
            RewardType.Crowns => "CrownPurchase",
            RewardType.Gold => "GoldPurchase",
            RewardType.Crystals => "CrystalPurchase",
            RewardType.Vault or RewardType.UnlockedVault => "VaultPurchase",
            RewardType.Avatar => "AvatarPurchase",
            _ => "UnknownPurchase",
        },
        _ => "UnknownPurchase",
    };

    /// <summary>
    /// Splits rewards into currencies, which need only type and count, and items, which also need a
    /// name from ItemName.
    /// </summary>
    static void AddReceived(AnalyticsProduct received, Reward reward)
    {
        var type = reward.Type;
        if (type is RewardType.Crowns or RewardType.Gold or RewardType.Crystals or RewardType.PEP) received.AddCurrency(type, reward.Count);
        else received.AddItem(ItemName(type, reward.TypeId), type, reward.Count);
    }

    /// <summary>
    /// Always yields some text: when a vault or boost is not in its table, the bare id stands in,
    /// so an unknown vault 12 is told as "12".
    /// </summary>
    static string ItemName(RewardType type, int id) => type switch
    {
        RewardType.Card => CommonFigures.NameOf(id),
        RewardType.Vault or RewardType.UnlockedVault => TierOf(id) ?? $"{id}",
        RewardType.PlayBoost => BoostName(id) ?? $"{id}",
        _ => $"{id}",
    };

    /// <summary>The crowns that were spent and the currency they brought. The source tells for what it was needed.</summary>
    static AnalyticsEvent Exchange(List<Reward> rewards, string button)
    {
        var told = Event("deepLinkPurchase");
        // Each reward adds its own figure to the same event: crowns count as spent, other types as
        // collected under the name from CommonFigures.CollectedName. A type without such a name is
        // skipped, source included.
        foreach (var reward in rewards)
        {
            var type = reward.Type;
            if (type == RewardType.Crowns) told.With("crownsSpent", reward.Count);
            else if (CommonFigures.CollectedName(type) is { } name)
                told.With(name, reward.Count).WithKnown("source", type switch
                {
                    RewardType.Gold => "cardUpgrade",
                    RewardType.Crystals => "vaultJuice",
                    RewardType.PEP => "abilityUpgrade",
                    _ when button.Contains("Repair", StringComparison.OrdinalIgnoreCase) => "kingdomRepair",
                    _ when button.Contains("Move", StringComparison.OrdinalIgnoreCase) => "kingdomMove",
                    _ when button.Contains("Upgrade", StringComparison.OrdinalIgnoreCase) => "kingdomUpgrade",
                    _ => null,
                });
        }
        return told;
    }

    /// <summary>
    /// Any action other than Collect or Unlock is named vaultOpened, but time and contents are
    /// added for Open alone.
    /// </summary>
    static AnalyticsEvent VaultHandled(Vault vault, VaultAction action, List<Reward>? rewards)
    {
        var (told, type) = (Event(action switch
        {
            VaultAction.Collect => "vaultCollected",
            VaultAction.Unlock => "vaultUnlocked",
            _ => "vaultOpened",
        }), vault.Type);
        // An unlocked vault gets no origin details; isOpened lets AddOrigin tell opening from
        // collecting.
        if (action != VaultAction.Unlock) AddOrigin(told, vault, isOpened: action == VaultAction.Open);
        if (action == VaultAction.Open)
        {
            // Both times are on the server's clock, so a wrong device clock does not shift the
            // difference. It is the time left: 90 for a vault that expires in a minute and a half,
            // negative once it has expired.
            var left = BackendManager.ServerTimestampToDateTime(vault.ExpirationTimestamp) - BackendManager.UtcNowServerAdjusted;
            told.With(("timeDifference", left.TotalSeconds), ("productsReceived", ContentsOf(rewards ?? [])));
        }
        // These three types describe their tier elsewhere: AddOrigin writes guildTier, seasonRank
        // or, for an opened bonus vault, a vaultTier of its own. Without this test the bonus value
        // would meet a second vaultTier.
        if (type is not (VaultType.Guild or VaultType.League or VaultType.Bonus)) told.With("vaultTier", TierOf(vault.Tier));
        // A league vault with additional data leaves its vaultType to WithSeasonVault, since the
        // season's event type may call for another name.
        return type == VaultType.League && vault.AdditionalData is { } season ? told.WithSeasonVault(season) : told.With("vaultType", type);
    }

    /// <summary>
    /// The meaning of ContextualData depends on the vault type: packed rank and season for League,
    /// a reward id for Campaign, a zero test for Bonus. Types without a case add nothing.
    /// </summary>
    static void AddOrigin(AnalyticsEvent told, Vault vault, bool isOpened)
    {
        switch (vault.Type)
        {
            case VaultType.Guild:
                told.With("guildTier", vault.PlayerLeagueLevel);
                break;
            case VaultType.League:
                // Two numbers share one value, the rank above the low 16 bits and the season
                // within them. 196615 is 3 * 65536 + 7, so it gives rank 3 and season 7.
                told.With(("seasonRank", vault.ContextualData >> 16), ("seasonID", vault.ContextualData & 0xFFFF));
                break;
            case VaultType.Campaign:
                AddCampaign(told, vault, isOpened);
                break;
            // The guard makes a collected bonus vault match no case, so it is told without any
            // tier.
            case VaultType.Bonus when isOpened:
                told.With("vaultTier", vault.ContextualData != 0 ? "Challenge" : "DailyMission");
                break;
            case VaultType.GateKeeperDamageMilestone or VaultType.GateKeeper2DamageMilestone:
                // Levels are stored from 0 and told from 1, so level 0 becomes tier 1.
                told.With("kingdomTier", vault.PlayerLeagueLevel + 1);
                if (isOpened) told.WithKnown("seasonID", vault.AdditionalData?.SeasonId);
                break;
        }
    }

    /// <summary>
    /// Finds the reward by ContextualData, then its chapter and level. If the reward is unknown,
    /// the event simply stays without campaign details.
    /// </summary>
    static void AddCampaign(AnalyticsEvent told, Vault vault, bool isOpened)
    {
        if (Tables.CampaignRewards.Find(vault.ContextualData) is not { } reward) return;
        // Opening a vault won by total stars tells neither chapter nor level; collecting it still
        // does.
        if (isOpened && reward.Condition == CampaignRewardAwardCondition.TotalStars) return;
        var chapter = Tables.Chapters.Find(reward.ChapterId);
        var level = chapter?.Find(reward.LevelId);
        // A LevelId of 0 means the reward belongs to the chapter as a whole, so a missing level is
        // an error only for other ids. In the error case nothing is added, not even a chapter that
        // was found.
        if (chapter is null || (reward.LevelId != 0 && level is null))
        {
            Log.Error($"SendVaultAction: the campaign has no level {reward.ChapterId}.{reward.LevelId} for reward {reward.Id}");
            return;
        }
        // A collected reward without a level is told as "battleStar", while an opened one gets the
        // chapter alone.
        told.With("campaignChapter", chapter.TelemetryId);
        if (level is not null) told.With("campaignLevel", level.TelemetryId);
        else if (!isOpened) told.With("campaignLevel", "battleStar");
    }

    /// <summary>
    /// Each arm sets vaultType itself, because VaultHandled adds none on this path. A new arm must
    /// do the same.
    /// </summary>
    static AnalyticsEvent WithSeasonVault(this AnalyticsEvent told, AdditionalData season) => season.EventType switch
    {
        EventType.KingdomGames => told.With(
            ("vaultTier", season.PrizeDataKey == "guildPrizeData" ? "Guild" : "Solo"), ("vaultType", "Kingdom")),
        EventType.GateKeeper1 => told.With("vaultType", "GateKeeperGuild"),
        EventType.Tour => told.WithKnown("vaultTier", TourTitle(season.Title)).With("vaultType", VaultType.League),
        _ => told.With("vaultType", VaultType.League),
    };

    static AnalyticsProduct ContentsOf(List<Reward> rewards)
    {
        var contents = new AnalyticsProduct();
        foreach (var reward in rewards)
        {
            switch (reward.Type)
            {
                case RewardType.Card:
                    // The reward carries only an id, so a temporary Card is made to read the
                    // rarity from it. Here the rarity takes the place that AddReceived gives to
                    // the reward type.
                    contents.AddItem(CommonFigures.NameOf(reward.TypeId), new Card { CardId = reward.TypeId }.Rarity, reward.Count);
                    break;
                case RewardType.Avatar:
                    // An avatar counts as 1 whatever the reward's Count says, and its id stands in
                    // when the table has no texture for it.
                    contents.AddItem(Tables.Avatars.Find(reward.TypeId)?.Texture ?? $"{reward.TypeId}", "Avatar", 1);
                    break;
                case RewardType.PlayBoost:
                    contents.AddItem(BoostName(reward.TypeId) ?? $"{reward.TypeId}", "Play", reward.Count);
                    break;
                case var currency:
                    contents.AddCurrency(currency, reward.Count);
                    break;
            }
        }
        return contents;
    }

    static AnalyticsEvent WithBoost(this AnalyticsEvent told, PlayBoostSlot boost) =>
        told.WithKnown("itemName", BoostName(boost.BoostId)).With("itemType", "Play");

    /// <summary>
    /// Gives null for an id that is not in the table. ItemName and ContentsOf replace that with the
    /// number, while WithBoost passes the null to WithKnown.
    /// </summary>
    static string? BoostName(int id) => Tables.Boosts.Find(id)?.Name;

    static string? TierOf(int tier) => Tables.Vaults.Find(tier)?.Name;

    static string? TourTitle(int title) => Tables.Titles.Find(title)?.Name;
}
