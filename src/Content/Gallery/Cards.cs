using Engine;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Content.Gallery;

/// <summary>Cards in all their states, and the pages that show them, with a player who owns some.</summary>
static class Cards
{
    [Template] public static SceneObject GalleryCards(Ui ui)
    {
        (string Name, int Level, int Count)[] shown =
        [
            ("hero-marda-quill", 5, 34), ("hero-tobin-ashgrove", 5, 52), ("hero-gorrim-millward", 9, 520), ("hero-yewl-marrow", 12, 3), ("hero-hedda-stormkite", 0, 0), ("hero-brannoch-oxgate", 0, 0),
            ("powder-keg", 2, 1), ("room-guardroom", 4, 9), ("kiln-breath", 3, 0), ("map-stone-yard", 1, 0),
        ];
        return ui.Group(ui.Cover("#1B2648"), Row(0, 5, 220).Centered(0, -220), Row(5, 5, 150).Centered(0, 190)).With(new Somebody());

        SceneObject Row(int from, int count, float width)
        {
            SceneObject[] faces = [.. shown[from..(from + count)].Select(card => Screens.Cards.Face(ui, width).With(new Told<DisplayCard>(face =>
            {
                face.SetData(Card(card.Name, card.Level, card.Count));
                face.ShowActionPoints = true;
                (face.ShowLevel, face.ShowUpgradeOption) = (card.Level > 0, true);
                if (face.Card!.CardType == CardType.Ability) face.SetNonCountUpgradeStatus(true, true);
            })))];
            return ui.Row(48, faces).Sized(1700, width * 1.4f);
        }
    }

    static Card Card(string picture, int level, int count)
    {
        var looks = CardRenderingDataFacade.Instance;
        var row = Enumerable.Range(0, looks.Count).First(row => looks.GetImageName(row) == picture);
        return new() { CardId = looks.GetCardID(row), Level = level, Count = count };
    }

    /// <summary>Signs a player in where nobody is.</summary>
    sealed class Somebody : Component
    {
        protected override void OnWake()
        {
            if (LocalPlayer.Instance is not null) return;
            new LocalPlayer().Create();
            LocalPlayer.Instance!.Profile = new() { PlayerName = "Lampwright", Level = 7, LeagueLevel = 3, Gold = 12480, PEP = 310 };
        }
    }
}
