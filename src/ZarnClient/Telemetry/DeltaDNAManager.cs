/*
 * Starts the event book once the player is known, joins the rows of all catalogues, and is the
 * gate through which analytics events are recorded. Create sets up three listeners and a check on
 * each frame; when the backend and the player's id are there, OnUpdate starts everything in a
 * fixed order. Until then RecordEvent drops what it is given, except that the three listeners hold
 * their news and send it after the start. Destroy undoes whichever stage was reached.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>
/// Writes down what happens in the game, as soon as the player is known. What is heard, and what is told of it, stands in rows, one file
/// for each field of the game (<c>Catalogue</c>).
/// </summary>
public sealed class DeltaDNAManager : IGameComponent
{
    const string TrackingIdKey = "analyticsTrackingId";

    /// <summary>
    /// Static because RecordEvent and CreateBaseEvent are called without an instance; Create and
    /// Destroy reset it.
    /// </summary>
    static bool initialized;

    /// <summary>
    /// Built once, so that Destroy calls Leave on the very rows that OnUpdate joined. Each Ear
    /// holds the delegate it added, and newly made rows could not remove it.
    /// </summary>
    static readonly Ear[] Catalogue =
    [
        .. BattleCatalogue.Ears, .. ProgressCatalogue.Ears, .. KingdomCatalogue.Ears, .. GuildCatalogue.Ears, .. EconomyCatalogue.Ears,
        .. ClientCatalogue.Ears,
    ];

    /// <summary>
    /// This field and the next two hold news that came before the start. Each has room for one
    /// item, so a later one replaces an earlier one.
    /// </summary>
    ReceivedNotification? clickedNotification;
    bool pushNotificationsEnabled;
    (string Channel, string Campaign, int Id)? acquisition;
    EngageManager? engageManager;

    public static bool ReadyToRecordEvent => EventBook.HasStarted && initialized;

    public void Create()
    {
        initialized = false;
        PushNotificationClicked.AddListener(this, SendEnteredGameViaNotification);
        PushNotifcationEnabled.AddListener(this, SendPushNotificationEnabled);
        TelemetrySetAcquisition.AddListener(this, SetAcquisition);
        // The id is made on the first run only and then kept in the preferences.
        if (Preferences.GetString(TrackingIdKey) is "")
        {
            var id = Guid.NewGuid().ToString();
            Preferences.SetString(TrackingIdKey, id);
            Breadcrumbs.Add($"Register PlayerPrefUniqueTrackingID  GUID: {id}");
        }
        GameLoopEventInvoker.Instance.OnUpdateEvent += OnUpdate;
    }

    public void Destroy()
    {
        Listening.End(this);
        engageManager?.DeInit();
        engageManager = null;
        // Either the rows are joined or the check on each frame is still subscribed, never both,
        // so initialized tells which of them to undo. It must therefore be reset only after this.
        if (initialized) foreach (var ear in Catalogue) ear.Leave();
        else GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdate;
        initialized = false;
        if (EventBook.HasStarted) EventBook.Stop();
    }

    /// <summary>An event that comes before the player is known is lost.</summary>
    public static void RecordEvent(AnalyticsEvent told)
    {
        if (ReadyToRecordEvent) EventBook.Record("analytics", told.Name, told.Parameters);
    }

    /// <summary>An event that begins with the figures of a player, by default of the one at this device.</summary>
    public static AnalyticsEvent CreateBaseEvent(string name, PlayerProfile? player = null)
    {
        var told = new AnalyticsEvent(name);
        // With no profile at all, the event carries its name and no player figures.
        if ((player ?? LocalPlayer.Instance?.Profile) is not { } known) return told;
        // The result of With is not used here, so this relies on With changing the event itself.
        // Guild name and id follow only for a player in a guild.
        told.With(
            ("userXP", known.Xp), ("userLevel", known.Level), ("userLeague", known.LeagueLevel), ("userScore", known.Medals),
            ("userName", known.PlayerName), ("userGold", known.Gold), ("userPEP", known.PEP), ("userCrowns", known.Crowns),
            ("userCrystals", known.Crystals), ("userStone", known.Stone), ("userFlagGuild", known.Guild is not null));
        return known.Guild is { } guild ? told.With(("userGuildName", guild.Name), ("userGuildID", guild.Hash)) : told;
    }

    static void Upload()
    {
        if (initialized) EventBook.Upload();
    }

    /// <summary>Waits each frame until it is known who plays.</summary>
    void OnUpdate(float seconds)
    {
        if (BackendManager.Instance?.Communicator is null || !GameSparksHostObject.Instance.Available) return;
        // An empty id counts as unknown, and the check is repeated on the next frame.
        if (LocalPlayer.Instance?.Profile?.PlayerId is not { Length: > 0 } player) return;
        // Unsubscribed before anything else, so the start runs only once.
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdate;
        // Must come before the rest: it opens the book and sets initialized. Without that, events
        // from the joined rows would be dropped, and SendWhatWasHeld would only hold its news
        // again.
        StartSDK(player);
        foreach (var ear in Catalogue) ear.Join();
        EventManager.Instance.AddListener<DNAImmediateUpload>(this, Upload);
        engageManager = new();
        engageManager.Init();
        SendWhatWasHeld();
    }

    static void StartSDK(string player)
    {
        EventBook.Start(player);
        initialized = true;
        AppsFlyerComponent.Instance?.Init();
    }

    /// <summary>
    /// Calls the same methods that held the news; now that initialized is set, they record it. A
    /// link with an empty channel is dropped, and all three fields are emptied at the end.
    /// </summary>
    void SendWhatWasHeld()
    {
        if (clickedNotification is { } clicked) SendEnteredGameViaNotification(clicked);
        if (pushNotificationsEnabled) SendPushNotificationEnabled(true);
        if (acquisition is { Channel.Length: > 0 } link) SetAcquisition(link.Channel, link.Campaign, link.Id);
        (clickedNotification, pushNotificationsEnabled, acquisition) = (null, false, null);
    }

    void SendEnteredGameViaNotification(ReceivedNotification notification)
    {
        if (initialized)
            RecordEvent(CreateBaseEvent("enterGameViaNotification").With("notification_Name", (NotificationType)notification.Id));
        else clickedNotification = notification;
    }

    void SendPushNotificationEnabled(bool enabled)
    {
        if (initialized) RecordEvent(CreateBaseEvent("notificationEnabled"));
        else pushNotificationsEnabled = enabled;
    }

    void SetAcquisition(string channel, string campaign, int id)
    {
        if (initialized)
            RecordEvent(CreateBaseEvent("acquisition")
                .With(("acquisitionChannel", channel), ("campaignName", campaign), ("campaignID", id)));
        else acquisition = (channel, campaign, id);
    }
}
