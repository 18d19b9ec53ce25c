/*
 * Checks that the steps, distances, rings, moves and ids of the hex grid agree with one another,
 * mostly by going there and back or by counting hexes.
 */
using Core.Tests.Progression;
using XnaGeometry;
using ZarnCore;

namespace Core.Tests.Kingdom;

public class HexGridTests : ProgressionTest
{
    /// <summary>
    /// An even column, an odd one and a negative odd one, because the offset of a neighbour depends
    /// on the column it starts from.
    /// </summary>
    static readonly Int2[] Centres = [new(10, 10), new(11, 10), new(-3, 2)];

    [Fact]
    public void StepsDistancesAndRingsAgreeInEvenAndOddColumns()
    {
        foreach (var centre in Centres)
        {
            for (var direction = 0; direction < 6; direction++)
            {
                var next = centre + HexGrid.Offset(centre.x, direction);
                // The way back is the direction three further on, so 4 is undone by 1. Its offset
                // is taken for the new column, which may differ in parity.
                Assert.Equal(centre, next + HexGrid.Offset(next.x, (direction + 3) % 6));
            }
            var near = HexGrid.Within(centre, 3).ToList();
            Assert.Equal(37, near.Distinct().Count());
            var rings = near.CountBy(hex => HexGrid.Distance(centre, hex)).OrderBy(ring => ring.Key);
            Assert.Equal([1, 6, 12, 18], rings.Select(ring => ring.Value));
            Assert.Equal(HexGrid.Neighbours(centre).ToHashSet(), near.Where(hex => HexGrid.Distance(centre, hex) == 1).ToHashSet());
            // Compares the order too: moving the hexes must give them in the same sequence as
            // Within does around the target.
            foreach (var to in Centres)
                Assert.Equal(HexGrid.Within(to, 3), near.Select(hex => HexGrid.Moved(hex, centre, to)));
        }
        Assert.Equal(2, HexGrid.Distance(new(0, 0), new(2, 0)));
    }

    [Fact]
    public void EveryHexAndGroupIsFoundByItsId()
    {
        for (var id = 1; id <= HexGrid.Width * HexGrid.Height; id++) Assert.Equal(id, HexGrid.IdOf(HexGrid.HexOf(id)));
        Assert.Equal(6541, HexGrid.IdOf(new(60, 54)));
        Assert.Equal(46, HexGrid.GroupIdOf(HexGrid.GroupAt(new(60, 54))));
        Assert.Equal(new(5, 4), HexGrid.GroupOf(46));
    }
}
