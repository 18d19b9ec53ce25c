/*
 * Builds the noises of the giant, the gate, the flail and the mother, and of the damage figures,
 * as a new Wave on each call. Most are layers of tones and noise, put together with Add, which
 * takes a start in seconds and a loudness. Spoken sounds instead go through Say with one of two
 * shared throats. Where pieces are scattered by chance, the seed is fixed, so a sound comes out
 * the same whenever it is made.
 */
using static Content.Sounds.InterfaceSounds;
using static Content.Sounds.Tones;
using static Content.Sounds.Voices;

namespace Content.Sounds;

/// <summary>What is heard of the gatekeepers: more of it in the floor than in the ears.</summary>
static class GatekeeperSounds
{
    /// <summary>
    /// Gate speaks in two sounds and Mother in three, so a change here alters them together.
    /// GateBites and MotherStares use neither.
    /// </summary>
    static readonly Throat Gate = new(41, 0.52, 0.9), Mother = new(96, 0.74, 0.16);

    /// <summary>Something is coming up from below.</summary>
    [Sound]
    public static Wave GiantRumbles() => new Wave(3)
        .Add(Noise(2.9, _ => 24, time => 170 + 90 * Math.Sin(time * 9), time => Math.Sin(Math.PI * time / 2.9)))
        .Add(Drop(44, 30, 2.8, 1), 0, 0.5)
        .Peak(0.75);

    [Sound]
    public static Wave GiantLands()
    {
        var (wave, luck) = (new Wave(2.4), new Random(9));
        // The upper edge of the noise starts at 4380 and falls to about 390 after half a second,
        // so the crash soon turns dull.
        wave.Add(Drop(92, 26, 1.4)).Add(Noise(1.6, _ => 40, time => 180 + 4200 * Math.Exp(-time * 6), time => Fade(time, 1.6)), 0, 0.9);
        // Twelve stones follow, pitched from 90 to 349. The random delay stays under 0.06, less
        // than the 0.08 between stones, so they keep their order. Each draws its pitch before its
        // delay, and one more draw would change all that come after.
        for (var i = 0; i < 12; i++) wave.Add(Wood(90 + luck.Next(260)), 0.12 + i * 0.08 + luck.NextDouble() * 0.06, 0.6 - i * 0.04);
        return wave.Echo(0.7, 0.25).Peak(0.9);
    }

    [Sound]
    public static Wave GateRoars() =>
        Say(Gate, [new('u', 0.3, 0.8, 1), new('o', 0.5, 1, 1.35), new('a', 1.3, 1.45, 1.1), new('o', 0.5, 1, 0.7)]);
    [Sound] public static Wave GateGroans() => Say(Gate, [new('a', 0.7, 1.3, 1), new('o', 1.4, 0.95, 0.6), new('u', 1.2, 0.6, 0.42)]);

    /// <summary>
    /// The noise swells for 0.4 seconds and breaks off, and the blows land from 0.42, so a tiny gap
    /// sets off the bite.
    /// </summary>
    [Sound]
    public static Wave GateBites() => new Wave(0.9)
        .Add(Noise(0.4, _ => 120, _ => 900, time => time / 0.4), 0, 0.4).Add(Wood(130), 0.42).Add(Wood(88), 0.44).Add(Drop(120, 45, 0.4),
            0.42)
        .Peak(0.7);

    /// <summary>A figure of the damage falls into its place on the board.</summary>
    [Sound]
    public static Wave FigureFalls() =>
        new Wave(0.5).Add(Drop(120, 52, 0.35)).Add(Wood(165), 0, 0.8).Add(Hiss(0.1, 90, 1400), 0, 0.5).Peak(0.5);

    /// <summary>The last one: now one knows how much it was.</summary>
    [Sound]
    public static Wave LastFigureFalls() => new Wave(1.7)
        .Add(Drop(110, 36.7, 0.8)).Add(Wood(147)).Add(Wood(220), 0.015, 0.6).Add(Hiss(0.3, 70, 2000), 0, 0.6)
        .Add(Bell(293.7, 1.4), 0.01, 0.35).Add(Bell(440, 1.2), 0.01, 0.25).Echo(0.6, 0.25).Peak(0.7);

    [Sound]
    public static Wave FlailSwings()
    {
        var (wave, luck) = (new Wave(1.3), new Random(2));
        // Nine links clink, the last before 0.6 seconds, and run into the swish that starts at
        // 0.3.
        for (var i = 0; i < 9; i++) wave.Add(Bell(900 + luck.Next(900), 0.16), i * 0.07 + luck.NextDouble() * 0.03, 0.2);
        return wave.Add(Noise(0.7, time => 150 + 500 * time, time => 500 + 2600 * time, time => Math.Sin(Math.PI * time / 0.7)),
            0.3).Peak(0.55);
    }

    [Sound] public static Wave MotherTuts() => Say(Mother, [new('m', 0.35, 1.1, 1.25), new('a', 0.3, 1.5, 1.3), new('u', 0.8, 1.15, 0.72)]);
    /// <summary>
    /// Three short calls step down, 1.4, 1.3, 1.2, before the long one lifts again.
    /// </summary>
    [Sound]
    public static Wave MotherLaughs() =>
        Say(Mother, [new('o', 0.2, 1.4, 1.2), new('o', 0.2, 1.3, 1.1), new('o', 0.2, 1.2, 1), new('a', 0.7, 1.35, 0.85)]);
    [Sound] public static Wave MotherSighs() => Say(Mother, [new('o', 0.6, 1.4, 1.5), new('a', 0.8, 1.4, 0.9), new('u', 1, 0.8, 0.5)]);

    /// <summary>A glass that somebody rubs, higher and higher.</summary>
    [Sound]
    public static Wave MotherStares() => new Wave(4.2)
        .Add(Strings(880, 3, 0.5, 0.1), 0, 0.4).Add(Strings(1318.5, 2.6, 0.7, 0.1), 0.3, 0.3).Add(Strings(1760, 2, 0.8, 0.08), 0.8, 0.22)
        .Echo(0.6, 0.3).Peak(0.45);
}
