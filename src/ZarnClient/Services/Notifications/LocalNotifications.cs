/*
 * Builds a list of reminders from the player's profile and guild and hands it to Reminders.Current
 * as a whole. StartNotifications empties the shared list, lets the Plan methods append to it
 * through ScheduleLocalNotification, and passes it on. CancelAllNotifications, which also runs on
 * OnAppResumed, passes an empty list instead. Neither reaches Reminders.Current before
 * NotificationManager is initialized.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>Plans what the desktop tells the player while he is away, and takes it back when he plays again.</summary>
public sealed class LocalNotifications : IGameComponent
{
    const int TwentyFourHours = 86_400, SecondsUntilForgotten = 300;

    readonly List<Reminder> reminders = [];

    public static LocalNotifications? Instance { get; private set; }

    static StringTableComponent Texts => StringTableComponent.Instance!;

    public void Create()
    {
        Instance = this;
        EventManager.Instance.AddListener<OnAppResumed>(this, CancelAllNotifications);
    }

    public void Destroy() => Instance = null;

    /// <summary>Called when the player turns to something else. Replaces what was planned before.</summary>
    public void StartNotifications()
    {
        if (NotificationManager.Instance is not { Initialized: true } || LocalPlayer.Instance?.Profile is not { } player) return;
        reminders.Clear();
        PlanVaults(player);
        PlanGuildVault();
        PlanMissions(player);
        PlanKingdom(player);
        Reminders.Current.Plan(reminders);
    }

    public void CancelAllNotifications()
    {
        reminders.Clear();
        if (NotificationManager.Instance is { Initialized: true }) Reminders.Current.Plan([]);
    }

    /// <summary>
    /// Takes a duration and not a moment, so a local clock that differs from the server's doesn't
    /// change the wait. Fractions are cut off: 59.9 seconds become 59. PlanVaults passes a title
    /// that is already localized, which goes through SafeLocalize again.
    /// </summary>
    void ScheduleLocalNotification(double seconds, string title, string text, NotificationType type) =>
        reminders.Add(new((int)type, Clock.UtcNow.AddSeconds((int)seconds), Texts.SafeLocalize(title), Texts.SafeLocalize(text)));

    void PlanVaults(PlayerProfile player)
    {
        // Stays at -1 if no vault is being unlocked with its end still ahead. Zero is a real
        // value: a vault that is ready right now.
        var last = -1.0;
        foreach (var vault in player.Vaults.Where(IsUnlocking))
        {
            var seconds = SecondsUntil(vault.ExpirationTimestamp);
            if (seconds < 0) continue;
            last = Math.Max(last, seconds);
            ScheduleLocalNotification(
                seconds, Texts.LocalizeFormat("$NOTIFICATION_VAULT_READY_TITLE", Texts.SafeLocalize($"$VAULT_NAME_{vault.Tier}")),
                "$NOTIFICATION_VAULT_READY",
                vault.Type == VaultType.Free ? NotificationType.FreeVault : NotificationType.RaidVault);
        }
        // Counts from the vault that finishes last: with 3,600 and 7,200 seconds left, the
        // reminder is due after 7,200 + 86,400 = 93,600. Only if no vault was planned above does a
        // locked one, of whatever type, bring a reminder after 300 seconds.
        if (last >= 0)
            ScheduleLocalNotification(
                last + TwentyFourHours, "$NOTIFICATION_OPEN_VAULT_SLOTS_TITLE", "$NOTIFICATION_OPEN_VAULT_SLOTS",
                NotificationType.VaultReminder);
        else if (player.Vaults.Exists(vault => vault.State == VaultState.Locked))
            ScheduleLocalNotification(
                SecondsUntilForgotten, "$NOTIFICATION_FORGOT_UNLOCK_TITLE", "$NOTIFICATION_FORGOT_UNLOCK",
                NotificationType.ForgotVaultUnlock);

        static bool IsUnlocking(Vault vault) =>
            vault is { State: VaultState.Unlocking, Type: VaultType.Raid or VaultType.Free };
    }

    /// <summary>The player can give again, or the next chest begins.</summary>
    void PlanGuildVault()
    {
        if (GuildUtilities.LocalPlayerGuild is null) return;
        // Without a vault there is nothing to donate to, so only the start of the next one is
        // planned.
        if (GuildUtilities.LocalPlayerGuildVault is not { } vault)
        {
            ScheduleLocalNotification(
                GuildUtilities.TimeUntilGuildVaulStart.TotalSeconds, "$NOTIFICATION_GUILD_VAULT_REFRESHED_TITLE",
                "$NOTIFICATION_GUILD_VAULT_REFRESHED", NotificationType.GuildVaultRefresh);
            return;
        }
        // While points remain the player can donate already, and at the highest tier there is
        // nothing left to reach, so neither case needs a reminder.
        if (vault.Tier >= GuildUtilities.MaxGuildVaultTier || GuildUtilities.PointsRemainingToDonate != 0) return;
        if (GuildUtilities.IsThereRemainingTimeInCurrentDonationSession(out var window))
            ScheduleLocalNotification(
                window.TotalSeconds, "$NOTIFICATION_GUILD_VAULT_DONATION_READY_TITLE", "$NOTIFICATION_GUILD_VAULT_DONATION_READY",
                NotificationType.GuildVaultDonations);
    }

    /// <summary>All errands change at the end of the player's day.</summary>
    void PlanMissions(PlayerProfile player)
    {
        if (player is not { MissionsPlus.Count: > 0, DailyAccumulators: { } today }) return;
        // Leaves out ends that have passed and those less than a second away, which would be cut
        // to 0 and fall due at once.
        if (SecondsUntil(today.ExpirationTs) is >= 1 and var next)
            ScheduleLocalNotification(
                next, "$NOTIFICATION_NEW_DAILY_MISSIONS_TITLE", "$NOTIFICATION_NEW_DAILY_MISSIONS", NotificationType.MissionsAvailable);
    }

    /// <summary>All heroes have recovered, and the next party has arrived.</summary>
    void PlanKingdom(PlayerProfile player)
    {
        if (player.KingdomMap?.RaidParties is not { } parties) return;
        // The slowest hero decides: 100, 0 and 900 seconds give 900. Without heroes DefaultIfEmpty
        // supplies a 0, where Max alone would throw, and nothing is planned.
        var healed = player.PlayerCards.Where(card => card.CardType == CardType.Hero)
            .Select(hero => KingdomsCoreHelper.GetHeroHealth(hero, player).TimeUntilFull.TotalSeconds).DefaultIfEmpty().Max();
        if (healed > 0)
            ScheduleLocalNotification(
                healed, "$NOTIFICATION_ALL_STARS_HEALED_TITLE", "$NOTIFICATION_ALL_STARS_HEALED", NotificationType.RaidPartyReady);
        // The earliest arrival decides. The factor brings TravelTime to the unit of DepartTs, and
        // as a long it keeps the product from overflowing an int. Past arrivals are dropped before
        // Min, or one of them would hide those still to come.
        var arrived = parties
            .Where(party => party.TravelTime != 0 && party.Status is not (RaidPartyStatus.sieging or RaidPartyStatus.assaulting))
            .Select(party => SecondsUntil(party.DepartTs + party.TravelTime * 1000L)).Where(seconds => seconds > 0).DefaultIfEmpty().Min();
        if (arrived > 0)
            ScheduleLocalNotification(
                arrived, "$NOTIFICATION_RAID_PARTY_ARRIVED_TITLE", "$NOTIFICATION_RAID_PARTY_ARRIVED", NotificationType.RaidPartyReady);
    }

    /// <summary>
    /// Negative once the timestamp has passed. Both moments follow the server's time, so a wrong
    /// clock on the player's machine doesn't distort the difference.
    /// </summary>
    static double SecondsUntil(long timestamp) =>
        (BackendManager.ServerTimestampToDateTime(timestamp) - BackendManager.UtcNowServerAdjusted).TotalSeconds;
}
