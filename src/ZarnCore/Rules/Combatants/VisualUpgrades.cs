namespace ZarnCore;

static class VisualUpgrades
{
    /// <summary>
    /// The look of a model at a level: the index of the last threshold that was reached, at least 0, or -1 if there are none.
    /// </summary>
    public static int StepAt(int level, int[] thresholds) =>
        thresholds.Length == 0 ? -1 : Math.Max(0, Array.FindLastIndex(thresholds, threshold => threshold <= level));
}
