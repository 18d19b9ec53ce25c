/*
 * Switches between three containers, one for guilds and two for gatekeepers, inside a window that
 * is active while one of them is. The Display methods record which event is awaited, set the
 * containers and call OnUpdate at once, so that the countdown text fits the new state immediately;
 * later updates recompute it from the season data.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>Shown for features that aren't available yet.</summary>
public sealed class ComingSoonScreen : FluidLayout
{
    public required SceneObject windowContainer, gateKeeperContainer, gateKeeper2Container, guildContainer;
    public required FluidButton exitButton;

    /// <summary>When a gatekeeper wakes.</summary>
    public required FluidText timeText;

    EventType? awaited;

    public void DisplayGateKeeper(EventType eventType)
    {
        awaited = eventType;
        // GateKeeper1 has its own container; another event type gets the second one.
        SetState(eventType == EventType.GateKeeper1, false, eventType != EventType.GateKeeper1);
        OnUpdate();
    }

    public void DisplayGuilds()
    {
        awaited = null;
        SetState(false, true, false);
        OnUpdate();
    }

    public void Hide() => SetState(false, false, false);

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Close);
        DisplayGateKeeper(EventType.GateKeeper1);
    }

    protected override void DeinitViews() => Hide();

    protected override void OnUpdate()
    {
        // Without an awaited event, as for guilds, or without season data, the time left is zero,
        // which empties the text below.
        var left = awaited is { } giant && SeasonDataComponent.Instance is { } seasons ? seasons.TimeToNextSeason(giant) : TimeSpan.Zero;
        timeText.Text = left > TimeSpan.Zero
            ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_GATEKEEPER_WAKES_IN", Utility.FormatTimerText(left, animating: true))
            : "";
    }

    void SetState(bool gateKeeper, bool guilds, bool gateKeeper2)
    {
        gateKeeperContainer.SetActive(gateKeeper);
        guildContainer.SetActive(guilds);
        gateKeeper2Container.SetActive(gateKeeper2);
        windowContainer.SetActive(gateKeeper || guilds || gateKeeper2);
    }
}
