using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// On Linux, the program's own connection to its screen. The window library would crash where there is none. A virtual screen begins anew
/// when its last guest leaves, and turns away whoever comes meanwhile, such as the next window; so this one stays.
/// </summary>
static partial class ScreenConnection
{
    const string Screens = "libX11.so.6";

    static nint connection;

    /// <summary>Returns false if there is no screen.</summary>
    public static bool Open()
    {
        if (!OperatingSystem.IsLinux()) return true;
        if (connection == 0 && NativeLibrary.TryLoad(Screens, out _)) connection = OpenDisplay(0);
        return connection != 0;
    }

    [LibraryImport(Screens, EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);
}
