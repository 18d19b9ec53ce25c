namespace Content.Sounds;

/// <summary>Instruments and noises. Each method returns the samples of one voice with a volume of about 1.</summary>
static class Tones
{
    const int Rate = Wave.Rate;

    /// <summary>Computes a sample for each time in seconds.</summary>
    public static float[] Make(double seconds, Func<double, double> at)
    {
        var samples = new float[(int)(seconds * Rate)];
        for (var i = 0; i < samples.Length; i++) samples[i] = (float)at((double)i / Rate);
        return samples;
    }

    /// <summary>A sine that glides from one pitch to another and fades.</summary>
    public static float[] Drop(double from, double to, double seconds, double glide = 0.06)
    {
        var phase = 0.0;
        return Make(seconds, time =>
        {
            phase += (to + (from - to) * Math.Exp(-time / glide)) / Rate;
            return Math.Sin(Math.Tau * phase) * Fade(time, seconds);
        });
    }

    /// <summary>A string that is plucked.</summary>
    public static float[] Pluck(double pitch, double seconds, double bright = 0.6, int seed = 1)
    {
        var period = Rate / pitch - 0.5;
        var line = new float[(int)period + 1];
        var (noise, last, shorter) = (new Random(seed), 0f, (float)(line.Length - period));
        for (var i = 0; i < line.Length; i++) line[i] = last = (float)(bright * (noise.NextDouble() * 2 - 1) + (1 - bright) * last);
        // else the string would begin with a thump
        var middle = line.Average();
        for (var i = 0; i < line.Length; i++) line[i] -= middle;
        var (at, before, held) = (0, 0f, (float)Math.Pow(0.001, 1 / (pitch * seconds * 1.1)));
        return Make(seconds, time =>
        {
            var now = line[at];
            var next = line[(at + 1) % line.Length];
            var heard = now + (next - now) * shorter;
            line[at] = (heard + before) * 0.5f * held;
            before = heard;
            at = (at + 1) % line.Length;
            return heard * Math.Min(1, time * 500) * Ends(time, seconds);
        });
    }

    /// <summary>Struck metal or glass: overtones that aren't multiples of the pitch and fade faster.</summary>
    public static float[] Bell(double pitch, double seconds, params ReadOnlySpan<(double Ratio, double Volume)> partials)
    {
        (double Ratio, double Volume)[] tones = partials.Length > 0
            ? partials.ToArray()
            : [(1, 1), (2.76, 0.35), (5.4, 0.14), (8.93, 0.05)];
        return Make(seconds, time =>
        {
            var sum = 0.0;
            foreach (var (ratio, volume) in tones)
                if (pitch * ratio < Rate / 2.2)
                    sum += volume * Math.Sin(Math.Tau * pitch * ratio * time) * Math.Exp(-time * ratio * 3.5 / seconds);
            return sum * Math.Min(1, time * 800) * Ends(time, seconds) * 0.7;
        });
    }

    /// <summary>A wooden flute with some breath and a vibrato that begins late.</summary>
    public static float[] Flute(double pitch, double seconds, int seed = 2)
    {
        var (phase, breath, noise) = (0.0, 0.0, new Random(seed));
        return Make(seconds + 0.12, time =>
        {
            phase += pitch * (1 + 0.004 * Math.Sin(Math.Tau * 5.2 * time) * Math.Clamp((time - 0.25) * 3, 0, 1)) / Rate;
            breath += 0.25 * (noise.NextDouble() * 2 - 1 - breath);
            var tone = Math.Sin(Math.Tau * phase) + 0.22 * Math.Sin(2 * Math.Tau * phase) + 0.1 * Math.Sin(3 * Math.Tau * phase);
            return (tone * 0.75 + breath * 0.12) * Swell(time, seconds, 0.05, 0.12);
        });
    }

    /// <summary>Several strings at slightly different pitches. With a short attack they sound like horns.</summary>
    public static float[] Strings(double pitch, double seconds, double attack = 0.35, double bright = 0.12)
    {
        double[] detuned = [0.996, 1, 1.0045];
        var (phases, soft, softer) = (new double[] { 0, 0.3, 0.7 }, 0.0, 0.0);
        return Make(seconds + 0.3, time =>
        {
            var saw = 0.0;
            for (var i = 0; i < detuned.Length; i++)
            {
                phases[i] = (phases[i] + pitch * detuned[i] / Rate) % 1;
                saw += phases[i] * 2 - 1;
            }
            soft += bright * (saw / 3 - soft);
            softer += bright * (soft - softer);
            return softer * 1.6 * Swell(time, seconds, attack, 0.3);
        });
    }

    /// <summary>Noise between two frequencies that may change with time.</summary>
    public static float[] Noise(
        double seconds, Func<double, double> low, Func<double, double> high, Func<double, double> volume, int seed = 3)
    {
        var (noise, bass, treble, treble2) = (new Random(seed), 0.0, 0.0, 0.0);
        return Make(seconds, time =>
        {
            var white = noise.NextDouble() * 2 - 1;
            var closed = Pole(high(time));
            treble += closed * (white - treble);
            treble2 += closed * (treble - treble2);
            bass += Pole(low(time)) * (treble2 - bass);
            return (treble2 - bass) * 2 * volume(time);
        });
    }

    /// <summary>Noise between two fixed frequencies that fades.</summary>
    public static float[] Hiss(double seconds, double low, double high, int seed = 3) =>
        Noise(seconds, _ => low, _ => high, time => Fade(time, seconds), seed);

    /// <summary>Falls from 1 to almost 0 within the given time.</summary>
    public static double Fade(double time, double seconds) => Math.Exp(-time * 5 / seconds) * Ends(time, seconds);

    public static double Swell(double time, double seconds, double attack, double release) =>
        Math.Min(1, time / attack) * Math.Clamp((seconds + release - time) / release, 0, 1);

    /// <summary>For noise in a loop: it lasts some seconds longer than the loop, and these lie over its beginning.</summary>
    public static double Blend(double time, double loop, double seconds) =>
        Math.Sqrt(Math.Clamp(Math.Min(time, loop + seconds - time) / seconds, 0, 1));

    /// <summary>Fades the last samples, so that the sound doesn't end with a click.</summary>
    static double Ends(double time, double seconds) => Math.Clamp((seconds - time) * 80, 0, 1);

    static double Pole(double pitch) => 1 - Math.Exp(-Math.Tau * Math.Min(pitch, Rate * 0.45) / Rate);
}
