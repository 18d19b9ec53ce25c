/*
 * Runs the player's home screen, with ways to build mode, battle setup and the kingdoms, and
 * overlays on the placed rooms. InitViews wires the buttons, OnPush decides which currencies the
 * purse shows, and OnShowBegin turns on the camera, fills two overlay pools and refreshes the
 * build and kingdom buttons. OnHideBegin empties the pools, so overlays last from show to hide. In
 * between, a profile update refreshes the two buttons and a newly loaded game state rebuilds the
 * overlays.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Shows the player's own fortress, with buttons for all other places.</summary>
public sealed class YourFortressScreen : GameScreen
{
    public required FluidButton editFortressButton, raid, kingdom;
    public required EventTimerView buildLevel, kingdomLevel;
    public required RoomOverlayPool roomOverlayPool;
    public required SceneObject displayHarvesterContainer;
    public required FluidViewPool<DisplayHarvester> displayHarvesterPool;
    public required TopLevelCurrencyWidget topLevelCurrency;
    public required VaultTray vaults;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    protected override void InitViews()
    {
        editFortressButton.Clicked.Add(GameMenu.TransitionToBuildMode);
        raid.Clicked.Add(() => GameModeStateMachineContainer.SetNextState(typeof(GameModeBattleSetupState)));
        kingdom.Clicked.Add(() =>
        {
            TelemetryUIInteraction.SendMessage("Tap", "Fortress", "EnterKingdom", "Icon");
            KingdomsHUDWidget.TransitionToKingdoms("home");
        });
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, ShowWays);
    }

    protected override void OnPush()
    {
        var purse = topLevelCurrency.CurrencyResources;
        purse.SetCurrencyVisibility(CurrencyType.PEP, Profile.PEPUnlocked);
        purse.SetCurrencyVisibility(CurrencyType.Stone, false);
        purse.SetCurrencyVisibility(CurrencyType.Crystals, Profile.CrystalsUnlocked);
    }

    protected override void OnShowBegin()
    {
        CameraEventEnableCamera.SendMessage(CameraBehaviorID.FrontEnd, false, false);
        EventManager.Instance.AddListener<GameStateDeserialized>(this, OnGameStateDeserialized);
        FillRooms();
        ShowWays();
        base.OnShowBegin();
    }

    protected override void OnHideBegin()
    {
        base.OnHideBegin();
        ClearRooms();
    }

    /// <summary>
    /// Ends first what the player looks at. There is no screen to go back to, so then he is asked whether he wants to quit.
    /// </summary>
    protected override bool OnBackButtonPressed()
    {
        // The chain stops at the first call that returns true, so one press ends one thing and the
        // question about quitting comes up only when all three return false.
        if (topLevelCurrency.HideQueryWidget() || vaults.HideTooltip() || RoomSelectionComponent.LetGo()) return true;
        AskToQuit();
        return true;
    }

    /// <summary>
    /// Nobody awaits this: the back button is reported as handled while the question is still open.
    /// </summary>
    static async void AskToQuit()
    {
        if (await Menu.Ask("$DLG_EXIT_GAME_TITLE", "$DLG_EXIT_GAME_MSG", "$BTN_EXIT")) AppState.ApplicationQuit();
    }

    /// <summary>Another fortress was loaded, so the overlays are created again.</summary>
    void OnGameStateDeserialized()
    {
        // FillRooms adds to the pools without releasing, so old harvester displays would stay
        // beside the new ones without this.
        ClearRooms();
        FillRooms();
    }

    /// <summary>Harvesters of one type fill up and are emptied together, so one of them shows it for all.</summary>
    void FillRooms()
    {
        roomOverlayPool.Populate(Transform, CardType.Room);
        // DistinctBy keeps the first room of each type: three rooms of one type with a harvester
        // record give one display, and a type without a record gives none.
        foreach (var room in RoomPlacementRegister.Instance.DistinctBy(room => room.TypeId))
            if (Profile.Harvesters.Find(record => record.RoomId == room.TypeId) is { } harvester)
                displayHarvesterPool.Acquire(displayHarvesterContainer.Transform, display => display.SetData(harvester, room));
    }

    void ClearRooms()
    {
        // Handing each display null on release makes it let go of its harvester and room while it
        // waits in the pool.
        displayHarvesterPool.ReleaseAll(static display => display.SetData(null, null));
        roomOverlayPool.Depopulate();
    }

    void ShowWays()
    {
        buildLevel.ShowWay(editFortressButton, GameModes.GameModeYourFortressState.CanBuild, Tuning.Unlocks.BuildMode);
        kingdomLevel.ShowWay(kingdom, KingdomsHUDWidget.HasWayToKingdoms, Tuning.Unlocks.KingdomMap);
    }
}
