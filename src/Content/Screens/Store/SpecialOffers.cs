/*
 * Builds a modal window with one large offer and a scrolling grid of small ones over the same area
 * below the title, and hands both to the SpecialOfferDialog component. The pieces come from Store:
 * LargeOffer is built once, while Ware goes in as the template of a pool. No offer is chosen here.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The window with an offer, or with what a player needs just now.</summary>
static class SpecialOffers
{
    [Template]
    public static SceneObject SpecialOfferDialog(Ui ui)
    {
        const float width = 1240, height = 690, margin = 26, band = 92;
        var title = ui.Word("", 46, TextAlignment.Left).Named("title");
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var purse = Pieces.Purse(ui).At(width - 1370, 18, 1260, 56);
        var offer = Store.LargeOffer(ui).Named("offer").At(margin, band + margin, width - 2 * margin, height - band - 2 * margin);
        // Three cells of 373 and two gaps of 20 take 1159 of the scroll area's 1220. The height is
        // Store.WareHeight because Ware arranges its parts for that height.
        var grid = new GridLayoutGroup
        {
            CellSize = new(373, Store.WareHeight),
            Spacing = new(20),
            Padding = new(0, margin, 0, margin),
            Constraint = GridConstraint.FixedColumnCount,
            ConstraintCount = 3,
            Alignment = TextAlignment.Center,
        };
        var wares = ui.ScrollIfNeeded(grid, vertical: true).Named("wares").At(10, band, width - 20, height - band - 10);
        var window = ui.Window(width, height, title, offer, wares, purse, close);
        title.At(40, 0, 620, band);
        return Dialogs.Modal(ui, window, new SpecialOfferDialog
        {
            titleText = title.Text,
            exitButton = close.Button,
            purse = purse.Part<CurrencyResourcesDisplay>(),
            offer = offer.Part<DisplayProduct>(),
            products = wares.Part<FluidScrollRect>(),
            productPool = new(Templates.Make("ware", () => Store.Ware(ui)).Part<DisplayProduct>()),
        });
    }
}
