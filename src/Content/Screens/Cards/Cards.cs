using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>Cards as all screens show them.</summary>
static class Cards
{
    const float SmallestNumber = 22, LevelSize = 28;

    /// <summary>A card with all its badges, as wide as asked and 1.4 times as high. The bar of copies hangs below it.</summary>
    public static SceneObject Face(Ui ui, float width) => Face(ui, width, new DisplayCard());

    /// <summary>A card's place in a party. While it has no card, one sees a lock there.</summary>
    public static SceneObject Place(Ui ui, float width) =>
        ui.Inset(width, width * 1.4f, ui.Icon("lock", width * 0.42f).Centered(), Face(ui, width).At(0, 0));

    public static SceneObject Face(Ui ui, float width, DisplayCard look)
    {
        var cost = ui.Cost("");
        var level = ui.Level("");
        var name = ui.Word("", 28).At(-6, 282, 212, 40);
        var copies = Copies(ui, 138, 27, 21).At(31, 298);
        var closed = ui.Icon("lock", 72).At(64, 96);
        var face = ui.Card(width, "room-guardroom", children: [cost, level, name.Hidden(), closed.Hidden(), copies.Hidden()]);
        // on small cards the numbers are drawn larger, so that they stay legible
        level.Transform.LocalScale = new(Math.Max(1, SmallestNumber / (LevelSize * width / 200)));
        var missing = ui.Cover("#1A22409E").Hidden();
        var line = ui.Cover("#FFD98AE6").Hidden();
        line.RectTransform.SizeDelta = new(0, 4);
        missing.Image.CatchesTouches = line.Image.CatchesTouches = false;
        face.Find("window")!.Add(missing, line);
        look.picture = face.Part<CardPicture>();
        look.costBadge = cost;
        look.levelBadge = level;
        look.cardName = name;
        look.lockSign = closed.Image;
        look.copies = copies.Part<CopiesBar>();
        look.missing = missing.RectTransform;
        look.risingLine = line.RectTransform;
        return face.With(look);
    }

    /// <summary>A card as a wide picture with its name, for lists in which many are to be seen at once.</summary>
    public static SceneObject Wide(Ui ui, float width, float height)
    {
        var cost = ui.Cost("").Hidden();
        var level = ui.Icon("physical", 52).Add(ui.Word("", 24).Filling()).At(width - 50, height - 86);
        var name = ui.Word("", 24).At(9, height - 39, width - 18, 32);
        name.Text.SmallestSize = 15;
        var closed = ui.Icon("lock", 52).Centered(0, -8).Hidden();
        var copies = Copies(ui, 138, 27, 21).Hidden();
        var face = ui.WideCard(width, height, "room-guardroom", cost, name, level, closed, copies);
        return face.With(new DisplayCard
        {
            picture = face.Part<CardPicture>(),
            costBadge = cost,
            levelBadge = level,
            cardName = name,
            lockSign = closed.Image,
            copies = copies.Part<CopiesBar>(),
        });
    }

    public static SceneObject Copies(Ui ui, float width, float height, float size)
    {
        var bar = ui.Bar("blue", 0, "0/0", size).Filling();
        var arrow = ui.Icon("upgrade", height * 1.53f).At(-height * 0.53f, -height * 0.27f);
        return Ui.New("copies").Sized(width, height).Add(bar, arrow).With(new CopiesBar
        {
            fill = Ui.FillOf(bar),
            text = bar.Part<FluidText>(),
            arrow = arrow.Image,
        });
    }

    /// <summary>A card's level, and the bar that fills with the copies that were just won, 400 x 90.</summary>
    public static SceneObject Won(Ui ui)
    {
        var level = ui.Word("", 28, TextAlignment.Left).At(0, 0, 400, 36);
        var copies = Copies(ui, 300, 40, 26).At(0, 44);
        var hop = new Clip().Scale("copies", Curve.Through((0, 1), (0.08f, 1.2f), (0.3f, 1)));
        var motion = new Animator(new AnimatorState("Still"), new(WonCopies.Full, hop))
        {
            InRealTime = true,
        };
        return Ui.New("copies-won").Sized(400, 90).Add(level, copies)
            .With(motion, new WonCopies { currentLevelText = level.Text, copies = copies.Part<CopiesBar>(), animator = motion });
    }

    /// <summary>The same bar below a card, as wide as the card.</summary>
    public static SceneObject WonBelow(Ui ui, float width)
    {
        var copies = Copies(ui, width, 44, 30).At(0, 0);
        return Ui.New("copies-below").Sized(width, 44).Add(copies).With(new WonCopies { copies = copies.Part<CopiesBar>() });
    }
}
