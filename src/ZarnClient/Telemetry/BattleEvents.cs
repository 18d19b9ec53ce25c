using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient;

/// <summary>An attack or a defence has begun.</summary>
public sealed class TelemetrySendBattleStarted : StaticBaseEvent<TelemetrySendBattleStarted>;

/// <summary>The player has defended his fortress in a challenge, won or lost.</summary>
public sealed class TelemetryCompleteGoddessChallenge : StaticBaseEvent<TelemetryCompleteGoddessChallenge, CombatResults>;
