/*
 * Takes a vault through its states: Locked, Unlocking, Unlocked, Opened. Each request finds the
 * vault by its id and is refused if the state doesn't fit. Nothing here changes the state when a
 * timer runs out; the end time is compared with the present when a request comes. StartOpening
 * rolls the content and keeps it in the player's notes, and CompleteOpening takes it from there
 * and grants it, so it has to come second. Afterwards a free vault starts its timer again, and any
 * other is removed.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Unlocks vaults after a time or for crowns, and opens them: first the content is shown, then it is given.</summary>
static class OpenVault
{
    /// <summary>The price falls with time. Two seconds are ignored, so that it can't change while the request is on its way.</summary>
    const int SecondsOfGrace = 2;

    [Answers("StartUnlockingVault", ProfileShape.Core)]
    public static void StartUnlocking(Visit visit, Fields request)
    {
        var vault = Find(visit, request);
        if (vault.State != VaultState.Locked) throw Refusal.TooLate("not locked");
        // A raid vault whose time is up may still be in the state Unlocking, so its end is checked
        // too; otherwise it would block the next one until opened.
        if (visit.Profile.Vaults.Exists(other =>
            other.Type == VaultType.Raid && other.State == VaultState.Unlocking && other.ExpirationTimestamp > visit.Now))
        {
            throw Refusal.TooLate("another is being unlocked");
        }
        var subscribed = visit.Profile.PlayerSubscriptions.GetValueOrDefault(SubscriptionType.VaultSpeedUp)?.ExpirationTs > visit.Now;
        // The shorter time is stored in the vault, so 7200 seconds at speed 2 become 3600.
        // Math.Max keeps a speed of 0 from dividing by zero.
        if (subscribed) vault.UnlockDuration /= Math.Max(1, Tuning.Game.VaultPassSpeed);
        vault.State = VaultState.Unlocking;
        vault.ExpirationTimestamp = visit.Now + vault.UnlockDuration * 1000L;
        visit.Answer.Update(SyncElementType.vaults, vault);
    }

    [Answers("EarlyUnlockVault", ProfileShape.Core)]
    public static void EarlyUnlock(Visit visit, Fields request)
    {
        var vault = Find(visit, request);
        // A locked vault counts with its whole time, a running one with what is left in full
        // seconds: 2500 ms give 2, and a timer that has run out gives 0.
        var seconds = vault.State switch
        {
            VaultState.Locked => vault.UnlockDuration,
            VaultState.Unlocking => (int)Math.Max(0, (vault.ExpirationTimestamp - visit.Now) / 1000),
            _ => throw Refusal.TooLate("unlocked already"),
        };
        if (request.Has("isGift") && request.Flag("isGift"))
        {
            if (visit.Notes.HasHadFreeUnlocking) throw Refusal.TooLate("a lesson gives away only one");
            visit.Notes.HasHadFreeUnlocking = true;
        }
        else
        {
            // With 61 seconds left, the prices for 61 and 59 are compared and the lower is
            // charged. Pay throws if the crowns don't suffice, before the vault is changed.
            var prices = Tables.UnlockPrices;
            visit.Pay(
                CurrencyType.Crowns,
                Math.Min(prices.GetCrownCosts(seconds), prices.GetCrownCosts(Math.Max(0, seconds - SecondsOfGrace))),
                $"unlock {vault.Id}");
        }
        vault.State = VaultState.Unlocked;
        vault.ExpirationTimestamp = visit.Now;
        visit.Answer.Update(SyncElementType.vaults, vault);
    }

    /// <summary>Asking again shows the same content.</summary>
    [Answers("StartOpenVault", ProfileShape.Core)]
    public static void StartOpening(Visit visit, Fields request)
    {
        var vault = Find(visit, request);
        if (!visit.Notes.VaultContents.TryGetValue(vault.Id, out var contents))
        {
            var unlocked = vault.State is VaultState.Unlocked or VaultState.Opened
                || vault.State == VaultState.Unlocking && vault.ExpirationTimestamp <= visit.Now;
            if (!unlocked) throw Refusal.TooLate("still locked");
            // Each call of visit.Roll gives new numbers, so the content must be kept for the
            // player to get what he was shown.
            visit.Notes.VaultContents[vault.Id] = contents = ContentsOf(visit, vault);
            vault.State = VaultState.Opened;
            visit.Answer.Update(SyncElementType.vaults, vault);
        }
        visit.Answer["rewards"] = contents;
    }

    [Answers("CompleteOpenVault", ProfileShape.Core)]
    public static void CompleteOpening(Visit visit, Fields request)
    {
        var vault = Find(visit, request);
        // Removing the content makes a repeated request fail here instead of granting it twice.
        if (!visit.Notes.VaultContents.Remove(vault.Id, out var contents)) throw Refusal.TooLate("never opened");
        // Without a row for the vault's tier there is no offer, and the content is given unchanged
        // and without a charge.
        if (request.Flag("juiced") && VaultContents.Offer(vault) is { } offer)
        {
            visit.Charge(CurrencyType.Crystals, offer.JuiceCost, request.Costs(), $"juice {vault.Id}");
            contents = VaultContents.Juice(contents, offer.JuicedCards);
        }
        visit.Grant(contents, $"vault {vault.Id}");
        visit.Answer["rewards"] = contents;
        visit.Count(MissionPlusRequirementType.OpenVault);

        if (vault.Type == VaultType.Free)
        {
            // The same vault is used again under its id. Its content has left the notes, so the
            // next StartOpening checks the timer and rolls anew.
            vault.State = VaultState.Unlocking;
            vault.PlayerLeagueLevel = visit.Profile.LeagueLevel;
            // If the other free vault ends in 3 hours and this one takes 4, it ends in 7; if the
            // other is ready, in 4.
            vault.ExpirationTimestamp = NextFreeVault(visit, vault);
            visit.Answer.Update(SyncElementType.vaults, vault);
        }
        else
        {
            visit.Profile.Vaults.Remove(vault);
            visit.Answer.Remove(SyncElementType.vaults, vault.Id);
            // Must follow the removal, since FillBonusVault gives nothing while the profile holds
            // a bonus vault of the same kind.
            if (vault.Type == VaultType.Bonus) visit.FillBonusVault((BonusKind)vault.ContextualData);
        }
    }

    /// <summary>A chapter's vault has a fixed content, that of a tour the prize of the player's rank; all others are random.</summary>
    static List<Reward> ContentsOf(Visit visit, Vault vault) => vault.Type switch
    {
        VaultType.Campaign when Tables.CampaignRewards.Find(vault.ContextualData) is { } reward =>
            CampaignProgress.Scripted(visit, reward, 0),
        VaultType.League when vault.AdditionalData is { } won => SeasonPrizes.Contents(visit, won),
        _ => VaultContents.Roll(vault, visit.Profile.LeagueLevel, visit.Roll("vault")),
    };

    /// <summary>Free vaults unlock one after the other.</summary>
    static long NextFreeVault(Visit visit, Vault opened) =>
        visit.Profile.Vaults.Where(vault => vault.Type == VaultType.Free && vault != opened).Select(vault => vault.ExpirationTimestamp)
            .Append(visit.Now).Max() + opened.UnlockDuration * 1000L;

    static Vault Find(Visit visit, Fields request)
    {
        var id = request.Text("id");
        return visit.Profile.Vaults.Find(vault => vault.Id == id) ?? throw Refusal.TooLate($"no vault {id}");
    }
}
