/*
 * Checks that the player's own row is shown apart exactly while the list doesn't show it, and that
 * switching it doesn't move the list. The board is taken out of a copy of its screen and put on
 * the canvas alone.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Client.Tests.Widgets;

/// <summary>Fifty ranks, of which the player has the 38th.</summary>
public class LeaderboardTests : WidgetTest
{
    [Fact]
    public void TheListStaysWhereItIsScrolledToAndThePlayersRowIsSeenOnce()
    {
        var ranks = Enumerable.Range(1, 50).Select(rank => $"{rank}").ToArray();
        var board = Templates.Copy(Templates.Find("SeasonsScreen")!).GetAllBelow<LeaderboardController>(inactiveToo: true).Single();
        Canvas.Add(board.SceneObject.Sized(1000, 700).Centered());
        Pass(0.1f);
        board.Show(ranks, ranks[37], false, (one, other) => one == other, (_, _, _) => { });
        var list = board.SceneObject.GetAllBelow<FluidDynamicScrollRect>().Single();
        // Position 1 is the top and 0 the bottom; rank 38 is in the window at 0.2 and 0.25.
        foreach (var (position, isInList) in ((float, bool)[])[(1, false), (0.2f, true), (0.6f, false), (0.25f, true), (0, false)])
        {
            list.VerticalNormalizedPosition = position;
            Pass(0.1f);
            // Checked step by step, so a row that flickers or a list that creeps is caught too.
            for (var frame = 0; frame < 6; frame++)
            {
                Pass(0.02f);
                Assert.Equal(!isInList, board.ownRow.SceneObject.ActiveSelf);
                Assert.Equal(position, list.VerticalNormalizedPosition, 0.01f);
            }
        }
    }
}
