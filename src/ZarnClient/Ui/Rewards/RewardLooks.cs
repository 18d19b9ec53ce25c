using Engine.Graphics;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The pictures for rewards and products, so that they look the same on all screens.</summary>
public static class RewardLooks
{
    static readonly Dictionary<RewardType, string> Icons = new()
    {
        [RewardType.Crowns] = "crowns", [RewardType.Gold] = "gold", [RewardType.Crystals] = "crystals", [RewardType.Medals] = "medals",
        [RewardType.Xp] = "laurel", [RewardType.Stone] = "stone", [RewardType.PEP] = "spirit", [RewardType.VictoryPoints] = "season",
    };

    static readonly Dictionary<RewardType, string> Names = new()
    {
        [RewardType.Crowns] = "$VAULT_REWARD_CROWNS", [RewardType.Gold] = "$VAULT_REWARD_GOLD", [RewardType.Stone] = "$VAULT_REWARD_STONE",
        [RewardType.PEP] = "$VAULT_REWARD_PEP", [RewardType.Crystals] = "$TEXT_RESOURCE_CRYSTALS",
    };

    public static bool IsVault(Reward reward) => reward.Type is RewardType.Vault or RewardType.UnlockedVault;

    /// <summary>Null for all but currencies.</summary>
    public static string? NameOf(RewardType type) => Names.GetValueOrDefault(type);

    public static string NameOf(Reward reward) => reward.Type switch
    {
        RewardType.Card => CardLooks.NameOf(reward.TypeId),
        RewardType.PlayBoost when PlayBoostsDataFacade.Instance is var boosts && boosts.GetIndex(reward.TypeId) is >= 0 and var row =>
            boosts.GetDisplayNameStringToken(row),
        RewardType.Avatar when AvatarDataFacade.Instance is var avatars && avatars.GetIndex(reward.TypeId) is >= 0 and var row =>
            avatars.GetDisplayName(row),
        RewardType.Subscription => "$TEXT_SUBSCRIPTION_INFO_HEADER",
        _ when IsVault(reward) => $"$VAULT_NAME_{reward.TypeId}",
        var type => NameOf(type) ?? "",
    };

    /// <summary>Null for cards, which have a picture of their own.</summary>
    public static string? IconOf(RewardType type) => Icons.GetValueOrDefault(type);

    public static Sprite? VaultOf(int tier) => VaultLooks.PictureOf(tier);

    public static Sprite? PictureOf(Reward reward) =>
        IsVault(reward) ? VaultOf(reward.TypeId)
        : reward.Type == RewardType.PlayBoost ? PictureOfBoost(reward.TypeId)
        : reward.Type == RewardType.Avatar ? PictureOfAvatar(reward.TypeId)
        : reward.Type == RewardType.Subscription ? Sprites.Find("art/vault-pass")
        : IconOf(reward.Type) is { } icon ? Sprites.Find("icons/" + icon)
        : null;

    static Sprite? PictureOfAvatar(int avatarId)
    {
        var avatars = AvatarDataFacade.Instance;
        return avatars.GetIndex(avatarId) is >= 0 and var row ? CardLooks.Avatar(avatars.GetTextureName(row)) : null;
    }

    static Sprite? PictureOfBoost(int boostId)
    {
        var boosts = PlayBoostsDataFacade.Instance;
        return Sprites.Find("icons/" + boosts.GetIcon(boosts.GetIndex(boostId)));
    }
}
