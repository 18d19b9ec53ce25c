/*
 * Decides whether the guild button calls the player, by comparing what waits in the guild with
 * what he knew on his last visit. Each listener added in Create leads to Update, which
 * recalculates the markers from the profile and the guild. The visit itself is kept as the InGuild
 * flag, while the knowledge about donations and requests lives in two fields and starts empty with
 * each new instance.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;
using static ZarnClient.UI.CTATypeGuild;

namespace ZarnClient.UI;

/// <summary>
/// Sets the markers for what waits in the guild: requests, points to donate and new messages. They stop once the player has been there.
/// </summary>
public sealed class CTAHelperGuild : IGameComponent
{
    public static readonly CTAKey Key = new(CTACategory.GuildRootButton);

    bool knowsHeCanDonate;
    int knownRequests;

    /// <summary>
    /// If there is no CTAComponent, the comparison with null is false, so no message counts as
    /// unseen.
    /// </summary>
    public static bool HasUnseenGuildWallMessage =>
        GuildUtilities.LocalPlayerGuild is { } guild
        && guild.LatestWallPostDate > CTAComponent.Instance?.GetCustomUserData(CTACustomUserDataKey.LastSeenGuildMessage);

    public static void MarkMostRecentGuildWallMessage(long postDate)
    {
        // The saved date only moves forward, so showing an older message can't make newer ones
        // unseen again.
        if (postDate > CTAComponent.Instance?.GetCustomUserData(CTACustomUserDataKey.LastSeenGuildMessage))
            CTAComponent.Instance.SetCustomUserData(CTACustomUserDataKey.LastSeenGuildMessage, postDate);
    }

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, Update);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, Update);
        EventManager.Instance.AddListener<GuildUpdated>(this, Update);
        EventManager.Instance.AddListener<GuildChatMessageReceived>(this, Update);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, Update);
        CTACustomUserDataChangedEvent.AddListener(this, (_, _) => Update());
        GuildPermissionsUpdated.AddListener(this, Update);
    }

    void Update()
    {
        if (CTAComponent.Instance is not { } store || LocalPlayer.Instance?.Profile is not { } player) return;
        var guild = GuildUtilities.LocalPlayerGuild;
        // Leaving the guild forgets the visit, so the next guild counts as new until the player
        // has entered it.
        if (guild is null) store.Clear(Key, (int)InGuild);
        else if (GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(GameModeGuildState)) == true)
        {
            store.Set(Key, (int)InGuild, sessionOnly: false);
            (knowsHeCanDonate, knownRequests) = (true, guild.PendingJoinRequestCount);
        }
        var isNew = guild is not null && !store.Check(Key, (int)InGuild);
        var canDonate = guild is not null && GuildUtilities.PointsRemainingToDonate > 0;
        // Once nothing is left to donate this turns false, so points that come later call again.
        knowsHeCanDonate &= canDonate;
        // Answered requests lower the known count: with 3 known and 1 left it becomes 1, so the
        // next request makes 2 and calls again.
        knownRequests = Math.Min(knownRequests, guild?.PendingJoinRequestCount ?? 0);
        var waits = guild is null
            ? GuildUtilities.HasPendingGuildActivity
            : canDonate && !knowsHeCanDonate || guild.PendingJoinRequestCount > knownRequests && CanAnswerRequests;
        store.Toggle(Key, (int)GuildPrimaryActivity, isNew || waits || HasWonChest(player), sessionOnly: true);
        store.Toggle(Key, (int)NewGuildWallMessage, HasUnseenGuildWallMessage, sessionOnly: true);
    }

    static bool HasWonChest(PlayerProfile player) => player.Vaults.Exists(vault => vault.Type == VaultType.Guild);

    static bool CanAnswerRequests =>
        GuildPermissions.Instance is { } permissions
        && permissions.CheckPermissions()
        && permissions.IsPermissionGranted(GuildAction.inviteToGuild);
}
