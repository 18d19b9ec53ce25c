/*
 * Plays the client at home against a HouseService and checks what the player is shown there:
 * vaults, presents, new levels, mission news and the ways back from other screens. Each test first
 * waits until YourFortressScreenFlow is idle, then changes a profile, clicks a button or sends a
 * message, and lets PlayUntil run frames until the expected screen stands. There are two sides to
 * change: Profile is what the client knows, house.House.Profile what the service knows, and a test
 * touches the one its case depends on, or both. GoOn and Restart hold the steps that are needed
 * repeatedly.
 */
using Engine;
using HouseServer;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Client.Tests.Flow;

public class HomecomingTests : GameTest
{
    protected override string? FirstHold => "level5";

    /// <summary>
    /// Set by Service, and needed only by tests that change what the service itself remembers.
    /// </summary>
    HouseService house = null!;

    /// <summary>
    /// Looked up at each use instead of being kept, so a test still reads the current profile if
    /// LocalProfile has been replaced meanwhile, as a restart may do.
    /// </summary>
    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    /// <summary>
    /// The service is passed on as it came; the override only keeps a reference to it. The cast
    /// throws if it is handed another kind of service.
    /// </summary>
    protected override IGameService Service(IGameService service) => house = (HouseService)service;

    [Fact]
    public void AVaultForAMissionOpensBeforeTheMissionGoes()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        var id = Profile.MissionsPlus.Find(mission => mission.RewardType == RewardType.UnlockedVault)!.InternalId;
        // The mission is found by its InternalId on both sides and completed in both, so that the
        // client offers the reward and the service agrees that it is due.
        foreach (var profile in (PlayerProfile[])[Profile, house.House.Profile!])
            profile.MissionsPlus.Find(mission => mission.InternalId == id)!.Completed = true;
        var missions = Menu.Open<DailyMissionScreen>();
        // Counted before the click. The row has to stay while the vault is being opened and be
        // gone afterwards, so the same number is compared twice.
        var rows = missions.plusItemPool.NumAllocated;
        Host.Frame(1);
        missions.plusItemContent.SceneObject.GetBelow<MissionPlusItem>()!.collectButton.Clicked.Send();
        // The next button appears only when the vault has shown something, so waiting for it
        // proves more than the screen's type would.
        PlayUntil(() => Menu.Screen is VaultRewardsScreen { nextButton.SceneObject.ActiveSelf: true }, "What is in the vault");
        Assert.Equal(rows, missions.plusItemPool.NumAllocated);

        // The condition also acts: at each check it clicks the vault screen onwards, until the
        // very same missions screen is on top again.
        PlayUntil(() =>
        {
            if (Menu.Screen is VaultRewardsScreen vault) GoOn(vault);
            return Menu.Screen == missions;
        }, "The way back", seconds: 30);
        Assert.Equal(rows - 1, missions.plusItemPool.NumAllocated);
        Assert.DoesNotContain(Profile.Vaults, vault => vault.Type == VaultType.DailyMission);
        PlayUntil(() => missions.bonusVault.textProgress.Text == "10/100", "Ten points for the next vault");
        // Sixty frames of 1/30 second are two seconds, in which the text must stay as it is and
        // not run on past ten or fall back.
        for (var frame = 0; frame < 60; frame++) Host.Frame(1 / 30f);
        Assert.Equal("10/100", missions.bonusVault.textProgress.Text);
    }

    /// <summary>The news lead there without a look at home, so there is no screen below.</summary>
    [Fact]
    public void ErrandsToWhichTheNewsLedLeadHome()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        // Setting the mode directly skips Menu.Open, which the other tests use on top of the home
        // screen. The exit button therefore has nothing to uncover and must lead home by itself.
        GameModeStateMachineContainer.SetNextState(typeof(ZarnCore.GameModes.GameModeMissionsState));
        PlayUntil(() => Menu.Screen is DailyMissionScreen { IsInShownState: true }, "The errands");
        ((DailyMissionScreen)Menu.Screen!).exitButton.Clicked.Send();
        PlayUntil(() => Menu.Screen is YourFortressScreen { IsInShownState: true }, "The way home");
    }

    [Fact]
    public void ThePresentOfTheDayLetsGoAlthoughAnotherPurseCloses()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        // Only the service's record is set back, so that it grants the present; the dialog is
        // opened by hand below and doesn't wait for the client to find it due.
        house.House.Profile!.LoginBonus!.LastCollection = 0;
        var present = Menu.Open<DailyLoginBonusDialog>();
        PlayUntil(() => present.IsInShownState, "The present");
        var gold = Profile.Gold;
        present.collectButton.Clicked.Send();
        // The gold must have arrived before the message below is sent, otherwise the test would
        // not catch the dialog between collecting and closing.
        PlayUntil(() => Profile.Gold > gold, "The gold");
        Host.Frame(1 / 30f);
        // Tells that a currency display has gone while the present is still open. The present must
        // close all the same.
        TopLevelCurrencyWidgetHidden.SendMessage();
        PlayUntil(() => Menu.Screen != present, "The way home");
    }

    [Fact]
    public void NewsOfAnErrandWaitUntilThePlayerHasReadWhatIsOpen()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        var window = GameMenu.Instance!.GetLayout<RewardQueryWidget>();
        window.ShowWindow(((YourFortressScreen)Menu.Screen!).raid.RectTransform);
        // Progress changes only in the client, and the check for news is called directly, so the
        // open window is the one thing that can hold the news back.
        Profile.MissionsPlus[0].Progress++;
        ProgressionToastFactory.Instance!.CheckMissionToasts();
        Host.Frame(1 / 30f);
        Assert.False(IsToldNews());
        window.HideWindow();
        // No frame runs between HideWindow and this check, so hiding the window has to start the
        // waiting news at once.
        Assert.True(IsToldNews());

        static bool IsToldNews() => GameMenu.Instance!.TryGetLayout<ProgressionToastWidget>(out var news) && news.IsPlaying;
    }

    /// <summary>
    /// The number is an index into Tables.Missions. The screen is given by its type name, which is
    /// compared with the name of the open screen; errands 1 and 12 share one screen.
    /// </summary>
    [Theory]
    [InlineData(1, nameof(BattleHUBScreen))]
    [InlineData(5, nameof(YourFortressScreen))]
    [InlineData(8, nameof(EditFortressScreen))]
    [InlineData(11, nameof(CollectionsScreen))]
    [InlineData(12, nameof(BattleHUBScreen))]
    [InlineData(13, nameof(LogSubScreen))]
    [InlineData(14, nameof(CampaignMapScreen))]
    [InlineData(15, nameof(ChallengePortalSelectionScreen))]
    public void AnErrandLeadsWhereItCanBeDone(int errand, string screen)
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        Menu.Open<DailyMissionScreen>();
        Host.Frame(1);
        // Called with the table's row instead of through a button, so the player needs no such
        // mission in his list.
        DailyMissionPlusLoader.LoadLocation(Tables.Missions[errand]);
        PlayUntil(() => Menu.Screen?.GetType().Name == screen, screen, seconds: 20);
    }

    /// <summary>The game was closed before they were opened, or the player went away.</summary>
    [Fact]
    public void VaultsWithoutAPlaceOfTheirOwnAreOpenedAtHome()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        Vault[] left =
        [
            new() { Type = VaultType.Store, Tier = 14 },
            new() { Type = VaultType.GateKeeperDamageMilestone, Tier = 15 },
            new() { Type = VaultType.League, Tier = 9, AdditionalData = new() { EventType = EventType.KingdomGames } },
        ];
        // Both lists receive the same Vault object, so a change made to it by the client or by the
        // service is seen by the other. The prefix "left" in the Id tells these vaults from others
        // when the end is checked.
        foreach (var vault in left)
        {
            (vault.Id, vault.State, vault.PlayerLeagueLevel) = ($"left-{vault.Type}", VaultState.Unlocked, 1);
            Profile.Vaults.Add(vault);
            house.House.Profile!.Vaults.Add(vault);
        }
        // Clicks through whatever opens, including a hero screen that may follow a vault. It ends
        // only when home is idle and no vault with the prefix remains; an idle moment between two
        // vaults is not enough.
        PlayUntil(() =>
        {
            if (Menu.Screen is VaultRewardsScreen vault) GoOn(vault);
            if (Menu.Screen is PostVaultHeroUnlockScreen hero) hero.closeScreenButton.Clicked.Send();
            return YourFortressScreenFlow.Instance is { IsIdle: true } && !Profile.Vaults.Exists(vault => vault.Id.StartsWith("left"));
        }, "The end of them all", seconds: 90);
    }

    /// <summary>
    /// Meant to be called again and again while the screen is open. The skip button is clicked only
    /// when it can be seen, after the click on the screen itself.
    /// </summary>
    static void GoOn(VaultRewardsScreen vault)
    {
        vault.anywhere.Clicked.Send();
        if (vault.skipButton.SceneObject.ActiveInHierarchy) vault.skipButton.Clicked.Send();
    }

    [Fact]
    public void WhoLosesHisPlaceOnTheMapWhileHeLooksAtHisCardsIsToldAtHome()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        GameModeStateMachineContainer.SetNextState(typeof(ZarnCore.GameModes.GameModeCollectionsState));
        PlayUntil(() => Menu.Screen is CollectionsScreen, "The cards");
        // The loss arrives while the cards are open, where the test expects no dialog yet. The
        // news is looked for after the change of mode back home, by its text key and not by a
        // translated title.
        EventManager.Instance.SendEvent(new KingdomMapKick());
        GameModeStateMachineContainer.SetNextState(typeof(ZarnCore.GameModes.GameModeYourFortressState));
        PlayUntil(() => Menu.Dialog is MultiOptionDialog { titleText.Text: "$KINGDOM_MAPMOVE_TITLE" }, "The news");
    }

    /// <summary>As after a battle, in which nobody announces anything.</summary>
    [Fact]
    public void LevelsReachedElsewhereAreAnnouncedAtHomeOneAfterTheOther()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        var level = Profile.Level;
        // This dialogue covers home while the level rises by two, so that both levels are still
        // untold when it closes.
        InfoDialogue.DisplayInfoDialogue("Something", "else");
        Profile.Level += 2;
        Menu.Screen!.Close();
        // From level 5, for example, the widget must show "5" to "6" and then "6" to "7", not one
        // leap from 5 to 7.
        for (var next = level + 1; next <= level + 2; next++)
        {
            PlayUntil(() => Menu.Screen is LevelUpWidget { IsInShownState: true }, $"Level {next}");
            var news = (LevelUpWidget)Menu.Screen!;
            Assert.Equal(($"{next - 1}", $"{next}"), (news.oldLevelText.Text, news.newLevelText.Text));
            news.continueButton.Clicked.Send();
            // The same widget may serve for the next level, so either another screen or another
            // number counts as progress.
            PlayUntil(() => Menu.Screen != news || news.newLevelText.Text != $"{next}", "What comes next");
        }
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
    }

    [Fact]
    public void ThePurseCountsTheGoldOfANewLevelWhenThePlayerIsToldOfIt()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        var purse = Menu.Screen!.SceneObject.GetBelow<CurrencyResourcesDisplay>()!.GetCurrencyResource(RewardType.Gold)!;
        var before = purse.Text.Text;
        InfoDialogue.DisplayInfoDialogue("Something", "else");
        // The level rises within the index, so the gold comes from the row of the level just
        // reached. First throws if that row gives no gold.
        Profile.Gold += Tables.PlayerLevels[++Profile.Level].Rewards.First(gift => gift.Type == RewardType.Gold).Count;
        EventManager.Instance.SendEvent(new PlayerProfileUpdated(null, Profile));
        // The profile already holds the gold and its update has been announced, yet the purse must
        // keep its old text until the news of the level opens.
        Assert.Equal(before, purse.Text.Text);
        Menu.Screen!.Close();
        PlayUntil(() => Menu.Screen is LevelUpWidget, "The news");
        Assert.NotEqual(before, purse.Text.Text);
    }

    /// <summary>His hold was lost, but the settings remember how far he had come.</summary>
    [Fact]
    public void WhoBeginsAnewIsToldOfHisLevelsAndOfNoLostLeague()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        // Both settings have to be written before Begin is called. Home must then stay uncovered,
        // although they speak of level 14 and league 3.
        Preferences.SetInt("SeenLevel", 14);
        Preferences.SetInt("SeenLeague", 3);
        LevelUpWidget.Begin();
        Host.Frame(1 / 30f);
        Assert.IsType<YourFortressScreen>(Menu.Screen);
        // One level more must be announced, even if it lies below the remembered 14.
        Profile.Level++;
        PlayUntil(() => Menu.Screen is LevelUpWidget { IsInShownState: true }, "The next level");
    }

    [Fact]
    public void EveryDayAfterTheFirstBringsOnePresent()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        // Taken once, before both days. The first day adds 250 and the second leaves the gold
        // alone: the expected pairs are gold + 250 with index 1, then gold + 250 with index 2.
        var gold = Profile.Gold;
        for (var day = 1; day <= 2; day++)
        {
            // Twenty hours are already enough for the next present; the two rounds together move
            // the clock by forty.
            Clock.MoveOn(TimeSpan.FromHours(20));
            PlayUntil(() => Menu.Screen is DailyLoginBonusDialog { IsInShownState: true }, "The present");
            var bonus = (DailyLoginBonusDialog)Menu.Screen!;
            bonus.collectButton.Clicked.Send();
            // The second click comes before any frame has run. It must not collect again, which
            // the exact gold and index below would reveal.
            bonus.collectButton.Clicked.Send();
            PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
            Assert.Equal((gold + 250, day), (Profile.Gold, Profile.LoginBonus!.SequenceIndex));
        }
    }

    /// <summary>Nobody has raided him, but his cellars are full. He first quits before he has read that.</summary>
    [Fact]
    public void WhoeverWasAwayADayIsToldOnceWhatWaitsForHim()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        Clock.MoveOn(TimeSpan.FromDays(1));
        Restart();
        PlayUntil(() => Menu.Screen is DailyLoginBonusDialog { IsInShownState: true }, "The present");
        var bonus = ((DailyLoginBonusDialog)Menu.Screen!).collectButton;
        bonus.Clicked.Send();
        // Waits until the present is settled, then leaves before the news of his absence has been
        // read, so the next start must still bring it.
        PlayUntil(() => !DailyLoginBonusDialog.ShouldShow, "The gold");
        Restart();
        PlayUntil(() => Menu.Screen is OfflineActivityWidget { IsInShownState: true }, "The news");
        var news = (OfflineActivityWidget)Menu.Screen!;
        Assert.Equal(0, news.raids.NumAllocated);
        Assert.Contains(news.items.Allocated, item => item.text.Text == "$WYWA_HARVEST");
        news.exitButton.Clicked.Send();
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        // The news was closed by its button this time, so after another start home must come to
        // rest without it.
        Restart();
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Nothing that he has read already");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MissionsThatHaveComeFurtherAreToldOneAfterTheOtherWhereThePlayerRests(bool onMap)
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        if (onMap) KingdomsHUDWidget.TransitionToKingdoms("test");
        if (onMap) PlayUntil(() => KingdomScreenFlow.Instance is { IsIdle: true }, "Some rest on the map");
        // Collects a line for each toast as telemetry reports it, which keeps the order and would
        // show a toast told twice.
        List<string> told = [];
        TelemetryProgressionToast.AddListener((toast, _) =>
            told.Add($"{toast.Progression.Title} {toast.Progression.PreviousProgress} to {toast.Progression.Progress}"));
        // An open dialogue must hold the toasts back: one frame of a whole second passes and the
        // list stays empty.
        InfoDialogue.DisplayInfoDialogue("Something", "else");
        foreach (var mission in Profile.MissionsPlus.Take(2)) mission.Progress++;
        Host.Frame(1);
        Assert.Empty(told);

        Menu.Screen!.Close();
        PlayUntil(() => told.Count == 1, "The first", seconds: 1);
        // The layout goes only after the second toast, so by then both lines must be there, in the
        // order of MissionsPlus and each from 0 to 1.
        PlayUntil(() => !GameMenu.Instance!.HasActiveLayout<ProgressionToastWidget>(), "The end of it", seconds: 15);
        Assert.Equal(Profile.MissionsPlus.Take(2).Select(mission => $"{MissionProgress.GetProgressObject(mission, 0).Title} 0 to 1"), told);
    }

    void Restart()
    {
        // The mode may still be the old one right after the reset, so the count has to rise as
        // well before the game is taken as restarted.
        var before = AppResetStateController.Count;
        EventManager.Instance.SendEvent(new AppReset());
        PlayUntil(() => AppResetStateController.Count > before && IsIn<ZarnCore.GameModes.GameModeYourFortressState>(), "The return");
    }
}
