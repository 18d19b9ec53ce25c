/*
 * Checks the events that open and close screens by name, by running them on a scene object and
 * looking at the top of the screen stack. Opening a screen that is already on top adds no second
 * copy.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Client.Tests.Shell;

public class ScreenEventTests : ShellTest
{
    [Fact]
    public void ScreensAreOpenedOnceAndClosedDownToTheWantedOne()
    {
        var screens = Shell.GetStack(GameMenuLayoutCollectionID.Screen);
        var wires = new SceneObject("wires");
        Open("InfoDialogue");
        Open("InfoDialogue");
        Assert.Equal("InfoDialogue(Clone)", screens.TopLayout!.SceneObject.Name);
        Assert.Equal("BootScreen(Clone)", screens.UnderTopLayout!.SceneObject.Name);

        Open("InfoDialogueFullScreen");
        // This screen isn't in the stack, so nothing may be closed; otherwise the search for it
        // would empty the stack. PopUntil names the screen that stays.
        Close("ComingSoonScreen");
        Assert.Equal("InfoDialogueFullScreen(Clone)", screens.TopLayout!.SceneObject.Name);
        Close("BootScreen");
        Assert.Equal("BootScreen(Clone)", screens.TopLayout!.SceneObject.Name);

        void Open(string name) => wires.Add(new FluidPushScreenEvent { TargetLayoutName = name }).Execute();
        void Close(string name) => wires.Add(new FluidPopScreenEvent { TargetLayoutName = name, PopUntil = true }).Execute();
    }
}
