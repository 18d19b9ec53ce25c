using Engine;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>The newest event on the kingdom map in one line, and all of them after a press.</summary>
public sealed class KingdomsLogWidget : Component
{
    public required FluidButton openLogButton;
    public required FluidText singleLogText;
    public required SceneObject fullLog;
    public required FluidScrollRect list;
    public required FluidViewPool<KingdomsLogWidgetItem> items;

    protected override void OnWake() => openLogButton.Clicked.Add(() => SetIsOpen(!fullLog.ActiveSelf));

    protected override void OnEnable()
    {
        KingdomLogGrown.AddListener(this, Show);
        SetIsOpen(false);
    }

    void SetIsOpen(bool isOpen)
    {
        fullLog.SetActive(isOpen);
        Show();
    }

    void Show()
    {
        var events = KingdomLog.Instance?.Events ?? [];
        openLogButton.SceneObject.SetActive(events.Count > 0);
        if (events.Count == 0) return;
        singleLogText.Text = KingdomLog.MessageOf(events[^1]);
        if (!fullLog.ActiveSelf) return;
        items.ReleaseAll();
        foreach (var told in events.Reverse()) items.Acquire(list.Content!, item => item.SetData(told));
        list.VerticalNormalizedPosition = 1;
    }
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
        if (place != Int2.zero) CenterOnHexEvent.SendMessage(place);
        if (raidPartyId.Length > 0) FocusOnRaidParty.SendMessage(raidPartyId);
    });
}
