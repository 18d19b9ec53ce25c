using Engine;
using Engine.Animation;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows how far the player has come in a chapter, and the vault that he gets for its stars.</summary>
public sealed class CampaignChapterProgress : Component
{
    const int StarCountPerLevel = 3;

    public required FluidText chapterTitleText, levelProgressText, starProgressText;
    public required FluidImage starProgressFill, vaultImage;
    public required FluidButton vaultButton;

    /// <summary>The mark on the bar at the number of stars that the vault needs.</summary>
    public required RectTransform starsNeeded;

    int chapterIndex = -1;
    Vault? vault;

    static CampaignRewardsSharedDataFacade Rewards => CampaignRewardsSharedDataFacade.Instance;
    static CampaignInfo Player => LocalPlayer.LocalProfile.CampaignInfo;

    int ChapterId => CampaignStructureSharedDataFacade.Instance.GetChapterID(chapterIndex);
    int RewardRow => Rewards.GetRewardIndexForChapter(ChapterId);

    /// <summary>What the chapter's next vault holds, or null if it brings no more.</summary>
    CampaignRewardsSharedDataFacade.ScriptedRewards? RewardData => RewardRow is >= 0 and var row
        ? Rewards.GetScriptedReward(row, Player.AwardedRewards.Find(award => award.RewardId == Rewards.GetRewardID(row))?.AwardedCount ?? 0)
        : null;

    public void SetData(int chapter)
    {
        chapterIndex = chapter;
        var levels = CampaignStructureSharedDataFacade.Instance.GetLevelCount(chapter);
        var results = Player.Results.FindAll(result => result.ChapterId == ChapterId);
        var (stars, most) = (results.Sum(result => result.Stars), levels * StarCountPerLevel);
        chapterTitleText.Text = CampaignStructureClientDataFacade.Instance.GetChapterName(chapter);
        levelProgressText.Text = results.Count == levels ? "$CAMPAIGN_PROGRESS_COMPLETE" : Fraction(results.Count, levels);
        starProgressText.Text = Fraction(stars, most);
        starProgressFill.FillAmount = (float)stars / most;
        vault = CampaignUtilities.GetCampaignVault(ChapterId);
        ShowVault(most);

        static string Fraction(int count, int all) =>
            StringTableComponent.Instance?.LocalizeFormat("$CAMPAIGN_PROGRESS_FRACTION", count, all) ?? "";
    }

    /// <summary>Opens the chapter's vault, or tells what it will hold.</summary>
    public void OpenVault()
    {
        if (vault is not null) VaultRewardsScreen.BeginOpenVault(vault);
        else if (RewardData is { } set)
        {
            var query = GameMenu.Instance!.GetLayout<VaultQueryWidget>();
            query.SetData(set.predetermined, set.randomizedCards);
            query.ShowWindow(vaultImage.RectTransform);
        }
    }

    protected override void OnWake() => vaultButton.Clicked.Add(OpenVault);

    /// <summary>The vault may have been opened meanwhile.</summary>
    protected override void OnEnable()
    {
        if (chapterIndex >= 0) SetData(chapterIndex);
    }

    void ShowVault(int mostStars)
    {
        var isOver = vault is null && RewardData is null;
        vaultImage.Sprite = Engine.Graphics.Sprites.Find(vault is null ? "vaults/campaign-closed" : "vaults/campaign-open");
        vaultImage.Material = isOver ? Ui.Greyed : null;
        vaultButton.Interactable = !isOver;
        vaultButton.SceneObject.Get<Animator>()!.SetBool("Waits", vault is not null);
        starsNeeded.SceneObject.SetActive(vault is null && !isOver);
        if (!starsNeeded.SceneObject.ActiveSelf) return;
        var share = Math.Min(1, (float)Rewards.GetStarCount(RewardRow) / mostStars);
        (starsNeeded.AnchorMin, starsNeeded.AnchorMax) = (new(share, -0.4f), new(share, -0.06f));
    }
}
