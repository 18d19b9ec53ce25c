/*
 * Builds the row of chosen boosts and the screen where they are picked. Row makes the slots and is
 * used both by Slots, which puts a title over it, and through that by PlayBoostScreen. The screen
 * places those slots above a library that scrolls sideways and fills it from a pool of Bottle
 * templates. Bottles and the shelf behind them share the sizes at the top of the class, so one
 * cannot be moved without the other.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The screen that chooses boosts for the next raid.</summary>
static class Boosts
{
    /// <summary>
    /// Sets how many slots are built, but not the widths: the 368 of a row is three slots of 112
    /// with two gaps of 16, and would have to follow a change here.
    /// </summary>
    const int Places = 3;
    /// <summary>
    /// Foot is the height of the shelf within a bottle's cell, used by both the shelving and the
    /// icon. ShelfWide is exactly three bottles and two gaps: 3 * 576 + 2 * 20 = 1768.
    /// </summary>
    const float Foot = 310, ShelfWide = 1768, BottleWide = 576, BottleHigh = 584;

    /// <summary>The chosen boosts under their title, 400 x 262.</summary>
    public static SceneObject Slots(Ui ui) =>
        Row(ui, 92, tellsLevels: true).Sized(400, 262).Add(ui.Word("$PLAYBOOST_TITLE", 36).At(0, 26, 368, 50));

    /// <summary>The chosen boosts side by side, 368 x 118. The levels that open the others stand below them.</summary>
    public static SceneObject Row(Ui ui, float top = 0, bool tellsLevels = false)
    {
        SceneObject[] places =
            [.. Enumerable.Range(0, Places).Select(i => Slot(ui, tellsLevels).Named($"bottle-{i + 1}").At(i * 128, top))];
        // Signs and slots are matched by index, and the components below receive them in that same
        // order. A sign has the place of the slot's counter and is added after it, so it covers
        // the counter when shown.
        SceneObject[] signs = [.. places.Select(_ => ui.Badge("!").At(84, -16).Named("news"))];
        for (var i = 0; i < Places; i++) places[i].Add(signs[i].Hidden());
        return Ui.New("bottles").Sized(368, 118).Add(places)
            .With(
                new CTADisplayPlayBoostSlotGroup { signs = signs },
                new PlayBoostSlotGroup { slotViews = [.. places.Select(place => place.Part<PlayBoostSlotView>())] });
    }

    static SceneObject Slot(Ui ui, bool tellsLevel)
    {
        var icon = ui.Icon("boost-spare-keg", 78).Centered(0, -2);
        // The icon jumps from 0.4 to 1.3 of its size and settles at 1 after 0.3 s, then the state
        // falls back to Still by itself. One constant names the state and its trigger, and the
        // trigger works from any state, even during a hop.
        var hop = new Animator(
            new AnimatorState("Still"),
            new(PlayBoostSlotView.Hop, new Clip().Scale("icon", Curve.Through((0, 0.4f), (0.14f, 1.3f), (0.3f, 1))))
            {
                Ways = [new("Still") { AtEnd = true }],
            })
        {
            InRealTime = true,
            Anytime = [new(PlayBoostSlotView.Hop) { On = PlayBoostSlotView.Hop }],
        };
        var counter = ui.Badge("0", "blue").At(84, -16);
        var level = ui.Word("", 24).At(-14, 122, 140, 36);
        var ring = ui.Picture("parts/ring").Filling(-11, -11, -11, -11);
        // The level is made in either case, because the view needs its text; where levels are not
        // told it is only hidden. It starts at 122, below the slot's 118, so the row needs free
        // space under it.
        var closed = ui.Group(ui.Icon("lock", 62).Centered(), tellsLevel ? level : level.Hidden());
        var free = ui.Icon("plus", 54).Centered(0, -2);
        // The animator sits on the inner group, where its clip finds the piece named "icon". Ring
        // and counter are outside that group and reach over the edge of the block.
        var slot = ui.Block("night", ui.Group(icon.Named("icon"), free, closed).With(hop)).Sized(112, 118).Add(ring.Hidden(), counter);
        return slot.With(new PlayBoostSlotView
        {
            button = slot.Button,
            icon = icon.Image,
            animator = hop,
            emptyMark = free,
            lockContainer = closed,
            lockText = level.Text,
            selectionFrame = ring,
            counterBadge = counter,
            counterText = counter.Text,
        });
    }

    [Template]
    public static SceneObject PlayBoostScreen(Ui ui)
    {
        var back = ui.Back();
        var purse = Pieces.Purse(ui).At(Hang.TR, 560, 50, 1260, 56);
        // The page takes a piece for its corner, but this screen is left by the back button, so an
        // empty one without size fills the place.
        var close = Ui.New("corner").Sized(0, 0);
        var clock = ui.Tray(170, 56, ui.Icon("time", 46).At(10, 4), ui.Amount("", 30).At(62, 6, 100, 44)).At(Hang.T, 1430, 152).Hidden();
        var packed = Slots(ui).At(Hang.T, 470, 150);
        var about = ui.Sentence("$TEXT_TOOLTIP_PLAY_BOOST", 28, TextAlignment.Left).At(Hang.T, 900, 214, 550, 132);
        about.Text.Color = Ui.Quiet;
        var grid = new GridLayoutGroup
        {
            CellSize = new(BottleWide, BottleHigh), Spacing = new(20), Constraint = GridConstraint.FixedRowCount,
        };
        // The view is just one bottle high, so the grid runs to the side. The 152 taken are the
        // margins: 1920 - 1768, or 76 on each side.
        var library = ui.Scroll(grid, vertical: false).Named("library").At(Hang.T, 76, 420, ShelfWide, BottleHigh)
            .With(new Shrinking { Taken = 152, Sharers = 1 });
        // The shelf lies in the scrolled content and moves with the bottles. It ignores the
        // layout, or the grid would give it a cell like a bottle, and it lets touches through to
        // what is around it.
        library.Find("content")!.Add(Ui.New("shelf").Filling()
            .With(new LayoutElement { IgnoresLayout = true }, new Shelving { Foot = Foot, Grid = grid, CatchesTouches = false }));
        var closed = ui.Word("", 38).Named("closed").At(Hang.T, 360, 640, 1200, 60);
        var board = Ui.New("board").Add(packed, about, library, closed, clock).AcrossTheMiddle();
        return Pieces.LargeWindow(
            ui,
            ui.Page(back, "$PLAYBOOST_TITLE", close, purse, ui.Well(140), board),
            new PlayBoostScreen
            {
                backButton = back.Button,
                purse = purse.Part<CurrencyResourcesDisplay>(),
                activeSlots = packed.Part<PlayBoostSlotGroup>(),
                library = new(Templates.Make("bottle", () => Bottle(ui)).Part<PlayBoostDetailsView>()),
                libraryContainer = library.Part<FluidScrollRect>(),
                shelfWidth = ShelfWide,
                lockView = closed,
                clock = clock,
                lockText = closed.Text,
            });
    }

    static SceneObject Bottle(Ui ui)
    {
        const float width = BottleWide, height = BottleHigh, size = 236;
        // Counted up from the shelf: the top is 310 + 28 - 236 = 102, so the icon ends at 338,
        // just above the description at 340.
        var icon = ui.Icon("boost-spare-keg", size).At((width - size) / 2, Foot + 28 - size);
        var name = ui.Word("", 38).At(88, 24, width - 176, 54);
        var about = ui.Sentence("", 28).At(40, 340, width - 80, 92);
        var held = ui.Amount("", 44).At(400, 236, 140, 58);
        var front = ui.Group(icon, about, held);
        var stats = CardDetails.Stats(ui, 4).At(24, 94, width - 48, 284);
        var limit = ui.Sentence("", 25).At(24, 382, width - 48, 40);
        limit.Text.Color = Ui.Quiet;
        var paper = Ui.New("paper").At(10, 84, width - 20, 346)
            .With(new RoundedBox { Radius = 14, Color = "#1B2648F2", CatchesTouches = false });
        // The second side of the bottle, over the same area as front. Name, info and the buttons
        // belong to neither side and stay when the two are exchanged.
        var values = ui.Group(paper, stats, limit);
        var info = ui.Square("info", size: 62).At(width - 80, 18);
        var buy = Pieces.CostButton(ui, "blue").At(24, height - 148, 254, 124);
        // Has the exact place of buy, so only one of the two may be shown; this one starts hidden.
        var free = ui.Button("amber", "$PLAYBOOST_FREE").At(24, height - 148, 254, 124);
        var pack = ui.Button("amber", "$PLAYBOOST_EQUIP").At(298, height - 148, 254, 124);
        // Its centre, 425, 498, is also the centre of the equip button, so the mark can stand
        // where the button was.
        var packed = ui.Icon("check", 96).At(377, height - 134);
        SceneObject[] pieces = [front, values.Hidden(), name, info, buy, free.Hidden(), pack, packed];
        return Ui.New("bottle").Sized(width, height).Add(pieces).With(new PlayBoostDetailsView
        {
            icon = icon.Image,
            nameText = name.Text,
            descriptionText = about.Text,
            heldText = held.Text,
            buyButton = buy.Part<UpgradeButton>(),
            equipButton = pack.Button,
            freeButton = free.Button,
            packedMark = packed,
            infoButton = info.Button,
            front = front,
            values = values,
            stats = stats.Part<StatList>(),
            limitText = limit.Text,
        });
    }
}
