/*
 * Lays out buttons, toggles, sliders, bars, inputs and text samples at fixed places, so that their
 * looks can be compared side by side. In forces a control into a given SelectionState through its
 * ControlLook, which lets highlighted and disabled looks stand next to normal ones without any
 * input. Written prepares the one input field that has text and focus. No callback here reads a
 * player, so the scenes have no Resident.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;

namespace Content.Gallery;

/// <summary>All controls in all their states, to compare with the drawings.</summary>
static class Controls
{
    [Template]
    public static SceneObject GalleryButtons(Ui ui)
    {
        var page = ui.Group(ui.Cover("#2C4068"));
        string[] colors = ["amber", "blue", "red", "night"];
        // Each color fills a row and each state a column: row 2 with state 3 lands at 1270, 300.
        // The cast relies on SelectionState having values 0 to 3, and the label prints the name of
        // the value.
        for (var row = 0; row < colors.Length; row++)
            for (var state = 0; state < 4; state++)
            {
                page.Add(
                    In((SelectionState)state, ui.Button(colors[row], $"{(SelectionState)state}", state == 1 ? "raid" : ""))
                        .At(40 + state * 410, 40 + row * 130));
            }
        // The squares run down at the right edge, 110 apart, while the tiles run across below the
        // buttons, 160 apart.
        for (var state = 0; state < 4; state++)
        {
            page.Add(In((SelectionState)state, ui.Square("settings")).At(1700, 40 + state * 110));
            page.Add(In((SelectionState)state, ui.Tile("missions", "Missions")).At(40 + state * 160, 580));
        }
        return page.Add(
            ui.Button("amber", "Raid", "raid", 56, 100).At(720, 570, 384, 148),
            ui.Button("blue", "Spielerhilfeeinstellungen", "build").At(1140, 600, 376, 90),
            ui.Button("blue", "Donaudampfschifffahrtsgesellschaftskapitän").At(1140, 720, 376, 90),
            ui.Link("$BTN_OK", "").At(1140, 840),
            ui.Link("Datenschutzbestimmungen", "").At(1140, 950),
            ui.Word("Names and buttons", 38, TextAlignment.Left).At(40, 760, 500, 50),
            ui.Amount("12,480", 30).At(40, 820),
            ui.Sentence("Sentences wrap into lines of about equal length, also when they are longer than others.").At(40, 870, 600, 120),
            ui.Word("Ελλάδα ★ שלום 漢字 Ёж Ğüş", 34, TextAlignment.Left).At(40, 1000, 700, 50),
            ui.Word("Pay <sprite=20>1,200 or <color=orange><sprite=21>30</color>", 34, TextAlignment.Left).At(760, 860, 700, 50),
            ui.Badge("3").At(760, 780),
            ui.Badge("2d", "blue").At(830, 780),
            ui.Badge("1,234").At(920, 780));
    }

    [Template]
    public static SceneObject GalleryControls(Ui ui)
    {
        // The remainder runs through 1, 2, 0, so the three entry looks alternate. Twelve rows of
        // 86 come to 1032, far more than the list's 420, so there is something to scroll.
        var rows = Enumerable.Range(1, 12).Select(i => ui.Entry(400, 86, (EntryLook)(i % 3), ui.Word($"Row {i}", 28).Filling())).ToArray();
        // Kept in a variable because the window holds the list and the scrollbar needs the same
        // object. The bar's top and height, 120 and 420, repeat the list's and must change with
        // them.
        var list = ui.Scroll(items: rows).At(60, 120, 500, 420);
        return ui.Group(
            ui.Cover("#2C4068"),
            ui.Window(
                1500, 800,
                ui.Title("Controls"),
                list,
                ui.Scrollbar(list).At(580, 120, 16, 420),
                ui.Toggle().At(680, 130),
                ui.Toggle(on: true).At(810, 130),
                In(SelectionState.Highlighted, ui.Toggle()).At(940, 130),
                In(SelectionState.Highlighted, ui.Toggle(on: true)).At(1070, 130),
                In(SelectionState.Disabled, ui.Toggle()).At(1200, 130),
                In(SelectionState.Disabled, ui.Toggle(on: true)).At(1330, 130),
                ui.Slider(0).At(680, 230),
                ui.Slider(0.6f).At(680, 300),
                ui.Slider(1).At(680, 370),
                In(SelectionState.Highlighted, ui.Slider(0.3f)).At(1100, 230, 340, 36),
                In(SelectionState.Disabled, ui.Slider(0.3f)).At(1100, 300, 340, 36),
                ui.Bar("blue", 0.45f, "182/405").At(680, 450, 300, 36),
                ui.Bar("red", 0.02f).At(1000, 450, 300, 36),
                ui.Bar("green", 1).At(680, 510, 300, 36),
                ui.Bar("teal", 0).At(1000, 510, 300, 36),
                ui.Input("Write something").At(680, 580, 360, 76),
                Written(ui).At(1060, 580, 360, 76),
                ui.RangeSlider(1, 50, 8, 30).At(680, 700),
                ui.Tray(
                        214, 52,
                        ui.Icon("protection", 58).At(2, -4),
                        ui.Amount("11:42:08").At(66, 4, 140, 44))
                    .At(1100, 370)));
    }

    /// <summary>
    /// The text is set before the focus is given, so the field gains focus already filled.
    /// </summary>
    static SceneObject Written(Ui ui) => ui.Input("").With(new Told<FluidInputField>(field =>
    {
        field.Text = "Donaudampfschifffahrtsgesellschaft";
        field.Focus();
    }));

    /// <summary>
    /// Works for any control that has a ControlLook part, toggles and sliders as well as buttons.
    /// It returns the object it was given, so that At can follow.
    /// </summary>
    static SceneObject In(SelectionState state, SceneObject button)
    {
        button.Part<ControlLook>().Pretended = state;
        return button;
    }
}
