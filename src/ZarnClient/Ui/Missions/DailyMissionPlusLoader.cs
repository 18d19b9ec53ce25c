/*
 * Turns a mission's rule row into a jump to the part of the game where it can be completed.
 * LoadLocation chooses by category, and for Pvp missions LoadLocationForPvp chooses again by
 * requirement. GoHome, TransitionToKingdoms and GoTo first take the mission screen off the stack
 * through PopDailyMissionScreen, then ask the HUD or the state machine to change place. The class
 * keeps no progress of its own: a step that has to wait until the player is home is handed over as
 * a callback.
 */
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;
using static ZarnCore.MissionPlusRequirementType;

namespace ZarnClient.UI;

/// <summary>Opens the place where the player can complete a mission.</summary>
public static class DailyMissionPlusLoader
{
    /// <summary>
    /// The order is the priority in ShowCollectionsScreen: if both a spell and a room can grow, the
    /// spell tab opens.
    /// </summary>
    static readonly CardType[] Tabs = [CardType.Hero, CardType.Spell, CardType.Room];

    static bool IsAtHome => GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(GameModeYourFortressState));

    public static void LoadLocation(MissionRow mission)
    {
        switch (mission.Category)
        {
            case MissionCategory.Pvp: LoadLocationForPvp(mission); break;
            case MissionCategory.Kingdom: TransitionToKingdoms(KingdomLocation.NextOpponent); break;
            case MissionCategory.Campaign: LoadBattleHUBScreen.GoToNewestChapter(); break;
        }
    }

    /// <param name="hasReplacement">Whether another screen is about to open, so that the one below needn't be shown.</param>
    public static void PopDailyMissionScreen(bool hasReplacement)
    {
        // Does nothing unless the mission screen is the current one, so the routes can call it
        // wherever the player started.
        if (Menu.Screen is DailyMissionScreen) GameMenu.Instance!.Screens.PopLayout(callShow: !hasReplacement);
    }

    static void LoadLocationForPvp(MissionRow mission)
    {
        switch (mission.Requirement)
        {
            case UpgradeCard: ShowCollectionsScreen(); break;
            case ChangeFortress or SaveFortressWithDoubleRoom: ShowEditFortressScreen(mission.TargetId); break;
            case OpenVault: ShowVaults(); break;
            case CollectFromHarvester: ShowHarvester(mission.TargetId); break;
            case OutpostRaid: TransitionToKingdoms(KingdomLocation.Outpost); break;
            case WatchReplay: ShowAttackLog(); break;
            case FortressChallenge: ShowGCScreen(); break;
            // Nothing opens here, and MissionPlusItem hides its go button for this requirement
            // through CanGo.
            case FinishAllActivities: break;
            default: LoadBattleHUBScreen.GoToRaids(); break;
        }
    }

    /// <summary>The vaults stand at home. Without one, the player wins one in a raid.</summary>
    static void ShowVaults()
    {
        // The first vault is pressed only if the home screen is already the current one. From
        // elsewhere the player is just taken home.
        if (LocalPlayer.LocalProfile.OccupiedVaultSlotCount == 0) LoadBattleHUBScreen.GoToRaids();
        else if (Menu.Screen is YourFortressScreen home) home.vaults.PressFirst();
        else GoHome();
    }

    /// <summary>All rooms of the kind are emptied together, so any of them will do.</summary>
    static void ShowHarvester(int cardId)
    {
        // Going home comes first, so an unknown card still brings the player there. Sought is set
        // even if the camera stays put: that moves only when the game is already in the fortress
        // state and a room of this kind is found.
        GoHome();
        if (Tables.Cards.Find(cardId) is not { } card) return;
        DisplayHarvester.Sought = card.TargetId;
        if (IsAtHome && RoomPlacementRegister.Instance.Find(card.TargetId) is { } room)
            CameraUtilities.LeadTo(GridSpaceConvertor.CentreOf(room), CameraBehaviorID.FrontEnd);
    }

    static void GoHome()
    {
        PopDailyMissionScreen(hasReplacement: false);
        KingdomsHUDWidget.TransitionToFortress();
    }

    static void TransitionToKingdoms(KingdomLocation location)
    {
        // The mission screen closes even if there is no way to the kingdoms; then the player
        // simply sees what lay below.
        PopDailyMissionScreen(hasReplacement: false);
        if (KingdomsHUDWidget.HasWayToKingdoms) KingdomsHUDWidget.TransitionToKingdoms("mission", location);
    }

    /// <summary>Opens the first tab that has a card with enough copies for an upgrade.</summary>
    static void ShowCollectionsScreen()
    {
        var growing = LocalPlayer.LocalProfile.PlayerCards.Where(HasEnoughCopies).Select(card => card.CardType).ToHashSet();
        // Array.Find returns the zero value when no tab matches, so zero is read as "none" and the
        // hero tab opens. With growing rooms and spells the result is Spell, as it comes earlier
        // in Tabs.
        GameMenu.Instance!.GetLayout<CollectionsScreen>()
            .SetActiveTab(Array.Find(Tabs, growing.Contains) is var tab and not 0 ? tab : CardType.Hero);
        GoTo<GameModeCollectionsState>();
    }

    /// <summary>
    /// A card without a next level doesn't count. Having exactly the number is enough: 10 copies
    /// with 10 needed gives true. The price of the upgrade isn't looked at.
    /// </summary>
    static bool HasEnoughCopies(Card card) => card.NextLevel is { } next && card.Count >= next.Copies;

    static void ShowEditFortressScreen(int wantedCard)
    {
        PopDailyMissionScreen(hasReplacement: true);
        // Set before the transition, so that build mode opens on the right list. An unknown card,
        // or one that isn't a spell, gives false.
        GameMenu.Instance!.GetLayout<EditFortressScreen>().IsShowingSpells = Tables.Cards.Find(wantedCard) is { Type: CardType.Spell };
        GameMenu.TransitionToBuildMode();
    }

    static void ShowAttackLog()
    {
        PopDailyMissionScreen(hasReplacement: true);
        GameMenu.Instance!.GetLayout<LogSubScreen>().ShowAttacks();
        PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Log);
    }

    /// <summary>Which doors are open is known only at home, so the way from the map leads there first.</summary>
    static void ShowGCScreen()
    {
        if (!KingdomsStateContainer.IsInKingdoms)
        {
            ShowDoors();
            return;
        }
        PopDailyMissionScreen(hasReplacement: false);
        // ShowDoors is passed as a callback because it reads the open portals, which must wait for
        // the arrival at home.
        KingdomsHUDWidget.GoHome("$SWITCH_TO_CHALLENGE", ShowDoors);
    }

    static void ShowDoors()
    {
        var profile = LocalPlayer.LocalProfile;
        // The test for zero also guards the table lookup below, which needs the id of a real
        // challenge. If any of the three conditions holds, the player goes home instead of into
        // the battle.
        if (profile.ActiveChallenge == 0
            || profile.Level < Tuning.Unlocks.Challenge
            || !ChallengePortalSelectionScreen.OpenPortals.Any())
        {
            GoHome();
        }
        else CombatEntryEventStartDefensiveBattle.SendMessage(Tables.Challenges[profile.ActiveChallenge], -1);
    }

    static void GoTo<TMode>()
    {
        PopDailyMissionScreen(hasReplacement: true);
        GameModeStateMachineContainer.SetNextState(typeof(TMode));
    }
}
