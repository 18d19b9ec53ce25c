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

    ChapterRow? chapter;
    Vault? vault;

    static CampaignInfo Player => LocalPlayer.LocalProfile.CampaignInfo;

    /// <summary>What the chapter's next vault holds, or null if it brings no more.</summary>
    ScriptedRewards? NextReward => chapter?.Reward is { } reward
        ? reward.After(Player.AwardedRewards.Find(award => award.RewardId == reward.Id)?.AwardedCount ?? 0)
        : null;

    public void SetData(ChapterRow shown)
    {
        chapter = shown;
        var levels = shown.Levels.Length;
        var results = Player.Results.FindAll(result => result.ChapterId == shown.Id);
        var (stars, most) = (results.Sum(result => result.Stars), levels * StarCountPerLevel);
        chapterTitleText.Text = shown.Look.Name;
        levelProgressText.Text = results.Count == levels ? "$CAMPAIGN_PROGRESS_COMPLETE" : Fraction(results.Count, levels);
        starProgressText.Text = Fraction(stars, most);
        starProgressFill.FillAmount = (float)stars / most;
        vault = CampaignUtilities.GetCampaignVault(shown.Id);
        ShowVault(most);

        static string Fraction(int count, int all) =>
            StringTableComponent.Instance?.LocalizeFormat("$CAMPAIGN_PROGRESS_FRACTION", count, all) ?? "";
    }

    /// <summary>Opens the chapter's vault, or tells what it will hold.</summary>
    public void OpenVault()
    {
        if (vault is not null) VaultRewardsScreen.BeginOpenVault(vault);
        else if (NextReward is { } set)
        {
            var query = GameMenu.Instance!.GetLayout<VaultQueryWidget>();
            query.SetData(set);
            query.ShowWindow(vaultImage.RectTransform);
        }
    }

    protected override void OnWake() => vaultButton.Clicked.Add(OpenVault);

    /// <summary>The vault may have been opened meanwhile.</summary>
    protected override void OnEnable()
    {
        if (chapter is not null) SetData(chapter);
    }

    void ShowVault(int mostStars)
    {
        var isOver = vault is null && NextReward is null;
        vaultImage.Sprite = Engine.Graphics.Sprites.Find(vault is null ? "vaults/campaign-closed" : "vaults/campaign-open");
        vaultImage.Material = isOver ? Ui.Greyed : null;
        vaultButton.Interactable = !isOver;
        vaultButton.SceneObject.Get<Animator>()!.SetBool("Waits", vault is not null);
        starsNeeded.SceneObject.SetActive(vault is null && !isOver);
        if (!starsNeeded.SceneObject.ActiveSelf) return;
        var share = Math.Min(1, (float)chapter!.Reward!.StarCount / mostStars);
        (starsNeeded.AnchorMin, starsNeeded.AnchorMax) = (new(share, 0.1f), new(share, 0.9f));
    }
}
