using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// Lies over a level's house on the map. Shows the stars or the lock, the vault that can be opened there, and the rewards of the day.
/// </summary>
public sealed class CampaignMapLevelOverlay : FluidButton
{
    public required FluidButton play;
    public required CampaignStars stars;
    public required SceneObject starsRoot, lockedOverlay;
    public required FluidImage vaultImage;

    /// <summary>What a victory brings today, with a sword or a shield beside it.</summary>
    public required DisplayReward dailyReward;

    public required SceneObject dailyRewardRoot, attackSign, defenseSign;
    public required CampaignRewardTooltip firstReward;

    int chapterIndex, levelIndex;
    DateTime nextRewardTime;
    Vault? vault;
    CampaignUtilities.LevelOverview overview = null!;

    static CampaignStructureSharedDataFacade Chapters => CampaignStructureSharedDataFacade.Instance;
    static CampaignRewardsSharedDataFacade Rewards => CampaignRewardsSharedDataFacade.Instance;

    public WorldCampaignMapLevel Place { get; private set; } = null!;
    public int LevelId => Place.LevelId;
    public int StarCount => stars.Count;
    public bool IsLocked => overview.IsLocked;
    public bool HasVault => vault is not null;

    /// <summary>Where the house is seen on the plane of the map.</summary>
    public Vector2 MapPosition => Place.SceneObject.GetAbove<WorldCampaignMap>()!.ToPlane(Place.Transform.Position);

    /// <summary>Whether the player can win the level next.</summary>
    public bool IsNext => play.SceneObject.ActiveSelf;

    public void SetData(int chapter, WorldCampaignMapLevel marker)
    {
        (chapterIndex, Place) = (chapter, marker);
        levelIndex = Chapters.GetLevelIndex(chapter, marker.LevelId);
        overview = CampaignUtilities.GetLevelOverview(chapter, levelIndex);
        stars.SetData(StarsOf(chapter, levelIndex));
        RefreshRewardCTA();
        RefreshVaultData();
    }

    /// <summary>The map is gone, and nothing may hold on to it.</summary>
    public void Leave() => Place = null!;

    public static int StarsOf(int chapter, int level)
    {
        var (chapterId, levelId) = (Chapters.GetChapterID(chapter), Chapters.GetLevelID(chapter, level));
        return LocalPlayer.LocalProfile.CampaignInfo.Results.Find(result =>
            result.ChapterId == chapterId && result.LevelId == levelId)?.Stars
            ?? 0;
    }

    /// <summary>Whoever drags the map from here doesn't open the level.</summary>
    public override void OnPointerClick(PointerEvent pointer)
    {
        if (Vector2.Distance(pointer.Position, pointer.PressPosition) <= Pointers.DragThreshold) base.OnPointerClick(pointer);
    }

    protected override void OnWake()
    {
        base.OnWake();
        Clicked.Add(OnClicked);
        play.Clicked.Add(OnClicked);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Clock.Now >= nextRewardTime) RefreshRewardCTA();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        (RectTransform.AnchorMin, RectTransform.AnchorMax) = Place.ScreenRect;
    }

    public void OpenVault()
    {
        if (vault is null || !VaultRewardsScreen.BeginOpenVault(vault)) return;
        vault = null;
        vaultImage.SceneObject.SetActive(false);
    }

    void OnClicked()
    {
        if (HasVault)
        {
            OpenVault();
            return;
        }
        var dialog = GameMenu.Instance!.GetLayout<CampaignLevelInfoDialog>();
        dialog.SetData(chapterIndex, levelIndex, StarCount, IsLocked);
        GameMenu.Instance.GetStack(GameMenuLayoutCollectionID.Dialog).PushLayout(dialog);
    }

    /// <summary>
    /// A level gives rewards once a day. The most valuable one is shown if the player has won the level before, and all of them otherwise.
    /// </summary>
    void RefreshRewardCTA()
    {
        dailyRewardRoot.SetActive(false);
        firstReward.Clear();
        nextRewardTime = DateTime.MaxValue;
        var (chapterId, levelId) = (Chapters.GetChapterID(chapterIndex), LevelId);
        var row = Rewards.GetRewardIndexForCampaignLevel(chapterId, levelId);
        if (IsLocked || row < 0) return;
        var award = CampaignUtilities.GetLevelAward(LocalPlayer.LocalProfile, chapterId, levelId);
        if (Rewards.GetScriptedReward(row, award?.AwardedCount ?? 0) is not { } next) return;
        if (award is null)
        {
            if (!overview.IsCompleted) firstReward.SetData(next);
            return;
        }
        var last = BackendManager.UtcTimeToLocal(award.LastAwardedTs).Date;
        if (last == Clock.Now.Date) nextRewardTime = last.AddDays(1);
        else dailyRewardRoot.SetActive(Show(dailyReward, next));
        var isDefense = Chapters.GetType(chapterIndex, levelIndex) == CampaignStructureLevelType.Defend;
        attackSign.SetActive(!isDefense);
        defenseSign.SetActive(isDefense);
    }

    static bool Show(DisplayReward reward, CampaignRewardsSharedDataFacade.ScriptedRewards rewards) =>
        rewards.predetermined.Any(reward.TrySetData) || rewards.randomizedCards.Any(reward.TrySetData);

    void RefreshVaultData()
    {
        var chapterId = Chapters.GetChapterID(chapterIndex);
        var waiting = LocalPlayer.LocalProfile.Vaults
            .Where(one =>
                one.Type == VaultType.Campaign
                && Rewards.GetIndex(one.ContextualData) is >= 0 and var row
                && Rewards.GetChapterId(row) == chapterId)
            .ToList();
        vault = waiting.Find(one => Rewards.GetIndex(one.ContextualData) is var row
            && Rewards.GetAwardCondition(row) == CampaignRewardAwardCondition.LevelComplete && Rewards.GetLevelId(row) == LevelId);
        vaultImage.SceneObject.SetActive(vault is not null);
        var isNext = waiting.Count == 0 && !IsLocked && !overview.IsCompleted;
        Place.SetLocked(IsLocked && vault is null);
        Place.EnableNewLevelHighlight = isNext;
        play.SceneObject.SetActive(isNext);
        lockedOverlay.SetActive(IsLocked && vault is null);
        starsRoot.SetActive(overview.IsCompleted);
    }
}
