/*
 * Keeps the current help mission and decides when another takes its place. After sign-in it builds
 * the missions, sorts them by the priority in the hint table and resumes the stored one if its
 * period hasn't ended. A mission listens to game events between Begin and End and calls
 * CompleteMission when done, which starts the next and informs the widget. The type and the start
 * of the period are kept in the preferences. Listeners are attached just while the setting is on.
 */
using System.Globalization;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.HelpMission;

/// <summary>
/// Chooses what to suggest to the player: one mission at a time, the first in the rules that is possible. When it is completed the next one
/// follows, and after some time the list starts again.
/// </summary>
public sealed class HelpMissionManager : IGameComponent
{
    const string MissionTimeKey = "HelpMission.missionTime",
        MissionTypeKey = "HelpMission.missionType",
        IsEnabledKey = "HelpMission.isEnabled";

    HelpMission[] missions = [];
    HelpMission? currentMission;
    DateTimeOffset missionTime;
    int missionInterval, levelCap;
    bool isEnabled;

    public static HelpMissionManager? Instance { get; private set; }

    public bool IsPlayerUnderLevelCap => LocalPlayer.Instance?.Profile is { } player && player.Level < levelCap;
    public HelpMissionType CurrentMissionType => currentMission?.Type ?? HelpMissionType.None;

    /// <summary>The end of the period, which begins at midnight.</summary>
    public DateTimeOffset NextMissionTime
    {
        get
        {
            // Periods are counted from midnight, not from the start of the mission. With an
            // interval of 28800 seconds and a start at 10:00, 36000 / 28800 gives 1.25, rounded
            // down to 1, plus 1 is 2, so the end is 57600 seconds after midnight, 16:00. A start
            // at exactly 08:00 also ends at 16:00.
            var midnight = missionTime - missionTime.TimeOfDay;
            return midnight.AddSeconds((Math.Floor(missionTime.TimeOfDay.TotalSeconds / missionInterval) + 1) * missionInterval);
        }
    }

    public bool DidMissionExpire => Clock.Now >= NextMissionTime.LocalDateTime;

    /// <summary>The player's setting. When it is switched on again, the list continues where it was.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            // Setting the same value again must not call Begin twice, which would register the
            // listeners a second time.
            if (isEnabled == value) return;
            isEnabled = value;
            Preferences.SetInt(IsEnabledKey, value ? 1 : 0);
            if (value) currentMission?.Begin();
            else currentMission?.End();
        }
    }

    public void Create()
    {
        Instance = this;
        isEnabled = Preferences.GetInt(IsEnabledKey, 1) != 0;
        // The missions are built at sign-in. Until then levelCap is 0, so GetActiveMission returns
        // null.
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, OnSignedIn);
    }

    public void Destroy()
    {
        Instance = null;
        if (isEnabled) currentMission?.End();
    }

    /// <summary>The mission to show now, or null.</summary>
    public HelpMission? GetActiveMission()
    {
        // Asking can change the answer: an expired period or a mission that is no longer possible
        // makes this method choose and store another one.
        if (!IsPlayerUnderLevelCap || !isEnabled) return null;
        if (DidMissionExpire) RestartMissionProgress();
        else if (currentMission is not { CanTrigger: true }) StartNextMission(HelpMissionType.None);
        return currentMission;
    }

    public void CompleteMission(HelpMission mission)
    {
        // A report from a mission that is no longer current is ignored, so it can't skip its
        // successor.
        if (mission == currentMission) ForceStartMission(HelpMissionType.None);
    }

    /// <param name="type">Null for the next one in the order.</param>
    public void ForceStartMission(HelpMissionType type)
    {
        // None picks the next possible mission. Any other type is started without asking whether
        // it can trigger, and GetActiveMission replaces it later if it can't.
        StartNextMission(type);
        HelpMissionCompleted.SendMessage();
    }

    [Offered] public void SkipCurrentMission() => StartNextMission(HelpMissionType.None);

    void OnSignedIn()
    {
        // A later sign-in must not load everything again and replace missions that are still
        // listening.
        EventManager.Instance.RemoveListener<PlayerAuthenticationSuccess>(OnSignedIn);
        // At least 1, because NextMissionTime divides by it.
        missionInterval = Math.Max(1, Tuning.Client.HelpMissionInterval);
        levelCap = Tuning.Client.HelpMissionLevelCap;
        LoadMissions();
        LoadProgress();
    }

    void LoadMissions()
    {
        missions = HelpMissions.MakeAll();
        foreach (var hint in Tables.Hints.Rows)
        {
            // A mission without an enabled hint stays in the list but gets no manager, so its
            // CanTrigger remains false.
            if (!hint.IsEnabled) continue;
            if (!Enum.TryParse<HelpMissionType>(hint.Type, out var type))
                Log.Error($"Invalid help mission type {hint.Type}.");
            else GetMission(type)?.Init(this, hint.Message, hint.Priority);
        }
        // The sort is stable: missions of equal priority keep their order from MakeAll.
        missions = [.. missions.OrderBy(mission => mission.Priority)];
    }

    void LoadProgress()
    {
        // A stored None finds no mission, which leads to a restart below.
        var stored = GetMission((HelpMissionType)Preferences.GetInt(MissionTypeKey));
        var isKnown = DateTimeOffset.TryParseExact(
            Preferences.GetString(MissionTimeKey), "O", CultureInfo.InvariantCulture, DateTimeStyles.None, out missionTime);
        // The order matters: missionTime has a usable value for DidMissionExpire only after
        // parsing has succeeded.
        if (stored is null || !isKnown || DidMissionExpire)
        {
            RestartMissionProgress();
            return;
        }
        currentMission = stored;
        if (isEnabled) stored.Begin();
        // Evaluating CanTrigger also lets the mission record the counts that its completion is
        // measured against.
        if (!stored.CanTrigger) StartNextMission(HelpMissionType.None);
    }

    void RestartMissionProgress()
    {
        // The old mission has to stop listening before the reference to it is dropped. With null
        // as the current one, the search then begins at the top of the list.
        Leave();
        currentMission = null;
        missionTime = Clock.Now;
        Preferences.SetString(MissionTimeKey, missionTime.ToString("O", CultureInfo.InvariantCulture));
        StartNextMission(HelpMissionType.None);
    }

    void StartNextMission(HelpMissionType forced)
    {
        Leave();
        // Needs the old currentMission, since the search starts behind it; so the field is
        // replaced afterwards.
        var type = forced == HelpMissionType.None ? GetNextMissionType() : forced;
        Preferences.SetInt(MissionTypeKey, (int)type);
        currentMission = GetMission(type);
        if (isEnabled) currentMission?.Begin();
    }

    void Leave()
    {
        if (isEnabled) currentMission?.End();
    }

    /// <summary>The next mission in the order; the same one again only if there is no other.</summary>
    HelpMissionType GetNextMissionType()
    {
        // With four missions and the current one at index 1, the order tried is 2, 3, 0, 1.
        // Without a current one IndexOf gives -1, so the search starts at 0.
        var after = Array.IndexOf(missions, currentMission) + 1;
        return missions[after..].Concat(missions[..after]).FirstOrDefault(mission => mission.CanTrigger)?.Type ?? HelpMissionType.None;
    }

    HelpMission? GetMission(HelpMissionType type) => Array.Find(missions, mission => mission.Type == type);
}
