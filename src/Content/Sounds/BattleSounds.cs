/*
 * Makes the sounds of fights by adding simple tones, knocks and noises into a Wave and setting its
 * level with Peak. Most are single methods marked Sound, while Blows and Beams yield several named
 * sounds each, which are made only when their function is called. Blows gives each of its sounds
 * three kinds, which differ in pitch and in details chosen by the kind's index. Footfall, Jingle
 * and Swish are the common recipes behind steps, mail and strokes. Where chance is used, its seed
 * is fixed, so the same call gives the same sound.
 */
using static Content.Sounds.InterfaceSounds;
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>The sounds of fights. They are those of toys: knocking, clinking and whooshing, nothing cruel.</summary>
static class BattleSounds
{
    /// <summary>How many there are of each sound that is heard again and again. All but the first have a number.</summary>
    const int Kinds = 3;

    /// <summary>What lands in a fight all the time. Each kind has a body and a tail of its own.</summary>
    [SoundFamily]
    public static IEnumerable<(string Name, Func<Wave> Make)> Blows() =>
        from blow in new (string Name, Func<double, int, Wave> Make)[]
        {
            ("HitWood", HitWood), ("HitSteel", HitSteel), ("HitHard", HitHard), ("Thud", Thud), ("Fizz", Fizz),
        }
        from kind in KindsOf(blow.Name).Index()
        select (kind.Item, (Func<Wave>)(() => blow.Make(Math.Pow(2, kind.Index switch { 0 => 0, 1 => -2.5, _ => 2 } / 12.0), kind.Index)));

    /// <summary>
    /// KindsOf("Thud") gives Thud, Thud-2 and Thud-3. Blows takes its names from here, so whoever
    /// plays a blow should too, and not build the names by hand.
    /// </summary>
    public static string[] KindsOf(string blow) => [.. Enumerable.Range(1, Kinds).Select(kind => kind == 1 ? blow : $"{blow}-{kind}")];

    /// <summary>
    /// The pitch is a factor from Blows: 1 for kind 0, about 0.87 for kind 1 and 1.12 for kind 2,
    /// so the first knock is at 230, 199 or 258 Hz. The kind also moves the second knock from 0.004
    /// to 0.016 and 0.028 and gives the hiss another seed, so that repeated hits do not sound like
    /// one recording played faster or slower.
    /// </summary>
    static Wave HitWood(double pitch, int kind) => new Wave(0.3)
        .Add(Wood(230 * pitch))
        .Add(Wood(410 * pitch), 0.004 + kind * 0.012, 0.7)
        .Add(Wood(960 * pitch), 0, 0.3)
        .Add(Hiss(0.04, 700, 4200, 3 + kind), 0, 0.5)
        .Add(Drop(170 * pitch, 80, 0.16), 0, 0.9).Peak(0.5);

    /// <summary>
    /// The pairs are overtones, each a multiple of the pitch and its strength. The kind shifts the
    /// second and the fourth and weakens the third from 0.6 to 0.4 and 0.2, which changes the
    /// colour of the clink and not only its height.
    /// </summary>
    static Wave HitSteel(double pitch, int kind) => new Wave(0.45)
        .Add(Wood(300 * pitch), 0, 0.8)
        .Add(Bell(1650 * pitch, 0.4, (1, 1), (1.47 + kind * 0.05, 0.8), (2.09, 0.6 - kind * 0.2), (3.1 - kind * 0.17, 0.4)), 0.002, 0.3)
        .Peak(0.45);

    [Sound]
    public static Wave HitMagic() =>
        new Wave(0.6).Add(Bell(1174.7, 0.5)).Add(Bell(1760, 0.4), 0.04, 0.5).Add(Hiss(0.2, 900, 7000), 0, 0.4).Echo(0.4, 0.2).Peak(0.4);

    /// <summary>
    /// The drop and the knock follow the pitch, but the two bells do not. They keep to fixed notes,
    /// 1568 and 2093 Hz for kind 0, and the other kinds exchange one of them, so the chime stays in
    /// tune.
    /// </summary>
    static Wave HitHard(double pitch, int kind) => new Wave(0.6)
        .Add(Drop(160 * pitch, 55, 0.35))
        .Add(Wood(260 * pitch), 0, 0.8)
        .Add(Hiss(0.06, 500, 3800, 3 + kind), 0, 0.5)
        .Add(Bell(kind == 1 ? 1318.5 : 1568, 0.5), 0.03, 0.35)
        .Add(Bell(kind == 2 ? 2349.3 : 2093, 0.4), 0.08, 0.3).Peak(0.5);

    static Wave Thud(double pitch, int kind) => new Wave(0.4)
        .Add(Drop(120 * pitch, 55, 0.25))
        .Add(Wood(210 * pitch), 0.01 * kind, 0.3)
        .Add(Hiss(0.25, 200, 2200, 3 + kind), 0, 0.7).Peak(0.45);

    /// <summary>
    /// The upper limit of the noise falls quickly, for kind 0 from 5200 to 1700 within the half
    /// second. For the lowest kind it still ends near 1000, above the lower limit of 433. The kind
    /// also sets how fast the sound trembles.
    /// </summary>
    static Wave Fizz(double pitch, int kind) => new Wave(0.6)
        .Add(Noise(0.5, _ => 500 * pitch, time => 5200 * pitch - 7000 * time, time =>
            Math.Min(1, time * 200) * Fade(time, 0.5) * (1 + 0.5 * Math.Sin(time * (150 + 70 * kind))), 3 + kind)).Peak(0.3);

    /// <summary>
    /// A blast that grows dull: the upper limit of its noise starts at 5500, is near 2200 after 0.2
    /// seconds and sinks towards 300.
    /// </summary>
    [Sound]
    public static Wave Burst() =>
        new Wave(1.3).Add(Drop(120, 38, 0.8))
            .Add(Noise(1.1, _ => 50, time => 300 + 5200 * Math.Exp(-time * 5), time => Fade(time, 1.1)), 0, 0.9)
            .Echo(0.5, 0.2).Peak(0.8);
    [Sound]
    public static Wave Fire() =>
        new Wave(1.2)
            .Add(Noise(1.1, _ => 90, time => 900 + 3500 * Math.Exp(-time * 3), time => Math.Min(1, time * 14) * Fade(time, 1.4)))
            .Add(Drop(110, 45, 0.5), 0.02, 0.8).Peak(0.65);
    /// <summary>
    /// Swells and dies as half a sine wave, while the noise grows darker, from 2600 down to 680.
    /// Appear and Vanish use it as their cloud.
    /// </summary>
    [Sound]
    public static Wave Smoke() =>
        new Wave(0.9).Add(Noise(0.8, _ => 200, time => 2600 - 2400 * time, time => Math.Sin(Math.PI * Math.Min(1, time / 0.8)))).Peak(0.35);

    /// <summary>Furniture breaks, and its content rolls away.</summary>
    [Sound]
    public static Wave Crash()
    {
        var (wave, luck) = (new Wave(1.4), new Random(4));
        wave.Add(Drop(150, 50, 0.4)).Add(Hiss(0.5, 100, 3200), 0, 0.8);
        // Nine knocks about 0.07 apart, each weaker than the one before, from 0.9 to 0.26. The
        // random shift is below 0.05, so they cannot change places. The clinking that follows
        // starts at 0.25, among the knocks.
        for (var i = 0; i < 9; i++) wave.Add(Wood(180 + luck.Next(420)), 0.03 + i * 0.07 + luck.NextDouble() * 0.05, 0.9 - i * 0.08);
        for (var i = 0; i < 5; i++) wave.Add(Bell(1900 + luck.Next(1300), 0.3), 0.25 + i * 0.11 + luck.NextDouble() * 0.06, 0.22);
        return wave.Peak(0.65);
    }

    /// <summary>A room burns down: one hears it catch fire, and then less and less of it.</summary>
    [Sound]
    public static Wave Crackle()
    {
        var (wave, luck) = (new Wave(5), new Random(3));
        wave.Add(Noise(4.9, _ => 120, _ => 900, time => Math.Min(1, time * 3) * Math.Exp(-time * 0.6)), 0, 0.7);
        // The gaps grow with time: at the start at most 0.085 seconds, at second 4 up to 0.28,
        // while the loudness has sunk to a fifth by then. Each crack has its own seed, or all
        // would be the same noise.
        for (var at = 0.1; at < 4.6; at += 0.03 + luck.NextDouble() * 0.05 * (1 + at))
            wave.Add(Hiss(0.03, 900 + luck.Next(1500), 6500, luck.Next()), at, luck.NextDouble() * Math.Exp(-at * 0.4));
        return wave.Peak(0.4);
    }

    /// <summary>Rays that last: each has a tone and a breath of its own.</summary>
    [SoundFamily]
    public static IEnumerable<(string Name, Func<Wave> Make)> Beams() =>
    [
        ("BeamFire", () => Beam(110, 300, 2600, 1)), ("BeamSun", () => Beam(294, 1500, 6000, 0.3)),
        ("BeamCold", () => Beam(440, 2500, 7000, 0.5)),
    ];

    /// <summary>
    /// To loop without a click, each tone must go through whole cycles in the 2 seconds. That is
    /// why pitch is an int: for 110 the tones are 110, 166 and 223 Hz, which make 220, 332 and 446
    /// cycles. The noise has no cycles, so it runs 0.4 longer and is blended over the seam. Portal
    /// keeps the same rule over 4 seconds, where 165.5 Hz makes 662 cycles.
    /// </summary>
    static Wave Beam(int pitch, double low, double high, double breath) => new Wave(2, loops: true)
        .Add(Noise(2.4, _ => low, _ => high, time => Blend(time, 2, 0.4)), 0, breath)
        .Add(Make(2, time => Math.Sin(Math.Tau * pitch * time) * 0.3 + Math.Sin(Math.Tau * (pitch * 1.5 + 1) * time) * 0.2
            + Math.Sin(Math.Tau * (pitch * 2 + 3) * time) * 0.12 * Math.Sin(Math.Tau * 6 * time)))
        .Peak(0.35);

    /// <summary>Who was hit on the head sees stars and hears a cuckoo.</summary>
    [Sound]
    public static Wave Dazed()
    {
        var wave = new Wave(1);
        // High and low in turn like a cuckoo, each call weaker, from 0.8 to 0.35.
        for (var i = 0; i < 4; i++) wave.Add(Bell(i % 2 == 0 ? 880 : 698.5, 0.35), i * 0.13, 0.8 - i * 0.15);
        return wave.Peak(0.3);
    }

    /// <summary>
    /// The plucked notes rise here and fall in Vanish, so the two can be told apart though they
    /// share the cloud of smoke. Left takes one channel of that finished wave.
    /// </summary>
    [Sound]
    public static Wave Appear() =>
        new Wave(1)
            .Add(Smoke().Left, 0, 1.2)
            .Add(Pluck(440, 0.5), 0.05, 0.4)
            .Add(Pluck(659.3, 0.5), 0.11, 0.4)
            .Add(Pluck(880, 0.5), 0.17, 0.4).Peak(0.4);
    [Sound]
    public static Wave Vanish() =>
        new Wave(1.1)
            .Add(Pluck(659.3, 0.5), 0, 0.5)
            .Add(Pluck(523.3, 0.5), 0.08, 0.5)
            .Add(Pluck(349.2, 0.6), 0.16, 0.5)
            .Add(Smoke().Left, 0.05, 1).Peak(0.4);
    [Sound] public static Wave Mend() => new Wave(0.6).Add(Bell(784, 0.5), 0, 0.6).Add(Bell(1046.5, 0.5), 0.08, 0.6).Peak(0.28);
    [Sound] public static Wave Sting() => new Wave(0.3).Add(Drop(500, 260, 0.2), 0, 0.5).Add(Hiss(0.15, 800, 4000), 0, 0.5).Peak(0.22);

    /// <summary>
    /// The second number is more than a seed: Footfall also delays the sole by 0.006 for each step
    /// of it, so heel and sole are 0.041, 0.047 and 0.053 apart in the three steps.
    /// </summary>
    [Sound] public static Wave Step1() => Footfall(190, 1);
    [Sound] public static Wave Step2() => Footfall(232, 2);
    [Sound] public static Wave Step3() => Footfall(158, 3);
    [Sound] public static Wave HeavyStep1() => new Wave(0.3).Add(Drop(95, 48, 0.22)).Add(Hiss(0.12, 80, 900, 4), 0, 0.5).Peak(0.5);
    [Sound] public static Wave HeavyStep2() => new Wave(0.3).Add(Drop(84, 44, 0.22)).Add(Hiss(0.12, 80, 800, 5), 0, 0.5).Peak(0.5);

    /// <summary>
    /// Three small rings at 1, 1.31 and 1.12 times the pitch, shortly after each other, over a hiss
    /// with the given seed.
    /// </summary>
    [Sound] public static Wave Mail1() => Jingle(2700, 1);
    [Sound] public static Wave Mail2() => Jingle(2350, 2);
    [Sound] public static Wave GlassClink1() => new Wave(0.35).Add(Bell(2093, 0.3)).Add(Bell(3136, 0.2), 0.03, 0.4).Peak(0.3);
    [Sound] public static Wave GlassClink2() => new Wave(0.35).Add(Bell(1865, 0.3)).Add(Bell(2794, 0.2), 0.04, 0.4).Peak(0.3);
    [Sound] public static Wave Gravel1() => new Wave(0.3).Add(Wood(130)).Add(Hiss(0.2, 300, 2600, 6), 0.02, 0.7).Peak(0.4);
    [Sound] public static Wave Gravel2() => new Wave(0.3).Add(Wood(115)).Add(Hiss(0.24, 250, 2200, 7), 0.01, 0.7).Peak(0.4);

    /// <summary>
    /// The values are seconds, lower limit and upper limit. The noise opens towards the middle and
    /// closes again: here its upper edge goes from 1050 to 5550 and back, and the loudness rises
    /// and falls with it.
    /// </summary>
    [Sound] public static Wave Swish1() => Swish(0.2, 700, 5200);
    [Sound] public static Wave Swish2() => Swish(0.15, 1100, 7000);
    [Sound] public static Wave HeavySwish() => Swish(0.34, 260, 2600);
    /// <summary>
    /// The sine is above 0.97 for only about 8 % of each cycle, so this is no tone but a rattle of
    /// 18 ticks, 70 in a second.
    /// </summary>
    [Sound] public static Wave Draw() => new Wave(0.3).Add(Make(0.26, time => Math.Sin(Math.Tau * 70 * time) > 0.97 ? 0.5 : 0)).Peak(0.25);
    [Sound] public static Wave Twang() => new Wave(0.4).Add(Pluck(196, 0.3, 0.9)).Add(Swish(0.12, 1500, 8000).Left, 0.01, 0.6).Peak(0.5);
    [Sound] public static Wave Drum() => new Wave(0.35).Add(Drop(190, 95, 0.25)).Add(Hiss(0.08, 400, 4000), 0, 0.35).Peak(0.5);
    [Sound]
    public static Wave Shimmer() =>
        new Wave(0.5).Add(Bell(1568, 0.3), 0, 0.4).Add(Bell(2093, 0.3), 0.05, 0.4).Add(Bell(2637, 0.3), 0.1, 0.3).Peak(0.3);
    /// <summary>
    /// The loudness switches between full and a fifth 42 times a second, which makes the noise
    /// rough like a throat.
    /// </summary>
    [Sound]
    public static Wave Growl() =>
        new Wave(0.35)
            .Add(Noise(0.3, _ => 150, _ => 1100, time => (Math.Sin(Math.Tau * 42 * time) > 0 ? 1 : 0.2) * Fade(time, 0.5)))
            .Peak(0.4);

    /// <summary>A card is played.</summary>
    [Sound]
    public static Wave Cast() => new Wave(0.9)
        .Add(Noise(0.35, _ => 500, time => 900 + 9000 * time, time => Math.Sin(Math.PI * Math.Min(1, time / 0.35))), 0, 0.6)
        .Add(Bell(880, 0.7), 0.18, 0.5).Add(Bell(1318.5, 0.6), 0.24, 0.4).Echo(0.5, 0.2).Peak(0.5);

    /// <summary>
    /// The first overtone lies at half the pitch, 110 Hz under the 220, and gives the bell its deep
    /// hum.
    /// </summary>
    [Sound]
    public static Wave Toll() =>
        new Wave(2.4).Add(Bell(220, 2.3, (0.5, 0.5), (1, 1), (1.2, 0.6), (1.5, 0.4), (2, 0.5), (2.7, 0.25))).Echo(0.7, 0.25).Peak(0.6);
    [Sound]
    public static Wave Snap() =>
        new Wave(0.5).Add(Bell(900, 0.2, (1, 1), (1.8, 0.8), (2.9, 0.5))).Add(Wood(260), 0.03).Add(Drop(200, 90, 0.2), 0.03).Peak(0.5);
    /// <summary>
    /// The noise climbs for half a second, its upper limit going from 2500 to 5000, and only then
    /// come the bang at 0.5 and the sparks right after it. Whoever shows a picture with it should
    /// count on that delay.
    /// </summary>
    [Sound]
    public static Wave Firework() => new Wave(1.6)
        .Add(Noise(0.5, _ => 1500, time => 2500 + 5000 * time, time => Math.Min(1, time * 5) * 0.4))
        .Add(Drop(140, 50, 0.5), 0.5)
        .Add(Hiss(0.9, 600, 8000), 0.52, 0.9).Echo(0.7, 0.3).Peak(0.5);

    /// <summary>A wooden foot on boards: the heel knocks, the sole follows. Small loudspeakers give only the knock.</summary>
    static Wave Footfall(double pitch, int seed) => new Wave(0.18)
        .Add(Wood(pitch), 0, 0.5)
        .Add(Wood(pitch * 3.7), 0, 0.6)
        .Add(Hiss(0.03, 500, 4500, seed), 0, 0.7)
        .Add(Wood(pitch * 2.9), 0.035 + seed * 0.006, 0.25)
        .Add(Hiss(0.05, 900, 5500, seed + 10), 0.035 + seed * 0.006, 0.35).Peak(0.4);

    /// <summary>Rings of a mail shirt.</summary>
    static Wave Jingle(double pitch, int seed) => new Wave(0.25)
        .Add(Hiss(0.06, 3000, 9000, seed), 0, 0.5)
        .Add(Bell(pitch, 0.12), 0, 0.5).Add(Bell(pitch * 1.31, 0.1), 0.025, 0.4).Add(Bell(pitch * 1.12, 0.12), 0.06, 0.3)
        .Peak(0.3);

    /// <summary>Something cuts through the air.</summary>
    static Wave Swish(double seconds, double low, double high) => new Wave(seconds + 0.05)
        .Add(Noise(
            seconds, _ => low, time => low * 1.5 + (high - low) * Math.Sin(Math.PI * time / seconds),
            time => Math.Pow(Math.Sin(Math.PI * Math.Min(1, time / seconds)), 2)))
        .Peak(0.45);

    /// <summary>The whirl in the portal that raiders arrive through.</summary>
    [Sound]
    public static Wave Portal() => new Wave(4, loops: true)
        .Add(Noise(4.5, _ => 120, time => 700 + 350 * Math.Sin(Math.Tau * time / 2), time =>
            Blend(time, 4, 0.5) * (0.7 + 0.3 * Math.Sin(Math.Tau * time))))
        .Add(Make(4, time => Math.Sin(Math.Tau * 110 * time) * 0.25 + Math.Sin(Math.Tau * 165.5 * time) * 0.15)).Peak(0.4);
}
