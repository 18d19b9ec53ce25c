/*
 * Checks how buttons and toggles take clicks: one button a frame, reasons for a refusal, tutorials
 * that leave one control, double clicks, and the events of a drag. The constructor lays out two
 * buttons and two toggles and has their listeners write into Heard, so the tests compare both what
 * happened and in which order. Where time matters, a click 0.1 seconds after another stands for a
 * double click, and one after a further 0.5 for a new one.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Client.UI;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Client.Tests.Widgets;

public class ButtonTests : WidgetTest
{
    readonly SceneObject first, second, on, off;

    public ButtonTests()
    {
        first = Add(Ui.Button("blue", "$BTN_OK"));
        second = Add(Ui.Button("blue", "Two"), 400);
        on = Add(Ui.Toggle(), 800);
        off = Add(Ui.Toggle(true), 1000);
        first.Button.Clicked.Add(() => Heard.Add("first"));
        second.Button.Clicked.Add(() => Heard.Add("second"));
        on.Part<FluidToggle>().Changed.Add(state => Heard.Add($"{state}"));
        off.Part<FluidToggle>().Changed.Add(state => Heard.Add($"{state}"));
        FluidButtonClickEvent.AddListener(() => Heard.Add("click"));
        FluidButtonToolTipEvent.AddListener((x, y, _, message) => Heard.Add($"{message} at {x}, {y}"));
    }

    [Fact]
    public void OneButtonCanBePressedAFrameBesideAnyToggles()
    {
        // The first button uses up the frame, so the second stays silent. Both toggles still
        // answer, but the repeated click on the same one brings nothing. A button tells the
        // general click before its own listener, a toggle after it.
        Click(first, second, on, off, on);
        Assert.Equal(["click", "first", "True", "click", "False", "click"], Heard);
        Assert.Contains("FluidButton Clicked: $BTN_OK", BreadcrumbStore.Instance.TakeLast(3));
    }

    [Fact]
    public void AButtonThatIsOffSaysWhyAndStillUsesUpTheFrame()
    {
        // The reason is told at the button's place in lieu of a click, and the second button still
        // gets no turn in this frame.
        first.Button.SetInteractable(false, "Too dear");
        Click(first, second);
        Assert.Equal(["Too dear at 188, 1035"], Heard);
    }

    [Fact]
    public void ATutorialLeavesThePlayerOneControl()
    {
        Utility.MakeButtonsAndTogglesClickable(false, second.Button);
        Click(first);
        Click(on);
        Click(second);
        Assert.Equal(["click", "second"], Heard);

        Heard.Clear();
        // Lets this button answer although the next line switches it off along with the rest, so
        // the last clicks reach both it and the toggle.
        first.Button.OverrideIgnoreClicks = true;
        Utility.MakeButtonsAndTogglesClickable(false, on.Part<FluidToggle>());
        Click(second);
        Click(off);
        Click(first, on);
        Assert.Equal(["click", "first", "True", "click"], Heard);
    }

    [Fact]
    public void ADoubleClickBuysOnlyWhatWasThereAtItsFirstPress()
    {
        var (title, price) = (Ui.Word("", 30), Ui.Word("", 30));
        var upgrade = new UpgradeButton { upgradeText = title.Text, goldCost = price.Text };
        var button = Add(Ui.Block("amber", Ui.Group(title, price), upgrade).Sized(400, 130), 0, 500);
        upgrade.SetData(50, true, RewardType.Gold);
        // The listener raises the price from 50 to 220 at once, as a purchase does. The second
        // press of a double click would then buy at a price the player has not seen.
        upgrade.Clicked.Add(() =>
        {
            Heard.Add(price.Text.Text);
            upgrade.SetData(220, true, RewardType.Gold);
        });
        Pass(1);
        Click(button);
        Pass(0.1f);
        Click(button);
        // The last entry is still the first price, so the second press has left not even a click
        // behind.
        Assert.Equal("<sprite=0>50", Heard[^1]);

        Pass(0.5f);
        Click(button);
        Assert.Equal("<sprite=0>220", Heard[^1]);
    }

    [Fact]
    public void ADoubleClickOnlyOpensWhatTheNextClickCloses()
    {
        var isOpen = false;
        // The listener flips isOpen, so a second press that counted would show as closed.
        first.Button.TakesDoubleClickAsOne = true;
        first.Button.Clicked.Add(() => isOpen = !isOpen);
        Click(first);
        Pass(0.1f);
        Click(first);
        Assert.True(isOpen);
        Pass(0.5f);
        Click(first);
        Assert.False(isOpen);
    }

    sealed class Page : FluidLayout;

    [Fact]
    public void ADoubleClickMeansNothingToTheScreenThatItsFirstPressHasOpened()
    {
        // Both buttons lie in the same place, so the second press of a double click lands on
        // whatever the first has brought up.
        var (open, close) = (Ui.Button("blue", "Open").At(0, 500), Ui.Button("red", "Close").At(0, 500));
        var below = Add(Ui.Group(open).With(new Page())).Part<Page>();
        var above = Add(Ui.Group(close).With(new Page()).Hidden()).Part<Page>();
        var stack = new FluidLayoutStack();
        stack.PushLayout(below);
        open.Button.Clicked.Add(() => stack.PushLayout(above));
        close.Button.Clicked.Add(above.Close);
        Click(open);
        Pass(0.1f);
        Click(close);
        Assert.Equal(above, stack.TopLayout);

        // whoever closes one thing after the other knows what he does
        Pass(0.5f);
        // Closing is treated otherwise: a press 0.1 seconds later on the button beneath counts,
        // and opens the upper screen again.
        Click(close);
        Pass(0.1f);
        Click(open);
        Assert.Equal(above, stack.TopLayout);

        // but the last screen is not to be closed, so nobody means what lies beneath the cross
        stack.IsRoot = layout => layout == below;
        Pass(0.5f);
        Click(close);
        Pass(0.1f);
        // With a root named, the same quick press after the close is dropped and the root stays on
        // top; after another 0.5 seconds the button works.
        Click(open);
        Assert.Equal(below, stack.TopLayout);
        Pass(0.5f);
        Click(open);
        Assert.Equal(above, stack.TopLayout);
    }

    [Fact]
    public void CaptionsTakeTheColourOfTheButtonsState()
    {
        // One colour for each state of the button; the fourth is the one for a button that is off.
        first.Button.SceneObject.Add(
            new FluidButtonTextConfig { text = first.Text, spriteColorArray = ["#FFFFFF", "#00FF00", "#0000FF", "#888888"] });
        first.Button.Interactable = false;
        Pass(0.02f);
        Assert.Equal("#888888", first.Text.Color);
    }

    [Fact]
    public void ADragButtonTellsWhatIsDoneWithIt()
    {
        var room = Add(Ui.Group(Ui.Cover("#000000")).Sized(100, 100), 0, 900);
        var drag = room.Add(new FluidDragButton());
        // Clicked before its four events are set, the button must bear a press that nobody listens
        // to.
        Click(room);
        (drag.OnPointerDownEvent, drag.OnBeginDragEvent, drag.OnDragEvent, drag.OnPointerUpEvent) = (new(), new(), new(), new());
        drag.OnPointerDownEvent.AddListener(_ => Heard.Add("down"));
        drag.OnBeginDragEvent.AddListener(_ => Heard.Add("begin"));
        drag.OnDragEvent.AddListener(pointer => Heard.Add($"{pointer.Delta.X}"));
        drag.OnPointerUpEvent.AddListener(_ => Heard.Add("up"));
        var at = room.RectTransform.ScreenRect.Center;
        // The drag begins with the first move, and each move tells its own step: 20, then 5 from
        // 20 to 25, not 25 in all.
        Pass(0.02f, InputEvent.Move(at), InputEvent.Press(at), InputEvent.Move(at + new Vector2(20, 0)),
            InputEvent.Move(at + new Vector2(25, 0)), InputEvent.Release(at));
        Assert.Equal(["down", "begin", "20", "5", "up"], Heard);
    }
}
