using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    /// <summary>The red cross that closes a large window.</summary>
    public SceneObject Close() => Square("close", "red", 70).Named("close").At(Hang.TR, 1786, 39);

    /// <summary>The way back where a page lies below.</summary>
    public SceneObject Back() => Square("back", "blue", 70).Named("back").At(Hang.TL, 66, 39);

    /// <summary>
    /// The large window. What it holds is placed where it was drawn on the screen and hangs on the window's edges. Its first piece is
    /// an icon, or the way back.
    /// </summary>
    public SceneObject Page(SceneObject first, string title, SceneObject close, params ReadOnlySpan<SceneObject> children)
    {
        if (first.Name != "back") first.At(Hang.TL, 68, 40, 76, 76);
        var page = New("page").Filling().With(new WidthFitter());
        return page.Add(
            Shadow().Filling(12, 8, 12, -8),
            Part("panel", catchesTouches: true).Filling(40, 28, 40, 28),
            Part("band").At(Hang.T, 45, 33, 1830, 96).AlongTop(45),
            Picture("parts/nail").At(Hang.TL, 51, 39), Picture("parts/nail").At(Hang.TR, 1857, 39),
            first, Word(title, 52, TextAlignment.Left).Named("title").At(Hang.TL, 160, 46, 700, 68), close).Add(children);
    }

    /// <summary>The dark well that a large window's content lies in, from that far down.</summary>
    public SceneObject Well(float top = 242) => Part("inset").Filling(60, top, 60, 48).Named("well");

    /// <summary>One of a row of tabs. They are 286 apart.</summary>
    public SceneObject Tab(string icon, string text, ToggleGroup group, bool chosen = false)
    {
        var content = Row(14, Icon(icon, 52), Word(text, 30));
        content.Part<HorizontalLayoutGroup>().Padding = new(16, 0, 16, 0);
        var tab = Choice(content, group).Named("tab").Sized(268, 74);
        tab.Part<FluidToggle>().SetQuietly(chosen);
        return tab;
    }

    /// <summary>A block of which one in a group is chosen: that one is blue and ringed.</summary>
    public SceneObject Choice(SceneObject content, ToggleGroup group)
    {
        var choice = Block("night", content, new FluidToggle { Group = group });
        choice.Add(new TabLook { Toggle = choice.Part<FluidToggle>(), Look = choice.Part<ButtonLook>(), Off = Faces("night"), On = Faces("blue") });
        return choice;
    }

    /// <summary>Things side by side, in the middle of the room there is.</summary>
    public SceneObject Row(float spacing, params ReadOnlySpan<SceneObject> children) =>
        New("row").With(new HorizontalLayoutGroup { Alignment = TextAlignment.Center, Spacing = spacing }).Add(children);

    /// <summary>One below the other.</summary>
    public SceneObject Column(float spacing, params ReadOnlySpan<SceneObject> children) =>
        New("column").With(new VerticalLayoutGroup { Alignment = TextAlignment.Upper, Spacing = spacing }).Add(children);

    /// <summary>A currency with what one has of it ("amount") and how much there can be ("capacity").</summary>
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

    /// <summary>A banner for an outcome.</summary>
    public SceneObject Ribbon(string text, float size = 84) =>
        New("ribbon").Sized(940, 152).Add(Part("ribbon"), Word(text, size).Filling(110, 0, 110, 22));

    /// <summary>A category's name on a strip of its colour.</summary>
    public SceneObject Heading(string text, Color color)
    {
        var strip = Part("heading").Filling(-3, -3, -31, -3);
        strip.Image.Color = color;
        return Around(Word(text, 32), strip, 120, 50, 26, 60).Named("heading");
    }

    /// <summary>A slip stuck on askew, for discounts and what is new.</summary>
    public SceneObject Tag(string text, string color = "yellow")
    {
        var word = Word(text, 25);
        (word.Text.OutlineWidth, word.Text.Color) = (0, color == "yellow" ? Ink : Cream);
        var tag = Around(word, Part("tag-" + color), 50, 44, 15, 15).Named("tag");
        tag.Transform.LocalEulerAngles = new(0, 0, -7);
        return tag;
    }

    /// <summary>A face in a circle with a coloured edge ("edge").</summary>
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

/// <summary>Colours a tab by whether it is chosen.</summary>
public sealed class TabLook : Component
{
    public required FluidToggle Toggle { get; init; }
    public required ButtonLook Look { get; init; }
    public required Sprite?[] On { get; init; }
    public required Sprite?[] Off { get; init; }

    protected override void OnUpdate() => (Look.Chosen, Look.Faces) = (Toggle.IsOn, Toggle.IsOn ? On : Off);
}
