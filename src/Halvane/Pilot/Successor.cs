using System.Runtime.InteropServices;

namespace Halvane.Pilot;

/// <summary>Replaces the running process with a new one of the same program. Nothing is closed or saved before.</summary>
static partial class Successor
{
    public static void TakeOver(IEnumerable<string> words)
    {
        if (OperatingSystem.IsWindows()) throw new PilotException("a program can't take another's place on this system");
        var program = Environment.ProcessPath!;
        var isShared = Path.GetFileNameWithoutExtension(program) == "dotnet";
        string[] itself = isShared ? [program, Environment.GetCommandLineArgs()[0]] : [program];
        Execute(program, [.. itself, .. words, null]);
        throw new PilotException($"the game doesn't start again: {Marshal.GetLastPInvokeErrorMessage()}");
    }

    [LibraryImport("libc", EntryPoint = "execv", SetLastError = true, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Execute(string path, string?[] words);
}
