using Engine;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Loads the surroundings of a fortress or of the kingdom. They are ready in a later frame.</summary>
public sealed class SceneLoadManager : IGameComponent
{
    AssetBundleLoadCategory? held;
    SceneObject? shown;

    /// <summary>The path of the scene and its bundle; both are empty if there is none.</summary>
    public (string Path, string Bundle) Current { get; private set; } = ("", "");

    public void Create()
    {
        EventManager.Instance.AddListener<SceneLoaderEvent>(this, OnSceneLoader);
        EventManager.Instance.AddListener<UnloadSceneAsyncEvent>(this, OnUnloadOne);
        EventManager.Instance.AddListener<UnloadAllScenesAsyncEvent>(this, OnUnloadAll);
    }

    public void Destroy()
    {
        Show("");
    }

    void OnSceneLoader(SceneLoaderEvent request)
    {
        var wanted = request.Load ? (request.ScenePath, request.SceneBundleName) : ("", "");
        if (request.Load && wanted == Current)
        {
            request.OnComplete?.Invoke();
            return;
        }
        Current = wanted;
        if (!request.Load) Show("");
        var before = held;
        held = AssetBundleLoader.Instance.CategoryLoader("scenes", [wanted.Item2], "SceneLoader", () =>
        {
            if (Current == wanted) Show(wanted.Item2);
            request.OnComplete?.Invoke();
        });
        if (before is not null) AssetBundleLoader.Instance.CategoryUnloadImmediate(before);
    }

    void OnUnloadOne(UnloadSceneAsyncEvent request)
    {
        if (request.ScenePath == Current.Path) OnUnloadAll();
    }

    void OnUnloadAll()
    {
        Current = ("", "");
        Show("");
    }

    /// <summary>The surroundings of a bundle are the template with its name.</summary>
    void Show(string bundle)
    {
        if (shown is not null) Scene.DestroyNow(shown);
        shown = bundle.Length > 0 && Templates.Find(bundle) is { } template ? Templates.Copy(template) : null;
    }
}
