/*
 * Holds the longer pieces as text and lets Score turn them into waves. A Score gets the seconds
 * per step, the number of bars and the steps in a bar; Bass and Chords then lay a pattern over one
 * chord per bar, Voice writes out a melody, Beat sets the drums, and Play ends the chain.
 * Instruments are functions from pitch and seconds to samples, while drums are finished samples.
 * Nothing but counting ties the parts together: chords, melodies and the bars at which voices
 * enter must agree, or a tune slides off its harmony. Bars are counted from zero.
 */
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>
/// The music of each mode. All pieces grow from four notes, D A C G: two falling fourths, the second a step lower. The bass moves against
/// the tune. Each piece ends on the dominant, so that it wants to begin again.
/// </summary>
static class Music
{
    // strings that are plucked together begin with noises of their own, or these would add up to a knock
    static float[] Harp(double pitch, double seconds) => Pluck(pitch, Math.Max(seconds, 1.6), 0.5, (int)pitch);
    /// <summary>
    /// However short the written note, it rings for at least 1.8 seconds, so notes overlap as in a
    /// real music box. Fanfares plays on this too, and on Horn and Drum.
    /// </summary>
    public static float[] Box(double pitch, double seconds) => Bell(pitch, Math.Max(seconds, 1.8));
    /// <summary>
    /// A note lasts a little longer than written, but within 0.6 and 0.9 seconds: 0.2 becomes 0.6,
    /// 0.5 becomes 0.75, and 1 becomes 0.9. This keeps fast lines dry, where Harp would blur them.
    /// </summary>
    static float[] Lute(double pitch, double seconds) => Pluck(pitch, Math.Clamp(seconds + 0.25, 0.6, 0.9), 0.5, (int)pitch);
    /// <summary>
    /// One seed serves all pitches, unlike Harp and Lute. That suits a line of single notes; in a
    /// chord the equal noises would add up to the knock described above.
    /// </summary>
    static float[] Bass(double pitch, double seconds) => Pluck(pitch, Math.Max(seconds, 0.8), 0.22, seed: 7);
    /// <summary>
    /// The missing 8 percent leaves a breath before the next note, so that a repeated pitch is
    /// heard as two notes: 0.2 seconds sound for 0.184.
    /// </summary>
    public static float[] Horn(double pitch, double seconds) => Strings(pitch, seconds * 0.92, 0.04, 0.22);
    /// <summary>
    /// Little more than half of the written length sounds, which makes short, separate strokes. In
    /// Attack a single step of 0.115 seconds gives about 0.063.
    /// </summary>
    static float[] Bow(double pitch, double seconds) => Strings(pitch, seconds * 0.55, 0.015, 0.2);
    static float[] Whistle(double pitch, double seconds) => Flute(pitch, seconds * 0.95);
    /// <summary>
    /// Takes the full length, without the gap that Horn and Whistle leave, so that one held chord
    /// reaches to the next.
    /// </summary>
    static float[] Choir(double pitch, double seconds) => Strings(pitch, seconds, 0.5, 0.07);

    /// <summary>
    /// Zip adds the two sounds sample by sample and would stop at the shorter, so both get the same
    /// 0.42 seconds. The array is made once and shared by all pieces with a drum, Fanfares
    /// included, so nobody may write into it.
    /// </summary>
    public static readonly float[] Drum = [.. Drop(150, 62, 0.42).Zip(Hiss(0.42, 60, 900), (skin, hand) => skin + hand * 0.25f)];
    /// <summary>
    /// Here the noise is stronger than the tone, 0.6 to 0.5, where Drum keeps it to a quarter. That
    /// makes a dry click in place of a boom.
    /// </summary>
    static readonly float[] Rim = [.. Drop(420, 330, 0.09).Zip(Hiss(0.09, 900, 6000), (skin, hand) => skin * 0.5f + hand * 0.6f)];
    /// <summary>
    /// At 0.08 seconds it is shorter than the quickest step in use, 0.115 in Attack, so strokes on
    /// neighbouring steps stay apart.
    /// </summary>
    static readonly float[] Shaker = Hiss(0.08, 3500, 11000);

    /// <summary>The tune of the house, a question: it falls, climbs, and stays open.</summary>
    const string Tune = """
        D5 - - A4 - - | C5 - - G4 - A4 | A#4 - - D5 - C5 | A4 - - - - -
        A#4 - C5 D5 - - | F5 - E5 D5 - - | D5 - C5 A#4 - A4 | A4 - - C#5 - - |
        """;
    /// <summary>
    /// One chord for each of the eight bars of Tune, with the bass note after the slash, so C/E is
    /// C over E. The space at the end is needed because other chords are joined on directly:
    /// without it, A and Dm would become ADm.
    /// </summary>
    const string TuneChords = "Dm C/E A#/F F Gm Dm/F A# A ";

    /// <summary>Begins like the question and finds home.</summary>
    const string Answer = """
        D5 - - A4 - - | E5 - - C5 - D5 | F5 - - D5 - C5 | C5 - - A4 - -
        A#4 - D5 G5 - F5 | E5 - - C#5 - - | D5 - - - - - | - - - . . . |
        """;
    /// <summary>
    /// The melody reaches its last D5 in the seventh bar and holds it into the eighth, hence Dm
    /// twice. This is the only one of the three parts that closes at home; the others stop on A and
    /// lead onward.
    /// </summary>
    const string AnswerChords = "Dm C A# F/A Gm A Dm Dm ";

    /// <summary>The sun comes out for a while.</summary>
    const string Bright = """
        A5 - C6 A5 - F5 | G5 - - E5 - - | A#5 - A5 G5 - - | A5 - - F5 - -
        D5 - F5 A#5 - A5 | A5 - - C6 - - | A#5 - A5 G5 - F5 | E5 - - C#5 - -
        """;
    /// <summary>
    /// The last chord is A, under a C#5 in the melody, which pulls back to the Dm where Tune
    /// begins.
    /// </summary>
    const string BrightChords = "F C/E Gm/D Dm A# F/A Gm A ";

    /// <summary>The player's own fortress: calm.</summary>
    [Sound]
    public static Wave Fortress()
    {
        // the third part turns the four notes upside down
        const string chords = TuneChords + AnswerChords + BrightChords + "Dm/F C/E A#/D A/C# Gm C F A | Dm C/E A#/F F Gm Dm/F Gm/A# A";
        // Forty bars of 6 steps at 0.33 seconds last 79.2 seconds, and the chords come in five
        // groups of eight to match. Tune and Answer fill bars 0 to 15. Box enters at 14 with two
        // bars of its own, so that Bright starts exactly at 16, where its chords do. Horn has bars
        // 24 to 27 and Whistle 28 to 39, with Box above it from 32.
        return new Score(0.33, 40, 6)
            .Bass(chords, "0 - - - - 2", Harp, 0.36, 0)
            .Chords(chords, "0 1 2 3 2 1", Harp, 0.26, -0.25, "C#4")
            .Chords(chords, "012 - - - - -", Choir, 0.1, 0.2)
            .Voice(Tune + Answer, Whistle, 0.3, 0.15)
            .Voice(". . . D5 - F5 | A5 - - - - - |" + Bright, Box, 0.34, -0.1, 14)
            .Voice("A4 - - D5 - - | G4 - - C5 - - | F4 - - A#4 - - | E4 - - A4 - -", Horn, 0.24, -0.15, 24)
            .Voice("""
                A#4 - D5 G5 - F5 | E5 - G5 E5 - C5 | A4 - C5 F5 - A5 | E5 - - C#5 - E5
                D5 - - A4 - - | C5 - - G4 - A4 | A#4 - - D5 - F5 | F5 - E5 C5 - A4
                D5 - G5 A#5 - A5 | A5 - G5 F5 - D5 | G5 - F5 D5 - - | E5 - - C#5 - -
                """, Whistle, 0.3, 0.15, 28)
            .Voice("""
                . . . F5 - A5 | G5 - - E5 - - | F5 - - A#5 - - | A5 - - - - -
                . . . . . . | . . . . . . | . . . . . . | . . . A5 - G5
                """, Box, 0.2, -0.1, 32)
            .Play(0.75, 0.32);
    }

    /// <summary>The planning of an attack: the tune on tiptoe, on plucked strings, and somebody who answers.</summary>
    [Sound]
    public static Wave Planning()
    {
        // Six groups of eight chords, one for each of the 48 bars. Each group ends with a space or
        // a bar line before the next is joined on, so no two names run together.
        const string chords =
            TuneChords + "Dm/F Dm Gm Gm/A# C F/A Gm A | F Dm/F A# C F/A A# C F | A# F/A Gm Dm/F C/E Dm Gm/A# A |"
            + "Dm C A# F/A Gm Dm A# A | A# C Dm/F Dm Gm Dm/F A A/C#";
        // The 48 bars of 8 steps last 76.8 seconds. Lute is written out for all of them, while Box
        // enters at bar 3 and so has 45, many of them rests. The patterns for Bass and Chords fill
        // one bar, but those for Beat have sixteen steps and span two.
        return new Score(0.2, 48, 8)
            .Bass(chords, "0 . . 2 3 . 0 .", Bass, 0.3, 0, "G2")
            .Chords(chords, ". . 123 . . . 123 .", Lute, 0.24, 0.35)
            .Voice("""
                D5 - . A4 - . . . | C5 - . G4 - . A4 . | A#4 - . D5 - . C5 . | A4 - - - . . . .
                A#4 - . C5 . . D5 . | F5 - . E5 . . D5 . | D5 - . A#4 . . C5 . | A4 - . C#5 - - . .
                . . . . A4 . D5 . | F5 - - E5 . . D5 . | . . . . A#4 . D5 . | G5 - - F5 . . D5 .
                E5 - . C5 - . G4 . | A4 - . C5 - . F5 . | D5 - . G4 . . A#4 . | A4 - - C#5 - - E5 .
                F5 - . C5 - . . . | D5 - . A4 - . . . | A#4 - . F4 - . A#4 . | G4 - - C5 - . . .
                . . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . C5 . F5 .
                D5 - . F5 . . D5 . | C5 - . F5 . . C5 . | A#4 - . D5 . . A#4 . | A4 - . D5 . . A4 .
                G4 - . C5 . . E5 . | F5 - . D5 . . A4 . | A#4 - . D5 . . G5 . | E5 - - C#5 - - . .
                D5 - . A4 - . . . | E5 - . C5 - . D5 . | F5 - . D5 - . C5 . | C5 - - A4 - - . .
                A#4 - . D5 . . G5 . | F5 - . D5 . . A4 . | A#4 - . F5 . . D5 . | E5 - . C#5 - - . .
                D5 - - - . . F5 . | E5 - - - . . G5 . | F5 - . D5 . . A4 . | D5 - - - . . . .
                A#4 - . G4 . . D5 . | A4 - . F4 . . D5 . | C#5 - - - . . E5 . | A4 - - - . . . .
                """, Lute, 0.46, -0.3)
            .Voice("""
                . . . . F5 . A5 . | . . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . . . . .
                D5 - - - . . . . | . . . . . . . . | D5 - - - . . . . | . . . . . . . .
                . . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . . . . .
                . . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . E5 . G5 .
                C5 - - - F5 - - - | D5 - - - F5 - A#5 - | G5 - - - E5 - - - | F5 - - - - - . .
                F5 - - - - - - - | . . . . F5 - A5 - | G5 - - - - - - - | . . . . D5 - F5 -
                E5 - - - - - - - | . . . . . . . . | . . . . . . . . | . . . . . . . .
                F5 - - - D5 - - - | G5 - - - E5 - - - | D5 - - - A#4 - - - | F5 - - - A5 - - -
                G5 - - - D5 - - - | A5 - - - F5 - - - | F5 - - - A#5 - - - | A5 - - - - - . .
                . . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . F5 . A5 .
                G5 - - - . . . . | F5 - - - . . . . | E5 - - - . . . . | . . . . . . . .
                """, Box, 0.13, 0.2, 3)
            .Beat("x . . o . . x . . . . . x . o .", Drum, 0.16)
            .Beat(". . o . x . o . . . o . x . o o", Shaker, 0.12, 0.5)
            .Play(0.5, 0.24, 0.06);
    }

    /// <summary>The attack: fast, with horns and drums. It leaves D minor, fights its way back, and calls the four notes.</summary>
    [Sound]
    public static Wave Attack()
    {
        // Eight signs stand in each bar, but a bar has sixteen steps, so this must be played with
        // two steps to a sign. Both uses do so, and set it an octave lower.
        const string theme = """
            D5 - - A4 - - A4 - | C5 - - G4 - - A4 - | A#4 - - C5 D5 - F5 - | C5 - - - A4 - - -
            A#4 - - C5 D5 - G5 - | F5 - - E5 D5 - A4 - | A#4 - - D5 G5 - F5 - | E5 - - - C#5 - - -
            """;
        // Starts like TuneChords but differs from the fifth bar on, so the two cannot be
        // exchanged. The space at the end is needed here as well.
        const string themeChords = "Dm C/E A#/F F Gm/A# Dm/F Gm A ";
        // The chords of the theme stand at bars 0 to 7 and again at 32 to 39, just where Horn
        // plays it. A change in the length of the groups between them would part the second theme
        // from its harmony.
        const string chords =
            themeChords + "Dm C A# F/A Gm Dm/F Gm C | F D#/G A# F/A Gm C/E F F |"
            + "Gm/A# Gm/A# F/A F/A D#/G D#/G A A |" + themeChords + "Dm F C/E Gm A#/D Gm/A# A A";
        // The 48 bars of 16 steps last 88.32 seconds. Horn carries the melody throughout, in parts
        // that start at bars 0, 8, 32 and 40, and Whistle joins at 24 and stays to the end. The
        // three drum patterns meet without overlap, because the second number is the first bar no
        // longer played: 0 to 16, 16 to 24, and 24 onward. The middle one is sparser, so that the
        // return of the full beat is felt as Whistle enters.
        return new Score(0.115, 48, 16)
            .Chords(chords, "0 . 0 0 2 . 0 0 3 . 0 0 2 . 1 .", Bow, 0.34, -0.2)
            .Bass(chords, "0 - - 0 - - 0 - 0 - - 0 - - 2 -", Bass, 0.55, 0, "F2")
            .Voice(theme, Horn, 0.35, 0.15, 0, 2, -1)
            .Voice("""
                D5 - - A4 - - A4 - | E5 - - C5 - - D5 - | F5 - - D5 - - F5 - | F5 - - - C5 - - -
                D5 - - G5 - - F5 - | F5 - - D5 - - A4 - | A#4 - - D5 - - G5 - | G5 - - - E5 - - -
                F5 - - - - C5 - - | D#5 - - - - A#4 - - | D5 - - - F5 - - - | C5 - - - A4 - - -
                A#4 - - C5 D5 - - - | C5 - - D5 E5 - - - | A4 - - C5 F5 - - - | F5 - - - - - . .
                D5 - - G5 - - - - | - - - - . . . . | C5 - - F5 - - - - | - - - - . . . .
                A#4 - - D#5 - - - - | - - - - . . . . | A4 - - E5 - - - - | - - - - C#5 - - -
                """, Horn, 0.38, 0.15, 8, 2)
            .Voice(theme, Horn, 0.36, 0.15, 32, 2, -1)
            .Voice("""
                D5 - - - - - - - | A4 - - - - - - - | C5 - - - - - - - | G4 - - - - - - -
                A#4 - - - D5 - - - | G5 - - - D5 - - - | E5 - - - - - - - | C#5 - - - - - . .
                """, Horn, 0.4, 0.15, 40, 2)
            .Voice("""
                . . . . . . . . | D6 A#5 G5 A#5 D6 A#5 G5 D5 | . . . . . . . . | C6 A5 F5 A5 C6 A5 F5 C5
                . . . . . . . . | A#5 G5 D#5 G5 A#5 G5 D#5 A#4 | . . . . . . . . | C#6 A5 E5 A5 C#6 E6 C#6 A5
                F5 - - - - - - - | G5 - - - - - - - | D6 - - - A#5 - - - | A5 - - - - - - -
                D6 - - - A#5 - - - | A5 - - - - - - - | G5 - - - A#5 - - - | A5 - - - - - - -
                D6 A5 F5 A5 D6 A5 F5 D5 | C6 A5 F5 A5 C6 A5 F5 A5 | G5 E5 C5 E5 G5 C6 G5 E5 | A#5 G5 D5 G5 A#5 D6 A#5 G5
                F5 D5 A#4 D5 F5 A#5 F5 D5 | D6 A#5 G5 A#5 D6 A#5 G5 D5 | C#6 A5 E5 A5 C#6 E6 C#6 A5 | E5 - - - - - . .
                """, Whistle, 0.18, 0.3, 24, 2)
            .Beat("x . . o . . x . x . . o . . o o", Drum, 0.62, 0, 0, 16)
            .Beat("x . . . . . o . x . . . . . o .", Drum, 0.55, 0, 16, 24)
            .Beat("x . . o . . x . x . . o . . o o", Drum, 0.62, 0, 24)
            .Beat(". . . . x . . . . . . . x . . o", Rim, 0.3, 0.1)
            .Beat("o . x . o . x . o . x . o . x o", Shaker, 0.14, -0.4)
            .Play(0.45, 0.2);
    }

    /// <summary>The fight against a gatekeeper: heavy steps, a choir, and the old tune in the horns, half as fast.</summary>
    [Sound]
    public static Wave Gatekeeper()
    {
        // Twenty chords: two bars of Dm as an opening, then groups of eight, four and six, which
        // belong to the horn parts that enter at bars 2, 10 and 14.
        const string chords = "Dm Dm Dm C/E A#/D A Gm/A# Dm/A A A | Gm/A# F/A D#/G A | Dm C A# Gm A A";
        // Twenty bars of 24 steps last 67.2 seconds. Each sign in the horn parts takes six steps,
        // or 0.84 seconds, so four of them fill a bar, while the patterns for bass, bow and drums
        // spell out every step. A pattern therefore needs 24 signs and a horn bar only 4.
        return new Score(0.14, 20, 24)
            .Bass(chords, "0 - - . 0 - . 0 0 - - . 0 - - . 0 . 0 . 1 . 2 .", Bass, 0.7, 0, "D2")
            .Chords(chords, "0 . 0 . 3 . 0 . 2 . 0 . 0 . 0 . 3 . 2 . 1 . 0 .", Bow, 0.3, -0.25)
            .Chords(chords, "012 - - - - - - - - - - - 123 - - - - - - - - - - -", Choir, 0.2, 0.25, "C#4")
            .Voice("""
                D5 - A4 - | C5 - G4 A4 | A#4 - D5 C5 | A4 - C#5 E5 | G5 - D5 E5 | F5 - D5 - | E5 - C#5 - | A4 - . .
                """, Horn, 0.36, 0.1, 2, 6)
            .Voice("D4 - G4 - | C4 - F4 - | A#3 - D#4 - | A3 - E4 C#4", Horn, 0.42, 0.1, 10, 6)
            .Voice("D5 - A4 - | E5 - C5 D5 | F5 - D5 - | A#4 - D5 G5 | E5 - - - | C#5 - . .", Horn, 0.36, 0.1, 14, 6)
            .Beat("x . . . . . o . x . . . x . . . . . o . o . o .", Drum, 0.85)
            .Beat(". . . . x . . . . . . . . . . . x . . . . x . x", Rim, 0.3, 0.2)
            .Play(0.8, 0.3);
    }

    /// <summary>
    /// A fight is over: a last chord, and then only harp and choir, until the player has seen what it brought. No chord has a third, so the
    /// calls of victory and defeat both fit over it, and the dominant comes when the stars are counted.
    /// </summary>
    [Sound]
    public static Wave Aftermath() => new Score(0.3, 8, 8)
        .Voice("D3 - - - - - . .", Horn, 0.2, -0.2)
        .Voice("A3 - - - - - . .", Horn, 0.2, 0.2)
        .Beat("x . . . . . . .", Drum, 0.5, until: 1)
        .Voice("""
            D2 - - - A2 - - - | G2 - - - D3 - - - | A2 - - - E3 - - - | D2 - - - A2 - - -
            D2 - - - A2 - - - | C3 - - - G2 - - - | G2 - - - D3 - - - | A2 - - - E3 - - -
            """, Harp, 0.4)
        .Voice("""
            . . . . A3 D4 A4 D5 | . . G3 D4 A4 - D5 - | . . A3 E4 A4 - E5 - | . . A3 D4 E4 - A4 -
            . . A3 D4 A4 - - - | . . G3 D4 G4 - - - | . . G3 D4 A4 - D5 - | . . A3 E4 A4 - E5 -
            """, Harp, 0.3, -0.25)
        .Voice("D4 | D4 | E4 | D4 | D4 | D4 | D4 | E4", Choir, 0.2, 0.2, each: 8)
        .Voice("A4 | G4 | A4 | A4 | A4 | G4 | G4 | A4", Choir, 0.18, -0.2, each: 8)
        .Voice("D5 - - A4 - - - - | C5 - - G4 - - - - | A4 - - D5 - - - - | E5 - - - - - - -", Box, 0.2, 0.1, from: 4)
        .Play(0.8, 0.35, 0.07);

    /// <summary>The kingdom's map: wide and slow. In its middle somebody thinks of home.</summary>
    [Sound]
    public static Wave Kingdoms()
    {
        // Five groups of eight make the 40 bars. TuneChords is the third, at bars 16 to 23, and
        // has to stay there because Tune enters at 16.
        const string chords =
            "F D#/G A# F/A Dm Gm A# C | F C/E Dm A# Gm C F F |" + TuneChords
            + "A# F/A Gm Dm D# A#/D C C | F D#/G A# F/A Gm Dm A# C";
        // Forty bars of 6 steps last 72 seconds. Horn opens with sixteen bars, takes up Tune an
        // octave lower at 16, and leaves bars 24 to 31 to Whistle. From 32 Horn and Box share the
        // last eight bars, Box at little more than half the loudness.
        return new Score(0.3, 40, 6)
            .Bass(chords, "0 - - - - 2", Harp, 0.34, 0)
            .Chords(chords, "0 1 3 2 3 1", Harp, 0.25, 0.25, "C4")
            .Chords(chords, "012 - - - - -", Choir, 0.13, -0.2, "C3")
            .Voice("""
                F5 - - C5 - - | D#5 - - A#4 - C5 | D5 - - F5 - D5 | C5 - - - - -
                D5 - E5 F5 - - | G5 - F5 D5 - - | A#4 - D5 F5 - D5 | C5 - - E5 - -
                F5 - - C5 - - | G5 - - E5 - - | F5 - - D5 - C5 | D5 - - A#4 - -
                A#4 - D5 G5 - F5 | E5 - - G5 - - | F5 - - - - - | - - - . . .
                """, Horn, 0.2, 0.1)
            .Voice(Tune, Horn, 0.17, -0.1, 16, octaves: -1)
            .Voice("""
                D5 - - F5 - - | C5 - - F5 - - | D5 - - G5 - - | F5 - - A5 - -
                G5 - - A#5 - - | F5 - - A#5 - - | G5 - - C6 - - | C6 - A#5 G5 - E5
                """, Whistle, 0.2, 0.2, 24)
            .Voice("""
                F5 - - C5 - - | D#5 - - A#4 - C5 | D5 - - F5 - G5 | F5 - - C5 - -
                D5 - - G5 - - | F5 - - D5 - - | D5 - F5 D5 - F5 | E5 - - G5 - -
                """, Horn, 0.2, 0.1, 32)
            .Voice("""
                . . . A5 - F5 | G5 - - - - - | . . . A#5 - - | A5 - - - - -
                A#5 - - D6 - - | A5 - - - - - | F5 - - A#5 - - | G5 - - C6 - -
                """, Box, 0.12, -0.3, 32)
            .Play(0.85, 0.35);
    }

    /// <summary>The first tutorial: a music box.</summary>
    [Sound]
    public static Wave FTUE()
    {
        // The chords of Tune come first and last, around those of Answer and Bright, in the same
        // order as the melodies below: four times eight bars.
        const string chords = TuneChords + AnswerChords + BrightChords + TuneChords;
        // The 32 bars of 6 steps last 69.12 seconds. Tune and Answer are raised by an octave to
        // suit the music box, so that the F5 at the top of Tune becomes F6. Bright stays as
        // written, since it already climbs to C6.
        return new Score(0.36, 32, 6)
            .Bass(chords, "0 - - - 2 -", Harp, 0.28, 0)
            .Chords(chords, ". . 0 . 2 1", Harp, 0.22, -0.2, "C#4")
            .Voice(Tune + Answer, Box, 0.34, 0.1, octaves: 1)
            .Voice(Bright, Box, 0.34, 0.1, 16)
            .Voice(Tune, Box, 0.34, 0.1, 24, octaves: 1)
            .Play(0.8, 0.35);
    }
}
