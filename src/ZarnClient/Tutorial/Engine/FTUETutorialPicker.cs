using TolmCommon.Core;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>
/// Collects the tutorials that become ready within one frame, and chooses the one with the highest priority. The player can't do anything
/// during this frame.
/// </summary>
public sealed class FTUETutorialPicker
{
    readonly List<FTUETutorialElementTriggerSet> activatedTriggers = [];
    IDisposable? tied;

    public bool HasAnyActivatedTriggers => activatedTriggers.Count > 0;

    public void Init() => FTUETutorialTriggerReady.AddListener(OnTriggerReady);

    public void Deinit()
    {
        FTUETutorialTriggerReady.RemoveListener(OnTriggerReady);
        StopWaiting();
        activatedTriggers.Clear();
    }

    public void CleanPendingTriggers(Predicate<FTUETutorialElementTriggerSet> unwanted) => activatedTriggers.RemoveAll(unwanted);

    /// <summary>The others are removed; they will report again.</summary>
    public FTUETutorialElementTriggerSet? SelectTutorialFromPending()
    {
        var chosen = activatedTriggers.Where(set => set.IsTriggered).MinBy(set => set.Priority);
        activatedTriggers.Clear();
        return chosen;
    }

    void OnTriggerReady(FTUETutorialElementTriggerSet set)
    {
        activatedTriggers.Add(set);
        if (tied is not null) return;
        tied = Hands.Tie();
        GameLoopEventInvoker.Instance.OnUpdateEvent += OnUpdate;
    }

    void StopWaiting()
    {
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdate;
        tied?.Dispose();
        tied = null;
    }

    void OnUpdate(float seconds)
    {
        StopWaiting();
        if (HasAnyActivatedTriggers) FTUETutorialPickerReady.SendMessage();
    }
}
