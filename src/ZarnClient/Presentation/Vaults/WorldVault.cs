using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using ZarnClient.Audio;

namespace ZarnClient;

/// <summary>The vault that is being opened. It lands, shakes, opens and throws out its rewards.</summary>
public sealed class WorldVault : Component
{
    public const string Arriving = "Arriving", Opening = "Opening", Opened = "Open", Throwing = "SpitOut", Hiding = "Hide";

    /// <summary>Plays the states above. The opening calls <see cref="PlayOpen"/> and the arrival <see cref="PlayLanding"/>.</summary>
    public required Animator animator;

    public required ParticleSystem[] onOpenVFX, onSpitOutVFX;
    public required ClipData landClipData, openClipData, spitOutClipData;

    /// <summary>The place from which rewards come.</summary>
    public required Vector3 Mouth { get; init; }

    /// <summary>Setting it to true starts the opening. The getter is true once the vault is open.</summary>
    public bool Open
    {
        get => animator.IsIn(Opened);
        set => animator.SetBool(Opened, value);
    }

    public void TriggerSpitOut()
    {
        animator.Play(Throwing);
        Play(onSpitOutVFX, spitOutClipData);
    }

    /// <summary>Leaves the vault out of the picture, to make room for its rewards.</summary>
    public void Hide()
    {
        animator.Play(Hiding);
        foreach (var effect in onOpenVFX) effect.Stop();
    }

    public void PlayLanding() => AudioManager.Instance?.PlayUIAudio(landClipData);
    public void PlayOpen() => Play(onOpenVFX, openClipData);

    static void Play(ParticleSystem[] effects, ClipData sound)
    {
        foreach (var effect in effects) effect.Play();
        AudioManager.Instance?.PlayUIAudio(sound);
    }
}
