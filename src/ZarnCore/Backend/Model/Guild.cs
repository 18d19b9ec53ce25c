namespace ZarnCore.Backend.Model;

/// <summary><see cref="Count"/> is the number of ranks.</summary>
public enum MemberRank { member, veteran, officer, coLeader, leader, Count }

public enum GuildAction
{
    updateDescription,
    changeJoinMethod,
    changeMedalRequirement,
    updateName,
    kickMember,
    inviteToGuild,
    updateMotd,
    updateBanner,
    changeMemberRank,
    changeRegion,
}

/// <summary>Sent as "open", "private" or "auto".</summary>
public enum GuildJoinMethod { openGuild, privateGuild, autoGuild }

public enum InviteType { Requested, Invited }

public sealed class Guild : BaseModel
{
    /// <summary>The age of the local copy, by the service's clock.</summary>
    public long DataGenerationTime { get; set; }

    public string? Name { get; set; }

    /// <summary>Identifies the guild in every request. A record without it means that there is no guild.</summary>
    public string? Hash { get; set; }

    public string? Description { get; set; }
    public string? JoinMethod { get; set; }
    public int RegionId { get; set; }
    public Banner Banner { get; set; } = new();
    public int GuildMedals { get; set; }
    public int MemberCount { get; set; }
    public int MedalRequirement { get; set; }
    public Dictionary<string, MemberRank> MemberRanks { get; set; } = [];
    public List<MemberInfo> MemberInfo { get; set; } = [];

    /// <summary>Whether the player who asked has an open request or invitation.</summary>
    public bool HasInvite { get; set; }

    /// <summary>Whether the player who asked may join.</summary>
    public bool InviteApproved { get; set; }

    public GuildVault? GuildVault { get; set; }
    public long CreatedTs { get; set; }
    public long UpdatedTs { get; set; }
    public long LatestWallPostDate { get; set; }
    public int PendingJoinRequestCount { get; set; }

    /// <summary>In whole hours. The weekly vault begins by this time zone.</summary>
    public int UtcOffset { get; set; }

    public string? CreatedPlayerId { get; set; }
    public GateKeeper1? GateKeeper1 { get; set; }
    public GateKeeper1? GateKeeper2 { get; set; }
    public int UnlockedBiome { get; set; } = 1;
}

public sealed class GuildVault : BaseModel
{
    /// <summary>0 while no vault is running.</summary>
    public long CreatedTs { get; set; }

    public long EndTs { get; set; }
    public int Tier { get; set; }

    /// <summary>The points donated for the next tier.</summary>
    public int DonatedPoints { get; set; }

    /// <summary>The donation periods of each member; the last one is the current one.</summary>
    public Dictionary<string, DonationInfo[]> DonationHistory { get; set; } = [];
}

public sealed class DonationInfo
{
    public long CreatedTs { get; set; }
    public int CardsDonated { get; set; }
    public int PointsDonated { get; set; }
}

public sealed class GuildInvite : BaseModel
{
    public string? SenderId { get; set; }
    public string? ReceiverId { get; set; }

    /// <summary>The guild's hash.</summary>
    public string? GuildId { get; set; }

    public InviteType InviteType { get; set; }
    public bool Approved { get; set; }
    public long CreatedTs { get; set; }
    public long ExpireTs { get; set; }
}

public sealed class MemberInfo
{
    public string? Name { get; set; }
    public MemberRank Rank { get; set; }
    public int Medals { get; set; }
    public int Level { get; set; }
    public int LeagueLevel { get; set; }
    public string? Avatar { get; set; }
    public string? PlayerId { get; set; }
}

/// <summary>What a guild search asks for. A negative region or no join method means any.</summary>
public struct GuildSearchQuery
{
    public int Limit { get; set; }
    public int Page { get; set; }
    public int MinMembers { get; set; }
    public int MaxMembers { get; set; }
    public int MedalRequirement { get; set; }
    public string? Query { get; set; }
    public int RegionId { get; set; }
    public string? JoinMethod { get; set; }
}

/// <summary>Asks the service whether the player may do something in his guild.</summary>
public sealed class PermissionsCheckMetaData(GuildAction action)
{
    readonly List<KeyValuePair<string, string>> metaData = [];

    public PermissionsCheckMetaData() : this(GuildAction.updateDescription) { }

    public GuildAction Action { get; set; } = action;

    public IReadOnlyList<KeyValuePair<string, string>> MetaData => metaData;

    public void AddMetaData(string? name, string? value)
    {
        if (!string.IsNullOrEmpty(name) && !string.IsNullOrEmpty(value)) metaData.Add(new(name, value));
    }
}
