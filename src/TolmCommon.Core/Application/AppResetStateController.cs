namespace TolmCommon.Core;

/// <summary>Requests a soft reset. The reason is the error that caused it, or null.</summary>
public sealed class AppReset(object? reason = null) : GameEvent
{
    public object? Reason => reason;
}

/// <summary>
/// Restarts the game inside the running process, with one stage in each frame: destroy everything, let the host free what isn't used any
/// more, start again.
/// </summary>
public static class AppResetStateController
{
    enum State { Idle, Deinit, GCAsync, Init }

    static readonly Action Released = () => stage = State.Init;

    static State stage;
    static int unblockFrameCounter;

    /// <summary>Resets completed since the process started.</summary>
    public static int Count { get; private set; }

    /// <summary>Requests are refused.</summary>
    public static bool IsBlocked { get; private set; }

    public static bool IsIdle => stage == State.Idle;
    public static bool IsDeinit => stage == State.Deinit;

    /// <summary>The reason for the last reset, if there was an error.</summary>
    [Offered]
    public static object? Error { get; private set; }

    public static void FlagReset(object? reason = null)
    {
        if (IsBlocked || !IsIdle) return;
        Error = reason;
        stage = State.Deinit;
    }

    public static void Update(Func<int> startUp, Action<Action> release, Action tearDown)
    {
        if (stage == State.Init)
        {
            startUp();
            Count++;
            stage = State.Idle;
        }
        else if (stage == State.Deinit)
        {
            tearDown();
            stage = State.GCAsync;
            release(Released);
        }
    }

    public static void Block() => IsBlocked = true;

    /// <summary>Accepts requests again: at once below 1, otherwise after that many frames have passed.</summary>
    public static void UnBlock(int frames)
    {
        if (frames < 1)
        {
            IsBlocked = false;
            return;
        }
        // An earlier countdown may still run, or have lost its listener through a reset.
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdateToUnblock;
        GameLoopEventInvoker.Instance.OnUpdateEvent += OnUpdateToUnblock;
        unblockFrameCounter = frames;
    }

    public static void OnUpdateToUnblock(float seconds)
    {
        if (unblockFrameCounter-- > 0) return;
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdateToUnblock;
        IsBlocked = false;
    }
}
