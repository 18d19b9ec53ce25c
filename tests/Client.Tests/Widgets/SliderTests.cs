/*
 * Checks a slider with two handles and a counter that runs towards its value.
 */
using TolmCommon.Client;

namespace Client.Tests.Widgets;

public class SliderTests : WidgetTest
{
    /// <summary>
    /// The range goes from 0 to 20 and starts at 5 to 10. The lower handle is set first, against an
    /// upper one still at 10, so 12 is held at 9; an upper value of 3 then stops at 6, one above
    /// the lower 5.
    /// </summary>
    [Theory]
    [InlineData(12, 10, 9, 10)]
    [InlineData(5, 3, 5, 6)]
    [InlineData(7, 20, 7, 20)]
    public void TheHandlesOfARangeStayApart(float lower, float upper, float from, float to)
    {
        var range = Add(Ui.RangeSlider(0, 20, 5, 10)).Part<FluidTwoPointSlider>();
        range.minSlider.Value = lower;
        range.maxSlider.Value = upper;
        Assert.Equal((from, to), (range.SliderRangeMinValue, range.SliderRangeMaxValue));
        Assert.Equal((to - from) / 20, range.fill.FillAmount);
        Assert.Equal($"{to}", range.maxSliderPopupText!.Text);
    }

    [Fact]
    public void ACounterCountsFromWhereItStands()
    {
        var number = Add(Ui.Amount("0"));
        var counter = number.Add(new Odometer { number = number.Text, duration = 1 });
        Assert.True(counter.SetValue(10, false));
        Pass(0.5f);
        Assert.Equal("5", number.Text.Text);
        counter.SetValue(0, false);
        Pass(0.4f);
        // The new run starts at the 5 then shown and takes a full second: 5 - 5 * 0.4 = 3.
        Assert.Equal("3", number.Text.Text);
        Pass(0.7f);
        Assert.Equal("0", number.Text.Text);
        Assert.False(counter.SetValue(0, true));
    }
}
