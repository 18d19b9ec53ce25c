/*
 * Upgrades the selected card through the service and shows the result on the open page. A press on
 * either upgrade button sends the request; a success refreshes the slots, the parent and the
 * selection in that order and then announces the event, while an error goes to the error handler.
 * A cost mismatch also loads the profile again and returns to the collection. A new level of the
 * player is announced separately, when the profile's update arrives.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A card has been upgraded. The event has the upgraded card, the paid gold and spirit, and the gained experience.</summary>
public sealed class CardUpgraded : StaticBaseEvent<CardUpgraded, Card, int, int, int>;

public sealed partial class CardDetailsScreen
{
    /// <summary>The time for the card's animation before the player's own new level is announced.</summary>
    const float CelebrationSeconds = 1.4f;

    static readonly Dictionary<ErrorCode, string> Explained = new()
    {
        [ErrorCode.InBattle] = "$ERROR_MSG_IN_BATTLE_UPGRADE_CARD",
        [ErrorCode.HandledCostMismatch] = "$ERROR_MSG_CANNOT_AFFORD",
    };

    /// <summary>Stars that fly from the button to the player's experience bar.</summary>
    public required SceneObject experienceVfx;

    public required XpBarWithIncreaseAmount xpBar;

    async void UpgradeSelected()
    {
        // Both are kept from before the request, because the selection can change during the wait
        // and the old level is needed to recognise a success.
        var (card, level) = (selectedCard, selectedCard.Level);
        if (CardUtilities.GetUpgradeCost(card) is not var (currency, price)) return;
        // Read before the request, while NextLevel is still the level being bought.
        var experience = card.NextLevel!.Experience;
        var answer = await House.WhileHandsAreTied(service => service.UpgradeCard(
            card.CardId,
            LocalPlayer.LocalProfile.CalculateExpectedCosts((RewardType)currency, price)));
        if (answer.BaseResponse is { HasErrors: true } failure)
            failure.ErrorsHandled = TryExplain(failure.ErrorContainer.ErrorCode, card);
        else if (LocalPlayer.LocalProfile.GetPlayerCard(card.CardId) is { } upgraded && upgraded.Level > level)
        {
            CTAHelperCards.Instance?.CardUpgraded(upgraded);
            Celebrate(upgraded);
            // The price goes to one side only: 500 gold gives (500, 0), and 500 spirit gives (0,
            // 500).
            var (gold, spirit) = currency == CurrencyType.Gold ? (price, 0) : (0, price);
            CardUpgraded.SendMessage(upgraded, gold, spirit, experience);
        }
    }

    void Celebrate(Card upgraded)
    {
        AudioManager.Instance?.PlayUIAudio(UIAudioClipID.CardUpgrade);
        FlyExperience();
        foreach (var slot in secondaryCards)
        {
            // Slots beyond the hero's abilities are inactive and can still hold a card of an
            // earlier page.
            if (slot.Card is not { } shown || !slot.SceneObject.ActiveSelf) continue;
            slot.SetData(shown.CardId == upgraded.CardId ? upgraded : shown);
            slot.SetAbilityUpgrade();
        }
        var ofAbility = upgraded.CardId != parentCard.CardId;
        // The parent comes first, because SetSelected compares the card with it and passes it on
        // as the ability's hero, whose level limits the upgrade.
        SetParent(ofAbility ? parentCard : upgraded, fromUpgrade: true);
        SetSelected(upgraded, fromUpgrade: true);
        secondaryStatsPopup.UpgradeStats(upgraded, (ofAbility ? ability : primary).upgradeButton.Showing);
        if (!cardsContainer.ActiveSelf) surroundings.SetData(upgraded);
        // A slot is marked as selected by SetSelected, so the search works only after that call.
        if (!ofAbility) mainInfo.CelebrateLevel();
        else if (Array.Find(secondaryCards, slot => slot.Selected) is { } grown) mainInfo.Sparkle(grown.DisplayCard);
    }

    void FlyExperience()
    {
        // Stars fly only for the page's own card, not for an ability, and not if the player can't
        // rise further.
        if (LocalPlayer.LocalProfile.IsAtMaxLevel || selectedCard.CardId != parentCard.CardId) return;
        var stars = Templates.Copy(experienceVfx, Transform);
        stars.Transform.Position = primary.upgradeButton.Transform.Position;
        stars.Get<WorldCurrencyVFX>()!.Init(xpBar.playerLevelText.RectTransform);
    }

    /// <summary>
    /// The result tells the caller whether the error counts as handled. Only a cost mismatch gets a
    /// follow-up action.
    /// </summary>
    bool TryExplain(ErrorCode code, Card card) =>
        BackendManager.Instance!.ErrorHandler!.TryShowError(
            code, Explained, code == ErrorCode.HandledCostMismatch ? () => HandleCostMismatch(card) : null);

    /// <summary>
    /// The price or the player's currencies differ from those of the service: loads the profile again and reopens the card.
    /// </summary>
    async void HandleCostMismatch(Card card)
    {
        await House.WhileHandsAreTied(service => service.SyncCompleteProfile(nameof(CardDetailsScreen)));
        // The collection reads its target when it is next shown, so the target is set before this
        // page closes.
        GameMenu.Instance!.GetLayout<CollectionsScreen>().ShowCardDetail(card);
        Close();
    }

    static async void OnProfileUpdated(PlayerProfileUpdated update)
    {
        // Without a previous profile the current one is compared with itself, so nothing is
        // announced.
        if ((update.Previous ?? update.Current).Level == update.Current.Level) return;
        using (Hands.Tie()) await Wait.RealSeconds(CelebrationSeconds);
        LevelUpWidget.ShowNext();
    }
}
