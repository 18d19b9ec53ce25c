using Engine;
using Engine.Graphics;
using Engine.Interface;
using ZarnClient.Audio;
using ZarnClient.UI;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    /// <summary>The red cross that closes a large window.</summary>
    public SceneObject Close() => Square("close", "red", 70).Named("close").At(Hang.TR, 1786, 39);

    /// <summary>The button that leads back to the previous page.</summary>
    public SceneObject Back() => Square("back", "blue", 70, Closing).Named("back").At(Hang.TL, 66, 39);

    /// <summary>
    /// A large window. Its content is placed as it was drawn and attached to the window's edges. The first piece is an icon or the back
    /// button.
    /// </summary>
    public SceneObject Page(SceneObject first, string title, SceneObject close, params ReadOnlySpan<SceneObject> children)
    {
        if (first.Name != "back") first.At(Hang.TL, 68, 40, 76, 76);
        var page = New("page").Filling().With(new WidthFitter());
        return page.Add(
            Shadow().Filling(12, 8, 12, -8),
            Part("panel", catchesTouches: true).Filling(40, 28, 40, 28),
            New("lining").Filling(46, 131, 46, 36).With(new Lining { CatchesTouches = false }),
            Part("band").At(Hang.T, 45, 33, 1830, 96).AlongTop(45),
            Picture("parts/nail").At(Hang.TL, 51, 39), Picture("parts/nail").At(Hang.TR, 1857, 39),
            first, Word(title, 52, TextAlignment.Left).Named("title").At(Hang.TL, 160, 46, 700, 68), close).Add(children);
    }

    /// <summary>The dark area behind a large window's content, from that height down.</summary>
    public SceneObject Well(float top = 242) => Part("inset").Filling(60, top, 60, 48).Named("well");

    /// <summary>One tab of a row; they are 286 units apart.</summary>
    public SceneObject Tab(string icon, string text, ToggleGroup group, bool chosen = false)
    {
        var content = Row(14, Icon(icon, 52), Word(text, 30));
        content.Part<HorizontalLayoutGroup>().Padding = new(16, 0, 16, 0);
        var tab = Choice(content, group).Named("tab").Sized(268, 74);
        tab.Part<FluidToggle>().SetQuietly(chosen);
        return tab;
    }

    /// <summary>A button of which one in a group is selected. That one is blue with a ring.</summary>
    public SceneObject Choice(SceneObject content, ToggleGroup group)
    {
        var choice = Block("night", content, new SoundToggle { Group = group, clipID = UIAudioClipID.ButtonClick2 });
        choice.Add(new TabLook
        {
            Toggle = choice.Part<FluidToggle>(),
            Look = choice.Part<ButtonLook>(),
            Off = Faces("night"),
            On = Faces("blue"),
        });
        return choice;
    }

    /// <summary>A row of pieces, centred in the available width.</summary>
    public SceneObject Row(float spacing, params ReadOnlySpan<SceneObject> children) =>
        New("row").With(new HorizontalLayoutGroup { Alignment = TextAlignment.Center, Spacing = spacing }).Add(children);

    /// <summary>A column of pieces.</summary>
    public SceneObject Column(float spacing, params ReadOnlySpan<SceneObject> children) =>
        New("column").With(new VerticalLayoutGroup { Alignment = TextAlignment.Upper, Spacing = spacing }).Add(children);

    /// <summary>A currency with the player's amount ("amount") and its limit ("capacity").</summary>
    public SceneObject Money(string icon, string amount = "0", string capacity = "", SceneObject? plus = null)
    {
        var numbers = New("numbers").Filling(54, 0, plus is null ? 20 : 66, 0)
            .With(new HorizontalLayoutGroup { Alignment = TextAlignment.Right, Spacing = 3 })
            .Add(Amount(amount, 30).Named("amount"), Sentence(capacity, 22).Named("capacity"));
        var limit = numbers.Find("capacity")!.Text;
        (limit.Wraps, limit.Color) = (false, Quiet);
        var money = Tray(206, 56, Icon(icon, 68).At(-14, -6), numbers).Named("currency-" + icon);
        return plus is null ? money : money.Add(plus.Named("plus").At(Hang.TR, 1920 - 52, 4, 46, 48));
    }

    /// <summary>A ribbon with the result of a battle or the like.</summary>
    public SceneObject Ribbon(string text, float size = 84) =>
        New("ribbon").Sized(940, 152).Add(Part("ribbon"), Word(text, size).Filling(110, 0, 110, 22));

    /// <summary>The name of a category on a strip in its colour.</summary>
    public SceneObject Heading(string text, Color color)
    {
        var strip = Part("heading").Filling(-3, -3, -31, -3);
        strip.Image.Color = color;
        return Around(Word(text, 32), strip, 120, 50, 26, 60).Named("heading");
    }

    /// <summary>A label that is stuck on at an angle, for discounts and new things.</summary>
    public SceneObject Tag(string text, string color = "yellow")
    {
        var word = Word(text, 25);
        (word.Text.OutlineWidth, word.Text.Color) = (0, color == "yellow" ? Ink : Cream);
        var tag = Around(word, Part("tag-" + color), 50, 44, 15, 15).Named("tag");
        tag.Transform.LocalEulerAngles = new(0, 0, -7);
        return tag;
    }

    /// <summary>A portrait in a circle with a coloured edge ("edge").</summary>
    public SceneObject Face(string picture, float size = 98)
    {
        var edge = Part("disc", -2).Named("edge");
        edge.Image.Color = "#C4924A";
        var outline = Part("disc");
        outline.Image.Color = Ink;
        var window = New("window").Filling(7, 7, 7, 7).With(new Mask { Shape = Sprites.Find("parts/disc") });
        return New("face").Sized(size, size).Add(outline, edge, window.Add(Picture(picture).Filling().Named("picture")));
    }

    public SceneObject Stars(int won, int total = 3, float size = 44)
    {
        var stars = Row(4).Named("stars").Sized((size + 4) * total, size);
        for (var i = 0; i < total; i++) stars.Add(Icon(i < won ? "star-full" : "star-empty", size));
        return stars;
    }
}

/// <summary>Changes the colour of a tab when it is selected.</summary>
public sealed class TabLook : Component
{
    public required FluidToggle Toggle { get; init; }
    public required ButtonLook Look { get; init; }
    public required Sprite?[] On { get; init; }
    public required Sprite?[] Off { get; init; }

    protected override void OnUpdate() => (Look.Chosen, Look.Faces) = (Toggle.IsOn, Toggle.IsOn ? On : Off);
}
