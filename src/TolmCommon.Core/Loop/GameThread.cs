namespace TolmCommon.Core;

/// <summary>
/// Where a function goes on after an <c>await</c>: in the game's only thread, at the very moment at which the answer is given, as if it had
/// been called back. What other threads complete waits for the next frame. Each start of the game has its own, so that nothing the old
/// game has awaited goes on in the new one.
/// </summary>
public sealed class GameThread : SynchronizationContext
{
    static GameThread game = new();

    readonly ConcurrentQueue<Action> fromOtherThreads = new();

    /// <summary>Makes the calling thread that of the game. What was awaited until now never goes on.</summary>
    public static void Begin() => SetSynchronizationContext(game = new());

    /// <summary>Goes on with what other threads have completed since the last frame.</summary>
    public static void CatchUp()
    {
        for (var due = game.fromOtherThreads.Count; due > 0; due--) game.fromOtherThreads.Dequeue()();
    }

    /// <summary>Also brings what an <c>async void</c> function has thrown.</summary>
    public override void Post(SendOrPostCallback call, object? state)
    {
        if (Current == this) Call();
        else fromOtherThreads.Enqueue(Call);

        void Call()
        {
            try
            {
                call(state);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, "A function that waits");
            }
        }
    }
}
