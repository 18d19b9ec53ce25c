using TolmCommon.Client;
using ZarnClient.Audio;

namespace ZarnClient.UI;

/// <summary>Base of all full screens: each has its music, its surroundings and the sounds it comes with.</summary>
public abstract class GameScreen : FluidLayout
{
    public bool setMusic;
    public MusicTypeID screenMusic;
    public AudioSnapshot musicSnapshot;
    public AmbienceType ambience;
    public UIAudioClipID[] oneShots = [];

    /// <summary>Each time the screen comes to light, instead of once when it is opened.</summary>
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
