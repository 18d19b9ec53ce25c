using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Shows the stars that the player has won in a chapter, and the vault that he gets for them.</summary>
public sealed class CampaignChapterProgress : Component
{
    const int StarCountPerLevel = 3;

    public required FluidText chapterTitleText, starProgressText;
    public required FluidImage starProgressFill, vaultImage;

    public void SetData(int chapterIndex)
    {
        var chapters = CampaignStructureSharedDataFacade.Instance;
        var chapterId = chapters.GetChapterID(chapterIndex);
        var stars = LocalPlayer.LocalProfile.CampaignInfo.Results.Where(result => result.ChapterId == chapterId)
            .Sum(result => result.Stars);
        var most = chapters.GetLevelCount(chapterIndex) * StarCountPerLevel;
        chapterTitleText.Text = CampaignStructureClientDataFacade.Instance.GetChapterName(chapterIndex);
        starProgressText.Text = StringTableComponent.Instance?.LocalizeFormat("$CAMPAIGN_PROGRESS_FRACTION", stars, most) ?? "";
        starProgressFill.FillAmount = (float)stars / most;
        vaultImage.Sprite = Sprites.Find(
            CampaignUtilities.GetCampaignVault(chapterId) is null ? "vaults/campaign-closed" : "vaults/campaign-open");
    }
}
