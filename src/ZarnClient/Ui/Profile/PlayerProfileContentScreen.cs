using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The player's own profile as a page of his profile window.</summary>
public sealed class PlayerProfileContentScreen : Window
{
    public required PlayerProfileContent content;

    protected override void OnShowBegin() => content.Show(LocalPlayer.LocalProfile);

    protected override bool OnBackButtonPressed()
    {
        PlayerProfileScreen.CloseWithPage();
        return true;
    }
}
