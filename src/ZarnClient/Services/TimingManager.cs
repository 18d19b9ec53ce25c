using System.Diagnostics;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Stopwatches by name, which can be started and stopped at different places in the code.</summary>
public sealed class TimingManager : IGameComponent
{
    readonly Dictionary<string, Stopwatch> timingEvents = [];

    public static TimingManager Instance { get; private set; } = null!;

    public void Create() => Instance = this;
    public void Destroy() => Instance = null!;

    public void CreateEventAndStart(string name) => timingEvents[name] = Stopwatch.StartNew();

    public TimeSpan Stop(string name)
    {
        timingEvents.GetValueOrDefault(name)?.Stop();
        return ElapsedTime(name);
    }

    public TimeSpan ElapsedTime(string name) => timingEvents.GetValueOrDefault(name)?.Elapsed ?? default;
    public bool ContainsEvent(string name) => timingEvents.ContainsKey(name);
}
