using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows a card's description and values, and the button that upgrades it.</summary>
public sealed class CardDetailGroup : Component
{
    /// <summary>The numbers of the icons in texts.</summary>
    const int GoldIcon = 20, SpiritIcon = 32;

    public required FluidText descriptionText;
    public required FluidButton descriptionButton;
    public required StatList stats;
    public required UpgradeButton upgradeButton;
    public required NextLevel nextLevel;

    /// <summary>Null if the card's name is shown elsewhere.</summary>
    public FluidText? nameText;

    /// <summary>In place of the button, how many copies are missing. Abilities need none.</summary>
    public FluidText? missingCopies;

    /// <summary>Beside the button, what keeps abilities from growing.</summary>
    public FluidText? limitText;

    /// <param name="hasGrown">Whether the card has just been upgraded. Its values are then animated.</param>
    public void SetData(Card card, Card parent, bool hasGrown = false)
    {
        nameText?.Text = card.Look.Name;
        descriptionText.Text = GetCardFiction(card.Look);
        nextLevel.Show(card);
        if (card.CardType == CardType.Ability) OfferForSpirit(card, parent);
        else OfferForGold(card);
        // an ability that waits for its hero can be looked forward to as well
        if (hasGrown) stats.UpgradeStats(card, upgradeButton.Showing);
        else stats.SetStats(card, upgradeButton.Showing);
    }

    /// <summary>The card's background story, or a description of its effect if it has none.</summary>
    public static string GetCardFiction(CardLookRow look)
    {
        var texts = StringTableComponent.Instance!;
        return texts.SafeLocalize(look.Fiction) is { Length: > 0 } words && words != look.Fiction
            ? words
            : texts.SafeLocalize(look.Description);
    }

    void OfferForGold(Card card)
    {
        var next = card.Level > 0 ? card.NextLevel : null;
        var missing = next?.Copies - card.Count ?? 0;
        missingCopies?.Text = missing > 0 ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_CARDS_MISSING", missing) : "";
        upgradeButton.Showing = upgradeButton.CanUpgrade =
            next is not null && missing <= 0 && card.CardStatus != CardStatus.NoDistributeVisible;
        if (!upgradeButton.CanUpgrade) return;
        var price = next!.Gold;
        (upgradeButton.Title, upgradeButton.SpriteNumber) = ("$BTN_CARD_UPGRADE", GoldIcon);
        upgradeButton.SetData(price, LocalPlayer.LocalProfile.Gold >= price, RewardType.Gold);
    }

    /// <summary>An ability needs no copies for an upgrade, but can't get a higher level than its hero.</summary>
    void OfferForSpirit(Card ability, Card hero)
    {
        var player = LocalPlayer.LocalProfile;
        upgradeButton.Showing = ability is { Level: > 0, NextLevel: not null };
        if (!upgradeButton.Showing) return;
        var price = ability.NextLevel!.Spirits;
        upgradeButton.Title = "$BTN_CARD_UPGRADE";
        upgradeButton.SpriteNumber = SpiritIcon;
        upgradeButton.CanUpgrade = player.PEPUnlocked && ability.Level < hero.Level;
        upgradeButton.SetData(price, player.PEP >= price, RewardType.PEP);
        var unlockLevel = Tuning.Unlocks.PEP;
        var tip = !player.PEPUnlocked ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_PEP_LOCKED_TOOLTIP", unlockLevel)
            : ability.Level < hero.Level ? ""
            : "$BTN_UPDATE_PEP_TOOLTIP";
        upgradeButton.SetInteractable(upgradeButton.CanUpgrade, tip);
        limitText?.Text = player.PEPUnlocked ? "$BTN_UPDATE_PEP_TOOLTIP" : tip;
    }
}
