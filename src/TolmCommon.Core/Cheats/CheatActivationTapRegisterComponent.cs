namespace TolmCommon.Core;

/// <summary>Debug actions that no menu offers, each behind its own sequence of taps.</summary>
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

    public void Execute(string key) => cheats.GetValueOrDefault(key)?.Callback();

    /// <summary>Feeds one tap to all sequences; when several end with it, the last of them wins.</summary>
    public void OnMultiTap(int fingerCount, Action? onMatch = null)
    {
        Cheat? matched = null;
        foreach (var cheat in cheats.Values) cheat.ActivationTapSequence.OnMultiTap(fingerCount, () => matched = cheat);
        if (matched is null) return;
        matched.Callback();
        onMatch?.Invoke();
    }
}
