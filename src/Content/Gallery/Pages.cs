/*
 * Shows a full page with tabs, money, ribbon, tags and cards, and separately the special materials
 * that pictures can have. GalleryPage lays its parts out by fixed positions and leaves the row of
 * cards to Cards, which shows the shapes side by side with a tilted and a greyed one.
 * GalleryMaterials puts one picture under three materials, so that only the material differs.
 */
using System.Numerics;
using Engine;
using Engine.Interface;
using TolmCommon.Client;

namespace Content.Gallery;

static class Pages
{
    [Template]
    public static SceneObject GalleryPage(Ui ui)
    {
        // The three tabs share this group, and it must also be attached to the page below.
        var tabs = new ToggleGroup();
        return ui.Group(
            ui.Cover("#2C4068"),
            ui.Page(
                    ui.Icon("cards"),
                    "Cards",
                    ui.Close(),
                    ui.Money("gold", "12,480", "/20,000").At(Hang.TR, 1414, 50, 306, 56),
                    ui.Money("crowns", "145", plus: ui.Button("amber", icon: "plus", iconSize: 30)).At(Hang.TR, 1180, 50, 200, 56),
                    ui.Tab("hero", "Heroes", tabs, chosen: true).At(Hang.TL, 76, 146),
                    ui.Tab("spell", "Spells", tabs).At(Hang.TL, 362, 146),
                    ui.Tab("room", "Rooms", tabs).At(Hang.TL, 648, 146),
                    ui.Well(),
                    ui.Ribbon("Victory").At(Hang.T, 490, 280, 940, 152),
                    ui.Heading("Offers", "#CF3F4E").At(Hang.TL, 84, 260),
                    ui.Tag("-50%").At(Hang.TL, 320, 266),
                    ui.Tag("New", "red").At(Hang.TL, 420, 266),
                    Cards(ui).At(Hang.TL, 100, 660, 1500, 330),
                    ui.Face("avatars/fox").At(Hang.TL, 100, 500),
                    ui.Face("portraits/marda-quill", 160).At(Hang.TL, 230, 470),
                    ui.Stars(2).At(Hang.TL, 440, 520))
                .With(tabs));
    }

    [Template]
    public static SceneObject GalleryMaterials(Ui ui)
    {
        var dark = ui.Cover("#121A34C8");
        // The cover is added last, so it darkens the pictures and the button except where the
        // material leaves holes.
        dark.Image.Material = Ui.WithHoles().Set("_v0", new Vector4(0.2f, 0.6f, 0.09f, 0.1f)).Set("_v2", new Vector4(4, 1, 2, 1));
        var shining = ui.Picture("vaults/crystal-closed").Centered(-200);
        var pulsing = ui.Picture("vaults/crystal-closed").Centered(200);
        shining.Image.Material = Ui.Shining;
        pulsing.Image.Material = Ui.Pulsing;
        var filled = ui.Picture("vaults/crystal-closed").Centered(600);
        // Copied before the fill is set; setting it on Ui.Filling itself would change the shared
        // material for its other users.
        filled.Image.Material = Ui.Filling.Copy().Set("_Fill", 0.6f);
        return ui.Group(
            ui.Cover("#5F8AA0"),
            shining,
            pulsing,
            filled,
            ui.Button("amber", "Here").At(200, 380),
            dark);
    }

    static SceneObject Cards(Ui ui)
    {
        // Tilt and greying are set on the finished card, which is why these two are made ahead of
        // the row.
        var tilted = ui.Card(200, "powder-keg", CardShape.Spell, 2, ui.Cost("3"));
        tilted.Transform.LocalEulerAngles = new(0, 0, 6);
        var grey = ui.Card(200, "hero-ruel-emptycoat", CardShape.Hero, 3);
        grey.Part<CardPicture>().Greyed = true;
        // Four cards of 200, one of 110 and four gaps of 50 make 1110, which fits the 1500 the
        // page gives the row.
        return ui.Row(
            50,
            ui.Card(200, "hero-marda-quill", children: [ui.Cost("4"), ui.Level("7")]),
            ui.Card(
                200,
                "twin-shafts",
                CardShape.Ability,
                1,
                ui.Cost("2"),
                ui.Level("3", "magical")),
            tilted,
            grey,
            ui.Card(110, "room-seat-hall", rarity: 1));
    }
}
