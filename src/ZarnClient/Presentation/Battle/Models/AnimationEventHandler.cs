using Engine;
using Engine.Animation;

namespace ZarnClient;

/// <summary>Does what the clips of a model ask for at certain moments; they call these operations by name.</summary>
public sealed class AnimationEventHandler : Component
{
    public int CombatOwnerId { get; set; }

    /// <summary>Models that only pose show no effects.</summary>
    public bool VfxEnabled { get; set; } = true;

    /// <summary>None for what isn't a character, and outside of battles.</summary>
    Character? Owner => Accessors.CombatRenderer?.GetSpawnedObject(CombatOwnerId) as Character;

    public void VFX(string effect)
    {
        if (VfxEnabled) CombatVFXManager.Instance.CreateFiniteVFX(effect, Transform, default, Owner, ZarnClient.VFX.VFXType.Animation);
    }

    public void VFXStart(string effect)
    {
        CombatVFXManager.Instance.StartInfiniteVFX(CombatOwnerId, Transform, effect, default, Owner, ZarnClient.VFX.VFXType.Animation, 0);
        Owner?.AddInfiniteVFX(effect);
    }

    public void VFXEnd(string effect)
    {
        CombatVFXManager.Instance.EndInfiniteVFX(CombatOwnerId, effect);
        Owner?.RemoveInfiniteVFX(effect);
    }

    public void EnableAnimationParameter(string parameter) => Owner?.Animated?.SetBoolAnimationParameter(NameHasher.Of(parameter), true);
}
