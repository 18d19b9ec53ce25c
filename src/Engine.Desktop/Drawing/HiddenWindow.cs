using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>An invisible window, by which tests and tools can use the graphics card.</summary>
public sealed class HiddenWindow : IDisposable
{
    public HiddenWindow()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(64, 64, "Halvane");
        GpuContext.Renew();
        if (!Raylib.IsWindowReady()) throw new InvalidOperationException("There is no screen to draw on");
    }

    public void Dispose() => Raylib.CloseWindow();
}
