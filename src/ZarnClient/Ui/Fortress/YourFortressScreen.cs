using System.Globalization;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The player's own fortress, and the ways from there.</summary>
public sealed class YourFortressScreen : GameScreen
{
    public required FluidText playerName, level, medals;
    public required FluidButton raid, settings, profile;

    protected override void InitViews()
    {
        raid.Clicked.Add(() => GameModeStateMachineContainer.SetNextState(typeof(GameModeBattleSetupState)));
        settings.Clicked.Add(() => PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Options));
        profile.Clicked.Add(() => PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Profile));
        EventManager.Instance.AddListener<PlayerProfileUpdated>(OnProfileUpdated);
    }

    protected override void DeinitViews() => EventManager.Instance.RemoveListener<PlayerProfileUpdated>(OnProfileUpdated);
    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        ShowProfile();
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

    void OnProfileUpdated(object? sender, EventArgs arguments) => ShowProfile();

    void ShowProfile()
    {
        var profile = LocalPlayer.LocalProfile;
        playerName.Text = profile.PlayerName ?? "";
        level.Text = Number(profile.Level);
        medals.Text = Number(profile.Medals);
    }

    static string Number(int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
}
