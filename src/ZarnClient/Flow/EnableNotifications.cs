using TolmCommon.Core;

namespace ZarnClient;

/// <summary>The player has got so far that he may be asked for notifications.</summary>
public sealed class EnableNotifications : StaticBaseEvent<EnableNotifications>;
