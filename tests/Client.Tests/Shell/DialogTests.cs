/*
 * Checks how dialogs stack, how questions are answered and what the default error handler shows.
 * Tests open dialogs through Menu or by an error message, let time go by with Pass, and answer
 * with a button's Clicked signal, with Escape or with pointer input. Questions are awaited in
 * async void helpers that add each answer to a list, so the list also shows the order in which the
 * questions ended. AlertingMachine records alerts that go to the machine instead of a dialog.
 */
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Backend;
using ZarnClient.UI;
using ZarnCore.Backend;

namespace Client.Tests.Shell;

public class DialogTests : ShellTest
{
    [Fact]
    public void AnErrorLiesOverAQuestionAndLeavesItAsItWas()
    {
        Menu.Ask("Sure?", "Really?", "Yes");
        Pass(0.5f);
        var question = (MultiOptionDialog)Menu.Dialog!;

        var closed = 0;
        ErrorDialogRequested.SendMessage("Oh", "It broke", "Close", () => closed++);
        Pass(0.5f);
        // Escape reaches only the error in front. Its callback runs once, and the question behind
        // is still shown with its own title, until the second Escape closes it.
        PressEscape();
        Assert.Equal(1, closed);
        Assert.Equal(("Sure?", true), (question.titleText.Text, question.IsInShownState));
        PressEscape();
        Assert.Null(Menu.Dialog);
    }

    [Theory]
    [InlineData("window", "dialog", "query")]
    [InlineData("window", "query", "dialog")]
    [InlineData("dialog", "window", "query")]
    [InlineData("dialog", "query", "window")]
    [InlineData("query", "window", "dialog")]
    [InlineData("query", "dialog", "window")]
    public void WhatOpensLastLiesInFrontAndHearsEscapeFirst(params string[] order)
    {
        // The second round opens the same kinds again after each has been closed once, so the
        // order in front must come from the latest opening and not from what the first round left
        // behind.
        for (var round = 0; round < 2; round++)
        {
            var opened = Array.ConvertAll(order, Open);
            foreach (var last in opened.Reverse())
            {
                Pass(0.5f);
                Assert.DoesNotContain(
                    opened, other => other.IsRunning && other.Transform.SiblingIndex > last.Transform.SiblingIndex);
                PressEscape();
                Assert.True(last.IsInHiddenState);
            }
        }

        FluidLayout Open(string kind)
        {
            if (kind == "window") return Menu.Open<InfoDialogue>();
            if (kind == "dialog") return Menu.Open<StoneLoopDialog>();
            // The query opens by its own call with a place to attach to, not through Menu.Open,
            // and still has to take its turn in the same order.
            var query = Shell.GetLayout<DailyLimitQueryWidget>();
            query.ShowWindow(Shell.GetLayout<BootScreen>().RectTransform);
            return query;
        }
    }

    [Fact]
    public void AQuestionClosesByItselfWhateverHappensToIt()
    {
        var (answers, isWorthAsking) = (new List<int?>(), true);
        Ask(question => question.buttons[1].Clicked.Send());
        Ask(_ => PressEscape());
        Ask(_ => isWorthAsking = false);
        // Must be true again before the next question, which would otherwise lose its sense at
        // once.
        isWorthAsking = true;
        Ask(question => question.Close());
        // Only the pressed button gives its index. Escape, a condition that no longer holds and
        // closing from outside all end the wait with null.
        Assert.Equal([1, null, null, null], answers);

        void Ask(Action<MultiOptionDialog> answer)
        {
            Wait();
            Pass(0.5f);
            answer((MultiOptionDialog)Menu.Dialog!);
            Pass(0.1f);
            Assert.Null(Menu.Dialog);
        }

        async void Wait() => answers.Add(await Menu.Choose("Sure?", "Really?", ["Yes", "Perhaps"], asLongAs: () => isWorthAsking));
    }

    [Fact]
    public void WhoeverPressesAsAQuestionAppearsHasNotAnsweredIt()
    {
        var answer = Menu.Ask("Sure?", "Really?", "Yes");
        Pass(0.1f);
        // This press comes within 0.2 s of the question's appearance and is ignored. The first
        // Press lasts 0.6 s in all, so the second one finds a question that has been up long
        // enough and answers it.
        Press();
        Assert.False(answer.IsCompleted);
        Press();
        Assert.True(answer.IsCompleted);

        void Press()
        {
            var at = ((MultiOptionDialog)Menu.Dialog!).buttons[0].RectTransform.ScreenRect.Center;
            Pass(0.1f, InputEvent.Move(at), InputEvent.Press(at));
            Pass(0.5f, InputEvent.Release(at));
        }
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
            // Until Enable is called the handler shows nothing, so the alert or dialog checked
            // below comes from the second call alone.
            Assert.Null(machine.Shown);
            handler.Enable();
            handler.GenericHandleError(new() { ErrorCode = code });
        }
        finally
        {
            // Machine.Current is shared by all tests, so it is put back even when the handler
            // throws. The local variable still holds the alert for the checks that follow.
            Machine.Current = before;
            GameComponentFactory.Instance.DestroyComponent<StringTableComponent>();
        }
        Pass(0.5f);
        var dialog = Shell.GetLoadedLayout<MultiOptionDialog>(dialog => !dialog.IsInHiddenState);
        // Exactly one of the two ways is taken: either the machine shows the message and no dialog
        // is open, or the reverse. The button of either one must then send AppReset once.
        Assert.Equal(isShownByMachine, dialog is null);
        Assert.Equal(isShownByMachine ? message : null, machine.Shown);
        if (dialog is null) machine.Press!();
        else dialog.buttons[0].Clicked.Send();
        Assert.Equal(1, restarts);
    }

    [Theory]
    [InlineData(ErrorCode.ActionHasNoEffect, null)]
    [InlineData(ErrorCode.KingdommapOutpostDestroyed, "$ERROR_MSG_OUTPOST_DESTROYED")]
    public void WhatCanHappenInPlayRestartsNothing(ErrorCode code, string? message)
    {
        EventManager.Instance.AddListener<AppReset>(this, () => Assert.Fail("a restart"));
        var handler = new DefaultErrorHandler();
        handler.Enable();
        handler.GenericHandleError(new() { ErrorCode = code });
        Pass(0.5f);
        var dialog = Shell.GetLoadedLayout<MultiOptionDialog>(dialog => !dialog.IsInHiddenState);
        // With a null message no dialog may be open at all, since a missing dialog also gives null
        // here.
        Assert.Equal(message, dialog?.messageText.Text);
        dialog?.buttons[0].Clicked.Send();
    }

    [Fact]
    public void WhoPressesTwiceAnswersOnlyTheFirstOfTwoQuestions()
    {
        var answers = new List<bool>();
        AskTwice();
        Pass(0.5f);
        var first = (MultiOptionDialog)Menu.Dialog!;
        first.buttons[0].Clicked.Send();
        // The second question is asked as soon as the first await returns, so this click could
        // fall to it. The answers must hold a single true and the second question must still be
        // open.
        first.buttons[0].Clicked.Send();
        Pass(0.5f);
        Assert.Equal([true], answers);
        Assert.Equal(("Second", true), (((MultiOptionDialog)Menu.Dialog!).titleText.Text, Menu.Dialog.IsInShownState));

        async void AskTwice()
        {
            answers.Add(await Menu.Ask("First", "?", "Yes"));
            answers.Add(await Menu.Ask("Second", "?", "Yes"));
        }
    }

    [Fact]
    public void AQuestionThatLosesItsSenseBehindAnotherOneIsGoneAfterIt()
    {
        var (answers, isWorthAsking) = (new List<bool>(), true);
        Ask(() => isWorthAsking);
        Pass(0.5f);
        Ask(() => true);
        // The first question loses its sense while the second lies over it. Pressing the button
        // answers the one in front with true; the one behind must then end with false instead of
        // coming back, which gives true before false.
        isWorthAsking = false;
        Pass(0.5f);
        ((MultiOptionDialog)Menu.Dialog!).buttons[0].Clicked.Send();
        Pass(0.5f);
        Assert.Null(Menu.Dialog);
        Assert.Equal([true, false], answers);

        async void Ask(Func<bool> asLongAs) => answers.Add(await Menu.Ask("Sure?", "Really?", "Yes", asLongAs: asLongAs));
    }

    sealed class AlertingMachine : Machine
    {
        public string? Shown { get; private set; }
        public Action? Press { get; private set; }

        /// <summary>
        /// Assert.Single demands an alert with exactly one button, whose action is kept so that the
        /// test can press it later.
        /// </summary>
        public override void Alert(string title, string message, params AlertButton[] buttons) =>
            (Shown, Press) = (message, Assert.Single(buttons).Action);
    }
}
