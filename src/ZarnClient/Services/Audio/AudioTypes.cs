/*
 * Names the sounds, mixer groups and situations of the audio code, and carries volume settings as
 * events. MusicTypeID, AmbienceType and UIAudioClipID are the keys of the tables from which the
 * music, ambience and interface players take their ClipData, while the lesson and character values
 * are keys of tables held by components. A MixerType belongs to a ClipData and is turned into a
 * mixer group when the clip is set on a channel.
 */
using TolmCommon.Core;

namespace ZarnClient.Audio
{
    /// <summary>
    /// None is the zero value, so a new MusicSource starts with it and ignores a request for None.
    /// While other music plays, a request for None fades that out.
    /// </summary>
    public enum MusicTypeID { None, Planning, Attack, Fortress, FTUE, Kingdoms, Gatekeeper, Aftermath }

    public enum AmbienceType
    {
        None, CampaignMapAmbience, Kingdoms_Biome1, Kingdoms_Biome2, Kingdoms_Biome3, FortressViewAmbience, AttackIntroScreen,
        CampaignMapAmbience_Snow,
    }

    /// <summary>The relative volumes of the groups of sounds, for each situation.</summary>
    public enum AudioSnapshot { Default, LoadScreen, UICover, Build, Attack, FTUE, CampaignMap }

    public enum MixerType
    {
        None, Music, SFX, Ambience, UI, CharacterAudio, CharacterHit, ExplosionsProjectile, CharacterIdle, PortalLoops, FTUE, VaultReward,
        MusicGeneral, SFXGeneral,
    }

    /// <summary>Sounds of lessons.</summary>
    public enum FTUEAudioClip
    {
        None, IntroSting, FTUE_CameraMotion1, FTUE_CameraMotion2, FTUE_CameraMotion3, FTUE_CameraMotion4, FTUE_Intro_GoddessSalutation1,
        FTUE_Intro_GoddessSalutation2, FTUE_Intro_CardToHand, FTUE_Intro_Zeppelin, FTUE_Intro_QueenSalutation, FTUE_Intro_HeroCharge,
        FTUE_VaultAwarded, FTUE_GoddessInstruction, FTUE_TutorialEndFireworksAndCheer, FTUE_CardAppear1, FTUE_CardAppear2, FTUE_ClickMusic,
        FTUE_GoddessLooksAtYou, FTUE_GoddessLooksAtLight, FTUE_Portal, FTUE_GoToBattle_CrowdCheer, FTUE_GoToBattle_PanToCards,
        FTUE_GoToBattle_QuickCamMove, FTUE_LeagueBattles_RunemasterGreeting, FTUE_Dialog_HuntressAndBear_Charge,
    }

    public enum CharacterAudioEvent { Spawn, Cheer, Lose, Tie }
    public enum RoomAudioEvent { Cheer }

    /// <summary>
    /// UIAudio plays ButtonClick1 for each button click event, so a sound that a button's own
    /// handler plays is heard in addition to it.
    /// </summary>
    public enum UIAudioClipID
    {
        None, ButtonClick4, ButtonClick1, AttackStart, ButtonClick2, ButtonClick5, BasicClose, CardTap, BuildModeMoveRoom,
        BuildModePlaceRoom, BuildModeRemoveRoom, BuildModeEnterBuildMode, BuildModeExitBuildMode, KingdomsBuildModePlaceRoom,
        KingdomsBuildModeMoveRoom, KingdomsBuildModeRemoveRoom, GuildChatSend, GuildChatReceive, AttackIntroScreenCrowdSurge,
        ButtonClickDeepLinkedCrowns, AttackIntroHeroBeamIn, CardUpgrade, LevelUp,
    }
}

namespace TolmCommon.Client.Audio
{
    /// <summary>Sounds can be played from now on.</summary>
    [Offered]
    public sealed class AudioInitilizedEvent : StaticBaseEvent<AudioInitilizedEvent>;
}

namespace ZarnClient
{
    /// <summary>From 0 (silent) to 1.</summary>
    public sealed class AudioSetMusicVolume(float musicVolume) : GameEvent
    {
        public float MusicVolume => musicVolume;
    }

    /// <summary>
    /// Leaves music alone, so changing both volumes takes two events.
    /// </summary>
    public sealed class AudioSetSfxVolume(float sfxVolume) : GameEvent
    {
        public float SfxVolume => sfxVolume;
    }

    /// <summary>Requests the volume of effects and that of music.</summary>
    public sealed class AudioGetVolume(Action<float, float> onGetVolume) : GameEvent
    {
        /// <summary>
        /// Both values are floats, so a receiver that swaps them still compiles.
        /// </summary>
        public Action<float, float> OnGetVolume => onGetVolume;
    }
}
