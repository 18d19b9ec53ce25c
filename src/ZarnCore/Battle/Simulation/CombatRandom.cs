namespace ZarnCore;

/// <summary>
/// The only random numbers of battles. The generator returns the same numbers on every machine, because recorded battles depend on them.
/// </summary>
public sealed class CombatRandom
{
    const int Big = int.MaxValue;
    const int SeedBase = 161803398;

    readonly int[] table = new int[56];
    int first;
    int second = 21;

    public CombatRandom(int seed)
    {
        var previous = SeedBase - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
        table[55] = previous;
        var next = 1;
        for (var i = 1; i < 55; i++)
        {
            var slot = 21 * i % 55;
            table[slot] = next;
            next = previous - next;
            if (next < 0) next += Big;
            previous = table[slot];
        }
        for (var round = 0; round < 4; round++)
            for (var i = 1; i < 56; i++)
            {
                table[i] -= table[1 + (i + 30) % 55];
                if (table[i] < 0) table[i] += Big;
            }
    }

    /// <summary>From 0 up to, but not including, the limit.</summary>
    public int Next(int bound)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(bound);
        return (int)(Sample() * bound);
    }

    /// <summary>
    /// From the first up to, but not including, the second number. It uses a random number even if there is only one possible result.
    /// </summary>
    public int Next(int from, int to)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(from, to);
        return from + (int)(Sample() * ((long)to - from));
    }

    double Sample()
    {
        if (++first == 56) first = 1;
        if (++second == 56) second = 1;
        var drawn = table[first] - table[second];
        if (drawn == Big) drawn--;
        if (drawn < 0) drawn += Big;
        table[first] = drawn;
        return drawn * (1.0 / Big);
    }
}
