using System.Diagnostics;
using System.Text.Json.Nodes;
using HouseServer;
using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Workbench.Service;

/// <summary>
/// Kills the program in the middle of requests and checks the database: everything that was answered must be stored, of the rest at most
/// the request under way, and the ledger must be right.
/// </summary>
static class Killings
{
    const int MostRequests = 60;

    /// <summary>In turns of a waiting loop, about as long as a request takes.</summary>
    const int LongestDelay = 60_000;

    /// <summary>Prints a line before each request and after each answer, for the process that watches this one.</summary>
    public static void Report(string request, bool answered) =>
        Console.WriteLine(
            answered
                ? $"answered {request} {ProfileComparison.Mark(ServiceClient.Profile)} {Clock.UtcNow.Ticks}"
                : $"asks {request} - {Clock.UtcNow.Ticks}");

    public static int Run(int kills, int seed, string folder, DateTime begin)
    {
        var random = new Random(seed);
        var (lost, midway) = (0, 0);
        for (var kill = 1; kill <= kills; kill++)
        {
            var (last, underWay) = PlayAndKill(seed + kill, folder, begin, random.Next(1, MostRequests), random.Next(LongestDelay));
            begin = new(long.Parse(last[^1]), DateTimeKind.Utc);
            Clock.StopAt(begin);
            using var house = new House(Path.Combine(folder, "house"));
            house.Answer(new("AuthenticationRequest", "AuthenticationRequest", ModelJson.Write(new
            {
                scriptData = ServiceClient.Device(),
            })));
            var faults = house.Mistakes().ToList();
            if (ProfileComparison.Mark(house.Profile!) == last[2]) { }
            else if (underWay is null) faults.Add($"what {last[1]} did is gone");
            else midway++;
            foreach (var fault in faults) Console.WriteLine($"kill {kill}, after {last[1]}, during {underWay ?? "nothing"}: {fault}");
            lost += faults.Count;
        }
        var verdict = lost == 0 ? "nothing lost, nothing paid twice" : $"{lost} faults";
        Console.WriteLine($"killed {kills} times, {midway} times with a request done but not answered; {verdict}");
        return lost == 0 ? 0 : 1;
    }

    static (string[] LastAnswer, string? UnderWay) PlayAndKill(int seed, string folder, DateTime begin, int afterRequests, int delay)
    {
        using var program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            ArgumentList =
            {
                Environment.GetCommandLineArgs()[0], "service", "--watched", "--seed", $"{seed}", "--data", folder, "--from",
                $"{begin.Ticks}",
            },
        })!;
        program.ErrorDataReceived += (_, _) => { };
        program.BeginErrorReadLine();
        string[] last = [];
        string? underWay = null;
        while (program.StandardOutput.ReadLine() is { } line)
        {
            var words = line.Split(' ');
            if (words[0] == "answered") (last, underWay) = (words, null);
            else if (words[0] == "asks") underWay = words[1];
            else throw new InvalidOperationException(line);
            if (last.Length == 0 || underWay is null || --afterRequests != 0) continue;
            Thread.SpinWait(delay);
            program.Kill();
        }
        program.WaitForExit();
        return last.Length > 0 ? (last, underWay) : throw new InvalidOperationException("the program ended before anything was answered");
    }
}
