using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient;

/// <summary>What the player may do in his guild has become known, or he has no guild any more.</summary>
public sealed class GuildPermissionsUpdated : StaticBaseEvent<GuildPermissionsUpdated>;

/// <summary>
/// What the player's rank allows him in his guild. The game service decides; its answer holds for as long as he keeps the rank.
/// </summary>
public sealed class GuildPermissions : IGameComponent
{
    /// <summary>What concerns a single member is asked for when it matters.</summary>
    static readonly GuildAction[] GlobalGuildActions =
    [
        GuildAction.updateDescription, GuildAction.changeJoinMethod, GuildAction.changeMedalRequirement, GuildAction.updateName,
        GuildAction.inviteToGuild, GuildAction.updateMotd, GuildAction.updateBanner, GuildAction.changeRegion,
    ];

    readonly List<GuildAction> allowedGuildActions = new(GlobalGuildActions.Length);
    MemberRank? localPlayerRank;
    bool serverQueryInProgress, requeryImmediately;

    public static GuildPermissions? Instance { get; private set; }

    public void Create()
    {
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null;
        localPlayerRank = null;
        allowedGuildActions.Clear();
    }

    /// <returns>False when the answer is still to come; <see cref="GuildPermissionsUpdated"/> tells when.</returns>
    public bool CheckPermissions() => localPlayerRank is not null || RequeryPermissions();

    /// <inheritdoc cref="CheckPermissions"/>
    public bool RequeryPermissions()
    {
        if (serverQueryInProgress)
        {
            requeryImmediately = true;
            return false;
        }
        var wasKnown = localPlayerRank is not null;
        localPlayerRank = null;
        allowedGuildActions.Clear();
        if (GuildUtilities.LocalPlayerGuild is not { Hash: { } guild })
        {
            if (wasKnown) GuildPermissionsUpdated.SendMessage();
            return true;
        }
        (serverQueryInProgress, requeryImmediately) = (true, false);
        BackendManager.Instance!.Communicator!.CheckForPermission(guild, GlobalGuildActions.Select(action => new PermissionsCheckMetaData(action)), OnGuildPermissionResponse);
        return false;
    }

    public bool IsPermissionGranted(GuildAction action) => allowedGuildActions.Contains(action);

    void OnGuildPermissionResponse(CheckForPermissionResponse answer)
    {
        serverQueryInProgress = false;
        if (Instance != this || answer.BaseResponse.HasErrors) return;
        if (requeryImmediately)
        {
            RequeryPermissions();
            return;
        }
        localPlayerRank = GuildUtilities.LocalPlayerGuildRank;
        for (var i = 0; i < answer.Results!.Count; i++)
            if (answer.Results[i]) allowedGuildActions.Add(answer.Data![i].Action);
        GuildPermissionsUpdated.SendMessage();
    }

    void OnGuildUpdated(object? sender, EventArgs arguments)
    {
        if (localPlayerRank != GuildUtilities.LocalPlayerGuildRank) RequeryPermissions();
    }
}
