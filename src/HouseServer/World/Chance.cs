namespace HouseServer;

/// <summary>
/// Repeatable random numbers: they depend only on the world's seed and on what they are for, not on the order of calls or on restarts.
/// </summary>
sealed class Chance(long worldSeed)
{
    /// <summary>The stream names what is decided, the numbers for whom or when.</summary>
    public Dice For(string stream, long id = 0, long index = 0)
    {
        var state = Dice.Mix((ulong)worldSeed);
        foreach (var letter in stream) state = Dice.Mix(state ^ letter);
        return new(Dice.Mix(Dice.Mix(state ^ (ulong)id) ^ (ulong)index));
    }
}

/// <summary>A generator whose numbers follow from its first state.</summary>
sealed class Dice(ulong state)
{
    /// <summary>From 0 up to, but not including, the limit.</summary>
    public int Next(int limit) => (int)(Next() % (ulong)limit);

    /// <summary>Both ends included.</summary>
    public int Between(int least, int most) => least + Next(most - least + 1);

    /// <summary>From 0 up to, but not including, 1.</summary>
    public double Share() => (Next() >> 11) * (1.0 / (1UL << 53));

    public T Pick<T>(IReadOnlyList<T> among) => among[Next(among.Count)];

    ulong Next() => Mix(state += 0x9E3779B97F4A7C15);

    internal static ulong Mix(ulong value)
    {
        value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9;
        value = (value ^ (value >> 27)) * 0x94D049BB133111EB;
        return value ^ (value >> 31);
    }
}
