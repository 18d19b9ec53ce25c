/*
 * Builds the weekly tour: its tile for the home screen, the main screen with side panel and
 * leaderboard, and the dialogs for joining, for prizes and for titles. SeasonsScreen creates its
 * component first and passes it to Side and Board, which set its fields while they build their
 * halves. Rows, prize cells and title entries come from small methods that also serve as templates
 * for pools. Pieces that depend on the data or the width are built in full and handed over, so
 * that components can show or hide them later.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The weekly tour, and the button that leads to it.</summary>
static class Seasons
{
    /// <summary>Nine rows fill the board.</summary>
    const float RowHigh = 74, RowGap = 9;

    /// <summary>The width of a row from which on it shows prizes, and victories.</summary>
    const float RoomForPrizes = 1000, RoomForWins = 720, RoomForPodium = 1100;

    /// <summary>The button on the home screen that leads to the tour, with the time left or the prize to collect.</summary>
    public static SceneObject Way(Ui ui)
    {
        // The three badges lie on the same spot and cover one another unless one is shown at a
        // time, so the widget gets them separately.
        var left = ui.Badge("", "blue").At(108, -16);
        var prize = ui.Badge("1").At(108, -16).With(Missions.Beating());
        var news = ui.Badge("!").At(108, -16).Named("news");
        var tile = ui.Tile("season", "$BTN_CURRENT_SEASON").Named("season").Add(left, prize, news);
        var timer = left.Add(new EventTimerView { timerText = left.Text });
        return tile.With(new SeasonsHUDWidget { button = tile.Button, timer = timer, prize = prize, news = news });
    }

    /// <summary>
    /// The component exists before the page because Side and Board write into it. The question mark
    /// needs the finished page, so infoButton is set last, just before LargeWindow takes page and
    /// component together.
    /// </summary>
    [Template]
    public static SceneObject SeasonsScreen(Ui ui)
    {
        var close = ui.Close();
        var group = new ToggleGroup();
        // The order counts: tabs[1] supplies the league's icon and name, and the component
        // receives the toggles in this order. A tab put before the league's would have to shift
        // that index.
        SceneObject[] tabs =
        [
            ui.Tab("season", "$TEXT_SEASON_GROUP", group, chosen: true).Named("tab-group"),
            ui.Tab("league-kite", "$FULL_LEAGUE_0", group).Named("tab-league").Sized(350, 74),
            ui.Tab("kingdom", "$TEXT_SEASON_WORLD", group).Named("tab-world"),
            ui.Tab("guild", "$TEXT_SEASON_GUILDS", group).Named("tab-guilds"),
        ];
        var row = ui.Row(18, tabs).At(Hang.TL, 76, 146, 1260, 74);
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;

        var screen = new SeasonsScreen
        {
            exitButton = close.Button,
            leagueIcon = tabs[1].Find("league-kite")!.Image,
            leagueName = tabs[1].Part<FluidText>(),
            tabs = [.. tabs.Select(tab => tab.Part<FluidToggle>())],
        };
        // On a layout of 1920 by 1080 the row has 1920 - 84 - 76 = 1760 and a height of 1080 - 266
        // - 72 = 742. The preferred widths and the gap take 540 + 20 + 1190 = 1750, and the spare
        // 10 go to the board, the flexible one. With less room both shrink towards their minimum.
        var side = Side(ui, screen).With(new LayoutElement { Minimum = new(440, 742), Preferred = new(540, 742) });
        var board = Board(ui, screen).With(new LayoutElement { Minimum = new(600, 742), Preferred = new(1190, 742), Flexible = new(1, 0) });
        var content = ui.Row(20, side, board).Filling(84, 266, 76, 72);
        content.Part<HorizontalLayoutGroup>().StretchesAcross = true;
        var page = ui.Page(
                ui.Icon("season"),
                "$BTN_CURRENT_SEASON",
                close,
                row,
                ui.Well(),
                content)
            .With(group);
        screen.infoButton = Pieces.Question(ui, page).Button;
        return Pieces.LargeWindow(ui, page, screen);
    }

    /// <summary>
    /// Sets those fields of the screen that belong to the left panel and returns the panel. The
    /// prizes and the vault take the same area below the title, and the vault starts hidden.
    /// </summary>
    static SceneObject Side(Ui ui, SeasonsScreen screen)
    {
        const float high = 742;
        var (view, picture) = ui.View("chapter-coast");
        view.Add(Ui.Nightfall("#121B38E6").Filling(0, 60, 0, 0));
        var glow = ui.Picture("parts/halo").Sized(460, 460).Centered(0, -12);
        glow.Image.Color = "#FFC870";
        // Lamplight masks its contents, so the halo of 460 is cut to the header's height of 230.
        // The view is added last and lies over rays and halo.
        var header = Lamplight(above: 12).At(5, 5, 0, 230).AlongTop(5).Add(glow, view);
        var mark = ui.Picture("parts/place-1").Sized(56, 56).At(-4, 4).Add(ui.Word("1", 32).Filling());
        // 960 is the middle of the 1920 wide layout and 82 is half the face, which centres it. The
        // clear image gives the button an area that catches presses.
        var face = ui.Face("avatars/lampwright", 164).At(Hang.T, 960 - 82, 26, 164, 164).Add(mark)
            .With(new FluidImage { Color = Color.Clear }, new FluidButton());
        var name = ui.Word("", 40).At(0, 186, 0, 54).AlongTop(12);
        var left = ui.Amount("", 25, TextAlignment.Left).At(54, 6, 110, 34);
        var timer = ui.Tray(170, 46, ui.Icon("time", 40).At(8, 3), left).At(Hang.TR, 1920 - 186, 18);

        var icon = ui.Icon("key", 66).At(16, 12);
        var (title, bonus, words) = TitleWords(ui);
        var rank = ui.Entry(100, 92, children: [icon, words.Filling(98, 4, 12, 4)]).At(0, 258, 0, 92).AlongTop(24)
            .With(new FluidImage { Color = Color.Clear }, new FluidButton());

        // Prizes start at 52, 122 and 192 and are 60 high, so the third ends at 252, 18 above the
        // button. topRewards keeps this order, the uppermost first.
        SceneObject[] prizes = [.. Enumerable.Range(0, 3).Select(i => Prize(ui).At(0, 52 + i * 70, 0, 60).AlongTop(0))];
        var all = ui.Button("blue", "$TEXT_SEASON_LEADERBOARD_REWARDS", "gift", 32, 56).Named("all-rewards").At(0, 270, 0, 78).AlongTop(0);
        var rewards = ui.Group([ui.Word("$TEXT_SEASON_REWARDS", 30, TextAlignment.Left).At(4, 2, 300, 42), .. prizes, all])
            .Filling(24, 366, 24, 0);

        var vault = ui.Picture("vaults/season-closed").Sized(250, 225).Centered(0, -24);
        var open = ui.Button("amber", "$TEXT_SEASON_VAULT_OPEN", size: 36).Named("open-prize").At(0, 270, 0, 78).AlongTop(0);
        var won = ui.Group(vault, ui.Word("$TEXT_SEASON_VAULT", 30).At(0, 2, 0, 42).AlongTop(0), open).Filling(24, 366, 24, 0).Hidden();

        screen.seasonView = view;
        screen.seasonPicture = picture;
        screen.seasonAvatar = face.Find("picture")!.Image;
        screen.faceButton = face.Button;
        screen.faceMark = mark;
        screen.seasonName = name.Text;
        screen.timer = timer;
        screen.timeLeft = left.Text;
        screen.titleIcon = icon.Image;
        screen.titleText = title.Text;
        screen.titleBonus = bonus.Text;
        screen.titleButton = rank.Button;
        screen.rewards = rewards;
        screen.topRewards = [.. prizes.Select(prize => prize.Part<SeasonRewardItem>())];
        screen.allRewardsButton = all.Button;
        screen.vaultHeader = won;
        screen.vaultPicture = vault.Image;
        screen.openVaultButton = open.Button;
        return ui.Panel(540, high, children: [header, face, name, timer, rank, rewards, won]);
    }

    /// <summary>
    /// Puts two layers into one area: the leaderboard with its podium, and in front of it the view
    /// for an empty board with the button for a first raid, which starts hidden.
    /// </summary>
    static SceneObject Board(Ui ui, SeasonsScreen screen)
    {
        var movers = ui.Note("", 25);
        movers.Text.Color = "#7BD65A";
        var line = ui.Cover("#4E9B4A").At(0, 19, 0, 3).AlongTop(0);
        line.Image.CatchesTouches = false;
        var rising = Ui.New("movers").Sized(100, 42).Add(line, movers.Centered()).With(new LayoutElement { Preferred = new(-1, 42) });
        var board = Leaderboard(ui, "medals")
            .With(new LayoutElement { Minimum = new(600, 742), Preferred = new(600, 742), Flexible = new(1, 0) });
        board.Add(rising.Hidden());
        var podium = Podium(ui).With(new LayoutElement { Minimum = new(410, 742), Preferred = new(410, 742) });
        // Sparing works on this outer row and the screen on the podium inside it, so either can
        // hide its own object without undoing what the other did.
        var beside = ui.Row(0, podium);
        // At a width of 1200 the podium stays and leaves the board 1200 - 410 = 790: enough for
        // victories (720), too little for prizes (1000). With the podium itself hidden, the rows
        // get the full 1200 and have room for both.
        var both = ui.Row(0, board, beside).Filling().With(new Sparing { Pieces = [(beside, RoomForPodium)] });
        both.Part<HorizontalLayoutGroup>().StretchesAcross = true;
        beside.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Upper;
        // as long as nobody stands on the board, one sees where the season takes place
        var (view, land) = ui.View("chapter-coast");
        var start = ui.Button("amber", "$BTN_RAID", "raid", 46, 84).Named("first-raid").Sized(360, 124).Centered(0, 250);
        var text = ui.Word("", 40).Filling(40, 280, 40, 0);
        view.Filling(5, 5, 5, 5).Add(Ui.Nightfall("#121B38F2").Filling(0, 210, 0, 0));
        var empty = ui.Group(ui.Panel(0, 0, children: view).Filling(), text, start);
        screen.board = board.Part<LeaderboardController>();
        screen.moversLine = rising;
        screen.movers = movers.Text;
        screen.emptyBoard = empty;
        screen.emptyPicture = land;
        screen.emptyText = text.Text;
        screen.battleButton = start.Button;
        screen.podium = podium.Part<Podium>();
        return ui.Group(both, empty.Hidden());
    }

    /// <summary>The best three of a board on their steps, for boards without prizes. Narrow windows have no room for it.</summary>
    static SceneObject Podium(Ui ui)
    {
        // step is the width of a step as well as the distance between their centres, so they
        // touch: 195 in the middle, 77 and 313 beside it. foot is where they end, which makes them
        // 566 - 330 = 236, 146 and 106 high.
        const float wide = 390, high = 742, step = 118, foot = 566;
        var light = Lamplight(above: 120).Filling(5, 5, 5, 5);
        (float X, float Top, float Face)[] steps = [(wide / 2, 330, 168), (wide / 2 - step, 420, 112), (wide / 2 + step, 460, 112)];
        SceneObject[] places = [.. steps.Select((place, i) => Champion(ui, i + 1, place.X, place.Top, place.Face))];
        // the winner's step stands before the others
        Array.Reverse(places);
        // The second Reverse yields the old order without touching the array, so places[0] is the
        // winner although he is added last. The extra 20 on the left make up the 410 that Board
        // reserves.
        return Ui.New("podium").Sized(20 + wide, high).Add(ui.Panel(wide, high, children: [light, .. places]).At(20, 0)).With(new Podium
        {
            places = [.. places.Reverse().Select(place => place.Part<PodiumPlace>())],
        });

        SceneObject Champion(Ui ui, int rank, float x, float top, float size)
        {
            var isFirst = rank == 1;
            var stone = Ui.New("step").At(x - step / 2, top, step, foot - top).With(new RoundedBox
            {
                Radius = 10, CatchesTouches = false,
                UpperColor = isFirst ? "#F2C14E" : "#7F93C4", LowerColor = isFirst ? "#8A5A34" : "#35477A",
            });
            var mark = ui.Picture($"parts/place-{rank}").At(x - 30, top + 14, 60, 60).Add(ui.Word($"{rank}", 34).Filling());
            var face = ui.Face("avatars/fox", size).At(x - size / 2, top - size + 10);
            var banner = Guilds.Banner(ui, size * 0.8f).At(x - size * 0.4f, top - size + 6);
            // the first one's name stands over his head, the others' below their steps
            var (from, room) = isFirst ? (16f, wide - 32) : (rank == 2 ? 20f : wide / 2 + 22, wide / 2 - 42);
            // Rank 2 gets the stretch from 20 to 173 and rank 3 the one from 217 to 370, so their
            // names cannot meet, and they may wrap within a height of 72. The winner has 358 for a
            // single line.
            var name = ui.Word("", isFirst ? 34 : 27).At(from, isFirst ? 44 : 584, room, isFirst ? 44 : 72);
            name.Text.Wraps = !isFirst;
            var count = ui.Amount("", isFirst ? 30 : 26);
            var medals = ui.Row(6, ui.Icon("medals", isFirst ? 44 : 38), count).At(from, isFirst ? 88 : 660, room, 46);
            var touch = Ui.New("champion").At(x - size / 2, top - size, size, size)
                .With(new FluidImage { Color = Color.Clear }, new FluidButton());
            return ui.Group(stone, mark, face, banner, name, medals, touch).With(new PodiumPlace
            {
                playerName = name.Text,
                medals = count.Text,
                avatar = face.Find("picture")!.Image,
                face = face,
                banner = banner.Part<GuildBannerItem>(),
                button = touch.Button,
            });
        }
    }

    /// <summary>Rays in the evening sky behind somebody's face.</summary>
    static SceneObject Lamplight(float above)
    {
        var sky = new RoundedBox { Radius = 0, UpperColor = "#31456B", LowerColor = "#1B2440", CatchesTouches = false };
        return Ui.New("light").With(new Mask()).Add(
            Ui.New("sky").Filling().With(sky),
            Ui.New("rays").Filling().With(new Rays { Above = above, Color = "#B7A27C", CatchesTouches = false }));
    }

    /// <summary>Ranks by whatever the icon stands for. Where there is little room, each shows only the cards of its prize.</summary>
    public static SceneObject Leaderboard(Ui ui, string icon, bool narrow = false)
    {
        // Nine rows and the gaps between them take 9 * 74 + 8 * 9 = 738 of the board's height of
        // 742.
        var list = ui.LongList(spacing: RowGap).Filling();
        // This row comes from the same builder as the pooled ones, so that they look alike, but it
        // stands outside the list and does not scroll with it.
        var own = BelowList(Player(ui, icon, narrow));
        return ui.Group(list, own).With(new LeaderboardController
        {
            list = list.RectTransform,
            rows = new(list, Templates.Make("player", () => Player(ui, icon, narrow)).Part<LeaderboardItem>()),
            ownRow = own.Part<LeaderboardItem>(),
        });
    }

    /// <summary>
    /// Anchors in the two lower corners stretch the row over the width of its parent, and a
    /// SizeDelta of 0 adds nothing to that, so the 1190 set by Player no longer counts. The row
    /// starts hidden.
    /// </summary>
    static SceneObject BelowList(SceneObject own)
    {
        own.Named("own");
        own.RectTransform.AnchorMin = new(0, 0);
        own.RectTransform.AnchorMax = new(1, 0);
        own.RectTransform.Pivot = new(0.5f, 0);
        own.RectTransform.SizeDelta = new(0, RowHigh);
        own.RectTransform.AnchoredPosition = default;
        return own.Hidden();
    }

    static SceneObject Player(Ui ui, string icon, bool narrow)
    {
        var place = ui.Picture("parts/place-1").Sized(58, 58).Centered();
        var rank = ui.Word("", 34).Filling(-4, 0, -6, 0);
        rank.Text.SmallestSize = 16;
        var face = ui.Face("avatars/fox", 62).At(0, 3);
        var banner = Guilds.Banner(ui, 54).At(4, 2);
        var sign = ui.Group(face, banner).With(new LayoutElement { Minimum = new(62, 68), Preferred = new(62, 68) });
        var name = ui.Word("", 30, TextAlignment.Left);
        var guild = ui.Sentence("", 22, TextAlignment.Left);
        guild.Text.Color = Ui.Quiet;
        guild.Text.Wraps = false;
        // The names are the flexible part of the row: they take up spare width, and give way down
        // to 150 where there is little.
        var names = ui.Column(
                0, name.With(new LayoutElement { Preferred = new(-1, 38) }), guild.With(new LayoutElement { Preferred = new(-1, 30) }))
            .With(new LayoutElement { Minimum = new(150, 68), Preferred = new(330, 68), Flexible = new(1, 0) });
        names.Part<VerticalLayoutGroup>().StretchesAcross = true;
        names.Part<VerticalLayoutGroup>().Alignment = TextAlignment.Left;
        var fights = Count(ui, "raid", 130);
        var medals = Count(ui, icon, 150);
        // guilds have none, which leaves more room for their names
        var wins = ui.Row(0, fights).With(new LayoutElement { Preferred = new(-1, 68) });
        wins.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        // A narrow row leaves 110 for one reward. A wide one has 270 for two, as 2 * 116 + 4 =
        // 236.
        var (room, most) = narrow ? (110, 1) : (270, 2);
        var reward = Reward(ui, room, narrow ? 110 : 116, most);
        if (!narrow)
        {
            var won = ui.Face("avatars/lampwright", 44);
            reward.Add(won).Part<SeasonRewardItem>().face = won;
        }
        var change = ui.Icon("upgrade", 44);
        // own is added after plain and lies over it, so showing or hiding own is enough to change
        // the look of the row.
        var plain = ui.Entry(100, RowHigh).Filling();
        var own = ui.Entry(100, RowHigh, EntryLook.Own).Filling();
        var prize = ui.Group(reward.Filling()).Named("prize").With(new LayoutElement { Preferred = new(room, 68) });
        // The preferred widths just fit a full row: 84 + 62 + 330 + 130 + 150 + 270 + 44 and six
        // gaps of 14 make 1154, and 1190 - 12 - 22 leaves 1156. A wider column therefore takes its
        // room from the names.
        var row = ui.Row(
                14, ui.Group(place, rank).With(new LayoutElement { Preferred = new(84, 68) }), sign, names, wins, medals, prize, change)
            .Filling(12, 0, 22, 0);
        var who = new FluidButton();
        // At a width of 790, a normal row shows its victories but no prize. A narrow row does not
        // list its prize with Sparing, so it keeps it and gives up its victories below 1000.
        // showsWins is set just for the icon "medals".
        return Ui.New("player").Sized(1190, RowHigh).Add(plain, own, row)
            .With(
                new FluidImage { Color = Color.Clear },
                who,
                new LayoutElement { Preferred = new(-1, RowHigh) },
                new Sparing { Pieces = narrow ? [(wins, RoomForPrizes)] : [(wins, RoomForWins), (prize, RoomForPrizes)] },
                new LeaderboardItem
                {
                    rank = rank.Text,
                    place = place.Image,
                    avatar = face.Find("picture")!.Image,
                    playerName = name.Text,
                    guildName = guild.Text,
                    wins = wins.Text,
                    medals = medals.Text,
                    button = who,
                    own = own,
                    face = face,
                    banner = banner.Part<GuildBannerItem>(),
                    winsCount = fights,
                    showsWins = icon == "medals",
                    reward = reward.Part<SeasonRewardItem>(),
                    change = change.Image,
                });
    }

    /// <summary>A range of ranks with its two most important rewards.</summary>
    public static SceneObject Prize(Ui ui)
    {
        var ranks = ui.Word("", 26).At(0, 9, 100, 42);
        var reward = Reward(ui, 300, 160, most: 2);
        // Reward leaves rankText unset, because a row of the leaderboard shows its rank itself;
        // here the range belongs to the reward.
        reward.Part<SeasonRewardItem>().rankText = ranks.Text;
        return ui.Entry(100, 60, children: [ranks, reward.Filling(112, 0, 0, 0)]);
    }

    /// <summary>
    /// Builds the counts for all four kinds, whatever most says. The limit is passed on as
    /// mostShown, and the component has to keep to it.
    /// </summary>
    static SceneObject Reward(Ui ui, float width, float each, int most = 4)
    {
        var cards = Count(ui, "cards", each);
        var spirit = Count(ui, "spirit", each);
        var gold = Count(ui, "gold", each);
        var crowns = Count(ui, "crowns", each);
        var row = ui.Row(4, cards, spirit, gold, crowns).Named("reward").Sized(width, 60);
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        // The button is attached in a With of its own, because the next one looks it up with Part
        // while it sets up the component and would not find it otherwise.
        return row.With(new FluidImage { Color = Color.Clear }, new FluidButton()).With(new SeasonRewardItem
        {
            button = row.Part<FluidButton>(),
            cards = cards.Text,
            spirit = spirit.Text,
            gold = gold.Text,
            crowns = crowns.Text,
            mostShown = most,
        });
    }

    /// <summary>
    /// The number starts 8 after the icon and gets the width that is left, such as 130 - 42 - 8 =
    /// 80. The piece is named after its icon.
    /// </summary>
    static SceneObject Count(Ui ui, string icon, float width)
    {
        const float size = 42;
        return Ui.New(icon).Sized(width, 48)
            .Add(ui.Icon(icon, size).At(0, 3), ui.Amount("", 27, TextAlignment.Left).At(size + 8, 6, width - size - 8, 36));
    }

    [Template]
    public static SceneObject SeasonsOptInScreen(Ui ui)
    {
        const float width = 880, height = 620;
        // The cover is a button of its own behind the window, so a press beside the window reaches
        // it, and the component can tell it from the cancel button.
        var outside = ui.Cover(Ui.Veil).With(new FluidButton());
        var close = ui.Square("close", "red", 66).Named("cancel").At(width - 82, 13);
        var join = ui.Button("amber", "$TEXT_SEASON_JOIN", "season", 44, 76).Named("join").At((width - 412) / 2, height - 152, 412, 116);
        var text = ui.Sentence("$INFO_SEASON", 28).At(60, 250, width - 120, 200);
        var window = ui.Window(
            width,
            height,
            ui.Title("$BTN_CURRENT_SEASON"),
            ui.Icon("season", 130).At((width - 130) / 2, 112),
            text,
            join,
            close);
        return ui.Group(outside, window).With(
            new CanvasGroup(),
            Motions.Transitions(Motions.WindowIn, Motions.WindowOut),
            new SeasonsOptInScreen
            {
                transitionType = FluidLayoutTransitionType.Animation,
                ignoreSafeArea = true,
                depth = Depths.Opened,
                backgroundButton = outside.Button,
                exitButton = close.Button,
                optInButton = join.Button,
            });
    }

    [Template]
    public static SceneObject SeasonRewardsModalWindow(Ui ui)
    {
        const float width = 1400, height = 960;
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        // The height of 960 - 150 = 810 holds exactly three tables, 3 * 262 + 2 * 12, and the
        // width of 1400 - 72 = 1328 is that of a Table. Change them together.
        var list = ui.Scroll(spacing: 12).At(36, 116, width - 72, height - 150);
        return Dialogs.Modal(
            ui,
            ui.Window(width, height, ui.Title("$TEXT_SEASON_LEADERBOARD_REWARDS"), list, close),
            new SeasonRewardsModalWindow
            {
                tables = new(Templates.Make("title", () => Table(ui)).Part<RewardTableItem>()),
                scrollRect = list.Part<FluidScrollRect>(),
                exitButton = close.Button,
            });
    }

    /// <summary>
    /// One entry of the prize window: a title at the left and a sideways list of rank cells. The
    /// cells come from a pool in the table's own component, so this template contains another one.
    /// </summary>
    static SceneObject Table(Ui ui)
    {
        const float high = 262;
        var badge = ui.Icon("key", 92).At(94, 26);
        var title = ui.Word("", 28).At(8, 126, 264, 42);
        var bonus = ui.Sentence("", 23).At(8, 168, 264, 36);
        bonus.Text.Color = Ui.Quiet;
        // 262 less 12 above and below leaves 238, the height of a cell from Ranks.
        var ranks = ui.Scroll(vertical: false, spacing: 10).Filling(284, 12, 12, 12);
        var plain = ui.Entry(100, high).Filling();
        var own = ui.Entry(100, high, EntryLook.Own).Filling();
        return Ui.New("title").Sized(1328, high)
            .Add(plain, own, badge, title, bonus, ranks)
            .With(new LayoutElement { Preferred = new(-1, high) }, new RewardTableItem
            {
                titleText = title.Text,
                titleBonusText = bonus.Text,
                badge = badge.Image,
                own = own,
                ranks = ranks.Find("content")!.Transform,
                rewards = new(Templates.Make("ranks", () =>
                {
                    // The face sits in the upper right corner and ends at 194 of the cell's 198.
                    // It is added here because Ranks leaves the face unset.
                    var (cell, face) = (Ranks(ui), ui.Face("avatars/lampwright", 60).At(134, 4));
                    cell.Add(face).Part<SeasonRewardItem>().face = face;
                    return cell;
                }).Part<SeasonRewardItem>()),
            });
    }

    /// <summary>A range of ranks, and below it all that it wins.</summary>
    public static SceneObject Ranks(Ui ui)
    {
        var ranks = ui.Word("", 30);
        var picture = ui.Card(32, "hero-marda-quill").At(5, 0);
        var count = ui.Amount("", 27, TextAlignment.Left).At(50, 6, 80, 36);
        var special = Ui.New("special").Sized(130, 48).Add(picture, count);
        var cards = Count(ui, "cards", 130);
        var spirit = Count(ui, "spirit", 130);
        var gold = Count(ui, "gold", 130);
        var crowns = Count(ui, "crowns", 130);
        // The heading of 40 and four lines of 48 make 232, which fills the 238 high cell below its
        // inset of 6.
        var column = ui.Column(0, ranks.With(new LayoutElement { Preferred = new(160, 40) }), special, cards, spirit, gold, crowns)
            .Filling(0, 6, 0, 0);
        var cell = ui.Inset(198, 238, column).With(new FluidImage { Color = Color.Clear }, new FluidButton());
        return cell.With(new SeasonRewardItem
        {
            button = cell.Button,
            rankText = ranks.Text,
            special = picture.Part<CardPicture>(),
            specialCount = count.Text,
            cards = cards.Text,
            spirit = spirit.Text,
            gold = gold.Text,
            crowns = crowns.Text,
        });
    }

    [Template]
    public static SceneObject WeeklyTourInfoDialog(Ui ui)
    {
        const float width = 1120, height = 780;
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var topic = ui.Sentence("", 27, TextAlignment.UpperLeft);
        topic.Text.Color = Ui.Quiet;
        var about = ui.Column(28, topic, ui.Sentence("$INFO_SEASON", 27, TextAlignment.UpperLeft)).At(44, 130, 440, 620);
        (about.Part<VerticalLayoutGroup>().StretchesAcross, about.Part<VerticalLayoutGroup>().Alignment) = (true, TextAlignment.UpperLeft);
        // Entries are 560 wide and the list 564. Six of them, 6 * 94 + 5 * 8 = 604, fit into its
        // height of 630.
        var list = ui.Scroll(spacing: 8).At(520, 122, 564, 630);
        return Dialogs.Modal(
            ui,
            ui.Window(width, height, ui.Title("$BTN_CURRENT_SEASON"), about, list, close),
            new WeeklyTourInfoDialog
            {
                topic = topic.Text,
                rankItems = list.Find("content")!.Transform,
                rankItemPool = new(Templates.Make("title", () => Title(ui)).Part<WeeklyTourRankItem>()),
                exitButton = close.Button,
            });
    }

    /// <summary>A title, and below it what it adds to raids. The lowest one stands alone in the middle.</summary>
    static (SceneObject Title, SceneObject Bonus, SceneObject Words) TitleWords(Ui ui)
    {
        // Both texts are returned along with their column, since callers hand the texts to a
        // component but place the column.
        var (title, bonus) = (ui.Word("", 30, TextAlignment.Left), ui.Sentence("", 24, TextAlignment.Left));
        (bonus.Text.Color, bonus.Text.Wraps) = (Ui.Quiet, false);
        var words = ui.Column(2, title, bonus);
        words.Part<VerticalLayoutGroup>().Alignment = TextAlignment.Left;
        return (title, bonus, words);
    }

    static SceneObject Title(Ui ui)
    {
        const float high = 94;
        var icon = ui.Icon("key", 70).At(18, 12);
        var (title, bonus, words) = TitleWords(ui);
        var plain = ui.Entry(560, high).Filling();
        var current = ui.Entry(560, high, EntryLook.Own).Filling();
        return Ui.New("title").Sized(560, high).Add(plain, current, icon, words.Filling(106, 4, 24, 4)).With(new WeeklyTourRankItem
        {
            titleText = title.Text,
            bonusText = bonus.Text,
            icon = icon.Image,
            current = current,
        });
    }
}
