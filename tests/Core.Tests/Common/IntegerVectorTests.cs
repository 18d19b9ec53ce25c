/*
 * Pins down exact results of Int3 and Int2, where halves round to the even neighbour, so 2.5 gives
 * 2 and 3.5 gives 4.
 */
using System.Numerics;
using XnaGeometry;

namespace Core.Tests.Common;

public class IntegerVectorTests
{
    [Fact]
    public void BattleCoordinatesRoundWrapAndReadAlikeEverywhere()
    {
        Assert.Equal("( 1, -2, 300)", new Int3(1, -2, 300).ToString());
        Assert.Equal("(3, -4)", new Int2(3, -4).ToString());
        Assert.Equal(new(2, 4, -2), (Int3)new Vector3(2.5f, 3.5f, -2.5f));
        Assert.Equal(new(0, 0, 2), (Int3)new Vector3(0.49999f, -0.5f, 1.5f));
        Assert.Equal(new(2, 4, 0), new Int3(5, 7, 0) * 0.5f);
        // Components wrap at 16 bits: 40000 - 65536 = -25536.
        Assert.Equal(new(-32768, -25536, 0), new Int3(32767, 40000, 0) + new Int3(1, 0, 0));
        // Five quarter turns equal one.
        Assert.Equal(new(2, -1), Int2.Rotate(new(1, 2), 5));
    }
}
