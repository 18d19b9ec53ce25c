/*
 * Finds the methods marked with PackerAttribute by reflection, runs those that aren't up to date
 * side by side, and then has BundleWriter fill the packed folder. The bundles are written only if
 * all packers succeed, since they are made from what these leave in the pieces folder. Mistakes in
 * the content are printed and lead to exit code 1.
 */
using System.Diagnostics;
using System.Reflection;

namespace Workbench.Packing;

/// <summary>A mistake in a designer's file. The message names the place.</summary>
sealed class ContentException(string message) : Exception(message);

static class PackCommand
{
    [Command("pack", "turns what changed of tables, texts, drawings and sounds into what the game loads")]
    public static int Pack(Arguments arguments)
    {
        var pieces = Directory.CreateDirectory(Repository.PathOf("artifacts/pieces")).FullName;
        using var turn = Turn.Wait(Path.Combine(pieces, ".lock"));
        var packers =
            from type in typeof(PackCommand).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            let packer = method.GetCustomAttribute<PackerAttribute>()
            where packer is not null
            select (packer, method);
        // each has its own thread, so that none begins late
        var runs = packers.Select(entry =>
            Task.Factory.StartNew(() => Pack(entry.packer, entry.method, pieces), TaskCreationOptions.LongRunning)).ToArray();
        // Waits for all before looking at results, so one run shows the mistakes of several
        // packers.
        Task.WaitAll(runs);
        if (!Array.TrueForAll(runs, run => run.Result)) return 1;
        new BundleWriter(pieces, Repository.PathOf("artifacts/packed")).Write();
        return 0;
    }

    static bool Pack(PackerAttribute packer, MethodInfo method, string pieces)
    {
        var run = new PackingRun(packer, method, pieces);
        if (run.IsUpToDate) return true;
        var begun = Stopwatch.GetTimestamp();
        try
        {
            // A delegate lets exceptions through as they are; Invoke would wrap them, and the
            // catches below wouldn't match.
            method.CreateDelegate<Action<PackingRun>>()(run);
        }
        catch (ContentException mistake)
        {
            Console.Error.WriteLine(mistake.Message);
            return false;
        }
        catch (AggregateException several) when (several.Flatten().InnerExceptions.OfType<ContentException>().ToArray() is [_, ..] mistakes)
        {
            foreach (var mistake in mistakes) Console.Error.WriteLine(mistake.Message);
            return false;
        }
        // Not reached after a mistake, so no new stamp is written and the packer isn't taken for
        // up to date.
        run.Finish();
        Console.Error.WriteLine($"packed {packer.Name} in {Stopwatch.GetElapsedTime(begun).TotalSeconds:0.0} s");
        return true;
    }
}
