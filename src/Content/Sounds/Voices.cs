using ZarnClient.Audio;
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>What people call out. They speak no language, only vowels, each with a throat of their own.</summary>
static class Voices
{
    /// <summary>The pitch in Hz, how small the mouth is (1 is a grown man's), and how much breath is heard.</summary>
    public sealed record Throat(double Pitch, double Mouth, double Breath = 0.06);

    /// <summary>A vowel held for some seconds while the pitch glides from one share of the throat's own to another.</summary>
    public record struct Call(char Vowel, double Seconds, double From, double To);

    /// <summary>By the figure's name.</summary>
    public static readonly IReadOnlyDictionary<string, Throat> All = new Dictionary<string, Throat>
    {
        ["marda-quill"] = new(215, 1.12),
        ["gorrim-millward"] = new(92, 0.88),
        ["tobin-ashgrove"] = new(285, 1.28),
        ["isolde-fenn"] = new(245, 1.2, 0.12),
        ["brannoch-oxgate"] = new(112, 0.94),
        ["yewl-marrow"] = new(138, 1, 0.25),
        ["corvane-threadle"] = new(160, 1.05, 0.14),
        ["hedda-stormkite"] = new(270, 1.22),
        ["ruel-emptycoat"] = new(84, 0.92, 0.8),
        ["burr"] = new(330, 1.5, 0.3),
        ["sootling"] = new(420, 1.6, 0.2),
    };

    /// <summary>The lady of the house, who comments on how a raid ended.</summary>
    static readonly Throat Lady = new(235, 1.08, 0.1);

    static readonly Dictionary<char, double[]> Mouths = new()
    {
        ['a'] = [800, 1250, 2600], ['e'] = [480, 1950, 2650], ['i'] = [300, 2250, 3000], ['o'] = [460, 840, 2500], ['u'] = [330, 760, 2400],
        ['m'] = [240, 900, 2200],
    };

    public static string SoundOf(string figure, CharacterAudioEvent moment) => $"voice-{figure}-{moment}".ToLowerInvariant();

    [SoundFamily]
    public static IEnumerable<(string Name, Func<Wave> Make)> Calls() =>
        from voice in All
        from moment in Enum.GetValues<CharacterAudioEvent>()
        select (SoundOf(voice.Key, moment), (Func<Wave>)(() => Say(voice.Value, InOwnTime(voice.Value, CallsFor(moment)))));

    /// <summary>What a figure calls as it falls; null for those who never speak.</summary>
    public static string? FallOf(string figure) => All.ContainsKey(figure) ? $"voice-{figure}-falls" : null;

    /// <summary>A start, and then a long way down, on vowels of one's own.</summary>
    [SoundFamily]
    public static IEnumerable<(string Name, Func<Wave> Make)> Falls() =>
        from voice in All.Index()
        let throat = voice.Item.Value
        let vowels = Falling[voice.Index % Falling.Length]
        select (FallOf(voice.Item.Key)!, (Func<Wave>)(() => Say(
            throat, InOwnTime(throat, [new(vowels[0], 0.1, 1.35, 1.7), new(vowels[1], 0.42, 1.65, 0.9), new(vowels[2], 0.2, 0.9, 0.6)]))));

    static readonly string[] Falling = ["eao", "aou", "iau", "oau", "aeu"];

    /// <summary>Small throats are quick and big ones slow, so that those who call together don't sound like one.</summary>
    static Call[] InOwnTime(Throat throat, Call[] calls) =>
        [.. calls.Select(call => call with { Seconds = call.Seconds * Math.Pow(180 / throat.Pitch, 0.4) })];

    /// <summary>Those who explain the game, by the names that lessons have for them.</summary>
    static readonly Dictionary<string, Throat> Guides = new()
    {
        ["marda"] = All["marda-quill"], ["tobin"] = All["tobin-ashgrove"], ["isolde"] = All["isolde-fenn"],
        ["hedda"] = All["hedda-stormkite"], ["wilmet"] = new(205, 1.02, 0.18), ["orrie"] = new(176, 0.98, 0.2),
    };

    /// <summary>How a sentence sounds, without its words.</summary>
    static readonly Call[][] Sentences =
    [
        [new('e', 0.1, 1, 1.12), new('a', 0.13, 1.12, 1.05), new('i', 0.08, 1.08, 1.1), new('o', 0.2, 1.04, 0.88)],
        [new('a', 0.15, 1.2, 1.1), new('m', 0.06, 1.05, 1.05), new('e', 0.1, 1.08, 1.02), new('u', 0.09, 1, 1.06), new('a', 0.19, 1, 0.86)],
        [new('o', 0.11, 0.96, 1.05), new('i', 0.09, 1.1, 1.15), new('e', 0.12, 1.12, 1.2), new('a', 0.18, 1.18, 1.36)],
    ];

    public static IEnumerable<string> AllSayings => Sayings().Select(saying => saying.Name);

    public static string SayingOf(string guide, int line) => $"saying-{guide}-{line % Sentences.Length + 1}";

    [SoundFamily]
    public static IEnumerable<(string Name, Func<Wave> Make)> Sayings() =>
        from guide in Guides
        from line in Enumerable.Range(0, Sentences.Length)
        select (SayingOf(guide.Key, line), (Func<Wave>)(() => Say(guide.Value, Sentences[line])));

    [Sound] public static Wave LadyCheers() => Say(Lady, CallsFor(CharacterAudioEvent.Cheer));
    [Sound]
    public static Wave LadyScolds() =>
        Say(Lady, [new('o', 0.16, 1.3, 1.1), new('e', 0.12, 1.2, 1), new('a', 0.2, 1.35, 1.05), new('u', 0.34, 1.1, 0.72)]);

    static Call[] CallsFor(CharacterAudioEvent moment) => moment switch
    {
        CharacterAudioEvent.Spawn => [new('e', 0.13, 1, 1.25), new('i', 0.07, 1.25, 1.2), new('o', 0.26, 1.45, 1.15)],
        CharacterAudioEvent.Cheer =>
            [new('u', 0.1, 1, 1.1), new('a', 0.14, 1.2, 1.45), new('e', 0.42, 1.75, 1.5), new('i', 0.12, 1.5, 1.3)],
        CharacterAudioEvent.Lose => [new('o', 0.5, 1.05, 0.72), new('u', 0.2, 0.72, 0.62)],
        _ => [new('m', 0.42, 0.85, 1.12)],
    };

    public static Wave Say(Throat throat, Call[] calls)
    {
        var seconds = calls.Sum(call => call.Seconds);
        var (phase, noise, soft, before) = (0.0, new Random(5), 0.0, 0.0);
        var formants = new Resonator[] { new(), new(), new() };
        var sound = Make(seconds + 0.05, time =>
        {
            var (now, next, share) = At(calls, time);
            phase = (phase
                    + throat.Pitch * double.Lerp(now.From, now.To, share) * (1 + 0.012 * Math.Sin(Math.Tau * 5.5 * time)) / Wave.Rate) % 1;
            // The throat opens slowly and closes at once.
            var open = phase < 0.6 ? Math.Sin(Math.PI * phase / 1.2) : 0;
            soft += 0.5 * (noise.NextDouble() * 2 - 1 - soft);
            var flow = open * open + soft * throat.Breath * (0.4 + open);
            // The lips let high pitches out more easily.
            var air = flow - before;
            before = flow;
            var turn = Math.Clamp((share - 0.6) / 0.4, 0, 1);
            var heard = 0.0;
            for (var i = 0; i < formants.Length; i++)
            {
                var pitch = double.Lerp(Mouths[now.Vowel][i], Mouths[next.Vowel][i], turn) * throat.Mouth;
                heard += formants[i].Ring(air, pitch, 70 + 40 * i) / (1 + i * 0.7);
            }
            return heard * Swell(time, seconds - 0.08, 0.03, 0.12);
        });
        return new Wave(seconds + 0.5).Add(sound).Echo(0.35, 0.18).Peak(0.5);
    }

    static (Call Now, Call Next, double Share) At(Call[] calls, double time)
    {
        for (var i = 0; i < calls.Length; i++)
        {
            if (time < calls[i].Seconds) return (calls[i], calls[Math.Min(i + 1, calls.Length - 1)], time / calls[i].Seconds);
            time -= calls[i].Seconds;
        }
        return (calls[^1], calls[^1], 1);
    }

    /// <summary>Lets a narrow band of pitches through, as a part of the mouth does.</summary>
    sealed class Resonator
    {
        double last, beforeLast;

        public double Ring(double air, double pitch, double breadth)
        {
            var (damped, (sine, cosine)) = (Math.Exp(-Math.PI * breadth / Wave.Rate), Math.SinCos(Math.Tau * pitch / Wave.Rate));
            var now = air * (1 - damped) * 2 * sine + 2 * damped * cosine * last - damped * damped * beforeLast;
            (beforeLast, last) = (last, now);
            return now;
        }
    }
}
