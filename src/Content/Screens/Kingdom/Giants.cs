/*
 * Builds the screen for the siege of the gatekeepers and the dialog that explains its rewards.
 * BossQuery sets the two landscapes at the back and lays health, ranks, the guild's own damage and
 * the raid button over them. Its left side stretches with the window, while the ranks keep their
 * width at the right; besideRanks is the space both agree on. Milestone makes one reward on the
 * damage bar, and BossQuery spreads these along it, so the measures in the two methods depend on
 * each other.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The fight of the guilds against the gatekeepers.</summary>
static class Giants
{
    /// <summary>As many as there are steps of damage in the rules.</summary>
    const int Milestones = 4;

    [Template]
    public static SceneObject BossQuery(Ui ui)
    {
        var (first, second) = (Place(ui, "threshing-gate"), Place(ui, "mother-ninepin"));

        // The box takes the width of its text, so its right edge moves with the title. The info
        // button is anchored to that edge and follows it.
        var title = ui.Word("", 56, TextAlignment.Left).Named("title").At(Hang.TL, 24, 18, 640, 76)
            .With(new ContentFitter { FitsWidth = true, FitsHeight = false });
        title.RectTransform.Pivot = new(0, 0.5f);
        // Placed a second time, because the pivot has changed since the first: with x at 0 the
        // title grows to the right from a fixed left edge.
        title.At(Hang.TL, 24, 18);
        var question = ui.Square("info", size: 64).Named("info");
        // Added as a child, so the anchor (1, 0.5) below means the middle of the title's right
        // edge, and the button stands 56 from there.
        title.Add(question);
        question.RectTransform.AnchorMin = question.RectTransform.AnchorMax = new(1, 0.5f);
        question.RectTransform.AnchoredPosition = new(56, 0);
        var close = ui.Square("close", "red").Named("close").At(Hang.TR, 1824, 20);
        var healthText = ui.Word("", 32).Filling();
        // narrow windows have a shorter bar, and steps that stand closer to each other
        const float besideRanks = 768;
        var defeated = ui.Ribbon("$TEXT_GATEKEEPER_DEFEATED", 60).ShrinkingToTheLeft(86 + besideRanks).At(Hang.BL, 86, 430);
        var health = ui.Bar("red").Add(healthText).At(0, 118, 0, 46).AlongTop(96);
        // Overrides the right margin from AlongTop and keeps Y. On a page of 1920 the bar ends at
        // 1152, which is 24 before the ranks at 1176.
        health.RectTransform.OffsetMax = health.RectTransform.OffsetMax with { X = -besideRanks };
        var time = ui.Amount("", 29, TextAlignment.Left).At(62, 8, 130, 40);
        var timer = ui.Tray(200, 56, ui.Icon("time", 46).At(10, 4), time).At(Hang.TR, 1604, 30);

        var group = new ToggleGroup();
        // Two tabs of 327 with a gap of 18: 24 + 327 + 18 = 369, and the second ends at 696, 24
        // before the panel's edge.
        SceneObject[] tabs =
        [
            ui.Tab("hero", "$TEXT_SIEGE_MY_GUILD", group, chosen: true).Named("tab-guild").At(24, 24, 327, 74),
            ui.Tab("guild", "$TEXT_SIEGE_ALL_GUILDS", group).Named("tab-guilds").At(369, 24, 327, 74),
        ];
        var board = Seasons.Leaderboard(ui, "attack", narrow: true).At(20, 118, 680, 520);
        var ranks = ui.Panel(720, 656, children: [.. tabs, board]).With(group).At(Hang.TR, 1176, 124);

        SceneObject[] rewards = [.. Enumerable.Range(0, Milestones).Select(_ => Milestone(ui))];
        // Spreads the rewards evenly by anchor: with four they stand at 0.25, 0.5, 0.75 and 1 of
        // the bar, whatever its width. The 1f keeps the division from being done in whole numbers.
        for (var i = 0; i < Milestones; i++)
        {
            var place = rewards[i].RectTransform;
            place.Pivot = new(0.5f, 1);
            place.AnchorMin = place.AnchorMax = new((i + 1f) / Milestones, 1);
            // Brings the dots onto the bar. A dot's middle is 92 + 20 = 112 below the top of its
            // milestone, and 54 + 112 = 166 is also the middle of the bar, 152 + 28 / 2. Move one
            // of these and the others must follow.
            place.AnchoredPosition = new(0, -54);
        }
        var damage = ui.Amount("", 32, TextAlignment.Left).At(260, 22, 240, 42);
        damage.Text.Color = "#FFB454";
        var own = ui.Bar("amber").At(0, 152, 0, 28).AlongTop(0);
        // The bar comes first, so the dots lie over it. The 100 at the right are for the last
        // reward, which is centred on the bar's end and whose label reaches 78 beyond it.
        var steps = ui.Group([own, .. rewards]).Filling(40, 0, 100, 0);
        var heading = ui.Word("$TEXT_SIEGE_OWN_DAMAGE", 30, TextAlignment.Left).At(28, 20, 230, 42);
        // The size of 0 is replaced by the next two lines: anchored along the bottom edge, the
        // panel runs from 24 at the left to 768 before the right, and from 24 to 256 in height.
        var siege = ui.Panel(0, 0, children: [heading, damage, steps]);
        (siege.RectTransform.AnchorMin, siege.RectTransform.AnchorMax) = (default, new(1, 0));
        (siege.RectTransform.OffsetMin, siege.RectTransform.OffsetMax) = (new(24, 24), new(-besideRanks, 256));

        // The label stands at 214 inside the card's object, under the picture, and so moves with
        // it.
        var prize = Cards.Face(ui, 152).At(Hang.BR, 1190, 822);
        var count = ui.Badge("", "blue").At(112, -12);
        prize.Add(count, ui.Word("$TEXT_SIEGE_PRIZE", 25).At(0, 214, 152, 36));
        var reason = ui.Sentence("", 27, TextAlignment.Left).At(Hang.BR, 1384, 828, 420, 68);
        var raids = ui.Amount("", 32, TextAlignment.Right).At(Hang.BR, 1796, 840, 100, 44);
        var send = Pieces.CostButton(ui, "amber", 44, "raid").Named("send").At(Hang.BR, 1384, 908, 512, 148);

        // The landscapes come first and stay behind the rest. The CanvasGroup is there for the
        // fades in and out.
        return ui.Group(
                first, second, defeated, title, close, ui.Icon("health", 72).At(Hang.TL, 18, 104),
                health, timer, ranks, siege, prize, reason, raids, send)
            .With(new CanvasGroup(), Motions.Transitions(Motions.FadeIn, Motions.FadeOut), new BossQuery
            {
                transitionType = FluidLayoutTransitionType.Animation,
                backgroundType = FluidLayoutBackgroundType.WorldBlur,
                exitButton = close.Button,
                infoButton = question.Button,
                title = title.Text,
                first = first,
                second = second,
                defeated = defeated,
                healthText = healthText.Text,
                healthFill = Ui.FillOf(health),
                timeText = time.Text,
                tabs = [.. tabs.Select(tab => tab.Part<FluidToggle>())],
                board = board.Part<LeaderboardController>(),
                damageText = damage.Text,
                damageFill = Ui.FillOf(own),
                milestones = [.. rewards.Select(reward => reward.Part<KingdomBossDamageReward>())],
                prizeCard = prize.Part<DisplayCard>(),
                prizeCount = count.Text,
                reasonText = reason.Text,
                raidsText = raids.Text,
                sendRaidButton = send.Part<UpgradeButton>(),
            });
    }

    [Template]
    public static SceneObject BossRewardInfoScreen(Ui ui)
    {
        const float width = 1400, height = 960;
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var title = ui.Title("");
        var description = ui.Sentence("", 28).At(30, 104, width - 60, 76);
        var cards = ui.Row(30).At(36, 172, width - 72, 400);
        var heading = ui.Word("$TEXT_SEASON_GUILD_REWARDS", 30).At(36, 634, width - 72, 42);
        var prizes = ui.Row(16).At(36, 684, width - 72, 242);
        // Normal and special cards have separate pools, because their templates differ in width,
        // 170 and 240. One row, 400 high, is there for the cards, and a second one below for the
        // guild's prizes.
        return Dialogs.Modal(
            ui,
            ui.Window(width, height, title, description, cards, heading, prizes, close),
            new BossRewardInfoScreen
            {
                exitButton = close.Button,
                title = title.Text,
                descriptionText = description.Text,
                cardLayout = cards.Transform,
                guildLayout = prizes.Transform,
                cards = new(Templates.Make("card", () => Cards.Face(ui, 170)).Part<DisplayCard>()),
                specialCards = new(Templates.Make("special-card", () => Cards.Face(ui, 240)).Part<DisplayCard>()),
                prizes = new(Templates.Make("ranks", () => Seasons.Ranks(ui)).Part<SeasonRewardItem>()),
            });
    }

    /// <summary>
    /// The gatekeeper at the end of his entrance. Made by "./workbench film outpost-gateKeeper --bare". He stands left of the middle of his
    /// picture, and stays in view in narrow windows.
    /// </summary>
    static SceneObject Place(Ui ui, string giant) => ui.Landscape("scenes/siege-" + giant, new(0.3f, 0.5f)).Touchable();

    /// <summary>Its dot stands on the bar below.</summary>
    static SceneObject Milestone(Ui ui)
    {
        // The check mark covers part of the amount, from 58 to 104. It is handed over as doneSign,
        // so the component decides when it shows.
        var icon = ui.Icon("gold", 40).At(5, 13);
        var amount = ui.Amount("", 24, TextAlignment.Left).At(45, 16, 64, 36);
        var check = ui.Icon("check", 46).At(58, 10);
        // Larger than the button, which is 116 by 72, so it shows around it. It is added before
        // the button, in a box of the same place and size, and thus shines from behind.
        var glow = ui.Picture("parts/halo").Sized(190, 190).Centered();
        glow.Image.Color = "#FFE9A0";
        var button = ui.Block("blue", ui.Group(icon, amount, check)).Named("collect").At(0, 12, 116, 72);
        var dot = Dot("#4A5E92");
        // Lies exactly on the other dot and is added after it, so showing it is enough to change
        // the colour.
        var reached = Dot("#FFD23F");
        var needed = ui.Amount("", 24).At(-20, 130, 156, 34);
        return Ui.New("milestone").Sized(116, 170).Add(Ui.New("light").At(0, 12, 116, 72).Add(glow), button, dot, reached, needed)
            .With(new KingdomBossDamageReward
            {
                collectButton = button.Button,
                rewardText = amount.Text,
                damageText = needed.Text,
                rewardImage = icon.Image,
                glow = glow,
                doneSign = check,
                reached = reached,
            });

        // A radius of half the size makes a circle: 20 for the edge of 40, and 15 for the light,
        // which is 40 - 5 - 5 = 30. The difference leaves a ring of 5. Neither part catches
        // touches.
        static SceneObject Dot(Engine.Graphics.Color color) => Ui.New("dot").At(38, 92, 40, 40).Add(
            Ui.New("edge").Filling().With(new RoundedBox { Radius = 20, Color = Ui.Ink, CatchesTouches = false }),
            Ui.New("light").Filling(5, 5, 5, 5).With(new RoundedBox { Radius = 15, Color = color, CatchesTouches = false }));
    }
}
