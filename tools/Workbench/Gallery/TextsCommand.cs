/*
 * Builds each interface template alone, in each chosen language and window size, and prints the
 * texts that UnreadableTexts reports. Find runs the loops and drops repeated faults; FaultsOn sets
 * up one screen and lets a few frames pass before it looks. The exit code is 1 if anything was
 * found.
 */
using Engine;
using Workbench.Packing.Texts;
using ZarnClient.UI;

namespace Workbench.Gallery;

static class TextsCommand
{
    const float FrameSeconds = 1 / 30f;

    /// <summary>A wide one, and one of the most narrow.</summary>
    static readonly (int Width, int Height)[] Windows = [(1280, 720), (1024, 768), (960, 1040)];

    [Command(
        "texts",
        "names texts that are cut off or half hidden on any screen",
        "[LANGUAGE...] [--size 1280x720]",
        Notes = "It tries all languages and windows, unless some are named.")]
    public static int Find(Arguments arguments)
    {
        // The 0 x 0 is never used as a size, since this branch is taken only when --size is given.
        var windows = arguments["size"] is null ? Windows : [arguments.Size(0, 0)];
        var texts = GalleryCommand.SpeakEnglish();
        Battles.Arena.LoadRules();
        // Models have no RectTransform and are left out, as are templates that can't be found.
        var screens = Templates.Names.Order().Where(name => Templates.Find(name)?.Transform is RectTransform).ToList();
        var languages = arguments.Words.ToList();
        var found = new HashSet<string>();
        // a screen without a game behind it complains of much that has nothing to do with its texts
        Console.SetError(TextWriter.Null);
        foreach (var language in languages.Count > 0 ? languages : [.. TextPacker.Languages])
        {
            texts.Populate(language);
            foreach (var (width, height) in windows)
            {
                Screen.Resize(width, height);
                foreach (var screen in screens)
                {
                    // The key holds neither language nor window, so the same text on the same
                    // screen is printed once, with the first combination that showed it.
                    foreach (var text in FaultsOn(screen))
                        if (found.Add($"{screen}: {text}")) Console.WriteLine($"{language} {width}x{height} {screen}: {text}");
                }
            }
        }
        return found.Count > 0 ? 1 : 0;
    }

    static List<string> FaultsOn(string screen)
    {
        Host.Reset();
        GalleryCommand.Show(Templates.Find(screen)!);
        // Five frames, a sixth of a second, let the layout settle before the texts are judged.
        for (var i = 0; i < 5; i++) Host.Frame(FrameSeconds);
        return [.. UnreadableTexts.Find()];
    }
}
