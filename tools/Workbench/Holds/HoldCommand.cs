/*
 * Builds a hold from its layout, prints it as text and lists the rules it breaks; the exit code is
 * 0 only if there are none. HoldSite.Build has to come first, because the later checks, the edits
 * and the drawing take no layout but work on what it has set up.
 */
using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace Workbench.Holds;

static class HoldCommand
{
    [Command("hold", "draws a hold and names every rule that it breaks", "NAME|FILE [--level N] [--edits COUNT [--seed N]]")]
    public static int Hold(Arguments arguments)
    {
        var name = arguments.Word(0, $"a layout file or one of {string.Join(", ", StoredHolds.Owners.Keys)}");
        // A file on disk wins over a packed hold, for which any folders in the name are dropped.
        var layout = File.Exists(name) ? File.ReadAllBytes(name)
            : PackedContent.Find($"holds/{Path.GetFileName(name)}.json")?.Read() ?? throw new UsageException($"there is no hold {name}");

        using var site = new HoldSite(arguments.Number("level", StoredHolds.LevelOf(name)));
        if (HoldSite.Build(layout) is { } reason)
        {
            Console.WriteLine($"refused: {reason}");
            return 1;
        }

        // ToList runs the checks now; left lazy, they would run only after the edits.
        var broken = HoldRules.Missing(layout).Concat(HoldRules.Broken()).ToList();
        if (arguments.Number("edits", 0) is > 0 and var edits)
        {
            if (HoldEdits.Run(edits, arguments.Number("seed", 1), out var summary) is { } disorder) broken.Add(disorder);
            Console.WriteLine($"{summary}\n");
        }
        Console.WriteLine(HoldDrawing.Draw());
        foreach (var rule in broken) Console.WriteLine($"broken: {rule}");
        return broken.Count == 0 ? 0 : 1;
    }
}
