using Engine;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>Starts an effect some time after its object was enabled, and ends it when the object is disabled.</summary>
[Offered]
public sealed class DelayedInstantiateVFX : Component
{
    public required SceneObject vfxObject;
    public float delayTime;

    VFX? vfxHandle;

    protected override void OnEnable() => FrameTasks.After(this, Wait.Seconds(delayTime), EnableVFX);

    protected override void OnDisable()
    {
        StopTasks();
        if (vfxHandle is not null) VFXManager.DestroyEffect(vfxHandle);
        vfxHandle = null;
    }

    void EnableVFX() => vfxHandle = VFXManager.Instance?.CreateEffect(vfxObject, Transform);
}
