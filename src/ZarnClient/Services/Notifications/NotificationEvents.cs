using TolmCommon.Core;

namespace ZarnClient;

/// <summary>What the desktop can tell the player while the game is closed.</summary>
public enum NotificationType
{
    None = 0,
    RaidVault = 1,
    VaultReminder = 2,
    ForgotVaultUnlock = 3,
    FreeVault = 4,
    GoldMineCollect = 1000,
    CrystalFarmCollect = 1001,
    GuildVaultReward = 1200,
    GuildVaultRefresh = 1201,
    GuildVaultDonations = 1202,
    GuildInvite = 1203,
    SeasonNew = 1300,
    SeasonEndJoined = 1301,
    SeasonEndNoJoined = 1302,
    SeasonEndRewards = 1303,
    MissionsAvailable = 1400,
    RaidPartyReady = 2000,
}

/// <summary>A notification that was shown. Its id is a <see cref="NotificationType"/>.</summary>
public sealed record ReceivedNotification(int Id, string Title, string Text);

/// <summary>The player has opened a notification.</summary>
public sealed class PushNotificationClicked : StaticBaseEvent<PushNotificationClicked, ReceivedNotification>;

/// <summary>These notifications fell due while nobody could show them.</summary>
[Offered]
public sealed class PushNotificationsReceived : StaticBaseEvent<PushNotificationsReceived, List<ReceivedNotification>>;

/// <summary>Notifications work on this machine.</summary>
public sealed class PushNotifcationEnabled : StaticBaseEvent<PushNotifcationEnabled, bool>;
