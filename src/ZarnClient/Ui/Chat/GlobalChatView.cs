/*
 * Shows the chat of the kingdom map as a list built from ChatManager's Messages, and keeps no
 * messages itself. OnUpdate lets Poll count down and request new messages through PollNewMessages;
 * the answer comes back as MapChatReceived, upon which RefreshContent builds the rows anew. Tabs,
 * map events, ignored players and reported messages lead to the same rebuild. A sent message isn't
 * added as a row here: OnMessageSubmit polls at once to fetch it, and then polls more often for a
 * while.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.Chat;

/// <summary>
/// The talk on the kingdom map and what has happened there, the newest at the bottom. While it is open, new messages are requested now and
/// then, and more often after the player has written something.
/// </summary>
public sealed class GlobalChatView : Component
{
    const int FramesToSettle = 4;

    /// <summary>Shows everything, only what was said, or only what has happened.</summary>
    public required FluidToggle everything, talk, events;

    public required FluidButton closeButton, sendButton;
    public required FluidInputField messageInputField;
    public required FluidScrollRect messageScrollView;
    public required FluidViewPool<GuildWallItemDateHeader> days;
    public required FluidViewPool<PlayerMessageView> playerMessages;
    public required FluidViewPool<KingdomsLogWidgetItem> kingdomEvents;
    public required PlayerMessageDetails messageDetails;

    /// <summary>Shown while nothing has happened yet.</summary>
    public required SceneObject quiet;

    /// <summary>
    /// During quick polling lastChatTimer holds the seconds until that phase ends, otherwise those
    /// until the next ordinary poll. It starts at zero, so the first update with the feature
    /// enabled polls at once.
    /// </summary>
    float lastChatTimer, quickPollTimer;
    bool enableQuickPolling, polling;
    int framesToSettle;

    static bool FeatureEnabled =>
        GameFeatures.Instance?.IsFeatureEnabled("kingdomMapGlobalChat") == true && LocalPlayer.LocalProfile.GlobalChatUnlocked;

    public void Close() => SceneObject.SetActive(false);

    /// <param name="toEnd">Whether to go to the newest message. Otherwise the player goes on reading where he was.</param>
    public void RefreshContent(bool toEnd)
    {
        days.ReleaseAll();
        playerMessages.ReleaseAll();
        kingdomEvents.ReleaseAll();
        // The rows are about to be replaced, so a rebuild also closes the panel of the chosen
        // message.
        messageDetails.Close();
        var (list, day) = (messageScrollView.Content!, default(DateTime));
        foreach (var (time, data) in ChatManager.Instance?.Messages ?? [])
        {
            // Hidden entries are skipped before their date is looked at, so a day with nothing to
            // show gets no header.
            if (data is PlayerMessageData heard ? events.IsOn || ShouldFilterMessage(heard) : talk.IsOn) continue;
            if (time.ToLocalTime().Date != day)
            {
                day = time.ToLocalTime().Date;
                days.Acquire(list, header => header.SetData(time));
            }
            if (data is PlayerMessageData said) playerMessages.Acquire(list, view => view.Init(said, messageDetails.SetData));
            else kingdomEvents.Acquire(list, view => view.SetData((KingdomEventTicker)data));
        }
        quiet.SetActive(events.IsOn && kingdomEvents.NumAllocated == 0);
        if (toEnd) framesToSettle = FramesToSettle;
    }

    protected override void OnWake()
    {
        closeButton.Clicked.Add(Close);
        // the hold comes into view where the chat was
        messageDetails.fortressButton.Clicked.Add(Close);
        sendButton.Clicked.Add(() => OnMessageSubmit(messageInputField.Text));
        messageInputField.Submitted.Add(OnMessageSubmit);
        messageInputField.CharacterLimit = Tuning.Game.ChatMessageMaxLength;
        foreach (var tab in (FluidToggle[])[everything, talk, events])
            tab.Changed.Add(on =>
            {
                if (on) RefreshContent(toEnd: true);
            });
    }

    protected override void OnEnable()
    {
        EventManager.Instance.AddListener<MapChatReceived>(this, OnMapChatReceived);
        // The rows come from ChatManager.Messages, so ChatManager must have handled the same event
        // before this listener runs.
        EventManager.Instance.AddListener<KingdomLogUpdated>(this, () => RefreshContent(IsAtEnd));
        PlayerChatIgnored.AddListener(this, _ => RefreshContent(toEnd: false));
        PlayerMessageReported.AddListener(this, _ => RefreshContent(toEnd: false));
        messageInputField.Interactable = sendButton.Interactable = FeatureEnabled;
        RefreshContent(toEnd: true);
    }

    protected override void OnUpdate()
    {
        if (framesToSettle > 0)
        {
            // the rows need a few frames to get their heights
            framesToSettle--;
            messageScrollView.VerticalNormalizedPosition = 0;
        }
        Poll(GameTime.Delta);
    }

    /// <summary>
    /// Zero is the bottom: 0.01 counts as the end, 0.05 doesn't. It is passed as an argument and so
    /// is read before RefreshContent releases the rows.
    /// </summary>
    bool IsAtEnd => messageScrollView.VerticalNormalizedPosition < 0.02f;

    /// <summary>
    /// If QuickChatPollTime were 5 and QuickChatPollDuration 60, polls would follow a sent message
    /// about every 5 seconds; at 60 the other branch polls once more, ends the quick phase and goes
    /// back to ChatPollTime. Both timers stand still while polling is set.
    /// </summary>
    void Poll(float seconds)
    {
        if (polling || !FeatureEnabled) return;
        lastChatTimer -= seconds;
        if (lastChatTimer > 0)
        {
            if (!enableQuickPolling || (quickPollTimer -= seconds) > 0) return;
            quickPollTimer = Tuning.Client.QuickChatPollTime;
        }
        else
        {
            enableQuickPolling = false;
            lastChatTimer = Tuning.Client.ChatPollTime;
        }
        PollNewMessages(null);
    }

    void PollNewMessages(Action? onComplete)
    {
        polling = true;
        // ChatManager calls back before it stores the messages and sends MapChatReceived, so
        // whatever onComplete sets is already in place when the list is rebuilt.
        ChatManager.Instance!.PollForNewMessages(() =>
        {
            polling = false;
            onComplete?.Invoke();
        });
    }

    void OnMapChatReceived(MapChatReceived received)
    {
        // An empty answer is announced too, but a rebuild for it would close the message details
        // for nothing.
        if (received.PlayerMessages.Count > 0) RefreshContent(IsAtEnd);
    }

    /// <summary>Whether the player has reported the message.</summary>
    static bool ShouldFilterMessage(PlayerMessageData message) =>
        message.ReportedBy?.Contains(LocalPlayer.LocalProfile.PlayerId ?? "") == true;

    async void OnMessageSubmit(string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return;
        // Poll returns early while this is set. A refusal clears it below, an accepted message
        // through the callback in PollNewMessages.
        polling = true;
        messageInputField.Text = "";
        var answer = await House.WhileHandsAreTied(service => service.SendMapChatMessage(text));
        if (answer.MessageTooLong || answer.Banned)
        {
            polling = false;
            messageInputField.GiveBack(text);
            await Menu.Tell("$TEXT_CHAT_MESSAGE_ERROR_TITLE", ReasonFor(answer, text));
            return;
        }
        // Setting framesToSettle brings the player's own message into view even if he had scrolled
        // up, because a rebuild with toEnd false leaves the counter alone.
        PollNewMessages(() =>
        {
            enableQuickPolling = true;
            lastChatTimer = Tuning.Client.QuickChatPollDuration;
            quickPollTimer = Tuning.Client.QuickChatPollTime;
            framesToSettle = FramesToSettle;
        });
        messageInputField.Focus();
    }

    /// <summary>A message that isn't too long was refused for its words.</summary>
    static string ReasonFor(SendMapChatMessageResponse answer, string text)
    {
        var (longest, texts) = (Tuning.Game.ChatMessageMaxLength, StringTableComponent.Instance!);
        // A ban goes before the other reasons. MessageTooLong isn't enough to blame the length:
        // with a limit of 100, 101 characters get the length error, while 100 get the one about
        // words.
        return answer.Banned
            ? texts.LocalizeFormat(
                "$TEXT_CHAT_MESSAGE_BANNED_ERROR", BackendManager.ServerTimestampToDateTime(answer.BannedUntil ?? 0).ToLocalTime())
            : text.Length > longest ? texts.LocalizeFormat("$TEXT_CHAT_MESSAGE_ERROR", longest)
            : "$ERROR_MSG_PROFANE_PLAYER_NAME";
    }
}
