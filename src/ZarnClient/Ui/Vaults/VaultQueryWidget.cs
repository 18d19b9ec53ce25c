/*
 * Fills one window from different sources: a slot with a vault of the player, a vault that can be
 * won, a chapter's rewards or the next free vault. The SetData for a plain vault does the common
 * part, and the others call it first and then add or replace what differs. While the window is
 * open, OnUpdate finds the vault by its id and renews the time, the price and the offer of a play.
 * The buttons ask the server, and the window closes only if it reports no errors.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// Shows beside a vault what it certainly contains. The player can unlock his own vaults here, by waiting or with crowns. The rest of the
/// screen is darkened, and a press there closes the window.
/// </summary>
public sealed class VaultQueryWidget : QueryWindow
{
    const int CampaignVault = 13, CrownsIcon = 21;

    public required FluidText title, description, timeRemainingValue;
    public required FluidImage leagueBadge;
    public required UpgradeButton crownsUnlockButton;
    public required FluidButton unlockButton;
    public required SceneObject timer, buttonsContainer, guaranteedLayout;

    /// <summary>Lets the player watch a play, so that the vault opens sooner.</summary>
    public required FluidButton playButton;

    /// <summary>Shown in its place after a play, and when there is none left today.</summary>
    public required FluidText playText;

    /// <summary>One for each rarity, from common to legendary.</summary>
    public required SceneObject[] guaranteedCards;

    /// <summary>Gold, crowns and cards.</summary>
    public required DisplayReward[] commonRewards;

    const float SecondsOfThanks = 5;

    /// <summary>
    /// Null if the window shows a vault without its slot. Then there are no buttons to unlock it,
    /// and a refresh of the vaults changes nothing here.
    /// </summary>
    DisplayVault? currentVault;

    /// <summary>The vault that a play would open sooner.</summary>
    string? hurriedVault;

    /// <summary>Null until the window has looked for the first time.</summary>
    int? playsWatched;

    float thanksLeft;
    /// <summary>
    /// The price that was last put on the button. ShowWays uses it for its words, so ShowTime has
    /// to run before ShowWays.
    /// </summary>
    int crownCostVal;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    /// <summary>Shows a vault of the player with the buttons that unlock it.</summary>
    public void SetData(DisplayVault slot)
    {
        // This call clears currentVault and hurriedVault, so both can be set only after it.
        SetData(slot.Vault!, VaultLooks.CalcRemainingLockTime(slot.Vault!), hideButtons: false);
        (currentVault, hurriedVault) = (slot, slot.Vault!.Id);
        ShowWays();
    }

    /// <summary>Shows a vault that can be won.</summary>
    public void SetData(Vault vault, TimeSpan timeRemaining, bool hideButtons = true)
    {
        (currentVault, hurriedVault) = (null, null);
        title.Text = VaultLooks.NameOf(vault);
        // a guild's vault counts the tiers that were filled in place of leagues
        var league = vault.PlayerLeagueLevel;
        leagueBadge.Sprite = LeaguesHelperComponent.GetLeagueBadge(vault.Type == VaultType.Guild ? Profile.LeagueLevel : league);
        var contents = Tables.VaultContents.Find(vault.Tier, league);
        var cards = Tables.VaultContents.GetGuaranteedCardCounts(vault.Tier, league);
        ShowContents(contents?.Gold ?? 0, contents?.Crowns ?? 0, cards.Total, [cards.Commons, cards.Rares, cards.Epics, cards.Legendaries]);
        ShowTime(timeRemaining);
        buttonsContainer.SetActive(!hideButtons);
        description.SceneObject.SetActive(!hideButtons);
    }

    /// <summary>Shows the vault for a chapter's stars.</summary>
    public void SetData(ScriptedRewards rewards)
    {
        // Sets the title and hides timer and buttons. The badge and the contents that it fills in
        // are replaced below.
        SetData(new Vault { Tier = CampaignVault }, TimeSpan.Zero);
        leagueBadge.Sprite = VaultLooks.PictureOf(CampaignVault);
        CardRarity[] rarities = [CardRarity.Common, CardRarity.Rare, CardRarity.Epic, CardRarity.Legendary];
        // Adds up the entries of each rarity, in the order of guaranteedCards. Two rare entries
        // with 3 and 2 cards give 5 in the second place.
        int[] cards =
            [.. rarities.Select(rarity => rewards.RandomizedCards.Where(cards => cards.Rarity == rarity).Sum(cards => cards.Count))];
        ShowContents(Sum(RewardType.Gold), Sum(RewardType.Crowns), cards.Sum(), cards);
        // A predetermined card takes the place of the total of random cards. If there are several,
        // the last one is shown.
        if (rewards.Predetermined.LastOrDefault(reward => reward.Type == RewardType.Card) is not { } sure) return;
        commonRewards[2].SceneObject.SetActive(true);
        commonRewards[2].SetData(sure.TypeId, sure.Count, chance: 100);

        int Sum(RewardType type) => rewards.Predetermined.Where(reward => reward.Type == type).Sum(reward => reward.Count);
    }

    /// <summary>Shows the next free vault.</summary>
    public void SetFreeVault()
    {
        // The free vault that expires first. The profile must have at least one.
        var next = Profile.Vaults.Where(vault => vault.Type == VaultType.Free).MinBy(vault => vault.ExpirationTimestamp)!;
        SetData(next, VaultLooks.CalcRemainingLockTime(next));
        // With the id but no slot, the time keeps running and a play can be offered, while the
        // unlock buttons stay hidden.
        hurriedVault = next.Id;
    }

    protected override void InitViews()
    {
        base.InitViews();
        unlockButton.Clicked.Add(StartUnlockingVault);
        playButton.Clicked.Add(WatchPlay);
        crownsUnlockButton.Clicked.Add(OnCrownsUnlockButtonClicked);
        VaultsRefreshed.AddListener(this, OnVaultsRefreshed);
        (crownsUnlockButton.SpriteNumber, crownsUnlockButton.Title) = (CrownsIcon, "$VAULT_TEXT_OPEN_NOW");
    }

    /// <summary>
    /// Forgetting playsWatched makes the next opening start afresh, so a play counted in the
    /// meantime brings no thanks.
    /// </summary>
    protected override void OnHideEnd() => (currentVault, hurriedVault, playsWatched, thanksLeft) = (null, null, null, 0);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Looked up anew in each frame, so the state comes from the profile's present list. If the
        // vault is gone, ShowPlays gets null and hides the offer.
        var vault = hurriedVault is null ? null : Profile.Vaults.Find(vault => vault.Id == hurriedVault);
        ShowPlays(vault);
        if (vault is not { State: VaultState.Unlocking }) return;
        ShowTime(VaultLooks.CalcRemainingLockTime(vault));
        if (currentVault is not null) ShowWays();
    }

    /// <summary>The vault may be gone, or the slot may have another one.</summary>
    void OnVaultsRefreshed()
    {
        if (currentVault is not { } slot) return;
        if (slot.Vault is null) HideWindow();
        else SetData(slot);
    }

    void ShowContents(int gold, int crowns, int cards, int[] byRarity)
    {
        Show(commonRewards[0], DisplayReward.DisplayType.Gold, gold);
        Show(commonRewards[1], DisplayReward.DisplayType.Crowns, crowns);
        Show(commonRewards[2], DisplayReward.DisplayType.RandomCards, cards);
        // Common cards alone don't bring up this part: counts of 10, 0, 0, 0 hide it, and 10, 2,
        // 0, 0 show it.
        guaranteedLayout.SetActive(byRarity[1..].Any(count => count > 0));
        for (var i = 0; i < guaranteedCards.Length; i++)
        {
            guaranteedCards[i].SetActive(byRarity[i] > 0);
            guaranteedCards[i].Text.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_COUNT", byRarity[i]);
        }

        static void Show(DisplayReward reward, DisplayReward.DisplayType type, int count)
        {
            reward.SceneObject.SetActive(count > 0);
            reward.SetData(type, count);
        }
    }

    void ShowTime(TimeSpan left)
    {
        timer.SetActive(left >= TimeSpan.FromSeconds(1));
        timeRemainingValue.Text = Utility.FormatTimerText(left, true);
        // Fractions are cut off and negative times count as 0. With 0.9 seconds left the price is
        // already 0, and the timer is hidden.
        var seconds = (int)Math.Max(0, left.TotalSeconds);
        var price = seconds == 0 ? 0 : Tables.UnlockPrices.GetCrownCosts(seconds);
        // Called in each frame during a countdown, so the button is set only when the price
        // changes or when it has no text yet.
        if (price == crownCostVal && crownsUnlockButton.goldCost.Text.Length > 0) return;
        crownCostVal = price;
        crownsUnlockButton.SetData(price, Profile.Crowns >= price, RewardType.Crowns);
    }

    /// <summary>Only one vault can be unlocking at a time. Meanwhile others can be opened only with crowns.</summary>
    void ShowWays()
    {
        var vault = currentVault!.Vault!;
        var isRaid = vault.Type == VaultType.Raid;
        var canStart = vault.State == VaultState.Locked && !VaultLooks.HasUnlockingRaidVault();
        unlockButton.SceneObject.SetActive(canStart);
        // A vault that is ready has no time left, so its price is 0 and the same button simply
        // opens it.
        crownsUnlockButton.Showing = isRaid || VaultLooks.IsReady(vault);
        var words = vault.State switch
        {
            VaultState.Unlocking when !isRaid => "$VAULT_DESC_UNLOCKING",
            VaultState.Unlocking => crownCostVal > 0 ? "$VAULT_DESC_SPEED_UP" : "$VAULT_DESC_SPEED_UP_FREE",
            VaultState.Locked => canStart ? "$VAULT_DESC_UNLOCK_OR_SPEED_UP" : "$VAULT_DESC_OTHER_UNLOCKING",
            _ => "$VAULT_STATE_UNLOCKED",
        };
        description.Text = StringTableComponent.Instance!.LocalizeFormat(words, crownCostVal);
    }

    void ShowPlays(Vault? vault)
    {
        var plays = Profile.PlaysFor(AdActions.vaultSpeedUp);
        // A comparison with null is false, so the first look never thanks. After that, a count
        // going from 3 to 4 starts the five seconds.
        thanksLeft = plays?.Count > playsWatched ? SecondsOfThanks : Math.Max(0, thanksLeft - GameTime.RealDelta);
        playsWatched = plays?.Count;
        var canHurry = plays is not null
            && vault is { State: VaultState.Unlocking, UnlockDuration: > 0, Type: VaultType.Raid or VaultType.Free };
        var isOffered = canHurry && thanksLeft == 0 && plays!.IsLeft(BackendManager.UtcNowServerAdjustedTs);
        // If a play is left but no ad is available, neither the button nor the text is shown.
        playButton.SceneObject.SetActive(isOffered && AdProviderHelper.IsRewardedAdAvailable);
        playText.SceneObject.SetActive(canHurry && !isOffered);
        if (!canHurry) return;
        var texts = StringTableComponent.Instance!;
        var hours = texts.LocalizeFormat(plays!.RewardValue == 1 ? "$TEXT_HOUR" : "$TEXT_HOURS", plays.RewardValue);
        if (isOffered) playButton.SetText(texts.LocalizeFormat("$PLAY_VAULT", hours));
        else playText.Text = thanksLeft > 0
            ? texts.LocalizeFormat("$VAULT_AD_MESSAGE_1", hours)
            : texts.LocalizeFormat("$PLAY_AGAIN", Utility.FormatTimerText(
                BackendManager.ServerTimestampToDateTime(plays.ExpirationTs) - BackendManager.UtcNowServerAdjusted, animating: true));
    }

    void WatchPlay() => AdProviderHelper.ShowRewardedAd(nameof(AdActions.vaultSpeedUp), hurriedVault!);

    async void StartUnlockingVault()
    {
        // Kept from before the wait, because the slot may have another vault when the answer
        // arrives.
        var vault = currentVault!.Vault!;
        var answer = await House.WhileHandsAreTied(service => service.StartUnlockingVault(vault.Id));
        if (answer.BaseResponse.HasErrors) return;
        TelemetryVaultAction.SendMessage(vault, VaultAction.Unlock, null);
        HideWindow();
    }

    async void OnCrownsUnlockButtonClicked()
    {
        // once the vault is open, the window shows no price any more
        var (vault, price) = (currentVault!.Vault!, crownCostVal);
        // A vault that is ready needs no request and reports no speed-up. It goes straight to
        // Open.
        if (!VaultLooks.IsReady(vault))
        {
            var answer = await House.WhileHandsAreTied(service => service.EarlyUnlockVault(vault.Id));
            if (answer.BaseResponse.HasErrors) return;
            TelemetryVaultSpeedUp.SendMessage(price, vault);
        }
        Open();
    }

    void Open()
    {
        // Taken before the window hides, since OnHideEnd clears currentVault. Opening through the
        // slot also passes on the slot's own callback.
        var slot = currentVault!;
        HideWindow();
        slot.OpenVault();
    }
}
