using Engine;
using TolmCommon.Core;
using ZarnClient;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Client.Tests.Flow;

/// <summary>The whole game without a window, from an empty data folder, on the line to a service that knows one player.</summary>
public abstract class GameTest : CoreTest
{
    protected sealed class Service : IGameService
    {
        readonly Queue<(ServiceRequest Request, Action<ServiceAnswer> Answer)> received = [];
        bool announced;

        public PlayerProfile Player { get; } = new()
        {
            PlayerId = "somebody",
            PlayerName = "Odda",
            Level = 1,
            Fortress = new() { RawData = File.ReadAllText(PackedContent.PathOf("holds/level1.json")) },
        };

        public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer) => received.Enqueue((request, onAnswer));

        public void Update(IServiceListener listener)
        {
            if (!announced) listener.OnAvailable(announced = true);
            if (!received.TryDequeue(out var next)) return;
            next.Answer(new(next.Request.Kind == ServiceRequest.EventKind
                ? """{"scriptData":{}}"""
                : $$$"""{"userId":"somebody","scriptData":{"playerProfile":{{{ModelJson.Write(Player)}}}}}"""));
        }

        public void Dispose() { }
    }

    protected static bool IsIn<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(TMode)) == true;

    protected override void Start()
    {
        GameSparksHostObject.OpenService = (_, _) => new Service();
        new SceneObject("Bootstrap").Add<Bootstrap>();
    }

    protected override void End()
    {
        Main.Deinit();
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        Host.Reset();
    }

    /// <summary>Lets frames pass until the game is there; a second of game time is enough for every step.</summary>
    protected void PlayUntil(Func<bool> reached, string what)
    {
        for (var frame = 0; frame < 300; frame++)
        {
            if (reached()) return;
            Host.Frame(1 / 30f);
        }
        Assert.Fail($"{what} was not reached. {string.Join('\n', Complaints)}\n{BreadcrumbStore.Instance.TakeLast(20)}");
    }
}
