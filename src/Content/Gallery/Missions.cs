/*
 * Shows the screens for missions, homecoming, seasons, leagues and giants, filled with made-up
 * data. Open is the shared path: it lays the screen over a cover and hands Resident an action that
 * changes the player profile, while the Shown added to a screen holds what is done to the screen
 * itself. Errands, EndOfDay and InSeason are such profile actions, and InSeason also fills the
 * shared SeasonDataComponent. Several templates look up rows in Tables by key or index, so those
 * rows must exist.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace Content.Gallery;

/// <summary>Missions, the daily bonus, seasons and leagues, for a player who is in the middle of them.</summary>
static class Missions
{
    /// <summary>
    /// Errands supplies the missions on the list, the points of the bonus vault and the time at
    /// which the day ends.
    /// </summary>
    [Template]
    public static SceneObject GalleryMissions(Ui ui) =>
        Open(
            ui,
            () => Screens.Missions.DailyMissionScreen(ui).With(new Shown<DailyMissionScreen>(missions => missions.PushLayout(new()))),
            Errands);
    /// <summary>
    /// The same screen with only the end of the day set: EndOfDay adds no missions, so the list has
    /// none from here.
    /// </summary>
    [Template]
    public static SceneObject GalleryMissionsDone(Ui ui) =>
        Open(
            ui,
            () => Screens.Missions.DailyMissionScreen(ui).With(new Shown<DailyMissionScreen>(missions => missions.PushLayout(new()))),
            EndOfDay);

    [Template]
    public static SceneObject GalleryLoginBonus(Ui ui) =>
        Open(ui, () => Screens.Homecoming.DailyLoginBonusDialog(ui).With(new Shown<DailyLoginBonusDialog>(_ => { })), profile =>
            profile.LoginBonus = new() { SequenceId = 3, SequenceIndex = 3 });

    /// <summary>
    /// The reward held up is the first one of gift (1, 1), the same numbers that the profile's
    /// bonus gets below. That gift must have at least one reward, or the index fails.
    /// </summary>
    [Template]
    public static SceneObject GalleryLoginBonusCard(Ui ui) =>
        Open(
            ui,
            () =>
                Screens.Homecoming.DailyLoginBonusDialog(ui)
                    .With(new Shown<DailyLoginBonusDialog>(bonus => bonus.HoldUp(Tables.DailyGifts[(1, 1)].Rewards[0]))),
            profile => profile.LoginBonus = new() { SequenceId = 1, SequenceIndex = 1 });

    [Template]
    public static SceneObject GalleryAway(Ui ui) => Open(
        ui,
        () => Screens.Homecoming.OfflineActivityWidget(ui).With(new Shown<OfflineActivityWidget>(away => away.PushLayout(new()))),
        profile =>
        {
            // The activity comes from a shared component and not from the profile, so it is filled
            // separately. The one defender summary carries the player's id and serves both raids,
            // which makes the player the defender in each.
            var (activity, defender) = (RecentActivityComponent.Existing(), new ProfileSummary { PlayerId = profile.PlayerId });
            // Two outcomes: the first raid is won by the player, the second by the attacker "r-1",
            // with losses written as negative rewards. Both times are set back from the
            // server-adjusted clock, so they stay equally recent whenever the template is opened.
            activity.RecentAttacks =
            [
                new()
                {
                    Victor = profile.PlayerId,
                    CompletedTs = BackendManager.UtcNowServerAdjustedTs - 7_200_000,
                    DefenderStars = 3,
                    Attacker = new() { PlayerName = "Old Threadneedle", AvatarId = "owl" },
                    Defender = defender,
                },
                new()
                {
                    Victor = "r-1",
                    CompletedTs = BackendManager.UtcNowServerAdjustedTs - 600_000,
                    AttackerStars = 2,
                    Attacker = new() { PlayerName = "Corporal Dray of the Upper Stairs", AvatarId = "plumed-knight" },
                    Defender = defender,
                    Rewards = { [RewardType.Gold] = -120, [RewardType.Crystals] = -45 },
                },
            ];
            // A change of title or rank needs both the old and the new value; the damage event
            // gives only a new one and leaves the old at its default.
            activity.WYWAEvents =
            [
                new() { Name = WYWAEventType.tourTitleChange, NewValue = 2, OldValue = 1 },
                new() { Name = WYWAEventType.bracketRankChange, NewValue = 7, OldValue = 4 },
                new() { Name = WYWAEventType.gateKeeper1DamageDone, NewValue = 1200 },
            ];
            profile.GuildInvites = [new()];
            profile.Vaults = [new() { Type = VaultType.Raid, Tier = 2, State = VaultState.Unlocked }];
            // Far in the future, about 9.2e13, yet not the largest long: it can still be added to,
            // or multiplied by ten thousand, without overflowing.
            profile.ShieldedUntilTs = long.MaxValue / 100_000;
        });

    [Template]
    public static SceneObject GalleryNextLevel(Ui ui) =>
        Open(ui, () => Screens.Homecoming.PlayerLevelUpInfoDialogue(ui).With(new Shown<PlayerLevelUpInfoDialogue>(_ => { })), _ => { });

    /// <summary>
    /// Mission looks up id 4 in Tables.Missions while the action runs, so the toast depends on that
    /// row.
    /// </summary>
    [Template]
    public static SceneObject GalleryMissionToast(Ui ui) => Open(
        ui,
        () => Screens.Homecoming.ProgressionToastWidget(ui)
            .With(new Shown<ProgressionToastWidget>(toast =>
                toast.PlayToast(new() { Progression = MissionProgress.GetProgressObject(Mission(4, 12, RewardType.Gold), 6) }))),
        _ => { });

    /// <summary>
    /// The rank decides where the player's own entry falls among the fifty that Season makes: 5 is
    /// near the top and 38 far down.
    /// </summary>
    [Template] public static SceneObject GallerySeason(Ui ui) => Season(ui, LeaderboardType.Bracket, 5);
    [Template] public static SceneObject GallerySeasonFarDown(Ui ui) => Season(ui, LeaderboardType.Bracket, 38);
    /// <summary>
    /// Rank 60 lies past the fifty entries, so no row is the player's and the search for an own
    /// entry finds nothing.
    /// </summary>
    [Template] public static SceneObject GallerySeasonWorld(Ui ui) => Season(ui, LeaderboardType.Top, 60);

    /// <summary>
    /// No own entry, no rows and a count of zero: the board as it looks with nobody on it.
    /// </summary>
    [Template]
    public static SceneObject GallerySeasonEmpty(Ui ui) =>
        Open(ui, () => Screens.Seasons.SeasonsScreen(ui).With(new Shown<SeasonsScreen>(season => season.ShowBoard(null, [], 0))), InSeason);
    [Template]
    public static SceneObject GallerySeasonRewards(Ui ui) =>
        Open(ui, () => Screens.Seasons.SeasonRewardsModalWindow(ui).With(new Shown<SeasonRewardsModalWindow>(_ => { })), InSeason);
    [Template]
    public static SceneObject GalleryGiantRewards(Ui ui) =>
        Open(
            ui,
            () => Screens.Giants.BossRewardInfoScreen(ui).With(new Shown<BossRewardInfoScreen>(rewards =>
            {
                // The giant's card rotation supplies the unique card of each prize, so it must not
                // be empty.
                var giant = GateKeeperEventInfo.GetEventInfo(EventType.GateKeeper1);
                rewards.Init(giant, new()
                {
                    GuildPrizeData =
                    [
                        .. from prize in new[] { (1, 1, 12), (2, 5, 8), (6, 20, 5), (21, 200, 3) }
                           select new RankGroupRewardConfig
                           {
                               // Each tuple is the first rank, the last rank and a number from
                               // which the prize is scaled. With 12 it gives 12 unique cards, 60
                               // common ones, 1500 gold and 24 crowns; with 3 it gives 3, 15, 375
                               // and no crowns, as these need more than 3. The ranks follow on
                               // without gaps from 1 to 200.
                               League = 4,
                               LowRank = prize.Item1,
                               HighRank = prize.Item2,
                               UniqueCards = [new() { CardId = giant.Rules.CardRotation[0], Count = prize.Item3 }],
                               CommonCardCount = 5 * prize.Item3,
                               Gold = 125 * prize.Item3,
                               Crowns = prize.Item3 > 3 ? 2 * prize.Item3 : 0,
                           },
                    ],
                });
            })),
            _ => { });
    [Template]
    public static SceneObject GallerySeasonOptIn(Ui ui) =>
        Open(ui, () => Screens.Seasons.SeasonsOptInScreen(ui).With(new Shown<SeasonsOptInScreen>(_ => { })), InSeason);
    /// <summary>
    /// Takes the second row of the titles, so the table needs at least two.
    /// </summary>
    [Template]
    public static SceneObject GallerySeasonInfo(Ui ui) =>
        Open(
            ui,
            () => Screens.Seasons.WeeklyTourInfoDialog(ui)
                .With(new Shown<WeeklyTourInfoDialog>(info => info.Init(Tables.Titles.Rows[1]))),
            InSeason);

    [Template]
    public static SceneObject GalleryLeague(Ui ui) =>
        Open(
            ui,
            () =>
                Screens.Leagues.LeagueInfoModalWindow(ui)
                    .With(new Shown<LeagueInfoModalWindow>(leagues => leagues.SetTargetLeagueLevel(1))),
            InSeason);
    [Template]
    public static SceneObject GalleryLeagueUp(Ui ui) =>
        Open(
            ui,
            () =>
                Screens.Leagues.LeaguePromotionWidget(ui)
                    .With(new Shown<LeaguePromotionWidget>(league => league.TriggerPromotionEvent(2, 1))),
            InSeason);

    /// <summary>
    /// Builds fifty made-up entries, gives the place equal to rank to the player, turns on the tab
    /// of the wanted board and shows the entries on it.
    /// </summary>
    static SceneObject Season(Ui ui, LeaderboardType board, int rank) => Open(
        ui,
        () => Screens.Seasons.SeasonsScreen(ui).With(new Shown<SeasonsScreen>(season =>
        {
            string[] names =
            [
                "Old Threadneedle", "Kilnwarden", "Wickwillow", "Saltmarsh", "Emberly", "Millhand Rook", "Fennimore",
                "Corporal Dray of the Upper Stairs",
            ];
            string[] faces = ["owl", "badger", "beekeeper", "plumed-knight", "fox", "ram", "frog", "baker"];
            // Names and faces repeat every eight places, by remainder: place 1 takes the second
            // name, place 8 the first. Each third place has no guild, to show the blank. Medals
            // run from 412 down to 20 and wins from 65 to 16; past place 52 the medals would fall
            // below zero, so mind the formula when adding entries.
            LeaderboardEntry[] entries =
            [
                .. Enumerable.Range(1, 50).Select(place => new LeaderboardEntry
                {
                    PlayerId = place == rank ? "p-1" : $"r-{place}",
                    PlayerName = place == rank ? "Lampwright" : names[place % names.Length],
                    Avatar = place == rank ? "lampwright" : faces[place % faces.Length],
                    GuildName = place % 3 == 0 ? "" : "Lamp Keepers",
                    Rank = place,
                    Title = 1,
                    Medals = 420 - 8 * place,
                    AttackWins = 66 - place,
                }),
            ];
            // Relies on the tabs standing in the same order as SeasonsScreen.Boards. A board
            // missing from that array gives -1, and the index fails.
            season.tabs[Array.IndexOf(SeasonsScreen.Boards, board)].IsOn = true;
            season.ShowBoard(entries.FirstOrDefault(entry => entry.Rank == rank), entries, entries.Length);
        })),
        InSeason);

    /// <summary>
    /// Puts the profile into season 1 and makes that season the current one. The SeasonId here and
    /// the one in the season data below must stay the same.
    /// </summary>
    static void InSeason(PlayerProfile profile)
    {
        profile.SeasonTourBracket = new() { SeasonId = 1, Title = 1, BracketId = 1 };
        // The component is shared, so it is created only if no earlier template has done so; the
        // season data is set again on each call.
        if (SeasonDataComponent.Instance is null)
        {
            new PersistentDataStore().Create();
            new SeasonDataComponent().Create();
        }
        // The season is dated around today, from four days ago to two days ahead, so it is under
        // way on whatever day the gallery is opened.
        var today = SeasonDataComponent.PSTDateTime.Date;
        SeasonDataComponent.Instance!.SetSeasonsData(
            [
                new()
                {
                    SeasonId = 1,
                    EventType = EventType.Tour,
                    SeasonPlacement = SeasonPlacement.Current,
                    Name = "Lamp Fair",
                    InfoTextureName = "chapter-coast",
                    SeasonStart = $"{today.AddDays(-4):yyyy-MM-dd}",
                    SeasonEnd = $"{today.AddDays(2):yyyy-MM-dd}",
                    InfoAvatarIds = [Tables.Avatars.Rows[0].Id],
                    AvatarGrantBracketLimit = 1,
                    PrizeData =
                    [
                        .. from title in Tables.Titles.Rows
                           from prize in new[] { (1, 1, 120), (2, 3, 80), (4, 10, 50), (11, 25, 20), (26, 50, 8) }
                           select new RankGroupRewardConfig
                           {
                               // Made for each title and each rank group, in whole numbers. With
                               // 50 and tier 1, the cards are 50 * 5 / 4 = 62, the PEP 125, the
                               // gold 600 and the crowns 8. With 8, PEP and crowns are zero, since
                               // they need more than 10 and more than 40. Multiplying before
                               // dividing keeps the rounding small.
                               Title = title.Tier,
                               LowRank = prize.Item1,
                               HighRank = prize.Item2,
                               CommonCardCount = prize.Item3 * (4 + title.Tier) / 4,
                               PEP = prize.Item3 > 10 ? prize.Item3 * 5 / 2 : 0,
                               Gold = 12 * prize.Item3,
                               Crowns = prize.Item3 > 40 ? prize.Item3 / 6 : 0,
                           },
                    ],
                },
            ]);
    }

    static void Errands(PlayerProfile profile)
    {
        profile.BonusVault = new() { Mission = new() { Points = 70 } };
        EndOfDay(profile);
        // A mix of rewards and amounts of progress. Which of them count as done is not written
        // here: Mission works it out from the table.
        profile.MissionsPlus =
        [
            Mission(101, 1, RewardType.Gold),
            Mission(11, 1, RewardType.Crowns),
            Mission(4, 6, RewardType.PEP),
            Mission(12, 2, RewardType.UnlockedVault),
            Mission(16, 0, RewardType.Stone),
            Mission(8, 0, RewardType.Crystals),
            Mission(104, 1, RewardType.Crowns),
        ];
    }

    /// <summary>
    /// Asks the profile for the midnight that follows the server-adjusted time, so the end of the
    /// day moves along with the clock.
    /// </summary>
    static void EndOfDay(PlayerProfile profile) =>
        profile.DailyAccumulators = new() { ExpirationTs = profile.MidnightAfter(BackendManager.UtcNowServerAdjustedTs) };

    /// <summary>
    /// The id must be in Tables.Missions, and it serves as InternalId too, so the same id twice in
    /// a list would give two missions that can't be told apart by it. Progress equal to the table's
    /// count already completes a mission. Only an UnlockedVault reward gets a vault tier.
    /// </summary>
    static PlusMission Mission(int id, int progress, RewardType reward) => new()
    {
        MissionId = id,
        InternalId = id,
        Progress = progress,
        RewardType = reward,
        VaultTier = reward == RewardType.UnlockedVault ? 10 : 0,
        Completed = progress >= Tables.Missions[id].Count,
    };

    /// <summary>
    /// The screen function runs at once, before the Resident is made, while lived is only handed
    /// on. Code that needs the changed profile therefore belongs in a Shown action and not in the
    /// building of the screen.
    /// </summary>
    static SceneObject Open(Ui ui, Func<SceneObject> screen, Action<PlayerProfile> lived) =>
        ui.Group(ui.Cover("#5F8AA0"), screen()).With(new Resident(lived));
}
