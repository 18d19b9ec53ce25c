using Engine;
using Engine.Desktop;
using Microsoft.Data.Sqlite;
using SkiaSharp;
using TolmCommon.Core;
using ZarnClient.UI;

namespace Halvane.Pilot;

/// <summary>
/// Plays the game by a script: reads one command a line and makes the mouse and keyboard events that a person would cause. If a line can't
/// be done, or an error is logged that no line expects, the program ends with the reason, a list of what was on the screen, and a picture.
/// Pictures are stored in <c>artifacts/pilots</c>, and so is the player's data unless the command line names another folder.
/// </summary>
sealed class Pilot
{
    const string Expectation = "expect error ";

    /// <summary>All pilots begin at this time, so that their runs are repeatable.</summary>
    static readonly DateTime FirstMoment = new(2026, 12, 23, 12, 0, 0, DateTimeKind.Utc);

    readonly Launch launch;
    readonly string[] lines, expected;
    readonly string folder;
    readonly List<string> errors = [];
    int next;
    bool isOver, startsAgain, failed;

    /// <summary>Carries out the commands that prepare the data folder, so it must be called before the game starts.</summary>
    public Pilot(Launch launch)
    {
        this.launch = launch;
        lines = [.. File.ReadLines(launch.Pilot!).Select(line => line.Trim())];
        expected = [.. from line in lines where line.StartsWith(Expectation, StringComparison.Ordinal) select line[Expectation.Length..]];
        folder = Path.GetFullPath(Path.Combine(PackedContent.Folder, "..", "pilots", Path.GetFileNameWithoutExtension(launch.Pilot!)));
        next = launch.PilotLine;
        Wandering = new(this, (launch.Seed ?? 0) * 1000 + next);
        if (next == 0 && Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        if (launch.DataFolder is null) UserData.UseFolder(Path.Combine(folder, "data"));
        Directory.CreateDirectory(UserData.Folder);
        Clock.StopAt(launch.Moment ?? FirstMoment);
        Luck.Seed(launch.Seed ?? 0);
        Log.Written += Hear;
        while (!failed && next < lines.Length && Commands.IsPreparation(lines[next]))
            foreach (var _ in DoNext()) { }
    }

    public Hand Hand { get; } = new();
    public Wandering Wandering { get; }
    public DesktopWindow Window { get; private set; } = null!;
    public IReadOnlyList<string> Errors => errors;

    public void Play(DesktopWindow window)
    {
        Window = window;
        using var frames = Frames().GetEnumerator();
        window.Run(happened =>
        {
            if (!frames.MoveNext()) Host.Quit();
            Hand.Tell(happened);
        });
    }

    /// <summary>Checks how the game ended, and starts it again if the pilot asked for that. Returns the exit code.</summary>
    public int End()
    {
        if (!failed && Unexpected is { } error) Fail(error);
        if (!failed && !isOver)
        {
            // the player has closed the game by one of its own buttons
            while (++next < lines.Length && Commands.IsRemark(lines[next])) { }
            if (next == lines.Length) return 0;
            if (lines[next] == "restart") StartAgain(next + 1);
            Fail("the game has closed before");
        }
        if (!failed && startsAgain) StartAgain(next);
        return failed ? 1 : 0;
    }

    public void Quit() => isOver = true;

    /// <summary>Closes the game in the ordinary way and starts it again.</summary>
    public void Restart() => isOver = startsAgain = true;

    /// <summary>Kills the game and starts it again.</summary>
    public void Crash() => StartAgain(next + 1);

    public void Shoot(string name)
    {
        Window.TakePicture(PictureOf(name));
        foreach (var fault in UnreadableTexts.Find()) Console.WriteLine($"  {fault}");
    }

    IEnumerable<object?> Frames()
    {
        while (!failed && !isOver && next < lines.Length)
            foreach (var frame in DoNext()) yield return frame;
        isOver = true;
        if (startsAgain) yield break;
        using var rest = Waiting.Seconds("1").GetEnumerator();
        while (!failed && GoesOn(rest)) yield return null;
        Shoot("last");
        yield return null;
        if (!failed && IsEmpty(PictureOf("last"))) Fail("the last picture is empty");
    }

    IEnumerable<object?> DoNext()
    {
        if (!Commands.IsRemark(lines[next])) Console.WriteLine(lines[next]);
        using var steps = Commands.Read(lines[next], this).GetEnumerator();
        while (GoesOn(steps)) yield return null;
        if (!failed) next++;
    }

    bool GoesOn(IEnumerator<object?> steps)
    {
        try
        {
            var goesOn = steps.MoveNext();
            if (Unexpected is not { } error) return goesOn;
            Fail(error);
        }
        catch (Exception failure) when (failure is PilotException or IOException or UnauthorizedAccessException or SqliteException)
        {
            Fail(failure.Message);
        }
        return false;
    }

    void Fail(string reason)
    {
        failed = true;
        var where = next < lines.Length ? $"line {next + 1}: {lines[next]}" : "at the end";
        Console.Error.WriteLine($"{launch.Pilot}, {where}: not done: {reason}");
        Console.Error.WriteLine("on screen: " + Elements.Describe());
        Console.Error.WriteLine($"pictures: {folder}, log: {LogFile.Path}");
    }

    void Hear(LogSeverity severity, string text, string stack)
    {
        if (severity is LogSeverity.Error or LogSeverity.Exception) errors.Add(text);
    }

    void StartAgain(int line) => Successor.TakeOver([.. launch.Words, "--pilot-line", $"{line}", "--moment", $"{Clock.UtcNow:O}"]);

    string? Unexpected =>
        errors.FirstOrDefault(error => !expected.Any(error.Contains)) is { } error ? $"an error was logged: {error}" : null;

    string PictureOf(string name) => Path.Combine(folder, Path.ChangeExtension(name, ".png"));

    /// <summary>True if the picture has hardly any colours.</summary>
    static bool IsEmpty(string path)
    {
        const int step = 20, fewest = 30;
        using var picture = SKBitmap.Decode(path);
        var colours = new HashSet<SKColor>();
        for (var y = 0; y < picture.Height; y += step)
            for (var x = 0; x < picture.Width; x += step) colours.Add(picture.GetPixel(x, y));
        return colours.Count < fewest;
    }
}
