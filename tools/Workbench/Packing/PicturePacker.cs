/*
 * Turns a folder of SVG drawings and photographs into the pictures that the game loads, with an
 * index of where each one is. All drawings are loaded first, because their bounds decide which of
 * them share the page. Arrange gives the small ones their places, DrawPage draws them there, and
 * DrawAlone makes files for the others. PackingRun.Make skips the drawing when sources and code
 * are unchanged, but the layout is worked out in each run, as the index needs it.
 */
using System.Globalization;
using System.IO.Enumeration;
using System.Text.Json;
using SkiaSharp;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

namespace Workbench.Packing;

/// <summary>
/// Draws the vector pictures at twice the size of the 1920 x 1080 interface. Small ones are combined on pages, so that many can be drawn in
/// one go. Large ones have files of their own, and so have faces, because few are seen at a time, and banners, because they are laid over
/// each other. Scenes that fill the screen are drawn a little smaller, since they are blurred anyway. Views of the game's own world are
/// photographs, and stay as they are.
/// </summary>
static class PicturePacker
{
    const string Folder = "src/Content/Pictures";
    /// <summary>
    /// The first two are in units of the interface, the last two in pixels. A drawing 200 units
    /// wide thus takes 400 pixels on the page, and 16 more for its margins.
    /// </summary>
    const int LargestOnPage = 200, WidthOfScenes = 1900, PageWidth = 2048, Margin = 8;

    static readonly GameFaces Faces = new();

    /// <summary>Twice as fast as the best one, for files a quarter larger.</summary>
    static readonly SKPngEncoderOptions Compression = new(SKPngEncoderFilterFlags.Paeth, zLibLevel: 3);

    /// <summary>
    /// Used as a key and in Except. Equality includes the picture object, so a drawing matches only
    /// itself, not a second load of the same file.
    /// </summary>
    sealed record Drawing(string Name, string File, SKPicture Picture)
    {
        public SKRect Bounds => Picture.CullRect;
        /// <summary>
        /// A scene 1920 wide becomes 2880 pixels wide instead of 3840.
        /// </summary>
        public float Scale => Bounds.Width < WidthOfScenes ? 2 : 1.5f;
        /// <summary>
        /// Rounded up so that no edge is cut off: 33.3 units at twice the size are 66.6 and take 67
        /// pixels.
        /// </summary>
        public SKSizeI Size => new((int)MathF.Ceiling(Bounds.Width * Scale), (int)MathF.Ceiling(Bounds.Height * Scale));
    }

    [Packer("pictures", Reads = [Folder])]
    public static void Pack(PackingRun run)
    {
        var top = Repository.PathOf(Folder);
        // Loading is parallel, but the order of the sources is kept, because the stamp of the page
        // and the rows of the index depend on it.
        var drawings = run.Sources.Where(file => file.EndsWith(".svg")).AsParallel().AsOrdered()
            .Select(file =>
                new Drawing(Path.ChangeExtension(Path.GetRelativePath(top, file), null).Replace('\\', '/'), file, Load(file)))
            .ToList();
        var photographs = run.Sources.Where(file => file.EndsWith(".jpg"))
            .Select(file => (Name: Path.ChangeExtension(Path.GetRelativePath(top, file), null).Replace('\\', '/'), File: file))
            .ToList();
        var cuts = JsonSerializer.Deserialize<Dictionary<string, float[]>>(File.ReadAllText(Path.Combine(top, "cuts.json")))!;
        var small = drawings.Where(one =>
                Math.Max(one.Bounds.Width, one.Bounds.Height) <= LargestOnPage && !IsAlone(one.Name))
            .ToList();
        var (places, height) = Arrange(small);
        // The stamp covers the names and contents of all small drawings, so adding, removing or
        // changing one draws the whole page again.
        run.Make("page.png", small.Select(one => one.File), () => DrawPage(places, height));
        Parallel.ForEach(drawings.Except(small), one => run.Make(one.Name + ".png", [one.File], () => DrawAlone(one)));
        foreach (var (name, file) in photographs) run.Make(name + ".jpg", [file], () => File.ReadAllBytes(file));
        run.Write("inline.json", File.ReadAllText(Path.Combine(top, "inline.json")));
        // The page has a row of its own, with the same twelve columns as Entry writes.
        var page = FormattableString.Invariant($"page\tpage\t0\t0\t{PageWidth}\t{height}\t{PageWidth}\t{height}\t0\t0\t0\t0\n");
        run.Write("index.tsv", page + string.Concat(photographs.Select(EntryOf)) + string.Concat(drawings.Select(one =>
        {
            // A drawing without a place on the page is its own picture and begins at 0, 0.
            var (picture, at) = places.TryGetValue(one, out var place) ? ("page", place) : (one.Name, default);
            return Entry(one.Name, picture, at, one.Size, new(one.Bounds.Width, one.Bounds.Height));
        })));

        string EntryOf((string Name, string File) photograph)
        {
            using var codec = SKCodec.Create(photograph.File) ?? throw new ContentException($"{photograph.File} is no picture");
            var size = codec.Info.Size;
            // Photographs count as two pixels to a unit: 1000 x 600 pixels are shown as 500 x 300.
            return Entry(photograph.Name, photograph.Name, default, size, new(size.Width / 2f, size.Height / 2f));
        }

        string Entry(string name, string picture, SKPointI at, SKSizeI pixels, SKSize size)
        {
            // The keys are patterns with * and ?, matched without regard to case. The first that
            // fits gives the cut; with none, all four numbers are zero.
            var cut = cuts.FirstOrDefault(cut => FileSystemName.MatchesSimpleExpression(cut.Key, name)).Value ?? [0, 0, 0, 0];
            object[] entry =
                [name, picture, at.X, at.Y, pixels.Width, pixels.Height, size.Width, size.Height, .. cut.Cast<object>()];
            return string.Join('\t', entry.Select(part => Convert.ToString(part, CultureInfo.InvariantCulture))) + "\n";
        }
    }

    static bool IsAlone(string name) => name.Split('/')[0] is "avatars" or "portraits" or "banners";

    /// <summary>Arranges the pictures in rows, the highest first.</summary>
    static (Dictionary<Drawing, SKPointI> Places, int Height) Arrange(List<Drawing> drawings)
    {
        var places = new Dictionary<Drawing, SKPointI>();
        // The next free corner, and the height of the tallest picture in the current row.
        var (x, y, row) = (Margin, Margin, 0);
        foreach (var one in drawings.OrderByDescending(one => one.Size.Height).ThenBy(one => one.Name, StringComparer.Ordinal))
        {
            // Pictures 400 wide stand at 8, 424, 840 and 1256. A fifth at 1672 would need 2080
            // pixels, so it begins a new row, below the tallest of this one and two margins.
            if (x + one.Size.Width + Margin > PageWidth) (x, y, row) = (Margin, y + row + 2 * Margin, 0);
            places[one] = new(x, y);
            x += one.Size.Width + 2 * Margin;
            row = Math.Max(row, one.Size.Height);
        }
        // With no pictures at all the height is 16, so the page can still be made.
        return (places, y + row + Margin);
    }

    static byte[] DrawPage(Dictionary<Drawing, SKPointI> places, int height)
    {
        using var page = new SKBitmap(PageWidth, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(page);
        // Pictures are drawn on several threads, but only this one touches the canvas. Their order
        // doesn't matter, because places and margins never overlap.
        foreach (var (picture, place) in places.AsParallel().Select(entry => (Draw(entry.Key), entry.Value)))
        {
            // repeats the edge in the margin, so that smaller versions of the page don't blend it with transparent pixels
            using var edges = picture.ToShader(
                SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, SKMatrix.CreateTranslation(place.X, place.Y));
            // Src replaces what is there instead of blending with it, so transparent pixels are
            // taken over exactly.
            using var paint = new SKPaint { Shader = edges, BlendMode = SKBlendMode.Src };
            // A picture of 100 x 60 at 8, 8 fills the area from 0, 0 to 116, 76.
            canvas.DrawRect(place.X - Margin, place.Y - Margin, picture.Width + 2 * Margin, picture.Height + 2 * Margin, paint);
            picture.Dispose();
        }
        return Encode(page);
    }

    static byte[] DrawAlone(Drawing drawing)
    {
        using var picture = Draw(drawing);
        return Encode(picture);
    }

    static byte[] Encode(SKBitmap picture)
    {
        using var pixels = picture.PeekPixels();
        return pixels.Encode(Compression)!.ToArray();
    }

    /// <summary>
    /// The caller owns the bitmap and must dispose it.
    /// </summary>
    static SKBitmap Draw(Drawing drawing)
    {
        var bitmap = new SKBitmap(drawing.Size.Width, drawing.Size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(drawing.Scale);
        // Comes after the scale, so it counts in the drawing's own units. It moves the corner of
        // the bounds to 0, 0, since drawings needn't begin there.
        canvas.Translate(-drawing.Bounds.Left, -drawing.Bounds.Top);
        canvas.DrawPicture(drawing.Picture);
        return bitmap;
    }

    static SKPicture Load(string file)
    {
        var svg = new SKSvg();
        // Put at the head of the list, so the game's fonts are asked before those of the system.
        svg.Settings.TypefaceProviders?.Insert(0, Faces);
        return svg.Load(file) ?? throw new ContentException($"{file} is no picture");
    }
}

/// <summary>Uses the game's fonts for letters in pictures.</summary>
sealed class GameFaces : ITypefaceProvider
{
    readonly SKTypeface roboto = Load("Roboto Black"), openSans = Load("Open Sans SemiBold");

    /// <summary>
    /// Weight, width and slant have no effect. "Roboto Condensed" gives Roboto Black, and a family
    /// without Roboto in its name gives Open Sans.
    /// </summary>
    public SKTypeface? FromFamilyName(string family, SKFontStyleWeight weight, SKFontStyleWidth width, SKFontStyleSlant slant) =>
        family.Contains("Roboto") ? roboto : openSans;

    static SKTypeface Load(string name) => SKTypeface.FromStream(typeof(Engine.Text.Font).Assembly.GetManifestResourceStream(name));
}
