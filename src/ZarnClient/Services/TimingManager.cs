/*
 * Keeps stopwatches in a dictionary by name, so that distant places in the code can time the same
 * thing. A name has to be created first. With an unknown one, Start and Reset do nothing, Stop and
 * ElapsedTime give zero, and DestroyEvent logs an error.
 */
using System.Diagnostics;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Stopwatches by name, which can be started and stopped at different places in the code.</summary>
[Offered]
public sealed class TimingManager : IGameComponent
{
    readonly Dictionary<string, Stopwatch> timingEvents = [];

    /// <summary>
    /// Null before Create and after Destroy, in spite of its type.
    /// </summary>
    public static TimingManager Instance { get; private set; } = null!;

    public void Create() => Instance = this;
    public void Destroy() => Instance = null!;

    /// <summary>Makes a stopwatch of this name, or resets it.</summary>
    public void CreateEvent(string name) => timingEvents[name] = new();

    public void CreateEventAndStart(string name) => timingEvents[name] = Stopwatch.StartNew();

    /// <summary>
    /// Time adds up: starting again after Stop goes on from the earlier value, until Reset or a new
    /// creation sets it to zero.
    /// </summary>
    public void Start(string name) => timingEvents.GetValueOrDefault(name)?.Start();

    public TimeSpan Stop(string name)
    {
        timingEvents.GetValueOrDefault(name)?.Stop();
        return ElapsedTime(name);
    }

    public TimeSpan ElapsedTime(string name) => timingEvents.GetValueOrDefault(name)?.Elapsed ?? default;
    public void Reset(string name) => timingEvents.GetValueOrDefault(name)?.Reset();
    public bool IsRunning(string name) => timingEvents.GetValueOrDefault(name)?.IsRunning ?? false;
    public bool ContainsEvent(string name) => timingEvents.ContainsKey(name);

    public void DestroyEvent(string name)
    {
        if (!timingEvents.Remove(name)) Log.Error($"Trying to destroy an event ({name}) that does not exist!");
    }
}
