/*
 * Checks the rules for sending events: who still hears when a listener throws, when changes to the
 * listeners count, which of two equal ones is removed, and that sending allocates nothing. Rang is
 * a static event and Knock goes through the EventManager singleton, so their listeners do not
 * belong to a test object. The last test switches a step of GameLoopEventInvoker by events.
 */
using TolmCommon.Core;

namespace Core.Tests.Common;

public class EventTests : CoreTest
{
    sealed class Rang : StaticBaseEvent<Rang, int>;

    sealed class Knock : GameEvent;

    [Fact]
    public void AListenerThatThrowsDoesNotKeepTheOthersFromHearing()
    {
        ExpectError("third");
        var heard = new List<string>();
        Rang.AddListener(_ => throw new InvalidOperationException("first"));
        Rang.AddListener(_ => heard.Add("second"));
        Rang.AddListener(_ => throw new InvalidOperationException("third"));

        // The first exception reaches the sender after all have heard, while the later one is only
        // logged.
        Assert.Equal("first", Assert.Throws<InvalidOperationException>(() => Rang.SendMessage(1)).Message);
        Assert.Equal(["second"], heard);
    }

    [Fact]
    public void ChangesDuringASendCountFromTheNextSend()
    {
        var heard = new List<string>();
        var bell = new BaseEvent<int>();
        Action<int> late = _ => heard.Add("late");
        Action<int> gone = _ => heard.Add("gone");
        bell.AddListener(_ =>
        {
            bell.RemoveListener(gone);
            bell.AddListener(late);
        });
        bell.AddListener(gone);

        bell.SendMessage(0);
        Assert.Equal(["gone"], heard);

        // The first listener adds late again during this send, but that counts only from the next
        // one, so late is heard once.
        bell.SendMessage(0);
        Assert.Equal(["gone", "late"], heard);
    }

    [Fact]
    public void ARemovalTakesTheLatestOfTwoEqualListeners()
    {
        var heard = new List<string>();
        Action<Knock> twice = _ => heard.Add("twice");
        EventManager.Instance.AddListener<Knock>(twice);
        EventManager.Instance.AddListener<Knock>(() => heard.Add("once"));
        EventManager.Instance.AddListener<Knock>(twice);

        // Taking the earlier one instead would leave "once" before "twice".
        EventManager.Instance.RemoveListener<Knock>(twice);
        EventManager.Instance.SendEvent(new Knock());
        Assert.Equal(["twice", "once"], heard);
    }

    [Fact]
    public void SendingToTenListenersAllocatesNothing()
    {
        var sum = 0;
        var knock = new Knock();
        for (var i = 0; i < 10; i++) Rang.AddListener(value => sum += value);
        for (var i = 0; i < 5; i++)
        {
            EventManager.Instance.AddListener<Knock>(_ => sum++);
            EventManager.Instance.AddListener<Knock>(() => sum++);
        }
        // A first round outside the measurement takes up whatever is allocated only once.
        Rang.SendMessage(1);
        EventManager.Instance.SendEvent(knock);

        var before = GC.GetAllocatedBytesForCurrentThread();
        Rang.SendMessage(1);
        EventManager.Instance.SendEvent(knock);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Each of the two rounds adds 1 for ten Rang and ten Knock listeners.
        Assert.Equal(40, sum);
    }

    [Fact]
    public void AStepOfTheFrameCanBeSwitchedOff()
    {
        var (frames, isOn) = (0, true);
        GameLoopEventInvoker.Instance.Init();
        GameLoopEventInvoker.Instance.OnUpdateEvent += Count;
        Switch(EAction.Disable);
        Frames();
        Assert.Equal((0, false), (frames, isOn));
        Switch(EAction.Toggle);
        Frames();
        Assert.Equal((1, true), (frames, isOn));
        // The invoker is a singleton and would keep calling Count after the test.
        GameLoopEventInvoker.Instance.OnUpdateEvent -= Count;

        void Count(float seconds) => frames++;

        void Switch(EAction action)
        {
            EventManager.Instance.SendEvent(new GameLoopEventInvokerController(UpdateEvent.Update, action));
            EventManager.Instance.SendEvent(new GameLoopEventCheckerController(UpdateEvent.Update, on => isOn = on));
        }
    }
}
