using System.Numerics;
using Engine.Graphics;

namespace Engine.Sound;

/// <summary>
/// Everything that plays. The scene starts sounds and sets their volume; a sound device requests the mixed samples on its own thread.
/// Without a device, sounds still take their time.
/// </summary>
public static class Sounds
{
    public const int Rate = 48000;

    const float Loudest = 0.95f;

    /// <summary>Seconds between two of the same sound, so that several who strike together don't sound like one far too loud.</summary>
    const float Apart = 0.03f;

    static readonly Lock Gate = new();
    static readonly List<Voice> Playing = [];
    static readonly List<SoundSource> Sources = [];
    static readonly float[] Ahead = new float[2 * Rate / 500];
    static float goal = 1, gain = 1;
    static int next;

    /// <summary>True while a device calls <see cref="Mix"/>.</summary>
    public static bool HasDevice { get; set; }

    /// <summary>The mixer with all groups. The game replaces it by its own.</summary>
    public static Mixer Mixer { get; set; } = new();

    /// <summary>Fills a buffer with the next samples, left and right alternating.</summary>
    public static void Mix(Span<float> stereo)
    {
        stereo.Clear();
        Advance(stereo, stereo.Length / 2);
        Limit(stereo);
    }

    /// <summary>Turns everything down before it gets too loud, and up again within a fifth of a second.</summary>
    static void Limit(Span<float> stereo)
    {
        for (var i = 0; i + 1 < stereo.Length; i += 2)
        {
            var loud = MathF.Max(MathF.Abs(stereo[i]), MathF.Abs(stereo[i + 1]));
            goal = MathF.Min(goal + (1 - goal) * 0.0003f, Loudest / MathF.Max(Loudest, loud));
            gain += (goal - gain) * (goal < gain ? 0.05f : 1);
            (stereo[i], Ahead[next]) = (Ahead[next] * gain, stereo[i]);
            (stereo[i + 1], Ahead[next + 1]) = (Ahead[next + 1] * gain, stereo[i + 1]);
            next = (next + 2) % Ahead.Length;
        }
    }

    /// <summary>Updates the volumes, once a frame.</summary>
    internal static void Update()
    {
        foreach (var source in Sources) source.Follow();
        if (!HasDevice) Advance([], (int)(GameTime.RealDelta * Rate));
    }

    internal static void Start(Voice voice)
    {
        lock (Gate)
        {
            var justBegun = 0;
            foreach (var other in Playing)
                if (other.Clip == voice.Clip && other.Seconds < Apart) justBegun++;
            voice.Wait(Apart * justBegun);
            Playing.Add(voice);
        }
    }

    internal static void Stop(Voice voice)
    {
        lock (Gate) voice.FadeAway();
    }

    internal static void Join(SoundSource source) => Sources.Add(source);
    internal static void Leave(SoundSource source) => Sources.Remove(source);

    /// <summary>The volume on the left and on the right of a sound at that position. The listener is the world's camera.</summary>
    internal static (float Left, float Right) Hear(Vector3 place, float near, float far, float spatial)
    {
        if (spatial <= 0 || World.Camera is not { } ears) return (1, 1);
        var way = place - ears.Transform.Position;
        var distance = way.Length();
        var gain = near / Math.Clamp(distance, near, Math.Max(near, far));
        var side = distance < 0.001f ? 0 : Vector3.Dot(way, ears.Transform.Right) / distance;
        var (right, left) = MathF.SinCos((side + 1) * MathF.PI / 4);
        return (1 + (gain * left * MathF.Sqrt(2) - 1) * spatial, 1 + (gain * right * MathF.Sqrt(2) - 1) * spatial);
    }

    static void Advance(Span<float> stereo, int moments)
    {
        lock (Gate)
        {
            for (var i = Playing.Count - 1; i >= 0; i--)
            {
                Playing[i].Play(stereo, moments, Rate);
                if (!Playing[i].Ended) continue;
                Playing[i].Leave();
                Playing.RemoveAt(i);
            }
        }
    }
}
