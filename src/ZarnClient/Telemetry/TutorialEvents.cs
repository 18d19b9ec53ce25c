using TolmCommon.Core;

namespace ZarnClient;

/// <summary>A tutorial has ended: its name, whether the player has skipped it, and whether it was skipped automatically.</summary>
public sealed class TelemetrySendTutorialStageFinished : StaticBaseEvent<TelemetrySendTutorialStageFinished, string, bool, bool>;
