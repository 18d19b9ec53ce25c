using System.Collections;
using System.Reflection;
using Engine;

namespace Client.Tests.Scenes;

/// <summary>Looks into the engine's list of tasks, to see whether one was forgotten.</summary>
static class RunningTasks
{
    static readonly ICollection All =
        (ICollection)typeof(FrameTasks).GetField("Running", BindingFlags.Static | BindingFlags.NonPublic)!.GetValue(null)!;

    public static int Count => All.Count;
}
