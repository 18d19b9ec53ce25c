using Engine;

namespace ZarnClient.UI;

/// <summary>Lets an effect begin some time after its object appears, and ends it when the object goes.</summary>
public sealed class DelayedInstantiateVFX : Component
{
    public required SceneObject vfxObject;
    public float delayTime;

    VFX? vfxHandle;

    protected override void OnEnable() => FrameTasks.After(this, Wait.Seconds(delayTime), EnableVFX);

    protected override void OnDisable()
    {
        if (vfxHandle is not null) VFXManager.DestroyEffect(vfxHandle);
        vfxHandle = null;
    }

    void EnableVFX() => vfxHandle = VFXManager.Instance?.CreateEffect(vfxObject, Transform);
}
