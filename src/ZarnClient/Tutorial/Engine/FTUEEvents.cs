using TolmCommon.Core;

namespace TolmCommon.Client.FirstTimeUserExperience;

public sealed class FTUETutorialTriggerReady : StaticBaseEvent<FTUETutorialTriggerReady, FTUETutorialElementTriggerSet>;

/// <summary>All tutorials that became ready in the last frame are known, so that one can be chosen.</summary>
public sealed class FTUETutorialPickerReady : StaticBaseEvent<FTUETutorialPickerReady>;

/// <summary>A tutorial is about to start. Everything else that needs the player's attention should wait.</summary>
public sealed class FTUETutorialStarted : StaticBaseEvent<FTUETutorialStarted>;

public sealed class FTUETutorialCommandComplete : StaticBaseEvent<FTUETutorialCommandComplete, IFTUETutorialElementCommand>;

/// <summary>The current tutorial will count as completed when it ends.</summary>
public sealed class FTUETutorialConfirmCompletable : StaticBaseEvent<FTUETutorialConfirmCompletable>;

/// <summary>Registers an action that undoes a change if the tutorial is skipped.</summary>
public sealed class FTUETutorialRegisterSkipCleanupAction : StaticBaseEvent<FTUETutorialRegisterSkipCleanupAction, Action>;

public sealed class FTUETutorialUnregisterSkipCleanupAction : StaticBaseEvent<FTUETutorialUnregisterSkipCleanupAction, Action>;
public sealed class FTUETutorialSkipActive : StaticBaseEvent<FTUETutorialSkipActive>;
