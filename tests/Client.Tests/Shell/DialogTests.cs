using TolmCommon.Client;
using ZarnClient.Backend;
using ZarnClient.UI;

namespace Client.Tests.Shell;

public class DialogTests : ShellTest
{
    FluidLayoutStack Dialogs => Menu.GetStack(GameMenuLayoutCollectionID.Dialog);

    [Fact]
    public void AnErrorLiesOverAQuestionAndLeavesItAsItWas()
    {
        var question = Menu.GetLayout<MultiOptionDialog>();
        question.SetData("Sure?", "Really?", "$BTN_CANCEL", Close, "Yes", null, Close);
        Dialogs.PushLayout(question);
        Pass(0.5f);

        var closed = 0;
        ErrorDialogRequested.SendMessage("Oh", "It broke", "Close", () => closed++);
        Pass(0.5f);
        var error = Menu.GetLoadedLayout<MultiOptionDialog>(dialog => dialog.titleText.Text == "Oh");
        Assert.True(error is { IsActive: true });
        Assert.True(error.Transform.SiblingIndex > question.Transform.SiblingIndex);

        PressEscape();
        Assert.Equal(1, closed);
        Assert.Equal(("Sure?", true), (question.titleText.Text, question.IsInShownState));
        PressEscape();
        Assert.Null(Dialogs.TopLayout);

        void Close() => Dialogs.PopLayout();
    }

    [Fact]
    public void AnAnswerFindsTheDialogEmptyAndMayAskTheNextQuestionInIt()
    {
        var dialog = Menu.GetLayout<MultiOptionDialog>();
        dialog.SetData("First", "?", "Yes", Next, () => Assert.Fail("Not cancelled"));
        Dialogs.PushLayout(dialog);
        dialog.buttons[0].Clicked.Send();
        Assert.Equal("Second", dialog.titleText.Text);
        // the first question can't be cancelled any more, so Escape only closes
        PressEscape();
        Assert.Null(Dialogs.TopLayout);

        void Next()
        {
            Assert.Equal("", dialog.titleText.Text);
            dialog.SetData("Second", "?");
        }
    }
}
