/*
 * Shows how far a hero has recovered and offers two ways to speed it up. Open hands the hero to
 * SetData, which calls Show, and Show runs again whenever the player's profile is updated.
 * OnUpdate keeps the price and the play's button current through ShowWays. The healing text that
 * ShowWays last computed is kept, because the message after a watched play reports it.
 */
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Lets a tired hero recover sooner: a play shortens his rest, and crowns end it.</summary>
public sealed class WatchAdDialog : Dialog
{
    public required HealthRegenerationBar regenBar;
    public required FluidText title, starHealedMessage;
    public required FluidImage heroImage;
    public required FluidButton watchAdButton, exitButton;
    public required UpgradeButton payWithCrownsButton;

    Card heroCard = null!;
    string healing = "";
    /// <summary>
    /// The number of plays already accounted for. A higher count in the profile means that another
    /// one has been credited.
    /// </summary>
    int playsWatched;

    static AdData? Plays => LocalPlayer.LocalProfile.PlaysFor(AdActions.healthSpeedUp);

    public static bool CanShowAdToHealHero =>
        AdProviderHelper.IsRewardedAdAvailable && Plays?.IsLeft(BackendManager.UtcNowServerAdjustedTs) == true;

    public static void Open(Card hero)
    {
        Menu.Open<WatchAdDialog>(dialog => dialog.SetData(hero));
    }

    public void SetData(Card hero)
    {
        (heroCard, playsWatched) = (hero, Plays?.Count ?? 0);
        title.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$PLAY_HERO_TITLE", StringTableComponent.Instance.SafeLocalize(CardLooks.NameOf(hero.CardId)));
        heroImage.Sprite = Sprites.Find("art/" + hero.Look.Image);
        starHealedMessage.Text = "";
        Show();
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Close);
        watchAdButton.Clicked.Add(() => AdProviderHelper.ShowRewardedAd(nameof(AdActions.healthSpeedUp), $"{heroCard.CardId}"));
        payWithCrownsButton.Clicked.Add(() =>
        {
            BattleScreenGlobal.HealSelectedHero.SendMessage(heroCard);
            Close();
        });
    }

    protected override void OnShowBegin() => EventManager.Instance.AddListener<PlayerProfileUpdated>(this, Show);

    protected override void OnUpdate()
    {
        if (regenBar.RegenerationInfo is { IsFull: true } && AdProviderHelper.IsRewardedAdAvailable) Close();
        else ShowWays();
    }

    void Show()
    {
        // This must come before ShowWays, which overwrites healing with the share that the next
        // play would bring. Without play data the comparison is false.
        if (Plays?.Count > playsWatched)
        {
            playsWatched = Plays.Count;
            starHealedMessage.Text = StringTableComponent.Instance!.LocalizeFormat("$STAR_HEALED_MESSAGE", healing + "%");
        }
        regenBar.SetData(heroCard);
        ShowWays();
    }

    void ShowWays()
    {
        if (regenBar.RegenerationInfo is not { } health) return;
        HealHeroButton.ShowPrice(payWithCrownsButton, health.CrownsForFullHeal);
        watchAdButton.SceneObject.SetActive(CanShowAdToHealHero);
        // Beyond this line Plays is not null, since CanShowAdToHealHero has been true. HealingOf
        // relies on that.
        if (!watchAdButton.SceneObject.ActiveSelf) return;
        healing = HealingOf(health).ToString("N0", StringTableComponent.CultureInfo);
        watchAdButton.SetText(StringTableComponent.Instance!.LocalizeFormat("$PLAY_HERO", healing));
    }

    /// <summary>The share of his health that a hero gains while the play shortens his rest, in percent.</summary>
    static float HealingOf(KingdomsCoreHelper.CardHealthRegenerationInfo health)
    {
        var missing = 1 - health.CurrentHealthPercentage;
        var minutes = (float)health.TimeUntilFull.TotalMinutes;
        // With 40% health, 60 minutes left and a reward of 30 minutes, the hero gains 60 * 30 / 60
        // = 30 percent. With only 20 minutes left he gains the whole missing 60.
        return 100 * (minutes <= Plays!.RewardValue ? missing : missing * Plays.RewardValue / minutes);
    }
}
