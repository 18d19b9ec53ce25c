using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore.Seasons;

namespace ZarnClient.GameModes;

/// <summary>The player looks at the kingdom map. It stays covered until there is something to see.</summary>
public sealed class GameModeKingdoms : ModeComponent
{
    bool isUncovered;

    /// <summary>All contests are known before one sees the map, so that no button moves away while one presses it.</summary>
    public override void Create()
    {
        base.Create();
        SeasonDataComponent.Instance?.FetchNamed();
    }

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
