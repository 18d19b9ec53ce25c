/*
 * Turns build mode events into interface sounds: on enabling, it subscribes to four events, and
 * each handler passes one of three clips to Play. Rooms and spells share the sound for placing.
 */
using Engine;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Plays the sounds of build mode.</summary>
public sealed class BuildModeAudio : Component
{
    public UIAudioClipID moveRoomClip = UIAudioClipID.BuildModeMoveRoom,
        placeRoomClip = UIAudioClipID.BuildModePlaceRoom,
        removeRoomClip = UIAudioClipID.BuildModeRemoveRoom;

    protected override void OnEnable()
    {
        EventManager.Instance.AddListener<RoomPlacingEvent>(this, OnPlacing);
        EventManager.Instance.AddListener<BuildModeTrashedRoom>(this, OnTrashed);
        BuildModeItemRendererFinishedPlacement.AddListener(this, OnPlaced);
        SpellPlacedEnd.AddListener(this, OnSpellPlaced);
    }

    /// <summary>
    /// Without an AudioManager the clip is skipped and nothing fails.
    /// </summary>
    static void Play(UIAudioClipID clip) => AudioManager.Instance?.PlayUIAudio(clip);

    void OnPlacing(RoomPlacingEvent change)
    {
        // Other states and forced placements stay silent here; a finished placement is heard
        // through OnPlaced.
        if (change is { Placing: RoomPlacingEvent.State.Begin, ForcedPlacement: false }) Play(moveRoomClip);
    }

    void OnPlaced(IBuildItem item, Transform root) => Play(placeRoomClip);
    void OnSpellPlaced() => Play(placeRoomClip);
    void OnTrashed() => Play(removeRoomClip);
}
