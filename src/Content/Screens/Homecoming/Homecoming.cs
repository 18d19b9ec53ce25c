/*
 * Builds the dialogs for a returning player and the toast for progress. Each template method lays
 * out its pieces with fixed numbers, then hands their texts, buttons and parts to the component
 * that fills them at run time, so most texts start empty. The dialogs go through Dialogs.Modal,
 * while the toast is a plain group with a depth of its own. Repeated content comes from Day, News
 * and Line: Day is called once for each day of the week, the other two serve as templates for
 * pools.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Content.Screens;

/// <summary>
/// What the player sees when he comes back: what happened while he was away, the daily bonus, and missions that have made progress.
/// </summary>
static class Homecoming
{
    /// <summary>
    /// The row of days in DailyLoginBonusDialog is measured for this number; another one needs a
    /// new tile width or gap.
    /// </summary>
    const int Week = 7;

    [Template]
    public static SceneObject DailyLoginBonusDialog(Ui ui)
    {
        const float width = 1400, height = 610, tile = 176;
        // Each day starts 176 + 17 = 193 after the one before. The last starts at 33 + 6 * 193 =
        // 1191 and ends at 1367, which leaves 33 at the right as at the left.
        SceneObject[] days = [.. Enumerable.Range(0, Week).Select(i => Day(ui, tile).Named($"day-{i + 1}").At(33 + i * (tile + 17), 140))];
        var purse = Pieces.Purse(ui, RewardType.Gold).At(width - 1300, 20, 1260, 56);
        var collect = ui.Button("amber", "$TEXT_DAILYLOGIN_CLAIM", size: 44).Named("claim").At((width - 412) / 2, height - 146, 412, 112);
        var title = ui.Title("$TEXT_DAILYLOGIN_TITLE");
        title.Text.Alignment = TextAlignment.Left;

        var card = Cards.Face(ui, 228);
        var count = ui.Word("", 72, TextAlignment.Left).Sized(250, 100);
        var halo = ui.Picture("parts/halo").Sized(640, 640).Centered(0, -30);
        halo.Image.Color = "#FFB45488";
        var held = ui.Group(halo, card.Centered(0, -24), count.Centered(270, -30)).Named("held");
        // The dark cover leaves the upper 100 free, so title and purse stay visible while a won
        // card is shown.
        var won = ui.Group(ui.Cover("#0E1530E0").Filling(8, 100, 8, 8), held);
        // The order matters: the won card comes after the days and covers them, and the claim
        // button comes last, so it stays on top and can still be pressed.
        var window = ui.Window(width, height, title, [purse, .. days, won.Hidden(), collect]);
        return Dialogs.Modal(ui, window, new DailyLoginBonusDialog
        {
            items = [.. days.Select(day => day.Part<DailyLoginBonusItem>())],
            collectButton = collect.Button,
            currencyTray = purse.Part<TopLevelCurrencyWidget>(),
            cardReward = won,
            card = card.Part<DisplayCard>(),
            cardCount = count.Text,
        });
    }

    /// <summary>
    /// One day of the bonus, with the looks for its conditions stacked in one place.
    /// DailyLoginBonusItem gets ready, present and claimed separately, so it can switch or fade
    /// them one by one.
    /// </summary>
    static SceneObject Day(Ui ui, float width)
    {
        const float height = 290;
        var day = ui.Word("", 28).At(0, 14, width, 40);
        // The text may wrap and shrink from 32 to 24, so that a long amount still fits the width
        // of 176 - 12 = 164.
        var count = ui.Amount("", 32).At(6, height - 74, width - 12, 66);
        day.Text.OutlineWidth = 0;
        (count.Text.Wraps, count.Text.SmallestSize) = (true, 24);
        // Icon and card picture share the middle of the tile: the icon starts at (176 - 140) / 2 =
        // 18, the card at (176 - 98) / 2 = 39. The component gets both. "gold" is just the first
        // picture, and KeepsShape stops others from being stretched to the square.
        var icon = ui.Icon("gold", 140).At((width - 140) / 2, 70);
        var card = ui.Card(98, "room-guardroom").At((width - 98) / 2, 72);
        icon.Image.KeepsShape = true;
        var plain = ui.Entry(width, height).Filling();
        var halo = ui.Picture("parts/halo").Sized(width, 236).Centered(0, -5);
        halo.Image.Color = "#FFB45488";
        var ready = ui.Entry(width, height, EntryLook.Ready).Add(halo).Filling();
        // The CanvasGroup lets the content fade as a whole. The check mark stays outside it and
        // keeps its full strength.
        var present = ui.Group(day, icon, card, count).With(new CanvasGroup());
        var claimed = ui.Icon("check", 100).Centered(0, 10);
        var take = new FluidButton();
        // The clear image draws nothing, but gives the button a surface for touches across the
        // whole tile.
        return Ui.New("day").Sized(width, height)
            .Add(plain, ready, present, claimed)
            .With(new FluidImage { Color = Color.Clear }, take, new DailyLoginBonusItem
            {
                dayText = day.Text,
                countText = count.Text,
                rewardIcon = icon.Image,
                card = card.Part<CardPicture>(),
                collectButton = take,
                present = present.Part<CanvasGroup>(),
                ready = ready,
                claimed = claimed,
            });
    }

    [Template]
    public static SceneObject OfflineActivityWidget(Ui ui)
    {
        // The list ends at 118 + 686 = 804, above the line with shield and totals, which starts at
        // 822. A change of height moves both, because they are measured from it.
        const float width = 1400, height = 900;
        var title = ui.Title("$WYWA_TITLE");
        title.Text.Alignment = TextAlignment.Left;
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var purse = Pieces.Purse(ui, RewardType.Gold, RewardType.Crystals, RewardType.PEP).At(width - 1370, 20, 1260, 56);
        var left = ui.Amount("", 28, TextAlignment.Left);
        var shield = ui.Row(10, ui.Icon("protection", 54), left).At(40, height - 76, 300, 56);
        // The row is wider than its content, so the alignment decides that it sits at the left
        // edge; the totals are held to the right in the same way.
        shield.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        var totals = ui.Amount("", 32, TextAlignment.Right);
        var sum = ui.Row(24, ui.Word("$WYWA_TOTALS", 30), totals).At(width - 840, height - 78, 800, 60);
        sum.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Right;
        var list = ui.Scroll(spacing: 10).At(40, 118, width - 80, height - 214);
        // News and battles have pools of their own but share the one list.
        return Dialogs.Modal(
            ui,
            ui.Window(width, height, title, close, purse, list, shield, sum),
            new OfflineActivityWidget
            {
                items = new(Templates.Make("news", () => News(ui)).Part<AwayNewsItem>()),
                raids = new(Templates.Make("battle", () => Battles.Row(ui)).Part<ActivityLogItem>()),
                list = list.Part<FluidScrollRect>(),
                totals = totals.Text,
                totalsPanel = sum,
                shield = shield,
                shieldTimerText = left.Text,
                exitButton = close.Button,
                currencyTray = purse.Part<TopLevelCurrencyWidget>(),
            });
    }

    /// <summary>
    /// One row of news, with room for a picture, two lines of text, a health bar, an amount and a
    /// button. The component gets the bar itself as well as its fill, so it can treat the bar as a
    /// whole.
    /// </summary>
    static SceneObject News(Ui ui)
    {
        const float height = 112;
        var title = ui.Word("", 32, TextAlignment.Left).Filling(0, 10, 0, 50);
        var text = ui.Sentence("", 25, TextAlignment.Left).Filling(0, 56, 0, 12);
        text.Text.Color = Ui.Quiet;
        // The row has a fixed height of 112 and the text has 112 - 56 - 12 = 44 of it, room for a
        // single line.
        text.Text.Wraps = false;
        var picture = ui.Icon("gold", 84);
        var amount = ui.Amount("", 32, TextAlignment.Right);
        var go = ui.Button("blue", " ", size: 30).Sized(220, 80);
        var bar = ui.Bar("red").With(new LayoutElement { Minimum = new(220, 32), Preferred = new(260, 32) });
        picture.Image.KeepsShape = true;
        // The texts have the flexible width, so they take what is left over, and bar, amount and
        // button line up at the right.
        var row = ui.Row(
                22,
                picture,
                ui.Group(title, text).With(new LayoutElement
                {
                    Minimum = new(260, height),
                    Preferred = new(400, height),
                    Flexible = new(1, 0),
                }),
                bar,
                amount,
                go)
            .Filling(20, 0, 20, 0);
        // A preferred width of -1 sets no wish, so the list decides the width and only the height
        // is fixed. 1160 is the size before that.
        return ui.Entry(1160, height, children: row).Named("news").With(new LayoutElement { Preferred = new(-1, height) }, new AwayNewsItem
        {
            picture = picture.Image,
            health = Ui.FillOf(bar),
            healthBar = bar,
            title = title.Text,
            text = text.Text,
            amount = amount.Text,
            button = go.Button,
        });
    }

    [Template]
    public static SceneObject PlayerLevelUpInfoDialogue(Ui ui)
    {
        const float width = 880, height = 820;
        var title = ui.Title("");
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var old = ui.Word("", 44);
        var next = ui.Word("", 44);
        // The bar runs from 150 to 730, between the stars that end at 42 + 104 = 146 and begin at
        // 880 - 146 = 734, so 4 stay free on each side.
        var bar = ui.Bar("blue", 0, "0/0", 28).At(150, 140, width - 300, 44);
        var list = ui.Scroll(spacing: 10).At(40, 226, width - 80, height - 266);
        // Bar, stars and list form one group, so that the component can swap them as a whole for
        // the laurel group made next, which stands for the highest level.
        var growing = ui.Group(
            bar,
            ui.Icon("star-full", 104).At(42, 108).Add(old.Filling(0, 6, 0, 0)),
            ui.Icon("star-full", 104).At(width - 146, 108).Add(next.Filling(0, 6, 0, 0)),
            list);
        var top = ui.Group(
            ui.Icon("laurel", 220).Centered(0, -60),
            ui.Sentence("$NEXT_LEVEL_NONE", 34).Centered(0, 140));
        // The entries need the child "content" of the scroll as their parent, not the scroll
        // itself. Find must succeed, or the template fails here.
        return Dialogs.Modal(
            ui,
            ui.Window(width, height, title, growing, top, close),
            new PlayerLevelUpInfoDialogue
            {
                title = title.Text,
                currentLevelText = old.Text,
                nextLevelText = next.Text,
                xpText = bar.Part<FluidText>(),
                expBarFill = Ui.FillOf(bar),
                exitButton = close.Button,
                notMaxContent = growing,
                maxContent = top,
                list = list.Find("content")!.Transform,
                entries = new(Templates.Make("line", () => Line(ui)).Part<LevelNews>()),
            });
    }

    /// <summary>
    /// A single line of text in a row 66 high. It does not wrap, as a second line would have no
    /// room.
    /// </summary>
    static SceneObject Line(Ui ui)
    {
        var line = ui.Sentence("", 30, TextAlignment.Left).Filling(24, 0, 24, 0);
        line.Text.Wraps = false;
        return ui.Entry(800, 66, children: line).With(new LayoutElement { Preferred = new(-1, 66) }, new LevelNews { text = line.Text });
    }

    [Template]
    public static SceneObject ProgressionToastWidget(Ui ui)
    {
        const float width = 780, height = 132;
        var title = ui.Word("", 32, TextAlignment.Left).At(128, 14, 410, 46);
        var text = ui.Sentence("", 24, TextAlignment.Left).At(128, 62, 410, 56);
        text.Text.Color = Ui.Quiet;
        var bar = ui.Bar("blue", 0, "0/0", 24).At(554, 46, 200, 40);
        // Bar and button use the same column, 200 wide from 554, and would overlap if both were
        // shown. The widget gets the bar's root and the button to choose between them.
        var look = ui.Button("amber", "$PROG_TOAST_BUTTON_REDIRECT", size: 30).Named("look").At(554, 22, 200, 82);
        // Centred at (1920 - 780) / 2 = 570. The panel ends at 144 + 132 = 276, so the animation
        // offset of 280 below is just enough to take it past the upper edge.
        var window = ui.Panel(width, height, children: [ui.Icon("missions", 92).At(20, 20), title, text, bar, look]).Named("toast")
            .At(Hang.T, (1920 - width) / 2, 144, width, height);
        // The panel sits inside a group, so the widget can move the panel while its own object
        // stays in place.
        return ui.Group(window).With(new ProgressionToastWidget
        {
            depth = Depths.Toast,
            window = window.RectTransform,
            positionAnimationOffset = 280,
            titleText = title.Text,
            descriptionText = text.Text,
            progressBarText = bar.Part<FluidText>(),
            progressBarFill = Ui.FillOf(bar),
            progressBarRoot = bar,
            redirectButton = look.Button,
        });
    }
}
