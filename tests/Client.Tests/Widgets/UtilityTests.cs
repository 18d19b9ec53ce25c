/*
 * Checks helpers used across the interface: timer texts, colours, the event queue, the choice of
 * label for a name, placing by shares of the window, and canvas scaling. Most of them are called
 * directly and compared with worked values; the queue, which acts over time, is driven by frames.
 * Tests that change the window rely on WidgetTest to set its size for the next one.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.UI;
using ZarnClient.UI;

namespace Client.Tests.Widgets;

public class UtilityTests : WidgetTest
{
    /// <summary>
    /// At most two units are told, the greatest first. A still text leaves out a second unit of
    /// zero, and seconds beside minutes; a running one keeps both, so 9 seconds read "0min 9s". No
    /// time left gives an empty text either way.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 5, 0, "1d", "1d 0h")]
    [InlineData(2, 3, 0, 0, "2d 3h", "2d 3h")]
    [InlineData(0, 3, 5, 9, "3h 5min", "3h 5min")]
    [InlineData(0, 0, 5, 9, "5min", "5min 9s")]
    [InlineData(0, 0, 0, 9, "9s", "0min 9s")]
    [InlineData(0, 0, 0, 0, "", "")]
    public void TimeIsToldByItsGreatestUnits(int days, int hours, int minutes, int seconds, string still, string running)
    {
        var time = new TimeSpan(days, hours, minutes, seconds);
        Assert.Equal((still, running), (Utility.FormatTimerText(time), Utility.FormatTimerText(time, animating: true)));
    }

    /// <summary>
    /// Pairs of hex digits stand for red, green, blue and, if given, alpha: 80 is 128 / 255 =
    /// 0.502. A text with a leading "#" is not read and gives white.
    /// </summary>
    [Theory]
    [InlineData("FF8000", 1, 0.502f, 0, 1)]
    [InlineData("FF800080", 1, 0.502f, 0, 0.502f)]
    [InlineData("#FF8000", 1, 1, 1, 1)]
    public void ColoursAreReadFromText(string text, float red, float green, float blue, float alpha)
    {
        var color = Utility.ToColor(text);
        Assert.Equal(
            (red, green, blue, alpha),
            (MathF.Round(color.R, 3), MathF.Round(color.G, 3), MathF.Round(color.B, 3), MathF.Round(color.A, 3)));
    }

    [Fact]
    public void EventsHappenAsSoonAsTheyCanInTheOrderTheyCame()
    {
        var (queue, open) = (new FluidEventQueue<FluidQueuedEvent>(), false);
        queue.Enable();
        queue.Enqueue(new() { InvokeAction = () => Heard.Add("first") });
        // Until open is true this event stays queued, and the later third one passes it instead of
        // waiting behind it.
        queue.Enqueue(new() { InvokeAction = () => Heard.Add("second"), ReadyToInvokeFunc = () => open });
        queue.Enqueue(new() { InvokeAction = () => Heard.Add("third") });
        Pass(0.04f);
        Assert.Equal(["first", "third"], Heard);
        open = true;
        Pass(0.04f);
        Assert.Equal(["first", "third", "second"], Heard);
        queue.Disable();
    }

    [Fact]
    public void NamesInOtherScriptsGoToTheLabelThatCanDrawThem()
    {
        var (label, other) = (Add(Ui.Word("")).Text, Add(new SceneObject("other", new RectTransform())).Add(new FluidDynamicText()));
        // The cases take turns, so each call must also hide the label the previous one had shown.
        // Even a name that looks like a key has to come back unchanged.
        foreach (var (name, plain) in ((string, bool)[])[("Änne", true), ("漢字", false), ("$BTN_OK", true), ("", true)])
        {
            Utility.SetTextDisplay(name, label, other);
            Assert.Equal(
                (plain, !plain, name), (label.SceneObject.ActiveSelf, other.SceneObject.ActiveSelf, plain ? label.Text : other.Text));
        }
    }

    [Fact]
    public void SignsLieOverTheirPlacesInVeryWideWindowsToo()
    {
        Screen.Resize(2560, 1080);
        var (sign, all) = (Ui.Group(), Ui.Group());
        Canvas.Add(Ui.Group(sign, all).With(new SafeArea()));
        Pass(0.02f);
        // The corners are shares of the whole window, not of the safe area around the sign: 0.1 *
        // 2560 = 256 and (0.3 - 0.1) * 2560 = 512.
        ScreenRects.Fill(sign.RectTransform, new(0.1f, 0.2f), new(0.3f, 0.4f));
        GameMenu.SafeAreaInverse(all.RectTransform);
        Assert.Equal(new Rect(256, 216, 512, 216), Whole(sign));
        Assert.Equal(new Rect(0, 0, 2560, 1080), Whole(all));

        static Rect Whole(SceneObject piece)
        {
            var (at, size) = (piece.RectTransform.ScreenRect.Min, piece.RectTransform.ScreenRect.Size);
            return new(MathF.Round(at.X), MathF.Round(at.Y), MathF.Round(size.X), MathF.Round(size.Y));
        }
    }

    [Theory]
    [InlineData(5.5f, 0.169f)]
    [InlineData(10, 0.674f)]
    [InlineData(27, 1)]
    public void SmallScreensMayHaveALargerInterface(float inches, float share)
    {
        var scaler = new SceneObject("canvas", new RectTransform()).With(new Canvas())
            .Add(new FluidCanvasScaler { isCapped = true, scaleInterpolationCurve = Curve.Linear(0, 2, 1, 1) });
        // Sets the density at which the window's diagonal measures the given inches.
        Screen.Dpi = Screen.Size.Length() / inches;
        // Going to 1079 and back gives the scaler a change of size to react to once the density is
        // set.
        Screen.Resize(1920, 1079);
        Screen.Resize(1920, 1080);
        // The curve falls from 2 at 0 to 1 at 1, so a share of 0.674 gives a scale of 1.326. At 27
        // inches the share is 1.
        Assert.Equal(2 - share, scaler.SceneObject.Get<Canvas>()!.ScaleFactor, 0.001f);
        // The density is shared by all tests, so it is put back.
        Screen.Dpi = 96;

        var camera = new SceneObject("camera").Add(new Camera { Main = false, Orthographic = true });
        scaler.ConfigureOrthographicSize(camera);
        // The size is half the window's height and the camera stands at half its width.
        Assert.Equal((540, 960), (camera.OrthographicSize, camera.Transform.Position.X));
    }
}
