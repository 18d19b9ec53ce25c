namespace TolmCommon.Core;

/// <summary>Debug actions without a menu entry, each started by its own sequence of taps.</summary>
public sealed class CheatActivationTapRegisterComponent : IGameComponent
{
    sealed record Cheat(ActivationTapSequence ActivationTapSequence, Action Callback);

    readonly Dictionary<string, Cheat> cheats = [];

    public static CheatActivationTapRegisterComponent? Instance { get; private set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null;

    public void Register(string key, int[] multiTapSeq, Action callback)
    {
        if (!cheats.TryAdd(key, new(new(multiTapSeq), callback)))
            Log.Error($"CheatActivationTapRegisterComponent key {key} was already regsitered.");
    }

    public void Unregister(string key) => cheats.Remove(key);

    /// <summary>Runs an action without the taps.</summary>
    [Offered]
    public void Execute(string key) => cheats.GetValueOrDefault(key)?.Callback();

    /// <summary>Passes a tap to all sequences. If several end with it, the last one's action runs.</summary>
    public void OnMultiTap(int fingerCount, Action? onMatch = null)
    {
        Cheat? matched = null;
        foreach (var cheat in cheats.Values) cheat.ActivationTapSequence.OnMultiTap(fingerCount, () => matched = cheat);
        if (matched is null) return;
        matched.Callback();
        onMatch?.Invoke();
    }
}
