using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// The large card with its rarity and the number of copies, or the league that unlocks it. A hero himself stands before his card, until it
/// is turned over to show his picture.
/// </summary>
public sealed class CardMainInfo : Component
{
    const float UpgradeProgressTweenTime = 0.6f;

    public required DisplayCard face;
    public required CopiesBar copies;
    public required FluidText rarityText, leagueNameText;
    public required FluidImage leagueIcon;
    public required SceneObject unlockLeagueLevelMessage, back;

    /// <summary>Where a card can be found that the player doesn't have, although his league does.</summary>
    public required SceneObject sourceMessage;

    public required Fluid3DObject figure;
    public required FluidButton turnButton;
    public required ParticleSystem sparks;

    /// <summary>
    /// Plays "LevelUp" and "Turn". "Turn" calls <see cref="TurnOver"/> at the moment when only the card's edge is visible.
    /// </summary>
    public required Animator animator;

    bool isTurned;

    public void SetData(Card card)
    {
        var countable = card.CardStatus != CardStatus.NoDistributeVisible;
        var owned = card.Level > 0;
        face.SetData(card);
        (face.ShowLevel, face.ShowActionPoints) = (owned && countable, true);
        ShowRarity(card);
        if (!owned || !countable) copies.SceneObject.SetActive(false);
        else if (card.NextLevel is { } next)
            copies.Show(card.Count, next.Copies, LocalPlayer.LocalProfile.Gold >= next.Gold, UpgradeProgressTweenTime);
        else copies.ShowGrown();

        unlockLeagueLevelMessage.SetActive(face.ShowLockImage);
        sourceMessage.SetActive(!owned && !face.ShowLockImage && card.CardStatus == CardStatus.Normal);
        var league = CardLooks.LeagueOf(card);
        (leagueNameText.Text, leagueIcon.Sprite) = ($"$LEAGUE_FULL_{league}", LeaguesHelperComponent.GetLeagueBadge(league));

        ShowModel(card);
    }

    /// <summary>Call it again when the hero's model has been loaded. Until then only his card can be shown.</summary>
    public void ShowModel(Card card)
    {
        var model = card.CardType == CardType.Hero ? Models.At(Tables.Characters[card.TargetId].Look, card.Level) : "";
        var template = Templates.Exists(model) ? Templates.Find(model) : null;
        figure.RenderTemplate = template;
        turnButton.SceneObject.SetActive(figure.RenderTemplate is not null);
        ShowFigure(!isTurned && figure.RenderTemplate is not null);
    }

    /// <summary>An ability can have another rarity than its hero.</summary>
    public void ShowRarity(Card card) =>
        (rarityText.Text, rarityText.Color) = (CardLooks.NameOf(card.Rarity), CardLooks.ColorOf(card.Rarity));

    /// <summary>The next card isn't turned over.</summary>
    public void ResetDisplay() => isTurned = false;

    public void CelebrateLevel()
    {
        animator.SetTrigger("LevelUp");
        Sparkle(face);
    }

    public void Sparkle(DisplayCard card)
    {
        sparks.Transform.Position = card.Transform.Position;
        sparks.Emit(sparks.MaxCount);
    }

    public void TurnOver()
    {
        isTurned = !isTurned;
        ShowFigure(!isTurned);
    }

    protected override void OnEnable() => turnButton.Clicked.Add(this, Turn);

    void Turn() => animator.SetTrigger("Turn");

    void ShowFigure(bool on)
    {
        back.SetActive(on);
        figure.SceneObject.SetActive(on);
        face.picture.Art.SceneObject.SetActive(!on);
    }
}
