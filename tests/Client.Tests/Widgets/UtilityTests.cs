using TolmCommon.Client;
using TolmCommon.Client.UI;

namespace Client.Tests.Widgets;

public class UtilityTests : WidgetTest
{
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
        var (queue, open) = (new FluidEventQueue<Queued>(), false);
        queue.Enable();
        queue.Enqueue(new(() => Heard.Add("first"), () => true));
        queue.Enqueue(new(() => Heard.Add("second"), () => open));
        queue.Enqueue(new(() => Heard.Add("third"), () => true));
        Pass(0.04f);
        Assert.Equal(["first", "third"], Heard);
        open = true;
        Pass(0.04f);
        Assert.Equal(["first", "third", "second"], Heard);
        queue.Disable();
    }

    sealed record Queued(Action Happen, Func<bool> IsReady) : IFluidQueuedEvent
    {
        public bool ReadyToInvoke => IsReady();
        public void Invoke() => Happen();
    }
}
