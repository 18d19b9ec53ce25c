/*
 * Checks what the game suggests to the player next: the current help mission, and the calls to
 * action that point to a screen. The mission tests force a mission, then change the profile, the
 * clock or send a message, and see whether the mission stays. GetActiveMission gives what is on
 * offer, or null, while CurrentMissionType keeps its value even when help is turned off. The later
 * tests read the calls from CTAComponent, often after an event that makes it reckon them anew.
 */
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.HelpMission;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class NextStepTests : GameTest
{
    const int Throne = 741606294;

    protected override string? FirstHold => "level5";

    static HelpMissionManager Steps => HelpMissionManager.Instance!;

    [Fact]
    public void AStepThatIsDoneMakesRoomForTheNextAndNobodyIsHelpedWhoDoesntWantIt()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        Assert.Equal(HelpMissionType.CampaignMission, Steps.GetActiveMission()!.Type);

        Steps.ForceStartMission(HelpMissionType.UpgradeThrone);
        Steps.IsEnabled = false;
        Assert.Null(Steps.GetActiveMission());
        // With help turned off, the upgrade doesn't finish the mission; the same message does so
        // once help is on again.
        Grow();
        Assert.Equal(HelpMissionType.UpgradeThrone, Steps.CurrentMissionType);

        Steps.IsEnabled = true;
        Grow();
        Assert.NotEqual(HelpMissionType.UpgradeThrone, Steps.GetActiveMission()!.Type);

        // At level 15 no mission is offered, though help is still on.
        LocalPlayer.LocalProfile.Level = 15;
        Assert.Null(Steps.GetActiveMission());

        static void Grow() => CardUpgraded.SendMessage(LocalPlayer.LocalProfile.GetPlayerCard(Throne)!, 50, 0, 5);
    }

    [Fact]
    public void OnlyThePlayersOwnHoldOnTheMapCountsAsRepaired()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        var player = LocalPlayer.LocalProfile;
        (player.Stone, player.KingdomMap) = (100, new() { FortressInfo = new() { FortressLevel = 1, FortressHealth = 1 } });
        Steps.ForceStartMission(HelpMissionType.RepairFortress);
        Assert.Equal(HelpMissionType.RepairFortress, Steps.GetActiveMission()!.Type);

        // The two repair messages differ only in their last argument, so it is the player's id
        // that decides. An upgrade of the hold doesn't count as a repair either.
        TelemetryRepairFortress.SendMessage(1, 50, 50, "a friend");
        KingdomFortressUpgrade.SendMessage(2, 10);
        Assert.Equal(HelpMissionType.RepairFortress, Steps.CurrentMissionType);
        TelemetryRepairFortress.SendMessage(1, 50, 50, player.PlayerId!);
        Assert.NotEqual(HelpMissionType.RepairFortress, Steps.CurrentMissionType);
    }

    [Fact]
    public void AStepThatBeginsWithItsPeriodLastsToTheNext()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        // The clock stands still at the next midnight (UTC), so that the mission begins exactly
        // there and both edges can be tested: at the start it hasn't expired, and exactly one
        // interval later it has.
        Clock.StopAt(Clock.UtcNow.Date.AddDays(1));
        Assert.NotNull(Steps.GetActiveMission());
        Assert.False(Steps.DidMissionExpire);
        Clock.MoveOn(TimeSpan.FromSeconds(Tuning.Client.HelpMissionInterval));
        Assert.True(Steps.DidMissionExpire);
    }

    [Fact]
    public void NobodyIsSentToVisitorsWhenEveryDoorHasBeenHeld()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        LocalPlayer.LocalProfile.ActiveChallenge = Tables.Challenges.Rows[0].Id;
        Steps.ForceStartMission(HelpMissionType.GoddessChallenge);
        Assert.Equal(HelpMissionType.GoddessChallenge, Steps.GetActiveMission()!.Type);
        // In -1 every bit is set, so each portal counts as completed, however many the challenge
        // has.
        LocalPlayer.LocalProfile.CompletedChallengePortals = -1;
        Assert.NotEqual(HelpMissionType.GoddessChallenge, Steps.GetActiveMission()!.Type);
    }

    [Fact]
    public void OnlyAHouseThatPaysOnceMoreCountsAsPlayedAgain()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        var (player, levels) = (LocalPlayer.LocalProfile, Tables.Chapters.Rows[0].Levels);
        // Kept in a variable because the profile's list holds this same object, whose count is
        // raised further down.
        var known = new CampaignAwardedReward { RewardId = levels[0].Reward!.Id, AwardedCount = 1 };
        player.CampaignInfo = new() { Results = [new() { ChapterId = 1, LevelId = levels[0].Id, Stars = 3 }], AwardedRewards = [known] };
        Steps.ForceStartMission(HelpMissionType.ReplayCampaign);
        Assert.Equal(HelpMissionType.ReplayCampaign, Steps.GetActiveMission()!.Type);

        // A reward from another level, paid for the first time, is no replay. Only when the known
        // reward's count goes from 1 to 2 does the mission end. The event is what makes the
        // mission look at the profile again.
        player.CampaignInfo.AwardedRewards.Add(new() { RewardId = levels[1].Reward!.Id, AwardedCount = 1 });
        EventManager.Instance.SendEvent(new PlayerProfileUpdated(null, player));
        Assert.Equal(HelpMissionType.ReplayCampaign, Steps.CurrentMissionType);
        known.AwardedCount++;
        EventManager.Instance.SendEvent(new PlayerProfileUpdated(null, player));
        Assert.NotEqual(HelpMissionType.ReplayCampaign, Steps.CurrentMissionType);
    }

    [Fact]
    public void TheWayToBuildingCallsForMorePointsOnlyUntilTheyWereSeen()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        Assert.True(HasNewPoints);
        CTAHelperBuildMode.MarkFortressPointsSeen();
        Assert.False(HasNewPoints);
        // Seeing the points silences only their own call; the one for a room that can be placed
        // remains.
        Assert.True(CTAComponent.Instance!.Check(CTAHelperBuildMode.Key, (int)CTATypeBuildMode.CanPlaceRoom));
    }

    [Fact]
    public void TheWayToBattlesCallsForABottleOnlyUntilThePlayerHasLooked()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeBattleSetupState));
        PlayUntil(IsIn<Modes.GameModeBattleSetupState>, "The hub");
        // CallsAtHome accepts any flag, so a new chapter has to be ruled out as a reason before
        // the boost is added.
        Assert.False(CTAHelperBattle.HasNewChapter);
        LocalPlayer.LocalProfile.PlayBoostInfo.Inventory[$"{Tables.Boosts.Rows[0].Id}"] = 1;
        AnythingHappens();
        Assert.Equal((true, true), (CallsAtHome(), CallsAtTheFirstSlot()));
        GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeYourFortressState));
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home again");
        GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeBattleSetupState));
        PlayUntil(IsIn<Modes.GameModeBattleSetupState>, "The hub again");
        AnythingHappens();
        // The visit to the hub has used up the call on the root button, but the slot goes on
        // calling while the boost lies unused: (true, true) has become (false, true).
        Assert.Equal((false, true), (CallsAtHome(), CallsAtTheFirstSlot()));

        static bool CallsAtHome() => CTAComponent.Instance!.Get(new(CTACategory.BattleHubRootButton)) != 0;
        static bool CallsAtTheFirstSlot() => CTAComponent.Instance!.Check(new(CTACategory.PlayBoostSlotGroup), 1);
        // Sends the profile unchanged, only to have the calls worked out again.
        static void AnythingHappens() => EventManager.Instance.SendEvent(
            new PlayerProfileUpdated(null, LocalPlayer.LocalProfile));
    }

    [Fact]
    public void TheWayToTheKingdomCallsWhenAHarvesterThereIsFull()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        var player = LocalPlayer.LocalProfile;
        var quarry = Tables.MapBuildings.Rows.First(building => building.IsHarvester).Id;
        player.PlayerCards.Add(new() { CardId = quarry, Level = 1 });
        // It starts at the present server time and so has gathered nothing yet. The map keeps this
        // object, so filling its storage below needs no new map.
        var harvester = new KingdomHarvester { CardId = quarry, StartTime = BackendManager.UtcNowServerAdjustedTs };
        player.KingdomMap = new()
        {
            FortressInfo = new() { FortressLevel = player.Level, KingdomCardsPlaced = [new() { CardId = quarry, Harvester = harvester }] },
        };
        Assert.False(Calls());
        harvester.LocalStorage = int.MaxValue;
        Assert.True(Calls());

        static bool Calls()
        {
            // The message comes before the question, or the answer could be from before the
            // harvester was changed.
            CardsOrganized.SendMessage();
            return CTAComponent.Instance!.Check(new(CTACategory.KingdomRootButton), (int)CTATypeKingdom.PrimaryActivity);
        }
    }

    static bool HasNewPoints => CTAComponent.Instance!.Check(CTAHelperBuildMode.Key, (int)CTATypeBuildMode.PointsIncreased);
}
