using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The missions of the day. What can be collected stands first; what is new since the last look comes into sight by itself.</summary>
public sealed class DailyMissionScreen : GameScreen
{
    const float ScrollsPerSecond = 2;

    public required FluidText timeRemainingText;
    public required FluidViewPool<MissionPlusItem> plusItemPool;
    public required Transform plusItemContent;
    public required FluidScrollRect scrollRect;
    public required BonusVault bonusVault;
    public required SceneObject missionsCompleteText, bonusVfx;
    public required FluidButton exitButton, infoButton;
    public required TopLevelCurrencyWidget topLevelCurrency;

    /// <summary>Shows for a moment where experience goes.</summary>
    public required HomeProfile profile;

    readonly HashSet<int> listed = [];
    /// <summary>What can be collected is at the top; there is no need to look further.</summary>
    int firstProgressItem = -1;

    float cumulativeDeltaTime, scrollLerpTime = 1, endScroll;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    /// <summary>Its reward flies to where it is counted, and the bonus vault fills.</summary>
    public void RemovePlusMission(MissionPlusItem item)
    {
        var from = item.RewardPosition;
        if (item.RewardType == RewardType.Xp)
        {
            profile.SceneObject.SetActive(true);
            profile.Show(Profile);
            WorldCurrencyVFX.Fly(bonusVfx, from, profile.level.RectTransform, () => FrameTasks.After(this, Wait.Seconds(1), () => profile.SceneObject.SetActive(false)));
        }
        else topLevelCurrency.Receive(item.RewardType, from);
        WorldCurrencyVFX.Fly(bonusVfx, from, bonusVault.fillProgress.RectTransform);
        bonusVault.CollectedMissionPlusItem();
        plusItemPool.Release(item);
        missionsCompleteText.SetActive(plusItemPool.NumAllocated == 0);
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(PopThisLayout);
        infoButton.Clicked.Add(ShowInfo);
    }

    protected override void OnPush()
    {
        base.OnPush();
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerProfileUpdated);
        var purse = topLevelCurrency.CurrencyResources;
        purse.TurnOffAllCurrencyDisplay();
        foreach (var (currency, isKnown) in ((RewardType, bool)[])[(RewardType.Gold, true), (RewardType.Crowns, true), (RewardType.Crystals, Profile.CrystalsUnlocked), (RewardType.PEP, Profile.PEPUnlocked)])
            purse.SetCurrencyVisibility(currency, isKnown);
        profile.SceneObject.SetActive(false);
        Populate();
        ShowTime();
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        bonusVault.Init(BonusVault.BonusVaultTier.Mission);
    }

    protected override void OnLateUpdate()
    {
        if (scrollLerpTime < 1)
        {
            scrollLerpTime = Math.Min(1, scrollLerpTime + ScrollsPerSecond * GameTime.Delta);
            scrollRect.VerticalNormalizedPosition = float.Lerp(1, endScroll, scrollLerpTime);
        }
        if ((cumulativeDeltaTime += GameTime.Delta) >= 1) ShowTime();
    }

    protected override bool OnBackButtonPressed()
    {
        if (!topLevelCurrency.HideQueryWidget()) PopThisLayout();
        return true;
    }

    void Populate()
    {
        plusItemPool.ReleaseAll();
        listed.Clear();
        firstProgressItem = -1;
        for (var i = 0; i < Profile.MissionsPlus.Count; i++)
        {
            var mission = Profile.MissionsPlus[i];
            listed.Add(mission.InternalId);
            if (mission.Collected) continue;
            if (mission.Completed) firstProgressItem = 0;
            else if (firstProgressItem < 0 && mission.TrackedProgressSinceReset > 0) firstProgressItem = i;
            var item = plusItemPool.Acquire(plusItemContent, item => item.SetData(mission));
            if (mission.Completed) item.Transform.SetAsFirstSibling();
            mission.TrackedProgressSinceReset = 0;
        }
        missionsCompleteText.SetActive(plusItemPool.NumAllocated == 0);
        scrollRect.Vertical = Profile.MissionsPlus.Count > 0;
        // by then the list has its height
        FrameTasks.After(null, Wait.Frame, ShowNews);
    }

    void ShowNews()
    {
        if (!IsRunning) return;
        scrollRect.VerticalNormalizedPosition = 1;
        if (firstProgressItem < 0) return;
        (scrollLerpTime, endScroll) = (0, firstProgressItem == 0 ? 1 : 1 - (firstProgressItem + 1f) / Profile.MissionsPlus.Count);
        BackendManager.Instance!.Communicator!.ResetTrackedMissionPlusProgress();
    }

    /// <summary>At midnight there are others.</summary>
    void OnPlayerProfileUpdated(object? sender, EventArgs arguments)
    {
        LevelUpWidget.OnProfileUpdated(sender, arguments);
        if (!listed.SetEquals(Profile.MissionsPlus.Select(mission => mission.InternalId))) Populate();
    }

    void ShowTime()
    {
        cumulativeDeltaTime = 0;
        DailyMissionUtilities.SetTimerText(timeRemainingText, DailyMissionUtilities.TimeToEnd);
    }

    static void ShowInfo() => InfoDialogue.DisplayInfoDialogue("$DAILY_MISSIONS_INFO", "$INFO_DAILY_MISSION");
}
