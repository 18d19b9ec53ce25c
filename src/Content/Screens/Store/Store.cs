/*
 * Builds the store's scene objects in code: the button that leads to it, the screen, its tabs and
 * shelves, the product pieces and the purchase dialog. A builder makes the visible parts first,
 * then attaches a component such as DisplayProduct and gives it references to them, so that it can
 * fill them in. Templates nest: StoreScreen has those for Shelf and Tab, a shelf those for
 * OnShelf, Ware and LargeOffer, and these in turn those for the things a product contains.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The store: its categories, products and purchase dialog.</summary>
static class Store
{
    /// <summary>
    /// SpecialOffers uses it as the cell height of its own grid too, so a change here also moves
    /// the wares in that window.
    /// </summary>
    public const float WareHeight = 310;

    /// <summary>
    /// Foot is measured down from a cell's upper edge. Shelf gives it to Shelving, and OnShelf
    /// derives the places of contents and price from it, so wares and boards move together. Price
    /// is the height of the button on the shelf and in a frame alike.
    /// </summary>
    const float Apart = 20, Band = 52, Price = 64, Foot = 222;

    /// <summary>The button that leads there, with the number of free vaults to open and the time that an offer still lasts.</summary>
    public static SceneObject Way(Ui ui)
    {
        var left = ui.Badge("", "blue").At(34, -16);
        return Way(ui, left, left.Add(new EventTimerView { timerText = left.Text }));
    }

    /// <summary>Above it hangs a sign with the offer's name.</summary>
    public static SceneObject WayWithSign(Ui ui)
    {
        const float wide = 360;
        var name = ui.Word("", 23, TextAlignment.Left).At(18, 3, 184, 34);
        var time = ui.Amount("", 22, TextAlignment.Left).At(242, 5, 60, 30);
        var count = ui.Amount("", 20, TextAlignment.Right).At(296, 6, 48, 28);
        count.Text.Color = Ui.Quiet;
        var sign = ui.Tray(wide, 40, name, ui.Icon("time", 32).At(206, 3), time, count).At((136 - wide) / 2, -56);
        var way = Way(ui, sign, sign.Add(new EventTimerView { timerText = time.Text }));
        (way.Part<StoreHUDWidget>().offerName, way.Part<StoreHUDWidget>().offerCount) = (name.Text, count.Text);
        return way;
    }

    static SceneObject Way(Ui ui, SceneObject offer, EventTimerView timer)
    {
        var free = ui.Badge("").At(108, -16).With(Missions.Beating());
        return ui.Tile("store", "$BTN_STORE").Named("store").Add(offer.Hidden(), free.Hidden())
            .With(new StoreHUDWidget { freeVaults = free, offer = offer, timer = timer });
    }

    [Template]
    public static SceneObject StoreScreen(Ui ui)
    {
        var close = ui.Close();
        var purse = Pieces.Purse(ui).At(Hang.TR, 460, 50, 1260, 56);
        var tabs = Ui.New("tabs")
            .With(
                new ToggleGroup(),
                new HorizontalLayoutGroup { Spacing = 14, Alignment = TextAlignment.Left },
                new ContentFitter { FitsWidth = true, FitsHeight = false })
            .Sized(1700, 74).ShrinkingToTheLeft(2 * 76).At(Hang.TL, 76, 146);
        var goods = ui.Scroll(spacing: 24).Filling(76, 250, 76, 56);
        var page = ui.Page(
            ui.Icon("store"),
            "$BTN_STORE",
            close,
            purse,
            tabs,
            ui.Well(),
            goods);
        return Pieces.LargeWindow(
            ui,
            page,
            new StoreScreen
            {
                exitButton = close.Button,
                purse = purse.Part<CurrencyResourcesDisplay>(),
                contentScrollRect = goods.Part<FluidScrollRect>(),
                tabs = tabs.Transform,
                categoryPool = new(Templates.Make("shelf", () => Shelf(ui)).Part<DisplayProductCategory>()),
                tabPool = new(Templates.Make("tab", () => Tab(ui)).Part<StoreTab>()),
            });
    }

    /// <summary>
    /// The minimum repeats the size, so that the layout group of the tabs can't squeeze a tab below
    /// 236 by 74.
    /// </summary>
    static SceneObject Tab(Ui ui)
    {
        var sign = ui.Icon("gift", 52);
        var tab = ui.Choice(ui.Row(14, sign, ui.Word("", 30)), null!).Sized(236, 74);
        return tab.With(
            new LayoutElement { Minimum = new(236, 74) },
            new StoreTab { toggle = tab.Part<FluidToggle>(), title = tab.Text, sign = sign.Image });
    }

    static SceneObject Shelf(Ui ui)
    {
        var heading = ui.Heading("", Color.White);
        var grid = new GridLayoutGroup
        {
            CellSize = new(337, WareHeight),
            Spacing = new(Apart),
            Constraint = GridConstraint.FixedColumnCount,
        };
        // The boards are a child of the object that has the grid. Without IgnoresLayout the grid
        // would treat them as one more ware and give them a cell, instead of letting them fill the
        // whole area behind the wares.
        var boards = Ui.New("boards").Filling().With(
            new LayoutElement { IgnoresLayout = true },
            new Shelving { Grid = grid, Foot = Foot, HasAwning = true, CatchesTouches = false });
        var wares = Ui.New("wares").With(grid).Add(boards);
        var offers = Ui.New("offers").With(new Showcase());
        var shelf = Ui.New("shelf").With(new VerticalLayoutGroup { Spacing = 12, Alignment = TextAlignment.UpperLeft })
            .Add(heading, offers, wares);
        return shelf.With(new DisplayProductCategory
        {
            title = heading.Text,
            banner = heading.Image,
            productsParentGrid = grid,
            boards = boards.Part<Shelving>(),
            showcase = offers.Part<Showcase>(),
            products = new(Templates.Make("ware-on-shelf", () => OnShelf(ui)).Part<DisplayProduct>()),
            offers = new(Templates.Make("offer", () => Ware(ui)).Part<DisplayProduct>()),
            largeOffers = new(Templates.Make("large-offer", () => LargeOffer(ui)).Part<DisplayProduct>()),
        });
    }

    /// <summary>A ware that stands on a shelf. Its price hangs from the board.</summary>
    static SceneObject OnShelf(Ui ui)
    {
        const float contentSize = 128;
        var name = ui.Word("", 30).At(0, 28, 100, 42).AlongTop(10);
        var about = ui.Word("", 23).At(0, 62, 100, 30).AlongTop(10);
        about.Text.Color = "#FFDDAE";
        // The lower margin is 310 - 222 - 4 = 84, so the contents end at 226, just past the
        // board's line at 222, and have 142 for their height. The lower alignment makes things of
        // unequal height stand on that common line.
        var contents = Contents(ui, contentSize).Filling(10, 84, 10, WareHeight - Foot - 4);
        contents.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Lower;
        var tag = Corner(ui.Tag(" "));
        // Taking off 134, half of the width, centres the button on 960. It starts 14 below Foot,
        // at 236, and ends at 300, which leaves 10 to the cell's end.
        var price = ui.Button("blue", " ", size: 34).Named("buy").At(Hang.T, 960 - 134, Foot + 14, 268, Price);
        var banner = Banner(ui, 8, 104);
        return Ui.New("ware").Sized(337, WareHeight).Add(contents, name, about, price, banner, tag).With(new DisplayProduct
        {
            banner = banner,
            nameText = name.Text,
            descriptionText = about.Text,
            costText = price.Text,
            tag = tag,
            bonusText = tag.Text,
            button = price.Button,
            look = price.Part<ButtonLook>(),
            contents = contents.Part<ProductContents>(),
        });
    }

    /// <summary>Attaches the piece to the lower edge with its own height and a margin on both sides.</summary>
    static SceneObject AtFoot(SceneObject piece, float margin, float up, float height)
    {
        // Both anchors lie on the parent's lower edge, one at each end, so the width follows the
        // parent and any earlier size is replaced. With margin 14, up 14 and height 64 in a ware
        // 337 wide, the piece is 309 wide and reaches from 14 to 78 above the edge.
        var rect = piece.RectTransform;
        (rect.AnchorMin, rect.AnchorMax, rect.OffsetMin, rect.OffsetMax) = (default, new(1, 0), new(margin, up), new(-margin, up + height));
        return piece;
    }

    /// <summary>A few words on red cloth. The longer they are, the further it reaches to the right.</summary>
    static SceneObject Banner(Ui ui, float x, float y)
    {
        // The pivot in the upper left corner holds x and y still while the width changes; with a
        // pivot in the middle the cloth would grow to both sides.
        var banner = ui.Tag(" ", "red").Named("banner");
        banner.RectTransform.Pivot = new(0, 1);
        return banner.At(x, y);
    }

    /// <summary>
    /// Hangs the tag in its parent's upper right corner, with its right edge 2 inside and its
    /// middle 22 below the top. As the pivot is on the right edge, a wider tag grows to the left
    /// and doesn't leave the frame.
    /// </summary>
    static SceneObject Corner(SceneObject tag)
    {
        var corner = tag.RectTransform;
        corner.Pivot = new(1, 0.5f);
        corner.AnchorMin = Vector2.One;
        corner.AnchorMax = Vector2.One;
        corner.AnchoredPosition = new(-2, -22);
        return tag;
    }

    /// <summary>An offer in the market's booth: what it is about on the left, all that it contains and its price on the right.</summary>
    public static SceneObject LargeOffer(Ui ui)
    {
        // The stage ends and the paper begins at this share of the width, so both adapt when the
        // panel gets another size, as it does in SpecialOfferDialog. At 1172 the stage gets about
        // 609.
        const float listFrom = 0.52f, edge = 18;
        var booth = ui.Landscape("scenes/market", new(0.3f, 0.5f));
        var halo = ui.Picture("parts/halo").Sized(620, 560).Centered(0, 10);
        halo.Image.Color = "#FFC87A66";
        // on the floor before the counter
        var hero = ui.Model(towards: 168).Sized(700, 720).Centered(0, 34);
        var shadow = ui.Picture("parts/halo").Sized(340, 74).Centered(0, 252);
        shadow.Image.Color = "#0A0610C0";
        var thing = ui.Picture("art/gold-2").Sized(310, 258).Centered(0, 32);
        thing.Image.KeepsShape = true;
        var card = ui.Card(196, "hero-marda-quill").Centered(0, -6);
        card.Transform.LocalEulerAngles = new(0, 0, 4);
        var stage = ui.Group(halo, thing, card, ui.Group(shadow, hero));
        stage.RectTransform.AnchorMax = new(listFrom, 1);

        var band = ui.Cover(Color.White).Named("band").At(5, 5, 100, 76).AlongTop(5);
        var name = ui.Word("", 40).At(0, 10, 100, 66).AlongTop(20);
        var sale = ui.Sentence("", 25).At(0, 84, 100, 74).AlongTop(16);
        sale.Text.Color = Ui.Quiet;
        var list = new VerticalLayoutGroup { Spacing = 6, StretchesAcross = true, Alignment = TextAlignment.Left };
        // The upper margin clears the sale text, which ends at 158; the lower one clears the
        // price. In a panel 572 high the paper has 536 and the list 224: three rows of 62 with
        // gaps of 6 take 198, and a fourth has to scroll. SpecialOfferDialog makes the panel 546
        // high, which leaves exactly those 198.
        var rows = ui.ScrollIfNeeded(list, vertical: true).Filling(22, 162, 22, 150);
        // The pool's component goes on the scroll's inner object, found by its name, and not on
        // the scroll itself. This has to happen before rows.Part looks for it below.
        rows.Find("content")!
            .Add(new ProductContents { pool = new(Templates.Make("content-row", () => ContentRow(ui)).Part<ProductContent>()) });
        var about = AtFoot(ui.Word("", 25), 10, 120, 36);
        var price = AtFoot(ui.Button("amber", " ", size: 44).Named("buy"), 22, 22, 96);
        var paper = ui.Panel(0, 0, children: [band, name, sale, rows, about, price]).Filling(0, edge, edge, edge);
        paper.RectTransform.AnchorMin = new(listFrom, 0);

        var time = ui.Amount("", 28, TextAlignment.Left).At(58, 6, 150, 40);
        var clock = ui.Tray(214, 52, ui.Icon("time", 44).At(8, 4), time).At(20, 20);
        var tag = Corner(ui.Tag(" "));
        var view = Ui.New("view").Filling(5, 5, 5, 5).With(new Mask()).Add(booth);
        var banner = Banner(ui, 20, 84);
        return ui.Panel(1172, 572, children: [view, stage, paper, clock, banner, tag]).Named("large-offer").With(new DisplayProduct
        {
            banner = banner,
            saleText = sale.Text,
            buttonColor = "amber",
            stage = stage.Add(new OfferStage { hero = hero.Part<Fluid3DObject>(), card = card.Part<CardPicture>(), thing = thing.Image }),
            band = band.Image,
            nameText = name.Text,
            descriptionText = about.Text,
            costText = price.Text,
            tag = tag,
            bonusText = tag.Text,
            timer = clock,
            timerText = time.Text,
            button = price.Button,
            look = price.Part<ButtonLook>(),
            contents = rows.Part<ProductContents>(),
        });
    }

    /// <summary>One thing that an offer contains, with its name and number.</summary>
    static SceneObject ContentRow(Ui ui)
    {
        const float size = 60;
        // Picture and card each reserve a width of 60, though the card is only about 43 wide, so
        // the names line up whichever of the two a row shows.
        var picture = ui.Icon("gold", size).With(new LayoutElement { Minimum = new(size) });
        picture.Image.KeepsShape = true;
        var card = ui.Card(size / 1.4f, "hero-marda-quill").With(new LayoutElement { Minimum = new(size) });
        var name = ui.Word("", 29, TextAlignment.Left)
            .With(new LayoutElement { Minimum = new(90, size), Preferred = new(200, size), Flexible = new(1, 0) });
        name.Text.Wraps = true;
        var count = ui.Amount("", 32, TextAlignment.Right).With(new LayoutElement { Minimum = new(84, 44) });
        var row = ui.Row(14, picture, card, name, count).Sized(400, size + 2);
        return row.With(new LayoutElement { Minimum = new(-1, size + 2) }, new ProductContent
        {
            picturePlace = picture,
            picture = picture.Image,
            cardPlace = card,
            card = card.Part<CardPicture>(),
            count = count.Text,
            nameText = name.Text,
        });
    }

    /// <summary>A small offer in a frame of its own.</summary>
    public static SceneObject Ware(Ui ui)
    {
        const float contentSize = 124;
        var band = ui.Cover(Color.White).Named("band").At(5, 5, 100, Band).AlongTop(5);
        var name = ui.Word("", 30).At(0, 8, 100, Band - 6).AlongTop(16);
        var glow = ui.Picture("parts/halo").Sized(contentSize * 2.4f, contentSize * 1.7f).Centered(0, (Band - Price) / 2);
        glow.Image.Color = "#FFB45438";
        var contents = Contents(ui, contentSize);
        // with a note below them, they shrink towards the name
        contents.RectTransform.Pivot = new(0.5f, 1);
        // Between margins of 58 and 82 the contents have a height of 170. At 0.76, the share given
        // below, that is 129, so they end at 187, above the note that starts at 196. This needs
        // the pivot on the upper edge: shrinking around the middle, they would end at about 208
        // and run into the note.
        contents.Filling(10, Band + 6, 10, Price + 18);
        var about = AtFoot(ui.Word("", 25), 10, Price + 16, 34);
        var tag = Corner(ui.Tag(" "));
        var time = ui.Amount("", 24);
        time.Text.SmallestSize = 16;
        var clock = ui.Row(6, ui.Icon("time", 34), time).At(14, 10, 150, 40);
        clock.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        var price = AtFoot(ui.Button("blue", " ", size: 34).Named("buy"), 14, 14, Price);
        var banner = Banner(ui, 6, Band + 8);
        var ring = ui.Picture("parts/ring").Filling(-11, -11, -11, -11).Hidden();
        var ware = ui.Panel(337, WareHeight, children: [band, glow, name, contents, about, clock, price, ring, banner, tag]).Named("ware");
        return ware.With(new DisplayProduct
        {
            banner = banner,
            shareBesideNote = 0.76f,
            highlight = ring,
            band = band.Image,
            nameText = name.Text,
            descriptionText = about.Text,
            costText = price.Text,
            tag = tag,
            bonusText = tag.Text,
            timer = clock,
            timerText = time.Text,
            button = price.Button,
            look = price.Part<ButtonLook>(),
            contents = contents.Part<ProductContents>(),
        });
    }

    /// <summary>
    /// The caller chooses the size, and each thing that the pool's template makes gets it: 128 on a
    /// shelf, 124 in a frame, 170 in the purchase dialog.
    /// </summary>
    static SceneObject Contents(Ui ui, float size) =>
        ui.Row(18).With(new ProductContents { pool = new(Templates.Make("content", () => Content(ui, size)).Part<ProductContent>()) });

    static SceneObject Content(Ui ui, float size)
    {
        var plus = ui.Word("+", 40);
        var count = ui.Word("", 32);
        var picture = ui.Icon("gold", size).With(new LayoutElement { Minimum = new(size) });
        picture.Image.KeepsShape = true;
        // The card reserves only its own width, about 89 at a size of 124. ContentRow reserves a
        // square instead, because its rows stand below each other and have to line up.
        var card = ui.Card(size / 1.4f, "hero-marda-quill").With(new LayoutElement { Minimum = new(size / 1.4f, size) });
        return ui.Row(10, plus, picture, card, count).With(new ProductContent
        {
            plus = plus,
            picturePlace = picture,
            picture = picture.Image,
            cardPlace = card,
            card = card.Part<CardPicture>(),
            count = count.Text,
        });
    }

    [Template]
    public static SceneObject PurchaseConfirmationDialog(Ui ui)
    {
        const float width = 980, height = 760, boothHigh = 473, dark = 344;
        var title = ui.Title("");
        var booth = ui.Picture("scenes/market").At(0, 0, width - 10, boothHigh);
        // These places count from the view, which starts at 97 in the window. The shade covers 234
        // to 344 and the plain ground all below that. The mask cuts the booth, 473 high, to the
        // view's 448.
        var dusk = ui.Group(
            Ui.Nightfall("#1A2444").At(0, dark - 110, 0, 110).AlongTop(0),
            Ui.New("night").Filling(0, dark, 0, 0).With(new RoundedBox { Radius = 0, Color = "#1A2444", CatchesTouches = false }));
        var view = Ui.New("view").At(5, 97, width - 10, 448).With(new Mask()).Add(booth, dusk);
        var (badge, info) = (ui.Icon("league-rope", 44), ui.Word("", 30));
        var inLeague = ui.Row(10, badge, info).At(40, 318, width - 80, 44);
        var names = ui.Word("", 30).At(40, 496, width - 80, 44);
        var sale = ui.Sentence("", 27).At(50, 552, width - 100, 76);
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var contents = Contents(ui, 170).At(40, 126, width - 80, 190);
        // The spread into an array runs the query once, so the row and vaultContents below refer
        // to the same four rewards. A bare Select would build new ones each time it was read, and
        // the dialog would fill rewards that nobody sees. Four of 204 with three gaps of 14 take
        // 858 of the row's 900.
        SceneObject[] held = [.. Enumerable.Range(0, 4).Select(_ => Pieces.Reward(ui).With(new LayoutElement { Minimum = new(204, 160) }))];
        var row = ui.Row(14, held).At(40, 370, width - 80, 170);
        // The two buttons mirror each other: this one covers 94 to 470, the other 510 to 886,
        // which leaves 94 on either side of the window. A change to one width needs a change to
        // both positions.
        var no = ui.Button("blue", "$BTN_CANCEL").Named("cancel").At(94, height - 118, 376, 90);
        var yes = ui.Button("amber", " ", size: 40).Named("confirm").At(width - 470, height - 118, 376, 90);
        var window = ui.Window(width, height, title, view, contents, inLeague, names, row, sale, no, yes, close);
        return Dialogs.Modal(ui, window, new PurchaseConfirmationDialog
        {
            titleText = title.Text,
            infoText = info.Text,
            leagueBadge = badge.Image,
            namesText = names.Text,
            saleText = sale.Text,
            cancelButton = no.Button,
            closeButton = close.Button,
            confirmButton = yes.Button,
            contents = contents.Part<ProductContents>(),
            vaultContents = [.. held.Select(one => one.Part<DisplayReward>())],
            vaultRow = row,
            booth = booth,
            dusk = dusk,
        });
    }
}
