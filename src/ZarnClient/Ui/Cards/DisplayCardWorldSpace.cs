using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A card that comes out of a vault: it shines by its rarity, and its new copies run into the bar below.</summary>
public sealed class DisplayCardWorldSpace : Component
{
    const float FillSeconds = 1.5f;

    public required CardPicture picture;
    public required FluidImage glow;
    public required FluidText currentLevelText;
    public required CopiesBar copies;

    /// <summary>Says that the card can grow now.</summary>
    public required SceneObject upgradeBanner;

    public required ParticleSystem sparks;

    int cardCount, rewardCount;

    /// <summary>-1 when the card can't grow any more.</summary>
    int cardsToLevel = -1;

    public void SetData(int cardRow)
    {
        if (cardRow < 0) return;
        var rules = CardSimDataFacade.Instance;
        var (rarity, type) = (rules.GetRarity(cardRow), rules.GetCardType(cardRow));
        picture.Show(rules.GetCardID(cardRow));
        (glow.Sprite, glow.Color) = (CardLooks.GlowOf(type), CardLooks.ColorOf(rarity));
        sparks.SceneObject.SetActive(rarity >= CardRarity.Epic);
    }

    /// <summary>The bar stands where it was before the reward, until <see cref="StartTimedFill"/>.</summary>
    public void SetUpgradeProgress(int cardRow, Reward reward)
    {
        var (rules, steps, texts) = (CardSimDataFacade.Instance, CardProgressionDataFacade.Instance, StringTableComponent.Instance!);
        var owned = LocalPlayer.LocalProfile.GetPlayerCard(rules.GetCardID(cardRow));
        // the first copies bring the card itself, the rest count for its second level
        var next = steps.GetIndex(rules.GetRarity(cardRow), Math.Max(1, owned?.Level ?? 0) + 1);
        (cardCount, rewardCount, cardsToLevel) = (owned?.Count ?? 0, reward.Count, next >= 0 ? steps.GetCardsToThisLevel(next) : -1);
        currentLevelText.Text = texts.LocalizeFormat("$VAULT_REWARD_CARD_LEVEL", owned?.DisplayLevel ?? 1 + CardUtilities.GetLevelDisplayAdjustment(rules.GetRarity(cardRow)));
        upgradeBanner.SetActive(cardsToLevel >= 0 && cardCount + rewardCount >= cardsToLevel);
        if (cardsToLevel < 0) copies.ShowGrown();
        else
        {
            copies.Show(cardCount + rewardCount, cardsToLevel, canPay: true);
            copies.fill.SetFillAmountTimed(cardCount / (float)cardsToLevel, 0);
        }
    }

    public void StartTimedFill()
    {
        if (cardCount < cardsToLevel) copies.fill.SetFillAmountTimed((cardCount + rewardCount) / (float)cardsToLevel, FillSeconds, Easings.QuarticInOut);
    }
}
