/*
 * Lets the player donate spare cards to the guild's vault within his limit of points. OnShowBegin
 * lists the cards and starts listening; a DonateToGuildVault event then runs Donate, which calls
 * the service. The tiles change only when GuildUpdated arrives, through OnGuildUpdated. Points,
 * limits and times come from GuildUtilities, so the screen itself keeps little more than the
 * sorting, a timer and the mark of a running donation.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The player gives so many copies of the card to his guild's vault.</summary>
public sealed class DonateToGuildVault : StaticBaseEvent<DonateToGuildVault, Card, int>;

/// <summary>The player's spare cards, to be given to his guild's vault. He may give so many points a day.</summary>
public sealed class GuildVaultScreen : FluidLayout
{
    /// <summary>
    /// A null Type lists all kinds, those with the most copies first. The others keep one kind and
    /// sort it by name. The sorting button goes through them in this order.
    /// </summary>
    static readonly (string Name, CardType? Type)[] SortMethods =
    [
        ("$TEXT_GUILD_SORT_COPIES", null), ("$BTN_COLLECTIONS_HEROES", CardType.Hero), ("$BTN_COLLECTIONS_SPELLS", CardType.Spell),
        ("$BTN_COLLECTIONS_ROOMS", CardType.Room),
    ];

    public required FluidButton closeButton, infoButton, sortingButton;
    public required FluidViewPool<DonationCard> cardPool;
    public required FluidScrollRect scrollRect;
    public required SceneObject nothingToGive;
    public required DonationCardPopup popup;
    public required FluidText donationProgressText, timerText;
    public required FluidImage fillProgress;
    public required TopLevelCurrencyWidget currencies;
    public required GuildVaultProgress guildVault;

    /// <summary>The points that fly from the card to the vault.</summary>
    public required SceneObject donationVfx;

    int currentSortMethod;
    float timeSinceLastUpdate;
    /// <summary>
    /// Set from the call until its answer, so that a second donation can't start against points
    /// that are not yet brought up to date.
    /// </summary>
    bool donationInProgress;

    public static void Open()
    {
        if (GuildUtilities.LocalPlayerGuildVault is not null) Menu.Open<GuildVaultScreen>();
    }

    /// <summary>Tells a player who has given all that he may when he can give again.</summary>
    public static string WhyNothingCanBeGiven(GuildVault vault) =>
        vault.Tier >= GuildUtilities.MaxGuildVaultTier ? "$GUILD_WALL_MSG_GUILD_VAULT_TIER_MAXED_OUT"
        : GuildUtilities.IsThereRemainingTimeInCurrentDonationSession(out var left)
            ? StringTableComponent.Instance!.LocalizeFormat("$GUILD_DONATION_LATER", Utility.FormatTimerText(left, animating: true))
        : "$GUILD_DONATION_OVER";

    protected override void InitViews()
    {
        closeButton.Clicked.Add(Close);
        infoButton.Clicked.Add(() => InfoDialogue.DisplayInfoDialogue("$TEXT_GUILDVAULT_INFO", "$TEXT_GUILDVAULT_TOOLTIP"));
        sortingButton.Clicked.Add(() =>
        {
            // Wraps around: with four methods, index 3 is followed by 0.
            currentSortMethod = (currentSortMethod + 1) % SortMethods.Length;
            SortAndAcquireCards();
        });
    }

    protected override void OnShowBegin()
    {
        popup.Hide();
        UpdateProgress();
        SortAndAcquireCards();
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, LevelUpWidget.OnProfileUpdated);
        DonateToGuildVault.AddListener(this, Donate);
    }

    protected override void OnHideBegin() => popup.Hide();
    /// <summary>
    /// The tiles are released only when hiding has ended, so the list isn't emptied while the
    /// screen is still leaving.
    /// </summary>
    protected override void OnHideEnd() => cardPool.ReleaseAll();

    protected override void OnUpdate()
    {
        if ((timeSinceLastUpdate += GameTime.Delta) >= 1) UpdateProgress();
    }

    protected override bool OnBackButtonPressed()
    {
        // The first press closes only the popup, and the next one the screen.
        if (popup.IsVisible) popup.Hide();
        else Close();
        return true;
    }

    void UpdateProgress()
    {
        // Reset here and not in OnUpdate, so a redraw for another reason also starts a new second.
        timeSinceLastUpdate = 0;
        if (GuildUtilities.LocalPlayerGuildVault is not { } vault) return;
        var (given, most) = (GuildUtilities.PointsDonatedInCurrentSession, GuildUtilities.MaxPointsPerDonationWindow);
        donationProgressText.Text = $"{GuildUIUtilities.Number(given)}/{GuildUIUtilities.Number(most)}";
        // A limit of 0 shows a full bar and avoids a division by zero. Otherwise 50 of 200 gives
        // 0.25.
        fillProgress.FillAmount = most > 0 ? given / (float)most : 1;
        if (GuildUtilities.PointsRemainingToDonate < 1)
        {
            timerText.Text = WhyNothingCanBeGiven(vault);
            return;
        }
        timerText.Text = StringTableComponent.Instance!.LocalizeFormat("$GUILD_DONATION_LEFT", GuildUtilities.PointsRemainingToDonate);
        // the day begins with the first gift
        if (given == 0) return;
        // Only the out value matters here, as the time is added to the points left, which were
        // written above.
        GuildUtilities.IsThereRemainingTimeInCurrentDonationSession(out var left);
        timerText.Text += " · " + Utility.FormatTimerText(left, animating: true);
    }

    void SortAndAcquireCards()
    {
        var (name, type) = SortMethods[currentSortMethod];
        sortingButton.SetText(name);
        cardPool.ReleaseAll();
        // A card is offered only if copies are left, its status is Normal and its rarity is worth
        // points. Abilities are left out under every sorting method.
        var offered = LocalPlayer.LocalProfile.PlayerCards.Where(card =>
            card.CardType != CardType.Ability && (type is null || card.CardType == type) && card.Count > 0
            && Tables.Cards[card.CardId].Status == CardStatus.Normal && Tables.Donations[card.Rarity].Points > 0);
        var sorted = type is null
            ? offered.OrderByDescending(card => card.Count).ThenBy(NameOf, StringComparer.CurrentCulture)
            : offered.OrderBy(NameOf, StringComparer.CurrentCulture);
        foreach (var card in sorted)
            cardPool.Acquire(scrollRect.Content!, tile => tile.SetData(card, GuildUtilities.PointsRemainingToDonate));
        // Must follow the loop, because it counts the tiles just acquired.
        nothingToGive.SetActive(cardPool.NumAllocated == 0);
        scrollRect.VerticalNormalizedPosition = 1;

        static string NameOf(Card card) => CardLooks.NameOf(card.CardId);
    }

    /// <summary>Cards that were given away completely keep their place, so that the others don't move under the player's hand.</summary>
    void OnGuildUpdated()
    {
        // The vault can end or the player can lose his guild while the screen is open, and there
        // is nothing left to give to then.
        if (GuildUtilities.LocalPlayerGuildVault is null)
        {
            Close();
            return;
        }
        foreach (var tile in cardPool.Allocated)
        {
            // A card that the profile no longer returns keeps its tile as it was last drawn.
            if (LocalPlayer.LocalProfile.GetPlayerCard(tile.Card.CardId) is not { } card) continue;
            tile.SetData(card, GuildUtilities.PointsRemainingToDonate);
            // An open popup shows the same card as one of the tiles, so its data must change along
            // with that tile.
            if (popup.CurrentCard?.CardId == card.CardId) popup.SetData(card);
        }
        UpdateProgress();
    }

    async void Donate(Card card, int count)
    {
        // The whole gift must fit into what is left: 3 copies at 10 points each need 30, so with
        // 25 remaining nothing is sent, not even 2 copies.
        if (donationInProgress || count * Tables.Donations[card.Rarity].Points > GuildUtilities.PointsRemainingToDonate) return;
        donationInProgress = true;
        var guild = GuildUtilities.LocalPlayerGuild!.Hash!;
        // The call is started here but awaited only below, so the effects play while the service
        // is still working.
        var given = House.WhileHandsAreTied(
            service => service.DonateToGuildVault(guild, card.CardId, count), "$TEXT_GUILD_DONATING_CARDS");
        TelemetryGuildDonate.SendMessage(card, count);
        var from = popup.Transform.Position;
        currencies.Receive(RewardType.Gold, from);
        WorldCurrencyVFX.Fly(donationVfx, from, guildVault.fillProgress.RectTransform);

        var answer = await given;
        donationInProgress = false;
        // other members have given meanwhile, so the vault lacks less than it shows
        if (answer.BaseResponse.HasErrors) _ = House.Service.GetMyGuildInfo(guild);
    }
}
