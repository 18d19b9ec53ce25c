/*
 * Connects the game to the desktop it runs on: facts about screen and graphics, clipboard, web
 * addresses, messages and memory. The constructor asks Raylib for the current monitor, so the
 * window must be open before it runs. It also sets the shared screen density and the clipboard
 * functions of input fields, which hold for the whole program and not just for this object.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Desktop.Drawing;
using Engine.Interface;
using Raylib_cs;
using TolmCommon.Core;

namespace Engine.Desktop;

/// <summary>What the game needs of the machine, when it runs in a window.</summary>
public sealed class DesktopMachine : Machine
{
    readonly DeviceFacts device;

    public DesktopMachine()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var inches = Raylib.GetMonitorPhysicalWidth(monitor) / 25.4f;
        // Raylib gives millimetres. A monitor 508 mm wide has 20 inches, so 1920 pixels make 96
        // dpi. Some screens report no size or a tiny one, which would give infinity or nonsense,
        // so the known density is kept then.
        var dpi = inches > 1 ? Raylib.GetMonitorWidth(monitor) / inches : DeviceFacts.OfThisMachine.Screen.Dpi;
        device = DeviceFacts.OfThisMachine with
        {
            Graphics = new(GraphicsCard.Name, GraphicsCard.Maker, GraphicsCard.Driver, "OpenGL 3.3", 0),
            Screen = new(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor), Raylib.GetMonitorRefreshRate(monitor), dpi),
        };
        Screen.Dpi = dpi;
        InputField.ReadClipboard = Raylib.GetClipboardText_;
        InputField.WriteClipboard = Raylib.SetClipboardText;
    }

    public override DeviceFacts Device => device;

    public override void Quit() => Host.Quit();

    public override void OpenAddress(string address)
    {
        // The shell would also start programs and open files, so only absolute addresses with
        // these three schemes go on. Uri writes the scheme in lower case, so HTTPS passes too.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("https" or "http" or "mailto"))
        {
            Log.Warning($"Asked to open {address}, which is no web address");
            return;
        }
        try
        {
            Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception failure) when (failure is System.ComponentModel.Win32Exception or InvalidOperationException
            or FileNotFoundException)
        {
            Log.Warning($"{uri} can't be opened: {failure.Message}");
        }
    }

    public override void Alert(string title, string message, params AlertButton[] buttons) => Alerts.Show(title, message, buttons);

    /// <summary>The C library of most Linux systems keeps freed memory for itself until it is told not to.</summary>
    public override void GiveBackMemory()
    {
        // Where the library or the function doesn't exist, as on Windows, nothing happens. The
        // zero asks for no spare memory to be kept at the top of the heap.
        if (NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out var trim))
            Marshal.GetDelegateForFunctionPointer<Trim>(trim)(0);
    }

    delegate int Trim(nint kept);
}
