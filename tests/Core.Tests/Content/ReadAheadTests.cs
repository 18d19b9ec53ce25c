/*
 * Checks that two threads wanting the same file cause one read, by starting the second from inside
 * the first one's read.
 */
using TolmCommon.Core;

namespace Core.Tests.Content;

public class ReadAheadTests
{
    [Fact]
    public void WhoeverComesWhileAFileIsReadWaitsForItInsteadOfKeepingASecondCopy()
    {
        var (file, reads) = (new ContentFile(null, "land"), 0);
        ReadAhead<int> ahead = null!;
        var other = new Thread(() => ahead.Prepare(file));
        ahead = new(_ =>
        {
            if (++reads > 1) return reads;
            other.Start();
            // Goes on once the other thread is blocked or finished, so the two requests surely
            // overlap.
            SpinWait.SpinUntil(() => other.ThreadState is ThreadState.WaitSleepJoin or ThreadState.Stopped);
            return reads;
        });

        Assert.Equal(1, ahead.Take(file));
        other.Join();
        Assert.Equal(1, reads);
    }
}
