using System.Numerics;
using System.Runtime.InteropServices;

namespace Content.Sounds;

/// <summary>A sound that is put together from others. Its volume is limited only when it is written.</summary>
public sealed class Wave
{
    public const int Rate = 32000;

    readonly bool loops;

    /// <summary>In a loop, what goes beyond the end continues at the beginning.</summary>
    public Wave(double seconds, bool loops = false, bool stereo = false)
    {
        this.loops = loops;
        Left = new float[(int)(seconds * Rate)];
        Right = stereo ? new float[Left.Length] : Left;
    }

    public float[] Left { get; }

    /// <summary>The same array as <see cref="Left"/> in a mono sound.</summary>
    public float[] Right { get; }

    public bool IsStereo => Left != Right;

    /// <param name="side">From -1 (left) to 1 (right).</param>
    public Wave Add(float[] sound, double at = 0, double volume = 1, double side = 0)
    {
        var begin = (int)(at * Rate);
        var (left, right) = ((float)(volume * Math.Min(1, 1 - side)), (float)(volume * Math.Min(1, 1 + side)));
        for (var i = 0; i < sound.Length; i++)
        {
            var place = begin + i;
            if (loops) place %= Left.Length;
            else if (place >= Left.Length) break;
            Left[place] += sound[i] * (IsStereo ? left : (float)volume);
            if (IsStereo) Right[place] += sound[i] * right;
        }
        return this;
    }

    /// <summary>Adds the echo of a room of the given size (0 to 1).</summary>
    public Wave Echo(double size, double share)
    {
        Reverb.Apply(Left, size, share, loops, 0);
        if (IsStereo) Reverb.Apply(Right, size, share, loops, 1);
        return this;
    }

    /// <summary>Scales the sound so that its loudest sample has the given level; 1 is the maximum.</summary>
    public Wave Peak(double level)
    {
        var loudest = Math.Max(Left.Max(MathF.Abs), Right.Max(MathF.Abs));
        var gain = loudest == 0 ? 0 : (float)level / loudest;
        foreach (var side in IsStereo ? new[] { Left, Right } : [Left])
            for (var i = 0; i < side.Length; i++) side[i] *= gain;
        return this;
    }

    /// <summary>
    /// Scales the sound so that on average it is as loud as others of that level, whatever its peaks. Bass counts little, as in the ear.
    /// </summary>
    public Wave Loudness(double level)
    {
        var (power, bass) = (0.0, 0f);
        foreach (var side in new[] { Left, Right })
            foreach (var sample in side)
            {
                bass += 0.03f * (sample - bass);
                power += (sample - bass) * (sample - bass);
            }
        var loudest = Math.Max(Left.Max(MathF.Abs), Right.Max(MathF.Abs));
        return Peak(loudest * level / Math.Sqrt(power / (2 * Left.Length)));
    }

    /// <summary>Fades the last moments, because the echo of most sounds is longer than they are.</summary>
    void FadeEnd()
    {
        var moments = Math.Min((int)(0.12 * Rate), Left.Length / 3);
        foreach (var side in IsStereo ? new[] { Left, Right } : [Left])
            for (var i = 1; i <= moments; i++) side[^i] *= (float)Math.Pow(Math.Sin(Math.PI / 2 * (i - 1) / moments), 2);
    }

    /// <summary>The finished sound in 16 bits. The samples of both sides alternate.</summary>
    public short[] Finish()
    {
        if (!loops) FadeEnd();
        var sides = IsStereo ? Left.Zip(Right).SelectMany(both => new[] { both.First, both.Second }) : Left;
        return [.. sides.Select(value => (short)(Math.Clamp(value, -1, 1) * short.MaxValue))];
    }
}

/// <summary>The echo of a room: hundreds of soft repetitions at chance moments, each later one quieter and duller.</summary>
static class Reverb
{
    const int PerSecond = 1000;

    /// <summary>With another seed the same room is heard by another ear.</summary>
    public static void Apply(float[] sound, double size, double share, bool loops, int seed)
    {
        var (seconds, luck, energy) = (0.5 + 1.4 * size, new Random(seed), 0.0);
        var (wet, dull, count) = (new float[sound.Length], (float[])sound.Clone(), (int)(seconds * PerSecond));
        for (var i = 0; i < count; i++)
        {
            if (i % (count / 8) == 0) Dull(dull, loops);
            var time = (i + luck.NextDouble()) / PerSecond;
            var level = Math.Exp(-6 * time / seconds) * (luck.Next(2) == 0 ? 1 : -1);
            energy += level * level;
            Repeat(dull, wet, (int)((0.011 + time) * Wave.Rate), (float)level, loops);
        }
        var loudness = (float)(share * 0.8 / Math.Sqrt(energy));
        for (var i = 0; i < sound.Length; i++) sound[i] = (float)(sound[i] * (1 - share / 2)) + wet[i] * loudness;
    }

    /// <summary>In a loop, what goes beyond the end continues at the beginning.</summary>
    static void Repeat(float[] sound, float[] wet, int later, float level, bool loops)
    {
        if (loops) later %= sound.Length;
        else if (later >= sound.Length) return;
        AddTo(wet.AsSpan(later), sound, level);
        if (loops) AddTo(wet, sound.AsSpan(sound.Length - later), level);
    }

    static void AddTo(Span<float> sum, ReadOnlySpan<float> sound, float level)
    {
        var length = Math.Min(sum.Length, sound.Length);
        var many = MemoryMarshal.Cast<float, Vector<float>>(sum[..length]);
        var more = MemoryMarshal.Cast<float, Vector<float>>(sound[..length]);
        for (var i = 0; i < many.Length; i++) many[i] += more[i] * level;
        for (var i = many.Length * Vector<float>.Count; i < length; i++) sum[i] += sound[i] * level;
    }

    static void Dull(float[] sound, bool loops)
    {
        var soft = loops ? sound[^1] : 0;
        for (var i = 0; i < sound.Length; i++) sound[i] = soft += 0.6f * (sound[i] - soft);
    }
}
