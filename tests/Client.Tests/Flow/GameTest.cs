using Engine;
using HouseServer;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient;
using ZarnCore;
using ZarnCore.Backend;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

/// <summary>Runs the whole game without a window, with an empty data folder and its own game service.</summary>
public abstract class GameTest : CoreTest
{
    /// <summary>The name of the new player's fortress.</summary>
    protected virtual string? FirstHold => null;

    /// <summary>Whether the tutorial lessons are shown.</summary>
    protected virtual bool HasLessons => false;

    protected static bool IsIn<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(TMode)) == true;

    /// <summary>The things that are shown in the hold.</summary>
    protected static IEnumerable<StationaryObject> Stationaries =>
        Enumerable.Range(0, 2000).Select(id => ZarnClient.Accessors.CombatRenderer!.GetSpawnedObject(id)).OfType<StationaryObject>();

    /// <summary>The first component of that kind in the scene.</summary>
    protected static T? Find<T>() where T : class =>
        Scene.Roots.Select(root => root.GetBelow<T>()).FirstOrDefault(found => found is not null);

    protected override void Start()
    {
        Screen.Resize(1920, 1080);
        GameSparksHostObject.OpenService = (_, _) => Service(new HouseService(DataFolder, worldSeed: 1, FirstHold));
        FTUEComponent.HasLessons = HasLessons;
        new SceneObject("Bootstrap").Add<Bootstrap>();
    }

    protected virtual IGameService Service(IGameService house) => house;

    protected override void End()
    {
        Main.Deinit();
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        Host.Reset();
        EventBook.End();
    }

    protected void GoFromPlanningToTheFight()
    {
        PlayUntil(IsIn<Modes.GameModeAttackPlanningState>, "The planning");
        GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeLoadCombatAssetsState));
        PlayUntil(IsIn<Modes.GameModeMulliganState>, "The first hand");
        CombatEntryExitComponent.EnterAttackModeIntro();
    }

    /// <summary>Runs frames until the condition is true.</summary>
    protected void PlayUntil(Func<bool> reached, string what, int seconds = 10)
    {
        for (var frame = 0; frame < seconds * 30; frame++)
        {
            if (reached()) return;
            Clock.MoveOn(TimeSpan.FromSeconds(1 / 30f));
            Host.Frame(1 / 30f);
        }
        Assert.Fail($"{what} was not reached. {string.Join('\n', Complaints)}\n{BreadcrumbStore.Instance.TakeLast(20)}");
    }
}
