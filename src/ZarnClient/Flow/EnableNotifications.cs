using TolmCommon.Core;

namespace ZarnClient;

/// <summary>The player knows the game well enough to be told of things while he is away.</summary>
public sealed class EnableNotifications : StaticBaseEvent<EnableNotifications>;
