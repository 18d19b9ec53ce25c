using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Transitions that many screens use.</summary>
public sealed partial class GameMenu
{
    /// <summary>The player isn't in the market already or in the middle of a raid.</summary>
    public bool HasWayToStore => !IsIn<GameModeStoreState>() && !IsIn<GameModeAttackPlanningState>();

    /// <param name="category">Where the player wants to look first.</param>
    public void GoToStore(string? category = null)
    {
        if (HasWayToStore)
        {
            EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(
                () =>
                {
                    GameModeStateMachineContainer.SetNextState(typeof(GameModeStoreState));
                    if (category is not null) GetLayout<StoreScreen>().ScrollToCategory(category);
                },
                "$SWITCH_TO_STORE",
                ScreenTransitionType.CloudsWithText));
        }
    }

    /// <summary>Whoever is on the kingdom map goes home for it.</summary>
    public static void TransitionToBuildMode()
    {
        if (KingdomsStateContainer.IsInKingdoms) KingdomsHUDWidget.TransitionToBuildMode();
        else
        {
            EventManager.Instance.SendEvent(
                new ClientScreenTransitionOverlayEvent(EnterBuildMode, "$SWITCH_TO_BUILD_MODE", ScreenTransitionType.CloudsWithText));
        }
    }

    /// <summary>While clouds cover the screen.</summary>
    public static void EnterBuildMode()
    {
        GameMenuEventShowBuildScreen.SendMessage();
        OnDemandAssetLoadOp.Instance.TransitionFromFortressEnvToBuildMode(() =>
            GameModeStateMachineContainer.SetNextState(typeof(GameModeBuildState)));
    }

    /// <summary>Returns to the kingdom map or the fortress, depending on where the player came from.</summary>
    public static void ExitToFortOrKingdoms() =>
        GameModeStateMachineContainer.SetNextState(
            KingdomsStateContainer.IsInKingdoms ? typeof(GameModeKingdoms) : typeof(GameModeYourFortressState));

    /// <summary>Makes a part that fills the safe area cover the whole screen.</summary>
    public static void SafeAreaInverse(RectTransform piece)
    {
        if (piece.SceneObject.GetAbove<SafeArea>() is { } safeArea)
            (piece.AnchorMin, piece.AnchorMax) = FluidLayout.WholeCanvas(safeArea.RectTransform);
    }

    void ListenForScreenRequests()
    {
        GameMenuEventShowKingdomMapLeaderboardScreen.AddListener(this, ShowLeaderboard);
        GameMenuEventShowKingdomMapInventoryScreen.AddListener(this, ShowInventory);
        GameMenuEventShowKingdomMapMoveScreen.AddListener(this, ShowMove);
        GameMenuEventShowBossQueryScreen.AddListener(this, ShowGatekeeper);
    }

    void ShowLeaderboard(bool show) => ShowScreen("KingdomsGamesScreen", show);
    void ShowInventory(bool show) => ShowScreen("KingdomMapInventoryScreen", show);
    void ShowMove(bool show) => ShowScreen("MoveScreen", show);

    void ShowGatekeeper(bool show, EventType season)
    {
        if (show) BossQuery.OpenNearest(season);
        else if (Screens.TopLayout is BossQuery) Screens.PopLayout();
    }

    void ShowScreen(string name, bool show)
    {
        var isOnTop = Screens.TopLayout?.SceneObject.Name == CopyName<FluidLayout>(name);
        if (show && !isOnTop) Screens.PushLayout(GetLayoutByName(name));
        else if (!show && isOnTop) Screens.PopLayout();
    }

    static bool IsIn<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(TMode));
}
