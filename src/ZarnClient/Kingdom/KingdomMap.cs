using Engine;
using Engine.Input;
using TolmCommon.Core;
using ZarnClient.Backend;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.Kingdoms;

/// <summary>
/// The root of the kingdom map. It finds the player his place there, waits until that is known, and then turns taps into the window that
/// belongs to whatever was tapped.
/// </summary>
public sealed partial class KingdomMap : MapBaseView
{
    const int Attempts = 3;
    const float SecondsBetweenAttempts = 2;

    enum MapState
    {
        PlayerJoining,
        RequestPlayerUpdate,
        WaitingForResponse,
        WaitingForInitializationToComplete,
        DoNothing,
    }

    public required SceneObject pieMenuTemplate;

    MapState mapState;
    int failures;
    double pauseUntil;
    HexInfo hexInfo = null!;

    /// <summary>The player has a place, and the service can be asked what is around it.</summary>
    public bool PlayerJoinedAndInitialized => mapState >= MapState.WaitingForInitializationToComplete;

    /// <summary>The player is placing cards around his fortress.</summary>
    public bool CardPlacementActive { get; private set; }

    /// <summary>There is something to see and to do.</summary>
    public bool Initialized => mapState == MapState.DoNothing;

    /// <summary>Closes the menu of an empty hex.</summary>
    /// <returns>False if none was open.</returns>
    public bool CloseHexInfo() => hexInfo.CloseInfo();

    protected override void OnWake()
    {
        KingdomMapHelper.KingdomMap = this;
        mapState = LocalPlayer.LocalProfile.KingdomMap?.FortressInfo is null ? MapState.PlayerJoining : MapState.RequestPlayerUpdate;
        // the fortress was razed; the service finds the player another place
        EventManager.Instance.AddListener<KingdomMapKick>(this, () => mapState = MapState.PlayerJoining);
        EventManager.Instance.AddListener<KingdomMapSync>(this, OnSync);
        KingdomMapInventoryMode.AddListener(this, OnInventoryMode);
        Fingers.Tap.Add(this, OnTap);
    }

    protected override void OnStart() =>
        hexInfo = Templates.Copy(pieMenuTemplate, KingdomMapHelper.MapHexObjects!.Labels).Get<HexInfo>()!;

    protected override void OnDestroy()
    {
        KingdomMapHelper.KingdomMap = null;
    }

    protected override void OnUpdate()
    {
        if (UpdateGridSize()) hexInfo.CloseInfo();
        if (GameTime.Now < pauseUntil) return;
        switch (mapState)
        {
            case MapState.PlayerJoining: Ask(House.Service.JoinKingdomMap, MapState.RequestPlayerUpdate); break;
            case MapState.RequestPlayerUpdate:
                Ask(House.Service.GetPlayerKingdomMapData, MapState.WaitingForInitializationToComplete);
                break;
            case MapState.WaitingForInitializationToComplete when Map is { Initialized: true }: mapState = MapState.DoNothing; break;
        }
    }

    /// <summary>Without an answer there is no way on, so that the player goes home again after some attempts.</summary>
    async void Ask(Func<Task<BackendResponse.BasicResponse>> request, MapState next)
    {
        var asking = mapState;
        mapState = MapState.WaitingForResponse;
        var answer = await request();
        if (!this.IsAlive() || mapState != MapState.WaitingForResponse) return;
        if (!answer.BaseResponse.HasErrors)
        {
            (mapState, failures) = (next, 0);
            if (PlayerJoinedAndInitialized) CenterOnFortressEvent.SendMessage();
            return;
        }
        answer.BaseResponse.ErrorsHandled = true;
        (mapState, pauseUntil) = (asking, GameTime.Now + SecondsBetweenAttempts);
        if (++failures < Attempts) return;
        mapState = MapState.WaitingForResponse;
        KingdomsHUDWidget.TransitionToFortress();
        ErrorDialogRequested.SendMessage("$TEXT_KINGDOMS_UNREACHABLE", "$TEXT_KINGDOMS_UNREACHABLE_MESSAGE", "$BTN_OK", null);
    }

    /// <summary>The walls have been hit, or mended.</summary>
    void OnSync()
    {
        if (Player.KingdomMap?.FortressInfo is { } fortress)
            KingdomMapHelper.MapHexObjects?.GetBuildingAtHex(fortress.Position)?.SetDestructionVFX(
                (float)fortress.FortressHealth / Tables.Walls[fortress.FortressLevel].Health);
    }

    void OnInventoryMode(bool on)
    {
        CardPlacementActive = on;
        if (on) hexInfo.CloseInfo();
    }
}
