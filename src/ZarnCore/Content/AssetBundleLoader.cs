using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;
using static TolmCommon.Client.AssetBundlerLoaderStateSystem;
using static TolmCommon.Client.AssetBundles.AssetBundlePreLoadEvent;

namespace TolmCommon.Client;

/// <summary>
/// Loads and unloads content by categories. Newer bundles come from a server; as long as there are none, those beside the program are used
/// in their place.
/// </summary>
public sealed class AssetBundleLoader : IGameComponent
{
    /// <summary>The bundle with what the loading screen shows.</summary>
    public const string Loading = "loading";

    const string Manifests = "manifests", PreLoad = "preload";

    readonly AssetBundlerLoaderStateSystem loads = new();
    readonly Dictionary<string, LoadedAssetBundle> loadedBundles = [];
    readonly List<AssetBundleLoadCategory> held = [];
    AssetBundleBuildConfig? config;

    public static AssetBundleLoader Instance { get; private set; } = null!;

    public AssetBundleDependenciesManifest Manifest { get; private set; } = null!;
    public AssetBundleManager Manager { get; private set; } = null!;
    public AssetBundleDownloadProgressTracker Progress { get; } = new();
    public AssetBundleBuildConfig Config => config ??= new();

    public bool Busy => loads.Busy;
    public string ActiveOps => loads.ActiveOps;
    public StateId State => loads.State;
    public int LoadedBundlesCount => loadedBundles.Count;

    public void Create()
    {
        var (variant, its) = AssetBuildVariantSelector.Selected;
        EventManager.Instance.SendEvent(new AssetBundleVariantSelected(variant, its.Definition));
        Manifest = new();
        Manager = new(Manifest);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
        EventManager.Instance.AddListener<UnloadAssetBundle>(this, OnUnload);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null!;
        loads.End();
        Manifest.End();
        Manager.End();
        PackedContent.CloseAll();
    }

    public bool IsBundleLoaded(string bundle) => loadedBundles.ContainsKey(bundle);

    /// <summary>The first load of all: finds out which bundles there are, and loads what the loading screen needs.</summary>
    public void LoadManifestsCategory(Action onComplete) =>
        Start(Manifests, Manifests, LoadManifests(), () => Announce(Manifests, onComplete));

    public void LoadPreloadCategory(Action onComplete) => Start(PreLoad, PreLoad, LoadAtStart(), () =>
    {
        Tell(EventType.PreLoad, true);
        EventManager.Instance.SendEvent(new AssetBundlePreLoadCompleted(PreLoad));
        Announce(PreLoad, onComplete);
    });

    /// <summary>Loads all bundles of a category, or only those named.</summary>
    /// <param name="context">What it is for, as reports tell it.</param>
    public AssetBundleLoadCategory CategoryLoader(string category, IEnumerable<string>? bundles, string context, Action onComplete)
    {
        bundles = bundles is null ? Config.In(category) : bundles.Where(bundle => Config.Category(bundle) == category).Distinct();
        var wanted = new AssetBundleLoadCategory(category, [.. bundles]);
        held.Add(wanted);
        Start(category, context, Load(wanted), () =>
        {
            wanted.LoadCompleted = true;
            EventManager.Instance.SendEvent(new AssetBundleCategoryLoadCompleted(category));
            if (wanted.OnCompleteCallbackEnabled) onComplete();
            if (wanted.IsUnwanted) CategoryUnloadImmediate(wanted);
        });
        return wanted;
    }

    /// <summary>Unloads what no other load needs. One that is still under way ends first.</summary>
    public void CategoryUnloadImmediate(AssetBundleLoadCategory category)
    {
        category.IsUnwanted = true;
        if (!category.LoadCompleted) return;
        held.Remove(category);
        foreach (var bundle in category.BundleNamesLoadCategory)
            if (!held.Exists(other => other.BundleNamesLoadCategory.Contains(bundle))) UnloadBundleImmediate(bundle);
    }

    /// <summary>Lets go of what was read when it was shown, although nobody had loaded it.</summary>
    public void ForgetStrays(params string[] categories)
    {
        foreach (var bundle in categories.SelectMany(Config.In))
            if (!IsBundleLoaded(bundle)) Shelves.Forget(Config.FilesOf(bundle));
    }

    public bool UnloadBundleImmediate(string bundle)
    {
        if (!loadedBundles.Remove(bundle, out var unwanted)) return false;
        unwanted.Forget();
        var register = BundleAssetRegister.Instance!;
        foreach (var (name, asset) in unwanted.Assets)
        {
            if (!register.ContainsKey(name) || register[name] != asset) continue;
            var other = loadedBundles.Values.FirstOrDefault(loaded => loaded.Assets.ContainsKey(name));
            if (other is null) register.RemoveKey(name);
            else register[name] = other.Assets[name];
        }
        return true;
    }

    IEnumerable<StateId> LoadManifests()
    {
        Tell(EventType.PreLoad, false);
        Tell(EventType.PreLoadLoadVersionsManifest, false);
        Manifest.RequestLoadDependenciesManifest();
        while (!Manifest.LoadComplete) yield return StateId.LoadingDependenciesManifest;
        Tell(EventType.PreLoadLoadVersionsManifest, true);
        Tell(EventType.PreLoadBundleLoads, false);
        foreach (var wait in Fetch([Loading], isStart: true)) yield return wait;
        config = new();
        foreach (var wait in Fetch(["default_font", LanguageSelection.Instance.ISOCode], isStart: true)) yield return wait;
    }

    IEnumerable<StateId> LoadAtStart()
    {
        foreach (var wait in Fetch([.. Config.In(PreLoad)], isStart: true)) yield return wait;
        Tell(EventType.PreLoadBundleLoads, true);
    }

    IEnumerable<StateId> Load(AssetBundleLoadCategory category)
    {
        string[] missing = [.. category.BundleNamesLoadCategory.Where(bundle => !IsBundleLoaded(bundle))];
        foreach (var wait in Fetch(missing)) yield return wait;
        foreach (var bundle in missing) loadedBundles.GetValueOrDefault(bundle)?.Prepare();
    }

    /// <summary>
    /// Waits until all are on this machine, and then puts their texts and tables into the register. If the server falls silent, the start
    /// begins anew with what came with the program; later loads leave out what is missing.
    /// </summary>
    IEnumerable<StateId> Fetch(string[] bundles, bool isStart = false)
    {
        string[] names = [.. bundles.Select(AssetBundleHelper.BundleVariantName)];
        if (BytesMissing(names) is > 0 and var bytes)
        {
            // At the start, the loading screen tells of it.
            if (!isStart) EventManager.Instance.SendEvent(new OnDemandAssetOpStarted());
            Progress.Begin(bytes, ActiveOps);
            while (AskForAll(names) && (isStart || !Progress.IsHalted))
            {
                if (Progress.IsHalted) UsePackage("The content server has fallen silent");
                yield return StateId.LoadingBundles;
            }
            Progress.End();
            EventManager.Instance.SendEvent(new OnDemandAssetOpCompleted());
        }
        foreach (var (bundle, name) in bundles.Zip(names))
            if (Manager.Find(name) is { } path) Take(bundle, name, path);
    }

    long BytesMissing(string[] names) => names.Sum(name => (long)Manager.MissingBytes(name));

    bool AskForAll(string[] names)
    {
        var missing = names.Count(name => Manager.Find(name) is null);
        Progress.Update(BytesMissing(names), Manager.Downloads);
        return missing > 0;
    }

    void Take(string bundle, string name, string path)
    {
        if (!path.StartsWith(PackedContent.Folder, StringComparison.Ordinal)) PackedContent.Open(path);
        // A damaged one was told to the player and is gone.
        if (!File.Exists(path)) return;
        loadedBundles[bundle] = new(path);
        loadedBundles[bundle].Register(BundleAssetRegister.Instance!);
        if (Manifest.GetBundleMetadata(name) is { } version)
            EventManager.Instance.SendEvent(new RegisterAssetBundleVersionLoad(name, version.buildcl));
        EventManager.Instance.SendEvent(new AssetBundleLoaded(name));
    }

    /// <summary>If the game uses newer content than it came with, it starts anew without that.</summary>
    public bool LeaveNewer()
    {
        if (Manifest.IsShipped) return false;
        UsePackage("The newer content can't be read");
        return true;
    }

    static void UsePackage(string reason)
    {
        Log.Error($"{reason}, so the game uses what came with it");
        ContentAddress.UsePackage();
        AppResetStateController.UnBlock(0);
        AppResetStateController.FlagReset();
    }

    void Start(string category, string context, IEnumerable<StateId> steps, Action complete)
    {
        Breadcrumbs.Add($"OnDemandLoad+: {context}, {LoadedBundlesCount}");
        EventManager.Instance.SendEvent(new AssetBundleCategoryLoadStarted(category));
        loads.Start(context, steps, () =>
        {
            Breadcrumbs.Add($"OnDemandLoad-: {context}, {LoadedBundlesCount}");
            complete();
        });
    }

    static void Announce(string category, Action onComplete)
    {
        EventManager.Instance.SendEvent(new AssetBundleCategoryLoadCompleted(category));
        onComplete();
    }

    static void Tell(EventType step, bool completed) => EventManager.Instance.SendEvent(new AssetBundlePreLoadEvent(step, completed));

    void OnUpdate()
    {
        Manifest.Update();
        Manager.Update();
        loads.Update();
    }

    void OnUnload(UnloadAssetBundle unwanted)
    {
        if (UnloadBundleImmediate(unwanted.BundleName)) unwanted.OnUnload?.Invoke();
    }
}
