using TolmCommon.Core.Records;

namespace ZarnCore.FlatBuffersAutoGen;

/// <summary>All inputs of a player in a battle, tick by tick, with a checksum for each tick to compare a replay with.</summary>
public sealed record CombatReplay
{
    [Slot(0)] public string FileName = "unused";
    [Slot(1)] public int LastSimTick;
    [Slot(2)] public SimTickActions[] Replay = [];
    [Slot(3)] public int MajorRevision;
    [Slot(4)] public int MinorRevision;
    [Slot(5)] public int ChangeList;
    [Slot(6)] public uint DebugFlags;
}

public sealed record SimTickActions
{
    [Slot(0)] public int SimTick;
    [Slot(1)] public sbyte[] Checksum = [];
    [Slot(2)] public CombatSimAction[] CombatAction = [];
}

/// <summary>One input; the meaning of its data depends on the type.</summary>
public sealed record CombatSimAction
{
    [Slot(0)] public CombatExternalActionType ActionType;
    [Slot(1)] public IntVector? Position;
    [Slot(2)] public int UserData0;
    [Slot(3)] public int UserData1;
    [Slot(4)] public int UserData2;
    [Slot(5)] public int[] UserData3 = [];
}

public sealed record IntVector
{
    [Slot(0)] public int Posx;
    [Slot(1)] public int Posy;
    [Slot(2)] public int Posz;
}
