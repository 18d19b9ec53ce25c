using TolmCommon.Core;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>
/// Collects the tutorials that become ready within one frame, and chooses the one with the highest priority. The player can't do anything
/// during this frame.
/// </summary>
public sealed class FTUETutorialPicker
{
    readonly List<FTUETutorialElementTriggerSet> activatedTriggers = [];
    bool isWaiting;

    public bool HasAnyActivatedTriggers => activatedTriggers.Count > 0;

    public void Init() => FTUETutorialTriggerReady.AddListener(OnTriggerReady);

    public void Deinit()
    {
        FTUETutorialTriggerReady.RemoveListener(OnTriggerReady);
        if (isWaiting) StopWaiting();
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
        if (isWaiting) return;
        isWaiting = true;
        BlockInputCountInc.SendMessage();
        GameLoopEventInvoker.Instance.OnUpdateEvent += OnUpdate;
    }

    void StopWaiting()
    {
        isWaiting = false;
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdate;
        BlockInputCountDec.SendMessage();
    }

    void OnUpdate(float seconds)
    {
        StopWaiting();
        if (HasAnyActivatedTriggers) FTUETutorialPickerReady.SendMessage();
    }
}
