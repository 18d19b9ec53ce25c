using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient;

/// <summary>The player has defended his fortress in a challenge, won or lost.</summary>
public sealed class TelemetryCompleteGoddessChallenge : StaticBaseEvent<TelemetryCompleteGoddessChallenge, CombatResults>;
