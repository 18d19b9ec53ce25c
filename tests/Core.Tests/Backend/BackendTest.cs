/*
 * Sets up the backend client against a service played by the test. Requests sent through Backend
 * land in Service.Received, and Update answers them from Answers, while errors the client cannot
 * explain gather in Errors. Start creates the components, connects them and only then reads
 * Backend; End takes them down in reverse.
 */
using System.Text.Json;
using TolmCommon.Core;
using ZarnClient.Backend;
using ZarnCore;
using ZarnCore.Backend;

namespace Core.Tests.Backend;

/// <summary>A client whose service answers what the test sets.</summary>
public abstract class BackendTest : global::Tests.CoreTest
{
    protected sealed class Service : IGameService
    {
        public List<(ServiceRequest Request, Action<ServiceAnswer> Answer)> Received { get; } = [];
        public List<(string ExtCode, string Data)> Messages { get; } = [];

        /// <summary>The answer to each request, sent in the next frame; null for no answer.</summary>
        public Func<ServiceRequest, string?> Answers { get; set; } = _ => """{"scriptData":{}}""";

        public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer) => Received.Add((request, onAnswer));

        public void Update(IServiceListener listener)
        {
            foreach (var (extCode, data) in Messages) listener.OnScriptMessage(extCode, JsonElement.Parse(data));
            Messages.Clear();
            // At most one request is answered per call, in the order sent. A null answer leaves it
            // first in line, to be tried again next time, so later ones wait too. The count goes
            // up before the callback runs, which may therefore send another request.
            if (Received.Count > answered && Answers(Received[answered].Request) is { } text) Received[answered++].Answer(new(text));
        }

        public void Dispose() { }

        int answered;
    }

    protected static void PassTime(TimeSpan time) => Clock.MoveOn(time);

    /// <summary>
    /// Calls hear once the task is done, at once if it already is. The caller cannot wait for it or
    /// catch its errors, as nothing is returned.
    /// </summary>
    protected static async void Hear<T>(Task<T> asked, Action<T> hear) => hear(await asked);

    protected sealed class ErrorHandler : IDefaultErrorHandler
    {
        public List<ErrorContainer> Unexplained { get; } = [];

        /// <summary>
        /// Shows nothing: an error counts as handled if the map has its code. Without a map the
        /// answer is false.
        /// </summary>
        public bool TryShowError(ErrorCode code, IReadOnlyDictionary<ErrorCode, string>? errorMap, Action? onButton, string buttonKey) =>
            errorMap?.ContainsKey(code) == true;

        public void GenericHandleError(ErrorContainer error) => Unexplained.Add(error);
        public void Enable() { }
    }

    protected Service TheService { get; } = new();
    /// <summary>
    /// A derived test can override this to connect through another service.
    /// </summary>
    protected virtual IGameService Open() => TheService;
    protected ErrorHandler Errors { get; } = new();
    protected IBackendCommunicator Backend { get; private set; } = null!;

    protected override void Start()
    {
        base.Start();
        var components = GameComponentFactory.Instance;
        components.CreateComponent<PersistentDataStore>();
        components.CreateComponent<LocalPlayer>();
        components.CreateComponent<GameSparksZarnClient>();
        components.CreateComponent<BackendManager>();
        // Must be set before Connect, so that the client opens the test's service.
        GameSparksHostObject.OpenService = (_, _) => Open();
        ConfigIniDataFacade.Instance.OnLoadSet("");
        BackendManager.Instance!.Connect(Errors);
        Backend = BackendManager.Instance.Communicator!;
    }

    protected override void End()
    {
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        var components = GameComponentFactory.Instance;
        components.DestroyComponent<BackendManager>();
        components.DestroyComponent<GameSparksZarnClient>();
        components.DestroyComponent<LocalPlayer>();
        components.DestroyComponent<PersistentDataStore>();
        base.End();
    }
}
