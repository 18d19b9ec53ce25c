using System.Text;
using Workbench.Holds;
using XnaGeometry;
using ZarnClient;
using ZarnCore.FortressMap;
using Type = ZarnClient.FortressSkinRenderObject.Type;

namespace Client.Tests.Fortress;

/// <summary>On this site floor 7 is at ground level, and stairs are in columns 3, 6 and 9.</summary>
public class SkinTests : CoreTest
{
    const int Guardroom = 110, StairBell = 127, Oubliette = 126, Stairs = 130;

    [Theory]
    [InlineData(Guardroom, 4, 7, new int[] { }, "LeftBaseOpen RightBaseOpen LeftTop RightTop Roof Roof")] // on the ground, nothing around
    [InlineData(Guardroom, 4, 9, new int[] { }, "LeftMid RightMid LeftTop RightTop Roof Roof Overhang Overhang")] // in the air
    [InlineData(Guardroom, 4, 7, new[] { Guardroom, 4, 8 }, "LeftBaseOpen RightBaseOpen")] // under another room as wide
    [InlineData(Guardroom, 4, 7, new[] { Stairs, 6, 8 }, "LeftBaseOpen RightBaseOpen LeftTop Roof Roof")] // no tower before the stairs
    [InlineData(StairBell, 4, 7, new[] { StairBell, 5, 7 }, "LeftBaseOpen LeftTop Roof")] // beside a neighbour
    [InlineData(
        StairBell, 4, 8,
        new[] { StairBell, 5, 7 },
        "LeftMid RightBaseOpen LeftTop RightTop Roof Overhang")] // a door leads out over the neighbour's roof
    [InlineData(
        Oubliette, 4, 7, new int[] { }, "LeftBaseOpen RightBaseOpen LeftMid RightMid LeftTop RightTop Roof Roof")] // two floors high
    public void WallsAndRoofsCloseWhatIsOpen(int room, int x, int y, int[] other, string pieces)
    {
        using var site = new HoldSite(ownerLevel: 10);
        Assert.Null(HoldSite.Build(Encoding.UTF8.GetBytes(
            new FortressLayout { Grid = FortressJSONSerialization.DefaultGrid, Rooms = [], Items = [] }.ToString())));
        if (other is [var neighbour, var atX, var atY]) Room.CreateRoom(neighbour).SetGridPosition(new Int2(atX, atY), false);
        var wearer = Room.CreateRoom(room);
        wearer.SetGridPosition(new Int2(x, y), false);
        Assert.Equal(pieces.Split(' ').Select(Enum.Parse<Type>), SkinRules.PiecesOf(wearer).Select(piece => piece.Type));
    }
}
