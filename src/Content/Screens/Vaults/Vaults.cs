/*
 * Builds vaults as they appear on other screens: a single place, a bonus vault that fills up, and
 * the tray of four places. It also builds the two detail windows, for a vault and for other
 * rewards. Slot is the common piece, used by Bonus directly and by Tray as the template of a pool.
 * Both windows make their rows first and pass them to Beside, which adds head, pointer and closing
 * button and returns the parts that the widget needs. The components receive all references when
 * they are made, so an object must exist before the component that names it.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore;
using SubscriptionType = ZarnCore.Backend.Model.SubscriptionType;

namespace Content.Screens;

/// <summary>Vaults as other screens show them, and the windows with their details.</summary>
static class Vaults
{
    /// <summary>
    /// The size of a place, the gap between places in the tray, and the width for content in the
    /// detail windows. The rows of those windows are reckoned to fit into Room.
    /// </summary>
    const float Wide = 136, High = 132, Between = 12, Room = 580;

    /// <summary>The place of one vault, 136 x 132.</summary>
    public static SceneObject Slot(Ui ui)
    {
        // it stands over what is written below it
        var picture = ui.Picture("vaults/wooden-closed").Sized(Wide, Wide * 0.9f).Named("picture");
        var caption = ui.Word("", 25).At(6, 92, Wide - 12, 36);
        var info = ui.Word("", 22).At(0, 2, Wide - 16, 30);
        var strip = Ui.New("strip").At(8, 62, Wide - 16, 64).Add(info)
            .With(new RoundedBox { Color = "#10183AC0", UpperColor = new(1, 1, 1, 0), Radius = 12, CatchesTouches = false });
        var count = ui.Badge("", "blue").At(92, -14);
        var play = ui.Icon("smile", 46).Named("play").At(-14, -14);
        // The clips scale and turn the picture about its pivot. With the pivot near the foot, the
        // vault squashes and rocks where it stands, and does not float about its middle.
        picture.RectTransform.Pivot = new(0.5f, 0.1f);
        picture.At(0, -46);
        // The halo has its own CanvasGroup, because each state of the animator gives it another
        // strength.
        var halo = ui.Picture("parts/halo").Named("halo").Sized(150, 150).Centered(0, -8).With(new CanvasGroup { Alpha = 0 });
        halo.Image.Color = "#FFE9A0";
        // All the hopping happens in the first 0.5 of the 2.4, and then the vault rests until the
        // next round. Width stays at 1 while height goes to 0.88, 1.08 and 0.94, which looks like
        // a jump. The first and last keys are equal in each curve, so the loop has no jerk.
        var ready = new Clip(2.4f) { Loops = true }
            .Scale(
                "picture",
                Curve.Through((0, 1), (0.1f, 1), (2.4f, 1)),
                Curve.Through((0, 1), (0.1f, 0.88f), (0.25f, 1.08f), (0.4f, 0.94f), (0.5f, 1), (2.4f, 1)))
            .Turn("picture", z: Curve.Through((0, 0), (0.2f, -5), (0.3f, 5), (0.4f, -3), (0.5f, 0), (2.4f, 0)))
            .Fade("halo", Curve.Through((0, 0.75f), (0.3f, 1), (1.4f, 0.55f), (2.4f, 0.75f)));
        // like a clock
        var ticking = new Clip(2) { Loops = true }
            .Fade("halo", Curve.Constant(0.3f))
            .Scale("picture", Curve.Constant(1))
            .Turn("picture", z: Curve.Through((0, -2), (0.06f, 2), (1, 2), (1.06f, -2), (2, -2)));
        // Each of the three states sets the halo, the scale and the turn, even where they only
        // stand still. Without that, a vault that goes from Ready to Waiting could keep half a hop
        // or some of its glow. While unlocking, the picture tips from -2 to 2 and back within 0.06
        // each, once a second.
        var motion = new Animator(
            new(
                DisplayVault.Waiting,
                new Clip().Fade("halo", Curve.Constant(0)).Scale("picture", Curve.Constant(1)).Turn("picture", z: Curve.Constant(0))),
            new(DisplayVault.Unlocking, ticking),
            new(DisplayVault.Ready, ready))
        { InRealTime = true };
        // The animator is on the direct parent of the picture and the halo, so the clips can name
        // them without a path.
        var content = ui.Group(halo, picture, strip, caption, count, play).With(motion);
        var empty = ui.Picture("parts/vault-place").Touchable().At(0, 0);
        var block = ui.Block("night", content).Filling();
        // The component gets both the empty place and the block that covers it, so one object
        // serves for a place with a vault and for one without.
        return Ui.New("vault").Sized(Wide, High).Add(empty, block).With(new DisplayVault
        {
            button = block.Button,
            look = block.Part<ButtonLook>(),
            vaultImage = picture.Image,
            caption = caption.Text,
            infoText = info.Text,
            vaultCountText = count.Text,
            playMark = play,
            emptyPlace = empty,
            animator = motion,
        });
    }

    /// <summary>A vault that fills up, 84 high. When it is full it stands there itself, a little larger.</summary>
    public static SceneObject Bonus(Ui ui, float width)
    {
        // At this scale a place is 108.8 x 105.6, so it stands out of the 84 high strip by 10.8
        // above and below.
        const float size = 0.8f;
        // The bar ends 82 before the right edge and the icon begins 84 before it, so the vault
        // overlaps the end of the bar by 2 and no gap shows.
        var bar = ui.Bar("amber", 0, "0/0", 26).At(0, 22, width - 82, 40);
        var vault = ui.Icon("vault", 84).Named("bonus-contents").Touchable().With(new FluidButton()).At(width - 84, 0);
        var full = Slot(ui).Named("bonus-vault");
        full.Transform.LocalScale = new(size);
        // The vault is centred on a point without size, so its scale does not shift it. The point
        // lies half a scaled width from the left, 136 * 0.8 / 2 = 54.4, which puts the vault's
        // left edge at 0, and at 42, half the height.
        var place = Ui.New("place").Sized(0, 0).Add(full.Centered()).At(Wide * size / 2, 42);
        // The group around bar and icon is made within this expression and has no variable, so it
        // is fetched as the bar's parent. That works because Add runs before the BonusVault is
        // made; a bar without its group would have no such parent.
        return Ui.New("bonus").Sized(width, 84).Add(ui.Group(bar, vault).Named("progress"), place).With(new BonusVault
        {
            progressGroup = bar.Transform.Parent!.SceneObject,
            fillProgress = Ui.FillOf(bar),
            textProgress = bar.Part<FluidText>(),
            toolTipButton = vault.Button,
            displayVault = full.Part<DisplayVault>(),
        });
    }

    /// <summary>The places of vaults won in raids. Their details open beside them.</summary>
    public static SceneObject Tray(Ui ui)
    {
        var slots = ui.Column(Between).Named("slots").Filling();
        // The group shows nothing but the sign, so it gets a clear image to give its button a
        // surface that can be touched.
        var shine = ui.Group(ui.Picture("icons/raid").Named("sign").Sized(64, 64).At(Hang.TL, 36, 34))
            .With(new FluidImage { Color = Color.Clear }, new FluidButton()).Named("where-from");
        var words = ui.Sentence("$HELP_EARN_VAULT", 28, TextAlignment.Left).At(30, 22, 350, 100);
        var go = ui.Button("blue", "$BTN_RAID", "raid", iconSize: 56).Named("win-vault").At(30, 134, 340, 84);
        var close = ui.Square("close", "red", 56).At(372, -24);
        var tip = ui.Panel(400, 246, children: [words, go, close]).At(-424, 0);
        // Four places and three gaps: 4 * 132 + 3 * 12 = 564. The tip is hidden until it is asked
        // for, and opens to the left, where its 400 and a gap of 24 make the -424.
        var tray = Ui.New("vaults").Sized(Wide, 4 * High + 3 * Between).Add(slots, shine, tip.Hidden());
        return tray.With(new VaultTray
        {
            displayVaultPool = new(Templates.Make("vault", () => Slot(ui)).Part<DisplayVault>()),
            vaultSlotsContainer = slots.Transform,
            trayShine = shine,
            tooltipWindow = tip,
            tooltipButton = shine.Button,
            closeTooltipButton = close.Button,
            pvpButton = go.Button,
        });
    }

    /// <summary>
    /// The rows are kept in variables because the widget gets some of them whole, such as timer,
    /// buttons and rarities, and others only by a part inside.
    /// </summary>
    [Template]
    public static SceneObject VaultQueryWidget(Ui ui)
    {
        var badge = ui.Icon("league-rope", 68);
        var name = ui.Title("", 40);
        var rewards = Rewards(ui, 3);
        // From common to legendary. The widget gets these as a plain array, and an entry carries
        // its rarity only as a colour and a name, so the order must stay as it is.
        SceneObject[] sure =
        [
            Rarity(ui, CardRarity.Common), Rarity(ui, CardRarity.Rare), Rarity(ui, CardRarity.Epic), Rarity(ui, CardRarity.Legendary),
        ];
        // Four entries with gaps of 10 would like 4 * 150 + 30 = 630, but there are 580. That
        // leaves 137.5 for each, still above their minimum of 118.
        var rarities = ui.Row(10, sure).Sized(Room, 88);
        var left = ui.Amount("", 34, TextAlignment.Left);
        var pass = ui.Picture("art/vault-pass").Sized(72, 60);
        // The picture of the pass is tied to the VaultSpeedUp subscription by an element on the
        // row itself, and is not handed to the widget.
        var timer = ui.Row(10, ui.Icon("time", 50), left, pass).Sized(Room, 52).With(
            new ManageSubscriptionUIElement { targetObject = pass, targetSubscriptionType = SubscriptionType.VaultSpeedUp });
        var about = ui.Sentence("", 26);
        // The width is fixed here and the height is not, so a longer description makes the window
        // higher instead of wider.
        about.Add(new LayoutElement { PreferredWidth = Room });
        var start = ui.Button("blue", "$VAULT_TEXT_START_UNLOCK", "lock", 32, 52).Named("start-unlock").Sized(282, 112);
        var now = Pieces.CostButton(ui, "amber").Named("open-now").Sized(282, 112);
        // Both buttons fill the row exactly: 282 + 16 + 282 = 580.
        var buttons = ui.Row(16, start, now).Sized(Room, 118);
        var play = ui.Button("night", " ", "smile", 30, 52).Named("watch-play").Sized(Room, 80);
        var playText = ui.Sentence("", 26).Sized(Room, 40);
        // The lines stand in the window from top to bottom in the order in which they are passed.
        var (all, window, pointer, exit) = Beside(
            ui, badge, name, ui.Row(16, rewards).Sized(Room, 160), rarities, timer, about, buttons, play, playText);
        return all.With(new VaultQueryWidget
        {
            depth = Depths.Opened,
            ignoreSafeArea = true,
            transitionType = FluidLayoutTransitionType.Animation,
            window = window,
            pointer = pointer,
            exitButton = exit,
            title = name.Text,
            description = about.Text,
            timeRemainingValue = left.Text,
            leagueBadge = badge.Image,
            crownsUnlockButton = now.Part<UpgradeButton>(),
            unlockButton = start.Button,
            playButton = play.Button,
            playText = playText.Text,
            timer = timer,
            buttonsContainer = buttons,
            guaranteedLayout = rarities,
            guaranteedCards = sure,
            commonRewards = [.. rewards.Select(reward => reward.Part<DisplayReward>())],
        });
    }

    [Template]
    public static SceneObject RewardQueryWidget(Ui ui)
    {
        var badge = ui.Icon("season", 68);
        var name = ui.Title("", 40);
        // The gaps of the rows below depend on these counts: four rewards take 4 * 137 + 3 * 10 =
        // 578 and three take 3 * 180 + 2 * 16 = 572, both within the 580 of Room.
        var (currencies, cards, unique) = (Rewards(ui, 4), Rewards(ui, 4), Rewards(ui, 3));
        var (all, window, pointer, exit) = Beside(
            ui,
            badge,
            name,
            ui.Row(10, currencies).Sized(Room, 160),
            ui.Row(10, cards).Sized(Room, 160),
            ui.Row(16, unique).Sized(Room, 160));
        return all.With(new RewardQueryWidget
        {
            depth = Depths.Opened,
            ignoreSafeArea = true,
            transitionType = FluidLayoutTransitionType.Animation,
            window = window,
            pointer = pointer,
            exitButton = exit,
            titleText = name.Text,
            leagueIcon = badge.Image,
            currencies = [.. currencies.Select(reward => reward.Part<DisplayReward>())],
            cards = [.. cards.Select(reward => reward.Part<DisplayReward>())],
            uniqueRewards = [.. unique.Select(reward => reward.Part<DisplayReward>())],
        });
    }

    static SceneObject[] Rewards(Ui ui, int count)
    {
        SceneObject[] rewards = [.. Enumerable.Range(0, count).Select(_ => Pieces.Reward(ui))];
        // Minimum and preferred size are the same, so the row can neither squeeze nor widen a
        // reward. More than three get the narrower 137 to fit beside each other.
        foreach (var reward in rewards)
            reward.Add(new LayoutElement { Minimum = new(count > 3 ? 137 : 180, 160), Preferred = new(count > 3 ? 137 : 180, 160) });
        return rewards;
    }

    /// <summary>A window with a pointer at the thing that it explains, and its content in a column.</summary>
    static (SceneObject All, RectTransform Window, RectTransform Pointer, FluidButton Exit) Beside(
        Ui ui, SceneObject badge, SceneObject name, params ReadOnlySpan<SceneObject> lines)
    {
        // Room and a padding of 40 on either side, 660 in all.
        const float width = Room + 80;
        // The head begins at the padding of 40, so the band at -35 starts 5 inside the window, and
        // with its 650 it ends 5 before the other edge.
        var head = Ui.New("head").Sized(Room, 84)
            .Add(ui.Picture("parts/band").At(-35, -15, width - 10, 92), badge.At(-16, -4), name.At(60, -4, Room - 110, 70));
        // It hangs over the corner, from 624 to 688 on a window of 660, and so must be left out of
        // the column, which would otherwise line it up below the content.
        var exit = ui.Square("close", "red", 64).At(width - 36, -30).With(new LayoutElement { IgnoresLayout = true });
        var window = ui.Panel(width, 400).Named("window");
        // The children that the panel has by itself must not become lines of the column. This has
        // to come before the head and the lines are added, or they would be taken out of the
        // layout as well.
        foreach (var part in window.Transform.Children) part.SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        // The height of 400 is only a beginning: the fitter follows the content, so the window
        // closes up when a widget hides a row.
        window.Add(head).Add(lines).Add(exit).With(
            new VerticalLayoutGroup { Padding = new(40, 20, 40, 28), Spacing = 16, Alignment = TextAlignment.Upper },
            new ContentFitter());
        // A square turned by 45 degrees, about 62 from corner to corner. It comes before the
        // window in the group, so that the window covers its inner half and only a point looks
        // out.
        var pointer = ui.Panel(44, 44).Named("pointer");
        pointer.Transform.LocalEulerAngles = new(0, 0, 45);
        return (
            ui.Group(pointer, window).With(new CanvasGroup(), Motions.Transitions(Motions.WindowIn, Motions.WindowOut)),
            window.RectTransform,
            pointer.RectTransform,
            exit.Button);
    }

    /// <summary>A small card in the colour of a rarity, the number of such cards, and below, what the colour means.</summary>
    static SceneObject Rarity(Ui ui, CardRarity rarity)
    {
        var card = ui.Picture("parts/card-back").Sized(38, 56);
        var count = ui.Amount("", 32, TextAlignment.Left);
        // The name leaves 60 free above it and the row leaves 30 below, so in a height of 88 the
        // name has the lowest 28 and the row the upper 58.
        var name = ui.Amount(CardLooks.NameOf(rarity), 22).Filling(0, 60, 0, 0);
        card.Image.Color = name.Text.Color = CardLooks.ColorOf(rarity);
        return Ui.New("rarity").Add(ui.Row(8, card, count).Filling(0, 0, 0, 30), name)
            .With(new LayoutElement { Minimum = new(118, 88), Preferred = new(150, 88) });
    }
}
