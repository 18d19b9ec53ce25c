using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

public enum ToastType { DailyMission, DailyMissionPlus }

public enum ToastAction { Shown, RedirectTapped }

/// <summary>A mission has come further.</summary>
public sealed class TelemetryDailyMissionProgress : StaticBaseEvent<TelemetryDailyMissionProgress, ProgressionToast>;

public sealed class TelemetryProgressionToast : StaticBaseEvent<TelemetryProgressionToast, ProgressionToast, ToastAction>;

/// <summary>News about a mission, to be shown for a moment.</summary>
public sealed class ProgressionToast
{
    public required MissionProgress Progression { get; init; }
    public ToastType Type { get; init; }
    public PlusMission? MissionPlus { get; init; }

    /// <summary>Where the player can't go to his missions from.</summary>
    public bool SuppressRedirect { get; set; }

    public Action<ProgressionToast>? OnToastEnd { get; init; }
    public Action<ProgressionToast>? OnToastRedirect { get; init; }
}
