using System.Diagnostics;
using TolmCommon.Core;
using Workbench.Battles;

namespace Workbench.Service;

static class ServiceCommand
{
    static readonly DateTime FirstMorning = new(2026, 1, 5, 7, 0, 0, DateTimeKind.Utc);

    [Command(
        "service",
        "plays a new player's first days through the game service",
        "[--seed N] [--days N | --kills N] [--data DIR] [--from TICKS] [--watched]",
        Notes = "--kills kills it that often in the middle of a request, and checks what it has stored. Only it needs the last two.")]
    public static int Service(Arguments arguments)
    {
        Arena.LoadRules();
        var seed = arguments.Number("seed", 1);
        if (arguments["data"] is { } folder) return Run(arguments, seed, folder);
        folder = Directory.CreateTempSubdirectory("halvane-service-").FullName;
        try
        {
            return Run(arguments, seed, folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static int Run(Arguments arguments, int seed, string folder)
    {
        if (arguments.Number("kills", 0) is > 0 and var kills) return Killings.Run(kills, seed, folder, FirstMorning);
        Clock.StopAt(arguments["from"] is { } ticks ? new(long.Parse(ticks), DateTimeKind.Utc) : FirstMorning);
        var isWatched = arguments.Has("watched");
        var begun = Stopwatch.GetTimestamp();
        using var client = new ServiceClient(folder, seed) { Heard = isWatched ? Killings.Report : null };
        try
        {
            new FirstDays(client, seed).Play(arguments.Number("days", 3), isWatched ? _ => { } : Console.WriteLine);
        }
        catch (InvalidOperationException fault)
        {
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
        if (isWatched) return 0;
        Console.WriteLine($"{client.Answered} requests answered, the client in step after each");
        Console.Error.WriteLine($"{Stopwatch.GetElapsedTime(begun).TotalSeconds:0.0} s");
        foreach (var timing in client.Timings) Console.Error.WriteLine(timing);
        return 0;
    }
}
