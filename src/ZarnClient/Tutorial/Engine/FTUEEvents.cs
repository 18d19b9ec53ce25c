using TolmCommon.Core;

namespace TolmCommon.Client.FirstTimeUserExperience;

public sealed class FTUETutorialTriggerReady : StaticBaseEvent<FTUETutorialTriggerReady, FTUETutorialElementTriggerSet>;

/// <summary>What became ready in the last frame can be chosen from.</summary>
public sealed class FTUETutorialPickerReady : StaticBaseEvent<FTUETutorialPickerReady>;

/// <summary>A tutorial is about to begin; what else wants the player's attention makes room.</summary>
public sealed class FTUETutorialStarted : StaticBaseEvent<FTUETutorialStarted>;

public sealed class FTUETutorialCommandComplete : StaticBaseEvent<FTUETutorialCommandComplete, IFTUETutorialElementCommand>;

/// <summary>The running tutorial will count as done when it ends.</summary>
public sealed class FTUETutorialConfirmCompletable : StaticBaseEvent<FTUETutorialConfirmCompletable>;

/// <summary>What must be undone if the tutorial is skipped from here on.</summary>
public sealed class FTUETutorialRegisterSkipCleanupAction : StaticBaseEvent<FTUETutorialRegisterSkipCleanupAction, Action>;

public sealed class FTUETutorialUnregisterSkipCleanupAction : StaticBaseEvent<FTUETutorialUnregisterSkipCleanupAction, Action>;
public sealed class FTUETutorialSkipActive : StaticBaseEvent<FTUETutorialSkipActive>;
