/*
 * Checks how an image finds its picture by atlas and name, lets go of it while hidden, and fills
 * as a bar over time. Atlas and name are set apart from each other, and the picture changes when
 * the name does.
 */
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Client.UI;

namespace Client.Tests.Widgets;

public class ImageTests : WidgetTest
{
    readonly FluidImage image;

    public ImageTests() => image = Add(Ui.Icon("gold")).Image;

    [Fact]
    public void ANamedPictureIsOnlyHeldWhileItIsSeen()
    {
        image.Atlas = Sprites.Atlas("icons");
        Assert.Null(image.Sprite);
        image.AtlasedSpriteName = "stone";
        Assert.Equal("icons/stone", image.Sprite?.Name);
        image.SceneObject.SetActive(false);
        Assert.Null(image.Sprite);
        // A name given while the image is hidden is looked up when it is shown again.
        image.AtlasedSpriteName = "crowns";
        image.SceneObject.SetActive(true);
        Assert.Equal("icons/crowns", image.Sprite?.Name);

        // the old picture stays until one of the other atlas is named
        image.Atlas = Sprites.Atlas("avatars");
        Assert.Equal("icons/crowns", image.Sprite?.Name);
        image.AtlasedSpriteName = "fox";
        Assert.Equal("avatars/fox", image.Sprite?.Name);

        // A picture set directly clears the name, and hiding must then keep it, as there is no
        // name to find it by again.
        Utility.SetSprite(image, new() { Sprite = Sprites.Find("icons/gold") });
        image.SceneObject.SetActive(false);
        Assert.Equal(("icons/gold", ""), (image.Sprite?.Name, image.AtlasedSpriteName));
    }

    [Fact]
    public void ABarFillsOverTimeAndTellsOnce()
    {
        image.FillAmount = 0;
        image.SetFillAmountTimed(1.5f, 1, onComplete: () => Heard.Add("full"));
        Pass(0.5f);
        // Half a second gives 0.5, as a way to 1 in one second does; an uncut aim of 1.5 would
        // already stand at 0.75.
        Assert.Equal(0.5f, image.FillAmount, 0.03f);
        Pass(1);
        Assert.Equal(1, image.FillAmount);
        Assert.Equal(["full"], Heard);
    }
}
