using Engine;
using TolmCommon.Client;
using TolmCommon.Client.Audio;
using ZarnClient.Audio;

namespace ZarnClient.UI;

/// <summary>A button with its own sound instead of the usual click.</summary>
public sealed class SoundButton : FluidButton
{
    public UIAudioClipID clipID;

    /// <summary>Played if there is no <see cref="clipID"/>.</summary>
    public IClipData? clickAudio;

    /// <summary>Whether <see cref="clickAudio"/> comes from where the button stands.</summary>
    public bool trackTransform;

    protected override void OnClick() => Play(clipID, clickAudio, trackTransform ? Transform : null);

    internal static void Play(UIAudioClipID known, IClipData? own, Transform? place)
    {
        if (known != UIAudioClipID.None) AudioManager.Instance?.PlayUIAudio(known);
        else if (own is not null) AudioManager.Instance?.PlayUIAudio(own, place);
    }
}

/// <inheritdoc cref="SoundButton"/>
public sealed class SoundToggle : FluidToggle
{
    public UIAudioClipID clipID;
    public IClipData? clickAudio;
    public bool trackTransform;

    protected override void OnToggle() => SoundButton.Play(clipID, clickAudio, trackTransform ? Transform : null);
}
