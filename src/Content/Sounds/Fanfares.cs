using static Content.Sounds.InterfaceSounds;
using static Content.Sounds.Music;
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>The calls at great moments. They say the four notes of all music, D A C G, and each goes on in its own way.</summary>
static class Fanfares
{
    [Sound]
    public static Wave Victory() => Call(0.1, 17)
        .Voice("D5 - A4 - C5 - G4 - D5 - - - - - - - - - - - - -", Horn, 0.8)
        .Voice("A4 - F#4 - G4 - E4 - A4 - - - - - - - - - - - - -", Horn, 0.6)
        .Voice("F#4 - D4 - E4 - C4 - F#4 - - - - - - - - - - - - -", Horn, 0.6)
        .Voice("D3 - - - E3 - - - D3 - - - - - - - - - - - - -", Horn, 0.7)
        .Voice(". D6 . F#6 . A6 . F#6 . D6 . F#6", Box, 0.2, from: 4)
        .Beat("x . . .", Drum, 0.7, until: 5)
        .Play(0.6, 0.25).Peak(0.65);

    /// <summary>Low, slow and soft. The last chord is minor.</summary>
    [Sound]
    public static Wave Defeat() => Call(0.12, 14)
        .Voice("D4 - - A3 - - C4 - - G3 - - F3 - - - - - - -", Horn, 0.8)
        .Voice("A3 - - F3 - - G3 - - E3 - - D3 - - - - - - -", Horn, 0.7)
        .Voice("D3 - - - - - C3 - - - - - D2 - - - - - - -", Horn, 0.7)
        .Beat("x .", Drum, 0.5, from: 6, until: 7)
        .Play(0.5, 0.25).Peak(0.55);

    /// <summary>The four notes backwards, so that they climb.</summary>
    [Sound]
    public static Wave LevelUp() => Call(0.1, 15)
        .Voice("G4 - C5 - A4 - D5 - F#5 - - - - - - - - -", Horn, 0.7)
        .Voice("E4 - G4 - F#4 - A4 - D5 - - - - - - - - -", Horn, 0.6)
        .Voice("C4 - E4 - D4 - F#4 - A4 - - - - - - - - -", Horn, 0.6)
        .Voice(". . D6 . F#6 . A6 . D7 .", Box, 0.24, from: 4)
        .Beat("x .", Drum, 0.7, from: 4, until: 5)
        .Play(0.6, 0.25).Peak(0.65);

    [Sound]
    public static Wave HeroJoins() => Call(0.11, 16)
        .Voice("D5 - A4 - C5 - G4 - A4 B4 C#5 - D5 - - - - - - - - -", Horn, 0.8)
        .Voice("A4 - F#4 - G4 - E4 - F#4 G4 E4 - A4 - - - - - - - - -", Horn, 0.6)
        .Voice("D3 - - - E3 - - - A3 - - - D3 - - - - - - - - -", Horn, 0.7)
        .Voice(". D6 . F#6 . A6 . .", Box, 0.24, from: 6)
        .Beat("x . . .", Drum, 0.7, until: 7)
        .Play(0.6, 0.25).Peak(0.7);

    /// <summary>A lid swings up. The better the vault, the more of the call is heard.</summary>
    [Sound] public static Wave VaultOpens1() => Lid(Call(0.1, 11).Voice("D6 - A5 -", Box, 0.6).Voice("A5 - F#5 -", Box, 0.35));

    /// <inheritdoc cref="VaultOpens1"/>
    [Sound]
    public static Wave VaultOpens2() => Lid(Call(0.1, 13)
        .Voice("D6 - A5 - C6 - G5 - D6 -", Box, 0.6)
        .Voice("D4 - - - C4 - - - D4 - - - - - - -", Horn, 0.5)
        .Voice(". . . . . . . . A4 - - - - - - -", Horn, 0.4));

    /// <inheritdoc cref="VaultOpens1"/>
    [Sound]
    public static Wave VaultOpens3() => Lid(Call(0.1, 16)
        .Voice("D6 - A5 - C6 - G5 - D6 . F#6 . A6 . D7 .", Box, 0.6)
        .Voice("D5 - A4 - C5 - G4 - D5 - - - - - - - - - - -", Horn, 0.7)
        .Voice("F#4 - D4 - E4 - C4 - F#4 - - - - - - - - - - -", Horn, 0.6)
        .Voice("D3 - - - E3 - - - D3 - - - - - - - - - - -", Horn, 0.7)
        .Beat("x . . .", Drum, 0.7, until: 5));

    /// <summary>A piece that is heard once. Its last beats are left for the echo.</summary>
    static Score Call(double secondsPerStep, int beats) => new(secondsPerStep, beats, 2, loops: false);

    static Wave Lid(Score call) => call.Play(0.6, 0.3).Peak(0.6)
        .Add(Wood(330), 0, 0.5).Add(Hiss(0.5, 600, 7000), 0.02, 0.25).Add(Drop(120, 60, 0.5), 0, 0.35).Peak(0.65);
}
