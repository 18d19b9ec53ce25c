/*
 * Measures packed content in two ways: by looking through the bundle files in this process, and by
 * playing a scripted raid in a separate dotnet process. Measure puts the figures together and
 * calls MemoryAfterRaid last, so opening the bundles is timed before the game starts. The raid's
 * script goes into a temporary folder, which is also the game's data folder and is deleted
 * afterwards. The only result that comes back from the game is the text it prints.
 */
using System.Diagnostics;
using System.Globalization;
using Halvane;
using TolmCommon.Core;

namespace Workbench.Benches;

static class ContentBench
{
    /// <summary>A player who has seen the campaign's map and a fight there, and is home again.</summary>
    const string Raid = """
        as level5
        watch
        wait screen YourFortressScreen 60
        press raid
        wait screen BattleHUBScreen
        press enter
        wait screen CampaignMapScreen
        sleep 3
        press play
        press begin
        wait screen AttackPlanningScreen 30
        press start
        wait screen MulliganScreen 30
        press ready
        wait screen AttackModeScreen 30
        sleep 5
        press surrender
        press answer-0
        wait Defeat 20
        press continue
        wait screen CampaignMapScreen 30
        press close
        wait screen YourFortressScreen 30
        sleep 20
        memory
        """;

    /// <summary>Measures the packed bundles, how long it takes to look into all of them, and what the program holds after a raid.</summary>
    [Bench("content")]
    public static object Measure(Arguments arguments)
    {
        var bundles = Directory.GetFiles(ContentHost.Packed, "*.hd", SearchOption.AllDirectories);
        return new
        {
            bench = "content",
            bundles = bundles.Length,
            megabytes = Math.Round(bundles.Sum(bundle => new FileInfo(bundle).Length) / 1048576.0, 1),
            openMs = BenchCommand.Milliseconds(() =>
            {
                foreach (var bundle in bundles) ContentFile.AllIn(bundle);
            }),
            homeAfterRaidMb = MemoryAfterRaid(),
        };
    }

    static int MemoryAfterRaid()
    {
        var folder = Directory.CreateTempSubdirectory("halvane-bench-");
        var pilot = Path.Combine(folder.FullName, "raid.pilot");
        File.WriteAllText(pilot, Raid);
        try
        {
            using var game = Process.Start(new ProcessStartInfo(
                "dotnet", [Repository.PathOf("artifacts/bin/Halvane/release/Halvane.dll"), "--pilot", pilot, "--data", folder.FullName])
            {
                RedirectStandardOutput = true,
            })!;
            // Reads to the end before waiting: a game that filled the pipe while nobody read it
            // would block, and the wait would never end.
            var said = game.StandardOutput.ReadToEnd();
            game.WaitForExit();
            // The figure is the last word printed, so the script has to end with its memory step:
            // output that ends in "412" gives 412. Any exit code but 0 fails the bench and shows
            // all that was printed.
            return game.ExitCode == 0
                ? int.Parse(said.TrimEnd().Split(' ')[^1], CultureInfo.InvariantCulture)
                : throw new UsageException($"The raid went wrong: {said}");
        }
        finally
        {
            // Runs after a failed raid too. By then the process object is disposed, as it belongs
            // to the try block.
            folder.Delete(recursive: true);
        }
    }
}
