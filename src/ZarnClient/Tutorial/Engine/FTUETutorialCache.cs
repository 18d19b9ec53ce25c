using ZarnCore;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>
/// The tutorials that the player hasn't completed. At first only their triggers are loaded, and the rest when they are about to run.
/// </summary>
public sealed class FTUETutorialCache(FTUETutorialTracker tracker)
{
    readonly Dictionary<string, FTUETutorial> bundleKeyToTutorialMap = [];
    readonly List<FTUETutorialElementTriggerSet> loadedTriggerSets = [];

    /// <summary>In the order in which they were loaded. The triggers of a tutorial come before those that make it unnecessary.</summary>
    public IReadOnlyList<FTUETutorialElementTriggerSet> LoadedTriggerSets => loadedTriggerSets;

    public void Init()
    {
        foreach (var known in Tables.Tutorials.Rows)
            if (known is { IsEnabled: true, BundleId.Length: > 0 } && !tracker.IsCompleted(known.CompletionKey))
                LoadTutorial(known, FTUESerializer.DeserializeTutorialMetadataAndTriggers);
    }

    /// <summary>Loads the tutorial with all its commands.</summary>
    public FTUETutorial? LoadTutorial(FTUETutorialElementTriggerSet set) => GetTutorial(set) switch
    {
        null => null,
        { Commands: not null } whole => whole,
        var begun => LoadTutorial(begun.Metadata.Rules, FTUESerializer.DeserializeTutorialFull),
    };

    public FTUETutorial? GetTutorial(string bundleId) => bundleKeyToTutorialMap.GetValueOrDefault(bundleId);
    public FTUETutorial? GetTutorial(FTUETutorialElementTriggerSet set) =>
        bundleKeyToTutorialMap.Values.FirstOrDefault(tutorial => tutorial.TriggerSets.Contains(set));

    public bool AnyIncompleteTutorialHasFlags(int mask) => bundleKeyToTutorialMap.Values.Any(tutorial => tutorial.Metadata.HasFlags(mask));

    /// <summary>Removes tutorials that were completed meanwhile.</summary>
    public void EnsureLoadedTriggers()
    {
        foreach (var tutorial in bundleKeyToTutorialMap.Values.ToArray())
            if (tracker.IsCompleted(tutorial.Metadata.GetCompletionKey())) UnloadTutorial(tutorial);
    }

    public void UnloadTutorial(FTUETutorial tutorial)
    {
        var bundleId = tutorial.Metadata.Rules.BundleId;
        if (GetTutorial(bundleId) == tutorial) bundleKeyToTutorialMap.Remove(bundleId);
        loadedTriggerSets.RemoveAll(tutorial.TriggerSets.Contains);
    }

    FTUETutorial? LoadTutorial(TutorialRow rules, Func<string, TutorialRow, FTUETutorial?> read)
    {
        var bundleId = rules.BundleId;
        if (GetTutorial(bundleId) is { } before) UnloadTutorial(before);
        if (BundleAssetRegister.Instance?[bundleId] is not TextAsset script || read(script.Text, rules) is not { } tutorial) return null;
        bundleKeyToTutorialMap[bundleId] = tutorial;
        foreach (var set in tutorial.TriggerSets)
        {
            set.Configure();
            loadedTriggerSets.Add(set);
        }
        return tutorial;
    }
}
