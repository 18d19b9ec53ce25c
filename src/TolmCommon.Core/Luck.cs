namespace TolmCommon.Core;

/// <summary>Random numbers for looks, sounds, tips and whatever else the rules of the game don't decide.</summary>
public static class Luck
{
    public static Random Dice { get; private set; } = new();

    /// <summary>For runs that have to be repeatable.</summary>
    public static void Seed(int seed) => Dice = new(seed);
}
