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
    public const float WareHeight = 310;

    const float Apart = 20, Band = 52, Price = 64;

    /// <summary>The button that leads there, with the number of free vaults to open.</summary>
    public static SceneObject Way(Ui ui)
    {
        var free = ui.Badge("").At(108, -16).With(Missions.Beating());
        var left = ui.Badge("", "blue").At(56, -16);
        return ui.Tile("store", "$BTN_STORE").Named("store").Add(free.Hidden(), left.Hidden()).With(new StoreHUDWidget
        {
            freeVaults = free,
            offer = left.Add(new EventTimerView { timerText = left.Text }),
        });
    }

    [Template] public static SceneObject StoreScreen(Ui ui)
    {
        var close = ui.Close();
        var purse = Pieces.Purse(ui).At(Hang.TR, 460, 50, 1260, 56);
        var tabs = Ui.New("tabs")
            .With(
                new ToggleGroup(),
                new HorizontalLayoutGroup { Spacing = 18, Alignment = TextAlignment.Left },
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

    static SceneObject Tab(Ui ui)
    {
        var sign = ui.Icon("gift", 52);
        var tab = ui.Choice(ui.Row(14, sign, ui.Word("", 30)), null!).Sized(268, 74);
        return tab.With(
            new LayoutElement { Minimum = new(268, 74) },
            new StoreTab { toggle = tab.Part<FluidToggle>(), title = tab.Text, sign = sign.Image });
    }

    static SceneObject Shelf(Ui ui)
    {
        var heading = ui.Heading("", Color.White);
        var grid = Ui.New("wares").With(new GridLayoutGroup
        {
            CellSize = new(337, WareHeight),
            Spacing = new(Apart),
            Constraint = GridConstraint.FixedColumnCount,
        });
        var shelf = Ui.New("shelf").With(new VerticalLayoutGroup { Spacing = 12, Alignment = TextAlignment.UpperLeft }).Add(heading, grid);
        return shelf.With(new DisplayProductCategory
        {
            title = heading.Text,
            banner = heading.Image,
            productsParentGrid = grid.Part<GridLayoutGroup>(),
            products = new(Templates.Make("ware", () => Ware(ui)).Part<DisplayProduct>()),
        });
    }

    public static SceneObject Ware(Ui ui, float width = 337, float height = WareHeight, float contentSize = 124)
    {
        var band = ui.Cover(Color.White).Named("band").At(5, 5, 100, Band).AlongTop(5);
        var name = ui.Word("", 30).At(0, 8, 100, Band - 6).AlongTop(16);
        var glow = ui.Picture("parts/halo").Sized(contentSize * 2.4f, contentSize * 1.7f).Centered(0, (Band - Price) / 2);
        glow.Image.Color = "#FFB45438";
        var contents = Contents(ui, contentSize).Filling(10, Band + 10, 10, Price + 54);
        var about = ui.Word("", 25).At(0, height - Price - 56, 100, 38).AlongTop(10);
        var tag = ui.Tag(" ");
        var corner = tag.RectTransform;
        corner.Pivot = new(1, 0.5f);
        corner.AnchorMin = Vector2.One;
        corner.AnchorMax = Vector2.One;
        corner.AnchoredPosition = new(-2, -22);
        var time = ui.Amount("", 24);
        time.Text.SmallestSize = 16;
        var clock = ui.Row(6, ui.Icon("time", 34), time).At(14, 10, 150, 40);
        clock.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        var price = ui.Button("blue", " ", size: 34).Named("buy").Filling(14, height - Price - 16, 14, 14);
        var ware = ui.Panel(width, height, children: [band, glow, name, contents, about, clock, tag, price]).Named("ware");
        return ware.With(new DisplayProduct
        {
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

    static SceneObject Contents(Ui ui, float size) =>
        ui.Row(18).With(new ProductContents { pool = new(Templates.Make("content", () => Content(ui, size)).Part<ProductContent>()) });

    static SceneObject Content(Ui ui, float size)
    {
        var plus = ui.Word("+", 40);
        var count = ui.Word("", 32);
        var picture = ui.Icon("gold", size).With(new LayoutElement { Minimum = new(size) });
        picture.Image.KeepsShape = true;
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

    [Template] public static SceneObject PurchaseConfirmationDialog(Ui ui)
    {
        const float width = 980, height = 680;
        var title = ui.Title("");
        var info = ui.Word("", 30).At(40, 318, width - 80, 44);
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var contents = Contents(ui, 170).At(40, 126, width - 80, 190);
        SceneObject[] held = [.. Enumerable.Range(0, 4).Select(_ => Pieces.Reward(ui).With(new LayoutElement { Minimum = new(204, 160) }))];
        var row = ui.Row(14, held).At(40, 370, width - 80, 170);
        var no = ui.Button("blue", "$BTN_CANCEL").Named("cancel").At(94, height - 118, 376, 90);
        var yes = ui.Button("amber", " ", size: 40).Named("confirm").At(width - 470, height - 118, 376, 90);
        return Dialogs.Modal(ui, ui.Window(width, height, title, contents, info, row, no, yes, close), new PurchaseConfirmationDialog
        {
            titleText = title.Text,
            infoText = info.Text,
            cancelButton = no.Button,
            closeButton = close.Button,
            confirmButton = yes.Button,
            contents = contents.Part<ProductContents>(),
            vaultContents = [.. held.Select(one => one.Part<DisplayReward>())],
            vaultRow = row,
        });
    }
}
