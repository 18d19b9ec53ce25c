using Engine;
using HouseServer;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient;
using ZarnCore.Backend;

namespace Workbench;

/// <summary>The real game from its first frame on, with a new player and no lessons. All that he has goes with him.</summary>
sealed class NewGame : IDisposable
{
    readonly DirectoryInfo data = Directory.CreateTempSubdirectory("halvane-workbench");

    /// <param name="hold">The name of the player's first fortress.</param>
    /// <param name="through">May answer requests in place of the game service.</param>
    public NewGame(string? hold, Func<IGameService, IGameService>? through = null)
    {
        UserData.UseFolder(data.FullName);
        GameSparksHostObject.OpenService = (_, _) =>
        {
            var house = new HouseService(data.FullName, 1, hold);
            return through is null ? house : through(house);
        };
        FTUEComponent.HasLessons = false;
        new SceneObject("Bootstrap").Add<Bootstrap>();
    }

    public void Dispose()
    {
        ZarnCore.Main.Deinit();
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        Host.Reset();
        EventBook.End();
        data.Delete(recursive: true);
    }
}
