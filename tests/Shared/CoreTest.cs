using System.Reflection;
using TolmCommon.Core;

namespace Tests;

/// <summary>
/// Starts the core before each test, with a data folder of its own, and ends it afterwards. A test fails when the program leaves components
/// or listeners behind, or logs an error that the test doesn't expect. What the test itself leaves behind is removed automatically.
/// </summary>
public abstract class CoreTest : IDisposable
{
    static readonly Lazy<FieldInfo[]> StaticEvents = new(() =>
    [
        .. from type in ProgramTypes.All
           where type.BaseType is { IsGenericType: true } parent && parent.Name.StartsWith("StaticBaseEvent`", StringComparison.Ordinal)
           select type.BaseType!.GetField("callbacks", BindingFlags.Static | BindingFlags.NonPublic)!,
    ]);

    /// <summary>A Wednesday. Random results and the calendar depend on the time, so only tests move it.</summary>
    static readonly DateTime Noon = new(2027, 3, 3, 12, 0, 0, DateTimeKind.Utc);

    readonly List<string> complaints = [], errors = [], expected = [];

    protected CoreTest()
    {
        DataFolder = Directory.CreateTempSubdirectory("halvane-test-").FullName;
        UserData.UseFolder(DataFolder);
        Log.Written += Listen;
        Clock.StopAt(Noon);
        Luck.Seed(0);
        GameThread.Begin();
        Start();
    }

    protected string DataFolder { get; }

    /// <summary>The warnings and errors logged so far.</summary>
    protected IReadOnlyList<string> Complaints => complaints;

    /// <summary>The test fails unless an error with this text is logged.</summary>
    protected void ExpectError(string text) => expected.Add(text);

    protected virtual void Start() => EventManager.Instance.Init();

    protected virtual void End()
    {
        foreach (var type in ProgramTypes.All.Where(GameComponentFactory.Instance.HasComponent)) Log.Warning($"{type} still exists");
        GameComponentFactory.Instance.DeInit();
        GameLoopEventInvoker.Instance.Deinit();
        EventManager.Instance.Deinit();
    }

    /// <summary>Runs frames.</summary>
    protected static void Frames(int count = 1, float seconds = 1 / 30f)
    {
        for (var i = 0; i < count; i++)
        {
            Clock.MoveOn(TimeSpan.FromSeconds(seconds));
            GameThread.CatchUp();
            GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.Update, seconds);
            GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.LateStep, seconds);
        }
    }

    public void Dispose()
    {
        End();
        // a restart that the test has asked for would otherwise begin in the next one
        for (var stage = 0; stage < 2; stage++) AppResetStateController.Update(() => 0, released => released(), () => { });
        EmptyStaticEvents();
        Log.Written -= Listen;
        Directory.Delete(DataFolder, recursive: true);
        GC.SuppressFinalize(this);

        var tests = GetType().Assembly.GetName().Name!;
        Assert.DoesNotContain(complaints, line => line.Contains(" still ") && !line.StartsWith(tests, StringComparison.Ordinal));
        if (errors.Find(error => !expected.Any(error.Contains)) is { } unexpected) Assert.Fail($"An error was logged: {unexpected}");
        Assert.All(expected, text => Assert.Contains(errors, error => error.Contains(text)));
    }

    static void EmptyStaticEvents()
    {
        foreach (var list in StaticEvents.Value)
        {
            var ofWorld = list.GetValue(null)!;
            var value = ofWorld.GetType().GetProperty("Value")!;
            var listeners = (Delegate[])value.GetValue(ofWorld)!;
            if (listeners.Length == 0) continue;
            foreach (var left in listeners)
            {
                Log.Warning(
                    $"{left.Method.DeclaringType}.{left.Method.Name} still listens to {list.DeclaringType!.GenericTypeArguments[0].Name}");
            }
            value.SetValue(ofWorld, Array.CreateInstance(listeners.GetType().GetElementType()!, 0));
        }
    }

    void Listen(LogSeverity severity, string text, string stack)
    {
        if (severity != LogSeverity.Information) complaints.Add(text);
        if (severity is LogSeverity.Error or LogSeverity.Exception) errors.Add($"{text}\n{stack}");
    }
}
