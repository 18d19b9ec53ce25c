/*
 * Builds the short sounds of buttons, building, chat, harvest and the cheering crowd, each as a
 * new Wave with its layers placed by start and loudness. Wood, Paper and Coins are the shared
 * materials, and other sound classes borrow Wood, so a change to it is heard far beyond the
 * buttons. Peak closes each sound, after any echo, so that it works on the finished mix. Coins and
 * Crowd scatter their parts with seeded chance and therefore repeat exactly.
 */
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>The sounds of windows and buttons, made of wood, brass and paper.</summary>
static class InterfaceSounds
{
    /// <summary>
    /// The second knock comes after 12 milliseconds, too soon to be heard as a separate one, so it
    /// only colours the first.
    /// </summary>
    [Sound] public static Wave ButtonClick1() => new Wave(0.16).Add(Wood(620)).Add(Wood(930), 0.012, 0.4).Peak(0.5);

    /// <summary>Something is chosen among others: a tab that slides into its place.</summary>
    [Sound] public static Wave ButtonClick2() => new Wave(0.18).Add(Wood(480)).Add(Wood(720), 0.03, 0.6).Peak(0.5);

    [Sound] public static Wave ButtonClick4() => new Wave(0.2).Add(Paper(0.09)).Add(Wood(780), 0.05, 0.5).Peak(0.45);

    /// <summary>Something is paid: coins on a counter.</summary>
    [Sound] public static Wave ButtonClick5() => new Wave(0.5).Add(Wood(540)).Add(Coins(2).Left, 0.03).Peak(0.5);

    /// <summary>The purse is too light, and the way to more opens.</summary>
    [Sound] public static Wave ButtonClickDeepLinkedCrowns() => new Wave(0.6).Add(Wood(620)).Add(Coins(4).Left, 0.05, 0.8).Peak(0.4);

    /// <summary>
    /// The knocks fall from 520 to 340, where ButtonClick2 climbs.
    /// </summary>
    [Sound] public static Wave BasicClose() => new Wave(0.2).Add(Wood(520)).Add(Wood(340), 0.045, 0.9).Peak(0.5);
    [Sound] public static Wave CardTap() => new Wave(0.16).Add(Paper(0.1)).Add(Wood(300), 0.02, 0.35).Peak(0.45);

    /// <summary>Two horns and a drum.</summary>
    [Sound]
    public static Wave AttackStart() => new Wave(1.9)
        .Add(Strings(293.7, 0.28, 0.03, 0.25)).Add(Strings(440, 0.95, 0.03, 0.25), 0.3).Add(Strings(293.7, 0.95, 0.03, 0.2), 0.3, 0.7)
        .Add(Drop(140, 60, 0.5), 0, 0.8).Add(Drop(140, 60, 0.6), 0.3).Echo(0.6, 0.25).Peak(0.7);

    /// <summary>
    /// Paper first, then knocks that rise from 420 to 560. BuildModeExitBuildMode turns this round,
    /// so the two should be changed as a pair.
    /// </summary>
    [Sound]
    public static Wave BuildModeEnterBuildMode() =>
        new Wave(0.9).Add(Paper(0.35)).Add(Wood(420), 0.3).Add(Wood(560), 0.42, 0.8).Peak(0.5);
    [Sound]
    public static Wave BuildModeExitBuildMode() =>
        new Wave(0.8).Add(Wood(560)).Add(Wood(420), 0.12, 0.8).Add(Paper(0.35), 0.2, 0.8).Peak(0.5);
    [Sound] public static Wave BuildModeMoveRoom() => new Wave(0.4).Add(Hiss(0.28, 120, 900), 0, 0.5).Add(Wood(240), 0.02).Peak(0.5);
    /// <summary>
    /// All three layers begin within 15 milliseconds, so that they are heard as one heavy thud.
    /// </summary>
    [Sound]
    public static Wave BuildModePlaceRoom() =>
        new Wave(0.6).Add(Drop(130, 70, 0.35)).Add(Hiss(0.4, 100, 1400), 0.01, 0.7).Add(Wood(330), 0.015, 0.5).Peak(0.65);
    [Sound]
    public static Wave BuildModeRemoveRoom() =>
        new Wave(0.7).Add(Hiss(0.5, 150, 2500), 0, 0.7).Add(Wood(260), 0.03).Add(Wood(210), 0.12, 0.7).Peak(0.55);
    /// <summary>
    /// The three Kingdoms sounds do without the Drop and Hiss of their counterparts above, and so
    /// stay lighter.
    /// </summary>
    [Sound] public static Wave KingdomsBuildModePlaceRoom() => new Wave(0.5).Add(Wood(360)).Add(Bell(880, 0.45), 0.03, 0.25).Peak(0.5);
    [Sound] public static Wave KingdomsBuildModeMoveRoom() => new Wave(0.2).Add(Paper(0.12)).Peak(0.4);
    [Sound] public static Wave KingdomsBuildModeRemoveRoom() => new Wave(0.3).Add(Paper(0.12)).Add(Wood(300), 0.06, 0.6).Peak(0.45);
    /// <summary>
    /// Sending climbs from 587.3 to 880, and receiving plays the same two pitches downwards.
    /// </summary>
    [Sound] public static Wave GuildChatSend() => new Wave(0.4).Add(Pluck(587.3, 0.3)).Add(Pluck(880, 0.3), 0.07).Peak(0.45);
    [Sound] public static Wave GuildChatReceive() => new Wave(0.5).Add(Pluck(880, 0.3)).Add(Pluck(587.3, 0.35), 0.09).Peak(0.45);

    // Each currency is heard when it is brought in.

    [Sound] public static Wave HarvestGold() => Coins(5).Peak(0.35);
    [Sound] public static Wave HarvestCrowns() => new Wave(0.9).Add(Coins(3).Left).Add(Bell(1568, 0.7), 0.1, 0.4).Peak(0.35);
    /// <summary>
    /// Each bell is softer than the one before, from 0.7 down to 0.4, and the last has rung out at
    /// 0.84, inside the 0.95 of the wave.
    /// </summary>
    [Sound]
    public static Wave HarvestCrystals() => new Wave(0.95)
        .Add(Bell(1975.5, 0.6), 0, 0.7).Add(Bell(2637, 0.6), 0.07, 0.6).Add(Bell(2349.3, 0.6), 0.15, 0.5).Add(Bell(3136, 0.6), 0.24, 0.4)
        .Peak(0.3);
    [Sound]
    public static Wave HarvestSpirit() => new Wave(0.95)
        .Add(Noise(0.4, _ => 400, time => 700 + 3500 * time, time => Math.Sin(Math.PI * Math.Min(1, time / 0.4))), 0, 0.35)
        .Add(Bell(659.3, 0.7), 0.08, 0.5).Add(Bell(987.8, 0.7), 0.18, 0.5).Peak(0.35);
    /// <summary>
    /// The low Drop shares its start, 0.15, with the deepest knock and gives it weight.
    /// </summary>
    [Sound]
    public static Wave HarvestStone() => new Wave(0.6)
        .Add(Wood(230)).Add(Wood(310), 0.07, 0.8).Add(Wood(190), 0.15, 0.9).Add(Drop(110, 70, 0.25), 0.15, 0.7).Add(Wood(270), 0.24, 0.6)
        .Peak(0.45);

    /// <summary>Spectators cheer the heroes.</summary>
    [Sound] public static Wave AttackIntroScreenCrowdSurge() => new Wave(2.6).Add(Crowd(2.5)).Echo(0.7, 0.3).Peak(0.5);

    /// <summary>Those around the owner's seat cheer when their hold has won.</summary>
    [Sound] public static Wave HallCheers() => new Wave(2).Add(Crowd(1.9)).Peak(0.4);

    /// <summary>
    /// The noise grows for a third of a second, holds, and closes within its last 0.05 seconds
    /// instead of being cut off. The bells enter at 0.45, while it still sounds, so that no hole is
    /// left.
    /// </summary>
    [Sound]
    public static Wave AttackIntroHeroBeamIn() => new Wave(1.3)
        .Add(Noise(0.6, _ => 300, time => 500 + 6000 * time, time => Math.Min(1, time * 3) * Math.Clamp((0.6 - time) * 20, 0, 1)), 0, 0.5)
        .Add(Bell(587.3, 0.9), 0.45, 0.5).Add(Bell(880, 0.9), 0.52, 0.5).Add(Drop(180, 70, 0.4), 0.5).Echo(0.6, 0.25).Peak(0.6);

    /// <summary>A card turns over, and rising bells follow.</summary>
    [Sound]
    public static Wave CardUpgrade() => new Wave(1.7)
        .Add(Paper(0.12))
        .Add(Drop(150, 70, 0.3), 0.08, 0.8)
        .Add(Pluck(523.3, 0.6), 0.1, 0.7)
        .Add(Pluck(659.3, 0.6), 0.18, 0.7)
        .Add(Pluck(784, 0.6), 0.26, 0.7)
        .Add(Bell(1046.5, 1.1), 0.34, 0.6)
        .Add(Bell(1568, 0.9), 0.42, 0.3).Echo(0.5, 0.22).Peak(0.55);

    /// <summary>Climbs for the two seconds in which a mission's bar grows.</summary>
    [Sound]
    public static Wave BarFills()
    {
        var wave = new Wave(2.2);
        // The last of the sixteen knocks starts at 1.875 and ends just after 2 seconds. By then
        // the pitch has climbed from 360 to 810 and the loudness from 0.4 to 0.85.
        for (var i = 0; i < 16; i++) wave.Add(Wood(360 + 30 * i), i * 0.125, 0.4 + 0.03 * i);
        return wave.Peak(0.3);
    }

    /// <summary>
    /// The count is also the seed, so each number of coins has its own fixed jingle. A count of
    /// zero adds no coin at all. Callers that mix the coins into another sound pass on Left, since
    /// Add takes plain samples.
    /// </summary>
    public static Wave Coins(int count)
    {
        // The length grows by 0.06 for each coin but the starts by only 0.055, so the last coin
        // always has room to ring: with five it ends by 0.52 of 0.65 seconds.
        var (wave, luck) = (new Wave(0.35 + count * 0.06), new Random(count));
        for (var i = 0; i < count; i++)
        {
            wave.Add(
                Bell(1300 + luck.Next(900), 0.28, (1, 1), (1.51, 0.6), (2.3, 0.3)),
                i * 0.055 + luck.NextDouble() * 0.02,
                0.6 + luck.NextDouble() * 0.4);
        }
        return wave.Peak(0.35);
    }

    /// <summary>
    /// At 0.13 seconds the bell is too short to ring, and becomes a knock.
    /// </summary>
    public static float[] Wood(double pitch) => Bell(pitch, 0.13, (1, 1), (2.1, 0.5), (3.4, 0.3));
    /// <summary>
    /// Half a sine wave lets the rustle start and end in silence, loudest in the middle at 0.8. Min
    /// keeps the sine from turning negative if time runs past the end. As seconds is a divisor, it
    /// must be above zero.
    /// </summary>
    public static float[] Paper(double seconds) =>
        Noise(seconds, _ => 1200, _ => 7500, time => Math.Sin(Math.PI * Math.Min(1, time / seconds)) * 0.8);

    /// <summary>Many voices at slightly different pitches.</summary>
    static float[] Crowd(double seconds)
    {
        var (throats, luck) = (new Wave(seconds), new Random(9));
        for (var i = 0; i < 26; i++)
        {
            // Voices set in at different moments during the first half second, with pitches from
            // 170 to 429.
            var (pitch, begin) = (170 + luck.Next(260), luck.NextDouble() * 0.5);
            // Every voice stops 0.6 seconds before the end, whenever it began. As begin can come
            // near 0.5, seconds must be above 1.1 or a voice would get no length; with 1.9 each
            // has at least 0.8.
            throats.Add(Strings(pitch, seconds - begin - 0.6, 0.3, 0.25), begin, 0.3 + luck.NextDouble() * 0.5);
        }
        // The breath needs a loudness of 3 because it stands against 26 voices added together.
        throats.Add(Noise(seconds, _ => 500, _ => 2600, time => Math.Sin(Math.PI * Math.Min(1, time / seconds))), 0, 3);
        return throats.Left;
    }
}
