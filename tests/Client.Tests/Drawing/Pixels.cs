using Engine.Desktop.Drawing;
using SkiaSharp;

namespace Client.Tests.Drawing;

/// <summary>The colours of a picture as it is saved.</summary>
sealed class Pixels
{
    readonly SKBitmap saved;

    public Pixels(Picture picture)
    {
        var file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}.png");
        picture.Save(file);
        saved = SKBitmap.Decode(file);
        File.Delete(file);
    }

    /// <summary>The colour at a position from 0, 0 (lower left) to 1, 1.</summary>
    public (byte R, byte G, byte B) At(float x, float y)
    {
        var colour = saved.GetPixel((int)(x * (saved.Width - 1)), (int)((1 - y) * (saved.Height - 1)));
        return (colour.Red, colour.Green, colour.Blue);
    }
}
