/*
 * Runs the tutorial's conversations and its sound. A conversation is spread over several commands
 * that share the one dialogue widget of the GameMenu: one opens it, others step through it or wait
 * for the player, and one closes it. Waiting commands complete from an event, the others before
 * Run returns. The audio commands act at once on the AudioManager and do nothing if there is none.
 */
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnClient.Audio;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>Starts, continues or ends a conversation, or waits until the player has read it.</summary>
public sealed class FTUECommandDialogue : FTUECommand
{
    public enum ActionType { Start, Stop, Step, WaitForStep, WaitForComplete }

    public ActionType Action { get; set; }

    /// <summary>The name of the text asset with the conversation.</summary>
    public string DialogueKey { get; set; } = "";

    /// <summary>
    /// Read by Start and Step only.
    /// </summary>
    public string AudioClip { get; set; } = "";

    public override void Run()
    {
        switch (Action)
        {
            case ActionType.Start:
                // Without the text asset no widget is opened, but the command still completes, so
                // the tutorial goes on.
                if (BundleAssetRegister.Instance?[DialogueKey] is not TextAsset written) break;
                GameMenu.Instance!.OpenDialogueWidget(JsonRecord.Read<Conversation>(written.Text)).PlayAudio(AudioClip);
                // Skipping then closes the conversation; Stop withdraws this again before it
                // closes the widget itself.
                FTUETutorialRegisterSkipCleanupAction.SendMessage(Close);
                break;
            case ActionType.Stop:
                FTUETutorialUnregisterSkipCleanupAction.SendMessage(Close);
                Close();
                break;
            // If no dialogue is open the guard fails, no case runs and the command just completes.
            case ActionType.Step when GameMenu.Instance!.TryGetLayout<DialogueWidget>(out var dialogue):
                dialogue.DisplayNext();
                dialogue.PlayAudio(AudioClip);
                break;
            case ActionType.WaitForStep:
                GameMenuEventDialogueStepped.AddListener(this, Complete);
                // Returns past the Complete below, which is left to the event.
                return;
            case ActionType.WaitForComplete:
                GameMenuEventDialogueCompleted.AddListener(this, Complete);
                // nobody reads on when a battle begins meanwhile
                EventManager.Instance.AddListener<GameModeStateExitedEvent>(this, Complete);
                return;
        }
        Complete();
    }

    /// <summary>
    /// Static, so that Stop, which is a different command object, can unregister the same action
    /// that Start registered.
    /// </summary>
    static void Close() => GameMenu.Instance?.CloseDialogueWidget();
}

/// <summary>
/// MusicType counts only with ApplyMusic, and Snapshot and TransitionTime only with ApplySnapshot.
/// </summary>
public sealed class FTUECommandAudio : FTUEImmediateCommand
{
    public bool StopMusic { get; set; }
    public bool ApplyMusic { get; set; }
    public MusicTypeID MusicType { get; set; }
    public bool ApplySnapshot { get; set; }
    public AudioSnapshot Snapshot { get; set; }
    public float TransitionTime { get; set; }
    public FTUEAudioControl[] FTUEOneShots { get; set; } = [];

    /// <summary>Starts a sound, or stops it.</summary>
    public sealed record FTUEAudioControl
    {
        public FTUEAudioClip Clip { get; set; }
        public bool Play { get; set; }
    }

    protected override void Do()
    {
        if (AudioManager.Instance is not { } audio) return;
        // Stopping comes before starting, so a command with both flags ends with the new music.
        if (StopMusic) audio.StopMusic();
        // The music for the tutorial is in a bundle that is loaded on demand, so it is played from
        // the callback. The command doesn't wait for it: the snapshot and the sounds below may
        // come before the music.
        if (ApplyMusic && MusicType == MusicTypeID.FTUE) OnDemandAssetLoadOp.Instance.LoadFTUEBundle(() => audio.PlayMusic(MusicType));
        else if (ApplyMusic) audio.PlayMusic(MusicType);
        if (ApplySnapshot) audio.SetSnapshot(Snapshot, TransitionTime);
        // The order of the array counts: an entry that stops a clip, followed by one that plays
        // it, leaves it playing.
        foreach (var sound in FTUEOneShots)
        {
            if (sound.Play) audio.PlayFTUEAudio(sound.Clip);
            else audio.StopFTUEAudio(sound.Clip);
        }
    }
}

public sealed class FTUECommandStartBattleMusic : FTUEImmediateCommand
{
    protected override void Do() => AudioManager.Instance?.PlayMusic(MusicTypeID.Attack);
}

public sealed class FTUECommandStopBattleMusic : FTUEImmediateCommand
{
    /// <summary>
    /// StopMusic isn't told a type, so this isn't tied to the music that
    /// FTUECommandStartBattleMusic started.
    /// </summary>
    protected override void Do() => AudioManager.Instance?.StopMusic();
}
