/*
 * Puts a copy of the audio manager's template into the scene once the "preload" category has
 * loaded, and only then announces that audio is ready.
 */
using Engine;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Client.Audio;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Starts the sound when the content is loaded.</summary>
public sealed class AudioEventHandlerComponent : IGameComponent
{
    const string ManagerBundle = "AudioManager";

    SceneObject? manager;

    public void Create() => EventManager.Instance.AddListener<AssetBundlePreLoadCompleted>(this, OnPreLoadCompleted);

    public void Destroy()
    {
        if (manager is not null) Scene.DestroyNow(manager);
    }

    void OnPreLoadCompleted(AssetBundlePreLoadCompleted load)
    {
        // Other categories, or a missing template, leave manager null, which Destroy allows for.
        if (load.Category != "preload" || Templates.Find(ManagerBundle) is not { } template) return;
        manager = Templates.Copy(template);
        AudioInitilizedEvent.SendMessage();
    }
}
