using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The player's own fortress, and the ways from there.</summary>
public sealed class YourFortressScreen : GameScreen
{
    public required HomeProfile profilePlate;

    /// <summary>Places to go, by the mode that each leads to. Those that nobody can visit yet aren't there.</summary>
    public required IReadOnlyDictionary<Type, FluidButton> places;

    public required FluidButton editFortressButton, raid, settings, profile;
    public required RoomOverlayPool roomOverlayPool;
    public required SceneObject displayHarvesterContainer, shieldContainer;
    public required FluidViewPool<DisplayHarvester> displayHarvesterPool;
    public required FluidText shieldTimerText;
    public required TopLevelCurrencyWidget topLevelCurrency;

    int cachedShieldSecondsRemaining;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    /// <summary>How long nobody may raid the player yet.</summary>
    public static TimeSpan CalcRemainingShieldTime()
    {
        if (Profile.ShieldedUntilTs == 0 || BackendManager.Instance?.Communicator is null) return TimeSpan.Zero;
        var left = BackendManager.ServerTimestampToDateTime(Profile.ShieldedUntilTs) - BackendManager.UtcNowServerAdjusted;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    protected override void InitViews()
    {
        raid.Clicked.Add(() => GameModeStateMachineContainer.SetNextState(typeof(GameModeBattleSetupState)));
        settings.Clicked.Add(() => PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Options));
        profile.Clicked.Add(() => PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Profile));
        foreach (var (mode, place) in places)
        {
            place.SceneObject.SetActive(GameMenu.HasScreenOf(mode));
            place.Clicked.Add(mode == typeof(GameModeStoreState) ? GameMenu.Instance!.GoToStore : () => GameModeStateMachineContainer.SetNextState(mode));
        }
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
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
        cachedShieldSecondsRemaining = -1;
        CameraEventEnableCamera.SendMessage(CameraBehaviorID.FrontEnd, false, false);
        EventManager.Instance.AddListener<GameStateDeserialized>(this, OnGameStateDeserialized);
        FillRooms();
        ShowProfile();
        base.OnShowBegin();
    }

    protected override void OnHideBegin()
    {
        base.OnHideBegin();
        ClearRooms();
        base.OnHideBegin();
    }

    protected override void OnUpdate()
    {
        var left = CalcRemainingShieldTime();
        shieldContainer.SetActive(left > TimeSpan.Zero);
        if ((int)left.TotalSeconds == cachedShieldSecondsRemaining) return;
        cachedShieldSecondsRemaining = (int)left.TotalSeconds;
        shieldTimerText.Text = Utility.FormatTimerText(left, true);
    }

    /// <summary>There is nowhere further back, so the player may want to leave.</summary>
    protected override bool OnBackButtonPressed()
    {
        if (topLevelCurrency.HideQueryWidget()) return true;
        var menu = GameMenu.Instance!;
        var dialogs = menu.GetStack(GameMenuLayoutCollectionID.Dialog);
        var dialog = menu.GetFreeDialogue<MultiOptionDialog>(loaded => !loaded.IsActive);
        dialog.SetData("$DLG_EXIT_GAME_TITLE", "$DLG_EXIT_GAME_MSG", "$BTN_EXIT", AppState.ApplicationQuit, "$BTN_CANCEL", Stay, Stay);
        dialogs.PushLayout(dialog);
        return true;

        void Stay() => dialogs.PopLayout();
    }

    /// <summary>The rooms are others now.</summary>
    void OnGameStateDeserialized(object? sender, EventArgs arguments)
    {
        ClearRooms();
        FillRooms();
    }

    void FillRooms()
    {
        roomOverlayPool.Populate(Transform, CardType.Room);
        foreach (var room in RoomPlacementRegister.Instance)
            if (Profile.Harvesters.Find(record => record.RoomId == room.TypeId) is { } harvester)
                displayHarvesterPool.Acquire(displayHarvesterContainer.Transform, display => display.SetData(harvester, room));
    }

    void ClearRooms()
    {
        displayHarvesterPool.ReleaseAll(static display => display.SetData(null, null));
        roomOverlayPool.Depopulate();
    }

    void OnProfileUpdated(object? sender, EventArgs arguments) => ShowProfile();

    void ShowProfile()
    {
        profilePlate.Show(Profile);
        ShowWayToBuildMode(Profile.Level);
    }

    void ShowWayToBuildMode(int level)
    {
        var open = GameModes.GameModeYourFortressState.CanEnterBuildMode(level);
        var from = UnlocksTuningFacade.Instance.GetIntValue(Constants.LevelForBuildMode);
        editFortressButton.SetInteractable(open, open ? "" : StringTableComponent.Instance!.LocalizeFormat("$FORTRESS_UNLOCK", from));
    }}
