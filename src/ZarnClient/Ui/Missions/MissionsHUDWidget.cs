/*
 * Keeps the missions button up to date: Refresh runs on enabling and on each profile update to set
 * the lock, badge and timer, while OnUpdate just moves the countdown on.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// The button that opens the missions. It shows how many rewards and vaults wait there, or else the time until there are new missions.
/// </summary>
public sealed class MissionsHUDWidget : Component
{
    public required FluidButton button;
    public required SceneObject badge;
    public required EventTimerView timer;

    /// <summary>
    /// A mission vault counts as well, so the badge can stay after its mission was collected.
    /// </summary>
    static int CountWaiting(PlayerProfile profile) =>
        profile.MissionsPlus.Count(mission => mission is { Completed: true, Collected: false })
        + profile.Vaults.Count(CTAHelperMissions.IsMissionVault);

    protected override void OnEnable()
    {
        button.Clicked.Add(this, () => Menu.Open<DailyMissionScreen>());
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, Refresh);
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (button.Interactable && timer.SceneObject.ActiveSelf) timer.SetTimer(LocalPlayer.LocalProfile.LeftOfToday);
    }

    void Refresh()
    {
        // Without a profile, the widget is left as it is.
        if (LocalPlayer.Instance?.Profile is not { } profile) return;
        var isOpen = profile.Level >= Tuning.Unlocks.DailyMissions;
        timer.ShowWay(button, isOpen, Tuning.Unlocks.DailyMissions, "$TEXT_DM_MESSAGE");
        var waiting = CountWaiting(profile);
        badge.SetActive(isOpen && waiting > 0);
        badge.Text.Text = $"{waiting}";
        // Has to follow ShowWay, whose choice for the timer stands while the missions are locked.
        // Once they are open, the countdown gives way to the badge.
        if (isOpen) timer.SceneObject.SetActive(waiting == 0 && profile.MissionsPlus.Count > 0);
    }
}
