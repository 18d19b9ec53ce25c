using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>The player's permissions in his guild have arrived, or he has left it.</summary>
public sealed class GuildPermissionsUpdated : StaticBaseEvent<GuildPermissionsUpdated>;

/// <summary>
/// Knows what the player's rank allows him to do in his guild. The game service decides this. Its answer is kept until the rank changes.
/// </summary>
public sealed class GuildPermissions : IGameComponent
{
    /// <summary>These are requested together. Permissions that depend on another member are requested when they are needed.</summary>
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

    /// <returns>False if the answer hasn't arrived yet. <see cref="GuildPermissionsUpdated"/> is sent when it does.</returns>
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
        AskForPermissions(guild);
        return false;
    }

    public bool IsPermissionGranted(GuildAction action) => allowedGuildActions.Contains(action);

    async void AskForPermissions(string guild)
    {
        var answer = await House.Service.CheckForPermission(
            guild, GlobalGuildActions.Select(action => new PermissionsCheckMetaData(action)));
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

    void OnGuildUpdated()
    {
        if (localPlayerRank != GuildUtilities.LocalPlayerGuildRank) RequeryPermissions();
    }
}
