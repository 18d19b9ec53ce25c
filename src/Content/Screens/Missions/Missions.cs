using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The daily missions, and the button that leads to them.</summary>
static class Missions
{
    const float High = 142, Narrow = 1500;

    /// <summary>The button on the home screen that leads to missions, with the number of rewards to collect.</summary>
    public static SceneObject Way(Ui ui)
    {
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

    [Template] public static SceneObject DailyMissionScreen(Ui ui)
    {
        var close = ui.Close();
        var purse = Pieces.Purse(ui).At(Hang.TR, 460, 50, 1260, 56);
        var soon = ui.Sentence("$DAILY_MISSIONS_NEW_IN", 28, TextAlignment.Left).At(0, 0, 10, 40);
        soon.Text.Color = Ui.Quiet;
        soon.Text.Wraps = false;
        var left = ui.Amount("", 30, TextAlignment.Left);
        var time = ui.Row(12, ui.Icon("time", 60), soon, left).At(Hang.TL, 78, 148, 700, 72);
        time.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        var bonus = Bonus(ui).At(Hang.TR, 940, 142, 896, 84);
        var list = ui.Scroll(spacing: 12).Filling(76, 258, 76, 62);
        var done = ui.Sentence("$DAILY_MISSIONS_DONE", 34).Centered(0, 60);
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
        var word = ui.Word("$DAILY_MISSIONS_BONUS", 28, TextAlignment.Right).At(Hang.TR, 1920 - 896, 20, 250, 44);
        return Ui.New("bonus").Add(word, Vaults.Bonus(ui, 626).At(Hang.TR, 1920 - 626, 0, 626, 84));
    }

    static SceneObject Item(Ui ui)
    {
        var icon = ui.Icon("raid", 78);
        var title = ui.Word("", 34, TextAlignment.Left).Filling(0, 10, 0, 52);
        var description = ui.Sentence("", 25, TextAlignment.Left).Filling(0, 52, 0, 0);
        description.Text.Color = Ui.Quiet;
        var words = ui.Group(title, description).With(new LayoutElement
        {
            Minimum = new(250, 112),
            Preferred = new(460, 112),
            Flexible = new(1, 0),
        });
        var bar = ui.Bar("blue", 0, "0/0", 26).Filling(0, 36, 0, 36);
        var mark = ui.Icon("check", 66).Centered();
        var progress = ui.Group(bar, mark).With(new LayoutElement { Minimum = new(170, 112), Preferred = new(334, 112) });
        var reward = ui.Icon("gold", 70);
        var amount = ui.Amount("", 34, TextAlignment.Left);
        reward.Image.KeepsShape = true;
        var pay = ui.Group(reward.At(0, 21), amount.At(80, 32, 110, 48)).With(new LayoutElement { Preferred = new(190, 112) });
        var points = ui.Amount("", 28, TextAlignment.Left);
        points.Text.Color = Ui.Quiet;
        var bonus = ui.Group(ui.Icon("vault", 46).At(0, 33), points.At(52, 34, 90, 44))
            .With(new LayoutElement { Preferred = new(130, 112) });
        var go = ui.Button("blue", "$BTN_GO", size: 34).Named("go").Filling(0, 10, 0, 10);
        go.GetAllBelow<HorizontalLayoutGroup>().First().Padding = new(10, 0, 10, 0);
        var collect = ui.Button("amber", "$DAILY_MISSIONS_COLLECT", size: 34).Named("collect").Filling(0, 10, 0, 10);
        var price = ui.Word("", 26).Filling(4, 48, 4, 6);
        var other = ui.Block("night", ui.Group(ui.Icon("replay", 44).At(22, 8), price), new UpgradeButton
        {
            color = "night",
            goldCost = price.Text,
            upgradeText = ui.Word("", 10).Text,
        });
        other.Named("another").At(Hang.TR, 1920 - 88, 10, 88, 92);
        var way = ui.Group(go, collect, other).With(new LayoutElement { Preferred = new(256, 112) });

        var row = ui.Row(24, ui.Inset(108, 108, icon.Centered()), words, progress, pay, bonus, way).Filling(18, 0, 22, 0);
        var plain = ui.Entry(100, High).Filling();
        var ready = ui.Entry(100, High, EntryLook.Ready).Filling();
        return Ui.New("mission").Sized(1768, High).Add(plain, ready, row)
            .With(new LayoutElement { Preferred = new(-1, High) }, new GivingWay { Least = Narrow, Pieces = [bonus] }, new MissionPlusItem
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
    }
}
