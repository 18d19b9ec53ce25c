/*
 * Asks HelpMissionManager for the mission to show and fills the icon and text with it. It asks
 * again when it is enabled, when a mission was completed and when a lesson begins or ends. A tap
 * reports the shown mission and calls its MoveToLocation.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnCore;

namespace ZarnClient.HelpMission;

/// <summary>Shows the current suggestion on the home screen and leads to it. It is hidden during lessons.</summary>
public sealed class HelpMissionWidget : Component
{
    public int levelRequirement = 1;
    public required FluidImage icon;
    public required FluidText message;
    public required FluidButton startButton;
    public required SceneObject view;
    public required IReadOnlyDictionary<HelpMissionType, string> missionResources;

    /// <summary>
    /// What the view shows at present; null while it is hidden, and then a tap does nothing.
    /// </summary>
    HelpMission? shown;
    bool isResting;

    static bool HasLesson => FTUEComponent.Instance is { HasActiveTutorial: true } or { HasPendingTutorial: true };

    public void HandleActiveMission()
    {
        // Remembered so that OnUpdate can tell when a lesson has begun or ended since.
        isResting = HasLesson;
        shown = !isResting && LocalPlayer.Instance?.Profile is { } player && player.Level >= levelRequirement
            ? HelpMissionManager.Instance?.GetActiveMission()
            : null;
        view.SetActive(shown is not null);
        if (shown is null) return;
        // Types without an entry get the "hint" icon.
        icon.Sprite = Sprites.Find("icons/" + missionResources.GetValueOrDefault(shown.Type, "hint"));
        message.Text = shown.Message;
    }

    protected override void OnWake() => startButton.Clicked.Add(() =>
    {
        // Read at the time of the tap, so one handler serves all missions shown over time.
        if (shown is not { } mission) return;
        TelemetryHelpMissionTapped.SendMessage(mission.Type.ToString());
        mission.MoveToLocation();
    });

    protected override void OnEnable()
    {
        HelpMissionCompleted.AddListener(this, HandleActiveMission);
        HandleActiveMission();
    }

    protected override void OnUpdate()
    {
        // Compares two flags each frame and refreshes only on a difference, as refreshing may
        // switch missions and write preferences.
        if (isResting != HasLesson) HandleActiveMission();
    }
}
