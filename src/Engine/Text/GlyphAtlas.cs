using System.Runtime.InteropServices;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Text;

/// <summary>A glyph drawn in white: its place on its page, and its place relative to the pen, in pixels with y pointing up.</summary>
readonly record struct DrawnGlyph(Texture? Page, Rect Uv, Rect Place);

/// <summary>Draws each glyph once for each size and stroke width, and keeps the result.</summary>
static class GlyphAtlas
{
    const int PageSize = 1024, Gap = 1;

    /// <summary>Small text is drawn at quarters of a pixel, so that its letters are evenly spaced.</summary>
    const int Phases = 4;

    static readonly Dictionary<(Font, ushort Id, int Size, int Outline, int Phase), DrawnGlyph> Known = [];
    static Texture? page;
    static int x, y, rowHeight;

    /// <summary>With another screen size, all letters are needed in other sizes.</summary>
    static GlyphAtlas()
    {
        Screen.Resized.Add(Forget);
        Screen.Renewed.Add(Forget);
    }

    /// <param name="size">The font size in pixels.</param>
    /// <param name="outline">The stroke width in pixels; 0 for the letter itself.</param>
    /// <param name="pen">The pen's position in pixels. It is rounded to the whole pixel that the glyph's place is relative to.</param>
    public static DrawnGlyph Get(Font font, ushort id, float size, float outline, ref float pen)
    {
        var (quarter, whole) = ((int)MathF.Round(size * 4), MathF.Floor(pen * Phases + 0.5f) / Phases);
        var phase = (int)((whole - MathF.Floor(whole)) * Phases);
        pen = MathF.Floor(whole);
        var key = (font, id, quarter, (int)MathF.Round(outline * 4), phase);
        if (Known.TryGetValue(key, out var known)) return known;
        return Known[key] = Draw(font, id, quarter / 4f, key.Item4 / 4f, (float)phase / Phases);
    }

    static void Forget()
    {
        Known.Clear();
        page = null;
    }

    static DrawnGlyph Draw(Font font, ushort id, float size, float outline, float shift)
    {
        using var path = font.Outline(id);
        if (path is null) return DrawPicture(font, id, size, outline, shift);
        var scale = size / font.Typeface.UnitsPerEm;
        path.Transform(SKMatrix.CreateScaleTranslation(scale, scale, shift, 0));
        var bounds = path.TightBounds;
        bounds.Inflate(outline / 2, outline / 2);
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White, StrokeWidth = outline, StrokeJoin = SKStrokeJoin.Round,
            Style = outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill,
        };
        return Store(bounds, canvas => canvas.DrawPath(path, paint));
    }

    /// <summary>Emoji have their own colours and no outline.</summary>
    static DrawnGlyph DrawPicture(Font font, ushort id, float size, float outline, float shift)
    {
        if (outline > 0) return default;
        using var face = new SKFont(font.Typeface, size);
        ReadOnlySpan<ushort> glyph = [id];
        face.MeasureText(glyph, out var bounds);
        if (bounds.IsEmpty) return default;
        bounds.Offset(shift, 0);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        using var blob = SKTextBlob.Create(MemoryMarshal.AsBytes(glyph), SKTextEncoding.GlyphId, face);
        return blob is null ? default : Store(bounds, canvas => canvas.DrawText(blob, shift, 0, paint));
    }

    static DrawnGlyph Store(SKRect bounds, Action<SKCanvas> draw)
    {
        var (left, top) = ((int)MathF.Floor(bounds.Left) - 1, (int)MathF.Floor(bounds.Top) - 1);
        var (width, height) = ((int)MathF.Ceiling(bounds.Right) + 1 - left, (int)MathF.Ceiling(bounds.Bottom) + 1 - top);
        if (width > PageSize || height > PageSize) return default;
        if (x + width > PageSize) (x, y, rowHeight) = (0, y + rowHeight + Gap, 0);
        if (page is null || y + height > PageSize)
        {
            page?.Finish();
            page = new("glyphs", PageSize, PageSize) { Pixels = new byte[PageSize * PageSize * 4] };
            (x, y, rowHeight) = (0, 0, 0);
        }
        unsafe
        {
            fixed (byte* first = &page.Pixels![(y * PageSize + x) * 4])
            {
                var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
                using var surface = SKSurface.Create(info, (nint)first, PageSize * 4);
                surface.Canvas.Translate(-left, -top);
                draw(surface.Canvas);
                surface.Flush();
            }
        }
        page.Changed(y, y + height);
        var uv = new Rect(x, y, width, height);
        x += width + Gap;
        rowHeight = Math.Max(rowHeight, height);
        return new(page, new(uv.Min / PageSize, uv.Size / PageSize), new(left, -top - height, width, height));
    }
}
