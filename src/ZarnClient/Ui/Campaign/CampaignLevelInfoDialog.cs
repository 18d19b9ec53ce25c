using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows a level of the campaign with the player's best result and its rewards, and starts the battle.</summary>
public sealed class CampaignLevelInfoDialog : Dialog
{
    public required FluidText titleText, infoText;
    public required CampaignStars stars;
    public required FluidImage characterImage, house;
    public required FluidButton cancelButton, continueButton;

    /// <summary>Guaranteed rewards are shown in a frame, others beside it with their chance.</summary>
    public required SceneObject guaranteedGroup, chanceGroup, rewardTemplate;

    public required SceneObject attackIcons, defenseIcons;

    readonly List<SceneObject> rewards = [];
    int chapterIndex, levelIndex;
    DateTime? nextRewardTime;

    public void SetData(int chapter, int level, int starCount, bool isLocked)
    {
        (chapterIndex, levelIndex) = (chapter, level);
        var (shared, client) = (CampaignStructureSharedDataFacade.Instance, CampaignStructureClientDataFacade.Instance);
        stars.SetData(starCount);
        titleText.Text = client.GetLevelName(chapter, level);
        characterImage.Sprite = Sprites.Find("parts/" + client.GetForegroundImage(chapter));
        house.Sprite = Sprites.Find($"scenes/house-{chapter + 1}-{level + 1}");
        var isDefense = shared.GetType(chapter, level) == CampaignStructureLevelType.Defend;
        continueButton.SetText(isDefense ? "$CAMPAIGN_BTN_START_DEFENSE" : "$CAMPAIGN_BTN_START_ATTACK");
        attackIcons.SetActive(!isDefense);
        defenseIcons.SetActive(isDefense);
        ConfigureRewards();
        continueButton.Interactable = !isLocked;
    }

    protected override void InitViews()
    {
        cancelButton.Clicked.Add(OnCancelClicked);
        continueButton.Clicked.Add(() =>
        {
            OnCancelClicked();
            CombatEntryEventStartCampaignBattle.SendMessage(chapterIndex, levelIndex);
        });
    }

    protected override bool OnBackButtonPressed()
    {
        OnCancelClicked();
        return true;
    }

    protected override void OnUpdate()
    {
        if (nextRewardTime is { } next) ShowCountdown(next);
    }

    void OnCancelClicked() => Close();

    void ConfigureRewards()
    {
        foreach (var shown in rewards) Scene.Destroy(shown);
        rewards.Clear();
        nextRewardTime = null;
        var (levels, rules) = (CampaignStructureSharedDataFacade.Instance, CampaignRewardsSharedDataFacade.Instance);
        var (chapterId, levelId) = (levels.GetChapterID(chapterIndex), levels.GetLevelID(chapterIndex, levelIndex));
        var award = CampaignUtilities.GetLevelAward(LocalPlayer.LocalProfile, chapterId, levelId);
        var row = rules.GetRewardIndexForCampaignLevel(chapterId, levelId);
        if (row < 0 || rules.GetScriptedReward(row, award?.AwardedCount ?? 0) is not { } set)
        {
            infoText.Text = "$CAMPAIGN_LEVEL_NO_REWARDS";
            guaranteedGroup.SetActive(false);
            return;
        }
        infoText.Text = "$CAMPAIGN_AVAILABLE_REWARDS";
        if (award is not null && BackendManager.UtcTimeToLocal(award.LastAwardedTs).Date is var last && last == Clock.Now.Date)
        {
            nextRewardTime = last.AddDays(1);
            ShowCountdown(last.AddDays(1));
        }
        foreach (var reward in set.predetermined)
            if (reward.type is RewardType.Card or RewardType.Gold or RewardType.Crowns)
                Add(reward.type == RewardType.Card ? reward.percentChance : 100).TrySetData(reward);
        foreach (var reward in set.randomizedCards) Add(100).TrySetData(reward);
        guaranteedGroup.SetActive(guaranteedGroup.Transform.Children.Count > 1);
    }

    DisplayReward Add(int chance)
    {
        var shown = Templates.Copy(rewardTemplate, (chance == 100 ? guaranteedGroup : chanceGroup).Transform);
        rewards.Add(shown);
        return shown.Get<DisplayReward>()!;
    }

    /// <summary>Shows the time until midnight, when the level gives rewards again.</summary>
    void ShowCountdown(DateTime next)
    {
        var left = next - Clock.Now;
        if (left < TimeSpan.Zero) ConfigureRewards();
        else
        {
            infoText.Text = StringTableComponent.Instance?.LocalizeFormat(
                "$CAMPAIGN_NEXT_REWARDS_COUNTDOWN", Utility.FormatTimerText(left, animating: true))
                ?? "";
        }
    }
}
