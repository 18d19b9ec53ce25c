using System.Globalization;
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
    public required FluidText playerName, level, medals;
    public required FluidButton editFortressButton, raid, settings, profile;
    public required RoomOverlayPool roomOverlayPool;

    protected override void InitViews()
    {
        editFortressButton.Clicked.Add(GameMenu.TransitionToBuildMode);
        raid.Clicked.Add(() => GameModeStateMachineContainer.SetNextState(typeof(GameModeBattleSetupState)));
        settings.Clicked.Add(() => PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Options));
        profile.Clicked.Add(() => PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Profile));
        EventManager.Instance.AddListener<PlayerProfileUpdated>(OnProfileUpdated);
    }

    protected override void DeinitViews() => EventManager.Instance.RemoveListener<PlayerProfileUpdated>(OnProfileUpdated);
    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        CameraEventEnableCamera.SendMessage(CameraBehaviorID.FrontEnd, false, false);
        roomOverlayPool.Populate(Transform, CardType.Room);
        EventManager.Instance.AddListener<GameStateDeserialized>(OnGameStateDeserialized);
        ShowProfile();
    }

    protected override void OnHideBegin()
    {
        base.OnHideBegin();
        EventManager.Instance.RemoveListener<GameStateDeserialized>(OnGameStateDeserialized);
        roomOverlayPool.Depopulate();
        base.OnHideBegin();
    }

    /// <summary>There is nowhere further back, so the player may want to leave.</summary>
    protected override bool OnBackButtonPressed()
    {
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
        roomOverlayPool.Depopulate();
        roomOverlayPool.Populate(Transform, CardType.Room);
    }

    void OnProfileUpdated(object? sender, EventArgs arguments) => ShowProfile();

    void ShowProfile()
    {
        var profile = LocalPlayer.LocalProfile;
        playerName.Text = profile.PlayerName ?? "";
        level.Text = Number(profile.Level);
        medals.Text = Number(profile.Medals);
        ShowWayToBuildMode(profile.Level);
    }

    void ShowWayToBuildMode(int level)
    {
        var open = GameModes.GameModeYourFortressState.CanEnterBuildMode(level);
        var from = UnlocksTuningFacade.Instance.GetIntValue(Constants.LevelForBuildMode);
        editFortressButton.SetInteractable(open, open ? "" : StringTableComponent.Instance!.LocalizeFormat("$FORTRESS_UNLOCK", from));
    }

    static string Number(int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
}
