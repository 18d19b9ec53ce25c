/*
 * Shows a week of login gifts and lets the player collect the one for today. OnShowBegin resets
 * the state and lets SetData fill the days, or closes the window if no gift is left. A press on a
 * button or the back key leads to OnCollectButtonPressed, which asks the server for the gift and
 * gives the answer to Take. Take then flies the currency to the tray, introduces a hero, holds up
 * a card or closes. The two flags decide what a further press does.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows the daily gifts of a week. The player can collect the one for today.</summary>
public sealed class DailyLoginBonusDialog : Window
{
    public required DailyLoginBonusItem[] items;
    public required FluidButton collectButton;
    public required TopLevelCurrencyWidget currencyTray;

    /// <summary>A collected card is shown here until the player closes it.</summary>
    public required SceneObject cardReward;

    public required DisplayCard card;
    public required FluidText cardCount;

    /// <summary>
    /// The first is set with the first press and blocks a second request. The second is set while a
    /// card is held up, when a press means close.
    /// </summary>
    bool hasCollected, isHoldingCard;

    public static bool ShouldShow => LocalPlayer.Instance?.Profile?.LoginBonus is { IsDue: true };

    /// <summary>
    /// Needs a profile with a login bonus; ShouldShow is the check for that.
    /// </summary>
    static LoginBonus Bonus => LocalPlayer.LocalProfile.LoginBonus!;

    /// <returns>False if there are no gifts this week.</returns>
    public bool SetData()
    {
        var days = Tables.DailyGifts.Sequence(Bonus.SequenceId);
        currencyTray.CurrencyResources.TurnOffAllCurrencyDisplay();
        for (var i = 0; i < items.Length; i++)
        {
            items[i].SceneObject.SetActive(i < days.Length);
            // The comparison tells past, present and future: with SequenceIndex 2, items 0 and 1
            // get -1, item 2 gets 0 and the later ones 1. The days are counted from 1 for the
            // player, so item 2 is day 3.
            if (i < days.Length) items[i].SetData(i + 1, days[i].Rewards[0], i.CompareTo(Bonus.SequenceIndex));
        }
        // The index is past the last gift once the whole sequence has been collected.
        if (Bonus.SequenceIndex >= days.Length) return false;
        // Of the currencies, the tray shows the one that today's gift will fly to.
        currencyTray.CurrencyResources.SetCurrencyVisibility(days[Bonus.SequenceIndex].Rewards[0].Type, true);
        return true;
    }

    protected override void InitViews()
    {
        collectButton.Clicked.Add(OnCollectButtonPressed);
        // The buttons of all days share this handler. The item for today is the one whose button
        // can be pressed.
        foreach (var item in items) item.collectButton.Clicked.Add(OnCollectButtonPressed);
    }

    protected override void OnShowBegin()
    {
        (hasCollected, isHoldingCard) = (false, false);
        cardReward.SetActive(false);
        collectButton.Interactable = true;
        collectButton.SetText("$TEXT_DAILYLOGIN_CLAIM");
        if (!SetData()) Close();
    }

    /// <summary>The player can't close the dialog without collecting the gift.</summary>
    protected override bool OnBackButtonPressed()
    {
        OnCollectButtonPressed();
        return true;
    }

    async void OnCollectButtonPressed()
    {
        // Here hasCollected is true as well, so the next line ends the method after the close.
        if (isHoldingCard) Close();
        if (hasCollected) return;
        // Set before the await, so that presses during the request do nothing.
        hasCollected = true;
        collectButton.Interactable = false;
        // Read before the await, so that the telemetry and the item still belong to the day that
        // was pressed if the bonus changes meanwhile.
        var (sequence, day) = (Bonus.SequenceId, Bonus.SequenceIndex);
        var answer = await House.Service.GetDailyBonus();
        // also after an error, so that the dialog doesn't open again at once
        Bonus.LastCollection = BackendManager.ToServerTimestamp(BackendManager.UtcNowServerAdjusted);
        if (answer.Rewards.FirstOrDefault() is not { } reward)
        {
            Close();
            return;
        }
        TelemetryDailyBonus.SendMessage(sequence, reward);
        // The gift is collected even if the window has closed by now; just the show is left out.
        if (IsRunning) Take(reward, items[day]);
    }

    void Take(Reward reward, DailyLoginBonusItem item)
    {
        item.Collect();
        switch (reward.Type)
        {
            case RewardType.Card or RewardType.RandomCard:
                var owned = LocalPlayer.LocalProfile.GetPlayerCard(reward.TypeId);
                // A count equal to the gift's, at level 1 or below, means that he had none before:
                // 3 owned after a gift of 3 is a new card, 5 is not.
                if (owned is { Level: <= 1 } && owned.Count == reward.Count) CardUnlocked.SendMessage(owned);
                if (owned is not null && StoreRewardsSequencer.ShowInHeroUnlockScreen(owned, reward)) Introduce(owned);
                else HoldUp(reward);
                break;
            // Nothing is shown for a vault here, so the window closes at once.
            case RewardType.UnlockedVault:
                Close();
                break;
            default:
                // The window stays until the tray calls back, and half a second longer.
                currencyTray.Receive(reward.Type, new(item.RectTransform.ScreenRect.Center, 0), () =>
                    FrameTasks.After(this, Wait.Seconds(0.5f), Close));
                break;
        }
    }

    static void Introduce(Card hero) => Menu.OpenInstead<PostVaultHeroUnlockScreen>(heroes => heroes.SetData([hero.CardId], null));

    public void HoldUp(Reward reward)
    {
        // From now on the next press closes the window instead of collecting.
        isHoldingCard = true;
        // The card is made from its id alone, so its level, action points and count are hidden.
        // The number received stands in cardCount.
        card.SetData(new Card { CardId = reward.TypeId, Level = 1 });
        (card.ShowLevel, card.ShowActionPoints, card.ShowCount) = (false, false, false);
        cardCount.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_COUNT", reward.Count);
        cardReward.SetActive(true);
        collectButton.SetText("$BTN_CONTINUE");
        collectButton.Interactable = true;
    }
}
