using static Content.Sounds.InterfaceSounds;
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>The sounds of cards, rewards and results in a raid: paper for cards, brass for rewards.</summary>
static class RaidSounds
{
    [Sound]
    public static Wave CardLift() =>
        new Wave(0.3).Add(Noise(0.2, _ => 900, time => 2500 + 22000 * time, time => Math.Sin(Math.PI * Math.Min(1, time / 0.2)))).Peak(0.4);
    [Sound]
    public static Wave CardThrow() =>
        new Wave(0.4)
            .Add(Noise(0.26, _ => 500, time => 7500 - 22000 * time, time => Math.Sin(Math.PI * Math.Min(1, time / 0.26))))
            .Add(Wood(330), 0.2, 0.6).Peak(0.5);
    /// <summary>Somebody knocks on the table twice: not there.</summary>
    [Sound]
    public static Wave CardRefused() => new Wave(0.4)
        .Add(Wood(330)).Add(Drop(150, 85, 0.14), 0, 0.4)
        .Add(Wood(250), 0.12, 0.9).Add(Drop(125, 70, 0.16), 0.12, 0.4).Peak(0.5);
    [Sound] public static Wave CardDeal() => new Wave(0.2).Add(Paper(0.14)).Peak(0.3);
    [Sound]
    public static Wave CardBurn() =>
        new Wave(1)
            .Add(Noise(0.9, _ => 1500, time => 5000 - 4000 * time, time =>
                Math.Min(1, time * 8) * Fade(time, 0.9) * (0.6 + 0.4 * Math.Sin(time * 190))))
            .Peak(0.35);

    [Sound] public static Wave Star1() => Star(0);
    [Sound] public static Wave Star2() => Star(1);
    [Sound] public static Wave Star3() => Star(2);

    /// <summary>Grows while both boards come in and the stars are counted, until one knows who has won.</summary>
    [Sound]
    public static Wave Drumroll()
    {
        const double seconds = 1.9, between = 0.052;
        var wave = new Wave(seconds);
        for (var (at, seed) = (0.0, 0); at < seconds - 0.1; at += between, seed++)
        {
            var volume = (0.25 + 0.75 * at / seconds) * (seed % 2 == 0 ? 1 : 0.8);
            wave.Add(Drop(240, 170, 0.09), at, volume * 0.5).Add(Hiss(0.07, 350, 3600, seed), at, volume);
        }
        return wave.Echo(0.4, 0.2).Peak(0.3);
    }

    [Sound] public static Wave Loot() => Coins(7);

    /// <summary>Each of the last seconds of a battle.</summary>
    [Sound] public static Wave Tick() => new Wave(0.12).Add(Wood(900)).Peak(0.35);

    static Wave Star(int place) => new Wave(1.1)
        .Add(Drop(180, 90, 0.2), 0, 0.5)
        .Add(Bell(880 * Math.Pow(2, (place * 4 - place / 2) / 12.0), 1))
        .Add(Bell(1760 * Math.Pow(2, (place * 4 - place / 2) / 12.0), 0.8), 0.05, 0.5).Echo(0.5, 0.2)
        .Peak(0.55);
}
