using Engine;
using Engine.Animation;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows how the copies that the player has won fill the bar for the card's next level.</summary>
public sealed class WonCopies : Component
{
    /// <summary>The animation of a bar that has just been filled to its end.</summary>
    public const string Full = "Full";

    const float FillSeconds = 1.5f;

    /// <summary>Not every place has room for the level.</summary>
    public FluidText? currentLevelText;

    public required CopiesBar copies;

    /// <summary>Null where nothing is filled before the player's eyes.</summary>
    public Animator? animator;

    int owned, needed;
    bool canPay;
    float untilFull;

    /// <summary>Shows the state before the copies were won, until <see cref="StartTimedFill"/> is called.</summary>
    public void SetUpgradeProgress(CardRow card, int won)
    {
        var had = Read(card);
        (owned, untilFull) = (had + won, 0);
        if (needed == 0)
        {
            copies.ShowGrown();
            return;
        }
        copies.Show(had, needed, canPay);
        copies.text.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_RATIO", owned, needed);
    }

    /// <summary>Shows all copies at once.</summary>
    /// <param name="isOwned">Whether the profile already has the copies that were won.</param>
    public void Show(CardRow card, int won, bool isOwned)
    {
        owned = Read(card) + (isOwned ? 0 : won);
        ShowAll();
    }

    public void StartTimedFill()
    {
        if (needed == 0) return;
        copies.fill.SetFillAmountTimed(owned / (float)needed, FillSeconds, Easings.QuarticInOut);
        untilFull = FillSeconds;
    }

    /// <summary>The bar turns green and gets its arrow only when it has been filled.</summary>
    protected override void OnUpdate()
    {
        if (untilFull <= 0 || (untilFull -= GameTime.RealDelta) > 0) return;
        ShowAll();
        if (owned >= needed) animator?.Play(Full);
    }

    void ShowAll()
    {
        if (needed == 0) copies.ShowGrown();
        else copies.Show(owned, needed, canPay);
    }

    /// <summary>
    /// Returns the number of copies that the player has. A new card starts at level 1, and all its copies count for level 2.
    /// </summary>
    int Read(CardRow card)
    {
        var known = LocalPlayer.LocalProfile.GetPlayerCard(card.Id);
        var level = Math.Max(1, known?.Level ?? 0);
        needed = Tables.CardLevels.Find(card.Rarity, level + 1)?.Copies ?? 0;
        canPay = CardUtilities.CheckCanAfford(known ?? new Card { CardId = card.Id, Level = level });
        currentLevelText?.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$VAULT_REWARD_CARD_LEVEL", level + CardUtilities.GetLevelDisplayAdjustment(card.Rarity));
        return known?.Count ?? 0;
    }
}
