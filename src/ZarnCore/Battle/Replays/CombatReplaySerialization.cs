using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using XnaGeometry;
using ZarnCore.FlatBuffersAutoGen;

namespace ZarnCore;

/// <summary>
/// Records the players' inputs of a battle, and repeats them turn by turn in a replay. Together with the seed and the fortress's layout
/// they lead to the same result.
/// </summary>
public static class CombatReplaySerialization
{
    public const int HeaderSize = 256;

    static readonly PerWorld<Recording> Running = new(static () => new());

    /// <summary>The last turn of the recorded battle.</summary>
    public static int LastTick { get => Running.Value.LastTick; set => Running.Value.LastTick = value; }

    public static uint DebugFlags => Accessors.CombatSim is not null ? 0 : Running.Value.DebugFlags;

    /// <summary>The first turn of a replay that differs from the recording, or null.</summary>
    public static int? FirstDifferentTick => Running.Value.FirstDifferentTick;

    static SortedDictionary<int, List<CombatExternalAction>> Inputs => Running.Value.Inputs;
    static Dictionary<int, byte[]> Checksums => Running.Value.Checksums;

    public static void Clear()
    {
        Inputs.Clear();
        Checksums.Clear();
        Running.Value.FirstDifferentTick = null;
    }

    public static void AddExternalAction(CombatExternalAction action, int tick)
    {
        if (!Inputs.TryGetValue(tick, out var actions)) Inputs[tick] = actions = [];
        actions.Add(action.Copy());
    }

    public static IReadOnlyList<CombatExternalAction>? GetActionsForSimTick(int tick) => Inputs.GetValueOrDefault(tick);
    public static byte[]? GetCheckSumForSimTick(int tick) => Checksums.GetValueOrDefault(tick);

    public static byte[] GetEndOfTickCheckSum() => SHA1.HashData(Encoding.ASCII.GetBytes(Accessors.CombatSim!.CombatState.ToString()));
    public static void AddEndOfTickCheckSum(int tick) => Checksums.Add(tick, GetEndOfTickCheckSum());

    /// <summary>
    /// Repeats the inputs of this turn. A surrender is repeated in the last turn, or after it if nobody knows how the battle ended.
    /// </summary>
    public static void PlayTick(CombatSim sim)
    {
        if (GetActionsForSimTick(sim.Turn) is { } actions) sim.ExternalActions.Add(actions);
        var gaveUp = ReplayManagerComponent.Instance is { CompleteCondition: CombatCompleteCondition.Surrender };
        if (sim.Turn == LastTick && gaveUp || sim.Turn > LastTick) SurrenderRaid.SendMessage(false);
    }

    public static void CompareCheckSum(int tick)
    {
        if (FirstDifferentTick is not null
            || GetCheckSumForSimTick(tick) is not { } recorded
            || recorded.SequenceEqual(GetEndOfTickCheckSum()))
        {
            return;
        }
        Running.Value.FirstDifferentTick = tick;
        Log.Error($"The replayed battle differs from the recorded one since turn {tick}");
    }

    /// <summary>Returns the recording as a buffer and clears it.</summary>
    public static byte[] Serialize()
    {
        var buffer = FlatRecord.Write(new CombatReplay
        {
            LastSimTick = LastTick,
            DebugFlags = DebugFlags,
            Replay = [.. Inputs.Select(tick => new SimTickActions
            {
                SimTick = tick.Key,
                Checksum = (sbyte[])(Array)Checksums[tick.Key],
                CombatAction = [.. tick.Value.Select(Stored)],
            })],
        });
        Clear();
        return buffer!;
    }

    /// <exception cref="RecordException">The buffer is incomplete or damaged.</exception>
    public static void Deserialize(byte[] bytes, int start)
    {
        var stored = FlatRecord.Read<CombatReplay>(bytes, start);
        Clear();
        LastTick = stored.LastSimTick;
        Running.Value.DebugFlags = stored.DebugFlags;
        foreach (var tick in stored.Replay)
        {
            Checksums.TryAdd(tick.SimTick, (byte[])(Array)tick.Checksum);
            if (!Inputs.TryGetValue(tick.SimTick, out var actions)) Inputs[tick.SimTick] = actions = [];
            actions.AddRange(tick.CombatAction.Select(Restored));
        }
    }

    /// <summary>Combines recording and layout into one buffer, as battles are stored and sent.</summary>
    public static byte[] Wrap(byte[] recording, string layout)
    {
        var blob = new byte[HeaderSize + recording.Length + Encoding.UTF8.GetByteCount(layout)];
        BinaryPrimitives.WriteInt32LittleEndian(blob, recording.Length);
        recording.CopyTo(blob, HeaderSize);
        Encoding.UTF8.GetBytes(layout, blob.AsSpan(HeaderSize + recording.Length));
        return blob;
    }

    /// <summary>Reads the recording and returns the position where the layout begins.</summary>
    /// <exception cref="RecordException">The buffer is incomplete or damaged.</exception>
    public static int Unwrap(byte[] blob)
    {
        var length = blob.Length < HeaderSize ? -1 : BinaryPrimitives.ReadInt32LittleEndian(blob);
        if (length < 0 || length > blob.Length - HeaderSize) throw new RecordException("the recording is incomplete");
        Deserialize(blob[..(HeaderSize + length)], HeaderSize);
        return HeaderSize + length;
    }

    static CombatSimAction Stored(CombatExternalAction action) => new()
    {
        ActionType = action.Type,
        Position = new() { Posx = action.Position.x, Posy = action.Position.y, Posz = action.Position.z },
        UserData0 = action.UserData0,
        UserData1 = action.UserData1,
        UserData2 = action.UserData2,
        UserData3 = action.UserData3,
    };

    static CombatExternalAction Restored(CombatSimAction stored) => new()
    {
        Type = stored.ActionType,
        Position = stored.Position is { } at ? new(at.Posx, at.Posy, at.Posz) : Int3.zero,
        UserData0 = stored.UserData0,
        UserData1 = stored.UserData1,
        UserData2 = stored.UserData2,
        UserData3 = stored.UserData3,
    };

    /// <summary>The battle that is being recorded or repeated.</summary>
    sealed class Recording
    {
        public readonly SortedDictionary<int, List<CombatExternalAction>> Inputs = [];
        public readonly Dictionary<int, byte[]> Checksums = [];
        public int LastTick;
        public int? FirstDifferentTick;
        public uint DebugFlags;
    }
}
