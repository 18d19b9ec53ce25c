/*
 * Builds the daily missions as trees of scene objects and hands the pieces that change to the
 * components that run them. Way makes the tile for the home screen, with two badges and a timer.
 * DailyMissionScreen assembles the window and passes on a pool whose template comes from Item, so
 * a change in Item reaches the notes drawn from that pool. Bonus makes the strip at the top right.
 * NoteHigh ties the grid to the notes, since both take their height from it.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using Engine.Text;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The daily missions, and the button that leads to them.</summary>
static class Missions
{
    /// <summary>
    /// Item also places its buttons by this height: 356 - 84 - 16 puts them at 256 and leaves 16
    /// below them.
    /// </summary>
    const float NoteHigh = 356;

    /// <summary>The button on the home screen that leads to missions, with the number of rewards to collect.</summary>
    public static SceneObject Way(Ui ui)
    {
        // Both badges take the same spot, and the widget receives both. This one beats: it grows
        // to 1.14 in a quarter of a second, is back at 1 after half a second and rests until 1.6,
        // so the loop ends at the size it began with and does not jump.
        var badge = ui.Badge("").At(108, -16).With(Beating());
        var left = ui.Badge("", "blue").At(108, -16);
        var tile = ui.Tile("missions", "$BTN_MISSIONS").Named("missions").Add(left, badge);
        var timer = left.Add(new EventTimerView { timerText = left.Text });
        return tile.With(new MissionsHUDWidget { button = tile.Button, badge = badge, timer = timer });
    }

    /// <summary>An animation that swells and shrinks a little, for ever.</summary>
    public static Animator Beating() =>
        new(new AnimatorState("Beat", new Clip { Loops = true }.Scale("", Curve.Through((0, 1), (0.25f, 1.14f), (0.5f, 1), (1.6f, 1)))))
        {
            InRealTime = true,
        };

    [Template]
    public static SceneObject DailyMissionScreen(Ui ui)
    {
        var close = ui.Close();
        var purse = Pieces.Purse(ui, 50, 540, 200);
        var soon = ui.Sentence("$DAILY_MISSIONS_NEW_IN", 28, TextAlignment.Left).At(0, 0, 10, 40);
        soon.Text.Color = Ui.Quiet;
        // The row is only 72 high and the time follows directly behind, so the sentence has to
        // stay on one line.
        soon.Text.Wraps = false;
        var left = ui.Amount("", 30, TextAlignment.Left);
        var time = ui.Row(12, ui.Icon("time", 60), soon, left).At(Hang.TL, 78, 148, 700, 72);
        time.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        // With Hang.TR the x still counts on a width of 1920: 940 + 896 = 1836, so the strip ends
        // 84 before the right edge.
        var bonus = Bonus(ui).At(Hang.TR, 940, 142, 896, 84);
        // The board lies in the scrolled content but is no note, so the layout must not give it a
        // cell.
        var board = ui.Picture("scenes/errands").Sized(900, 395).With(new LayoutElement { IgnoresLayout = true });
        // Anchors and pivot meet in the middle of the lower edge without an offset. The board
        // therefore stays centred at the foot of the content when the content grows.
        var (middle, foot) = (board.RectTransform, new System.Numerics.Vector2(0.5f, 0));
        (middle.AnchorMin, middle.AnchorMax, middle.Pivot, middle.AnchoredPosition) = (foot, foot, foot, default);
        var list = ui.Scroll(new NoteGrid { High = NoteHigh, Board = middle, Household = 192 }).Filling(64, 246, 64, 52);
        // As a child of the content the board scrolls with the notes. The grid already holds its
        // rectangle from the line before.
        list.Find("content")!.Add(board);
        list.Add(ui.Scrollbar(list).AlongRight(14));
        var done = ui.Word("$DAILY_MISSIONS_DONE", 38).Sized(1000, 60).Centered(0, -60);
        var profile = Home.Profile(ui).At(Hang.T, 748, 24, 424, 116);
        var page = ui.Page(
            ui.Icon("missions"),
            "$DAILY_MISSIONS_TITLE",
            close,
            purse,
            time,
            bonus,
            ui.Well(),
            list,
            done,
            profile.Hidden());
        var question = Pieces.Question(ui, page);
        return Pieces.LargeWindow(ui, page, new DailyMissionScreen
        {
            timeRemainingText = left.Text,
            scrollRect = list.Part<FluidScrollRect>(),
            plusItemContent = list.Find("content")!.Transform,
            plusItemPool = new(Templates.Make("mission", () => Item(ui)).Part<MissionPlusItem>()),
            bonusVault = bonus.Part<BonusVault>(),
            missionsCompleteText = done,
            bonusVfx = Templates.Make("bonus", () => Pieces.Coins("star-full")),
            exitButton = close.Button,
            infoButton = question.Button,
            topLevelCurrency = purse.Part<TopLevelCurrencyWidget>(),
            barFillClipData = new("BarFills"),
            profile = profile.Part<HomeProfile>(),
        });
    }

    static SceneObject Bonus(Ui ui)
    {
        // The strip is 896 wide, so 1920 - 896 is its own left edge. The word ends at 1274 and the
        // vault begins at 1920 - 626 = 1294, a gap of 20.
        var word = ui.Word("$DAILY_MISSIONS_BONUS", 28, TextAlignment.Right).At(Hang.TR, 1920 - 896, 20, 250, 44);
        return Ui.New("bonus").Add(word, Vaults.Bonus(ui, 626).At(Hang.TR, 1920 - 626, 0, 626, 84));
    }

    /// <summary>A note on the board.</summary>
    static SceneObject Item(Ui ui)
    {
        const float edge = 20;
        var icon = ui.Icon("raid", 78);
        var seal = ui.Picture("parts/disc").Sized(98, 98).Add(icon.Centered());
        seal.Image.Color = "#33456F";
        var title = Written("", 32, TextAlignment.Left).At(0, 18, 0, 88).AlongTop(0);
        // Only X is replaced, so the height given by At remains. The seal ends at 16 + 98 = 114,
        // and the title begins 16 after that.
        title.RectTransform.OffsetMin = title.RectTransform.OffsetMin with { X = 130 };
        title.RectTransform.OffsetMax = title.RectTransform.OffsetMax with { X = -edge };
        (title.Text.Font, title.Text.SmallestSize) = (Font.Black, 20);
        var description = Written("", 25, TextAlignment.UpperLeft).At(0, 110, 0, 66).AlongTop(edge + 4);
        description.Text.Color = "#6B5140";
        var bar = ui.Bar("blue", 0, "0/0", 24).Filling(0, 4, 0, 4);
        var mark = ui.Icon("check", 54).Centered();
        // The row is 427 - 2 * 20 = 387 wide, while the preferred widths and gaps come to 150 +
        // 130 + 98 + 28 = 406. The progress therefore names a minimum of 90, below which its
        // numbers should not be squeezed.
        var progress = ui.Group(bar, mark)
            .With(new LayoutElement { Minimum = new(90, 52), Preferred = new(150, 52), Flexible = new(1, 0) });
        var reward = ui.Icon("gold", 56);
        var amount = Written("", 31, TextAlignment.Left);
        reward.Image.KeepsShape = true;
        var pay = ui.Group(reward.At(0, -7), amount.At(62, 6, 70, 42)).With(new LayoutElement { Preferred = new(130, 52) });
        var points = Written("", 25, TextAlignment.Left);
        var bonus = ui.Group(ui.Icon("vault", 42).At(0, 5), points.At(46, 8, 56, 38)).With(new LayoutElement { Preferred = new(98, 52) });
        var row = ui.Row(14, progress, pay, bonus).At(0, 193, 0, 52).AlongTop(edge);
        amount.Text.Font = Font.ExtraBold;
        var go = ui.Button("blue", "$BTN_GO", size: 34).Named("go").Filling();
        // The padding belongs to the layout group inside the button. First throws if the button
        // has no such group.
        go.GetAllBelow<HorizontalLayoutGroup>().First().Padding = new(10, 0, 10, 0);
        // Fills the same area as the go button, so the two lie on top of each other.
        // MissionPlusItem receives both.
        var collect = ui.Button("amber", "$DAILY_MISSIONS_COLLECT", size: 34).Named("collect").Filling();
        var price = ui.Word("", 25).Filling(4, 42, 4, 4);
        var other = ui.Block("night", ui.Group(ui.Icon("replay", 40).At(24, 5), price), new UpgradeButton
        {
            color = "night",
            goldCost = price.Text,
            upgradeText = ui.Word("", 10).Text,
        });
        other.Named("another").At(Hang.TR, 1920 - 88, 0, 88, 84);
        var way = ui.Group(go, collect, other).At(0, NoteHigh - 84 - 16, 0, 84).AlongTop(edge);

        var paper = new RoundedBox { Radius = 8, Color = "#F7E8C6", LowerColor = "#E0C08C", CatchesTouches = false };
        var edging = new RoundedBox { Radius = 14, Color = "#FFB020", CatchesTouches = false };
        // Reaches 7 beyond the paper on each side. As the paper lies over it, what remains to be
        // seen is a rim.
        var ready = Ui.New("ready").Filling(-7, -7, -7, -7).With(edging);
        var dark = new RoundedBox { Radius = 10, Color = "#0A061080", CatchesTouches = false };
        // Starts inside the paper at the left and top and reaches 6 and 10 beyond it at the right
        // and bottom, so the shadow falls down to the right.
        var shadow = Ui.New("shadow").Filling(4, 8, -6, -10).With(dark);
        var nail = ui.Picture("parts/nail").Sized(24, 24).At(Hang.T, 960 - 12, 6, 24, 24);
        // The order is the order of layers: shadow and rim come before the paper that covers them,
        // and what is written or pressed comes after it.
        SceneObject[] pieces = [shadow, ready, Ui.New("paper").Filling().With(paper), nail, seal.At(16, 12), title, description, row, way];
        return Ui.New("mission").Sized(427, NoteHigh).Add(pieces).With(new MissionPlusItem
        {
            title = title.Text,
            description = description.Text,
            completion = bar.Part<FluidText>(),
            reward = amount.Text,
            bonusReward = points.Text,
            icon = icon.Image,
            rewardIcon = reward.Image,
            progressBar = Ui.FillOf(bar),
            progressContainer = bar,
            checkmarkImage = mark,
            ready = ready,
            collectButton = collect.Button,
            goButton = go.Button,
            replaceButton = other.Part<UpgradeButton>(),
        });

        SceneObject Written(string text, float size, TextAlignment alignment)
        {
            var written = ui.Sentence(text, size, alignment);
            written.Text.Color = "#3A2A22";
            return written;
        }
    }
}
