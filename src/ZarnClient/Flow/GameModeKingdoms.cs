using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;

namespace ZarnClient.GameModes;

/// <summary>The player looks at the kingdom map. It stays covered until there is something to see.</summary>
public sealed class GameModeKingdoms : ModeComponent
{
    bool isUncovered;

    protected override void Update(float seconds)
    {
        if (KingdomMapHelper.KingdomMap is not { Initialized: true }) return;
        if (!isUncovered)
        {
            isUncovered = true;
            GameMenu.Instance!.CloseLoadingScreen();
            CloudTransitionOverlayComponent.Instance?.Clear(ScreenTransitionType.CloudsWithText);
        }
        if (KingdomMapAutoLoader.HasLocation && GameMenu.Instance!.IsInView) KingdomMapAutoLoader.LoadLocation();
    }
}
