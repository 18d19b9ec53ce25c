/*
 * Gives a character places to go to within one turn and compares the path he makes of them,
 * written as text. The speed gear is set before the first move, since the speeds on the path
 * depend on it.
 */
using System.Globalization;
using Engine;
using ZarnClient;

namespace Client.Tests.Battle;

public class CharacterWayTests : CoreTest
{
    const int Turn = 7;

    /// <summary>
    /// On the stairs a straight piece of 4 goes at 16, while a diagonal of 4 and 4 is longer by the
    /// root of 2 and goes at 22.6, so both take a quarter of a second.
    /// </summary>
    [Theory]
    [InlineData("a step takes as long as the gear says", 3, new[] { "4 0 0" }, "0 0 0 at 12, 4 0 0")]
    [InlineData("the fastest make all steps of a turn within it", 5, new[] { "4 0 0", "8 0 0" }, "0 0 0 at 16, 4 0 0 at 16, 8 0 0")]
    [InlineData("the same place again adds nothing", 3, new[] { "4 0 0", "4 0 0" }, "0 0 0 at 12, 4 0 0")]
    [InlineData("stairs lead into the depth and out of it a floor on", 3, new[] { "20 8 0" },
        "0 0 0 at 16, 0 0 4 at 22.6, 0 4 8, 20 4 8 at 22.6, 20 8 4 at 16, 20 8 0")]
    public void AWayIsMadeOfTimedPieces(string _, int gear, string[] places, string expected)
    {
        var character = new Character();
        character.RenderObject.Init(new SceneObject("stage").Transform);
        character.Stats.SpeedGear = (ZarnCore.SpeedGear)gear;
        foreach (var place in places)
        {
            var at = place.Split(' ').Select(int.Parse).ToArray();
            character.MoveToPosition(new(at[0], at[1], at[2]), MovementOptions.None, Turn);
        }
        // A node without speed is written without "at", as the last place of a way is.
        Assert.Equal(
            expected,
            string.Join(
                ", ",
                character.Path.Select(node =>
                    string.Create(
                        CultureInfo.InvariantCulture,
                        $"{node.Position.X} {node.Position.Y} {node.Position.Z}{(node.Speed > 0 ? $" at {node.Speed:0.#}" : "")}"))));
    }
}
