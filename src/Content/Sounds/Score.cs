namespace Content.Sounds;

/// <summary>
/// Writes music. A voice is a text with one sign for each step: a note such as F#4 begins a tone, "-" holds it, "." is a rest.
/// "|" separates bars for the reader and means nothing. Chords have one sign for each bar: C/E is C major with E in the bass.
/// </summary>
sealed class Score(double secondsPerStep, int bars, int steps, bool loops = true)
{
    static readonly string[] Names = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

    readonly Wave wave = new(secondsPerStep * bars * steps, loops, stereo: loops);

    public delegate float[] Instrument(double pitch, double seconds);

    /// <param name="from">The bar in which the voice begins.</param>
    /// <param name="each">How many steps each sign lasts.</param>
    public Score Voice(string notes, Instrument instrument, double volume, double side = 0, int from = 0, int each = 1, int octaves = 0)
    {
        var signs = Signs(notes);
        if (signs.Length * each % steps != 0 || signs.Length * each > (bars - from) * steps)
            throw new ArgumentException($"{signs.Length} signs don't fill whole bars: {notes}");
        foreach (var (sign, at, length) in Tones(signs))
            Play(instrument, Key(sign) + 12 * octaves, from * steps + at * each, length * each, volume, side);
        return this;
    }

    /// <summary>
    /// Plays the tones of one chord a bar, in the order of the pattern: 0 is the first of them from the lowest key upwards, 3 the same an
    /// octave higher. So what two chords have in common stays where it is, and the other tones move by steps.
    /// </summary>
    public Score Chords(
        string chords, string pattern, Instrument instrument, double volume, double side = 0, string lowest = "C#3", int from = 0)
    {
        foreach (var (chord, bar) in Signs(chords).Select((chord, i) => (chord, from + i)))
            Break(chord, pattern, Key(lowest), bar, instrument, volume, side);
        return this;
    }

    /// <summary>
    /// As <see cref="Chords"/>, but 0 is the chord's bass. It moves by the shortest way and doesn't go far from the middle.
    /// </summary>
    public Score Bass(
        string chords, string pattern, Instrument instrument, double volume, double side = 0, string middle = "A2", int from = 0)
    {
        var last = Key(middle);
        foreach (var (chord, bar) in Signs(chords).Select((chord, i) => (chord, from + i)))
        {
            var near = (last + Key(middle)) / 2 - 5;
            last = near + Above(near, Name(chord.Split('/')[^1]));
            Break(chord, pattern, last, bar, instrument, volume, side);
        }
        return this;
    }

    /// <summary>Repeats a rhythm: "x" is a loud beat, "o" a soft one.</summary>
    /// <param name="from">The first bar.</param>
    /// <param name="until">The bar after the last one; without it, the rhythm goes on to the end.</param>
    public Score Beat(string rhythm, float[] drum, double volume, double side = 0, int from = 0, int? until = null)
    {
        var signs = rhythm.Replace(" ", "").Replace("|", "");
        for (var step = from * steps; step < (until ?? bars) * steps; step++)
            if (signs[step % signs.Length] is var sign and not '.')
                wave.Add(drum, step * secondsPerStep, sign == 'x' ? volume : volume * 0.45, side);
        return this;
    }

    /// <summary>All music is equally loud, unless it means to be quiet.</summary>
    public Wave Play(double room, double share, double loudness = 0.08) => wave.Echo(room, share).Loudness(loudness);

    void Break(string chord, string pattern, int lowest, int bar, Instrument instrument, double volume, double side)
    {
        var root = chord.Split('/')[0];
        int[] third = [0, root.EndsWith('m') ? 3 : 4, 7];
        var tones = third.Select(tone => Above(lowest, Name(root) + tone)).Order().ToArray();
        foreach (var (signs, at, length) in Tones(Signs(pattern)))
            foreach (var sign in signs)
                Play(instrument, lowest + tones[(sign - '0') % 3] + (sign - '0') / 3 * 12, bar * steps + at, length, volume, side);
    }

    void Play(Instrument instrument, int key, int at, int length, double volume, double side) =>
        wave.Add(instrument(Pitch(key), length * secondsPerStep), at * secondsPerStep, volume, side);

    static string[] Signs(string text) => text.Replace("|", " ").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    static IEnumerable<(string Sign, int At, int Length)> Tones(string[] signs)
    {
        for (var i = 0; i < signs.Length; i++)
            if (signs[i] is not ("-" or ".")) yield return (signs[i], i, 1 + signs.Skip(i + 1).TakeWhile(sign => sign == "-").Count());
    }

    static int Name(string note) => Array.IndexOf(Names, note.TrimEnd('m'));

    /// <summary>Numbers all keys of a piano by half tones.</summary>
    static int Key(string note) => Name(note[..^1]) + 12 * (note[^1] - '0');

    /// <summary>How many half tones the next key of that name is above another.</summary>
    static int Above(int key, int name) => ((name - key) % 12 + 12) % 12;

    /// <summary>A4 is 440 Hz.</summary>
    static double Pitch(int key) => 440 * Math.Pow(2, (key - 57) / 12.0);
}
