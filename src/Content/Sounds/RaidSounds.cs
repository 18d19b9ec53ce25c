using static Content.Sounds.InterfaceSounds;
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>The sounds of cards, rewards and results in a raid: paper for cards, brass for rewards.</summary>
static class RaidSounds
{
    [Sound] public static Wave CardLift() =>
        new Wave(0.3).Add(Noise(0.2, _ => 900, time => 2500 + 22000 * time, time => Math.Sin(Math.PI * Math.Min(1, time / 0.2)))).Peak(0.4);
    [Sound] public static Wave CardThrow() =>
        new Wave(0.4)
            .Add(Noise(0.26, _ => 500, time => 7500 - 22000 * time, time => Math.Sin(Math.PI * Math.Min(1, time / 0.26))))
            .Add(Wood(330), 0.2, 0.6).Peak(0.5);
    [Sound] public static Wave CardDeal() => new Wave(0.2).Add(Paper(0.14)).Peak(0.3);
    [Sound] public static Wave CardBurn() =>
        new Wave(1)
            .Add(Noise(0.9, _ => 1500, time => 5000 - 4000 * time, time =>
                Math.Min(1, time * 8) * Fade(time, 0.9) * (0.6 + 0.4 * Math.Sin(time * 190))))
            .Peak(0.35);

    [Sound] public static Wave Star1() => Star(0);
    [Sound] public static Wave Star2() => Star(1);
    [Sound] public static Wave Star3() => Star(2);

    [Sound] public static Wave Loot() => Coins(7);

    /// <summary>Rising horns and many bells.</summary>
    [Sound] public static Wave Victory()
    {
        var wave = new Wave(3.2);
        (double Pitch, double At, double Length)[] horns =
        [
            (293.7, 0, 0.16), (370, 0.2, 0.16), (440, 0.4, 0.16), (587.3, 0.6, 1.4), (440, 0.6, 1.4), (370, 0.6, 1.4),
        ];
        foreach (var (pitch, at, length) in horns) wave.Add(Strings(pitch, length, 0.03, 0.25), at, 0.8);
        for (var i = 0; i < 6; i++) wave.Add(Bell(1174.7 * Math.Pow(2, i % 3 * 4 / 12.0), 0.8), 0.7 + i * 0.14, 0.22);
        return wave.Add(Drop(140, 60, 0.6), 0.6).Echo(0.6, 0.25).Peak(0.65);
    }

    /// <summary>Four falling notes.</summary>
    [Sound] public static Wave Defeat() => new Wave(2.8)
        .Add(Strings(220, 0.35, 0.05, 0.16))
        .Add(Strings(207.7, 0.35, 0.05, 0.16), 0.45)
        .Add(Strings(196, 0.35, 0.05, 0.16), 0.9)
        .Add(Strings(146.8, 1, 0.05, 0.16), 1.35)
        .Add(Drop(90, 45, 0.6), 1.35).Echo(0.5, 0.2).Peak(0.55);

    /// <summary>Each of the last seconds of a battle.</summary>
    [Sound] public static Wave Tick() => new Wave(0.12).Add(Wood(900)).Peak(0.35);

    static Wave Star(int place) => new Wave(1.1)
        .Add(Drop(180, 90, 0.2), 0, 0.5)
        .Add(Bell(880 * Math.Pow(2, (place * 4 - place / 2) / 12.0), 1))
        .Add(Bell(1760 * Math.Pow(2, (place * 4 - place / 2) / 12.0), 0.8), 0.05, 0.5).Echo(0.5, 0.2)
        .Peak(0.55);
}
