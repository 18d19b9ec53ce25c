using TolmCommon.Client;
using ZarnClient.Audio;

namespace ZarnClient.UI;

/// <summary>The base of all full screens. Each has its own music, ambience and opening sounds.</summary>
public abstract class GameScreen : FluidLayout
{
    public bool setMusic;
    public MusicTypeID screenMusic;
    public AudioSnapshot musicSnapshot;
    public AmbienceType ambience;

    /// <summary>Play when the screen is opened, but not when it becomes visible again.</summary>
    public UIAudioClipID[] oneShots = [];

    protected override void OnPush()
    {
        AudioManager.Instance?.SetSnapshot(musicSnapshot);
        foreach (var sound in oneShots) AudioManager.Instance?.PlayUIAudio(sound);
    }

    protected override void OnShowBegin()
    {
        if (AudioManager.Instance is not { } audio) return;
        audio.SetSnapshot(musicSnapshot);
        if (ambience != AmbienceType.None) audio.PlayAmbience(ambience);
        if (setMusic) audio.PlayMusic(screenMusic);
    }

    protected override void OnHideBegin()
    {
        if (AudioManager.Instance is not { } audio) return;
        if (ambience != AmbienceType.None) audio.StopAmbience(ambience);
        foreach (var sound in oneShots) audio.StopUIAudio(sound);
    }
}
