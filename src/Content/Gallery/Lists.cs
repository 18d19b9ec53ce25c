/*
 * Shows the list widgets: pop-up choices in three states, a scrolling row of cards, and a long
 * list of names. The pop-ups and the card row are filled by actions handed to Told, while the long
 * list is filled by the Thousand component when it starts. LongList is built once inside the
 * window of GalleryLists and once alone in GalleryLongList, so a change to it or to Row shows in
 * both.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;

namespace Content.Gallery;

static class Lists
{
    [Template]
    public static SceneObject GalleryLists(Ui ui)
    {
        string[] languages =
            ["English", "Deutsch", "Français", "Donaudampfschifffahrtsgesellschaft", "Italiano", "Português", "Türkçe"];
        var closed = ui.Choice().At(60, 130);
        var open = ui.Choice().At(520, 300);
        var wordy = ui.Choice().At(60, 300);
        closed.Add(new Told<FluidPopupList>(choice => choice.SetListData(languages)));
        // Index 3 is the longest word, which tests how the closed choice copes with a text too
        // wide for it.
        wordy.Add(new Told<FluidPopupList>(choice =>
        {
            choice.SetListData(languages);
            choice.SelectedIndex = 3;
        }));
        // Sending Clicked on the activation button opens the choice the way a press would; the
        // data and the selection are set first, so the list opens already filled.
        open.Add(new Told<FluidPopupList>(choice =>
        {
            choice.SetListData(languages);
            choice.SelectedIndex = 2;
            choice.ActivationButton.Clicked.Send();
        }));
        var hand = ui.ItemList(() => ui.Card(160, "hero-marda-quill").Sized(160, 224), 20).At(60, 560, 840, 260);
        hand.Add(new Told<FluidScrollList>(list =>
        {
            // Six cards of 160 take 960 even without gaps, more than the 840 of the list, so there
            // is something to scroll.
            for (var i = 0; i < 6; i++) list.InsertListItem(immediate: true);
        }));
        return ui.Group(
            ui.Cover("#2C4068"),
            ui.Window(
                1500, 860,
                ui.Title("Lists"),
                hand,
                closed,
                wordy,
                open,
                ui.Inset(520, 700, LongList(ui).Filling(10, 10, 10, 10)).At(940, 120)));
    }

    /// <summary>A list of a thousand rows that makes objects only for the dozen on the screen.</summary>
    [Template]
    public static SceneObject GalleryLongList(Ui ui) => ui.Group(
        ui.Cover("#2C4068"),
        LongList(ui).Sized(500, 800).Centered());

    static SceneObject LongList(Ui ui)
    {
        // The row template is handed over by its LayoutElement, which Row must therefore keep
        // adding.
        var list = ui.LongList(spacing: 10);
        return list.With(new Thousand { rows = new(list, Templates.Make("row", () => Row(ui)).Part<LayoutElement>()) });
    }

    static SceneObject Row(Ui ui)
    {
        // One constant sets both the drawn height and the preferred one, so the two can't drift
        // apart.
        const float height = 76;
        var name = ui.Word("", 28, TextAlignment.Left).At(80, 18, 380, 40);
        return ui.Entry(500, height, EntryLook.Plain, ui.Icon("medals", 48).At(16, 14), name)
            .With(new LayoutElement { Preferred = new(-1, height) });
    }

    sealed class Thousand : Component
    {
        readonly string[] names = [.. Enumerable.Range(1, 1000).Select(number => $"Player {number}")];

        public required LongRows<LayoutElement> rows;

        /// <summary>
        /// The word in the row starts empty and gets its text here; whatever else should differ
        /// between rows must be written in this action too.
        /// </summary>
        protected override void OnStart() => rows.Show(names, (row, name) => row.SceneObject.Text.Text = name);
    }
}
