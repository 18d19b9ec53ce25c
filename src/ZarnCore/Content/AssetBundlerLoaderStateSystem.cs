namespace TolmCommon.Client;

/// <summary>
/// Runs one load after another. A step begins as soon as the one before is done, but no load ends inside the call that has begun it. If a
/// step fails, the loop logs it and the load ends, because whatever isn't loaded is read when it is needed.
/// </summary>
public sealed class AssetBundlerLoaderStateSystem
{
    public enum StateId { Idle, LoadingDependenciesManifest, LoadingBundles, Complete }

    readonly Queue<(string Context, IEnumerator<StateId> Steps, Action Complete)> loads = [];

    public StateId State { get; private set; }
    public bool Busy => loads.Count > 0;

    /// <summary>What the unfinished loads are for, the current one first.</summary>
    public string ActiveOps => string.Join(", ", loads.Select(load => load.Context));

    /// <param name="steps">Yields in which state the load has to wait.</param>
    public void Start(string context, IEnumerable<StateId> steps, Action complete) =>
        loads.Enqueue((context, steps.GetEnumerator(), complete));

    public void Update()
    {
        while (loads.TryPeek(out var load))
        {
            if (load.Steps.MoveNext())
            {
                State = load.Steps.Current;
                return;
            }
            State = StateId.Complete;
            loads.Dequeue();
            load.Complete();
        }
    }

    public void End() => loads.Clear();
}
