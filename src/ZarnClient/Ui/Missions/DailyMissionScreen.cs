/*
 * Shows the uncollected missions as pooled items, with the time left today and the bonus vault.
 * OnPush calls Populate, which fills the list and schedules ShowNews for the next frame; ShowNews
 * sets scrollLerpTime and endScroll, and OnLateUpdate then plays the scroll. A profile update
 * fills the list again if the set of mission ids has changed. When a reward has been collected,
 * the item itself calls RemovePlusMission, which starts the flying effects and gives the item back
 * to the pool.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Lists the missions of the day. Completed ones are at the top, and the list scrolls to new progress.</summary>
public sealed class DailyMissionScreen : GameScreen
{
    /// <summary>
    /// At 2 per second, a scroll takes half a second.
    /// </summary>
    const float ScrollsPerSecond = 2;

    public required FluidText timeRemainingText;
    public required FluidViewPool<MissionPlusItem> plusItemPool;
    public required Transform plusItemContent;
    public required FluidScrollRect scrollRect;
    public required BonusVault bonusVault;
    public required SceneObject missionsCompleteText, bonusVfx;
    public required FluidButton exitButton, infoButton;
    public required TopLevelCurrencyWidget topLevelCurrency;
    public required ClipData barFillClipData;

    /// <summary>Shown for a moment when the player gains experience.</summary>
    public required HomeProfile profile;

    /// <summary>
    /// Ids of all missions in the profile at the last fill, collected ones included, so a mission
    /// that merely becomes collected doesn't cause a refill.
    /// </summary>
    readonly HashSet<int> listed = [];

    /// <summary>The first mission with new progress.</summary>
    MissionPlusItem? firstProgressItem;

    /// <summary>
    /// A scrollLerpTime of 1 means that no scroll is running, hence the start value. endScroll is a
    /// normalized position, where 1 is the top.
    /// </summary>
    float cumulativeDeltaTime, scrollLerpTime = 1, endScroll;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    /// <summary>Removes a mission after its reward was collected. The reward flies to its display, and the bonus vault fills.</summary>
    public void RemovePlusMission(MissionPlusItem item)
    {
        // Read before the item is released, since a pooled item may be reused or moved.
        var from = item.RewardPosition;
        if (item.RewardType == RewardType.Xp)
        {
            profile.SceneObject.SetActive(true);
            profile.Show(Profile);
            WorldCurrencyVFX.Fly(bonusVfx, from, profile.level.RectTransform, () =>
                FrameTasks.After(this, Wait.Seconds(1), () => profile.SceneObject.SetActive(false)));
        }
        else topLevelCurrency.Receive(item.RewardType, from);
        WorldCurrencyVFX.Fly(bonusVfx, from, bonusVault.Target);
        bonusVault.Collect();
        plusItemPool.Release(item);
        // Must follow the release, or the item just collected would still be counted and the text
        // would stay hidden after the last one.
        missionsCompleteText.SetActive(plusItemPool.NumAllocated == 0);
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Leave);
        infoButton.Clicked.Add(ShowInfo);
    }

    protected override void OnPush()
    {
        base.OnPush();
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerProfileUpdated);
        var purse = topLevelCurrency.CurrencyResources;
        purse.TurnOffAllCurrencyDisplay();
        // Stone appears only while an uncollected mission, finished or not, offers it.
        foreach (var (currency, isKnown) in ((RewardType, bool)[])
        [
            (RewardType.Gold, true),
            (RewardType.Crowns, true),
            (RewardType.Crystals, Profile.CrystalsUnlocked),
            (RewardType.PEP, Profile.PEPUnlocked),
            (RewardType.Stone, Profile.MissionsPlus.Exists(mission => mission is { Collected: false, RewardType: RewardType.Stone })),
        ])
        {
            purse.SetCurrencyVisibility(currency, isKnown);
        }
        profile.SceneObject.SetActive(false);
        Populate();
        ShowTime();
        bonusVault.Init(BonusVault.BonusVaultTier.Mission);
    }

    protected override void OnLateUpdate()
    {
        if (scrollLerpTime < 1)
        {
            scrollLerpTime = Math.Min(1, scrollLerpTime + ScrollsPerSecond * GameTime.Delta);
            // Moves from the top towards endScroll. With endScroll 0.4 and a frame of 0.1 seconds,
            // scrollLerpTime becomes 0.2 and the position 1 - 0.6 * 0.2 = 0.88. Min makes the last
            // step land exactly on the target.
            scrollRect.VerticalNormalizedPosition = float.Lerp(1, endScroll, scrollLerpTime);
        }
        if ((cumulativeDeltaTime += GameTime.Delta) >= 1) ShowTime();
    }

    protected override bool OnBackButtonPressed()
    {
        // If the query widget was open, this press just hides it, and the screen stays. The result
        // is true in both cases.
        if (!topLevelCurrency.HideQueryWidget()) Leave();
        return true;
    }

    /// <summary>Who was led here by the news has no other screen below.</summary>
    void Leave()
    {
        if (LayoutStack is { IsDownToItsRoot: true }) GameMenu.ExitToFortOrKingdoms();
        else Close();
    }

    void Populate()
    {
        plusItemPool.ReleaseAll();
        listed.Clear();
        firstProgressItem = null;
        listed.UnionWith(Profile.MissionsPlus.Select(mission => mission.InternalId));
        // False sorts before true, so missions with the Activity status come last. The sort is
        // stable and otherwise keeps the profile's order.
        foreach (var mission in Profile.MissionsPlus.Where(mission => !mission.Collected).OrderBy(IsOfEveryDay))
        {
            var item = plusItemPool.Acquire(plusItemContent, item => item.SetData(mission));
            // Each completed mission is put above those placed earlier, so of two completed ones
            // the later stands first.
            if (mission.Completed) item.Transform.SetAsFirstSibling();
            if (mission.TrackedProgressSinceReset > 0) firstProgressItem ??= item;
            // Cleared only after SetData has read it for the bar's animation. As this changes the
            // profile's own object, a refill doesn't play the same progress again.
            mission.TrackedProgressSinceReset = 0;
        }
        if (firstProgressItem is not null) AudioManager.Instance?.PlayUIAudio(barFillClipData);
        missionsCompleteText.SetActive(plusItemPool.NumAllocated == 0);
        scrollRect.Vertical = Profile.MissionsPlus.Count > 0;
        // the list has its height only in the next frame
        FrameTasks.After(null, Wait.Frame, ShowNews);
    }

    static bool IsOfEveryDay(PlusMission mission) => Tables.Missions[mission.MissionId].Status == MissionStatus.Activity;

    void ShowNews()
    {
        // The task was scheduled without an owner, so the screen may have closed in the meantime.
        if (!IsRunning) return;
        scrollRect.VerticalNormalizedPosition = 1;
        if (firstProgressItem is null) return;
        // Populate cleared the local counters; this clears them at the service too. It comes
        // before the tutorial check, so the progress counts as seen even if the scroll is left
        // out.
        House.Service.ResetTrackedMissionPlusProgress();
        if (FTUEComponent.Instance is { HasActiveTutorial: true }) return;
        // This moves the list at once, which is used to measure: the position it reaches is kept
        // as endScroll, then the list goes back to the top for OnLateUpdate to animate.
        scrollRect.EnsureRectTransformInViewport(firstProgressItem.RectTransform);
        (scrollLerpTime, endScroll) = (0, scrollRect.VerticalNormalizedPosition);
        scrollRect.VerticalNormalizedPosition = 1;
    }

    /// <summary>The missions change at midnight, so the list may have to be filled again.</summary>
    void OnPlayerProfileUpdated(PlayerProfileUpdated update)
    {
        LevelUpWidget.OnProfileUpdated(update);
        // Compares ids without regard to order, so progress in a mission already listed doesn't
        // rebuild the items.
        if (!listed.SetEquals(Profile.MissionsPlus.Select(mission => mission.InternalId))) Populate();
    }

    void ShowTime()
    {
        cumulativeDeltaTime = 0;
        DailyMissionUtilities.SetTimerText(timeRemainingText, Profile.LeftOfToday);
    }

    static void ShowInfo() => InfoDialogue.DisplayInfoDialogue("$DAILY_MISSIONS_INFO", "$INFO_DAILY_MISSION");
}
