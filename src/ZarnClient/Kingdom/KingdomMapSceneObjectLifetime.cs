using Engine;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.Kingdoms;

/// <summary>Brings the kingdom map into the scene, and takes it away when the player leaves that part of the game.</summary>
public sealed class KingdomMapSceneObjectLifetime : IGameComponent
{
    const string Scenery = "Assets/Scenes/Bundles/Kingdoms/KingdomsScene.scene", Bundle = "kingdomsscene", Root = "KingdomMap";

    SceneObject? kingdomMapSceneObject;

    public static KingdomMapSceneObjectLifetime? Instance { get; private set; }

    /// <summary>The land is there to be seen.</summary>
    public bool SceneLoaded { get; private set; }

    public void Create()
    {
        Instance = this;
        CombatDependencyBuilder.Instance?.Clear();
        EventManager.Instance.SendEvent(new SceneLoaderEvent("", "", false, () =>
        {
            if (Instance != this) return;
            EventManager.Instance.SendEvent(new SceneLoaderEvent(Scenery, Bundle, true, () => SceneLoaded = Instance == this));
            if (Templates.Find(Root) is { } root) kingdomMapSceneObject = Templates.Copy(root);
        }));
    }

    public void Destroy()
    {
        Instance = null;
        Scene.DestroyNow(kingdomMapSceneObject);
        EventManager.Instance.SendEvent(new SceneLoaderEvent("", "", false, null));
        CombatDependencyBuilder.Instance?.Clear();
    }
}
