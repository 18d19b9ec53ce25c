using Engine;
using Engine.Desktop;
using Engine.Desktop.Drawing;
using HouseServer;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient;
using ZarnCore.Backend;

namespace Halvane;

static class Program
{
    static int Main(string[] words)
    {
        var launch = Launch.From(words);
        if (launch.Mistake is { } mistake)
        {
            Console.Error.WriteLine(mistake);
            Console.Error.WriteLine(Launch.Usage);
            return 2;
        }
        if (launch.DataFolder is { } folder) UserData.UseFolder(folder);

        using var window = new DesktopWindow("Halvane", launch.Width, launch.Height);
        using var sound = new SoundDevice();
        using var renderer = new FrameRenderer();
        Host.Renderer = renderer;
        Machine.Current = new DesktopMachine();
        GameSparksHostObject.OpenService = (_, _) => new HouseService(UserData.Folder, launch.Seed, launch.Hold);
        FTUEComponent.HasLessons = launch.Lessons;
        new SceneObject("Bootstrap").Add<Bootstrap>();
        var pilot = launch.Pilot is { } path ? new Pilot.Pilot(path, window) : null;
        window.Run(pilot is null ? null : pilot.Act);
        ZarnCore.Main.Deinit();
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        Host.Reset();
        return pilot?.ExitCode ?? 0;
    }
}
