/*
 * Makes the looping background sounds, each of them from Wind with other voices laid over it.
 * Crickets, Birds and Ice add to the wave they are given and pass it on, and Peak comes last to
 * set the level. The random numbers have fixed seeds, so a sound comes out the same each time.
 */
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>Background sounds that loop.</summary>
static class Ambiences
{
    /// <summary>
    /// The seconds of a loop. The swelling in Wind is reckoned from it, and so are the places of
    /// the voices.
    /// </summary>
    const double Length = 16;

    [Sound] public static Wave FortressViewAmbience() => Crickets(Wind(0.16, 420), 0.05).Peak(0.22);
    [Sound] public static Wave CampaignMapAmbience() => Birds(Wind(0.3, 700)).Peak(0.24);
    [Sound] public static Wave CampaignMapAmbience_Snow() => Ice(Wind(0.8, 1000)).Peak(0.26);
    [Sound] public static Wave Kingdoms_Biome1() => Birds(Wind(0.35, 600)).Peak(0.22);
    [Sound] public static Wave Kingdoms_Biome2() => Crickets(Wind(0.5, 500), 0.08).Peak(0.22);
    [Sound] public static Wave Kingdoms_Biome3() => Wind(1, 900).Peak(0.24);

    /// <summary>Spectators who wait.</summary>
    [Sound]
    public static Wave AttackIntroScreen()
    {
        // Sixty short voices between 130 and 349 Hz, strewn over the whole loop and from side to
        // side.
        var (wave, luck) = (Wind(0.4, 1200), new Random(6));
        for (var i = 0; i < 60; i++)
        {
            wave.Add(
                Strings(130 + luck.Next(220), 0.5 + luck.NextDouble(), 0.2, 0.2),
                luck.NextDouble() * Length,
                0.05,
                luck.NextDouble() * 1.6 - 0.8);
        }
        return wave.Echo(0.7, 0.4).Peak(0.25);
    }

    /// <summary>
    /// Wind. Its swelling repeats a whole number of times in the loop, and its end fades into its beginning, so that no seam is heard.
    /// </summary>
    static Wave Wind(double strength, double pitch)
    {
        // Each side gets its own noise, with seed 19 or 21 and a shifted swelling, so the wind
        // sounds wide. The noise lasts one second longer than the loop, which Blend needs for the
        // crossfade. The upper limit moves between 0.4 and 1 times the pitch: 168 to 420 for a
        // pitch of 420.
        var wave = new Wave(Length, loops: true, stereo: true);
        for (var side = -1; side <= 1; side += 2)
            wave.Add(Noise(Length + 1, _ => 90, time => pitch * (0.7 + 0.3 * Math.Sin(Math.Tau * time * 3 / Length + side)),
                time => Blend(time, Length, 1) * (0.6 + 0.4 * Math.Sin(Math.Tau * time * 2 / Length + side * 0.7)), seed: 20 + side),
                0, strength, side);
        return wave;
    }

    static Wave Crickets(Wave wave, double volume)
    {
        var luck = new Random(8);
        for (var at = 0.0; at < Length; at += 0.7 + luck.NextDouble() * 0.9)
        {
            // A chirp of 0.42 seconds is cut into about nine pulses by the 21 Hz factor, of which
            // only the positive halves sound.
            var (pitch, side) = (4100 + luck.Next(500), luck.NextDouble() * 1.8 - 0.9);
            wave.Add(
                Make(0.42, time =>
                    Math.Sin(Math.Tau * pitch * time) * Math.Max(0, Math.Sin(Math.Tau * 21 * time)) * Math.Sin(Math.PI * time / 0.42)),
                at, volume, side);
        }
        return wave;
    }

    /// <summary>A frozen sea sings when it shifts, and somewhere a sledge has bells.</summary>
    static Wave Ice(Wave wave)
    {
        var luck = new Random(31);
        for (var at = 1.0; at < Length - 2; at += 2.6 + luck.NextDouble() * 2.4)
            wave.Add(Drop(1500 + luck.Next(900), 130, 0.7, 0.2), at, 0.05, luck.NextDouble() * 1.8 - 0.9);
        // Fourteen rings from second 8 to about 11.5, on two notes in turn, wandering from one
        // side to the other.
        for (var ring = 0; ring < 14; ring++) wave.Add(Bell(2349.3 + ring % 2 * 440, 0.4), 8 + ring * 0.27, 0.018, ring / 7.0 - 1);
        return wave.Echo(0.9, 0.5);
    }

    static Wave Birds(Wave wave)
    {
        var luck = new Random(12);
        for (var at = 0.5; at < Length; at += 1.4 + luck.NextDouble() * 2.2)
        {
            var (pitch, side) = (2300 + luck.Next(1300), luck.NextDouble() * 1.6 - 0.8);
            // The limit is drawn again before each note, so a call has two, three or four notes.
            for (var note = 0; note < 2 + luck.Next(3); note++)
                wave.Add(Drop(pitch * 1.25, pitch, 0.16, 0.05), at + note * 0.17, 0.07, side);
        }
        return wave.Echo(0.8, 0.4);
    }
}
