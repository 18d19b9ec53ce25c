/*
 * Checks the kingdom map's geometry: hexes to world positions and back, taps near a shore, and the
 * smoothing of a way.
 */
using System.Numerics;
using ZarnClient.Kingdoms;
using Int2 = XnaGeometry.Int2;

namespace Client.Tests.Kingdom;

public class HexPlacesTests
{
    [Fact]
    public void EveryPointOfAHexBelongsToItRightUpToItsSlantedEdges()
    {
        for (var x = 0; x < 120; x++)
            for (var y = 0; y < 120; y++)
            {
                var hex = new Int2(x, y);
                var middle = KingdomMapHelper.GetHexWorldPos(hex);
                // Corners are drawn in to 98 percent, just inside the slanted edges where a
                // rectangular grid would pick a neighbour. The added height of 9 must not matter.
                foreach (var corner in KingdomMapHelper.HexPoint)
                    Assert.Equal(hex, KingdomMapHelper.GetHexPosFromWorldPos(middle + corner * 0.98f + Vector3.UnitY * 9));
            }
        Assert.Equal(new Vector3(5, 0, 1.7320508f), KingdomMapHelper.GetHexWorldPos(new(1, 0)));
        Assert.Equal(new Vector3(2, 0, -3.4641016f), KingdomMapHelper.GetHexWorldPos(new(0, 1)));
    }

    [Theory]
    [InlineData(0.5f, 0)]
    [InlineData(1.5f, 1)]
    public void ATapOnABeachMeansItsLandAndOneFartherOutTheWater(float outFromTheEdge, int row)
    {
        // Rows grow toward negative z, so both taps lie beyond the land's edge in row 1. At 0.5
        // the land still wins; at 1.5 the water does.
        var land = new Int2(4, 0);
        var tap = KingdomMapHelper.GetHexWorldPos(land) + new Vector3(0, 0, -KingdomMapHelper.HexHeight / 2 - outFromTheEdge);
        Assert.Equal(new Int2(4, row), KingdomMapHelper.GetTappedHex(tap, hex => hex != land));
    }

    [Fact]
    public void AWayThroughThreePointsIsBentInTheMiddle()
    {
        var way = KingdomMapHelper.MakeSmoothCurve([new(0, 4, 0), new(10, 16, 0), new(20, 4, 0)], 3);
        Assert.Equal((9, new(0, 4, 0), new(20, 4, 0)), (way.Length, way[0], way[^1]));
        // Halfway, a quarter of each end and half the middle point give 1 + 8 + 1 = 10.
        Assert.Equal(new(10, 10, 0), way[4]);
    }
}
