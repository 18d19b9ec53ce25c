namespace Engine.Desktop.Drawing;

/// <summary>Counts the windows, because what was loaded for one can't be used in the next.</summary>
static class GpuContext
{
    public static int Current { get; private set; }

    public static void Renew()
    {
        Current++;
        Engine.Screen.Renewed.Send();
    }
}
