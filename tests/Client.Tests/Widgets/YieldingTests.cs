/*
 * Checks that a sign fades out when a button overlaps it or the window cuts it off, and returns
 * when it is free.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;

namespace Client.Tests.Widgets;

public class YieldingTests : WidgetTest
{
    [Fact]
    public void ASignOfTheWorldFadesWhileItsWordsCannotBeReadWhole()
    {
        var sign = Add(Ui.Tray(200, 50, Ui.Word("Lampwright").Filling()).With(new CanvasGroup(), new Yielding()), 300, 100);
        var button = Add(Ui.Button("blue", "Raid"), 700, 80);
        // as long as the game waits for an answer, nothing can be pressed
        Canvas.Add(new SceneObject("hands", new RectTransform()).Filling().With(new FluidImage { Color = Color.Clear }));
        // The sign is 200 wide: at 300 it ends at 500, clear of the button, at 550 it reaches
        // under it, and at -100 half lies outside.
        Assert.Equal((1, 0, 1, 0), (SeenAt(300), SeenAt(550), SeenAt(300), SeenAt(-100)));
        Canvas.Add(Ui.Cover("#0E1530C8"));
        Assert.Equal(1, SeenAt(300));
        Scene.DestroyNow(button);
        Assert.Equal(1, SeenAt(550));

        float SeenAt(float x)
        {
            sign.At(x, 100);
            // Leaves the fade 15 frames to finish.
            Pass(0.3f);
            return sign.Part<CanvasGroup>().Alpha;
        }
    }
}
