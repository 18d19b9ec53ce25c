/*
 * Checks what the menu lays over a screen: toasts, tooltips and the clouds that hide a change of
 * screen. The toast tests queue messages and let Watch run the time, which gathers in seen the
 * texts that came up, in their order. The tip and the clouds are checked at chosen moments
 * instead, before and after they should change.
 */
using System.Numerics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Client.Tests.Shell;

public class OverlayTests : ShellTest
{
    readonly List<string> seen = [];

    /// <summary>
    /// Null while there is no toast, while it isn't showing, or while its message is switched off.
    /// </summary>
    string? Toast => Shell.TryGetLayout<ToastWidget>(out var toast) && toast.IsShowing && toast.message.Enabled ? toast.InputText : null;

    void Watch(float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += 0.1f)
        {
            Pass(0.1f);
            // Noted when it differs from the last text, so one toast seen over many steps counts
            // once, but A, B, A would give three entries.
            if (Toast is { } shown && seen.LastOrDefault() != shown) seen.Add(shown);
        }
    }

    [Fact]
    public void MessagesComeOneAfterTheOtherAndNoneTwice()
    {
        // The last A is dropped too, though B stands between it and the first; the empty message
        // shows nothing.
        foreach (var message in (string[])["A", "A", "B", "", "A"]) Shell.QueueToast(message, duplicatesAllowed: false);
        Watch(8);
        Assert.Equal(["A", "B"], seen);
        Assert.False(Shell.HasLayout<ToastWidget>());
    }

    [Fact]
    public void AMessageInterruptsNobody()
    {
        Shell.QueueToast("A", false);
        Watch(0.3f);
        Shell.OpenDialogueWidget(new() { Sets = [new()] });
        // A may have been noted in the first 0.3 seconds, so the list is emptied to prove that it
        // stays away during the dialogue and comes back afterwards.
        seen.Clear();
        Watch(5);
        Assert.Empty(seen);
        Shell.CloseDialogueWidget();
        Watch(5);
        Assert.Equal(["A"], seen);
    }

    [Fact]
    public void ABuyerIsToldWhatHeGotExceptVaultsWhichOpen()
    {
        GameComponentFactory.Instance.CreateComponent<StringTableComponent>().Populate("en-us");
        Reward Of(RewardType type, int count) => new() { Type = type, Count = count };
        // The vault brings no toast. The words for the other two come from the string table, which
        // therefore has to be filled first.
        ProductPurchased.SendMessage(new(), [Of(RewardType.UnlockedVault, 1), Of(RewardType.Gold, 1500), Of(RewardType.Stone, 20)]);
        Watch(8);
        GameComponentFactory.Instance.DestroyComponent<StringTableComponent>();
        Assert.Equal(["+1,500 gold", "Stone x20"], seen);
    }

    [Fact]
    public void AnotherScreenDropsWhatWasSaidAboutTheLast()
    {
        Shell.QueueToast("A", false);
        Shell.QueueToast("B", false);
        Watch(0.3f);
        // B is still waiting behind A when the screen opens, and so is never seen.
        Menu.Open<UnsupportedDeviceScreen>();
        Watch(6);
        Assert.Equal(["A"], seen);
    }

    [Fact]
    public void ATipGivesWayToTheNextAndLeavesByItself()
    {
        Shell.ToolTip(new Vector3(100, 100, 0), "First");
        Shell.ToolTip(new Vector3(900, 100, 0), "Second");
        var tip = Shell.GetLayout<TooltipWidget>();
        Assert.Equal(("Second", true), (tip.bodyText.Text, tip.Active));
        // Fully visible at 1.9 seconds, half faded at 2.5 and gone by 3.5.
        Pass(1.9f);
        Assert.Equal(1, tip.canvasGroup.Alpha);
        Pass(0.6f);
        Assert.InRange(tip.canvasGroup.Alpha, 0.2f, 0.8f);
        Pass(1);
        Assert.False(Shell.HasLayout<TooltipWidget>());
    }

    [Fact]
    public void TheGameChangesBehindTheCloudsAndNobodyWaitsForASecondCover()
    {
        var clouds = GameComponentFactory.Instance.CreateComponent<CloudTransitionOverlayComponent>();
        var covered = 0;
        Ask();
        Assert.Equal(0, covered);
        Pass(1);
        Assert.Equal(1, covered);
        // The screen is covered already, so the action runs before the call returns; the first one
        // had to wait for the clouds to close.
        Ask();
        Assert.Equal(2, covered);

        // A Fade doesn't lift clouds. The kind has to contain CloudsWithText, and a further flag
        // beside it does no harm.
        clouds.Clear(ScreenTransitionType.Fade);
        Pass(1);
        Assert.True(Shell.HasActiveLayout<TransitionOverlayWidget>());
        clouds.Clear(ScreenTransitionType.CloudsWithText | ScreenTransitionType.FindingOpponent);
        Pass(1);
        Assert.False(Shell.HasActiveLayout<TransitionOverlayWidget>());
        GameComponentFactory.Instance.DestroyComponent(clouds);

        void Ask() =>
            EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(
                () => covered++, "Away", ScreenTransitionType.CloudsWithText));
    }
}
