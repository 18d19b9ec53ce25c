using Engine;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Content.Gallery;

/// <summary>What brings a player back every day, with one who is in the middle of it.</summary>
static class Missions
{
    [Template] public static SceneObject GalleryMissions(Ui ui) => Open(ui, () => Screens.Missions.DailyMissionScreen(ui).With(new Shown<DailyMissionScreen>(missions => missions.PushLayout(new()))), Errands);
    [Template] public static SceneObject GalleryMissionsDone(Ui ui) => Open(ui, () => Screens.Missions.DailyMissionScreen(ui).With(new Shown<DailyMissionScreen>(missions => missions.PushLayout(new()))), _ => { });

    [Template] public static SceneObject GalleryLoginBonus(Ui ui) =>
        Open(ui, () => Screens.Homecoming.DailyLoginBonusDialog(ui).With(new Shown<DailyLoginBonusDialog>(_ => { })), profile => profile.LoginBonus = new() { SequenceId = 1, SequenceIndex = 3 });

    [Template] public static SceneObject GalleryLoginBonusCard(Ui ui) =>
        Open(ui, () => Screens.Homecoming.DailyLoginBonusDialog(ui).With(new Shown<DailyLoginBonusDialog>(bonus => bonus.HoldUp(DailyBonusDataFacade.Instance.GetRewards(1, 1)![0]))), profile => profile.LoginBonus = new() { SequenceId = 1, SequenceIndex = 1 });

    [Template] public static SceneObject GalleryAway(Ui ui) => Open(ui, () => Screens.Homecoming.OfflineActivityWidget(ui).With(new Shown<OfflineActivityWidget>(away => away.PushLayout(new()))), profile =>
    {
        var activity = RecentActivityComponent.Existing();
        activity.RecentAttacks =
        [
            new() { Victor = profile.PlayerId, Attacker = new() { PlayerName = "Old Threadneedle", AvatarId = "owl" } },
            new() { Victor = "r-1", AttackerStars = 2, Attacker = new() { PlayerName = "Corporal Dray of the Upper Stairs", AvatarId = "plumed-knight" }, Rewards = { ["3"] = -120, ["4"] = -45 } },
        ];
        activity.WYWAEvents = [new() { Name = WYWAEventType.tourTitleChange, NewValue = 2, OldValue = 1 }, new() { Name = WYWAEventType.bracketRankChange, NewValue = 7, OldValue = 4 }];
        profile.GuildInvites = [new()];
        profile.ShieldedUntilTs = long.MaxValue / 100_000;
    });

    [Template] public static SceneObject GalleryNextLevel(Ui ui) =>
        Open(ui, () => Screens.Homecoming.PlayerLevelUpInfoDialogue(ui).With(new Shown<PlayerLevelUpInfoDialogue>(_ => { })), _ => { });

    [Template] public static SceneObject GalleryMissionToast(Ui ui) => Open(ui, () => Screens.Homecoming.ProgressionToastWidget(ui).With(new Shown<ProgressionToastWidget>(toast =>
        toast.PlayToast(new() { Progression = MissionProgress.GetProgressObject(Mission(4, 12, RewardType.Gold), 6) }))), _ => { });

    static void Errands(PlayerProfile profile)
    {
        profile.BonusVault = new() { Mission = new() { Points = 70 } };
        profile.MissionsPlus =
        [
            Mission(101, 1, RewardType.Gold), Mission(11, 1, RewardType.Crowns), Mission(4, 6, RewardType.PEP), Mission(12, 2, RewardType.UnlockedVault), Mission(16, 0, RewardType.Stone),
            Mission(8, 0, RewardType.Crystals), Mission(104, 1, RewardType.Crowns),
        ];
    }

    static PlusMission Mission(int id, int progress, RewardType reward) => new()
    {
        MissionId = id, InternalId = id, Progress = progress, RewardType = reward, VaultTier = reward == RewardType.UnlockedVault ? 10 : 0,
        Completed = progress >= MissionsPlusDataFacade.Instance.GetRequirementCount(MissionsPlusDataFacade.Instance.GetIndexFromId(id)),
    };

    static SceneObject Open(Ui ui, Func<SceneObject> screen, Action<PlayerProfile> lived) => ui.Group(ui.Cover("#5F8AA0"), screen()).With(new Resident(lived));
}

/// <summary>Signs a player in where nobody is, and lets him have lived a little. It comes first, so that it wakes before what shows him.</summary>
sealed class Resident(Action<PlayerProfile> lived) : Component
{
    protected override void OnWake()
    {
        if (LocalPlayer.Instance is null) new LocalPlayer().Create();
        LocalPlayer.Instance!.Profile = new()
        {
            PlayerId = "p-1", PlayerName = "Lampwright", Avatar = "lampwright", Level = 7, NextLevelXp = 182, LeagueLevel = 4, Medals = 318, Gold = 12480, Crystals = 1940, PEP = 310, Crowns = 145,
        };
        lived(LocalPlayer.Instance.Profile);
    }
}
