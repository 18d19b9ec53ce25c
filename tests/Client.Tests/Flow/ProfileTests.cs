/*
 * Checks the player's profile pages: taking revenge from the log, changing name and picture, and
 * which log rows offer revenge. The first test goes the whole way, from raids during an absence to
 * the raider's hold, and needs the server's profile, which Service keeps. The last one skips the
 * battles and gives a made-up summary straight to the log's rows.
 */
using HouseServer;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class ProfileTests : GameTest
{
    protected override string FirstHold => "level5";

    HouseService house = null!;

    protected override IGameService Service(IGameService service) => house = (HouseService)service;

    [Fact]
    public void WhoeverRaidedThePlayerWhileHeWasAwayIsVisitedInReturn()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        // he has cared for his heroes only, so his hold falls
        foreach (var card in house.House.Profile!.PlayerCards.Where(card => card.CardType == CardType.Hero)) card.Level = 9;
        Clock.MoveOn(TimeSpan.FromDays(20));
        // Counted before the event, because the game is still in the fortress when it is sent;
        // without the count, the wait could end before the reset has even begun.
        var resets = AppResetStateController.Count;
        EventManager.Instance.SendEvent(new AppReset());
        PlayUntil(() => AppResetStateController.Count > resets && IsIn<Modes.GameModeYourFortressState>(), "The return");

        PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Log);
        var log = GameMenu.Instance!.GetLayout<LogSubScreen>().SceneObject;
        PlayUntil(() => log.GetBelow<ActivityLogItem>() is not null, "The log");
        var lost = log.GetAllBelow<ActivityLogItem>().First(row => row.revengeButton.SceneObject.ActiveSelf);
        // Read before the click, which leads away from the log; it is later compared with the
        // owner of the hold that was reached.
        var raider = lost.opponentName.Text;
        lost.revengeButton.Clicked.Send();
        PlayUntil(() => Menu.Screen is RevengeBattleDialog { IsInShownState: true }, "The question");
        ((RevengeBattleDialog)Menu.Screen!).attackButton.Clicked.Send();
        PlayUntil(IsIn<Modes.GameModeAttackPlanningState>, "The raider's hold");
        Assert.Equal(raider, DefendingPlayer.Instance!.Profile!.PlayerName);
    }

    /// <summary>
    /// All spaces go, the inner ones too, before the length is judged. "  Old  Thread " becomes
    /// "OldThread" and is taken; "  a  b " becomes "ab", which is too short, so the name stays
    /// "Wanderer".
    /// </summary>
    [Theory]
    [InlineData("  Old  Thread ", "OldThread")]
    [InlineData("  a  b ", "Wanderer")]
    public void AnotherNameIsTakenWithoutSpacesAndOnlyWhenItIsLongEnough(string written, string expected)
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Profile);
        PlayUntil(() => Menu.Screen is PlayerProfileContentScreen { IsInShownState: true }, "The profile");
        var page = ((PlayerProfileContentScreen)Menu.Screen!).content;
        page.editButton.Clicked.Send();
        var window = (EditPlayerProfileModalWindow)Menu.Screen;
        window.avatarItemPool.Allocated[2].toggle.IsOn = true;
        // Remembered after the third picture has been chosen, to be compared with the page once
        // the answer has come.
        var face = window.playerAvatarInEditWindow.Sprite;
        window.nameInputField.Text = written;
        window.saveButton.Clicked.Send();

        var isTaken = expected != "Wanderer";
        PlayUntil(
            () => isTaken ? Menu.Screen is PlayerProfileContentScreen : GameMenu.Instance!.HasActiveLayout<MultiOptionDialog>(),
            "The answer");
        Assert.Equal(expected, page.playerName.Text);
        // Name and picture are saved together: if the name is refused, the new picture isn't taken
        // either.
        Assert.Equal(isTaken, page.avatar.Sprite == face);
    }

    /// <summary>
    /// Revenge needs all of this at once: somebody else attacked, it was a raid, he won it, and the
    /// battle is still revengeable. Each of the other cases lacks at least one; with 1 star against
    /// 2, for instance, the hold has withstood. A lost raid that is no longer revengeable is
    /// stamped as avenged.
    /// </summary>
    [Theory]
    [InlineData(false, BattleType.Raid, 3, 0, true, false, true, "$TEXT_BATTLE_PVP")]
    [InlineData(false, BattleType.Raid, 3, 0, false, false, false, "$TEXT_LOG_AVENGED")]
    [InlineData(false, BattleType.Raid, 1, 2, true, false, false, "$TEXT_BATTLE_PVP")]
    [InlineData(false, BattleType.Fortress, 3, 0, true, false, false, "$TEXT_BATTLE_KINGDOMS")]
    [InlineData(true, BattleType.Raid, 3, 0, false, true, false, "$TEXT_REVENGE")]
    [InlineData(true, BattleType.Raid, 0, 3, false, false, false, "$TEXT_BATTLE_PVP")]
    public void OnlyWhatWasTakenFromThePlayersHoldCanBeAvenged(
        bool isAttack, BattleType kind, int attackerStars, int defenderStars, bool revengeable, bool isRevenge, bool canAvenge,
        string stamp)
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var log = GameMenu.Instance!.GetLayout<LogSubScreen>();
        // Only the ids are filled in, so the row has to tell the player's side by comparing them
        // with his own.
        var (own, other) = (new ProfileSummary { PlayerId = LocalPlayer.LocalProfile.PlayerId }, new ProfileSummary { PlayerId = "n-1" });
        BattleSummary battle = new()
        {
            Attacker = isAttack ? own : other,
            Defender = isAttack ? other : own,
            BattleType = kind,
            AttackerStars = attackerStars,
            DefenderStars = defenderStars,
            Revengeable = revengeable,
            IsRevengeAttack = isRevenge,
        };
        log.rows.Show([battle], (row, shown) => row.SetData(shown, ActivityLogItem.OffersOf([shown])));
        // The log isn't opened in this test, so its rows are looked for among inactive objects as
        // well.
        var row = log.SceneObject.GetAllBelow<ActivityLogItem>(inactiveToo: true).First();
        Assert.Equal(canAvenge, row.revengeButton.SceneObject.ActiveSelf);
        // Only the beginning is compared, as more text may follow the stamp.
        Assert.StartsWith(StringTableComponent.Instance!.Localize(stamp), row.time.Text);
    }
}
