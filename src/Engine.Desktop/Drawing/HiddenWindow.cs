/*
 * Opens a 64 by 64 raylib window that stays hidden, and closes it on disposal; the hiding flag has
 * to be set before InitWindow.
 */
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>An invisible window, by which tests and tools can use the graphics card.</summary>
public sealed class HiddenWindow : IDisposable
{
    const string NoScreen = "There is no screen to draw on. On Linux, xvfb-run -a before the command makes one, as in ./check.";

    public HiddenWindow()
    {
        if (!ScreenConnection.Open()) throw new InvalidOperationException(NoScreen);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(64, 64, "Halvane");
        // A new number makes GpuMesh and GpuTexture load again what they loaded for an earlier
        // window.
        GpuContext.Renew();
        if (!Raylib.IsWindowReady()) throw new InvalidOperationException(NoScreen);
    }

    public void Dispose() => Raylib.CloseWindow();
}
