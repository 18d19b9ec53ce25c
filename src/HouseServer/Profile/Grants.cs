/*
 * Moves rewards into the profile and prices out of it. Grant sends each kind of reward to the
 * method that knows it, and some of these come back: GainXp grants the rewards of a new level, and
 * GrantCard calls itself for a hero's abilities. Charge is the way out: it splits a price into
 * what the player owns and crowns for the rest, compares both with what the client has shown, and
 * then pays.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Adds rewards, purchases and what a new level brings to the player's profile, and takes payments.</summary>
static class Grants
{
    /// <summary>All that a player can be given.</summary>
    public static readonly RewardType[] Gifts =
    [
        RewardType.Crowns, RewardType.Gold, RewardType.Crystals, RewardType.Stone, RewardType.PEP, RewardType.Card, RewardType.Xp,
        RewardType.Vault, RewardType.UnlockedVault, RewardType.Avatar, RewardType.Subscription, RewardType.PlayBoost,
    ];

    public static void Grant(this Visit visit, IEnumerable<Reward> rewards, string cause)
    {
        foreach (var reward in rewards) visit.Grant(reward, cause);
    }

    public static void Grant(this Visit visit, Reward reward, string cause)
    {
        var profile = visit.Profile;
        switch (reward.Type)
        {
            case RewardType.Crowns or RewardType.Gold or RewardType.Crystals or RewardType.Stone or RewardType.PEP:
                // The cast relies on a currency having the same number in both enums. Charge
                // relies on it too, in the other direction.
                visit.Earn((CurrencyType)reward.Type, reward.Count, cause);
                break;
            case RewardType.Card:
                visit.GrantCard(reward.TypeId, reward.Count);
                break;
            case RewardType.Xp:
                visit.GainXp(reward.Count);
                break;
            case RewardType.Vault:
                for (var i = 0; i < reward.Count; i++) visit.AddVault(VaultType.Raid, reward.TypeId, VaultState.Locked);
                break;
            case RewardType.UnlockedVault:
                for (var i = 0; i < reward.Count; i++) visit.AddVault(VaultType.DailyBonus, reward.TypeId, VaultState.Unlocked);
                break;
            // An avatar that he already owns matches no case, so granting it again does nothing.
            case RewardType.Avatar when !profile.UnlockedAvatars.Contains(reward.TypeId):
                profile.UnlockedAvatars.Add(reward.TypeId);
                break;
            case RewardType.Subscription:
                visit.Subscribe((SubscriptionType)reward.TypeId, reward.Count);
                break;
            case RewardType.FortressSlot:
                throw new InvalidOperationException($"Nobody can grant {reward.Type} yet ({cause})");
            case RewardType.PlayBoost:
                // The inventory is keyed by the boost's id as text, and a boost that isn't there
                // yet counts from 0.
                var boost = $"{reward.TypeId}";
                profile.PlayBoostInfo.Inventory[boost] = profile.PlayBoostInfo.Inventory.GetValueOrDefault(boost) + reward.Count;
                break;
        }
    }

    /// <summary>Begins now, or when the running subscription of this type ends.</summary>
    static void Subscribe(this Visit visit, SubscriptionType type, int days)
    {
        var known = visit.Profile.PlayerSubscriptions.GetValueOrDefault(type);
        var now = visit.Now;
        // A running subscription is extended from its end and keeps its SubscribedTs. With 3 days
        // left, 30 more make 33; one that has expired starts anew and lasts 30 from now.
        var next = known?.ExpirationTs > now ? known : new() { Type = type, SubscribedTs = now, ExpirationTs = now };
        next.ExpirationTs += days * Recurring.Day;
        visit.Profile.PlayerSubscriptions[type] = next;
        visit.Answer.Add(SyncElementType.subscription, new { subscriptionType = $"{type}", next.ExpirationTs, next.SubscribedTs });
    }

    /// <summary>A hero's card brings those of his abilities.</summary>
    public static void GrantCard(this Visit visit, int cardId, int count)
    {
        // An owned card just gains copies. Abilities come along only when the hero's card is new,
        // so further copies of a hero bring none for them.
        if (visit.Profile.GetPlayerCard(cardId) is { } owned)
        {
            owned.Count += count;
            return;
        }
        visit.Profile.PlayerCards.Add(new() { CardId = cardId, Count = count, Level = 1 });
        foreach (var ability in NewPlayer.AbilitiesOf([cardId])) visit.GrantCard(ability, 1);
    }

    /// <summary>Each new level pays the reward in its row.</summary>
    public static void GainXp(this Visit visit, int xp)
    {
        var profile = visit.Profile;
        profile.Xp += xp;
        profile.NextLevelXp += xp;
        // One gain can lift him several levels, and what is left over counts towards the next. If
        // two levels need 100 and 150, a gain of 300 from zero passes both and leaves 50.
        while (!profile.IsAtMaxLevel && Tables.PlayerLevels[profile.Level].XpToNextLevel is var needed && profile.NextLevelXp >= needed)
        {
            // The cost is taken off and the level raised before the rewards are granted, because
            // these may contain experience and call GainXp again, which must find the new state.
            profile.NextLevelXp -= needed;
            profile.Level++;
            visit.Grant(Tables.PlayerLevels[profile.Level].Rewards, $"level {profile.Level}");
        }
    }

    /// <summary>
    /// Takes a price, and crowns for what the player lacks. The request fails if the price is higher than what the client has shown; if it
    /// is lower, the player pays the lower one.
    /// </summary>
    public static void Charge(this Visit visit, CurrencyType currency, int price, List<Reward> shown, string cause)
    {
        if (price == 0) return;
        // With 70 gold and a price of 100, own is 70 and crowns is the value of the missing 30. If
        // the price itself is in crowns, own and crowns are two parts that add up to it.
        var own = Math.Min(visit.Profile.GetCurrencyAmount(currency), price);
        var crowns = currency == CurrencyType.Crowns ? price - own
            : own < price ? Tables.Prices.GetCrownsValue((RewardType)currency, price - own)
            : 0;
        // The client must have shown at least as much of both parts. For a price in crowns just
        // the part he owns is compared here.
        if (Shown(currency) < own || (currency != CurrencyType.Crowns && Shown(CurrencyType.Crowns) < crowns))
            throw new Refusal("HANDLED_COST_MISMATCH", $"{cause} costs {own} {currency} and {crowns} crowns");
        visit.Pay(CurrencyType.Crowns, crowns, cause);
        visit.Pay(currency, own, cause);

        // Several entries of one currency are added up, and a negative one counts as 0, so it
        // can't lower the others.
        int Shown(CurrencyType type) => shown.Where(cost => cost.Type == (RewardType)type).Sum(cost => Math.Max(0, cost.Count));
    }
}
