using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>A chapter of the campaign in the battle hub: its progress, or why it is locked.</summary>
public sealed class CampaignChapterSelector : Component
{
    public required FluidImage backgroundImage, foregroundImage;
    public required FluidButton enterButton;
    public required CampaignChapterProgress chapterProgress;
    public required SceneObject progressRoot, lockedOverlay, ring;
    public required CTADisplayBattleHubButton ctaDisplay;
    public required FluidText levelRequirement, campaignRequirement;

    CampaignUtilities.ChapterOverview[] chapterOverviews = [];
    int entryIndex;

    public int ChapterIndex => chapterOverviews[entryIndex].ChapterIndex;

    /// <param name="standsOut">Whether the player should find the chapter that he is in at a glance.</param>
    public void SetData(CampaignUtilities.ChapterOverview[] overviews, int index, bool standsOut = true)
    {
        (chapterOverviews, entryIndex) = (overviews, index);
        var (chapter, client) = (overviews[index], CampaignStructureClientDataFacade.Instance);
        chapterProgress.SetData(ChapterIndex);
        ctaDisplay.SetData(client.GetChapterID(ChapterIndex), chapter.IsLocked);
        backgroundImage.Sprite = Sprites.Find("parts/" + client.GetBackgroundImage(ChapterIndex));
        foregroundImage.Sprite = Sprites.Find("parts/" + client.GetForegroundImage(ChapterIndex));
        backgroundImage.Material = foregroundImage.Material = chapter.IsLocked ? Ui.Greyed : null;

        // the player is in the last chapter that is open
        var isCurrent = standsOut && !chapter.IsLocked && (index + 1 == overviews.Length || overviews[index + 1].IsLocked);
        ring.SetActive(isCurrent);
        enterButton.SceneObject.Get<ButtonLook>()!.Faces = Ui.Faces(isCurrent ? "amber" : "night");
        enterButton.Interactable = !chapter.IsLocked;
        enterButton.SetText(chapter.IsLocked ? "$TEXT_LOCKED" : "$BTN_ENTER_CAMPAIGN_MAP");
        progressRoot.SetActive(!chapter.IsLocked);
        lockedOverlay.SetActive(chapter.IsLocked);
        var texts = StringTableComponent.Instance;
        levelRequirement.SceneObject.SetActive(chapter.PlayerLevelNeeded > LocalPlayer.LocalProfile.Level);
        levelRequirement.Text = texts?.LocalizeFormat("$FORTRESS_UNLOCK", chapter.PlayerLevelNeeded) ?? "";
        campaignRequirement.SceneObject.SetActive(chapter.IncompletePrerequisiteChapterIndexes.Count > 0);
        if (chapter.IncompletePrerequisiteChapterIndexes is [var before, ..])
            campaignRequirement.Text = texts?.LocalizeFormat("$COMPLETION_UNLOCK", texts.SafeLocalize(client.GetChapterName(before))) ?? "";
    }

    public void OnClicked()
    {
        if (chapterOverviews[entryIndex].IsLocked) return;
        var map = GameMenu.Instance!.GetLayout<CampaignMapScreen>();
        map.SetData(chapterOverviews, entryIndex);
        GameMenu.Instance.GetStack(GameMenuLayoutCollectionID.Screen).PushLayout(map);
    }

    protected override void OnWake() => enterButton.Clicked.Add(OnClicked);
}
