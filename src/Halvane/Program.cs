/*
 * Starts the program in one of several ways: it prints a help text, runs the reminder watch, or
 * plays the game with a person or a pilot at the controls. Main sorts out the command line and
 * picks the exit code, and Play builds the game's surroundings, runs the window until it closes
 * and takes everything down again. The data folder has to be chosen before the pilot or the
 * service is made, because both work in it.
 */
using Engine;
using Engine.Desktop;
using Engine.Desktop.Drawing;
using Halvane.Pilot;
using HouseServer;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient;
using ZarnCore.Backend;

namespace Halvane;

static class Program
{
    /// <summary>
    /// Returns 2 for a mistake in the command line, otherwise 0 or what the pilot's End returns.
    /// </summary>
    static int Main(string[] words)
    {
        if (words is ["--help"])
        {
            Console.WriteLine(Launch.Usage);
            return 0;
        }
        var launch = Launch.From(words);
        if (launch.Mistake is { } mistake)
        {
            Console.Error.WriteLine(mistake);
            Console.Error.WriteLine(Launch.Usage);
            return 2;
        }
        if (launch.Pilot == "help")
        {
            Console.WriteLine(Commands.Help);
            return 0;
        }
        if (launch.Remind is { } waiting)
        {
            ReminderWatch.Run(waiting).GetAwaiter().GetResult();
            return 0;
        }
        if (launch.DataFolder is { } folder) UserData.UseFolder(folder);
        var pilot = launch.Pilot is null ? null : new Pilot.Pilot(launch);
        Play(launch, pilot);
        // End comes after Play has closed the window and the log, because a restart replaces the
        // process at once and nothing after it would run.
        return pilot?.End() ?? 0;
    }

    static void Play(Launch launch, Pilot.Pilot? pilot)
    {
        using var host = launch.Downloads ? new ContentHost(ContentHost.Packed) : null;
        // The program's own host wins over an address from the command line.
        if ((host?.Address ?? launch.Content) is { } server) ContentAddress.UseServer(server, forAll: true);
        LogFile.Start();
        if (launch.Clicked is { } reminder) Log.Message($"The player has pressed reminder {reminder}");
        CrashReports.Start();
        // The service opens on another thread while the window does.
        Task<HouseService>? service = Task.Run(OpenService);
        var headStart = HeadStart.Begin(isDrawn: pilot is null);
        using var window = new DesktopWindow("Halvane", launch.Width, launch.Height);
        using var sound = pilot is null ? new SoundDevice() : null;
        if (pilot is null) Reminders.Current = new DesktopReminders(UserData.Folder, launch.Clicked);
        using var renderer = new FrameRenderer();
        Host.Renderer = renderer;
        Machine.Current = new DesktopMachine();
        // The first call takes the service that was begun above and leaves null behind, so a later
        // call opens a new one instead of sharing the first.
        GameSparksHostObject.OpenService = (_, _) =>
            Interlocked.Exchange(ref service, null) is { } opened ? opened.GetAwaiter().GetResult() : OpenService();
        FTUEComponent.HasLessons = launch.Lessons;
        // whoever needs them hears of their failures
        foreach (var begun in (Task[])[service, headStart]) Task.WaitAny(begun);
        // WaitAny returns without throwing even if a task has failed. A failure of the service
        // therefore surfaces at GetResult, when the game asks for it.
        new SceneObject("Bootstrap").Add<Bootstrap>();
        if (launch.Link is { } link) FacebookComponent.OnDeferredDeepLinkRetrieved(link);
        if (pilot is null) window.Run();
        else pilot.Play(window);
        ZarnCore.Main.Deinit();
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        Host.Reset();
        EventBook.End();
        CrashReports.Stop();
        LogFile.End();

        HouseService OpenService() => new(UserData.Folder, launch.Seed, launch.Hold);
    }
}
