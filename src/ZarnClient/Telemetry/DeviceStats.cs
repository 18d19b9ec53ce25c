/*
 * Measures frame rate and memory for named modes of the game and sends the figures as telemetry
 * events. StartRecord picks the record for a mode, OnUpdate feeds it on each frame, and EndRecord
 * adds the memory figure and stops the measuring. DumpData sends one frame rate message for each
 * mode, with a memory message where there is a figure, and empties the records.
 */
using Engine;
using TolmCommon.Core;
using ZarnClient;

namespace TolmCommon.Client;

/// <summary>Measures how fast some modes of the game are drawn and what memory they take, and tells it when the session ends.</summary>
public sealed class DeviceStats : IGameComponent
{
    /// <summary>The first seconds of a mode are spent loading.</summary>
    const float SecondsToSettle = 5;

    /// <summary>
    /// A rate is taken over at least this long, so that a single slow frame does not become the
    /// lowest rate by itself.
    /// </summary>
    const float SecondsOfAMeasure = 0.25f;

    /// <summary>
    /// The extremes start at the opposite ends, so the first measure replaces them. MostMemory
    /// starts at 0, which DumpData reads as never measured.
    /// </summary>
    sealed class Record
    {
        public float Lowest = float.MaxValue, Highest = float.MinValue;
        public float Average;
        public float LeastMemory = float.MaxValue, MostMemory;
    }

    readonly Dictionary<string, Record> records = [];
    Record? current;
    int frames, framesSinceStart;
    float seconds, secondsSinceStart, settling;

    public static DeviceStats? Instance { get; private set; }

    public void Create()
    {
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
        Instance = this;
    }

    public void Destroy() => Instance = null;

    /// <summary>A mode that was measured before keeps its lowest and highest rate.</summary>
    public void StartRecord(string mode)
    {
        // A known mode goes on with its old record; a new one gets a fresh record, stored at once.
        // The counters below start over either way.
        if (!records.TryGetValue(mode, out current)) records[mode] = current = new();
        (frames, framesSinceStart, seconds, secondsSinceStart, settling) = (0, 0, 0, 0, SecondsToSettle);
    }

    public void EndRecord()
    {
        // A call with no mode running does nothing, so ending twice is harmless. Memory is read
        // only here, once for each run of a mode.
        if (current is not { } record) return;
        var memory = Machine.Current.MemoryInUse().Whole;
        (record.LeastMemory, record.MostMemory) = (Math.Min(record.LeastMemory, memory), Math.Max(record.MostMemory, memory));
        current = null;
    }

    public void DumpData()
    {
        foreach (var (mode, record) in records)
        {
            TelemetrySendFrameRate.SendMessage(mode, record.Lowest, record.Highest, record.Average);
            if (record.MostMemory > 0) TelemetrySendMemory.SendMessage(mode, record.LeastMemory, record.MostMemory);
        }
        // Emptied so that a second call does not send the same figures again.
        records.Clear();
    }

    void OnUpdate()
    {
        if (current is not { } record) return;
        var passed = GameTime.RealDelta;
        (framesSinceStart, secondsSinceStart, settling) = (framesSinceStart + 1, secondsSinceStart + passed, settling - passed);
        (frames, seconds) = (frames + 1, seconds + passed);
        if (seconds < SecondsOfAMeasure) return;
        // 15 frames in 0.25 seconds give a rate of 60. The counters are then reset, so each
        // measure stands alone.
        var rate = frames / seconds;
        (frames, seconds) = (0, 0);
        // Measures that end while the mode is settling are thrown away, but their frames and time
        // stay in the totals since the start.
        if (settling > 0) return;
        (record.Lowest, record.Highest) = (Math.Min(record.Lowest, rate), Math.Max(record.Highest, rate));
        // Taken over the whole time since StartRecord, settling included, and not as a mean of the
        // single rates. A new run of the mode replaces the average of the one before.
        record.Average = framesSinceStart / secondsSinceStart;
    }
}
