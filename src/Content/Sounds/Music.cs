using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>The music of each mode. All pieces are variations of one tune.</summary>
static class Music
{
    // strings that are plucked together begin with noises of their own, or these would add up to a knock
    static float[] Harp(double pitch, double seconds) => Pluck(pitch, Math.Max(seconds, 1.6), 0.5, (int)pitch);
    static float[] Box(double pitch, double seconds) => Bell(pitch, Math.Max(seconds, 1.8));
    static float[] Lute(double pitch, double seconds) => Pluck(pitch, Math.Clamp(seconds + 0.25, 0.6, 0.9), 0.5, (int)pitch);
    static float[] Bass(double pitch, double seconds) => Pluck(pitch, Math.Max(seconds, 0.8), 0.22, seed: 7);
    static float[] Horn(double pitch, double seconds) => Strings(pitch, seconds * 0.92, 0.04, 0.22);
    static float[] Bow(double pitch, double seconds) => Strings(pitch, seconds * 0.55, 0.015, 0.2);
    static float[] Choir(double pitch, double seconds) => Strings(pitch, seconds, 0.5, 0.07);

    static readonly float[] Drum = [.. Drop(150, 62, 0.42).Zip(Hiss(0.42, 60, 900), (skin, hand) => skin + hand * 0.25f)];
    static readonly float[] Rim = [.. Drop(420, 330, 0.09).Zip(Hiss(0.09, 900, 6000), (skin, hand) => skin * 0.5f + hand * 0.6f)];
    static readonly float[] Shaker = Hiss(0.08, 3500, 11000);

    /// <summary>The player's own fortress: calm.</summary>
    [Sound] public static Wave Fortress() => new Score(0.33, 24 * 6)
        .Chords("Dm C A# F Gm Dm A# A | Dm C A# F Gm A Dm Dm | F C Gm Dm A# F Gm A", "0 2 3 4 3 2", Harp, 0.34, -0.25)
        .Chords("Dm C A# F Gm Dm A# A | Dm C A# F Gm A Dm Dm | F C Gm Dm A# F Gm A", "012 - - - - -", Choir, 0.1, 0.2)
        .Voice("""
            D5 - - A4 - - | C5 - - G4 - A4 | A#4 - - D5 - C5 | A4 - - - - -
            A#4 - C5 D5 - - | F5 - E5 D5 - - | D5 - C5 A#4 - A4 | A4 - - C#5 - -
            D5 - - A4 - - | E5 - - C5 - D5 | F5 - - D5 - C5 | C5 - - A4 - -
            A#4 - D5 G5 - F5 | E5 - - C#5 - - | D5 - - - - - | - - - . . .
            """, (pitch, seconds) => Flute(pitch, seconds), 0.3, 0.15)
        .Voice("""
            . . . . . . | . . . . . . | . . . . . . | . . . . . .
            . . . . . . | . . . . . . | . . . . . . | . . . . . .
            . . . . . . | . . . . . . | . . . . . . | . . . . . .
            . . . . . . | . . . . . . | . . . D5 - F5 | A5 - - - - -
            A5 - C6 A5 - F5 | G5 - - E5 - - | A#5 - A5 G5 - - | A5 - - F5 - -
            D5 - F5 A#5 - A5 | A5 - - C6 - - | A#5 - A5 G5 - F5 | E5 - - C#5 - -
            """, Box, 0.26, -0.1)
        .Play(0.75, 0.32);

    /// <summary>The planning of an attack: the tune on tiptoe, on plucked strings, and somebody who answers.</summary>
    [Sound] public static Wave Planning() => new Score(0.2, 32 * 8)
        .Chords(
            "Dm C A# F Gm Dm A# A | Dm Dm Gm Gm C F Gm A | Dm C A# F Gm Dm A# A | A# C Dm Dm Gm Dm A A",
            "0 . . 2 3 . 0 .", Bass, 0.3, 0, 2)
        .Chords(
            "Dm C A# F Gm Dm A# A | Dm Dm Gm Gm C F Gm A | Dm C A# F Gm Dm A# A | A# C Dm Dm Gm Dm A A",
            ". . 123 . . . 123 .", Lute, 0.24, 0.35)
        .Voice("""
            D5 - . A4 - . . . | C5 - . G4 - . A4 . | A#4 - . D5 - . C5 . | A4 - - - . . . .
            A#4 - . C5 . . D5 . | F5 - . E5 . . D5 . | D5 - . C5 . . A#4 . | A4 - . C#5 - - . .
            . . . . A4 . D5 . | F5 - - E5 . . D5 . | . . . . A#4 . D5 . | G5 - - F5 . . D5 .
            E5 - . C5 - . G4 . | A4 - . C5 - . F5 . | D5 - . A#4 . . G4 . | A4 - - C#5 - - E5 .
            D5 - . A4 - . . . | E5 - . C5 - . D5 . | F5 - . D5 - . C5 . | C5 - - A4 - - . .
            A#4 - . D5 . . G5 . | F5 - . D5 . . A4 . | A#4 - . D5 . . F5 . | E5 - . C#5 - - . .
            D5 - - - . . F5 . | E5 - - - . . G5 . | F5 - . D5 . . A4 . | D5 - - - . . . .
            A#4 - . G4 . . D5 . | A4 - . F4 . . D5 . | C#5 - - - . . E5 . | A4 - - - . . . .
            """, Lute, 0.46, -0.3)
        .Voice("""
            . . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . F5 . A5 .
            . . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . . . . .
            D5 - - - . . . . | . . . . . . . . | D5 - - - . . . . | . . . . . . . .
            . . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . . . . .
            F5 - - - D5 - - - | G5 - - - E5 - - - | D5 - - - A#4 - - - | F5 - - - A5 - - -
            G5 - - - D5 - - - | A5 - - - F5 - - - | F5 - - - A#5 - - - | A5 - - - - - . .
            . . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . F5 . A5 .
            G5 - - - . . . . | F5 - - - . . . . | E5 - - - . . . . | . . . . . . . .
            """, Box, 0.13, 0.2)
        .Beat("x . . o . . x . . . . . x . o .", Drum, 0.16)
        .Beat(". . o . x . o . . . o . x . o o", Shaker, 0.12, 0.5)
        .Play(0.5, 0.24, 0.06);

    /// <summary>The attack: fast, with horns and drums.</summary>
    [Sound] public static Wave Attack() => new Score(0.115, 16 * 24)
        .Chords("Dm A# C Dm Dm A# C A | Dm F C Gm Dm F A A | Dm A# C Dm Gm Dm A Dm", "0 . 0 0 2 . 0 0 3 . 0 0 2 . 1 .", Bow, 0.34, -0.2, 3)
        .Chords("Dm A# C Dm Dm A# C A | Dm F C Gm Dm F A A | Dm A# C Dm Gm Dm A Dm", "0 - - 0 - - 0 - 0 - - 0 - - 2 -", Bass, 0.55, 0, 2)
        .Voice("""
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            D4 - - - - - A4 - - - - - G4 - F4 - | F4 - - - D4 - - - - - - - C4 - D4 -
            E4 - - - - - G4 - - - - - F4 - E4 - | C#4 - - - - - - - E4 - - - A4 - - -
            D5 - - - - - A4 - - - - - A4 - C5 - | A4 - - - F4 - - - - - - - F4 - G4 -
            G4 - - - - - E4 - - - - - C4 - E4 - | D4 - - - A#3 - - - D4 - - - G4 - - -
            F4 - - - - - D4 - - - - - F4 - A4 - | C5 - - - A4 - - - F4 - - - A4 - - -
            C#5 - - - - - - - - - - - A4 - - - | E4 - - - C#4 - - - . . . . . . . .
            """, Horn, 0.34, 0.15)
        .Voice("""
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . .
            D6 - A5 - F5 - A5 - D6 - A5 - F5 - D5 - | D6 - A#5 - F5 - A#5 - D6 - F6 - D6 - A#5 -
            C6 - G5 - E5 - G5 - C6 - E6 - C6 - G5 - | D6 - - - A5 - - - F5 - - - . . . .
            A#5 - G5 - D5 - G5 - A#5 - D6 - A#5 - G5 - | A5 - F5 - D5 - F5 - A5 - D6 - A5 - F5 -
            C#6 - A5 - E5 - A5 - C#6 - E6 - C#6 - A5 - | D6 - - - - - - - . . . . . . . .
            """, (pitch, seconds) => Flute(pitch, seconds * 0.9), 0.2, 0.3)
        .Beat("x . . o . . x . x . . o . . o o", Drum, 0.62)
        .Beat(". . . . x . . . . . . . x . . o", Rim, 0.3, 0.1)
        .Beat("o . x . o . x . o . x . o . x o", Shaker, 0.14, -0.4)
        .Play(0.45, 0.2);

    /// <summary>The fight against a gatekeeper: heavy steps, a choir, and the old tune in the horns, half as fast.</summary>
    [Sound] public static Wave Gatekeeper() => new Score(0.14, 12 * 24)
        .Chords("Dm Dm A# A Dm C A# A Gm Dm A A", "0 - - . 0 - . 0 0 - - . 0 - - . 0 . 0 . 1 . 2 .", Bass, 0.7, 0, 1)
        .Chords("Dm Dm A# A Dm C A# A Gm Dm A A", "0 . 0 . 3 . 0 . 2 . 0 . 0 . 0 . 3 . 2 . 1 . 0 .", Bow, 0.3, -0.25, 3)
        .Chords("Dm Dm A# A Dm C A# A Gm Dm A A", "012 - - - - - - - - - - - 123 - - - - - - - - - - -", Choir, 0.2, 0.25, 4)
        .Voice("""
            . . . . . . . . . . . . . . . . . . . . . . . . | . . . . . . . . . . . . . . . . . . . . . . . .
            D4 - - - - - - - - - - - A3 - - - - - - - - - - - | C#4 - - - - - - - - - - - E4 - - - - - A3 - - - - -
            D5 - - - - - - - - - - - A4 - - - - - - - - - - - | C5 - - - - - - - - - - - G4 - - - - - A4 - - - - -
            A#4 - - - - - - - - - - - D5 - - - - - C5 - - - - - | A4 - - - - - - - - - - - C#5 - - - - - E5 - - - - -
            G5 - - - - - F5 - - - - - D5 - - - - - A#4 - - - - - | A4 - - - - - - - - - - - D5 - - - - - F5 - - - - -
            E5 - - - - - - - - - - - C#5 - - - - - - - - - - - | A4 - - - - - - - - - - - . . . . . . . . . . . .
            """, Horn, 0.36, 0.1)
        .Beat("x . . . . . o . x . . . x . . . . . o . o . o .", Drum, 0.85)
        .Beat(". . . . x . . . . . . . . . . . x . . . . x . x", Rim, 0.3, 0.2)
        .Play(0.8, 0.3);

    /// <summary>The kingdom's map: wide and slow.</summary>
    [Sound] public static Wave Kingdoms() => new Score(0.3, 16 * 6)
        .Chords("F G F C A# F G G F G Am Dm A# C F F", "0 2 3 5 4 3", Harp, 0.32, 0.25)
        .Chords("F G F C A# F G G F G Am Dm A# C F F", "012 - - - - -", Choir, 0.13, -0.2)
        .Voice("""
            C5 - - F5 - - | D5 - - B4 - - | A4 - C5 F5 - E5 | E5 - - - - - | D5 - - F5 - D5 | C5 - - A4 - - | B4 - C5 D5 - - | D5 - - . . .
            C5 - - F5 - - | G5 - - D5 - - | E5 - D5 C5 - - | A4 - - D5 - - | D5 - F5 A#5 - A5 | G5 - - E5 - - | F5 - - - - - | - - - . . .
            """, Horn, 0.2, 0.1)
        .Play(0.85, 0.35);

    /// <summary>The first tutorial: a music box.</summary>
    [Sound] public static Wave FTUE() => new Score(0.36, 16 * 6)
        .Chords("Dm C A# F Gm Dm A# A Dm C A# F Gm A Dm Dm", "0 . 3 . 4 .", Harp, 0.28, -0.2)
        .Voice("""
            D5 - - A4 - - | C5 - - G4 - A4 | A#4 - - D5 - C5 | A4 - - - - -
            A#4 - C5 D5 - - | F5 - E5 D5 - - | D5 - C5 A#4 - A4 | A4 - - C#5 - -
            D5 - - A4 - - | E5 - - C5 - D5 | F5 - - D5 - C5 | C5 - - A4 - -
            A#4 - D5 G5 - F5 | E5 - - C#5 - - | D5 - - - - - | - - - . . .
            """, Box, 0.34, 0.1, 1)
        .Play(0.8, 0.35);
}
