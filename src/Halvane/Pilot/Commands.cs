/*
 * Holds the language of pilots as two tables, from which both the reading of lines and the help
 * text are made. Read finds the command for a line, and its Do returns the steps; whoever runs the
 * pilot takes them one after another, and a step that is yielded lets a frame pass. Waiting and
 * Hand supply the longer sequences, while Once wraps what is done in a single step. The first
 * three preparations have no steps, because Launch has already read them from the pilot file. A
 * line that can't be carried out ends in a PilotException.
 */
using Engine;
using Engine.Desktop;
using TolmCommon.Core;
using ZarnClient;

namespace Halvane.Pilot;

/// <summary>All commands of pilots. A line is read by the first command that matches it.</summary>
static class Commands
{
    /// <summary>At the beginning of a pilot and after a new start, these are carried out before the game runs.</summary>
    static readonly Command[] Preparations =
    [
        new("as HOLD", "in the first line: the new player lives there, such as level5", (_, _) => []),
        new("with lessons", "the player knows nothing of the game yet", (_, _) => []),
        new("with downloads", "all content comes over the network, from this machine", (_, _) => []),
        new("file NAME is TEXT", "writes a file into the data folder", (_, words) => Once(() => DataFiles.Write(words[0], words[1]))),
        new("file NAME from PATH", "copies one there", (_, words) => Once(() => DataFiles.Copy(words[1], words[0]))),
        new("file NAME cut", "the second half of it is lost", (_, words) => Once(() => DataFiles.Cut(words[0]))),
        new("file NAME gone", "deletes it", (_, words) => Once(() => DataFiles.Delete(words[0]))),
        new("sql STATEMENT", "changes what the game service has stored", (_, words) => Once(() => DataFiles.Change(words[0]))),
    ];

    /// <summary>
    /// The order matters, because a word in capitals takes any text. "wait THING" also fits "wait
    /// screen Shop", with "screen Shop" as the thing, so the longer command has to stand before it;
    /// the same goes for "expect error" and "expect event" before "expect TEXT". The words reach Do
    /// in the order of the usage: "wait screen Shop 5" gives "Shop" and "5". A number that is left
    /// out still has its place, as an empty text, so words[1] can be read either way.
    /// </summary>
    static readonly Command[] InPlay =
    [
        new("wait screen NAME [SECONDS]", "until a screen of that name is shown, for at most 10 s or as many as given",
            (_, words) => Waiting.Until(() => Elements.FindScreen(words[0]) is null ? $"{words[0]} didn't come" : null, words[1])),
        new("wait THING [SECONDS]", "until something of that name, or with exactly that text, is shown",
            (_, words) => Waiting.Until(() => Elements.Find(words[0]) is null ? $"{words[0]} didn't come" : null, words[1])),
        new("absent THING [SECONDS]", "until nothing of the kind is shown",
            (_, words) => Waiting.Until(() => Elements.Find(words[0]) is null ? null : $"{words[0]} is still there", words[1])),
        new("expect error TEXT", "an error with that text is logged, and is no reason to fail",
            (pilot, words) => Waiting.Until(() => pilot.Errors.Any(error => error.Contains(words[0])) ? null : "no such error was logged")),
        new("expect event NAME", "until it is in the book of events; with figures, such as: battle attackerStars 2",
            (_, words) => Waiting.Until(() => BookOfEvents.Tells(words[0]) ? null : "the book of events doesn't tell it")),
        new("expect TEXT", "until that text is shown somewhere, alone or among others",
            (_, words) => Waiting.Until(() => Elements.Says(words[0]) ? null : "nothing says so")),
        new("press THING", "clicks it as soon as nothing lies over it", (pilot, words) => pilot.Hand.Press(words[0])),
        new("at once COMMAND", "does it in the same frame as what follows, as hands do when the game stutters",
            (pilot, words) => AtOnce(Read(words[0], pilot))),
        new("hammer THING", "clicks there eight times as fast as it goes", (pilot, words) => pilot.Hand.Hammer(words[0])),
        new("drag THING to THING", "takes it along and lets go", (pilot, words) => pilot.Hand.Drag(words[0], words[1])),
        new("carry THING to THING", "takes it along", (pilot, words) => pilot.Hand.Carry(words[0], words[1])),
        new("drop", "lets go", (pilot, _) => pilot.Hand.Drop()),
        new("wheel NOTCHES at THING", "turns the mouse wheel there",
            (pilot, words) => pilot.Hand.Wheel(Command.Number(words[0]), words[1])),
        new("key NAME", "presses a key, such as Escape", (pilot, words) => pilot.Hand.PressKey(words[0])),
        new("tap FINGERS", "taps the screen with so many fingers at once, which starts hidden actions",
            (pilot, words) => pilot.Hand.Tap((int)Command.Number(words[0]))),
        new("type TEXT", "writes", (pilot, words) => pilot.Hand.Type(words[0])),
        new("wander TIMES", "does so many things without any aim, in haste, and prints them as lines of a pilot",
            (pilot, words) => pilot.Wandering.Go((int)Command.Number(words[0]))),
        new("go home", "finds the way to the own hold, wherever the player is", (pilot, _) => WayHome.Find(pilot.Hand)),
        new("follow [SECONDS]", "does what the lesson shows next", (pilot, words) => Guidance.Follow(pilot.Hand, words[0])),
        new("downloaded COUNT", "at least so many bundles have come over the network",
            (_, words) => Waiting.Until(() => Downloads < Command.Number(words[0]) ? $"only {Downloads} bundles were downloaded" : null)),
        new("sleep SECONDS", "lets the game go on", (_, words) => Waiting.Seconds(words[0])),
        new("within SECONDS", "fails if more time has passed in the game since its start",
            (_, words) => Waiting.Until(
                () => GameTime.RealNow > Command.Number(words[0]) ? $"it took {GameTime.RealNow:0.0} s" : null, "0")),
        new("clock +TIME", "it is later all at once: 90 (seconds), 5m, 2h or 3d",
            (_, words) => Once(() => Clock.MoveOn(Command.Time(words[0])))),
        new("away TIME", "turns to something else for so long", (_, words) => Away(Command.Time(words[0]))),
        new("speed TIMES", "battles run that much faster, as recordings can",
            (_, words) => Once(() => TimeManagerComponent.Instance?.TimeScaleMultiplier = Command.Number(words[0]))),
        new("resize WIDTH HEIGHT", "gives the window another size",
            (pilot, words) => Resize(pilot.Window, (int)Command.Number(words[0]), (int)Command.Number(words[1]))),
        new("close window", "clicks the window's own cross", (_, _) => Once(Host.CloseWindow)),
        new("watch", "draws everything from now on, as for somebody who looks on", (pilot, _) => Once(() => pilot.Window.DrawsAll = true)),
        new("memory", "prints how many megabytes the program holds when all that nobody needs is gone", (_, _) => TellMemory()),
        new(
            "shot NAME",
            "saves a picture in artifacts/pilots, and names the texts on it that are cut off or half hidden",
            (pilot, words) => Once(() => pilot.Shoot(words[0]))),
        new("restart", "closes the game and starts it again on the same data", (pilot, _) => Once(pilot.Restart)),
        new("crash", "the game is killed, and started again on the same data", (pilot, _) => Once(pilot.Crash)),
        new("quit", "leaves out the rest", (pilot, _) => Once(pilot.Quit)),
    ];

    /// <summary>
    /// Counts the files that lie directly in the bundles folder, whoever put them there. Before
    /// that folder exists the count is 0, where GetFiles would throw.
    /// </summary>
    static int Downloads => Directory.Exists(UserData.PathOf("bundles")) ? Directory.GetFiles(UserData.PathOf("bundles")).Length : 0;

    /// <summary>
    /// The usage is padded to 28 characters, so that the meanings stand in one column. A new
    /// command in either table appears here by itself.
    /// </summary>
    public static string Help => string.Join('\n',
    [
        "A pilot has one command a line; # begins a remark.",
        "THING is an element's name, a text, or a place in pixels from the upper left, such as 700 250.",
        .. Preparations.Concat(InPlay).Select(command => $"  {command.Usage,-28} {command.Meaning}"),
    ]);

    /// <summary>
    /// Only a # at the very start makes a remark: "press Shop # now" looks for a thing called "Shop
    /// # now".
    /// </summary>
    public static bool IsRemark(string line) => line is "" or ['#', ..];

    /// <summary>
    /// Remarks count as well, so they can stand between preparations without ending them.
    /// </summary>
    public static bool IsPreparation(string line) => IsRemark(line) || Preparations.Any(command => command.Read(line) is not null);

    /// <summary>Whatever is wrong with the line is only said when its steps are taken.</summary>
    public static IEnumerable<object?> Read(string line, Pilot pilot)
    {
        if (IsRemark(line)) yield break;
        foreach (var command in Preparations.Concat(InPlay))
        {
            // The first match wins, and Preparations are tried before InPlay. A command that
            // throws later isn't followed by a try of the next one.
            if (command.Read(line) is not { } words) continue;
            foreach (var step in command.Do(pilot, words)) yield return step;
            yield break;
        }
        throw new PilotException("no such command: see ./play --pilot help");
    }

    static IEnumerable<object?> AtOnce(IEnumerable<object?> steps)
    {
        const int most = 100;
        // Counting is what carries the steps out: they all run within this call, with no frame
        // between them. "at once press Shop" thus leaves its move, press and release together in
        // the hand's list. The empty result adds no frame either, so the next line can join the
        // same one. Up to 99 steps are accepted; a command that reaches 100, such as a wait for
        // something that needs frames to appear, fails instead of holding the game up. What it did
        // until then stays done.
        return steps.Take(most).Count() < most ? [] : throw new PilotException("that takes longer");
    }

    /// <summary>
    /// As an iterator it acts when its step is taken and not when the command is looked up, so
    /// errors of the action come up then too. The frame after it lets the game notice the change.
    /// </summary>
    static IEnumerable<object?> Once(Action act)
    {
        act();
        yield return null;
    }

    /// <summary>Nobody presses anything before the screen has settled.</summary>
    static IEnumerable<object?> Resize(DesktopWindow window, int width, int height)
    {
        window.Resize(width, height);
        // Each step is a frame, so the next command begins three frames after the change of size.
        for (var frame = 0; frame < 3; frame++) yield return null;
    }

    static IEnumerable<object?> TellMemory()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // Finalizers run on a thread of their own; without this wait, what they hold could still
        // be there in the next frame.
        GC.WaitForPendingFinalizers();
        yield return null;  // the next frame frees what lies on the graphics card
        // Objects with finalizers outlive the collection that finds them, so a second one is
        // needed for them and for what the frame has let go. Measuring comes last, or the figures
        // would include this waste.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Machine.Current.GiveBackMemory();
        var (managed, whole) = Machine.Current.MemoryInUse();
        Console.WriteLine($"{managed:0} of {whole:0}");
    }

    static IEnumerable<object?> Away(TimeSpan time)
    {
        // The clock moves between the two signals, so "away 2h" looks like a pause from which the
        // player returns two hours later. All three happen in one step: no frame runs during the
        // absence.
        Host.Paused.Send(true);
        Clock.MoveOn(time);
        Host.Paused.Send(false);
        yield return null;
    }
}
