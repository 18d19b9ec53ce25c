using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>The name of the graphics card, as its driver reports it. Needs an open window.</summary>
static unsafe class GraphicsCard
{
    const int Vendor = 0x1F00, Renderer = 0x1F01, Version = 0x1F02;

    static readonly string[] Software = ["llvmpipe", "softpipe", "swrast", "software", "GDI Generic", "SwiftShader"];

    public static string Name => Ask(Renderer);
    public static string Maker => Ask(Vendor);
    public static string Driver => Ask(Version);

    /// <summary>Whether there is no graphics card and the processor draws.</summary>
    public static bool IsSoftware => Software.Any(name => Name.Contains(name, StringComparison.OrdinalIgnoreCase));

    static string Ask(int what)
    {
        var getString = Find();
        return getString == null ? "" : Marshal.PtrToStringUTF8(getString(what)) ?? "";
    }

    /// <summary>
    /// Raylib doesn't export OpenGL's functions, but the variables that hold their addresses. Windows exports the function itself.
    /// </summary>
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
