/*
 * Offers the command that runs either the battles of HoldPace or the days of FirstMonth, and
 * prints each record as soon as it is there. The month needs the rules, the texts, a stopped clock
 * and a service with its own temporary folder, set up in this order before the first day is
 * played.
 */
using System.Text.Json;
using TolmCommon.Client;
using TolmCommon.Core;
using Workbench.Battles;
using Workbench.Service;

namespace Workbench.Pace;

/// <summary>Shows designers how fast a player gets on, and what his choices are worth to him. Each line is one JSON object.</summary>
static class PaceCommand
{
    const int DaysOfAMonth = 30;
    /// <summary>
    /// A fixed start, so that the simulated dates don't depend on the day of the run.
    /// </summary>
    static readonly DateTime FirstEvening = new(2026, 1, 5, 18, 0, 0, DateTimeKind.Utc);
    static readonly JsonSerializerOptions Form = new(JsonSerializerOptions.Web)
    {
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    [Command(
        "pace",
        "plays a new player's first month, a day a line",
        "[--seed N] [--visits often|evenings] [--door 1|2] [--builds never] [--days 30] [--keep FILE] | --battles [--seed N] "
            + "[--hold NAME] [--count 20]",
        Notes = "--battles tells what doors and cards decide, in each hold.")]
    public static int Pace(Arguments arguments)
    {
        Arena.LoadRules();
        var seed = arguments.Number("seed", 1);
        if (arguments.Has("battles"))
        {
            foreach (var line in HoldPace.Of(arguments["hold"], seed, arguments.Number("count", 20))) Print(line);
            return 0;
        }
        // An unknown value for visits throws here, before the folder is created. For builds, only
        // the exact word never turns building off.
        var habits = new Habits(
            IsOften: arguments["visits"] switch
            {
                null or "evenings" => false,
                "often" => true,
                var other => throw new UsageException($"--visits takes often or evenings, not {other}"),
            },
            Door: arguments.Number("door", 1),
            Builds: arguments["builds"] != "never");
        var folder = Directory.CreateTempSubdirectory("halvane-pace-").FullName;
        try
        {
            var texts = new StringTableComponent();
            texts.Create();
            texts.Populate("en-us");
            Clock.StopAt(FirstEvening);
            using var client = new ServiceClient(folder, seed);
            // Play yields after each day and waits, so the profile written below is the one at the
            // end of that day.
            foreach (var day in new FirstMonth(client, seed, habits).Play(arguments.Number("days", DaysOfAMonth)))
            {
                Print(day);
                // Keeps days 1 to 9 and then each tenth: with --keep run, the files are run-1.json
                // to run-9.json, run-10.json, run-20.json and so on.
                if (arguments["keep"] is { } keep && (day.Day % 10 == 0 || day.Day < 10))
                    File.WriteAllText($"{keep}-{day.Day}.json", ZarnCore.Backend.Model.ModelJson.Write(client.House.Profile!));
            }
            return 0;
        }
        finally
        {
            // Runs also after an error, and after the client has been disposed, as its scope ends
            // with the try block.
            Directory.Delete(folder, recursive: true);
        }
    }

    static void Print<T>(T line) => Console.WriteLine(JsonSerializer.Serialize(line, Form));
}
