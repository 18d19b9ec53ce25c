using TolmCommon.Core;

namespace ZarnCore;

/// <summary>Where the player goes when a replay ends.</summary>
public enum ReplayFlowDestination { None, Log, Guild }

public enum ReplayVersioningState { Valid, MismatchedClientRulesData }

/// <summary>Lists stored battles and starts them again.</summary>
public sealed partial class ReplayManagerComponent : IGameComponent
{
    public static ReplayManagerComponent? Instance { get; private set; }

    public ReplayFlowDestination DestinationState { get; set; }

    /// <summary>How the stored battle ended; a surrender is repeated, everything else comes about by itself.</summary>
    public CombatCompleteCondition CompleteCondition { get; set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null;
}
