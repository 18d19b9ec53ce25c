namespace Engine.Desktop.Drawing;

/// <summary>Counts windows: what was loaded for one means nothing to the next.</summary>
static class GpuContext
{
    public static int Current { get; private set; }

    public static void Renew() => Current++;
}
