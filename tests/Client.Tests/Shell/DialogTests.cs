using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Backend;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;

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
    public void AWindowOpensInFrontOfAnotherThatIsNewer()
    {
        var (older, newer) = (Menu.GetLayout<InfoDialogue>(), Menu.GetLayout<InfoDialogueFullScreen>());
        var screens = Menu.GetStack(GameMenuLayoutCollectionID.Screen);
        foreach (var window in (FluidLayout[])[older, newer])
        {
            screens.PushLayout(window);
            screens.PopLayout();
            Pass(0.5f);
        }
        screens.PushLayout(newer);
        screens.PushLayout(older, callHide: false);
        Assert.True(older.Transform.SiblingIndex > newer.Transform.SiblingIndex);
    }

    [Theory]
    [InlineData(ErrorCode.ServerTimeout, "$ERROR_MSG_SERVER_TIMEOUT", true)]
    [InlineData(ErrorCode.BadClientVersion, "$ERROR_MSG_BAD_CLIENT_VERSION", true)]
    [InlineData(ErrorCode.ServerOffline, "$ERROR_MSG_SERVER_OFFLINE", false)]
    [InlineData(ErrorCode.PermissionDenied, "$ERROR_MSG_DEFAULT", false)]
    public void AnErrorThatNobodyHandlesEndsInARestart(ErrorCode code, string message, bool isShownByMachine)
    {
        ExpectError(message);
        var restarts = 0;
        EventManager.Instance.AddListener<AppReset>(this, () => restarts++);
        var machine = new AlertingMachine();
        (var before, Machine.Current) = (Machine.Current, machine);
        GameComponentFactory.Instance.CreateComponent<StringTableComponent>();
        try
        {
            var handler = new DefaultErrorHandler();
            handler.GenericHandleError(new() { ErrorCode = code });
            Assert.Null(machine.Shown);
            handler.Enable();
            handler.GenericHandleError(new() { ErrorCode = code });
        }
        finally
        {
            Machine.Current = before;
            GameComponentFactory.Instance.DestroyComponent<StringTableComponent>();
        }
        Pass(0.5f);
        var dialog = Menu.GetLoadedLayout<MultiOptionDialog>(dialog => dialog.IsActive);
        Assert.Equal(isShownByMachine, dialog is null);
        Assert.Equal(isShownByMachine ? message : null, machine.Shown);
        if (dialog is null) machine.Press!();
        else dialog.buttons[0].Clicked.Send();
        Assert.Equal(1, restarts);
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

    sealed class AlertingMachine : Machine
    {
        public string? Shown { get; private set; }
        public Action? Press { get; private set; }

        public override void Alert(string title, string message, params AlertButton[] buttons) =>
            (Shown, Press) = (message, Assert.Single(buttons).Action);
    }
}
