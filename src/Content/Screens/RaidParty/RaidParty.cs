/*
 * Builds the screen on which a raid party is put together, as a tree of scene objects that still
 * lacks its heroes, spells and numbers. BattleScreenGlobal joins the pieces from the smaller
 * builders into a page and ends by handing those that will change to a component of the same name.
 * Two views share the middle of the page: the line-up of three heroes and three spells, and the
 * candidates next to the details of the card being viewed. Hero and spell cards go through Still
 * and Pressable, so that a press lands on the whole piece.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The heroes and spells of the raid party, and the cards that could replace them.</summary>
static class RaidParty
{
    /// <summary>
    /// Three heroes at steps of 440 and the spell book of 448 add up to 3 * 440 + 448 = 1768, the
    /// width of the line-up, so a new Width has to be carried into the step and the book's place.
    /// Picture is the height of the window that shows a hero's portrait.
    /// </summary>
    const float Width = 424, Height = 690, Picture = 378;

    [Template]
    public static SceneObject BattleScreenGlobal(Ui ui)
    {
        var back = ui.Back();
        var close = ui.Close();
        var cost = ui.Tray(
                150, 56,
                ui.Picture("parts/cost").Sized(52, 52).At(8, 2),
                ui.Amount("", 32).At(62, 6, 80, 44))
            .Named("average").At(Hang.TR, 1604, 53);
        var clock = ui.Tray(
                170, 56,
                ui.Icon("time", 46).At(10, 4),
                ui.Amount("", 30).At(62, 6, 100, 44))
            .Named("clock").At(Hang.TR, 1414, 53);
        var done = ui.Button("amber", "$BTN_DONE_EDITING_RAID_PARTY", "check", 50, 76).Named("done").At(Hang.BR, 1432, 872, 412, 132);

        var face = ui.Face("avatars/fox", 92).At(0, 8);
        var name = ui.Word("", 34, TextAlignment.Left).At(112, 8, 340, 46);
        var time = ui.Amount("", 29, TextAlignment.Left).At(54, 4, 220, 40);
        time.Text.Color = Ui.Quiet;
        var journey = Ui.New("journey").Add(ui.Icon("kite", 46).At(0, 0), time).At(110, 54, 280, 48);
        var target = ui.Group(face, name, journey).Named("target").At(6, 12, 460, 110);
        var healAll = Pieces.CostButton(ui, "blue").Named("heal-all").At(704, 12, 304, 116);
        var arriveNow = Pieces.CostButton(ui, "night").Named("arrive-now").At(1028, 12, 304, 116);
        // This button and send take the same rectangle in the bar, and 76 + 1356 = 1432 puts both
        // where done stands too, so the three cover one another if they are shown together.
        var toGateKeeper = Pieces.CostButton(ui, "amber", 38, "raid").Named("raid-gatekeeper").At(1356, 0, 412, 132);
        var send = ui.Button("amber", "$TEXT_KINGDOMS_SENDRAID", "kite", 54, 92).Named("send").At(1356, 0, 412, 132);
        var sending = Ui.New("sending").Add(target, healAll, arriveNow, toGateKeeper, send).At(Hang.B, 76, 872, 1768, 132)
            .With(new Shrinking { Taken = 2 * 60, Sharers = 1 });

        SceneObject[] heroes = [.. Enumerable.Range(0, 3).Select(i => Hero(ui).Named($"hero-{i + 1}").At(i * 440, 0))];
        SceneObject[] spells = [.. Enumerable.Range(0, 3).Select(i => Spell(ui).Named($"spell-{i + 1}").At(16, 74 + i * 202))];
        var book = ui.Panel(
                448, Height, children: [ui.Word("$BTN_COLLECTIONS_SPELLS", 34, TextAlignment.Left).At(28, 14, 380, 52), .. spells])
            .At(1320, 0);
        var away = ui.Sentence("$DISABLED_SENDTEAM_NO_PARTY", 38).At(0, 0, 1304, Height).Hidden();
        away.Text.Color = Ui.Quiet;
        var lineUp = Ui.New("line-up").Add([away, .. heroes, book]).At(Hang.T, 76, 146, 1768, Height)
            .With(new Shrinking { Taken = 2 * 60, Sharers = 1 });
        var group = new ToggleGroup();
        SceneObject[] parties = [.. Enumerable.Range(0, 3)
            .Select(i =>
                ui.Choice(
                        ui.Group(ui.Word($"{i + 1}", 44).Filling()),
                        group)
                    .Named($"party-{i + 1}").At(i * 138, 0, 122, 96))];
        var ofMap = ui.Choice(ui.Group(ui.Icon("kingdom", 70).Centered()), group).Named("party-map").At(3 * 138, 0, 122, 96);
        var selector = Ui.New("parties").With(group).Add(parties).Add(ofMap);
        selector.RectTransform.Pivot = new(0, 0.5f);
        selector.At(Hang.BL, 76, 890, 536, 96).Add(new Shrinking { Taken = 980, Sharers = 1 });
        var party = ui.Group(Ui.New("middle").Add(lineUp).AcrossTheMiddle(), selector);

        // Candidates and details span the same stretch as the line-up, from 76 to 1244 + 600 =
        // 1844 on a layout 1920 wide. Both groups go to the screen, which can then show one in
        // place of the other.
        var others = Candidates(ui, out var grid);
        var viewed = Cards.Face(ui, 150).At(34, 34);
        var viewedName = ui.Word("", 38, TextAlignment.Left).At(214, 26, 296, 56);
        var info = ui.Square("info", size: 60).Named("card-page").At(520, 24);
        var about = ui.Sentence("", 26, TextAlignment.UpperLeft).At(214, 84, 360, 170);
        var stats = CardDetails.Stats(ui, 4).Sized(684, 430).At(26, 296);
        // Scaling works from the pivot, here the upper left corner, so the corner stays at 26, 296
        // while 684 by 430 shrinks to about 547 by 344 and fits the panel of 600 by 690. The place
        // is set again because the pivot has changed.
        stats.RectTransform.Pivot = new(0, 1);
        stats.Transform.LocalScale = new(0.8f);
        stats.At(26, 296);
        // 196 - 64 - 20 = 112, the same as narrow, so this bar has one width whether or not
        // something stands beside it.
        var viewedHealth = Health(ui, 196, narrow: 112, size: 22).At(12, 258);
        var replacing = ui.Group(
            others, ui.Panel(600, Height, children: [viewed, viewedName, info, about, stats, viewedHealth]).At(Hang.TR, 1244, 146));

        var page = ui.Page(back, "$TEXT_RAID_PARTY_TITLE", close, cost, clock, party, replacing, done, sending);
        // Heroes, spells and parties are handed over in the order of their names, so index 0 is
        // "hero-1". Candidates are not built here: the pool gets a template for them, and the
        // grid's transform is the place to put them.
        return page.With(new BattleScreenGlobal
        {
            back = back.Button,
            exit = close.Button,
            done = done.Button,
            party = party,
            selector = selector,
            clock = clock,
            replacing = replacing,
            averageMightCostText = cost.Text,
            nobody = away,
            selectedHeroes = [.. heroes.Select(hero => hero.Part<KingdomsHeroSummary>())],
            selectedSpells = [.. spells.Select(spell => spell.Part<SpellPlace>())],
            mapPartyButton = ofMap.Part<FluidToggle>(),
            raidPartyButtons = [.. parties.Select(one => one.Part<FluidToggle>())],
            candidates = grid.Transform,
            candidatePool = new(Templates.Make("candidate", () => Candidate(ui)).Part<KingdomRaidDeckConfigSelectCard>()),
            viewed = viewed.Part<DisplayCard>(),
            viewedName = viewedName.Text,
            viewedDescription = about.Text,
            viewedStats = stats.Part<StatList>(),
            viewedInfo = info.Button,
            viewedHealth = viewedHealth.Part<HealthRegenerationBar>(),
            target = target,
            targetFace = face.Find("picture")!.Image,
            targetName = name.Text,
            journey = journey,
            travelTimeText = time.Text,
            send = send.Button,
            healAll = healAll.Part<UpgradeButton>(),
            arriveNow = arriveNow.Part<UpgradeButton>(),
            sendToGateKeeper = toGateKeeper.Part<UpgradeButton>(),
        });
    }

    static SceneObject Hero(Ui ui)
    {
        // A width of 414 gives a height of 414 * 230 / 180 = 529, more than the 378 of the window,
        // whose mask cuts off the rest.
        var face = ui.Picture("art/hero-marda-quill").Sized(Width - 10, (Width - 10) * 230 / 180).Centered(0, 30);
        var window = Ui.New("window").At(5, 5, Width - 10, Picture).With(new Mask())
            .Add(face, Ui.Nightfall("#10182EE0").At(0, Picture - 170, Width - 10, 170));
        var frame = ui.Cover(Color.White).Named("rarity").At(5, Picture + 5, Width - 10, 5);
        frame.Image.CatchesTouches = false;
        var level = ui.Icon("physical", 88).Add(ui.Word("", 36).Filling()).At(14, 14);
        var name = ui.Word("", 42).At(16, Picture - 66, Width - 32, 58);
        SceneObject[] abilities = [.. Enumerable.Range(0, 2).Select(i => Still(Cards.Face(ui, 156)).At(38 + i * 192, 0))];
        var cards = Ui.New("abilities").Add(abilities);
        cards.RectTransform.Pivot = new(0.5f, 0);
        cards.At(0, 420, Width, 240);
        var knockedOut = ui.Icon("health", 80).At(Width - 94, 16);
        knockedOut.Image.Material = Ui.Greyed;
        var price = ui.Word("", 28).Filling(8, 0, 8, 0);
        var action = ui.Word("", 8).Hidden();
        var play = ui.Icon("smile", 46).Named("play").At(84, -18);
        var healing = new HealHeroButton { color = "blue", goldCost = price.Text, upgradeText = action.Text, playSign = play };
        var heal = ui.Block("blue", ui.Group(price, action, play), healing).Named("heal").At(288, -14, 108, 66);
        var state = Health(ui, Width - 14, narrow: 212, size: 26).Add(heal).At(14, 404);
        // The clip takes the card from 0.94 of its size to 1.03 after 0.12 seconds and back to 1
        // after 0.25. Its empty path means the card itself, and its state carries the name that
        // KingdomsHeroSummary defines.
        var motion = new Animator(
            new AnimatorState("Rest"),
            new(KingdomsHeroSummary.NewHero, new Clip().Scale("", Curve.Through((0, 0.94f), (0.12f, 1.03f), (0.25f, 1)))))
        {
            InRealTime = true,
        };
        var hero = Pressable(ui, ui.Panel(Width, Height, children: [window, frame, level, name, knockedOut, cards]));
        // The health piece is added after Pressable has laid its touch layer over the panel, so it
        // lies in front of that layer and the heal button gets its own presses. Among the panel's
        // children it would lie beneath, and a press on it would choose the hero.
        return hero.Add(state).With(motion, new KingdomsHeroSummary
        {
            abilityPlaces = cards.Transform,
            regenBar = state.Part<HealthRegenerationBar>(),
            healHeroButton = heal.Part<HealHeroButton>(),
            koStateOverlay = knockedOut,
            heroButton = hero.Button,
            heroImage = face.Image,
            frame = frame.Image,
            damageType = level.Image,
            heroLevel = level.Text,
            heroName = name.Text,
            abilityCards = [.. abilities.Select(ability => ability.Part<DisplayCard>())],
            animator = motion,
        });
    }

    /// <summary>What is left of a hero's health, or how long until he is fresh again.</summary>
    /// <param name="narrow">The width of the bar while something stands beside it.</param>
    static SceneObject Health(Ui ui, float width, float narrow, int size)
    {
        // The room for the icon at the left. A hero's bar may take 410 - 64 - 20 = 326 when it
        // stands alone, and 212 beside the heal button: it then ends at 276, 12 before the button
        // at 288.
        const float beside = 64;
        var text = ui.Word("", size).Filling();
        var bar = ui.Bar("green").Add(text);
        // With the pivot on the left edge, a change of width moves the right end and leaves the
        // bar beside its icon.
        bar.RectTransform.Pivot = new(0, 0.5f);
        bar.At(beside, 1, width - beside, 38);
        return Ui.New("health").Sized(width, 40).Add(ui.Icon("health", 54).At(0, -8), bar).With(new HealthRegenerationBar
        {
            text = text.Text,
            fill = Ui.FillOf(bar),
            bar = bar.RectTransform,
            wide = width - beside - 20,
            narrow = narrow,
            high = Sprites.Find("parts/fill-green"),
            low = Sprites.Find("parts/fill-amber"),
        });
    }

    static SceneObject Spell(Ui ui)
    {
        var card = Still(Cards.Face(ui, 118)).At(18, 12);
        var name = ui.Word("", 30, TextAlignment.Left).At(160, 20, 244, 42);
        var about = ui.Sentence("", 24, TextAlignment.UpperLeft).At(160, 62, 244, 118);
        about.Text.SmallestSize = 20;
        about.Text.Color = Ui.Quiet;
        var spell = Pressable(ui, ui.Inset(416, 190, card, name, about));
        return spell.With(new SpellPlace
        {
            button = spell.Button,
            card = card.Part<DisplayCard>(),
            spellName = name.Text,
            description = about.Text,
        });
    }

    /// <summary>Makes the whole piece a button, with a ring around it while the pointer is over it.</summary>
    static SceneObject Pressable(Ui ui, SceneObject piece)
    {
        // The ring reaches 9 beyond each edge and starts invisible through its alpha. It lets
        // touches pass, or it would take them from the button.
        var ring = ui.Picture("parts/ring").Filling(-9, -9, -9, -9).With(new CanvasGroup { Alpha = 0, CatchesTouches = false });
        // The clear image draws nothing but gives the pointer an area to hit that spans the piece.
        // It comes after the contents, so it lies in front of them.
        piece.Add(Ui.New("touch").Filling().With(new FluidImage { Color = Color.Clear }), ring);
        var button = piece.Add(new FluidButton());
        return piece.With(new ControlLook
        {
            Control = button,
            Ring = ring.Part<CanvasGroup>(),
            Body = piece.RectTransform,
        });
    }

    /// <summary>Keeps the card from catching presses, so that the button around it gets them.</summary>
    static SceneObject Still(SceneObject card)
    {
        card.Part<DisplayCard>().RaycastTarget = false;
        return card;
    }

    static SceneObject Candidates(Ui ui, out SceneObject grid)
    {
        // A cell has the size of a Candidate, 196 by 356, so change both together. The list is
        // 1920 - 76 - 704 - 12 = 1128 wide, enough for five columns (5 * 196 + 4 * 20 = 1060) but
        // not for six (1276).
        grid = Ui.New("grid").With(new GridLayoutGroup
        {
            CellSize = new(196, 356),
            Spacing = new(20, 14),
            Padding = new(8, 34, 8, 20),
            Alignment = TextAlignment.Upper,
        });
        var list = ui.Scroll(items: grid).Filling(6, 6, 6, 6);
        return Ui.New("others").Filling(76, 146, 704, 68).Add(ui.Inset(0, 0).Filling(), list);
    }

    static SceneObject Candidate(Ui ui)
    {
        // The ring stands 12 beyond the card on both sides (196 + 24 = 220) and is added before
        // it, so that just its rim shows. Ring and tag start hidden and are handed over to be
        // switched on.
        var ring = ui.Picture("parts/ring").At(-12, -12, 220, 298);
        var card = Cards.Face(ui, 196).At(0, 0);
        var health = Health(ui, 216, narrow: 132, size: 24).At(-10, 314);
        var news = ui.Tag("$CARD_NEW", "red").At(112, -14);
        return Ui.New("candidate").Sized(196, 356).Add(ring.Hidden(), card, health, news.Hidden()).With(new KingdomRaidDeckConfigSelectCard
        {
            displayCard = card.Part<DisplayCard>(),
            selectionHighlight = ring,
            health = health.Part<HealthRegenerationBar>(),
            cardCTA = card.Add(new CTADisplayCollectionsCard { news = news }),
        });
    }
}
