/*
 * Turns a reward into the name, amount and picture that screens show. The reward's type chooses
 * the way: vaults, boosts, avatars and passes have their own sources, and the rest fall back to
 * the two tables of currencies. TypeId means something different for each type, such as a card's
 * id or a vault's tier, so it is read only after the type is known.
 */
using Engine.Graphics;
using TolmCommon.Client;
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

    /// <summary>
    /// Xp, Medals and VictoryPoints have an icon but no name here, so NameOf gives null for the
    /// type and "" for the reward.
    /// </summary>
    static readonly Dictionary<RewardType, string> Names = new()
    {
        [RewardType.Crowns] = "$VAULT_REWARD_CROWNS", [RewardType.Gold] = "$VAULT_REWARD_GOLD", [RewardType.Stone] = "$VAULT_REWARD_STONE",
        [RewardType.PEP] = "$VAULT_REWARD_PEP", [RewardType.Crystals] = "$TEXT_RESOURCE_CRYSTALS",
    };

    public static bool IsVault(Reward reward) => reward.Type is RewardType.Vault or RewardType.UnlockedVault;

    /// <summary>Null for all but currencies.</summary>
    public static string? NameOf(RewardType type) => Names.GetValueOrDefault(type);

    /// <summary>
    /// A boost or avatar that isn't in its table fails its "when" and falls to the last arm, which
    /// gives "". A vault with TypeId 3 becomes "$VAULT_NAME_3".
    /// </summary>
    public static string NameOf(Reward reward) => reward.Type switch
    {
        RewardType.Card => CardLooks.NameOf(reward.TypeId),
        RewardType.PlayBoost when Tables.Boosts.Find(reward.TypeId) is { } boost => boost.Name,
        RewardType.Avatar when Tables.Avatars.Find(reward.TypeId) is { } face => face.Name,
        RewardType.Subscription => "$TEXT_SUBSCRIPTION_INFO_HEADER",
        _ when IsVault(reward) => $"$VAULT_NAME_{reward.TypeId}",
        var type => NameOf(type) ?? "",
    };

    /// <summary>How many there are, or for how many days a pass is good.</summary>
    public static string CountOf(Reward reward) =>
        StringTableComponent.Instance!.LocalizeFormat(reward.Type == RewardType.Subscription ? "$TEXT_DAYS" : "x{0:n0}", reward.Count);

    /// <summary>Null for cards, which have a picture of their own.</summary>
    public static string? IconOf(RewardType type) => Icons.GetValueOrDefault(type);

    public static Sprite? VaultOf(int tier) => VaultLooks.PictureOf(tier);

    /// <summary>
    /// Ends in null for a type without an icon, such as Card; RewardTile takes null as the sign to
    /// show the card itself.
    /// </summary>
    public static Sprite? PictureOf(Reward reward) =>
        IsVault(reward) ? VaultOf(reward.TypeId)
        : reward.Type == RewardType.PlayBoost ? PictureOfBoost(reward.TypeId)
        : reward.Type == RewardType.Avatar ? PictureOfAvatar(reward.TypeId)
        : reward.Type == RewardType.Subscription ? Sprites.Find("art/vault-pass")
        : IconOf(reward.Type) is { } icon ? Sprites.Find("icons/" + icon)
        : null;

    static Sprite? PictureOfAvatar(int avatarId) => Tables.Avatars.Find(avatarId) is { } row ? CardLooks.Avatar(row.Texture) : null;

    /// <summary>
    /// Reads the row directly, so the boost must be in the table, whereas an unknown avatar gives
    /// null.
    /// </summary>
    static Sprite? PictureOfBoost(int boostId) => Sprites.Find("icons/" + Tables.Boosts[boostId].Icon);
}
