/*
 * Checks on a tiny map how a stored byte becomes land and a thing on it, what counts as water, and
 * where a fortress may move.
 */
using ZarnCore;
using Int2 = XnaGeometry.Int2;

namespace Core.Tests.Kingdom;

public class LandTests
{
    /// <summary>Five hexes wide and five high; land 7 with the thing 12 in the middle, plain land 7 around it, water at the left.</summary>
    static readonly MapHexBinaryData Island = new(
        new()
        {
            HexConversion = [new() { NewValue = 1, OriginalValue = 7 }],
            PropConversion = [new() { NewValue = 3, OriginalValue = 12 }],
            MapDataValue =
            [
                0x00, 0x01, 0x01, 0x01, 0x21,
                0x00, 0x01, 0x01, 0x01, 0x01,
                0x00, 0x01, 0x31, 0x01, 0x01,
                0x00, 0x01, 0x01, 0x01, 0x01,
                0x00, 0x01, 0x01, 0x01, 0x01,
            ],
        },
        width: 5);

    [Fact]
    public void RowsAreStoredFromTheBottomAndCodesStandForValues()
    {
        // In 0x31 the low half, 1, is converted to land 7 and the high half, 3, to thing 12.
        Assert.Equal((7, 12), (Island.GetHexCoordValue(new(2, 2)), Island.GetPropCoordValue(new(2, 2))));
        // 0x21 ends the first row written, which is y = 4. Its thing code 2 has no conversion and
        // reads as 0.
        Assert.Equal((7, 0), (Island.GetHexCoordValue(new(4, 4)), Island.GetPropCoordValue(new(4, 4))));
        // The first hex is stored as water; the others lie beyond the four edges and count as
        // water too.
        Assert.All(new Int2[] { new(0, 2), new(-1, 2), new(5, 2), new(2, 5), new(2, -1) }, hex => Assert.True(Island.IsHexWater(hex)));
    }

    [Fact]
    public void AFortressMovesOnlyToLandWithLandAndRoomAroundIt()
    {
        Assert.True(Island.IsValidTileForFortressMove(new(2, 2), _ => false));
        // The function tells which hexes are taken; a single taken neighbour is enough to refuse
        // the place.
        Assert.False(Island.IsValidTileForFortressMove(new(2, 2), hex => hex == new Int2(3, 2)));
        Assert.False(Island.IsValidTileForFortressMove(new(1, 2), _ => false));
        Assert.False(Island.IsValidTileForFortressMove(new(3, 4), _ => false));
    }
}
