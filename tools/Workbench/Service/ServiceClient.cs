/*
 * Runs the client's backend code against a HouseService in the same process, without a game loop.
 * The constructor sets up the shared singletons and puts the service in place of a connection; Ask
 * then sends one request and drives frames by hand until it is answered. After each answer the
 * client's profile must equal that of the service, or Ask throws. SignIn has to come first, since
 * the comparison needs both profiles.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;
using HouseServer;
using TolmCommon.Core;
using ZarnClient.Backend;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace Workbench.Service;

/// <summary>A client without a game: it signs in, sends requests, and compares its profile with that of the service.</summary>
sealed class ServiceClient : IDisposable
{
    /// <summary>
    /// Bounds both waits, so that a missing answer ends in an exception and not in an endless loop.
    /// </summary>
    const int MostFrames = 100;

    /// <summary>
    /// Created in this order and destroyed in the reverse one.
    /// </summary>
    static readonly Type[] Components =
    [
        typeof(PersistentDataStore),
        typeof(LocalPlayer),
        typeof(SeasonDataComponent),
        typeof(GameSparksZarnClient),
        typeof(BackendManager),
    ];

    readonly HouseService service;
    readonly Errors errors = new();
    /// <summary>
    /// Filled by Stopwatched and read by Timings. With an even count the median there is the upper
    /// of the middle two: of 1, 2, 3 and 9 ms it is 3.
    /// </summary>
    readonly List<(string Name, double Milliseconds)> timings = [];

    public ServiceClient(string folder, long seed)
    {
        UserData.UseFolder(folder);
        // The singleton outlives a client, so a second client in the same process finds it active
        // already.
        if (!EventManager.Instance.IsActive) EventManager.Instance.Init();
        ConfigIniDataFacade.Instance.OnLoadSet("");
        ZarnRulesDataKeysRegistry.Instance.Init();
        EventManager.Instance.SendEvent(new RulesDataSetsLoaded());
        service = new(Path.Combine(folder, "house"), seed);
        // Set before the components are created, so that it is in place by the time one of them
        // opens the service.
        GameSparksHostObject.OpenService = (_, _) => new Stopwatched(service, timings);
        foreach (var component in Components) GameComponentFactory.Instance.CreateComponent(component);
        BackendManager.Instance!.Connect(errors);
    }

    /// <summary>
    /// Static, as the client code keeps one local player for the process; two clients at once would
    /// share it.
    /// </summary>
    public static PlayerProfile Profile => LocalPlayer.LocalProfile;

    public House House => service.House;
    public int Answered { get; private set; }

    /// <summary>The median and the longest time for each kind of request.</summary>
    public IEnumerable<string> Timings =>
        from timing in timings
        group timing.Milliseconds by timing.Name into kind
        let sorted = kind.Order().ToList()
        orderby sorted[sorted.Count / 2] descending
        select $"{sorted[sorted.Count / 2],6:0.00} ms, at most {sorted[^1],6:0.00} ms: {kind.Key} ({sorted.Count})";

    /// <summary>Called with the name of each request, before it is sent and after its answer.</summary>
    public Action<string, bool>? Heard { get; set; }

    IBackendCommunicator Backend => BackendManager.Instance!.Communicator!;

    public void SignIn()
    {
        // Drops the profile of an earlier session, so that it can't pass for the one that this
        // sign-in brings.
        LocalPlayer.Instance!.Profile = null;
        Ask("SignIn", backend =>
            backend.DeviceAuthenticate(Device(), []));
    }

    public static JsonObject Device() => new() { ["deviceId"] = "workbench", ["utcOffset"] = 0, ["lcid"] = "en-us" };

    /// <summary>Lets the service tell what has happened meanwhile, such as a raid. It waits until the client is quiet.</summary>
    public void Rest()
    {
        // Runs at least two moments, even if nothing differs yet, because news may still be on its
        // way. After that it goes on only while the profiles differ, up to 100 moments or 300
        // seconds of the clock. It doesn't throw if they still differ then; Ask checks that.
        for (var moment = 0; moment < 2 || moment < MostFrames && Differences().Any(); moment++)
        {
            Clock.MoveOn(TimeSpan.FromSeconds(3));
            GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.Update, 1 / 30f);
        }
    }

    public T Ask<T>(string name, Func<IBackendCommunicator, Task<T>> operation)
    {
        Heard?.Invoke(name, false);
        var asked = operation(Backend);
        // A finished task isn't enough, as other requests may still be pending. The clock stands
        // still here; only frames pass.
        for (var frame = 0; !asked.IsCompleted || Backend.RequestsPending; frame++)
        {
            if (frame == MostFrames) throw new InvalidOperationException($"{name} was never answered");
            GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.Update, 1 / 30f);
        }
        Answered++;
        // The first error is kept for good, so once there is one, each later request fails here
        // too.
        if (errors.Unexplained is { } error) throw new InvalidOperationException($"{name} ended in {error.Code}: {error.Message}");
        // a raid that comes in the same moment is told only now
        if (Differences().Any()) Rest();
        if (Differences().ToList() is { Count: > 0 } differences)
            throw new InvalidOperationException($"After {name} the client is out of step:\n{string.Join('\n', differences)}");
        // Told only after the profiles agree, so whoever listens can rely on the profile at this
        // point.
        Heard?.Invoke(name, true);
        // The task is complete by now, so this doesn't block. If it failed, its own exception
        // comes out here, not wrapped in an AggregateException.
        return asked.GetAwaiter().GetResult();
    }

    IEnumerable<string> Differences() => ProfileComparison.Differences(House.Profile!, Profile);

    public void Dispose()
    {
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        foreach (var component in Components.Reverse()) GameComponentFactory.Instance.DestroyComponent(component);
    }

    /// <summary>Measures only the service, which works while a frame passes, and not what the client does with the answer.</summary>
    sealed class Stopwatched(HouseService service, List<(string, double)> timings) : IGameService
    {
        /// <summary>
        /// Set anew at each Update, so an answer given during an update is timed from the start of
        /// that frame and not from its Send.
        /// </summary>
        long begun;

        public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer) => service.Send(request, answer =>
        {
            // Noted before the answer is passed on, which keeps the client's handling of it out of
            // the time.
            timings.Add((request.Name, Stopwatch.GetElapsedTime(begun).TotalMilliseconds));
            onAnswer(answer);
        });

        public void Update(IServiceListener listener)
        {
            begun = Stopwatch.GetTimestamp();
            service.Update(listener);
        }

        public void Dispose() => service.Dispose();
    }

    /// <summary>
    /// Shows nothing and keeps the first error that reaches the general handler, for Ask to throw.
    /// Later ones are dropped, as they may only follow from the first.
    /// </summary>
    sealed class Errors : IDefaultErrorHandler
    {
        public ErrorContainer? Unexplained { get; private set; }

        public bool TryShowError(ErrorCode code, IReadOnlyDictionary<ErrorCode, string>? errorMap, Action? onButton, string buttonKey) =>
            false;

        public void GenericHandleError(ErrorContainer error) => Unexplained ??= error;
        public void Enable() { }
    }
}
