using System.Diagnostics;
using System.Reflection;

namespace Workbench.Packing;

/// <summary>A mistake in a designer's file. The message names the place.</summary>
sealed class ContentException(string message) : Exception(message);

static class PackCommand
{
    [Command("pack", "(turns what changed of tables, texts, drawings and sounds into what the game loads)")]
    public static int Pack(Arguments arguments)
    {
        var packed = Directory.CreateDirectory(Repository.PathOf("artifacts/packed")).FullName;
        using var turn = Turn.Wait(Path.Combine(packed, ".lock"));
        var packers =
            from type in typeof(PackCommand).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            let packer = method.GetCustomAttribute<PackerAttribute>()
            where packer is not null
            orderby packer.Name
            select (packer, pack: method.CreateDelegate<Action<PackingRun>>());

        foreach (var (packer, pack) in packers)
        {
            var run = new PackingRun(packer, packed);
            if (run.IsUpToDate) continue;
            var begun = Stopwatch.GetTimestamp();
            try
            {
                pack(run);
            }
            catch (ContentException mistake)
            {
                Console.Error.WriteLine(mistake.Message);
                return 1;
            }
            run.Finish();
            Console.Error.WriteLine($"packed {packer.Name} in {Stopwatch.GetElapsedTime(begun).TotalSeconds:0.0} s");
        }
        return 0;
    }
}
