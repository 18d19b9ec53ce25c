using System.Diagnostics;

namespace TolmCommon.Core;

/// <summary>A button of an alert, and its action, which runs after the alert was closed.</summary>
public sealed record AlertButton(string Label, Action? Action = null);

/// <summary>What the game needs of the program and the machine. This class serves tests and tools; a window has its own.</summary>
public class Machine
{
    public static Machine Current { get; set; } = new();

    public virtual DeviceFacts Device => DeviceFacts.OfThisMachine;

    public virtual MachineAccount Account => MachineAccount.OfThisUser;

    public virtual void Quit() => Log.Message("Asked to quit");

    public virtual void OpenAddress(string address) => Log.Message($"Asked to open {address}");

    /// <summary>Shows a message over everything until one of its buttons is pressed. The game goes on meanwhile.</summary>
    public virtual void Alert(string title, string message, params AlertButton[] buttons) => Log.Warning($"{title}: {message}");

    /// <summary>Returns to the system what native libraries have freed. It takes as long as a frame or two; any thread may do it.</summary>
    public virtual void GiveBackMemory() { }

    /// <summary>In megabytes: the memory of the .NET heap, and that of the whole process.</summary>
    public virtual (float Managed, float Whole) MemoryInUse()
    {
        using var process = Process.GetCurrentProcess();
        return (GC.GetTotalMemory(false) / 1048576f, process.WorkingSet64 / 1048576f);
    }
}
