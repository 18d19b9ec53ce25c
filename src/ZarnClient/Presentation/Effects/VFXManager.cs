using Engine;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Makes effects and ends those that end by themselves.</summary>
public sealed class VFXManager : IGameComponent
{
    readonly List<VFX> activeOneShotEffects = [];
    SceneObject sceneObjectContainer = null!;

    public static VFXManager? Instance { get; private set; }

    public void Create()
    {
        sceneObjectContainer = new(nameof(VFXManager));
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.LateStep, OnLateUpdate);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null;
        DestroyAllOneShotEffects();
        Scene.Destroy(sceneObjectContainer);
    }

    /// <summary>Makes an effect that exists until it is destroyed.</summary>
    public VFX CreateEffect(SceneObject template, Transform? parent = null, VFX.VFXType type = VFX.VFXType.None) =>
        new(Templates.Copy(template, parent ?? sceneObjectContainer.Transform), type);

    public VFX CreateOneShotEffect(SceneObject template, Transform? parent = null, VFX.VFXType type = VFX.VFXType.None)
    {
        var effect = CreateEffect(template, parent, type);
        activeOneShotEffects.Add(effect);
        return effect;
    }

    /// <summary>Lets an effect end on its own, like those that are made as one-shot effects.</summary>
    public void AddOneShotEffect(VFX effect) => activeOneShotEffects.Add(effect);

    public static void DestroyEffect(VFX effect) => Scene.Destroy(effect.SceneObject);

    /// <summary>During battles, ended effects are kept for later use.</summary>
    public static void EndEffect(VFX effect)
    {
        if (CombatRendererStats.Instance?.ReturnVFXObject(effect) != true) DestroyEffect(effect);
    }

    /// <summary>Ends an effect that would have ended on its own.</summary>
    [Offered]
    public void DestroyOneShotEffect(VFX effect)
    {
        activeOneShotEffects.Remove(effect);
        DestroyEffect(effect);
    }

    public void DestroyAllOneShotEffects()
    {
        foreach (var effect in activeOneShotEffects) DestroyEffect(effect);
        activeOneShotEffects.Clear();
    }

    void OnLateUpdate(float seconds)
    {
        for (var i = activeOneShotEffects.Count - 1; i >= 0; i--)
        {
            var effect = activeOneShotEffects[i];
            effect.UpdateLifetime(seconds);
            if (effect.LifeTime > 0) effect.Follow();
            else
            {
                activeOneShotEffects.RemoveAt(i);
                EndEffect(effect);
            }
        }
    }
}
