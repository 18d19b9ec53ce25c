/*
 * Composes the banner pixel by pixel on the processor. Paint looks up the pictures in the atlas,
 * samples each at the same relative place, and stacks them with Over from the cloth upwards.
 * Pictures that can't be found count as transparent, so a banner with missing parts can still be
 * painted.
 */
using System.Numerics;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>
/// Draws a guild's banner into one texture for the world: cloth, pattern and emblem, cut by the frame's shape, with the frame on top.
/// </summary>
public static class GuildHeraldry
{
    const int Width = 100, Height = 120;

    public static Texture Paint(Banner banner)
    {
        var banners = Sprites.Atlas("banners");
        var frame = Find(banner.Frame);
        // A frame without an entry in the table is its own mask.
        var mask = banner.Frame is { } name && Tables.BannerParts.Find(name) is { } part ? Find(part.Mask) : frame;
        var (cloth, pattern, icon) = (banners.Find("cloth"), Find(banner.BackgroundPrimaryImage), Find(banner.Icon));
        var (primary, secondary) = (Tint(banner.BackgroundPrimaryColor), Tint(banner.BackgroundSecondaryColor));
        // Without a colour the emblem keeps that of its picture.
        var emblem = banner.IconColor is { } color ? Tint(color) : Vector4.One;

        var pixels = new byte[Width * Height * 4];
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                // Samples at the middle of the pixel: x = 0 gives 0.005 of the width.
                var at = new Vector2((x + 0.5f) / Width, (y + 0.5f) / Height);
                // The mask scales colour and opacity alike, which keeps the colours multiplied by
                // opacity as Over expects.
                var painted = Over(Sample(icon, at) * emblem, Over(Sample(pattern, at) * primary, Sample(cloth, at) * secondary))
                    * Sample(mask, at).W;
                // The frame is laid on after the mask, so it isn't cut. Clamping keeps sums above
                // 1 from overflowing the byte.
                painted = Vector4.Clamp(Over(Sample(frame, at), painted), Vector4.Zero, Vector4.One) * 255;
                for (var i = 0; i < 4; i++) pixels[(y * Width + x) * 4 + i] = (byte)painted[i];
            }
        return new("guild banner", Width, Height) { Pixels = pixels, Mipmaps = true };

        Sprite? Find(string? picture) => string.IsNullOrEmpty(picture) ? null : banners.Find(picture);
    }

    static Vector4 Tint(FluidColor color) => new(color.R, color.G, color.B, 1);

    /// <summary>The colours of both are multiplied by their opacity.</summary>
    static Vector4 Over(Vector4 upper, Vector4 lower) => upper + lower * (1 - upper.W);

    static Vector4 Sample(Sprite? sprite, Vector2 at)
    {
        if (sprite?.Texture is not { Pixels: { } pixels } texture) return default;
        var place = (sprite.Uv.Min + at * (sprite.Uv.Max - sprite.Uv.Min)) * texture.Size;
        // Takes the nearest pixel, four bytes each. The limits keep a place on the far edge inside
        // the texture. At (12.7, 3.2) in a texture 100 wide, the index is (3 * 100 + 12) * 4 =
        // 1248.
        var from = (Math.Min((int)place.Y, texture.Height - 1) * texture.Width + Math.Min((int)place.X, texture.Width - 1)) * 4;
        return new Vector4(pixels[from], pixels[from + 1], pixels[from + 2], pixels[from + 3]) / 255;
    }
}
