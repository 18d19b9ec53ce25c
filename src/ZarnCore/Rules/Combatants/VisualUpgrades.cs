namespace ZarnCore;

static class VisualUpgrades
{
    /// <summary>The step that a model has reached at a level, the first one even below its threshold; -1 without steps.</summary>
    public static int StepAt(int level, int[] thresholds) =>
        thresholds.Length == 0 ? -1 : Math.Max(0, Array.FindLastIndex(thresholds, threshold => threshold <= level));
}
