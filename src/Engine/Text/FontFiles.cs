/*
 * Supplies a typeface for a character by searching the font files under four Linux font folders.
 * The first search loads the faces of the accepted files into one list, which later searches
 * reuse, so the order of that list decides which font wins.
 */
using SkiaSharp;

namespace Engine.Text;

/// <summary>Finds the fonts of a Linux system, because the drawing library doesn't do it there.</summary>
static class FontFiles
{
    /// <summary>
    /// The sort is stable: families ending in " SC" come first, and within both groups the ordinal
    /// order of the paths remains. "Mono" or "Italic" anywhere in the path, even in a folder's
    /// name, excludes a file.
    /// </summary>
    static readonly Lazy<List<SKTypeface>> Installed = new(() => [.. Folders()
        .Where(Directory.Exists)
        .SelectMany(folder => Directory.EnumerateFiles(folder, "*.?t?", SearchOption.AllDirectories))
        .Where(file => Path.GetExtension(file) is ".ttf" or ".otf" or ".ttc" && !file.Contains("Mono") && !file.Contains("Italic"))
        .Order(StringComparer.Ordinal)
        .SelectMany(Faces)
        // of the countries that write one character differently, the game speaks Simplified Chinese
        .OrderBy(typeface => !typeface.FamilyName.EndsWith(" SC", StringComparison.Ordinal))]);

    public static SKTypeface? Find(int character)
    {
        if (!OperatingSystem.IsLinux()) return null;
        return Installed.Value.Find(typeface =>
        {
            using var font = new SKFont(typeface);
            return font.ContainsGlyph(character);
        });
    }

    /// <summary>
    /// Only a .ttc can hold several faces, so its indices are tried until one gives null.
    /// </summary>
    static IEnumerable<SKTypeface> Faces(string file)
    {
        for (var index = 0; SKTypeface.FromFile(file, index) is { } typeface; index++)
        {
            yield return typeface;
            if (Path.GetExtension(file) != ".ttc") break;
        }
    }

    static IEnumerable<string> Folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts")];
    }
}
