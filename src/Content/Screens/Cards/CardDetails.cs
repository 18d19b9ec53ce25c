/*
 * Builds the window with the details of one card and hands references to its parts to the
 * components that fill and animate it. CardDetailsScreen is the entry: it calls one builder for
 * each region, lays the results out on a shared board and wires them into the screen component.
 * The regions overlap on purpose: the ability group repeats the places of the card's own values
 * and lies over them, and the abilities share a column with the surroundings. Which of these shows
 * is decided later through the wired references; here the alternatives just start hidden. Order of
 * children matters throughout, because later ones are drawn over earlier ones.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The details of one card: the card, its values, and beside them a hero's abilities or a room's guards and upgrades.</summary>
static class CardDetails
{
    /// <summary>
    /// The card is 440 wide and so 616 high. RowHeight is what a row of values prefers, not what it
    /// is sure to get, and AbilityHeight also sets the distance between the ability blocks.
    /// </summary>
    const float CardWidth = 440, RowHeight = 96, AbilityHeight = 294;

    /// <summary>
    /// Where the columns meet, as shares of the window's width. All else is placed relative to them, which fits narrow and wide windows.
    /// </summary>
    const float First = 0.3875f, Second = 0.7f;

    static readonly Color Green = "#7BD65A";

    [Template]
    public static SceneObject CardDetailsScreen(Ui ui)
    {
        var (back, sign) = (ui.Back(), ui.Icon("cards").At(Hang.TL, 68, 40, 76, 76));
        var close = ui.Close();
        var purse = Pieces.Purse(ui).At(Hang.TR, 460, 50, 1260, 56);
        // Made before the main info, which keeps a reference to play them, but added to the board
        // last, so that they fly over the values and the popup instead of behind them.
        var sparks = Sparks();
        var card = MainInfo(ui, sparks);
        var values = Values(ui);
        var ability = Ability(ui);
        var popup = MoreValues(ui);
        var abilities = Abilities(ui);
        // Occupies the same column as the abilities, so one of the two has to be hidden whenever
        // the other shows.
        var about = Surroundings(ui).Hidden();
        var page = ui.Page(
            back,
            "",
            close,
            sign,
            purse,
            ui.Well(140),
            Ui.New("board")
                .Add(Column(0, First, 60, -160, card), Column(Second, 1, -82, -88, abilities, about), values, ability, popup, sparks)
                .AcrossTheMiddle());
        // Parts are looked up by name or type, so renaming one in its builder makes the lookup
        // here return null. The name "pointer" exists in both the ability group and the popup;
        // searching below the ability group picks the right one.
        return Pieces.LargeWindow(ui, page, new CardDetailsScreen
        {
            title = page.Find("title")!.Text,
            backButton = back.Button,
            sign = sign,
            exitButton = close.Button,
            currencyTray = purse.Part<TopLevelCurrencyWidget>(),
            mainInfo = card.Part<CardMainInfo>(),
            primary = values.Part<CardDetailGroup>(),
            ability = ability.Part<CardDetailGroup>(),
            abilityCloseButton = ability.Find("close-ability")!.Button,
            cardPointer = ability.Find("pointer")!.RectTransform,
            secondaryStatsPopup = popup.Part<SecondaryStatsPopup>(),
            cardsContainer = abilities,
            secondaryCards = [.. abilities.GetAllBelow<DetailedViewCard>(inactiveToo: true)],
            surroundings = about.Part<CardSurroundings>(),
            experienceVfx = Templates.Make("experience", Stars),
            xpBar = values.Part<XpBarWithIncreaseAmount>(),
        });
    }

    /// <summary>
    /// Anchors a column to shares of its parent's width and then shifts its edges by fixed
    /// distances. In a parent 1920 wide, the middle column from 0.3875 to 0.7 with -138 and -142
    /// runs from 744 - 138 = 606 to 1344 - 142 = 1202, which gives the 596 that a row of values is
    /// built for.
    /// </summary>
    static SceneObject Column(float from, float to, float left, float right, params ReadOnlySpan<SceneObject> children)
    {
        var column = Ui.New("column").Filling().Add(children);
        var rect = column.RectTransform;
        rect.AnchorMin = new(from, 0);
        rect.AnchorMax = new(to, 1);
        rect.OffsetMin = new(left, 0);
        rect.OffsetMax = new(right, 0);
        return column;
    }

    static SceneObject MainInfo(Ui ui, SceneObject sparks)
    {
        var face = Cards.Face(ui, CardWidth).Named("face");
        // the hero stands before his card and is larger than it
        var figure = ui.Model(towards: 165).Named("figure").Sized(286, 328).Centered(4, -18).Hidden();
        var card = face.Find("card")!;
        card.Add(figure);
        // Puts the figure in front of the window and the three siblings that follow it, while
        // later siblings still cover the figure. Adding or reordering children of the card shifts
        // this balance.
        figure.Transform.SiblingIndex = card.Find("window")!.Transform.SiblingIndex + 4;
        card.Find("lock")!.At(64, 184);
        var back = Stage(ui);
        face.Find("window")!.Add(back);
        // Index 1 leaves the window's first child behind the stage and puts the stage behind the
        // rest, including the covers that Cards.Face appended.
        back.Transform.SiblingIndex = 1;
        var turn = ui.Square("replay", size: 60).Named("turn-card").At(CardWidth - 46, -16);
        // The turn button is a child of the holder and not of the face, so it keeps its shape
        // while the animation squeezes the face. The names "holder" and "face" form the path that
        // the clips below use.
        var holder = Ui.New("holder")
            .Sized(CardWidth, CardWidth * 1.4f).Add(face.Centered(), turn).Centered(0, -40)
            .With(new Shrinking { Taken = 24, Sharers = 1 });
        // The alpha of this color, 55 in hexadecimal, is 85 / 255 or about 0.33. The LevelUp clip
        // starts and ends at the same value, so the halo does not jump; change both together. The
        // mask of its parent cuts off what reaches beyond the light's area.
        var halo = ui.Picture("parts/halo").Named("halo").Sized(700, 800).Centered(-150, -34);
        halo.Image.Color = "#FFB45455";
        var light = Ui.New("light").Filling(0, 142, -300, 50).With(new Mask()).Add(halo);
        var copies = Cards.Copies(ui, 312, 46, 27).Centered(0, 340).With(new FTUEHighlightTarget { id = "copies" });
        var rarity = ui.Word("", 34).Sized(400, 46).Centered(0, 408);
        rarity.Text.OutlineWidth = 0;
        var badge = ui.Icon("league-rope", 60);
        var league = ui.Word("", 30);
        // This row and the sentence below it sit at 338, practically where the bar of copies is at
        // 340. Both start hidden, and whoever shows one has to hide the bar to avoid an overlap.
        var locked = ui.Row(12, badge, league).Named("unlocks-in").Sized(400, 60).Centered(0, 338);
        var source = ui.Sentence("$TEXT_CARD_IN_VAULTS", 28).Sized(400, 60).Centered(0, 338);
        source.Text.Color = Ui.Quiet;
        // Turn narrows the face to zero width at 0.12 and widens it again by 0.24, with the height
        // held at 1. TurnOver is called at the very moment the face has no width, so the change of
        // sides is not seen. LevelUp dips, swells to 1.12 and settles while the halo flares. Both
        // return to Still at their end.
        var motion = new Animator(
            new AnimatorState("Still"),
            new(
                "Turn",
                new Clip()
                    .Scale("holder/face", Curve.Through((0, 1), (0.12f, 0), (0.24f, 1)), Curve.Constant(1))
                    .At(0.12f, nameof(CardMainInfo.TurnOver)))
            { Ways = [new("Still") { AtEnd = true }] },
            new(
                "LevelUp",
                new Clip()
                    .Scale("holder/face", Curve.Through((0, 1), (0.1f, 0.94f), (0.24f, 1.12f), (0.5f, 1)))
                    .Scale("light/halo", Curve.Through((0, 1), (0.25f, 1.5f), (1.1f, 1)))
                    .Set<FluidImage>(
                        "light/halo",
                        static (image, alpha) => image.Color = image.Color.WithAlpha(alpha),
                        Curve.Through((0, 0.33f), (0.2f, 1), (1.1f, 0.33f))))
            { Ways = [new("Still") { AtEnd = true }] })
        {
            // The triggers are matched by these names and can start their clip from whichever
            // state is current.
            InRealTime = true,
            Anytime = [new("Turn") { On = "Turn" }, new("LevelUp") { On = "LevelUp" }],
        };
        return ui.Group(light, holder, copies, rarity, locked.Hidden(), source.Hidden()).Named("main-info").With(motion, new CardMainInfo
        {
            face = face.Part<DisplayCard>(),
            copies = copies.Part<CopiesBar>(),
            rarityText = rarity.Text,
            leagueNameText = league.Text,
            leagueIcon = badge.Image,
            unlockLeagueLevelMessage = locked,
            sourceMessage = source,
            back = back,
            figure = figure.Part<Fluid3DObject>(),
            turnButton = turn.Button,
            animator = motion,
            sparks = sparks.Part<ParticleSystem>(),
        });
    }

    /// <summary>What stands behind a hero's figure: evening air, a light, and a round board under his feet.</summary>
    static SceneObject Stage(Ui ui)
    {
        var air = Ui.New("air").Filling().With(new RoundedBox
        {
            Radius = 0,
            UpperColor = "#5F8AA0",
            LowerColor = "#26355E",
            CatchesTouches = false,
        });
        var light = ui.Picture("parts/halo").Sized(300, 300).Centered(0, -10);
        light.Image.Color = "#FFD98AB0";
        // The discs are stacked from back to front. The first reaches 106 + 27 = 133 down and the
        // second 103 + 23 = 126, while their tops are just 1 apart, so the golden rim shows mainly
        // at the bottom and gives the board its thickness. The last is a translucent shadow. The
        // whole stage stays hidden until it is needed.
        return ui.Group(air, light, Disc(196, 54, 106, "#B98A3E"), Disc(184, 46, 103, "#4E5F92"), Disc(120, 26, 103, "#17203A70")).Hidden();

        SceneObject Disc(float width, float height, float down, Color color)
        {
            var disc = ui.Picture("parts/disc").Sized(width, height).Centered(0, down);
            disc.Image.Color = color;
            return disc;
        }
    }

    /// <summary>
    /// A burst that waits to be played. The color keeps its full alpha for the first 70 percent of
    /// a star's life and then fades to nothing, so a star that lives 1 second fades during its last
    /// 0.3.
    /// </summary>
    static SceneObject Sparks() => Ui.New("sparks").With(
        new ParticleSystem
        {
            PlaysAtOnce = false, MaxCount = 44, Lifetime = (0.5f, 1.2f), Speed = (260, 900), Spread = 180, Gravity = 700, Size = (26, 64),
            Spin = (-180, 180), Sprite = Sprites.Find("effects/star"),
            ColorOverLife = new((0, "#FFF0B0"), (0.7f, "#FFC84A"), (1, "#FFC84A00")),
        },
        new ParticleImage());

    /// <summary>The card's own values, and the button that upgrades it.</summary>
    static SceneObject Values(Ui ui)
    {
        var about = ui.Sentence("", 26, TextAlignment.UpperLeft);
        var more = ui.Square("info", size: 64).Named("more-text").At(Hang.TR, 1854, 164);
        // The height is set first because At passes no size here. The right edge is pulled in by
        // 90 after AlongTop, which leaves room for the info button beside the text.
        about.RectTransform.SizeDelta = new(0, 92);
        about.At(0, 168).AlongTop(0);
        about.RectTransform.OffsetMax = about.RectTransform.OffsetMax with { X = -90 };
        // The list runs from 270 to 818 in a frame 1080 high, which is 548. Five rows of 96 with
        // four gaps of 14 need 536 and fit; six need 646, so they must shrink towards their
        // minimum, to about 80.
        var stats = Stats(ui, 6).Filling(0, 270, 0, 1080 - 818);
        var level = Levels(ui).At(0, 888);
        var button = Upgrade(ui).Named("upgrade-card");
        // Lies within the rectangle of the upgrade button, 20 in from its top and bottom, as the
        // text that can stand in the button's place.
        var missing = ui.Sentence("", 28).At(Hang.BR, 1432, 892, 412, 92);
        missing.Text.Color = Ui.Quiet;
        var experience = Experience(ui);
        // The experience comes first because its strip forms the ground on which the level signs,
        // the text and the button lie.
        return ui.Group(
                Column(First, 1, 132, -512, experience),
                Column(First, Second, -138, -142, about, more, stats, level),
                missing,
                button)
            .Named("values")
            .With(new CardDetailGroup
            {
                descriptionText = about.Text,
                descriptionButton = more.Button,
                stats = stats.Part<StatList>(),
                upgradeButton = button.Part<UpgradeButton>(),
                missingCopies = missing.Text,
                nextLevel = level.Part<NextLevel>(),
            });
    }

    /// <summary>The values of the chosen ability. They cover the hero's own values.</summary>
    static SceneObject Ability(Ui ui)
    {
        var name = ui.Title("", 40);
        var about = ui.Sentence("", 26, TextAlignment.UpperLeft);
        var close = ui.Square("close", size: 64).Named("close-ability").At(Hang.TR, 1920 - 74, 9);
        var more = ui.Square("info", size: 56).Named("more-ability").At(Hang.TR, 1920 - 76, 98);
        // As with the card's own description, the right edge is moved after AlongTop; here it
        // replaces the margin of 32 with 96 to clear the info button.
        about.RectTransform.SizeDelta = new(0, 80);
        about.At(0, 102).AlongTop(32);
        about.RectTransform.OffsetMax = about.RectTransform.OffsetMax with { X = -96 };
        var stats = Stats(ui, 8).Filling(22, 196, 22, 20);
        var panel = ui.Panel(100, 100, children:
            [
                ui.Picture("parts/band").At(5, 5, 100, 84).AlongTop(5),
                name.At(0, 8, 100, 78).AlongTop(80),
                about,
                more,
                stats,
                close,
            ])
            .Filling(-14, 156, -14, 1080 - 824);
        // a rotated square of which only one corner shows beside the panel
        var pointer = Ui.New("pointer")
            .At(Hang.TR, 1920 - 14, 300, 46, 46)
            .With(new RoundedBox { Radius = 4, Color = "#C4924A" })
            .Add(Ui.New("inside").Filling(3, 3, 3, 3).With(new RoundedBox { Radius = 2, Color = "#263460" }));
        // The pointer goes into the column before the panel, so the panel hides the rest of the
        // square. The screen receives it as cardPointer.
        pointer.Transform.LocalEulerAngles = new(0, 0, 45);
        var level = Levels(ui).At(0, 888);
        var button = Upgrade(ui).Named("upgrade-ability");
        var limit = ui.Sentence("$BTN_UPDATE_PEP_TOOLTIP", 24, TextAlignment.Left).At(264, 884, 252, 108);
        limit.Text.Color = Ui.Quiet;
        // Matches the strip under the experience: in a parent 1920 wide both run from 592 to 1850,
        // and both from 854 to 1022 in height. It therefore hides the experience bar while an
        // ability is shown; move the two together.
        var strip = ui.Inset(0, 0).Filling(0, 854, 0, 1080 - 1022);
        return ui.Group(Column(First, 1, -152, -70, strip), Column(First, Second, -138, -142, pointer, panel, level, limit), button)
            .Named("ability").Hidden()
            .With(new CardDetailGroup
            {
                nameText = name.Text,
                descriptionText = about.Text,
                descriptionButton = more.Button,
                stats = stats.Part<StatList>(),
                upgradeButton = button.Part<UpgradeButton>(),
                nextLevel = level.Part<NextLevel>(),
                limitText = limit.Text,
            });
    }

    /// <summary>
    /// Used for the card and for an ability, so both buttons share one place and look. It relies on
    /// Pieces.CostButton having attached an UpgradeButton, whose two texts it resizes.
    /// </summary>
    static SceneObject Upgrade(Ui ui)
    {
        var button = Pieces.CostButton(ui, "amber").At(Hang.BR, 1432, 872, 412, 132);
        var deed = button.Part<UpgradeButton>().upgradeText;
        var price = button.Part<UpgradeButton>().goldCost;
        deed.FontSize = 42;
        price.FontSize = 44;
        return button;
    }

    /// <summary>
    /// Makes a fixed stock of rows, and StatList receives them in the order in which they are laid
    /// out. The number given is therefore the upper limit of values that can be shown at once.
    /// </summary>
    public static SceneObject Stats(Ui ui, int most)
    {
        // Collected into an array because the rows are gone through twice, once to add them and
        // once to find their containers. A lazy query would build a second set of rows that is not
        // on screen.
        SceneObject[] rows = [.. Enumerable.Range(0, most).Select(_ => Stat(ui))];
        return Ui.New("stats").Add(rows).With(
            new VerticalLayoutGroup { Spacing = 14, StretchesAcross = true, Alignment = TextAlignment.Upper },
            new StatList { rows = [.. rows.Select(row => row.Part<StatsContainer>())] });
    }

    static SceneObject Stat(Ui ui)
    {
        var icon = ui.Icon("health", 56);
        // The name takes the spare width but keeps at least 124. In a row of 596, padding, gaps,
        // icon and gain use 230, so 366 remain for name and value together, and at most 242 for
        // the value.
        var name = ui.Sentence("", 29, TextAlignment.Left).With(new LayoutElement { MinimumWidth = 124, Flexible = new(1, 0) });
        var info = ui.Icon("info", 34).At(32, 28);
        var value = ui.Amount("", 36, TextAlignment.Right).Named("value");
        var gain = ui.Amount("", 30, TextAlignment.Right);
        name.Text.Color = Ui.Quiet;
        gain.Text.Color = Green;
        icon.Add(info).With(new LayoutElement { Minimum = new(56) });
        gain.Add(new LayoutElement { MinimumWidth = 96 });
        // Left without a width here; StatsContainer gets it as detailsRoom and can reserve space
        // for the value through it.
        var room = value.Add(new LayoutElement());
        var row = ui.Inset(596, RowHeight).Named("stat").Touchable();
        // At this point the row holds nothing but what Inset made, so the first child is its
        // backdrop. Without this mark the layout would give it a slot beside the icon and the
        // texts.
        row.Transform.Children[0].SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        // UpdateStatDetails is called at 0.14, when the value is at its largest, so the old value
        // swells and the new one shrinks back into place.
        var motion = new Animator(
            new AnimatorState("Still"),
            new(
                "DoUpgrade",
                new Clip()
                    .Scale("value", Curve.Through((0, 1), (0.14f, 1.4f), (0.4f, 1)))
                    .At(0.14f, nameof(StatsContainer.UpdateStatDetails)))
            { Ways = [new("Still") { AtEnd = true }] })
        {
            InRealTime = true,
            Anytime = [new("DoUpgrade") { On = "DoUpgrade" }],
        };
        var button = new FluidButton();
        return row.Add(icon, name, value, gain).With(
            new LayoutElement { Minimum = new(0, 52), Preferred = new(0, RowHeight) },
            new HorizontalLayoutGroup { Padding = new(18, 0, 24, 0), Spacing = 12, Alignment = TextAlignment.Left },
            button,
            motion,
            new StatsContainer
            {
                title = name.Text,
                details = value.Text,
                detailsRoom = room,
                upgradeDelta = gain.Text,
                icon = icon.Image,
                info = info,
                button = button,
                animator = motion,
            });
    }

    static SceneObject MoreValues(Ui ui)
    {
        var stats = Stats(ui, 4);
        var close = ui.Square("close", size: 52).Named("close-more").At(Hang.TR, 1920 - 34, -22);
        var popup = ui.Panel(560, 200).Named("more-values");
        var pointer = ui.Panel(50, 50).Named("pointer");
        pointer.Transform.LocalEulerAngles = new(0, 0, 45);
        popup.Add(pointer);
        // Moved behind the panel's own back, so that just the part sticking out is visible.
        pointer.Transform.SetAsFirstSibling();
        // Has to run before the rows are added: it takes the panel's back and the pointer out of
        // the layout, and would do the same to the rows. The close button comes later and gets its
        // own mark.
        foreach (var back in popup.Transform.Children) back.SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        // Lower rows than elsewhere. The popup's height follows its content: with four rows it is
        // 4 * 76 + 3 * 14 + 2 * 18 = 382, with three 292.
        foreach (var row in stats.Transform.Children) row.SceneObject.Get<LayoutElement>()!.Preferred = new(0, 76);
        return popup.Add(stats, close.With(new LayoutElement { IgnoresLayout = true })).Centered().Hidden()
            .With(new VerticalLayoutGroup { Padding = 18, StretchesAcross = true }, new ContentFitter(), new SecondaryStatsPopup
            {
                stats = stats.Part<StatList>(),
                closeButton = close.Button,
                pointer = pointer.RectTransform,
            });
    }

    static SceneObject Levels(Ui ui)
    {
        // The next level is larger than the present one, and the offsets bring the centers to one
        // line: 8 + 41.5, 26 + 24 and 0 + 50.5 are all about 50.
        var now = Sign(83).At(6, 8);
        var next = Sign(101).At(126, 0);
        return Ui.New("next-level").Sized(232, 100).Add(now, ui.Icon("arrow", 48).At(86, 26), next).With(new NextLevel
        {
            nowSign = now.Image,
            nextSign = next.Image,
            now = now.Part<FluidText>(),
            next = next.Part<FluidText>(),
        });

        // The number grows with its sign: about 32 for a sign of 83 and 39 for one of 101.
        SceneObject Sign(float size) => ui.Icon("physical", size).Add(ui.Word("", size * 0.39f).Filling());
    }

    static SceneObject Experience(Ui ui)
    {
        var label = ui.Sentence("$TEXT_EXPERIENCE", 25, TextAlignment.Left).At(0, 888, 0, 38).AlongTop(0);
        var gain = ui.Amount("", 28, TextAlignment.Right).At(Hang.TR, 1920 - 100, 888, 100, 38);
        var numbers = ui.Word("", 22);
        label.Text.Color = Ui.Quiet;
        label.Text.Wraps = false;
        gain.Text.Color = Green;
        label.RectTransform.OffsetMax = label.RectTransform.OffsetMax with { X = -72 };
        var bar = ui.Bar("green").At(0, 937, 0, 34).AlongTop(0);
        var level = ui.Badge("", "blue").At(0, 934);
        var now = ui.Fill("blue").Named("now");
        // The bar starts 58 in, so that its beginning lies under or beside the level badge at the
        // left edge.
        bar.RectTransform.OffsetMin = bar.RectTransform.OffsetMin with { X = 58 };
        // The blue fill is drawn over the bar's own green one, so green shows where it reaches
        // further than blue. The numbers come last to stay readable on both.
        bar.Add(now, numbers.Filling());
        // The negative insets undo the narrower column: 876 - 284 = 592 on the left and 1408 + 442
        // = 1850 on the right, in a parent 1920 wide.
        var strip = ui.Inset(0, 0).Filling(-284, 854, -442, 1080 - 1022);
        return ui.Group(strip, label, bar, level, gain).Named("experience").With(new XpBarWithIncreaseAmount
        {
            playerLevelText = level.Part<FluidText>(),
            xpIncreaseText = gain.Text,
            xpCurrentText = numbers.Text,
            expBarGreenFill = Ui.FillOf(bar),
            expBarBlueFill = now.Image,
        });
    }

    /// <summary>
    /// The screen collects these blocks by their component, so a further one would be picked up
    /// without wiring. Space is the limit: a third would run from 846 to 1140, past a frame 1080
    /// high.
    /// </summary>
    static SceneObject Abilities(Ui ui) =>
        ui.Group(
                Heading(ui, "$TEXT_CARD_ABILITIES"),
                Choice(ui, 1),
                Choice(ui, 2))
            .Named("abilities");

    static SceneObject Heading(Ui ui, string text)
    {
        var heading = ui.Word(text, 32, TextAlignment.Left).At(0, 164, 500, 46);
        heading.Text.OutlineWidth = 0;
        return heading;
    }

    static SceneObject Choice(Ui ui, int number)
    {
        var face = Cards.Face(ui, 162).At(26, 14);
        // On a card this small the bar of copies would be about 27 * 0.81 = 22 high; the factor
        // brings it to about 28.
        face.Part<DisplayCard>().copies.Transform.LocalScale = new(1.3f);
        var name = ui.Word("", 36, TextAlignment.Left);
        var about = ui.Sentence("", 25, TextAlignment.UpperLeft);
        // The card covers 26 to 188, so words starting at 214 leave the same gap of 26 on its
        // right as on its left.
        var words = ui.Group(name.At(0, 30, 0, 52).AlongTop(0), about.At(0, 86, 0, 190).AlongTop(0)).Filling(214, 0, 16, 0);
        // Numbers count from 1: the first block starts at 222 and the second at 222 + 294 + 18 =
        // 534.
        var block = ui.Block("night", ui.Group(face, words)).Named($"ability-{number}")
            .At(0, 222 + (number - 1) * (AbilityHeight + 18), 0, AbilityHeight).AlongTop(0);
        return block.With(new DetailedViewCard
        {
            displayCard = face.Part<DisplayCard>(),
            button = block.Button,
            look = block.Part<ButtonLook>(),
            cardName = name.Text,
            description = about.Text,
        });
    }

    static SceneObject Surroundings(Ui ui)
    {
        var room = ui.Model(towards: 0).Centered(0, 6);
        var text = ui.Sentence("", 28, TextAlignment.UpperLeft);
        // The view lies 6 inside the frame and carries the mask, so the model is cut off before it
        // can cover the border.
        var frame = ui.Inset(570, 340, Ui.New("view").Filling(6, 6, 6, 6).Add(room).With(new Mask()))
            .With(new LayoutElement { Minimum = new(0, 340) });
        // The layout group lets the box take its height from the text, however long the
        // description is. The backdrop is excluded below so that it does not count as a line.
        var words = ui.Inset(570, 100).Add(text).With(new VerticalLayoutGroup { Padding = new(28, 22, 28, 22), StretchesAcross = true });
        words.Transform.Children[0].SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        // Starts at 222 like the first ability block, so both contents of this column begin at the
        // same height under their heading.
        var column = ui.Column(20, frame, words).Filling(0, 222, 0, 100);
        column.Part<VerticalLayoutGroup>().StretchesAcross = true;
        return ui.Group(Heading(ui, "$TEXT_CARD_ABOUT"), column).Named("about").With(new CardSurroundings
        {
            description = text.Text,
            room = room.Part<Fluid3DObject>(),
            roomFrame = frame,
        });
    }

    /// <summary>
    /// Passed to Templates.Make as a method, which builds from it under the name "experience". The
    /// color is the same at both ends of life, so the stars do not fade by themselves, and in world
    /// space those already flying do not follow a moving emitter.
    /// </summary>
    static SceneObject Stars() => Ui.New("experience").With(
        new ParticleSystem
        {
            PlaysAtOnce = false, MaxCount = 14, Lifetime = 30, Speed = (240, 620), Spread = 80, Gravity = 1300, Size = (34, 54),
            Spin = (-120, 120), Sprite = Sprites.Find("effects/star"), ColorOverLife = new((0, "#8FD3FF"), (1, "#8FD3FF")),
            InWorldSpace = true,
        },
        new ParticleImage(),
        new WorldCurrencyVFX());
}
