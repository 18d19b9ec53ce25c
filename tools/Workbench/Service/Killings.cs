using System.Diagnostics;
using HouseServer;
using TolmCommon.Core;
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
                ? $"answered {request} {MarkOf(ServiceClient.Profile)} {Clock.UtcNow.Ticks}"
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
            var faults = house.Mistakes().Concat(LostParties(house.Profile!)).ToList();
            if (MarkOf(house.Profile!) == last[2]) { }
            else if (underWay is null) faults.Add($"what {last[1]} did is gone");
            else midway++;
            foreach (var fault in faults) Console.WriteLine($"kill {kill}, after {last[1]}, during {underWay ?? "nothing"}: {fault}");
            lost += faults.Count;
        }
        var verdict = lost == 0 ? "nothing lost, nothing paid twice" : $"{lost} faults";
        Console.WriteLine($"killed {kills} times, {midway} times with a request done but not answered; {verdict}");
        return lost == 0 ? 0 : 1;
    }

    /// <summary>A party whose assault was cut off waits before its target again.</summary>
    static string MarkOf(PlayerProfile profile)
    {
        var copy = ModelJson.Read<PlayerProfile>(ModelJson.Write(profile));
        foreach (var party in copy.KingdomMap?.RaidParties ?? [])
            if (party.Status == RaidPartyStatus.assaulting) party.Status = RaidPartyStatus.sieging;
        return ProfileComparison.Mark(copy);
    }

    /// <summary>Every party on the map is flying or waits before its target, and nobody is in two of them.</summary>
    static IEnumerable<string> LostParties(PlayerProfile profile)
    {
        var parties = profile.KingdomMap?.RaidParties ?? [];
        foreach (var party in parties)
            if (party.Status is not (RaidPartyStatus.attacking or RaidPartyStatus.sieging or RaidPartyStatus.returning))
                yield return $"party {party.Id} is nowhere: {party.Status}";
        foreach (var card in parties.SelectMany(party => party.Cards).CountBy(card => card).Where(card => card.Value > 1))
            yield return $"card {card.Key} is in {card.Value} parties";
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
