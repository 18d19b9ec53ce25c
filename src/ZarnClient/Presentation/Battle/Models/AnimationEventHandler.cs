using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnClient.Audio;

namespace ZarnClient;

/// <summary>The operations that a model's clips call by name at certain times.</summary>
public sealed class AnimationEventHandler : Component
{
    public int CombatOwnerId { get; set; }

    /// <summary>Models that pose in the interface have no effects, and are heard as a part of it.</summary>
    public bool VfxEnabled { get; set; } = true;

    /// <summary>Null if the model isn't a character, and outside battles.</summary>
    Character? Owner => Accessors.CombatRenderer?.GetSpawnedObject(CombatOwnerId) as Character;

    public void VFX(string effect)
    {
        if (VfxEnabled) CombatVFXManager.Instance.CreateFiniteVFX(effect, Transform, default, Owner, ZarnClient.VFX.VFXType.Animation);
    }

    /// <summary>The effect lasts until the clip ends it. One that begins during an attack ends with it at the latest.</summary>
    [Offered]
    public void VFXStart(string effect)
    {
        if (!VfxEnabled) return;
        CombatVFXManager.Instance.StartInfiniteVFX(CombatOwnerId, Transform, effect, Owner, ZarnClient.VFX.VFXType.Animation, 0);
        Owner?.AddInfiniteVFX(effect);
    }

    [Offered]
    public void VFXEnd(string effect)
    {
        CombatVFXManager.Instance.EndInfiniteVFX(CombatOwnerId, effect);
        Owner?.RemoveCombatInfiniteVFX(effect);
    }

    public void PlayAudio(ClipData sound) => PlayClip(sound);
    public void PlayRandomAudio(AudioGroup sounds) => PlayClip(sounds.Clips[Luck.Dice.Next(sounds.Clips.Count)]);

    public void PlayCharacterEvent(CharacterAudioEvent moment)
    {
        if (SceneObject.Get<CharacterAudio>() is { } voice) PlayClip(voice.GetEventClip(moment));
    }

    public void PlayClip(ClipData sound)
    {
        if (VfxEnabled) AudioManager.Instance?.Play3dSFX(sound, Transform);
        else AudioManager.Instance?.PlayUIAudio(sound);
    }

    [Offered]
    public void EnableAnimationParameter(string parameter) => Owner?.Animated?.SetBoolAnimationParameter(NameHasher.Of(parameter), true);
}
