/*
 * Opens a raylib audio stream and lets raylib fetch the mixed sound through a callback.
 * Sounds.HasDevice is set once the stream has been started, and tells Dispose whether there is
 * anything to release. When the host pauses or resumes, the stream does too.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Sound;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays the mixed sound on the machine's loudspeakers. Without a sound device the game is silent.</summary>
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
        Host.Paused.Add(Pause);
    }

    public void Dispose()
    {
        if (!Sounds.HasDevice) return;
        // Cleared first, so a second call returns early and unloads nothing twice.
        Sounds.HasDevice = false;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    void Pause(bool isAway)
    {
        if (isAway) Raylib.PauseAudioStream(stream);
        else Raylib.ResumeAudioStream(stream);
    }

    /// <summary>On Linux the sound library prints many errors when there is no device.</summary>
    static bool MayHaveLoudspeakers() =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null
        || Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } folder && File.Exists(Path.Combine(folder, "pulse/native"));

    /// <summary>
    /// Raylib counts in frames, and each holds one value for either channel: 512 frames ask for
    /// 1024 values.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint moments) => Sounds.Mix(new(buffer, (int)moments * 2));
}
