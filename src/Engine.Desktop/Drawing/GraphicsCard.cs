using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>What draws, as its driver calls itself. Needs an open window.</summary>
static unsafe class GraphicsCard
{
    const int Vendor = 0x1F00, Renderer = 0x1F01, Version = 0x1F02;

    static readonly string[] Software = ["llvmpipe", "softpipe", "swrast", "software", "GDI Generic", "SwiftShader"];

    public static string Name => Ask(Renderer);
    public static string Maker => Ask(Vendor);
    public static string Driver => Ask(Version);

    /// <summary>There is no card: the processor does its work.</summary>
    public static bool IsSoftware => Software.Any(name => Name.Contains(name, StringComparison.OrdinalIgnoreCase));

    static string Ask(int what)
    {
        var getString = Find();
        return getString == null ? "" : Marshal.PtrToStringUTF8(getString(what)) ?? "";
    }

    /// <summary>Raylib keeps OpenGL's functions to itself, but for the places where it notes them; Windows has its own.</summary>
    static delegate* unmanaged<int, nint> Find()
    {
        if (NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, null, out var raylib)
            && NativeLibrary.TryGetExport(raylib, "glad_glGetString", out var noted))
        {
            return *(delegate* unmanaged<int, nint>*)noted;
        }
        return OperatingSystem.IsWindows()
            && NativeLibrary.TryLoad("opengl32", out var system)
            && NativeLibrary.TryGetExport(system, "glGetString", out var function)
            ? (delegate* unmanaged<int, nint>)function
            : null;
    }
}
