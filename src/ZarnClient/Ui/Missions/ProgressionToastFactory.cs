using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Finds missions with new progress, and shows them one after another when the player is at home or on the kingdom map.</summary>
public sealed class ProgressionToastFactory : IGameComponent
{
    readonly Queue<ProgressionToast> toastQueue = [];
    readonly Dictionary<int, int> missionPlusIdToProgressDict = [];
    bool inSafeScreen, loadMissionScreenOnSafeState;

    public static ProgressionToastFactory? Instance { get; private set; }

    public bool ToastsRemaining => toastQueue.Count > 0;

    static FluidLayoutGroup Widgets => GameMenu.Instance!.GetGroup(GameMenuLayoutCollectionID.Misc);

    /// <summary>A message would lie on the window that the player reads. It waits until that is closed.</summary>
    static bool IsReading => Widgets.GetLayoutInGroup(layout => layout is QueryWindow) is not null;

    public void Create()
    {
        GameMenu.Instance!.Screens.TopLayoutChanged.AddListener(this, OnTopLayoutChanged);
        Widgets.OnPostRemoveLayout.AddListener(this, (_, closed) =>
        {
            if (closed is QueryWindow && inSafeScreen) CheckMissionToasts();
        });
        YourFortressScreenEnteredIdleState.AddListener(this, CheckSafeScreen);
        KingdomScreenEnteredIdleState.AddListener(this, CheckSafeScreen);
        Instance = this;
    }

    public void Destroy() => Instance = null;

    /// <summary>The missions that the next check would show.</summary>
    public List<PlusMission> GetMissionPlusWithProgress() =>
        LocalPlayer.Instance?.Profile?.MissionsPlus.FindAll(mission =>
            mission.Progress > 0 && missionPlusIdToProgressDict.GetValueOrDefault(mission.InternalId, mission.Progress) != mission.Progress)
        ?? [];

    public void CheckMissionToasts()
    {
        if (LocalPlayer.Instance?.Profile is not { } profile || FTUEComponent.Instance is { HasActiveTutorial: true }) return;
        foreach (var mission in GetMissionPlusWithProgress())
        {
            var toast = new ProgressionToast
            {
                Progression = MissionProgress.GetProgressObject(mission, missionPlusIdToProgressDict[mission.InternalId]),
                MissionPlus = mission,
                OnToastEnd = _ => HandleToastEnd(),
                OnToastRedirect = _ => HandleMissionRedirectPressed(),
            };
            toastQueue.Enqueue(toast);
            TelemetryDailyMissionProgress.SendMessage(toast);
        }
        foreach (var mission in profile.MissionsPlus) missionPlusIdToProgressDict[mission.InternalId] = mission.Progress;
        if (!ToastsRemaining || IsReading) return;
        if (GameMenu.Instance!.TryGetLayout<ProgressionToastWidget>(out var shown) && shown.IsPlaying) return;
        GameMenu.Instance.OpenMiscWidget<ProgressionToastWidget>();
        TriggerNextToast();
    }

    /// <summary>
    /// Messages wait until all other screens of the homecoming have been shown. They are dropped if the player opens the missions.
    /// </summary>
    void OnTopLayoutChanged(FluidLayoutStack screens, FluidLayout? previousTop)
    {
        inSafeScreen = screens.TopLayout is YourFortressScreen or KingdomMapScreen;
        if (screens.TopLayout is DailyMissionScreen) toastQueue.Clear();
        if (!inSafeScreen) CloseToastWidget();
    }

    void CheckSafeScreen()
    {
        if (loadMissionScreenOnSafeState) ShowMissions();
        else CheckMissionToasts();
    }

    void TriggerNextToast()
    {
        var toast = toastQueue.Dequeue();
        toast.SuppressRedirect = !inSafeScreen;
        GameMenu.Instance!.GetLayout<ProgressionToastWidget>().PlayToast(toast);
    }

    void HandleToastEnd()
    {
        if (ToastsRemaining && !IsReading) TriggerNextToast();
        else CloseToastWidget();
    }

    void HandleMissionRedirectPressed()
    {
        if (inSafeScreen) ShowMissions();
        else loadMissionScreenOnSafeState = true;
    }

    void ShowMissions()
    {
        loadMissionScreenOnSafeState = false;
        CloseToastWidget();
        Menu.Open<DailyMissionScreen>();
    }

    /// <summary>The message that is being shown isn't repeated. Waiting ones are shown the next time.</summary>
    static void CloseToastWidget()
    {
        if (!GameMenu.Instance!.TryGetLayout<ProgressionToastWidget>(out var widget)) return;
        widget.Stop();
        GameMenu.Instance.CloseMiscWidget<ProgressionToastWidget>();
    }
}
