/*
 * Fills one campaign chapter's entry from a list of chapter overviews and an index into it.
 * SetData stores both first, because the Chapter property reads them, and then sets pictures,
 * width, button and texts from the overview and the local player's profile. A locked chapter swaps
 * its progress and enter button for an overlay with the requirements still unmet. A click hands
 * the same list and index on to CampaignMapScreen.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>A chapter of the campaign in the battle hub: its progress, or why it is locked.</summary>
public sealed class CampaignChapterSelector : Component
{
    public required FluidImage backgroundImage, foregroundImage;
    public required FluidButton enterButton;
    public required CampaignChapterProgress chapterProgress;
    public required SceneObject progressRoot, levels, walkedToTheEnd, lockedOverlay, ring;
    public required CTADisplayBattleHubButton ctaDisplay;
    public required FluidText endsIn, levelRequirement, leagueRequirement, campaignRequirement;

    /// <summary>The width that it would like to have, and the one while it is locked.</summary>
    public required float width, lockedWidth;

    /// <summary>
    /// A chapter that closes in more than 60 days shows no timer; at exactly 60 days it does.
    /// </summary>
    static readonly TimeSpan Soon = TimeSpan.FromDays(60);

    CampaignUtilities.ChapterOverview[] chapterOverviews = [];
    int entryIndex;

    /// <summary>
    /// Valid only after SetData, since the list is empty until then and indexing it throws.
    /// </summary>
    public ChapterRow Chapter => chapterOverviews[entryIndex].Chapter;

    /// <param name="standsOut">Whether this is the way that most players want to go now.</param>
    public void SetData(CampaignUtilities.ChapterOverview[] overviews, int index, bool standsOut)
    {
        (chapterOverviews, entryIndex) = (overviews, index);
        var (chapter, look) = (overviews[index], Chapter.Look);
        chapterProgress.SetData(Chapter);
        ctaDisplay.SetData(Chapter.Id, chapter.IsLocked);
        backgroundImage.Sprite = Sprites.Find("parts/" + look.BackgroundImage);
        var cut = backgroundImage.RectTransform;
        // Pivot and both anchors share one X, so the same fraction of image and parent line up.
        // With X = 0.25 and no offset, an image 1000 wide in a parent 400 wide sticks out 150 on
        // the left and 450 on the right.
        cut.Pivot = cut.AnchorMin = cut.AnchorMax = cut.Pivot with { X = look.SelectorImagePositioning[0] };
        foregroundImage.Sprite = Sprites.Find("parts/" + look.ForegroundImage);
        // Null takes the grey off again when an entry that was locked gets new data.
        backgroundImage.Material = foregroundImage.Material = chapter.IsLocked ? Ui.Greyed : null;

        SceneObject.Get<LayoutElement>()!.PreferredWidth = chapter.IsLocked ? lockedWidth : width;
        ring.SetActive(standsOut);
        enterButton.SceneObject.Get<ButtonLook>()!.Faces = Ui.Faces(standsOut ? "amber" : "blue");
        enterButton.SceneObject.SetActive(!chapter.IsLocked);
        progressRoot.SetActive(!chapter.IsLocked);
        levels.SetActive(!chapter.IsCompleted);
        walkedToTheEnd.SetActive(chapter.IsCompleted);
        lockedOverlay.SetActive(chapter.IsLocked);
        endsIn.Text = TimeLeft(Chapter.Closes);
        var texts = StringTableComponent.Instance;
        // Each requirement shows only while unmet: a minimum level of 12 is shown at level 11 and
        // hidden at 12.
        levelRequirement.SceneObject.SetActive(Chapter.MinPlayerLevel > LocalPlayer.LocalProfile.Level);
        levelRequirement.Text = texts?.LocalizeFormat("$FORTRESS_UNLOCK", Chapter.MinPlayerLevel) ?? "";
        leagueRequirement.SceneObject.SetActive(Chapter.MinLeagueLevel > LocalPlayer.LocalProfile.LeagueLevel);
        var league = texts?.SafeLocalize($"$LEAGUE_FULL_{Chapter.MinLeagueLevel}");
        leagueRequirement.Text = texts?.LocalizeFormat("$LEAGUE_UNLOCK", league) ?? "";
        campaignRequirement.SceneObject.SetActive(chapter.MissingChapters.Count > 0);
        if (chapter.MissingChapters is [var before, ..])
        {
            // Only the first missing chapter is named, even if several are missing.
            var name = Tables.Chapters[before].Look.Name;
            campaignRequirement.Text = texts?.LocalizeFormat("$COMPLETION_UNLOCK", texts.SafeLocalize(name)) ?? "";
        }
    }

    /// <summary>Some chapters are open for a few weeks only.</summary>
    static string TimeLeft(DateTime ends)
    {
        var left = ends - Clock.UtcNow;
        return left > Soon ? "" : StringTableComponent.Instance?.LocalizeFormat(
            "$SPECIAL_OFFER_EXPIRATION_TIMER", Utility.FormatTimerText(left, animating: false))
            ?? "";
    }

    public void OnClicked()
    {
        // The button is hidden while the chapter is locked, but this method is public and can be
        // called without it.
        if (chapterOverviews[entryIndex].IsLocked) return;
        Menu.Open<CampaignMapScreen>(map => map.SetData(chapterOverviews, entryIndex));
    }

    protected override void OnWake() => enterButton.Clicked.Add(OnClicked);
}
