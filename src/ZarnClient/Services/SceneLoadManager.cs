using Engine;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Knows which surroundings the game is shown in: those of a fortress or of the kingdom. They are ready on a later frame.</summary>
public sealed class SceneLoadManager : IGameComponent
{
    readonly LaterCalls later = new();
    SceneObject? shown;

    public static SceneLoadManager Instance { get; private set; } = null!;

    /// <summary>The scene and the bundle it comes from, both empty for none.</summary>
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

    /// <summary>A bundle's surroundings are the template of its name.</summary>
    void Show(string bundle)
    {
        if (shown is not null) Scene.DestroyNow(shown);
        shown = bundle.Length > 0 && Templates.Find(bundle) is { } template ? Templates.Copy(template) : null;
    }
}
