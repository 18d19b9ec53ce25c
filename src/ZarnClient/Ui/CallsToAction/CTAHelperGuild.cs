using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;
using static ZarnClient.UI.CTATypeGuild;

namespace ZarnClient.UI;

/// <summary>Sets the markers for what waits in the guild: requests, points to donate and new messages.</summary>
public sealed class CTAHelperGuild : IGameComponent
{
    public static readonly CTAKey Key = new(CTACategory.GuildRootButton);

    public static bool HasUnseenGuildWallMessage =>
        GuildUtilities.LocalPlayerGuild is { } guild
        && guild.LatestWallPostDate > CTAComponent.Instance?.GetCustomUserData(CTACustomUserDataKey.LastSeenGuildMessage);

    public static void MarkMostRecentGuildWallMessage(long postDate)
    {
        if (postDate > CTAComponent.Instance?.GetCustomUserData(CTACustomUserDataKey.LastSeenGuildMessage))
            CTAComponent.Instance.SetCustomUserData(CTACustomUserDataKey.LastSeenGuildMessage, postDate);
    }

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, (_, _) => Update());
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, (_, _) => Update());
        EventManager.Instance.AddListener<GuildUpdated>(this, (_, _) => Update());
        EventManager.Instance.AddListener<GuildChatMessageReceived>(this, (_, _) => Update());
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
        CTACustomUserDataChangedEvent.AddListener(this, (_, _) => Update());
        GuildPermissionsUpdated.AddListener(this, Update);
    }

    static void OnModeEntered(object? sender, EventArgs arguments)
    {
        if (((GameModeStateEnteredEvent)sender!).StateType != typeof(GameModeGuildState)) return;
        if (GuildUtilities.LocalPlayerGuild is not null) CTAComponent.Instance?.Set(Key, (int)InGuild, sessionOnly: false);
        Update();
    }

    static void Update()
    {
        if (CTAComponent.Instance is not { } store || LocalPlayer.Instance?.Profile is null) return;
        var guild = GuildUtilities.LocalPlayerGuild;
        if (guild is null) store.Clear(Key, (int)InGuild);
        var isNew = guild is not null && !store.Check(Key, (int)InGuild);
        store.Toggle(
            Key, (int)GuildPrimaryActivity, isNew || GuildUtilities.HasPendingGuildActivity || CanAnswerRequests(guild), sessionOnly: true);
        store.Toggle(Key, (int)NewGuildWallMessage, HasUnseenGuildWallMessage, sessionOnly: true);
    }

    static bool CanAnswerRequests(Guild? guild) =>
        guild is { PendingJoinRequestCount: > 0 }
        && GuildPermissions.Instance is { } permissions
        && permissions.CheckPermissions()
        && permissions.IsPermissionGranted(GuildAction.inviteToGuild);
}
