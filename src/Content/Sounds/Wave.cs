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
        if (IsStereo) Reverb.Apply(Right, size, share, loops, 23);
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

    /// <summary>A WAV file with 16-bit samples.</summary>
    public byte[] Write()
    {
        var channels = IsStereo ? 2 : 1;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        var length = Left.Length * channels * 2;
        writer.Write("RIFF"u8);
        writer.Write(36 + length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels);
        writer.Write(Rate);
        writer.Write(Rate * channels * 2);
        writer.Write((short)(channels * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(length);
        for (var i = 0; i < Left.Length; i++)
        {
            writer.Write(Sample(Left[i]));
            if (IsStereo) writer.Write(Sample(Right[i]));
        }
        writer.Flush();
        return file.ToArray();

        static short Sample(float value) => (short)(Math.Clamp(value, -1, 1) * short.MaxValue);
    }
}

/// <summary>The echo of a room: comb filters repeat the sound, all-pass filters blur the repetitions.</summary>
static class Reverb
{
    static readonly int[] Combs = [1116, 1188, 1277, 1356], Passes = [556, 225];

    public static void Apply(float[] sound, double size, double share, bool loops, int spread)
    {
        var wet = new float[sound.Length];
        foreach (var delay in Combs) Comb(sound, wet, delay + spread, (float)(0.72 + 0.22 * size), loops);
        foreach (var delay in Passes) Pass(wet, delay + spread, loops);
        for (var i = 0; i < sound.Length; i++) sound[i] = (float)(sound[i] * (1 - share) + wet[i] * share * 0.3);
    }

    /// <summary>A loop is processed twice, so that its beginning contains the echo of its end.</summary>
    static void Comb(float[] sound, float[] wet, int delay, float feedback, bool loops)
    {
        var (line, at, dull) = (new float[delay], 0, 0f);
        for (var i = loops ? -sound.Length : 0; i < sound.Length; i++)
        {
            var echo = line[at];
            dull += 0.7f * (echo - dull);
            line[at] = sound[i < 0 ? i + sound.Length : i] + dull * feedback;
            at = (at + 1) % delay;
            if (i >= 0) wet[i] += echo;
        }
    }

    static void Pass(float[] sound, int delay, bool loops)
    {
        var (line, at, dry) = (new float[delay], 0, (float[])sound.Clone());
        for (var i = loops ? -sound.Length : 0; i < sound.Length; i++)
        {
            var (now, echo) = (dry[i < 0 ? i + sound.Length : i], line[at]);
            line[at] = now + echo * 0.5f;
            at = (at + 1) % delay;
            if (i >= 0) sound[i] = echo - now * 0.5f;
        }
    }
}
