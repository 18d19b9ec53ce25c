/*
 * Checks wiring in which triggers start lists of events, all of them components on one object. A
 * press on the button shows a panel, flips a toggle and changes a text; the panel and the toggle
 * are triggers themselves, whose events call Ear by method name. Ear writes to Heard, which shows
 * the order.
 */
using Engine;
using TolmCommon.Client;
using static TolmCommon.Client.FluidEvent;

namespace Client.Tests.Widgets;

public class WiringTests : WidgetTest
{
    [Fact]
    public void APressShowsSwitchesAndTellsInOrder()
    {
        var (button, panel, toggle) = (Add(Ui.Button("blue", "Go")), Add(Ui.Tray(100, 100).Hidden(), 400), Add(Ui.Toggle(), 600));
        var wires = new SceneObject("wires").With(new Ear(Heard));
        FluidEventTrigger[] triggers =
        [
            new FluidButtonEventTrigger { TargetObject = button },
            new FluidToggleEventTrigger { TargetObject = toggle, DesiredState = FluidToggleEventTrigger.ButtonState.Off },
            new FluidObjectEventTrigger { TargetObject = panel },
        ];
        FluidEvent[] pressed =
        [
            new FluidSetObjectActiveEvent { TargetObject = panel, EnableObject = ActiveState.Toggle },
            new FluidActivateToggleEvent { TargetObject = toggle, ToggleState = ActiveState.Toggle },
            new FluidUpdateTextEvent { TargetObject = button, NewTextString = "Again" },
        ];
        FluidEvent[] told =
        [
            new() { TargetObject = wires, Message = nameof(Ear.Off) },
            new() { TargetObject = wires, Message = nameof(Ear.Seen) },
        ];
        var controller = new FluidEventController
        {
            EventList = [new(triggers[0], pressed), new(triggers[1], told[0]), new(triggers[2], told[1])],
        };
        // The controller goes on last, when the triggers and events it refers to are already on
        // the object.
        wires.With(triggers).With(pressed).With(told).With(controller);

        Click(button);
        Pass(0.02f);
        // All three events of the press have run: the panel was hidden and the toggle off before.
        Assert.Equal(("Again", true, true), (button.Text.Text, panel.ActiveSelf, toggle.Part<FluidToggle>().IsOn));
        Click(button);
        Pass(0.02f);
        // Over two clicks the panel comes and goes and the toggle turns on and off, yet each
        // trigger tells just once.
        Assert.Equal(["seen", "off"], Heard);

        controller.Enabled = false;
        Click(button);
        // The second click had hidden the panel, and with the controller disabled a press leaves
        // it so.
        Assert.False(panel.ActiveSelf);
        controller.Enabled = true;
        Click(button);
        Assert.True(panel.ActiveSelf);
        wires.SetActive(false);
    }

    sealed class Ear(List<string> heard) : Component
    {
        public void Off() => heard.Add("off");
        public void Seen() => heard.Add("seen");
    }
}
