using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The button that opens the missions. It shows how many rewards can be collected.</summary>
public sealed class MissionsHUDWidget : Component
{
    const string UnlockLevel = "dailyMissionsUnlockLevel";

    public required FluidButton button;
    public required SceneObject badge;

    public static int CountUncollected(PlayerProfile profile) =>
        profile.MissionsPlus.Count(mission => mission is { Completed: true, Collected: false });

    protected override void OnEnable()
    {
        button.Clicked.Add(this, DailyMissionPlusLoader.ShowDailyMissionScreen);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
        Refresh();
    }

    void OnProfileUpdated(object? sender, EventArgs arguments) => Refresh();

    void Refresh()
    {
        if (LocalPlayer.Instance?.Profile is not { } profile) return;
        var isOpen = profile.FeatureIsUnlocked(UnlockLevel);
        button.SetInteractable(
            isOpen,
            isOpen
                ? ""
                : StringTableComponent.Instance!.LocalizeFormat("$TEXT_DM_MESSAGE", UnlocksTuningFacade.Instance.GetIntValue(UnlockLevel)));
        var waiting = CountUncollected(profile);
        badge.SetActive(isOpen && waiting > 0);
        badge.Text.Text = $"{waiting}";
    }
}
