/*
 * Builds a still picture of the home screen from fixed numbers and words; no profile or game state
 * is read. GalleryHome places the pieces in one group and calls Profile, Place and Purse for the
 * parts that need several widgets. Lessons and Overlays also call GalleryHome as a backdrop, so
 * moving a piece here changes their pictures too.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;

namespace Content.Gallery;

/// <summary>The home screen as it was drawn, to compare the pieces with the drawing.</summary>
static class Home
{
    /// <summary>
    /// Positions count from the top left of a 1920 by 1080 drawing, whichever corner Hang names:
    /// Raid at 1512, 908 with 384 by 148 ends at 1896, 1056, which leaves 24 to both edges.
    /// </summary>
    [Template]
    public static SceneObject GalleryHome(Ui ui) => ui.Group(
        Profile(ui).At(Hang.TL, 24, 20, 424, 116),
        ui.Tray(
                214, 52,
                ui.Icon("protection", 58).At(2, -4),
                ui.Amount("11:42:08", 28, TextAlignment.Left).At(72, 4, 136, 44))
            .At(Hang.TL, 24, 152),
        Place(ui, "missions", "Missions", ui.Badge("3")).At(Hang.TL, 24, 236),
        Place(ui, "season", "Season", ui.Badge("2d", "blue")).At(Hang.TL, 24, 384),
        Place(ui, "guild", "Guild").At(Hang.TL, 24, 532),
        Place(ui, "mail", "Mail", ui.Badge("1")).At(Hang.TL, 24, 680),
        Purse(ui),
        ui.Square("settings").At(Hang.TR, 1824, 20),
        ui.Panel(304, 184, children:
        [
            ui.Icon("room", 72).At(18, 14),
            ui.Sentence("Place a guardroom", 24, TextAlignment.Left).At(106, 12, 180, 80),
            ui.Button("blue", "Go", size: 28).At(18, 108, 268, 62),
        ]).At(Hang.TR, 1592, 124),
        ui.Button("blue", "Build", "build", 38, 74).At(Hang.BL, 24, 940, 336, 116),
        ui.Tile("cards", "Cards").At(Hang.BR, 1016, 924, 144, 132).Add(ui.Badge("2").At(116, -16)),
        ui.Tile("store", "Store").At(Hang.BR, 1176, 924, 144, 132),
        ui.Tile("kingdom", "Kingdom").At(Hang.BR, 1336, 924, 144, 132),
        ui.Button("amber", "Raid", "raid", 56, 100).At(Hang.BR, 1512, 908, 384, 148));

    /// <summary>
    /// The bar's fill and its words are separate values: 182/405 is about 0.45, so change them
    /// together.
    /// </summary>
    static SceneObject Profile(Ui ui) => ui.Panel(424, 116, children:
    [
        ui.Face("portraits/marda-quill").At(13, 9),
        ui.Word("Lampwright", 32, TextAlignment.Left).At(124, 16, 200, 42),
        ui.Bar("blue", 0.45f, "182/405").At(123, 61, 196, 34),
        ui.Icon("league-kite").At(332, 14),
        ui.Amount("2,130", 24).At(324, 74, 80, 34),
        ui.Badge("7", "blue").At(16, 70),
    ]);

    static SceneObject Purse(Ui ui)
    {
        // The four widths and three gaps, 266 + 228 + 206 + 186 + 3 * 30, make the 976 given to At
        // below; a change to one must be carried to the other.
        var purse = ui.Row(
            30,
            ui.Money("gold", "12,480", "/20,000").Sized(266, 56),
            ui.Money("crystals", "1,940", "/5,000").Sized(228, 56),
            ui.Money("spirit", "310", "/1,500").Sized(206, 56),
            ui.Money("crowns", "145", plus: ui.Button("amber", icon: "plus", iconSize: 30)).Sized(186, 56));
        purse.RectTransform.Pivot = new(1, 0.5f);
        return purse.At(Hang.TR, 794, 28, 976, 56).With(new Shrinking { Taken = 470 + 150, Sharers = 1 });
    }

    /// <summary>
    /// Without a badge the loop adds nothing, as for the guild; two badges would land on the same
    /// spot.
    /// </summary>
    static SceneObject Place(Ui ui, string icon, string name, params ReadOnlySpan<SceneObject> badge)
    {
        var tile = ui.Tile(icon, name);
        foreach (var one in badge) tile.Add(one.At(108, -16));
        return tile;
    }
}
