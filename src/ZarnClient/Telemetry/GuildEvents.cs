using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>The player has created a guild.</summary>
public sealed class TelemetryGuildCreate : StaticBaseEvent<TelemetryGuildCreate>;

/// <summary>The player has confirmed that he leaves his guild.</summary>
public sealed class TelemetryGuildLeave : StaticBaseEvent<TelemetryGuildLeave>;

/// <summary>The player has asked to join that guild.</summary>
public sealed class TelemetryGuildRequest : StaticBaseEvent<TelemetryGuildRequest, Guild>;

/// <summary>The player has changed these settings of his guild.</summary>
public sealed class TelemetryGuildSettings : StaticBaseEvent<TelemetryGuildSettings, Guild>;

/// <summary>An invitation was accepted (1) or declined (-1).</summary>
public sealed class TelemetryGuildInviteEntry : StaticBaseEvent<TelemetryGuildInviteEntry, int, Guild?>;

/// <summary>The player has accepted or refused a request to join his guild.</summary>
public sealed class TelemetryGuildAccepted : StaticBaseEvent<TelemetryGuildAccepted, string>;

public sealed class TelemetryGuildRejected : StaticBaseEvent<TelemetryGuildRejected, string>;

/// <summary>The player watches a battle that a member has shared.</summary>
public sealed class TelemetryGuildReplay : StaticBaseEvent<TelemetryGuildReplay, GuildWallMessage>;

/// <summary>The player has given so many copies of a card to his guild's vault.</summary>
public sealed class TelemetryGuildDonate : StaticBaseEvent<TelemetryGuildDonate, Card, int>;

/// <summary>The player has sent that member away.</summary>
public sealed class TelemetryGuildKick : StaticBaseEvent<TelemetryGuildKick, string>;

/// <summary>A member's new rank, and by how many ranks he rose.</summary>
public sealed class TelemetryGuildRank : StaticBaseEvent<TelemetryGuildRank, string, MemberRank, int>;

public sealed class TelemetryGuildInviteSent : StaticBaseEvent<TelemetryGuildInviteSent, string>;
public sealed class TelemetryGuildInviteRescinded : StaticBaseEvent<TelemetryGuildInviteRescinded, string>;
