using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.Audio;

namespace ZarnClient.UI;

/// <summary>The vault that is being opened. It lands, shakes, springs open with a burst of light, and throws out what it holds.</summary>
public sealed class WorldVault : Component
{
    public const string Arriving = "Arriving", Opening = "Opening", Opened = "Open", Throwing = "SpitOut", Hiding = "Hide";

    public required FluidImage closed, open;

    /// <summary>Plays the states above; the opening calls <see cref="PlayOpen"/> when the lid flies up, the arrival <see cref="PlayLanding"/>.</summary>
    public required Animator animator;

    public required ParticleSystem[] onOpenVFX, onSpitOutVFX;
    public required ClipData landClipData, openClipData, spitOutClipData;

    /// <summary>Set, it begins to open; true once it stands open.</summary>
    public bool Open
    {
        get => animator.IsIn(Opened);
        set => animator.SetBool(Opened, value);
    }

    public void Show(int tier)
    {
        (closed.Sprite, open.Sprite) = (VaultLooks.PictureOf(tier), VaultLooks.PictureOf(tier, open: true));
        animator.Rebind();
        animator.Play(Arriving);
    }

    public void TriggerSpitOut()
    {
        animator.Play(Throwing);
        Play(onSpitOutVFX, spitOutClipData);
    }

    /// <summary>Makes room for what it held.</summary>
    public void Hide() => animator.Play(Hiding);

    public void PlayLanding() => AudioManager.Instance?.PlayUIAudio(landClipData);
    public void PlayOpen() => Play(onOpenVFX, openClipData);

    static void Play(ParticleSystem[] effects, ClipData sound)
    {
        foreach (var effect in effects) effect.Play();
        AudioManager.Instance?.PlayUIAudio(sound);
    }
}
