/*
 * Builds the window for the games: a side panel with picture, time, points and prizes, next to a
 * leaderboard chosen by four tabs. KingdomsGamesScreen lays out the page and passes the pieces to
 * the component of the same name. Several go over as arrays, so their order is part of the
 * contract: tabs from left to right, points as in PointIcons, prizes from the top.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The games on the kingdom map, in which every raid counts.</summary>
static class Games
{
    /// <summary>
    /// High is what the content row leaves of a page of 1080: 1080 - 266 - 72 = 742. If its margins
    /// change, this must follow.
    /// </summary>
    const float High = 742, Wide = 540;

    /// <summary>In the order in which the player's points are shown.</summary>
    static readonly string[] PointIcons = ["star-full", "gold", "crystals", "kite", "protection"];

    [Template]
    public static SceneObject KingdomsGamesScreen(Ui ui)
    {
        var close = ui.Close();
        var group = new ToggleGroup();
        // The shared group ties the tabs together, and the first starts chosen. The group itself
        // has to be added to the page, which happens further down.
        SceneObject[] tabs =
        [
            ui.Tab("hero", "$TEXT_GAMES_NEAR", group, chosen: true).Named("tab-near"),
            ui.Tab("guild", "$TEXT_GAMES_GUILDS", group).Named("tab-guilds"),
            ui.Tab("season", "$TEXT_GAMES_BEST", group).Named("tab-best"),
            ui.Tab("season", "$TEXT_GAMES_BEST_GUILDS", group).Named("tab-best-guilds"),
        ];
        var row = ui.Row(18, tabs).At(Hang.TL, 76, 146, 1200, 74);
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;

        var (view, picture) = ui.View("chapter-shelf");
        // The width is 0 because AlongTop stretches the piece across the panel, less the given
        // margin.
        view.At(5, 5, 0, 130).AlongTop(5);
        var name = ui.Word("", 38).At(0, 38, 0, 52).AlongTop(12);
        var left = ui.Amount("", 25, TextAlignment.Left).At(54, 6, 130, 34);
        var timer = ui.Tray(190, 46, ui.Icon("time", 40).At(8, 3), left).At(Hang.TR, 1920 - 206, 84);
        // Keeps the order of PointIcons, so pointTexts[1] belongs to "gold". With gaps of 8 the
        // five take 5 * 94 + 4 * 8 = 502, within the panel's 524.
        SceneObject[] amounts = [.. PointIcons.Select(icon => Points(ui, icon))];
        var points = ui.Row(8, amounts).At(0, 144, 0, 60).AlongTop(8);
        // Lies in the same band as the points, and the component gets both to show one or the
        // other.
        var none = ui.Sentence("$TEXT_GAMES_NO_POINTS", 24).At(0, 140, 0, 72).AlongTop(24);
        none.Text.Color = Ui.Quiet;
        // Six rows, 76 apart: the last starts at 264 + 5 * 76 = 644 and ends at 704, inside the
        // panel's 742.
        SceneObject[] prizes = [.. Enumerable.Range(0, 6).Select(i => Seasons.Prize(ui).At(0, 264 + i * 76, 0, 60).AlongTop(20))];
        var rewards = ui.Word("$TEXT_SEASON_REWARDS", 30, TextAlignment.Left).At(28, 212, 300, 42);
        var side = ui.Panel(Wide, High, children: [view, name, timer, points, none, rewards, .. prizes])
            .With(new LayoutElement { Minimum = new(440, High), Preferred = new(Wide, High) });

        // The board alone is flexible and takes spare width. In a narrow window the board can
        // shrink to 600 and the side panel to 440.
        var board = Seasons.Leaderboard(ui, "season")
            .With(new LayoutElement { Minimum = new(600, High), Preferred = new(1190, High), Flexible = new(1, 0) });
        var content = ui.Row(20, side, board).Filling(84, 266, 76, 72);
        content.Part<HorizontalLayoutGroup>().StretchesAcross = true;
        var page = ui.Page(ui.Icon("season"), "$TEXT_KINGDOMS_LEADERBOARD", close, row, ui.Well(), content).With(group);
        // The page must exist by now, because Pieces.Question takes it as an argument.
        return Pieces.LargeWindow(ui, page, new KingdomsGamesScreen
        {
            exitButton = close.Button,
            infoButton = Pieces.Question(ui, page).Button,
            tabs = [.. tabs.Select(tab => tab.Part<FluidToggle>())],
            board = board.Part<LeaderboardController>(),
            backgroundImage = picture,
            titleText = name.Text,
            timerText = left.Text,
            points = points,
            pointTexts = [.. amounts.Select(amount => amount.Text)],
            noEntry = none,
            prizes = [.. prizes.Select(prize => prize.Part<SeasonRewardItem>())],
        });
    }

    /// <summary>
    /// The amount is the one text in here, so amount.Text in KingdomsGamesScreen can mean nothing
    /// else.
    /// </summary>
    static SceneObject Points(Ui ui, string icon) =>
        Ui.New(icon).Sized(94, 48).Add(ui.Icon(icon, 42).At(0, 3), ui.Amount("", 26, TextAlignment.Left).At(46, 7, 48, 36))
            .With(new LayoutElement { Minimum = new(84, 48), Preferred = new(94, 48) });
}
