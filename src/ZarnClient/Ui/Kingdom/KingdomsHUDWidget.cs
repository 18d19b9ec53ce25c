using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The ways between the player's hold and the kingdom map.</summary>
public static class KingdomsHUDWidget
{
    /// <summary>The map is open to the player.</summary>
    public static bool HasWayToKingdoms => LocalPlayer.LocalProfile.Level >= Tuning.Unlocks.KingdomMap;

    /// <param name="context">Who leads there, for the breadcrumbs.</param>
    /// <param name="location">What the player is to find there.</param>
    public static void TransitionToKingdoms(string context, KingdomLocation location = KingdomLocation.None)
    {
        Breadcrumbs.Add($"->Kgdms:{context}");
        KingdomMapAutoLoader.Location = location;
        if (KingdomsStateContainer.IsInKingdoms) GameModeStateMachineContainer.SetNextState(typeof(GameModeKingdoms));
        else Cover("$SWITCH_TO_KINGDOMS", () => OnDemandAssetLoadOp.Instance.LoadKingdomMapBundle(EnterKingdoms));
    }

    /// <summary>Only when the map has been loaded.</summary>
    public static void EnterKingdoms()
    {
        KingdomsStateContainer.IsInKingdoms = true;
        ToggleKingdomsMode.SendMessage(true);
        GameModeStateMachineContainer.SetNextState(typeof(GameModeKingdoms));
    }

    public static void TransitionToFortress()
    {
        if (KingdomsStateContainer.IsInKingdoms) GoHome("$SWITCH_TO_FORTRESS", ShowFortress);
        else ShowFortress();
    }

    static void ShowFortress() => GameModeStateMachineContainer.SetNextState(typeof(GameModeYourFortressState));

    /// <summary>Home, at once into build mode, and later back to the map.</summary>
    public static void TransitionToBuildMode() => GoHome("$SWITCH_TO_BUILD_MODE", () =>
    {
        BuildModeSerialization.IsFromMap = true;
        GameMenu.EnterBuildMode();
    });

    /// <summary>From the map, and as soon as the hold stands, on to where the action leads.</summary>
    public static void GoHome(string text, Action enter) => Cover(text, () =>
    {
        var player = LocalPlayer.LocalProfile;
        KingdomsStateContainer.IsInKingdoms = false;
        ToggleKingdomsMode.SendMessage(false);
        OnDemandAssetLoadOp.Instance.TransitionFromKingdomsToFortress(enter, player.LeagueLevel, player.Level);
    });

    /// <summary>Whoever presses twice still goes once.</summary>
    static void Cover(string text, Action go)
    {
        if (CloudTransitionOverlayComponent.Instance is not { TransitionStarted: true })
            EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(go, text, ScreenTransitionType.CloudsWithText));
    }
}
