using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

public enum ToastType { DailyMission, DailyMissionPlus }

public enum ToastAction { Shown, RedirectTapped }

/// <summary>The player has made progress in a mission.</summary>
public sealed class TelemetryDailyMissionProgress : StaticBaseEvent<TelemetryDailyMissionProgress, ProgressionToast>;

public sealed class TelemetryProgressionToast : StaticBaseEvent<TelemetryProgressionToast, ProgressionToast, ToastAction>;

/// <summary>A message about a mission's progress that is shown for a short time.</summary>
public sealed class ProgressionToast
{
    public required MissionProgress Progression { get; init; }
    public ToastType Type { get; init; }
    public PlusMission? MissionPlus { get; init; }

    /// <summary>True where the player can't open the missions.</summary>
    public bool SuppressRedirect { get; set; }

    public Action<ProgressionToast>? OnToastEnd { get; init; }
    public Action<ProgressionToast>? OnToastRedirect { get; init; }
}
