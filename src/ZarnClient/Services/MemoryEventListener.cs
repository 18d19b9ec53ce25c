/*
 * Compares the memory load known to the garbage collector with its threshold for high load, about
 * every ten seconds of real time, and leaves a breadcrumb once it is reached.
 */
using Engine;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Leaves a breadcrumb when the machine runs out of memory.</summary>
public sealed class MemoryEventListener : Component
{
    const float SecondsBetweenLooks = 10;

    float sinceLastLook;

    protected override void OnUpdate()
    {
        if ((sinceLastLook += GameTime.RealDelta) < SecondsBetweenLooks) return;
        sinceLastLook = 0;
        var memory = GC.GetGCMemoryInfo();
        if (memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes) Breadcrumbs.AddNoRepeat("OnLowMemoryReceived");
    }
}
