namespace TolmCommon.Core;

/// <summary>A sequence of taps, each with a certain number of fingers. A wrong tap starts it again.</summary>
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
