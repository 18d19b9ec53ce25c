/*
 * Turns messages about the program itself into analytics events: frame rates, memory, pools,
 * failed or slow requests, news and presses in the interface. Each entry of Ears ties a message to
 * a function that names the event and sets its parameters in the order in which they are listed.
 * Presses share one builder, Pressed.
 */
using TolmCommon.Core;
using ZarnClient.HelpMission;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>How the program does, and what the player presses.</summary>
static class ClientCatalogue
{
    /// <summary>
    /// In characters. A message of 300 is cut to 128; a shorter one stays whole, because the cut
    /// never goes beyond its own length, which would throw.
    /// </summary>
    const int LongestError = 128;

    /// <summary>
    /// A lowest rate still at float.MaxValue, or a highest at float.MinValue, means that no
    /// measurement has replaced it, so no event is made. Request times are rounded up to whole
    /// milliseconds: 12.1 becomes 13.
    /// </summary>
    public static Ear[] Ears { get; } =
    [
        Ear.On<TelemetrySendFrameRate, string, float, float, float>((mode, lowest, highest, average) =>
            lowest == float.MaxValue || highest == float.MinValue
                ? null
                : Event("framerate").With(("gameMode", mode), ("lowMark", lowest), ("highMark", highest), ("avgFramerate", average))),
        Ear.On<TelemetrySendMemory, string, float, float>((mode, least, most) =>
            Event("memory").With(("gameMode", mode), ("lowMark", least), ("highMark", most))),
        Ear.On<TelemetryObjectPoolUsage, string, int, int>((pool, used, size) =>
            Event("poolUsage").With(("poolType", pool), ("poolUsage", used), ("poolSize", size))),
        Ear.OnBus<BackendEventTimeout>(request => Event("gameSparksTimeout").With("paramName", request.EventName)),
        Ear.OnBus<BackendEventError>(request => Event("gameSparksError").With(
            ("paramName", request.EventName),
            ("errorMessage", request.ErrorMessage[..Math.Min(request.ErrorMessage.Length, LongestError)]))),
        Ear.On<TelemetryDeviceAuthError, string>(reason => Event("deviceAuthFail").With("errorName", reason)),
        Ear.On<TelemetryEngageRequestTiming, TimeSpan, string>((time, decision) =>
            Event("engageRequestTiming").With(("timingDuration", Math.Ceiling(time.TotalMilliseconds)), ("paramName", decision))),
        Ear.On<TelemetryEngageRequestTimeout, TimeSpan, string, int, string>((time, decision, status, error) =>
            Event("engageRequestTimeout").With(
                ("timingDuration", Math.Ceiling(time.TotalMilliseconds)), ("paramName", decision), ("responseCode", status),
                ("errorMessage", error))),
        Ear.On<TelemetryNewsRead, string>(news => Event("newsShown").With("newsName", news)),
        Ear.On<TelemetryUIInteraction, string, string, string, string>(Pressed),
        Ear.On<TelemetryHelpMissionTapped, string>(mission =>
            Pressed("Tap", "Fortress", "Help Mission", "Icon").With("helpMissionName", mission)),
        Ear.On<TelemetrySendProfileChanged>(() => Event("profile").WithKnown("avatar", ZarnCore.LocalPlayer.Instance?.Profile?.Avatar)),
    ];

    static AnalyticsEvent Event(string name) => DeltaDNAManager.CreateBaseEvent(name);

    /// <summary>
    /// Returns the event so that a caller can add to it, as the help mission does with its name
    /// after these four parameters.
    /// </summary>
    static AnalyticsEvent Pressed(string action, string location, string name, string type) => Event("uiInteraction")
        .With(("UIAction", action), ("UILocation", location), ("UIName", name), ("UIType", type));
}
