/*
 * Keeps a line with the newest chat message or kingdom event, unfolds the full log on a press, and
 * sends the map view to the place of an event. New entries, ignored players and reported messages
 * lead to ShowNewest, which reads the newest entry from ChatManager anew, so the widget keeps no
 * copy of it.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Chat;
using ZarnClient.Kingdoms;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>The newest event or message of the kingdom map in one line or two, and all of them after a press.</summary>
public sealed class KingdomsLogWidget : Component
{
    const float OneLine = 52, TwoLines = 80;

    public required FluidButton openLogButton;
    public required FluidText singleLogText;
    public required GlobalChatView fullLog;

    /// <returns>Whether there was anything to close.</returns>
    public bool Close()
    {
        var wasOpen = fullLog.SceneObject.ActiveSelf;
        fullLog.Close();
        return wasOpen;
    }

    protected override void OnWake()
    {
        // The press toggles the log, so a double click taken as two would open it and close it
        // again.
        openLogButton.TakesDoubleClickAsOne = true;
        openLogButton.Clicked.Add(() => fullLog.SceneObject.SetActive(!fullLog.SceneObject.ActiveSelf));
    }

    protected override void OnEnable()
    {
        EventManager.Instance.AddListener<KingdomLogUpdated>(this, ShowNewest);
        EventManager.Instance.AddListener<MapChatReceived>(this, ShowNewest);
        PlayerChatIgnored.AddListener(this, _ => ShowNewest());
        PlayerMessageReported.AddListener(this, _ => ShowNewest());
        // Fills the line at once, without waiting for the next event.
        ShowNewest();
    }

    void ShowNewest()
    {
        singleLogText.Text = ChatManager.Instance?.RecentMessage switch
        {
            { Data: PlayerMessageData said } => $"{said.PlayerName}: {said.Message}",
            { Data: KingdomEventTicker told, DateTime: var time } => DayUnlessToday(time) + KingdomLog.MessageOf(told),
            _ => "$TEXT_CHAT_HINT",
        };
        // The text must be set before this, as its preferred width decides the height: wider than
        // the line means room for two.
        RectTransform.SetSize(1, singleLogText.PreferredWidth > singleLogText.RectTransform.Size.X ? TwoLines : OneLine);
    }

    static string DayUnlessToday(DateTime time) =>
        time.ToLocalTime().Date == Clock.Now.Date ? "" : StringTableComponent.Instance!.LocalizeShortDate(time) + " ";
}

/// <summary>An event in the log. A press leads the view to where it happened.</summary>
public sealed class KingdomsLogWidgetItem : Component
{
    public required FluidButton goToEventButton;
    public required FluidText eventDescriptionText;

    Int2 place;
    string raidPartyId = "";

    public void SetData(KingdomEventTicker told)
    {
        (place, raidPartyId) = (new(told.X, told.Y), told.RaidPartyId ?? "");
        eventDescriptionText.Text = KingdomLog.MessageOf(told);
    }

    protected override void OnWake() => goToEventButton.Clicked.Add(() =>
    {
        // Hex (0, 0) stands for no place and an empty id for no party. Both messages may go out,
        // the place first.
        if (place != Int2.zero) CenterOnHexEvent.SendMessage(place);
        if (raidPartyId.Length > 0) FocusOnRaidParty.SendMessage(raidPartyId);
    });
}
