using System.Runtime.CompilerServices;
using TolmCommon.Core;

namespace Engine;

/// <summary>What a task waits for. Any other function can wait for it too: <c>await Wait.Seconds(2);</c></summary>
public readonly record struct Wait
{
    internal enum Kind { Frame, Seconds, RealSeconds, FrameEnd, Until }

    internal Kind For { get; init; }
    internal float Time { get; init; }
    internal Func<bool>? Condition { get; init; }

    public static Wait Frame => default;

    /// <summary>The end of this frame, after drawing, when the layout of the interface is final.</summary>
    public static Wait FrameEnd => new() { For = Kind.FrameEnd };

    /// <summary>Seconds of game time: longer while the game is slowed down, and for ever while it is paused.</summary>
    public static Wait Seconds(float seconds) => new() { For = Kind.Seconds, Time = seconds };

    public static Wait RealSeconds(float seconds) => new() { For = Kind.RealSeconds, Time = seconds };
    public static Wait Until(Func<bool> condition) => new() { For = Kind.Until, Condition = condition };

    public TaskAwaiter GetAwaiter()
    {
        var over = new TaskCompletionSource();
        FrameTasks.After(null, this, over.SetResult);
        return over.Task.GetAwaiter();
    }
}

/// <summary>A task that takes several frames, written as an iterator. Its first step runs during the call that starts it.</summary>
public sealed class FrameTask
{
    readonly IEnumerator<Wait> steps;
    Wait wait;
    double due;

    internal FrameTask(Component? owner, IEnumerator<Wait> steps) => (Owner, this.steps) = (owner, steps);

    internal Component? Owner { get; }
    public bool Done { get; private set; }

    /// <summary>Ends the task where it stands.</summary>
    public void Stop()
    {
        if (Done) return;
        Done = true;
        steps.Dispose();
    }

    internal bool IsDue(bool frameEnd) => wait.For switch
    {
        Wait.Kind.FrameEnd => frameEnd,
        _ when frameEnd => false,
        Wait.Kind.Seconds => GameTime.Now >= due,
        Wait.Kind.RealSeconds => GameTime.RealNow >= due,
        Wait.Kind.Until => wait.Condition!(),
        _ => true,
    };

    internal void Step()
    {
        try
        {
            if (!steps.MoveNext())
            {
                Done = true;
                return;
            }
            wait = steps.Current;
            due = wait.Time + (wait.For == Wait.Kind.RealSeconds ? GameTime.RealNow : GameTime.Now);
        }
        catch (Exception failure)
        {
            Done = true;
            Log.Exception(failure, $"A task of {Owner?.ToString() ?? "nobody"}");
        }
    }
}

/// <summary>All running tasks. A task that belongs to a component ends with it.</summary>
public static class FrameTasks
{
    static readonly List<FrameTask> Running = [];

    /// <summary>Calls the action after a wait, unless the owner has been destroyed by then.</summary>
    public static FrameTask After(Component? owner, Wait wait, Action action)
    {
        return Start(owner, Steps());

        IEnumerator<Wait> Steps()
        {
            yield return wait;
            action();
        }
    }

    internal static FrameTask Start(Component? owner, IEnumerator<Wait> steps)
    {
        var task = new FrameTask(owner, steps);
        if (owner is { SceneObject.ActiveInHierarchy: false })
        {
            task.Stop();
            return task;
        }
        task.Step();
        if (!task.Done) Running.Add(task);
        return task;
    }

    internal static void StopAll(Component owner)
    {
        if (Running.Count == 0) return;
        foreach (var task in Running)
            if (task.Owner == owner) task.Stop();
    }

    internal static void Clear()
    {
        foreach (var task in Running.ToArray()) task.Stop();
        Running.Clear();
    }

    internal static void Step(bool frameEnd)
    {
        var kept = 0;
        var end = Running.Count;
        for (var i = 0; i < end; i++)
        {
            var task = Running[i];
            if (!task.Done && Due(task, frameEnd)) task.Step();
            if (!task.Done) Running[kept++] = task;
        }
        Running.RemoveRange(kept, end - kept);
    }

    static bool Due(FrameTask task, bool frameEnd)
    {
        try
        {
            return task.IsDue(frameEnd);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"What a task of {task.Owner} waits for");
            task.Stop();
            return false;
        }
    }
}
