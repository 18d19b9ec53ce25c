/*
 * Draws one chat message as a row, and offers what can be done about its author in a separate
 * panel. A press on a row hands its message to PlayerMessageDetails.SetData through the callback
 * given to Init. The panel keeps that message in selected, which its buttons read when they are
 * pressed. Once the service has agreed to a report or an ignore, a static event tells ChatManager
 * to drop the messages and GlobalChatView to rebuild its rows.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Chat;

/// <summary>The player doesn't want to read that player's messages any more.</summary>
public sealed class PlayerChatIgnored : StaticBaseEvent<PlayerChatIgnored, string>;

/// <summary>
/// Carries the id of one message, whereas PlayerChatIgnored carries a player's id and so removes
/// everything he said.
/// </summary>
public sealed class PlayerMessageReported : StaticBaseEvent<PlayerMessageReported, string>;

/// <summary>What somebody has said on the kingdom map. A press shows what can be done about him.</summary>
public sealed class PlayerMessageView : Component
{
    public required FluidText authorName, level, guildName, time, message;
    public required GuildBannerItem banner;
    public required RoundedBox background;
    public required Engine.Graphics.Color currentPlayerColor, otherPlayerColor;
    public required FluidButton button;

    PlayerMessageData? data;
    Action<PlayerMessageData>? onPressed;

    /// <summary>
    /// Rows come from a pool and are filled again for other messages, so whatever depends on the
    /// message must be set here in both cases, not just when it applies.
    /// </summary>
    public void Init(PlayerMessageData said, Action<PlayerMessageData> pressed)
    {
        (data, onPressed) = (said, pressed);
        (authorName.Text, level.Text, guildName.Text) = (said.PlayerName ?? "", $"{said.PlayerLevel}", said.GuildName ?? "");
        banner.SceneObject.SetActive(!string.IsNullOrEmpty(said.GuildHash));
        banner.SetData(said.GuildBanner);
        message.Text = said.Message ?? "";
        time.Text = said.SentTimestamp.ToLocalTime().ToString("t", StringTableComponent.CultureInfo);
        var isOwn = said.PlayerId == LocalPlayer.LocalProfile.PlayerId;
        background.Color = isOwn ? currentPlayerColor : otherPlayerColor;
        // The player can't report or ignore himself, so his own rows don't open the panel.
        button.Interactable = !isOwn;
    }

    /// <summary>
    /// Added once, yet right for a reused row, because the fields are read at the time of the
    /// press.
    /// </summary>
    protected override void OnWake() => button.Clicked.Add(() => onPressed?.Invoke(data!));
}

/// <summary>What the player can do about somebody who has said something.</summary>
public sealed class PlayerMessageDetails : Component
{
    public required FluidText authorName;
    public required FluidButton profileButton, fortressButton, guildButton, reportButton, ignoreButton;

    PlayerMessageData? selected;

    /// <summary>The same message again closes the panel.</summary>
    public void SetData(PlayerMessageData message)
    {
        if (selected == message)
        {
            Close();
            return;
        }
        selected = message;
        authorName.Text = message.PlayerName ?? "";
        guildButton.SceneObject.SetActive(!string.IsNullOrEmpty(message.GuildHash));
        SceneObject.SetActive(true);
    }

    public void Close()
    {
        // Without this, the next press on the same message would count as the second one and close
        // the panel instead of opening it.
        selected = null;
        SceneObject.SetActive(false);
    }

    protected override void OnWake()
    {
        profileButton.Clicked.Add(() => PlayerProfileModalWindow.PushProfileScreen(selected!.PlayerId!));
        fortressButton.Clicked.Add(() => Visit(selected!.FortressPosition));
        guildButton.Clicked.Add(() => GuildInfoModalWindow.Show(selected!.GuildHash!));
        reportButton.Clicked.Add(ReportPlayer);
        ignoreButton.Clicked.Add(Ignore);
    }

    /// <summary>Opens the window of his hold, unless he has moved since.</summary>
    static void Visit(Int2 hex)
    {
        CenterOnHexEvent.SendMessage(hex);
        // An empty place or one without a building means that he has moved, and gives a toast
        // instead of a window.
        KingdomMapHelper.MapDataHandler?.WhenKnown(hex, known =>
        {
            if (known?.Building is not null) KingdomMap.ShowTarget(hex, known);
            else GameMenu.Instance!.QueueToast("$TEXT_CHAT_MOVED", duplicatesAllowed: false);
        });
    }

    async void ReportPlayer()
    {
        // Copied before the wait, since a rebuild of the chat can close the panel and set selected
        // to null meanwhile.
        var id = selected!.MessageId!;
        if (!House.Agrees(await House.WhileHandsAreTied(service => service.ReportChatMessage(id)))) return;
        PlayerMessageReported.SendMessage(id);
        GameMenu.Instance!.QueueToast("$TEXT_CHAT_REPORTED", true);
    }

    async void Ignore()
    {
        // Both are taken before the question is asked, as selected may be gone by the time it is
        // answered.
        var (id, name) = (selected!.PlayerId!, selected.PlayerName);
        var question = StringTableComponent.Instance!.LocalizeFormat("$DLG_CHAT_IGNORE_MSG", name);
        if (!await Menu.Ask("$DLG_CHAT_IGNORE_TITLE", question, "$BTN_OK")) return;
        if (!House.Agrees(await House.WhileHandsAreTied(service => service.IgnorePlayer(id)))) return;
        PlayerChatIgnored.SendMessage(id);
        GameMenu.Instance!.QueueToast("$TEXT_CHAT_IGNORED", true);
    }
}
