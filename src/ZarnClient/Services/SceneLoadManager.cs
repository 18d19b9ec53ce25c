using Engine;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Loads the surroundings of a fortress or of the kingdom. They are ready in a later frame.</summary>
public sealed class SceneLoadManager : IGameComponent
{
    readonly LaterCalls later = new();
    SceneObject? shown;

    public static SceneLoadManager Instance { get; private set; } = null!;

    /// <summary>The path of the scene and its bundle; both are empty if there is none.</summary>
    public (string Path, string Bundle) Current { get; private set; } = ("", "");

    public void Create()
    {
        later.Begin();
        EventManager.Instance.AddListener<SceneLoaderEvent>(this, OnSceneLoader);
        EventManager.Instance.AddListener<UnloadAllScenesAsyncEvent>(this, OnUnloadAll);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null!;
        later.End();
        Show("");
    }

    void OnSceneLoader(object? sender, EventArgs arguments)
    {
        var request = (SceneLoaderEvent)sender!;
        var wanted = request.Load ? (request.ScenePath, request.SceneBundleName) : ("", "");
        var isThere = request.Load && wanted == Current;
        Current = wanted;
        if (!isThere) Show(wanted.Item2);
        if (request.OnComplete is not { } done) return;
        if (isThere) done();
        else later.Add(done);
    }

    void OnUnloadAll(object? sender, EventArgs arguments)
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
