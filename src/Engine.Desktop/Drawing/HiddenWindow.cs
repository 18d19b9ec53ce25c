using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>An invisible window, by which tests and tools can use the graphics card.</summary>
public sealed partial class HiddenWindow : IDisposable
{
    const string Screens = "libX11.so.6";

    static nint connection;

    public HiddenWindow()
    {
        StayConnected();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(64, 64, "Halvane");
        GpuContext.Renew();
        if (!Raylib.IsWindowReady()) throw new InvalidOperationException("There is no screen to draw on");
    }

    public void Dispose() => Raylib.CloseWindow();

    /// <summary>
    /// A virtual screen begins anew when its last guest leaves, and turns away whoever comes meanwhile, such as the next window.
    /// </summary>
    static void StayConnected()
    {
        if (connection == 0 && OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Screens, out _)) connection = OpenDisplay(0);
    }

    [LibraryImport(Screens, EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);
}
