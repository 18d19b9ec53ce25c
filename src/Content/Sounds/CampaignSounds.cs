using static Content.Sounds.InterfaceSounds;
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>The sounds of the campaign's maps: how each chapter greets, and lamps that light up one after another.</summary>
static class CampaignSounds
{
    static readonly double[] Scale = [587.3, 659.3, 740, 880, 987.8];

    [SoundFamily]
    public static IEnumerable<(string Name, Func<Wave> Make)> Chapters() =>
        [("chapter-shelf", Harp), ("chapter-coast", Horn), ("chapter-snow", Sleighbells), ("chapter-deep", Drops)];

    [SoundFamily]
    public static IEnumerable<(string Name, Func<Wave> Make)> Lanterns() =>
        Scale.Select((pitch, i) => ($"lantern-{i + 1}", (Func<Wave>)(() => Lantern(pitch))));

    /// <summary>Somebody opens his shutters, and is glad about visitors.</summary>
    [Sound]
    public static Wave HouseOpens() => new Wave(1.8)
        .Add(Wood(240), 0, 0.8)
        .Add(Wood(300), 0.09, 0.6)
        .Add(Bell(587.3, 1.2), 0.08, 0.5)
        .Add(Bell(880, 1.2), 0.16, 0.5)
        .Add(Bell(1174.7, 1.3), 0.24, 0.5).Echo(0.5, 0.25).Peak(0.55);

    static Wave Harp()
    {
        var wave = new Wave(2.6);
        double[] notes = [293.7, 370, 440, 587.3, 740];
        for (var i = 0; i < notes.Length; i++) wave.Add(Bell(notes[i], 1.4), i * 0.11, 0.45);
        return wave.Add(Strings(293.7, 1.6, 0.2, 0.2), 0.3, 0.5).Echo(0.6, 0.3).Peak(0.5);
    }

    /// <summary>A horn from the lighthouse, and the bell of a buoy.</summary>
    static Wave Horn() => new Wave(3)
        .Add(Strings(110, 1.3, 0.12, 0.3))
        .Add(Strings(164.8, 1.3, 0.12, 0.3), 0.02, 0.6)
        .Add(Bell(659.3, 1.4), 0.9, 0.4)
        .Add(Bell(493.9, 1.5), 1.35, 0.35).Echo(0.7, 0.35).Peak(0.5);

    /// <summary>A sledge with bells comes round the corner, and the post is here.</summary>
    static Wave Sleighbells()
    {
        var wave = new Wave(3);
        for (var i = 0; i < 12; i++)
        {
            var loud = 0.1 + 0.2 * Math.Sin(Math.PI * i / 12);
            wave.Add(Bell(2349.3, 0.35), i * 0.14, loud).Add(Bell(2793.8, 0.3), i * 0.14 + 0.02, loud * 0.7);
        }
        double[] notes = [440, 659.3, 587.3, 880];
        for (var i = 0; i < notes.Length; i++) wave.Add(Bell(notes[i], 1.5), 0.3 + i * 0.28, 0.4);
        return wave.Add(Strings(220, 1.9, 0.4, 0.5), 0.3, 0.4).Echo(0.8, 0.4).Peak(0.5);
    }

    /// <summary>Drops fall into the lake, each from another height, and the cavern hums.</summary>
    static Wave Drops()
    {
        var wave = new Wave(3.2).Add(Strings(98, 2, 0.5, 0.6), 0, 0.6).Add(Strings(146.8, 1.8, 0.5, 0.6), 0.2, 0.4);
        foreach (var (at, pitch) in ((double, double)[])[(0.1, 880), (0.42, 1174.7), (0.6, 784), (1.05, 1318.5), (1.5, 987.8)])
            wave.Add(Bell(pitch, 0.5), at, 0.4).Add(Wood(pitch / 2), at, 0.3);
        return wave.Echo(0.8, 0.45).Peak(0.5);
    }

    /// <summary>A match and a small note.</summary>
    static Wave Lantern(double pitch) => new Wave(0.8).Add(Hiss(0.1, 2500, 6000), 0, 0.2).Add(Bell(pitch, 0.7), 0.03, 0.6).Peak(0.3);
}
