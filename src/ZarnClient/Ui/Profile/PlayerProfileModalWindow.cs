using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows any player's profile over the current screen.</summary>
public sealed class PlayerProfileModalWindow : FluidLayout
{
    public required PlayerProfileContent content;
    public required FluidButton exitButton;

    PlayerProfile? cachedProfile;

    /// <summary>Requests a player's profile and shows it, unless another profile has been opened in the meantime.</summary>
    public static async void PushProfileScreen(string playerId)
    {
        var answer = await House.WhileHandsAreTied(service => service.GetAnyPlayerProfile(playerId));
        if (answer.BaseResponse.HasErrors || Menu.Screen is PlayerProfileContentScreen or PlayerProfileModalWindow) return;
        Menu.Open<PlayerProfileModalWindow>(window => window.SetData(answer.PlayerProfile));
    }

    /// <summary>Sets the profile to show next. Null stands for the player's own.</summary>
    public void SetData(PlayerProfile? profile) => cachedProfile = profile;

    protected override void InitViews() => exitButton.Clicked.Add(Close);

    protected override void OnShowBegin() => content.Show(cachedProfile ?? LocalPlayer.LocalProfile);
    protected override void OnRemoved() => cachedProfile = null;
}
