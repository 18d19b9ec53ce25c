/*
 * Registers the rooms, reports each change in their number and renews the guards' lanes after a
 * navigation scan. FortressChecksum reduces the registered rooms to one number.
 */
using ZarnCore.FortressMap;

namespace ZarnCore;

public sealed class RoomPlacementRegister : BuildItemRegister<RoomPlacementRegister, IRoom, RoomInstantiationEvent>
{
    public override void Create()
    {
        base.Create();
        // The lanes end where the walkable nodes end, so they can be found only once a scan is
        // complete.
        AStarScanCompleteEvent.AddListener(this, InitPatrolData);
    }

    /// <summary>A number from 0 to 65534 that depends on the types and positions of all rooms, including stairs.</summary>
    public uint Checksum(uint seed)
    {
        var checksum = seed;
        foreach (var room in register)
        {
            var type = room.TypeId < 0 ? unchecked(-room.TypeId) : room.TypeId;
            var sum = unchecked(room.GridPos.x + room.GridPos.y + type);
            // One room of type 7 at (3, 2) with seed 0 gives 12. A negative total wraps to a large
            // ulong, which keeps the remainder from being negative.
            checksum = (uint)(unchecked((ulong)(sum + (long)checksum)) % 65535);
        }
        return checksum;
    }

    void InitPatrolData()
    {
        foreach (var room in register) room.InitPatrolData();
    }

    private protected override void CountChanged() => RoomPlacementCountChanged.SendMessage();
}

/// <summary>
/// Needs a loaded fortress, because Instance is null without one.
/// </summary>
public static class FortressChecksum
{
    public static uint Generate() => RoomPlacementRegister.Instance.Checksum(0) % 65535;
}
