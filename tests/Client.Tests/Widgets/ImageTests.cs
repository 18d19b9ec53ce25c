using TolmCommon.Client;

namespace Client.Tests.Widgets;

public class ImageTests : WidgetTest
{
    [Fact]
    public void ABarFillsOverTimeAndTellsOnce()
    {
        var image = Add(Ui.Icon("gold")).Image;
        image.FillAmount = 0;
        image.SetFillAmountTimed(1.5f, 1, onComplete: () => Heard.Add("full"));
        Pass(0.5f);
        Assert.Equal(0.5f, image.FillAmount, 0.03f);
        Pass(1);
        Assert.Equal(1, image.FillAmount);
        Assert.Equal(["full"], Heard);
    }
}
