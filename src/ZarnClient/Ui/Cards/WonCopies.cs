using Engine;
using Engine.Animation;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Shows how the copies that the player has won fill the bar for the card's next level.</summary>
public sealed class WonCopies : Component
{
    const float FillSeconds = 1.5f;

    public required FluidText currentLevelText;
    public required CopiesBar copies;

    float share;

    /// <summary>The bar shows the old state until <see cref="StartTimedFill"/> is called.</summary>
    public void SetUpgradeProgress(int cardRow, int won)
    {
        var steps = CardProgressionDataFacade.Instance;
        var card = CardSimDataFacade.Instance.GetCardID(cardRow);
        var rarity = CardSimDataFacade.Instance.GetRarity(cardRow);
        var owned = LocalPlayer.LocalProfile.GetPlayerCard(card);
        // a new card starts at level 1, and all its copies count for level 2
        var (level, had) = (Math.Max(1, owned?.Level ?? 0), owned?.Count ?? 0);
        currentLevelText.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$VAULT_REWARD_CARD_LEVEL", level + CardUtilities.GetLevelDisplayAdjustment(rarity));
        if (steps.GetIndex(rarity, level + 1) is >= 0 and var next)
        {
            var needed = steps.GetCardsToThisLevel(next);
            share = (had + won) / (float)needed;
            copies.Show(had + won, needed, canPay: true);
            copies.fill.SetFillAmountTimed(had / (float)needed, 0);
        }
        else
        {
            share = 1;
            copies.ShowGrown();
        }
    }

    public void StartTimedFill() => copies.fill.SetFillAmountTimed(share, FillSeconds, Easings.QuarticInOut);
}
