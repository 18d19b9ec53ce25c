/*
 * Checks that MapCardPlacementCache, made from an earlier hold, can lead a later one back to it
 * and tell which cards differ in number. Holds are written as "card@x,y", and the callbacks only
 * note each step as text.
 */
using ZarnClient.Kingdoms;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace Client.Tests.Kingdom;

public class PlacementUndoTests
{
    const int Quarry = 1, Lamp = 2;

    [Theory]
    [InlineData("1@2,0", "1@2,0", "")]
    [InlineData("1@2,0", "1@2,0 1@0,2 2@2,2", "remove 0,2|remove 2,2")]
    [InlineData("1@2,0", "", "add 1 2,0")]
    [InlineData("1@2,0", "1@0,2", "move 1 0,2>2,0")]
    [InlineData("1@2,0 2@0,2", "1@0,2", "move 1 0,2>2,0|add 2 0,2")]
    [InlineData("1@2,0 2@0,2", "2@2,0 1@0,2", "move 2 2,0>3,3|move 1 0,2>2,0|move 2 3,3>0,2")]
    public void UndoingLeadsEverythingBack(string before, string now, string expected)
    {
        List<string> done = [];
        var cache = new MapCardPlacementCache(Hold(before));
        cache.Restore(
            Hold(now), hex => hex == new Int2(3, 3), [new(2, 0), new(0, 2), new(3, 3)],
            (card, hex) => done.Add($"add {card} {Text(hex)}"),
            hex => done.Add($"remove {Text(hex)}"),
            (card, from, to) => done.Add($"move {card} {Text(from)}>{Text(to)}"));
        Assert.Equal(expected, string.Join('|', done));
        // The callbacks leave the hold untouched, so it equals the earlier one only if no step was
        // needed.
        Assert.Equal(done.Count == 0, cache.IsAsBefore(Hold(now)));
    }

    [Fact]
    public void OnlyWhatIsMoreOrLessThanBeforeCountsAsAChange()
    {
        var cache = new MapCardPlacementCache(Hold("1@2,0 1@0,2 2@2,2"));
        // Only numbers count, not places: card 1 falls from two to one, which gives true, and card
        // 2 rises from one to two, which gives false.
        Assert.Equal([(Quarry, true), (Lamp, false)], cache.Changes(Hold("1@3,3 2@2,0 2@2,2")));
    }

    static string Text(Int2 hex) => $"{hex.x},{hex.y}";

    static FortressInfo Hold(string placed) => new()
    {
        KingdomCardsPlaced =
        [
            .. from one in placed.Split(' ', StringSplitOptions.RemoveEmptyEntries)
               let words = one.Split('@', ',')
               select new KingdomCardsPlaced { CardId = int.Parse(words[0]), Hex = new(int.Parse(words[1]), int.Parse(words[2])) },
        ],
    };
}
