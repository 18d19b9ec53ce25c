using Engine;
using Engine.Input;

namespace TolmCommon.Client;

/// <summary>On screens with a high resolution, a press may move over more pixels before it becomes a drag.</summary>
public sealed class FluidDragThresholdAdjuster : Component
{
    const float DefaultDPI = 160;

    public int pixelDragThreshold = 10;

    protected override void OnStart() => Pointers.DragThreshold = (int)(Math.Max(1, Screen.Dpi / DefaultDPI) * pixelDragThreshold);
}
