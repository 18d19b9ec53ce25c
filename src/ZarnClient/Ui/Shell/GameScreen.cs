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
    public UIAudioClipID[] oneShots = [];

    /// <summary>Whether the sounds play each time the screen becomes visible, instead of only when it is opened.</summary>
    public bool playOneShotsOnShow;

    protected override void OnPush()
    {
        AudioManager.Instance?.SetSnapshot(musicSnapshot);
        if (!playOneShotsOnShow) PlayOneShots();
    }

    protected override void OnShowBegin()
    {
        if (AudioManager.Instance is not { } audio) return;
        audio.SetSnapshot(musicSnapshot);
        if (ambience != AmbienceType.None) audio.PlayAmbience(ambience);
        if (setMusic) audio.PlayMusic(screenMusic);
        if (playOneShotsOnShow) PlayOneShots();
    }

    protected override void OnHideBegin()
    {
        if (AudioManager.Instance is not { } audio) return;
        if (ambience != AmbienceType.None) audio.StopAmbience(ambience);
        foreach (var sound in oneShots) audio.StopUIAudio(sound);
    }

    void PlayOneShots()
    {
        foreach (var sound in oneShots) AudioManager.Instance?.PlayUIAudio(sound);
    }
}
