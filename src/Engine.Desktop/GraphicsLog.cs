/*
 * Registers a native callback with raylib, which then formats each message from warning level up
 * and writes it to the game's log.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using TolmCommon.Core;

namespace Engine.Desktop;

/// <summary>Passes warnings and errors of the graphics library on to the log.</summary>
static unsafe class GraphicsLog
{
    public static void Join()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* format, sbyte* values)
    {
        var text = $"Graphics: {Logging.GetLogMessage((nint)format, (nint)values)}";
        // Fatal ranks above Error, so it is logged as an error too.
        if (level >= (int)TraceLogLevel.Error) Log.Error(text);
        else Log.Warning(text);
    }
}
