/*
 * Fills the dialog from one level and keeps its reward display in step with the server's clock.
 * SetData stores the level and calls ConfigureRewards, which rebuilds the reward views and sets
 * paysFrom if the level doesn't pay yet. While paysFrom is set, OnUpdate renews the countdown each
 * frame, and when it runs out ConfigureRewards runs again. The continue button closes the dialog
 * and sends the level off to battle.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows a level of the campaign with the player's best result and its rewards, and starts the battle.</summary>
public sealed class CampaignLevelInfoDialog : Dialog
{
    public required FluidText titleText, infoText;
    public required CampaignStars stars;
    public required FluidImage characterImage, house, startSign;
    public required FluidButton cancelButton, continueButton;

    /// <summary>Guaranteed rewards are shown in a frame, others beside it with their chance.</summary>
    public required SceneObject guaranteedGroup, chanceGroup, rewardTemplate;

    public required SceneObject attackIcons, defenseIcons;

    readonly List<SceneObject> rewards = [];
    CampaignLevel level = null!;
    /// <summary>
    /// Server time in milliseconds from which the level pays again, or 0 when no countdown runs.
    /// </summary>
    long paysFrom;

    public void SetData(CampaignLevel shown, int starCount, bool isLocked)
    {
        // Must come before ConfigureRewards, which reads this field.
        level = shown;
        stars.SetData(starCount);
        titleText.Text = level.Name;
        characterImage.Sprite = Sprites.Find("parts/" + level.Chapter.Look.ForegroundImage);
        house.Sprite = Sprites.Find(level.Picture);
        continueButton.SetText(level.IsDefence ? "$CAMPAIGN_BTN_START_DEFENSE" : "$CAMPAIGN_BTN_START_ATTACK");
        startSign.Sprite = Sprites.Find(level.IsDefence ? "icons/protection" : "icons/raid");
        attackIcons.SetActive(!level.IsDefence);
        defenseIcons.SetActive(level.IsDefence);
        ConfigureRewards();
        continueButton.Interactable = !isLocked;
    }

    protected override void InitViews()
    {
        cancelButton.Clicked.Add(Close);
        continueButton.Clicked.Add(() =>
        {
            Close();
            CombatEntryEventStartCampaignBattle.SendMessage(level);
        });
    }

    protected override void OnUpdate()
    {
        if (paysFrom > 0) ShowCountdown();
    }

    void ConfigureRewards()
    {
        // This method runs again when a countdown ends, so the copies from the last run have to go
        // first.
        foreach (var shown in rewards) Scene.Destroy(shown);
        rewards.Clear();
        // Reset before the early return below; otherwise OnUpdate would go on replacing the text
        // of a level without rewards.
        paysFrom = 0;
        var award = CampaignUtilities.GetAward(level);
        // Without an award the count is 0. A level without a reward, or one with nothing left
        // after that count, ends here.
        if (level.Reward?.After(award?.AwardedCount ?? 0) is not { } set)
        {
            infoText.Text = "$CAMPAIGN_LEVEL_NO_REWARDS";
            guaranteedGroup.SetActive(false);
            return;
        }
        infoText.Text = "$CAMPAIGN_AVAILABLE_REWARDS";
        if (CampaignUtilities.PaysFrom(level) is var next && BackendManager.UtcNowServerAdjustedTs < next)
        {
            paysFrom = next;
            ShowCountdown();
        }
        // Only cards can have a chance below 100: a card with 25 goes to chanceGroup, while gold
        // and crowns always go to guaranteedGroup.
        foreach (var reward in set.Predetermined)
            if (reward.Type is RewardType.Card or RewardType.Gold or RewardType.Crowns)
                Add(reward.Type == RewardType.Card ? reward.PercentChance : 100).TrySetData(reward);
        foreach (var reward in set.RandomizedCards) Add(100).TrySetData(reward);
        guaranteedGroup.SetActive(guaranteedGroup.Transform.Children.Count > 1);
    }

    DisplayReward Add(int chance)
    {
        var shown = Templates.Copy(rewardTemplate, (chance == 100 ? guaranteedGroup : chanceGroup).Transform);
        rewards.Add(shown);
        return shown.Get<DisplayReward>()!;
    }

    /// <summary>Shows the time until midnight, when the level gives rewards again.</summary>
    void ShowCountdown()
    {
        var left = TimeSpan.FromMilliseconds(paysFrom - BackendManager.UtcNowServerAdjustedTs);
        // At zero the rewards are built anew, which clears paysFrom and brings back the text for
        // available rewards once the server's time has reached the new value.
        if (left <= TimeSpan.Zero) ConfigureRewards();
        else
        {
            infoText.Text = StringTableComponent.Instance?.LocalizeFormat(
                "$CAMPAIGN_NEXT_REWARDS_COUNTDOWN", Utility.FormatTimerText(left, animating: true))
                ?? "";
        }
    }
}
