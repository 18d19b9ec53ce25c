namespace TolmCommon.Core;

/// <summary>Counts the answers that are awaited from outside the program, such as over the network. Pilots slow down for them.</summary>
public static class Outside
{
    static int awaited;

    public static bool IsAwaited => awaited > 0;

    public static async Task Await(Task answer)
    {
        Interlocked.Increment(ref awaited);
        try
        {
            await answer.ConfigureAwait(false);
        }
        finally
        {
            Interlocked.Decrement(ref awaited);
        }
    }
}
