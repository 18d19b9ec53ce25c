using Engine;
using TolmCommon.Core;
using ZarnClient;

namespace TolmCommon.Client;

/// <summary>Measures how fast some modes of the game are drawn, and tells it when the session ends.</summary>
public sealed class DeviceStats : IGameComponent
{
    /// <summary>The first seconds of a mode are spent loading.</summary>
    const float SecondsToSettle = 5;

    const float SecondsOfAMeasure = 0.25f;

    sealed class Record
    {
        public float Lowest = float.MaxValue, Highest = float.MinValue;
        public float Average;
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
        if (!records.TryGetValue(mode, out current)) records[mode] = current = new();
        (frames, framesSinceStart, seconds, secondsSinceStart, settling) = (0, 0, 0, 0, SecondsToSettle);
    }

    public void EndRecord() => current = null;

    public void DumpData()
    {
        foreach (var (mode, record) in records)
            TelemetrySendFrameRate.SendMessage(mode, record.Lowest, record.Highest, record.Average);
        records.Clear();
    }

    void OnUpdate()
    {
        if (current is not { } record) return;
        var passed = GameTime.RealDelta;
        (framesSinceStart, secondsSinceStart, settling) = (framesSinceStart + 1, secondsSinceStart + passed, settling - passed);
        (frames, seconds) = (frames + 1, seconds + passed);
        if (seconds < SecondsOfAMeasure) return;
        var rate = frames / seconds;
        (frames, seconds) = (0, 0);
        if (settling > 0) return;
        (record.Lowest, record.Highest) = (Math.Min(record.Lowest, rate), Math.Max(record.Highest, rate));
        record.Average = framesSinceStart / secondsSinceStart;
    }
}
