using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Draws a guild's banner: two layers of cloth and an emblem inside the frame's shape, and the frame over them.</summary>
public sealed class GuildBannerItem : Component
{
    public required FluidImage frameImage, iconImage, bgPrimaryImage, bgSecondaryImage;
    public required Mask frameMask;

    /// <summary>A copy of the banner that is shown.</summary>
    public Banner Banner { get; } = new();

    /// <summary>The picture with this name, or null if there is none.</summary>
    public static Sprite? PictureOf(string? name) => string.IsNullOrEmpty(name) ? null : Sprites.Find("banners/" + name);

    /// <summary>Parts without a picture keep their old one.</summary>
    public void SetData(Banner? banner)
    {
        if (banner is null) return;
        if (PictureOf(banner.Frame) is { } frame)
        {
            frameImage.Sprite = frame;
            if (Tables.BannerParts.Find(banner.Frame!) is { } part && PictureOf(part.Mask) is { } mask)
                frameMask.Shape = mask;
        }
        if (PictureOf(banner.Icon) is { } icon) iconImage.Sprite = icon;
        if (PictureOf(banner.BackgroundPrimaryImage) is { } cloth) bgPrimaryImage.Sprite = cloth;
        if (banner.IconColor is { } emblem) iconImage.Color = Utility.FluidColorToColor(emblem);
        bgPrimaryImage.Color = Utility.FluidColorToColor(banner.BackgroundPrimaryColor);
        bgSecondaryImage.Color = Utility.FluidColorToColor(banner.BackgroundSecondaryColor);
        Banner.CopyProperties(banner);
    }

    public void Refresh() => SetData(Banner);
}
