using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The window with an offer, or with what a player needs just now.</summary>
static class SpecialOffers
{
    [Template] public static SceneObject SpecialOfferDialog(Ui ui)
    {
        const float width = 1240, height = 640, margin = ZarnClient.UI.SpecialOfferDialog.Alone, band = 92;
        var title = ui.Word("", 46, TextAlignment.Left).Named("title");
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var purse = Pieces.Purse(ui).At(width - 1370, 18, 1260, 56);
        var offer = Store.Ware(ui, width - 2 * margin, height - band - 2 * margin, 210).Named("offer").At(margin, band + margin);
        var face = ui.Picture("art/hero-marda-quill").Filling(5, 5, 5, 5);
        var hero = ui.Panel(366, height - band - 2 * margin, children: [face]).Named("hero").At(margin, band + margin).Hidden();
        var big = offer.Part<DisplayProduct>();
        (big.buttonColor, big.isWholeOffer) = ("amber", true);
        big.band.Color = "#C2394C";
        var wares = Ui.New("wares").At(margin, band + 115, width - 2 * margin, Store.WareHeight).With(new GridLayoutGroup
        {
            CellSize = new(373, Store.WareHeight),
            Spacing = new(20),
            Constraint = GridConstraint.FixedColumnCount,
            ConstraintCount = 3,
            Alignment = TextAlignment.Center,
        });
        var window = ui.Window(width, height, title, hero, offer, wares, purse, close);
        title.At(margin, 0, 620, band);
        return Dialogs.Modal(ui, window, new SpecialOfferDialog
        {
            titleText = title.Text,
            exitButton = close.Button,
            purse = purse.Part<CurrencyResourcesDisplay>(),
            offer = big,
            heroPlace = hero,
            heroImage = face.Image,
            products = wares,
            productPool = new(Templates.Make("ware", () => Store.Ware(ui)).Part<DisplayProduct>()),
        });
    }
}
