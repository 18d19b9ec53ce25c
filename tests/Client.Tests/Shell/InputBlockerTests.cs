/*
 * Checks the block on input that is counted by messages: an Inc adds a block, a Dec takes one off,
 * and a forced unblock drops those that are there. The waiting words belong to the newest block,
 * while the time until they show runs from the oldest.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;

namespace Client.Tests.Shell;

public class InputBlockerTests : ShellTest
{
    static bool IsBlocked => Canvas.TopmostAt(Screen.Size / 2)?.Name == "BlockerLayout";

    static InputBlocker Blocker => GameComponentFactory.Instance.GetComponent<InputBlocker>();

    [Fact]
    public void WorkThatTakesLongIsToldWithItsNewestWords()
    {
        BlockInputCountIncWithMessage.SendMessage("A", 2);
        Pass(1);
        BlockInputCountIncWithMessage.SendMessage("B", 2);
        Assert.True(IsBlocked);
        Assert.False(Blocker.IsWaiting);
        // the second wait doesn't delay the first
        Pass(1.2f);
        // At 2.2 seconds A's delay of 2 has run out; B came at 1 and would be due at 3 by itself,
        // yet its words are the ones told.
        Assert.Equal("B", Blocker.WaitMessage);
        Assert.True(Shell.GetLayout<ConnectivityWidget>().activitySign.ActiveInHierarchy);

        BlockInputCountDecWithMessage.SendMessage();
        Assert.Equal("A", Blocker.WaitMessage);
        BlockInputCountDecWithMessage.SendMessage();
        Pass(0.1f);
        Assert.Equal((false, false), (Blocker.IsWaiting, IsBlocked));
        Assert.False(Shell.GetLayout<ConnectivityWidget>().activitySign.ActiveInHierarchy);
    }

    [Fact]
    public void AnErrorFreesTheScreenAndTheBackKeyWorksAfterIt()
    {
        var asked = Shell.GetLayout<MultiOptionDialog>();
        BlockInputCountInc.SendMessage();
        BlockInputForceUnblock.SendMessage();
        Assert.False(IsBlocked);
        // This Dec finds its Inc already dropped. If it took the count to -1, the next Inc would
        // reach just 0 and block nothing.
        BlockInputCountDec.SendMessage();

        Shell.GetStack(GameMenuLayoutCollectionID.Dialog).PushLayout(asked);
        Pass(0.5f);
        PressEscape();
        Assert.False(asked.IsActive);
        BlockInputCountInc.SendMessage();
        Assert.True(IsBlocked);
        BlockInputCountDec.SendMessage();
    }
}
