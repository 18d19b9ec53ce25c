/*
 * Builds the screen on which the player arranges the rooms of the fortress, and hands the client's
 * components the pieces they steer. Deck joins two palettes, which share one toggle group, with
 * the board from Tray, where Tile makes the cards; Layouts fills part of the upper bar, and Info
 * makes the panel of the selected room. Motion moves these pieces by name, so "deck", "top" and
 * "selected-room" must be kept in step with its clips. Room overlays, valid places and layout
 * buttons come from pools. Tray, Remove, StatLine and Info can be used by other screens too.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Content.Screens;

/// <summary>Build mode: the deck below, layouts and the buttons to leave above, the selected room on the right.</summary>
static class Building
{
    /// <summary>
    /// Sunk exceeds the deck's height of 280, and Raised exceeds the lower edge of the upper
    /// buttons at 20 + 96 = 116, so both leave the screen entirely. Beyond is how far the deck's
    /// background goes on past its sides.
    /// </summary>
    const float Sunk = 300, Raised = 140, Aside = 1300, Beyond = 1000;
    const float TileWide = 182, TileHigh = 118;

    [Template]
    public static SceneObject EditFortressScreen(Ui ui)
    {
        // One group for both palettes, so that choosing one releases the other; the deck carries
        // it.
        var group = new ToggleGroup();
        var rooms = Palette(ui, group, "$BTN_EDIT_FORTRESS_ROOMS", "points-room", CardType.Room);
        var spells = Palette(ui, group, "$BTN_EDIT_FORTRESS_SPELLS", "points-might", CardType.Spell);
        var deck = Deck(ui, rooms, spells).With(group);
        var undo = ui.Button("night", "$BTN_EXIT", "leave", 32, 52).Named("undo").At(Hang.TR, 1320, 20, 270, 96);
        var done = ui.Button("amber", "$BTN_DONE", "check", 42, 60).Named("done").At(Hang.TR, 1610, 20, 286, 96);
        // The row stretches from 24 at the left to 616 before the right edge. On a screen 1920
        // wide that is 1304, which leaves 16 before the undo button.
        var layouts = Layouts(ui).At(Hang.TL, 24, 20, 640, 86).AlongTop(24, right: 616);
        var remove = Remove(ui);
        var info = Info(ui, remove);
        var overlays = ui.Group().Named("rooms");
        // The component sits one level above the mark that it gets as its container, so hiding the
        // mark leaves the component's own object alone.
        var spellMark = ui.Group(Mark(ui).Filling()).Named("spell-mark");
        return ui.Group(
                overlays,
                ui.Group(spellMark).With(new ValidSpellPlacement { rootContainer = spellMark.RectTransform }),
                FortressPieces.Selection(ui, ui.Button("blue", "$BTN_CANCEL", size: 28).Named("put-back").Sized(220, 70).Button),
                ui.Group(undo, done, layouts).Named("top"),
                info,
                deck)
            .With(Motion(), new EditFortressScreen
            {
                musicSnapshot = AudioSnapshot.Build,
                oneShots = [UIAudioClipID.BuildModeEnterBuildMode],
                roomsButton = rooms.Part<FluidToggle>(),
                spellsButton = spells.Part<FluidToggle>(),
                roomPoints = rooms.Part<BuildPointDisplay>(),
                spellPoints = spells.Part<BuildPointDisplay>(),
                saveAndFinishButton = done.Button,
                cancelAndRevertButton = undo.Button,
                deleteRoomButton = remove.Part<RemoveFortressButton>(),
                multiLayoutWidget = layouts.Part<FortressLayoutSelectionWidget>(),
                cardList = deck.Part<BuildModeDeck>(),
                roomOverlayPool = FortressPieces.Overlays(ui),
                roomOverlayParent = overlays.RectTransform,
                validPlacementsPool = new(Templates.Make("valid-place", () => Place(ui)).Part<ValidRoomPlacement>()),
            });
    }

    /// <summary>The deck and the upper bar slide away while a room is dragged.</summary>
    static Animator Motion() => new Animator(
        new AnimatorState("Away", Slid(-Sunk, Raised))
        {
            Ways = [new("Ready") { If = animator => animator.GetBool("Show"), Blend = 0.2f }],
        },
        new AnimatorState("Ready", Slid(0, 0).At(0.2f, nameof(ZarnClient.UI.EditFortressScreen.OnShowAnimationEnd)))
        {
            // The clips hold constant places, so the blend of 0.2 seconds makes the whole slide.
            // Ready calls OnShowAnimationEnd 0.2 seconds in, just when the deck has arrived;
            // change these numbers together.
            Ways = [new("Away") { If = animator => !animator.GetBool("Show"), Blend = 0.2f }],
        })
        .WithLayer(
            "Info",
            new("Shown", new Clip().Move("selected-room", x: Curve.Constant(0)))
            {
                // The panel has a layer of its own, so that it can step aside by "Dragging" while
                // the deck follows "Show".
                Ways = [new("Aside") { If = animator => animator.GetBool("Dragging"), Blend = 0.2f }],
            },
            new("Aside", new Clip().Move("selected-room", x: Curve.Constant(Aside)))
            {
                Ways = [new("Shown") { If = animator => !animator.GetBool("Dragging"), Blend = 0.2f }],
            })
        .WithLayer(
            "PointsChanged",
            new("Still"),
            new("PointsChanged", new Clip().Scale("points", Curve.Through((0, 1), (0.08f, 1.2f), (0.2f, 1))))
            {
                // No way leads out of Still in this layer, so the hop has to be started from
                // outside. At its end it falls back to Still and can be played anew.
                Ways = [new("Still") { AtEnd = true }],
            });

    /// <summary>
    /// In clips y grows upwards, so -300 sinks the deck and 140 raises the bar, whereas in At it
    /// grows downwards.
    /// </summary>
    static Clip Slid(float deck, float top) => new Clip().Move("deck", y: Curve.Constant(deck)).Move("top", y: Curve.Constant(top));

    static SceneObject Deck(Ui ui, SceneObject rooms, SceneObject spells)
    {
        // the last cards disappear below the arrow
        const float end = 150;
        var more = Ui.Nightfall("#222C50", Hang.R).At(Hang.BR, 1920 - end, 800, end, 280)
            .Add(ui.Square("arrow", "night", 64).Named("more").At(end - 84, 105));
        var deck = Tray(ui, out var list, rooms.At(20, 22, 280, 108), spells.At(20, 146, 280, 108), more);
        return deck.With(new BuildModeDeck { deckScrollList = list.Part<FluidScrollList>(), more = more, moreButton = more.Button });
    }

    /// <summary>The board at the lower edge of the screen with two rows of cards. What lies left of them comes with it.</summary>
    public static SceneObject Tray(Ui ui, out SceneObject list, params ReadOnlySpan<SceneObject> beside)
    {
        // Two rows of 118 and a gap of 14 take 250 of the 274 units that the list has in height.
        // The list starts at 330, to the right of the palettes, which end at 300.
        list = ui.ItemGrid(() => Tile(ui), new(TileWide, TileHigh), new(12, 14), rows: 2);
        list.Named("cards").Filling(330, 6, 0, 0);
        list.Find("content")!.Part<LayoutGroup>().Padding = new(20, 0, 80, 0);
        // on wide screens the deck's background goes on beyond the cards
        var edge = Strip("#F0CB86", "#8A6028").AlongTop(-Beyond);
        var corner = Strip("#141C36", "#141C36").Filling(-Beyond, 0, 0, -Sunk);
        edge.RectTransform.OffsetMin = edge.RectTransform.OffsetMin with { Y = -5 };
        edge.RectTransform.OffsetMax = edge.RectTransform.OffsetMax with { Y = 0 };
        // Filling stretched the corner over the whole deck. Moving its right anchor to the left
        // side ends it at 318, just before the list. Offsets count from the anchors, so both have
        // to be set.
        corner.RectTransform.AnchorMax = new(0, 1);
        corner.RectTransform.OffsetMax = new(318, 0);
        var deck = new SceneObject("deck", new RectTransform())
            .Add(Strip("#2B3A66", "#161F3C").Filling(-Beyond, 0, -Beyond, -Sunk), list, corner).Add(beside).Add(edge);
        var rect = deck.RectTransform;
        // The deck is anchored to the lower edge over its full width: a SizeDelta of 0 across
        // means as wide as the parent. With the pivot at the bottom, its y is 0 when it is in
        // view.
        rect.AnchorMin = new(0, 0);
        rect.AnchorMax = new(1, 0);
        rect.Pivot = new(0.5f, 0);
        rect.SizeDelta = new(0, 280);
        rect.AnchoredPosition = default;
        return deck;
    }

    static SceneObject Strip(Color upper, Color lower) =>
        new SceneObject("strip", new RectTransform()).With(new RoundedBox { Radius = 0, UpperColor = upper, LowerColor = lower });

    static SceneObject Palette(Ui ui, ToggleGroup group, string name, string icon, CardType type)
    {
        var points = ui.Word("0", 36, TextAlignment.Left).Sized(110, 46);
        var picture = ui.Icon(icon, 46);
        var row = ui.Row(8, picture, points.With(new Odometer { number = points.Text })).Named("points").At(60, 46, 200, 50);
        var palette = ui.Block(
                "night",
                ui.Group(ui.Word(name, 32).At(15, 6, 250, 42), row),
                new FluidToggle { Group = group })
            .Named(type == CardType.Room ? "palette-rooms" : "palette-traps");
        var display = new BuildPointDisplay
        {
            palette = palette.Part<FluidToggle>(),
            pointsText = points.Part<Odometer>(),
            pointType = type,
            iconImage = picture.Image,
        };
        return palette.With(display, new TabLook
        {
            Toggle = palette.Part<FluidToggle>(),
            Look = palette.Part<ButtonLook>(),
            Off = Ui.Faces("night"),
            On = Ui.Faces("blue"),
        });
    }

    /// <summary>A card of the deck, with its price and the number of its copies that stand.</summary>
    static SceneObject Tile(Ui ui)
    {
        const float priceSize = 54;
        var face = Cards.Wide(ui, TileWide, TileHigh);
        var number = ui.Word("", priceSize * 0.56f).Filling();
        var rooms = ui.Icon("points-room", priceSize).Filling();
        var spells = ui.Icon("points-might", priceSize).Filling();
        // The price juts out over the card's upper left corner, by 0.3 * 54 = 16.2 to the left and
        // 13.5 upwards. Both cost icons fill the same square, and BuildModeCard gets each of them
        // separately.
        var price = new SceneObject("price", new RectTransform())
            .Add(rooms, spells, number.With(new Odometer { number = number.Text }))
            .At(-0.3f * priceSize, -0.25f * priceSize, priceSize, priceSize);
        var (stands, count) = (ui.Icon("check", 24), ui.Badge("", "blue"));
        count.Add(stands).At(TileWide - 66, -8);
        stands.Transform.SiblingIndex = 1;
        face.Add(price, count);
        var hop = new Animator(
            new AnimatorState("Still"),
            new AnimatorState("Hop", new Clip().Scale("price", Curve.Through((0, 1), (0.08f, 1.3f), (0.22f, 1))))
            {
                Ways = [new("Still") { AtEnd = true }],
            })
        {
            Anytime = [new("Hop") { On = "CostChanged" }],
        };
        // Part looks into children as well: the Odometer that is taken from the price sits on the
        // number inside it.
        return new SceneObject("card", new RectTransform()).Sized(TileWide, TileHigh).Add(face.Centered()).With(hop, new BuildModeCard
        {
            displayCard = face.Part<DisplayCard>(),
            infoContainer = price,
            roomCostIcon = rooms,
            spellCostIcon = spells,
            countBadge = count,
            cost = price.Part<Odometer>(),
            count = count.Text,
            animator = hop,
        });
    }

    /// <summary>A place where the dragged room may be put.</summary>
    static SceneObject Mark(Ui ui) =>
        ui.Group(Box("shine", "#FFE3A02E", 12).Filling(4, 4, 4, 4), ui.Picture("parts/ring").Filling()).Named("mark");

    /// <summary>Where a room stands already, a line on the floor shows that the dragged one would push it aside.</summary>
    static SceneObject Place(Ui ui)
    {
        var free = Mark(ui);
        var taken = Box("gap", "#FFE3A0D9", 4);
        var rect = taken.RectTransform;
        // Anchors at 8 and 92 percent make the line follow the width of the place: on one 300 wide
        // it is 252 long.
        rect.AnchorMin = new(0.08f, 0);
        rect.AnchorMax = new(0.92f, 0);
        rect.SizeDelta = new(0, 7);
        rect.AnchoredPosition = new(0, 3);
        return ui.Group(free, taken).Named("place").With(new ValidRoomPlacement { free = free, taken = taken });
    }

    /// <summary>
    /// The box catches no touches, so a mark lying over the rooms does not get in the way of the
    /// drag.
    /// </summary>
    static SceneObject Box(string name, Color color, float radius) =>
        new SceneObject(name, new RectTransform()).With(new RoundedBox { Color = color, Radius = radius, CatchesTouches = false });

    static SceneObject Layouts(Ui ui)
    {
        var template = Templates.Make("layout", () => Layout(ui));
        var group = new CanvasGroup();
        var row = ui.Row(16).Named("layouts");
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        return row.With(
            group, new FortressLayoutSelectionWidget { buttonPool = new(template.Part<FortressLayoutButton>()), canvasGroup = group });
    }

    static SceneObject Layout(Ui ui)
    {
        var number = ui.Word("", 42).Filling(58, 14, 6, 12);
        var closed = ui.Icon("lock", 44).At(62, 16);
        var rename = ui.Square("edit", "blue", 64).Named("rename");
        var clear = ui.Square("remove", "red", 64).Named("clear");
        var hold = ui.Icon("room", 50).At(8, 14);
        var price = ui.Word("", 30).Filling(4, 0, 4, 0);
        // Two squares of 64, margins of 14 and a gap of 8 give the width of 164. The panel opens
        // 12 below the block, which is 86 high, and stays out of the layout, so showing it shifts
        // nothing.
        var options = ui.Panel(164, 94, children: [rename.At(14, 12), clear.At(86, 12)]).At(0, 98).Hidden()
            .With(new LayoutElement { IgnoresLayout = true });
        // One and the same element goes to the button and onto the block, so that the button can
        // alter the width that the row gives the block.
        var width = new LayoutElement { MinimumWidth = 114 };
        var button = new FortressLayoutButton
        {
            width = width,
            displayText = number.Text,
            price = price.Text,
            hold = hold,
            lockIcon = closed,
            extraOptions = options,
            clearLayoutButton = clear.Button,
            renameButton = rename.Button,
        };
        var block = ui.Block("night", ui.Group(hold, number, closed, price), button)
            .Named("layout").Sized(114, 86).Add(options).With(width);
        // This is set only now, because the look comes with the block, and the block needs the
        // button to be built.
        button.look = block.Part<ButtonLook>();
        return block;
    }

    /// <summary>What it does, and below that what comes back.</summary>
    public static SceneObject Remove(Ui ui)
    {
        var points = ui.Amount("", 26);
        var words = ui.Group(ui.Word("$BTN_REMOVE", 30).Filling(14, 6, 14, 48), points.Filling(14, 50, 14, 10));
        return ui.Block("red", words, new RemoveFortressButton { buildCostText = points.Text }).Named("remove").Sized(256, 100);
    }

    public static SceneObject StatLine(Ui ui)
    {
        var icon = ui.Icon("health", 46).At(0, 0);
        var value = ui.Amount("", 26, TextAlignment.Left).At(50, 5, 68, 36);
        return new SceneObject("stat", new RectTransform()).Add(icon, value).With(new StatLine { icon = icon.Image, value = value.Text });
    }

    /// <summary>The selected room's panel; it grows with its text. Whoever builds there gets the buttons too.</summary>
    public static SceneObject Info(Ui ui, SceneObject? remove)
    {
        // Without a remove button the panel only informs: the camera and info buttons are left
        // out, the name may run closer to the right edge, and the component gets null for both
        // buttons.
        var name = ui.Word("", 32);
        var text = ui.Sentence("", 22, TextAlignment.Left);
        var band = ui.Picture("parts/band").Filling(5, 5, 5, 0);
        var face = Cards.Face(ui, 118);
        var follow = ui.Button("blue", icon: "camera", iconSize: 44).Named("show-me").Sized(256, 70);
        // The lines start at 2, 58 and 114, and the last ends at 160 of the 184 units below.
        // Across, 138 + 118 is the full width of 256.
        SceneObject[] stats = [.. Enumerable.Range(0, 3).Select(i => StatLine(ui).At(138, 2 + i * 56, 118, 46))];
        var card = new SceneObject("about", new RectTransform()).Sized(256, 184).Add(face.At(4, 4)).Add(stats)
            .With(new DisplayCardContainer { displayCard = face.Part<DisplayCard>() });
        var panel = ui.Panel(292, 340);
        // At this point the panel holds only its backing, which is taken out of the column here.
        // After panel.Add the loop would also strike the title, the card and the text.
        foreach (var back in panel.Transform.Children) back.SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        var info = ui.Square("info", size: 50).Named("card-page").At(236, 6);
        var title = new SceneObject("title", new RectTransform()).Sized(292, 62)
            .Add(band, name.Filling(14, 0, remove is null ? 14 : 60, 0));
        panel.Add(
                title.Add(remove is null ? [] : [info]),
                card,
                text.With(new LayoutElement { PreferredWidth = 248 }))
            .Add(remove is null ? [] : [follow, remove])
            .With(
                new VerticalLayoutGroup { Alignment = TextAlignment.Upper, Spacing = 18, Padding = new(0, 0, 0, 18) }, new ContentFitter());
        // The pivot at the top holds the upper edge still, so a longer text lengthens the panel
        // downwards.
        panel.RectTransform.Pivot = new(0.5f, 1);
        return ui.Group(panel.Named("selected-room").At(Hang.TR, 1604, 136, 292, 340)).With(new SelectedRoomInfo
        {
            rootContainer = panel,
            displayCardContainer = card.Part<DisplayCardContainer>(),
            cardInfoText = text.Text,
            cardItemName = name.Text,
            statsContainers = [.. stats.Select(stat => stat.Part<StatLine>())],
            followCamButton = remove is null ? null : follow.Button,
            infoButton = remove is null ? null : info.Button,
        });
    }
}
