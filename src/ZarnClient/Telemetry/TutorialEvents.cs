using TolmCommon.Core;

namespace ZarnClient;

/// <summary>A stage of the tutorials is over: its name, whether the player skipped it, and whether it went without asking him.</summary>
public sealed class TelemetrySendTutorialStageFinished : StaticBaseEvent<TelemetrySendTutorialStageFinished, string, bool, bool>;
