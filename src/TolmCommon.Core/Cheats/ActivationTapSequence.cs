namespace TolmCommon.Core;

/// <summary>Taps to be made in order, each with so many fingers. A wrong one starts over and counts for nothing.</summary>
public sealed class ActivationTapSequence(params ReadOnlySpan<int> fingerCounts)
{
    readonly int[] sequence = fingerCounts.ToArray();
    int progressionIndex;

    public void OnMultiTap(int fingerCount, Action onComplete)
    {
        if (progressionIndex >= sequence.Length) return;
        if (fingerCount != sequence[progressionIndex])
        {
            progressionIndex = 0;
            return;
        }
        if (++progressionIndex < sequence.Length) return;
        progressionIndex = 0;
        onComplete();
    }
}
