namespace ZarnCore;

public static class CombatUtilities
{
    /// <summary>Grows a value by a percentage for each level above the first, by at least 1 each time.</summary>
    public static int GetPercentageGrowth(int baseValue, int percentage, int level)
    {
        var value = baseValue;
        if (percentage == 0) return value;
        for (var step = 1; step < level; step++) value += Math.Sign(baseValue) * Math.Max(percentage * Math.Abs(value) / 100, 1);
        return value;
    }
}
