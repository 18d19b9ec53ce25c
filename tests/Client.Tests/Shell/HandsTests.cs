/*
 * Checks the ties that block the screen while work is under way: Tie returns a handle whose
 * disposal undoes that tie, and Free undoes those that are there. The block is read off the
 * topmost object in the middle of the screen, the waiting words off the ConnectivityWidget.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Client.Tests.Shell;

public class HandsTests : ShellTest
{
    static bool AreTied => Canvas.TopmostAt(Screen.Size / 2)?.Name == "TiedHands";

    bool IsTold => Shell.GetLayout<ConnectivityWidget>().activitySign.ActiveInHierarchy;
    string Told => Shell.GetLayout<ConnectivityWidget>().waitingText.Text;

    [Fact]
    public void WorkThatTakesLongIsToldWithItsNewestWords()
    {
        var first = Hands.Tie("A");
        Pass(6);
        var second = Hands.Tie("B");
        Assert.Equal((true, false), (AreTied, IsTold));
        // the second wait doesn't delay the first
        Pass(5);
        // Eleven seconds after the first tie the notice is up, although the second is just five
        // seconds old; six seconds were too few.
        Assert.Equal((true, "B"), (IsTold, Told));

        second.Dispose();
        Pass(0.1f);
        Assert.Equal((true, "A"), (IsTold, Told));
        first.Dispose();
        Pass(0.1f);
        Assert.Equal((false, false), (AreTied, IsTold));
    }

    [Fact]
    public void WhoeverHasTiedThemCantFreeThemTwice()
    {
        var (before, after) = (Hands.Tie(), Hands.Tie());
        Hands.Free();
        Assert.False(AreTied);

        after = Hands.Tie();
        // Free has already undone this tie, so disposing of it, even twice, must not loosen the
        // newer one.
        before.Dispose();
        before.Dispose();
        PressEscape();
        Assert.True(AreTied);
        after.Dispose();
        Assert.False(AreTied);
    }

    [Fact]
    public void EscapeClosesNothingWhileTheyAreTied()
    {
        var window = Menu.Open<InfoDialogue>();
        Pass(0.5f);
        using (Hands.Tie()) PressEscape();
        Assert.True(window.IsInShownState);
        PressEscape();
        Assert.True(window.IsInHiddenState);
    }
}
