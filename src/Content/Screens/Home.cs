using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

static class Home
{
    [Template] public static SceneObject YourFortressScreen(Ui ui)
    {
        var name = ui.Word("", 32, TextAlignment.Left);
        var level = ui.Badge("", "blue");
        var medals = ui.Amount("", 24);
        var (gold, crystals, spirit, crowns) = (ui.Money("gold"), ui.Money("crystals"), ui.Money("spirit"), ui.Money("crowns"));
        var raid = ui.Button("amber", "$BTN_RAID", "raid", 56, 100).Named("raid");
        return ui.Group(
            ui.Panel(424, 116, children:
            [
                ui.Face("portraits/marda-quill").At(13, 9), name.At(124, 16, 200, 42), ui.Icon("league-rope").At(332, 14),
                medals.At(324, 74, 80, 34), level.At(16, 70),
            ]).At(Hang.TL, 24, 20, 424, 116),
            gold.At(Hang.TR, 794, 28, 266, 56), crystals.At(Hang.TR, 1090, 28, 228, 56),
            spirit.At(Hang.TR, 1348, 28, 206, 56), crowns.At(Hang.TR, 1584, 28, 186, 56),
            raid.At(Hang.BR, 1512, 908, 384, 148)).With(new YourFortressScreen
        {
            playerName = name.Text,
            level = level.Text,
            medals = medals.Text,
            gold = gold.Find("amount")!.Text,
            crystals = crystals.Find("amount")!.Text,
            pep = spirit.Find("amount")!.Text,
            crowns = crowns.Find("amount")!.Text,
            raid = raid.Button,
        });
    }
}
