/*
 * Mixes knocks, noise and bells into one Wave per marked method; AllSounds finds these by
 * reflection, so renaming a method renames its sound.
 */
using static Content.Sounds.InterfaceSounds;
using static Content.Sounds.Tones;

namespace Content.Sounds;

/// <summary>The sounds of vaults: heavy wood, a lid, and a higher note for each card.</summary>
static class VaultSounds
{
    /// <summary>
    /// In Hz; Card's step, 0 to 3, is the index.
    /// </summary>
    static readonly double[] Scale = [587.3, 740, 880, 1174.7];

    /// <summary>
    /// Coins makes a whole Wave, so only its Left samples are mixed in.
    /// </summary>
    [Sound]
    public static Wave VaultLands() =>
        new Wave(0.7).Add(Drop(150, 55, 0.45)).Add(Wood(190), 0.01, 0.9).Add(Wood(260), 0.11, 0.5).Add(Coins(3).Left, 0.06, 0.25).Peak(0.7);

    /// <summary>
    /// This Drop rises, gliding from 260 towards 620 Hz.
    /// </summary>
    [Sound] public static Wave VaultGives() => new Wave(0.6).Add(Hiss(0.3, 400, 5200), 0, 0.6).Add(Drop(260, 620, 0.22), 0, 0.35).Peak(0.4);

    [Sound] public static Wave VaultCard1() => Card(0);
    [Sound] public static Wave VaultCard2() => Card(1);
    [Sound] public static Wave VaultCard3() => Card(2);
    [Sound] public static Wave VaultCard4() => Card(3);

    [Sound] public static Wave VaultCoins() => Coins(9);
    [Sound]
    public static Wave VaultMore() =>
        new Wave(0.7).Add(Paper(0.12)).Add(Bell(1174.7, 0.5), 0.05, 0.5).Add(Bell(1760, 0.5), 0.11, 0.5).Peak(0.5);

    /// <summary>
    /// The second bell follows a fifth higher: step 0 rings 587.3, then about 881 Hz.
    /// </summary>
    static Wave Card(int step) =>
        new Wave(1).Add(Paper(0.1)).Add(Bell(Scale[step], 0.8), 0.04, 0.6).Add(Bell(Scale[step] * 1.5, 0.7), 0.09, 0.35).Peak(0.5);
}
