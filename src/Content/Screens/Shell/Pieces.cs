/*
 * Builds pieces that screens put into their own trees: name labels, the purse, windows, priced
 * buttons, tips and rewards. Most methods return a SceneObject whose component already refers to
 * the texts and images inside it, so callers only place it. The purse is made from Entry, one per
 * row of the Currencies table, and both reward panels take their sprites from the Rewards table.
 * Where a tray or panel gets a layout group, its own backing is first taken out of the layout, and
 * the content is laid out after that.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient;
using ZarnClient.Audio;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Content.Screens;

/// <summary>Pieces that many screens use: currencies, rewards, windows and buttons with a price.</summary>
static class Pieces
{
    /// <summary>Gives a small button a name, which appears above it while the pointer rests there.</summary>
    /// <param name="leftwards">For buttons at the right edge of the window.</param>
    public static SceneObject Explained(this SceneObject button, Ui ui, string text, bool leftwards = false)
    {
        // The shift for leftwards counts on a button 72 wide: 72 - 280 = -208 puts the right edges
        // of label and button in line. For another width, buttonWide has to change too.
        const float wide = 280, high = 50, buttonWide = 72, gap = 10;
        // The label is a child of the button but stands 50 + 10 = 60 above its top. It lets
        // touches through, so it cannot take the pointer from what lies beneath it.
        var name = ui.Tray(wide, high, ui.Word(text, 26).Filling(14, 4, 14, 4))
            .At(leftwards ? buttonWide - wide : 0, -high - gap)
            .With(new CanvasGroup { CatchesTouches = false }).Hidden();
        return button.Add(name).With(new NameOnHover { name = name });
    }

    /// <summary>
    /// Purse builds one entry per row, in the order this table is enumerated and not in the order
    /// of its arguments. A currency without a row here does not appear even when asked for. The
    /// icon name also forms the entry's name, its harvest template and its sound.
    /// </summary>
    static readonly Dictionary<RewardType, (string Icon, float Width)> Currencies = new()
    {
        [RewardType.Stone] = ("stone", 206),
        [RewardType.Gold] = ("gold", 266),
        [RewardType.Crystals] = ("crystals", 228),
        [RewardType.PEP] = ("spirit", 206),
        [RewardType.Crowns] = ("crowns", 186),
    };

    /// <summary>
    /// Position counts, as DisplayReward receives the sprites in this order. Dropping one of the
    /// repeated card backs would move crowns from index 4 to 3, and shift everything behind it.
    /// </summary>
    static readonly string[] Rewards =
    [
        "parts/card-back", "parts/card-back", "parts/card-back", "parts/card-back", "icons/crowns", "icons/gold", "icons/cards",
        "icons/spirit", "icons/stone",
    ];

    /// <summary>The player's currencies side by side, aligned to the right: the given ones, or all but stone.</summary>
    public static SceneObject Purse(Ui ui, params RewardType[] shown)
    {
        // Entries are made for the whole table and the unwanted ones are only switched off, so the
        // display below also holds the currencies that are not shown.
        SceneObject[] entries = [.. Currencies.Select(currency => Entry(ui, currency.Key, currency.Value.Icon, currency.Value.Width))];
        // With no arguments the array is empty, not null, and the default set takes its place.
        if (shown.Length == 0) shown = [RewardType.Gold, RewardType.Crystals, RewardType.PEP, RewardType.Crowns];
        foreach (var entry in entries) entry.SetActive(shown.Contains(entry.Part<CurrencyResource>().RewardType));
        // Wide enough for the whole table: the widths add up to 1092, and four gaps of 30 make
        // 1212.
        var purse = ui.Row(30, entries).Named("purse").Sized(1260, 56);
        purse.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Right;
        var display = purse.Add(new CurrencyResourcesDisplay
        {
            currencyResources = [.. entries.Select(entry => entry.Part<CurrencyResource>())],
            fullColor = "#FFB454",
            defaultColor = Ui.Cream,
        });
        return purse.With(new TopLevelCurrencyWidget { currencyResources = display });
    }

    /// <summary>At the top, between what stands to the left and right of it, and smaller where that leaves too little room.</summary>
    public static SceneObject Purse(Ui ui, float top, float left, float right)
    {
        // With the pivot at the right, the fitter changes the width from the left side and the
        // right edge stays put. For right = 200 the box starts at 510, is 1210 wide and ends at
        // 1720, which is 200 from the edge of a 1920 layout.
        var purse = Purse(ui);
        purse.RectTransform.Pivot = new(1, 0.5f);
        return purse.At(Hang.TR, 510, top, 1920 - right - 510, 56).With(
            new ContentFitter { FitsWidth = true, FitsHeight = false }, new Shrinking { Taken = left + right, Sharers = 1 });
    }

    [Template]
    public static SceneObject DailyLimitQueryWidget(Ui ui)
    {
        // Room is what the window's side padding leaves: 480 - 2 * 40 = 400.
        const float Width = 480, Room = 400;
        var name = ui.Word("", 36).Sized(300, 48);
        var tip = ui.Sentence("", 24);
        var limit = ui.Amount("", 26);
        var left = ui.Amount("", 26);
        // Gives the wrapping text a fixed line width, so that a longer tip adds height and not
        // width.
        tip.Add(new LayoutElement { PreferredWidth = Room });
        var production = ui.Amount("", 26, TextAlignment.Right);
        var storage = ui.Amount("", 26, TextAlignment.Right);
        var bar = ui.Bar("blue").Sized(Room, 40).Add(limit.Filling());
        var timer = ui.Row(10, ui.Icon("time", 44), left).Sized(Room, 48);
        var held = Line("$TEXT_LIMIT_STORAGE", storage);
        var brought = Line("$TEXT_LIMIT_PRODUCTION", production);
        var store = ui.Button("amber", "$BTN_STORE", "store", iconSize: 52).Sized(300, 84);
        // The 64 wide button is centred almost on the window's top right corner: 446 + 32 = 478
        // across, and -32 + 32 = 0 down.
        var exit = ui.Square("close", "red", 64).At(Width - 34, -32).With(new LayoutElement { IgnoresLayout = true });

        // LargeWindow gives its page the same name and plays the same two motions. As clips look
        // pieces up by name, renaming one of them could leave the motion without its target.
        var window = ui.Panel(Width, 300).Named("window");
        // Has to run before the content is added: at this point the children are only the panel's
        // own parts, which must not take up rows. Run later, it would take the texts and buttons
        // out of the layout as well.
        foreach (var part in window.Transform.Children) part.SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        window.Add(name, tip, bar, timer, held, brought, store, exit).With(
            new VerticalLayoutGroup { Padding = new(40, 26, 40, 30), Spacing = 14, Alignment = TextAlignment.Upper }, new ContentFitter());
        // The fitter changes the height with the text and with the panels that are shown; a pivot
        // at the top makes the window grow downwards.
        window.RectTransform.Pivot = new(0.5f, 1);
        return ui.Group(window).With(new CanvasGroup(), Motions.Transitions(Motions.WindowIn, Motions.WindowOut), new DailyLimitQueryWidget
        {
            depth = Depths.Opened,
            ignoreSafeArea = true,
            transitionType = FluidLayoutTransitionType.Animation,
            window = window.RectTransform,
            exitButton = exit.Button,
            goToStoreButton = store.Button,
            currencyTypeText = name.Text,
            limitText = limit.Text,
            timerText = left.Text,
            tooltipText = tip.Text,
            productionText = production.Text,
            storageCapacityText = storage.Text,
            limitPanels = [bar, held, brought],
            timerPanel = timer,
            fillBarImage = Ui.FillOf(bar),
            defaultColor = Ui.Cream,
            fullColor = "#FFB454",
        });

        // Label and amount both fill the same 400 by 34 box and are told apart by alignment, left
        // and right. The label does not wrap, so a long one runs towards the amount instead of
        // onto a second line.
        SceneObject Line(string text, SceneObject amount)
        {
            var words = ui.Sentence(text, 24, TextAlignment.Left);
            words.Text.Color = Ui.Quiet;
            words.Text.Wraps = false;
            return ui.Group(words.Filling(), amount.Filling()).At(0, 0, Room, 34);
        }
    }

    /// <summary>A button with its action above and the price below. With a discount, the old price is shown too.</summary>
    public static SceneObject CostButton(Ui ui, string color, int size = 30, string icon = "")
    {
        var title = ui.Word("", size);
        var price = ui.Word("", size + 2);
        var discount = ui.Word("", size + 2);
        var slash = ui.Cover("#E4572E").Sized(90, 6).Centered();
        slash.Image.CatchesTouches = false;
        discount.Text.Color = "#7BD65A";
        // The slash is a child of the old price, so it moves with that text when the row is laid
        // out, and disappears with it.
        price.Add(slash.Hidden());
        // In a button 132 high the prices take 50 to 126 and the action 4 to 78. The boxes overlap
        // by 28, but their middles, at 88 and 41, keep the two lines apart.
        var prices = ui.Row(18, price, discount.Hidden()).Filling(20, 50, 20, 6);
        // Without an icon the title stands alone, so no empty slot or spacing pushes it off
        // centre.
        var action = icon == "" ? title : ui.Row(12, ui.Icon(icon, 64), title);
        var button = new UpgradeButton
        {
            color = color,
            upgradeText = title.Text,
            goldCost = price.Text,
            discountSlash = slash,
            discountPriceRoot = discount,
            discountText = discount.Text,
        };
        return ui.Block(color, ui.Group(action.Filling(20, 4, 20, 54), prices), button).Sized(412, 132);
    }

    /// <summary>A large window that grows when it is shown, over the blurred screen behind it.</summary>
    public static SceneObject LargeWindow(Ui ui, SceneObject page, FluidLayout layout)
    {
        // Writes to the layout that was passed in, so a transition or background type set by the
        // caller is replaced. The music snapshot is set only for a layout that is a GameScreen.
        layout.transitionType = FluidLayoutTransitionType.Animation;
        layout.backgroundType = FluidLayoutBackgroundType.WorldBlur;
        if (layout is GameScreen screen) screen.musicSnapshot = AudioSnapshot.UICover;
        return ui.Group(page.Named("window")).With(new CanvasGroup(), Motions.Transitions(Motions.WindowIn, Motions.WindowOut), layout);
    }

    /// <summary>The player's hold, over the whole of its parent.</summary>
    public static SceneObject Hold() =>
        Ui.New("hold-picture").With(new AspectRatioFitter { Covers = true }, new HoldPicture { CatchesTouches = false });

    /// <summary>The button behind a large window's title that explains it.</summary>
    public static SceneObject Question(Ui ui, SceneObject page)
    {
        const float size = 64;
        // The page must already contain a piece named "title"; without one, the use of the result
        // below fails.
        var title = page.Find("title")!;
        var question = ui.Square("info", size: size).Named("info");
        title.RectTransform.Pivot = new(0, 0.5f);
        // The box shrinks to the title's text, so its right end follows the length of the words,
        // and the button anchored there follows too.
        title.At(Hang.TL, 160, 46, 700, 68).With(new ContentFitter { FitsWidth = true, FitsHeight = false });
        title.Add(question);
        // Anchored to the middle of the title's right end. The offset 24 + 64 / 2 = 56 goes to the
        // button's centre, which leaves a gap of 24 after the text.
        question.RectTransform.AnchorMin = question.RectTransform.AnchorMax = new(1, 0.5f);
        question.RectTransform.AnchoredPosition = new(24 + size / 2, 0);
        return question;
    }

    /// <summary>A line with a tip, 56 high and as wide as it needs.</summary>
    public static SceneObject Tip(Ui ui, out FluidText text)
    {
        var heading = ui.Word("$TEXT_TIP", 26);
        var words = ui.Sentence("", 26);
        heading.Text.Color = "#FFB454";
        heading.Text.OutlineWidth = 0;
        words.Text.Wraps = false;
        // Hands out the text of the words only, for the caller to fill; the heading stays as it is
        // and the tray widens to fit both.
        text = words.Text;
        var tray = ui.Tray(400, 56);
        tray.Transform.Children[0].SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        return tray.Named("tip").Add(heading, words).With(
            new HorizontalLayoutGroup { Padding = new(32, 0, 32, 0), Spacing = 18, Alignment = TextAlignment.Center },
            new ContentFitter { FitsWidth = true, FitsHeight = false });
    }

    /// <summary>A small panel with a reward, 204 x 160.</summary>
    public static SceneObject Reward(Ui ui)
    {
        var below = ui.Amount("", 36);
        var above = ui.Amount("", 36);
        var image = ui.Icon("gold", 84);
        var card = ui.Card(62, "hero-marda-quill");
        var chance = ui.Badge("", "blue");
        image.Image.KeepsShape = true;
        // Picture and card are both in the column, as are a count above and one below.
        // DisplayReward gets all four, so which of them are visible decides the panel's look.
        var column = ui.Column(4, above, image, card, below).Filling(8, 8, 8, 8);
        column.Part<VerticalLayoutGroup>().Alignment = TextAlignment.Center;
        // The badge is added beside the column, not in it, so it takes no row and can stand 16
        // above the panel's top edge.
        return ui.Panel(204, 160, children: [column, chance.At(140, -16)]).With(new DisplayReward
        {
            displayCard = card.Part<CardPicture>(),
            rewardImage = image.Image,
            countText = below.Text,
            countTextAbove = above.Text,
            percentChance = chance,
            percentChanceText = chance.Text,
            sprites = [.. Rewards.Select(Sprites.Find)],
        });
    }

    /// <summary>A reward on a small sign, 76 x 84: its picture, and the count below.</summary>
    public static SceneObject SmallReward(Ui ui)
    {
        // Picture and card share one spot, with the count below them, as here they are
        // alternatives and not rows of a column.
        var (image, card) = (ui.Icon("gold", 54).Centered(0, -14), ui.Card(36, "hero-marda-quill").Centered(0, -14));
        var count = ui.Amount("", 23).Sized(76, 28).Centered(0, 28);
        count.Text.Color = Ui.Ink;
        image.Image.KeepsShape = true;
        // The minimum keeps the sign at 76 by 84 when a layout group places it. Unlike in Reward,
        // the count above and the chance are left unset.
        return Ui.New("reward").Sized(76, 84).Add(image, card, count).With(
            new LayoutElement { Minimum = new(76, 84) },
            new DisplayReward
            {
                displayCard = card.Part<CardPicture>(),
                rewardImage = image.Image,
                countText = count.Text,
                sprites = [.. Rewards.Select(Sprites.Find)],
            });
    }

    /// <summary>Icons that burst out and then fly to where the reward is counted.</summary>
    public static SceneObject Coins(string icon) => new SceneObject("coins", new RectTransform()).With(
        new ParticleSystem
        {
            PlaysAtOnce = false, MaxCount = 12, Lifetime = 30, Speed = (240, 620), Spread = 70, Gravity = 1300, Size = (42, 58),
            Spin = (-90, 90), Sprite = Sprites.Find("icons/" + icon), InWorldSpace = true,
        },
        new ParticleImage(),
        new WorldCurrencyVFX());

    static SceneObject Entry(Ui ui, RewardType currency, string icon, float width)
    {
        var amount = ui.Amount("", 30).Named("amount");
        // the icon is larger than the tray, so the outline is, too
        var outline = ui.Group().Filling(-22, -8, -8, -8);
        var entry = ui.Tray(width, 56, ui.Icon(icon, 68).At(-14, -6), outline).Named("currency-" + icon);
        // Runs before the amount is added, so backing, icon and outline keep their places and only
        // the amount is laid out. The icon ends at -14 + 68 = 54, and the left padding of 58 keeps
        // the number clear of it.
        foreach (var piece in entry.Transform.Children) piece.SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        entry.Add(amount).With(
            new LayoutElement { Minimum = new(width, 56) },
            new HorizontalLayoutGroup
            {
                Padding = new(58, 0, currency == RewardType.Crowns ? 66 : 20, 0),
                Alignment = TextAlignment.Right,
            });
        var button = entry.Add(new FluidButton());
        // Joins the sound's name from the icon's: "gold" gives "HarvestGold". The icon name must
        // have at least one character.
        var sound = "Harvest" + char.ToUpperInvariant(icon[0]) + icon[1..];
        entry.Add(new CurrencyResource
        {
            text = amount.Text,
            button = button,
            rewardType = currency,
            width = width,
            highlightTarget = outline.RectTransform,
            harvestVfx = Templates.Make("harvest-" + icon, () => Coins(icon).With(new AudioTrigger(new ClipData(sound)))),
        });
        // Only crowns go on to get a plus button, which is why their right padding above is 66 and
        // not 20.
        if (currency != RewardType.Crowns) return entry;

        // Starts 52 from the tray's right edge, so the padding of 66 leaves 14 between number and
        // button.
        var plus = ui.Button("amber", icon: "plus", iconSize: 30).At(Hang.TR, 1920 - 52, 4, 46, 48);
        // Passes the press on to the entry's own button, so both trigger the same handlers.
        plus.Button.Clicked.Add(button.Clicked.Send);
        return entry.Add(plus.With(new LayoutElement { IgnoresLayout = true }));
    }
}
