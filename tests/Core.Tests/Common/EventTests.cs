using TolmCommon.Core;

namespace Core.Tests.Common;

public class EventTests
{
    sealed class Rang : StaticBaseEvent<Rang, int>;

    sealed class Knock : GameEvent;

    [Fact]
    public void AListenerThatThrowsDoesNotKeepTheOthersFromHearing()
    {
        var heard = new List<string>();
        Action<int> first = _ => throw new InvalidOperationException("first");
        Action<int> second = _ => heard.Add("second");
        Action<int> third = _ => throw new InvalidOperationException("third");
        Rang.AddListener(first);
        Rang.AddListener(second);
        Rang.AddListener(third);
        try
        {
            Assert.Equal("first", Assert.Throws<InvalidOperationException>(() => Rang.SendMessage(1)).Message);
            Assert.Equal(["second"], heard);
        }
        finally
        {
            Rang.RemoveListener(first);
            Rang.RemoveListener(second);
            Rang.RemoveListener(third);
        }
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

        bell.SendMessage(0);
        Assert.Equal(["gone", "late"], heard);
    }

    [Fact]
    public void SendingToTenListenersAllocatesNothing()
    {
        var sum = 0;
        var listeners = Enumerable.Range(0, 10).Select(i => (Action<int>)(value => sum += value + i)).ToList();
        EventHandler knocked = (_, _) => sum++;
        var knock = new Knock();
        listeners.ForEach(Rang.AddListener);
        EventManager.Instance.AddListener<Knock>(knocked);
        try
        {
            Rang.SendMessage(1);
            EventManager.Instance.SendEvent(knock);
            var before = GC.GetAllocatedBytesForCurrentThread();
            Rang.SendMessage(1);
            EventManager.Instance.SendEvent(knock);
            Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        finally
        {
            listeners.ForEach(Rang.RemoveListener);
            EventManager.Instance.RemoveListener<Knock>(knocked);
        }
    }
}
