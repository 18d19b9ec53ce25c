using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Sound;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Lets the machine's loudspeakers ask for sound. Where there are none the game is silent and all else goes on.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    readonly AudioStream stream;

    public SoundDevice()
    {
        if (!MayHaveLoudspeakers()) return;
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return;
        stream = Raylib.LoadAudioStream(Sounds.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        Sounds.HasDevice = true;
    }

    public void Dispose()
    {
        if (!Sounds.HasDevice) return;
        Sounds.HasDevice = false;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>Linux complains at length when it is asked for sound on a machine without any.</summary>
    static bool MayHaveLoudspeakers() =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null
        || Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } folder && File.Exists(Path.Combine(folder, "pulse/native"));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint moments) => Sounds.Mix(new(buffer, (int)moments * 2));
}
