/*
 * Lists the cards that the player can give to the guild's vault and sends his gifts. Refresh reads
 * the points that are left, writes the header and fills the pool with one DonationCard for each
 * suitable card. A press on a card sends its copies to the backend, and the answer calls Refresh
 * again through the action given to SetData, so the list follows the new state.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows the player's spare cards. A press gives some copies of one to the guild's vault.</summary>
public sealed class GuildDonationDialog : FluidLayout
{
    public required FluidText remaining;
    public required FluidButton closeButton;
    public required FluidViewPool<DonationCard> cards;
    public required Transform content;

    public static void Open() => GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Dialog)
        .PushLayout(GameMenu.Instance.GetLayout<GuildDonationDialog>());

    protected override void InitViews() => closeButton.Clicked.Add(PopThisLayout);

    protected override void OnShowBegin()
    {
        Refresh();
    }

    protected override bool OnBackButtonPressed()
    {
        PopThisLayout();
        return true;
    }

    void Refresh()
    {
        // Read once, so that the header, the choice of cards and their counts all rest on the same
        // number.
        var left = GuildUtilities.PointsRemainingToDonate;
        remaining.Text = left > 0
            ? StringTableComponent.Instance!.LocalizeFormat("$GUILD_DONATION_LEFT", left)
            : StringTableComponent.Instance!.LocalizeFormat("$GUILD_DONATION_LATER", TimeLeft);
        cards.ReleaseAll();
        foreach (var card in LocalPlayer.LocalProfile.PlayerCards.Where(card => CanGive(card, left)).OrderByDescending(card => card.Count))
            cards.Acquire(content, view => view.SetData(card, left, Refresh));
    }

    /// <summary>
    /// Without a vault this counts down to the start of the next one, otherwise to the end of the
    /// current session.
    /// </summary>
    static string TimeLeft => GuildUtilities.LocalPlayerGuildVault is null
        ? Utility.FormatTimerText(GuildUtilities.TimeUntilGuildVaulStart, animating: true)
        : Utility.FormatTimerText(GuildUtilities.GetRemainingTimeInCurrentDonationSession(), animating: true);

    /// <summary>
    /// Ability cards are left out even if GuildUtilities would accept them.
    /// </summary>
    static bool CanGive(Card card, int left) => card.CardType != CardType.Ability && GuildUtilities.CanLocalPlayerDonate(card, left);
}

/// <summary>A card with the copies that one press gives, and their points.</summary>
public sealed class DonationCard : Component
{
    const int MostAtOnce = 10;

    public required CardPicture picture;
    public required FluidText copies, points;
    public required FluidButton button;

    Card card = new();
    Action? onGiven;
    int count;

    public void SetData(Card owned, int pointsLeft, Action given)
    {
        onGiven = given;
        // The smallest limit wins. With 7 copies, 25 points left and 10 points each, 25 / 10 gives
        // 2 copies. With 40 copies and 300 points left it would be 30, which MostAtOnce cuts to
        // 10.
        var each = GuildUtilities.DonationPoints(owned);
        (card, count) = (owned, Math.Min(Math.Min(owned.Count, pointsLeft / each), MostAtOnce));
        picture.Show(card.CardId);
        copies.Text = StringTableComponent.Instance!.LocalizeFormat("$GUILD_DONATION_COPIES", count, card.Count);
        points.Text = StringTableComponent.Instance.LocalizeFormat("$GUILD_DONATION_POINTS", count * each);
    }

    protected override void OnEnable() => button.Clicked.Add(this, Give);

    void Give()
    {
        // Raises a count that the answer lowers again, with or without errors, so input doesn't
        // stay blocked after a failed gift.
        BlockInputCountIncWithMessage.SendMessage("$DLG_WAIT_MSG_SERVER_CALL", InputBlocker.DefaultMessageDelay);
        var guild = GuildUtilities.LocalPlayerGuild!.Hash!;
        BackendManager.Instance!.Communicator!.DonateToGuildVault(guild, card.CardId, count, answer =>
        {
            BlockInputCountDecWithMessage.SendMessage();
            if (!answer.BaseResponse.HasErrors) TelemetryGuildDonate.SendMessage(card, count);
            // Comes last, because Refresh can give this pooled card other data, and the telemetry
            // above still needs the old card and count. It also runs after an error.
            onGiven?.Invoke();
        });
    }
}
