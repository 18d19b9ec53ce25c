using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;

namespace Content.Gallery;

static class Lists
{
    [Template] public static SceneObject GalleryLists(Ui ui)
    {
        string[] languages = ["English", "Deutsch", "Français", "Donaudampfschifffahrtsgesellschaft", "Italiano", "Português", "Türkçe"];
        var closed = ui.Choice().At(60, 130);
        var open = ui.Choice().At(520, 300);
        var wordy = ui.Choice().At(60, 300);
        closed.Add(new Told<FluidPopupList>(choice => choice.SetListData(languages)));
        wordy.Add(new Told<FluidPopupList>(choice =>
        {
            choice.SetListData(languages);
            choice.SelectedIndex = 3;
        }));
        open.Add(new Told<FluidPopupList>(choice =>
        {
            choice.SetListData(languages);
            choice.SelectedIndex = 2;
            choice.ActivationButton.Clicked.Send();
        }));
        var hand = ui.ItemList(() => ui.Card(160, "hero-marda-quill").Sized(160, 224), 20).At(60, 560, 840, 260);
        hand.Add(new Told<FluidScrollList>(list =>
        {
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
    [Template] public static SceneObject GalleryLongList(Ui ui) => ui.Group(
        ui.Cover("#2C4068"),
        LongList(ui).Sized(500, 800).Centered());

    static SceneObject LongList(Ui ui)
    {
        var list = ui.LongList(500);
        return list.With(new Thousand { list = list.Part<FluidDynamicScrollRect>(), column = list.Find("column")!.Transform });
    }

    static SceneObject Row(Ui ui, int place)
    {
        var row = ui.Entry(
                500,
                Thousand.RowHeight - 10,
                EntryLook.Plain,
                ui.Icon("medals", 48).At(16, 14),
                ui.Word("", 28, TextAlignment.Left).At(80, 18, 380, 40))
            .Filling(0, 0, 0, 10);
        return ui.Group(row).Named($"row-{place}")
            .Sized(500, Thousand.RowHeight)
            .With(new LayoutElement { Preferred = new(-1, Thousand.RowHeight) });
    }

    sealed class Thousand : Component
    {
        public const float RowHeight = 86;

        readonly string[] names = [.. Enumerable.Range(1, 1000).Select(number => $"Player {number}")];
        int first;

        public required FluidDynamicScrollRect list;
        public required Transform column;

        protected override void OnStart()
        {
            var ui = new Ui();
            list.Content!.SizeDelta = list.Content.SizeDelta with { Y = RowHeight * names.Length + 1 };
            list.ItemBufferSize = 2;
            list.Acquire = Move;
            list.Init(RowHeight, 1);
            list.ResetPositions();
            for (var i = 0; i < list.RowsNeeded; i++)
            {
                var row = Row(ui, i);
                column.SceneObject.Add(row);
                row.Text.Text = names[i];
            }
        }

        void Move(FluidDynamicScrollRect.Direction direction)
        {
            var down = direction == FluidDynamicScrollRect.Direction.Down;
            var row = column.Children[down ? 1 : column.Children.Count - 1];
            row.SiblingIndex = down ? column.Children.Count - 1 : 1;
            first += down ? 1 : -1;
            row.SceneObject.Text.Text = names[down ? first + list.RowsNeeded - 1 : first];
        }
    }
}
