using Engine;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A card that can take a place in the raid party.</summary>
public sealed class KingdomRaidDeckConfigSelectCard : DisplayCardContainer
{
    public required SceneObject selectionHighlight;
    public required HealthRegenerationBar health;
    public required CTADisplayCollectionsCard cardCTA;

    public override void SetData(Card? card)
    {
        base.SetData(card);
        if (card is not null) cardCTA.SetData(card);
        (displayCard.ShowLevel, displayCard.ShowActionPoints, displayCard.ShowName) = (true, true, true);
    }

    /// <param name="counts">Heroes can be tired, and those who can't fight are grey.</param>
    public void ShowHealth(bool counts)
    {
        health.Show(Card!, counts);
        displayCard.DisplayCardImageMode =
            health.SceneObject.ActiveSelf && health.IsKnockedOut ? DisplayCardImageMode.Greyscale : DisplayCardImageMode.Color;
    }

    public void ToggleSelectionHighlight(bool on) => selectionHighlight.SetActive(on);

    protected override void OnWake() => displayCard.OnClick.AddListener(() => BattleScreenGlobal.UpdateSelectedCard.SendMessage(Card!));
}
