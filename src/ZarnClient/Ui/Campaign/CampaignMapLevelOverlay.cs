using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows a level's stars or lock on the map, the vault that can be opened there, and the rewards of the day.</summary>
public sealed class CampaignMapLevelOverlay : Component
{
    public required FluidButton button, play;
    public required CampaignStars stars;
    public required WorldCampaignMapLevel place;
    public required SceneObject starsRoot, lockedOverlay, dailyReward;
    public required FluidImage vaultImage, rewardImage;
    public required FluidText rewardCount;

    int chapterIndex, levelIndex;
    DateTime nextRewardTime;
    Vault? vault;
    CampaignUtilities.LevelOverview overview = null!;

    static CampaignStructureSharedDataFacade Chapters => CampaignStructureSharedDataFacade.Instance;
    static CampaignRewardsSharedDataFacade Rewards => CampaignRewardsSharedDataFacade.Instance;

    public int LevelId => Chapters.GetLevelID(chapterIndex, levelIndex);
    public int StarCount => stars.Count;
    public IReadOnlyList<int> PrerequisiteLevels => Chapters.GetPrerequisiteLevelsInChapter(chapterIndex, levelIndex);
    public bool IsLocked => overview.IsLocked;
    public bool HasVault => vault is not null;
    public Vector2 MapPosition => RectTransform.AnchoredPosition;

    public void SetData(int chapter, int level)
    {
        (chapterIndex, levelIndex) = (chapter, level);
        overview = CampaignUtilities.GetLevelOverview(chapter, level);
        stars.SetData(StarsOf(chapter, level));
        RefreshRewardCTA();
        RefreshVaultData();
    }

    public static int StarsOf(int chapter, int level)
    {
        var (chapterId, levelId) = (Chapters.GetChapterID(chapter), Chapters.GetLevelID(chapter, level));
        return LocalPlayer.LocalProfile.CampaignInfo.Results.Find(result =>
            result.ChapterId == chapterId && result.LevelId == levelId)?.Stars
            ?? 0;
    }

    protected override void OnWake()
    {
        button.Clicked.Add(OnClicked);
        play.Clicked.Add(OnClicked);
    }

    protected override void OnUpdate()
    {
        if (overview is not null && Clock.Now >= nextRewardTime) RefreshRewardCTA();
    }

    void OnClicked()
    {
        var dialog = GameMenu.Instance!.GetLayout<CampaignLevelInfoDialog>();
        dialog.SetData(chapterIndex, levelIndex, StarCount, IsLocked);
        GameMenu.Instance.GetStack(GameMenuLayoutCollectionID.Dialog).PushLayout(dialog);
    }

    /// <summary>A level gives rewards once a day. They are shown only if the player has won the level before.</summary>
    void RefreshRewardCTA()
    {
        dailyReward.SetActive(false);
        nextRewardTime = DateTime.MaxValue;
        var (chapterId, levelId) = (Chapters.GetChapterID(chapterIndex), LevelId);
        if (IsLocked || CampaignUtilities.GetLevelAward(LocalPlayer.LocalProfile, chapterId, levelId) is not { } award) return;
        if (Rewards.GetScriptedReward(Rewards.GetRewardIndexForCampaignLevel(chapterId, levelId), award.AwardedCount) is not { } next)
            return;
        var last = BackendManager.UtcTimeToLocal(award.LastAwardedTs).Date;
        if (last == Clock.Now.Date)
        {
            nextRewardTime = last.AddDays(1);
            return;
        }
        if (next.predetermined.FirstOrDefault(reward => reward.type is RewardType.Gold or RewardType.Crowns) is not { } shown) return;
        dailyReward.SetActive(true);
        rewardImage.Sprite = Sprites.Find(shown.type == RewardType.Gold ? "icons/gold" : "icons/crowns");
        rewardCount.Text = shown.count.ToString("N0", StringTableComponent.CultureInfo);
    }

    void RefreshVaultData()
    {
        var chapterId = Chapters.GetChapterID(chapterIndex);
        var waiting = LocalPlayer.LocalProfile.Vaults
            .Where(one =>
                one.Type == (int)VaultType.Campaign
                && Rewards.GetIndex(one.ContextualData) is >= 0 and var row
                && Rewards.GetChapterId(row) == chapterId)
            .ToList();
        vault = waiting.Find(one => Rewards.GetIndex(one.ContextualData) is var row
            && Rewards.GetAwardCondition(row) == CampaignRewardAwardCondition.LevelComplete && Rewards.GetLevelId(row) == LevelId);
        vaultImage.SceneObject.SetActive(vault is not null);
        var isNext = waiting.Count == 0 && !IsLocked && !overview.IsCompleted;
        place.SetLit(overview.IsCompleted || isNext);
        place.EnableNewLevelHighlight = isNext;
        play.SceneObject.SetActive(isNext);
        lockedOverlay.SetActive(IsLocked && vault is null);
        starsRoot.SetActive(overview.IsCompleted);
    }
}
