using TolmCommon.Client;
using ZarnClient.Audio;

namespace ZarnClient.UI;

/// <summary>A button with its own sound instead of the usual click.</summary>
public sealed class SoundButton : FluidButton
{
    public UIAudioClipID clipID;

    protected override void OnClick() => AudioManager.Instance?.PlayUIAudio(clipID);
}

/// <inheritdoc cref="SoundButton"/>
public sealed class SoundToggle : FluidToggle
{
    public UIAudioClipID clipID;

    protected override void OnToggle() => AudioManager.Instance?.PlayUIAudio(clipID);
}
