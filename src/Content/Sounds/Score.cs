namespace Content.Sounds;

/// <summary>
/// Writes music that loops. A voice is a text with one sign for each step: a note such as F#4 begins a tone, "-" holds it, "." is a rest.
/// "|" separates bars for the reader and means nothing.
/// </summary>
sealed class Score(double secondsPerStep, int steps)
{
    static readonly string[] Names = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

    readonly Wave wave = new(secondsPerStep * steps, loops: true, stereo: true);

    public delegate float[] Instrument(double pitch, double seconds);

    public Score Voice(string notes, Instrument instrument, double volume, double side = 0, int octaves = 0)
    {
        foreach (var (sign, at, length) in Tones(Signs(notes)))
            wave.Add(instrument(Pitch(sign) * Math.Pow(2, octaves), length * secondsPerStep), at * secondsPerStep, volume, side);
        return this;
    }

    /// <summary>
    /// Plays the tones of one chord a bar, in the order of the pattern: 0 is the chord's lowest tone, 3 the same an octave higher.
    /// </summary>
    public Score Chords(string chords, string pattern, Instrument instrument, double volume, double side = 0, int octave = 3)
    {
        var (bars, broken) = (Signs(chords), Signs(pattern));
        for (var bar = 0; bar < bars.Length; bar++)
            foreach (var (signs, at, length) in Tones(broken))
                foreach (var sign in signs)
                {
                    wave.Add(
                        instrument(Tone(bars[bar], sign - '0', octave), length * secondsPerStep),
                        (bar * broken.Length + at) * secondsPerStep,
                        volume, side);
                }
        return this;
    }

    /// <summary>Repeats a rhythm to the end: "x" is a loud beat, "o" a soft one.</summary>
    public Score Beat(string rhythm, float[] drum, double volume, double side = 0)
    {
        var signs = rhythm.Replace(" ", "").Replace("|", "");
        for (var step = 0; step < steps; step++)
            if (signs[step % signs.Length] is var sign and not '.')
                wave.Add(drum, step * secondsPerStep, sign == 'x' ? volume : volume * 0.45, side);
        return this;
    }

    /// <summary>All music is equally loud, unless it means to be quiet.</summary>
    public Wave Play(double room, double share, double loudness = 0.08) => wave.Echo(room, share).Loudness(loudness);

    static string[] Signs(string text) => text.Replace("|", " ").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    static IEnumerable<(string Sign, int At, int Length)> Tones(string[] signs)
    {
        for (var i = 0; i < signs.Length; i++)
            if (signs[i] is not ("-" or ".")) yield return (signs[i], i, 1 + signs.Skip(i + 1).TakeWhile(sign => sign == "-").Count());
    }

    /// <summary>A4 is 440 Hz.</summary>
    static double Pitch(string note) => 440 * Math.Pow(2, (Array.IndexOf(Names, note[..^1]) - 9) / 12.0 + (note[^1] - '4'));

    static double Tone(string chord, int tone, int octave)
    {
        var minor = chord.EndsWith('m');
        int[] steps = [0, minor ? 3 : 4, 7];
        return Pitch($"{chord.TrimEnd('m')}{octave}") * Math.Pow(2, steps[tone % 3] / 12.0 + tone / 3);
    }
}
