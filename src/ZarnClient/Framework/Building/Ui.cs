using Engine;
using Engine.Graphics;
using Engine.Interface;
using Engine.Text;

namespace TolmCommon.Client;

/// <summary>
/// The drawn pieces of the interface, ready to be put together. Each has the size it was drawn in until it is placed otherwise.
/// </summary>
public sealed partial class Ui
{
    public static readonly Color Cream = "#FFF6E5", Quiet = "#A9B4C8", Ink = "#17203A", Veil = "#0E1530BD";

    /// <summary>An invisible rectangle that holds others; it fills its parent.</summary>
    public SceneObject Group(params ReadOnlySpan<SceneObject> children) => New("group").Filling().Add(children);

    /// <summary>A picture by folder and name, in the size it was drawn.</summary>
    public SceneObject Picture(string name)
    {
        var picture = New(name[(name.LastIndexOf('/') + 1)..]);
        var image = picture.Add(new FluidImage { Sprite = Sprites.Find(name), CatchesTouches = false });
        image.SetNativeSize();
        return picture;
    }

    public SceneObject Icon(string name, float size = 64) => Picture("icons/" + name).Sized(size, size);

    /// <summary>A plain colour over the whole parent, such as the veil behind windows; it keeps pointers from what lies below.</summary>
    public SceneObject Cover(Color color) => New("cover").Filling().With(new FluidImage { Color = color });

    // words

    public SceneObject Title(string text, float size = 46) => Word(text, size).Named("title");

    /// <summary>What buttons, names and signs say: one line with an outline.</summary>
    public SceneObject Word(string text, float size = 30, TextAlignment alignment = TextAlignment.Center)
    {
        var word = Text("word", text, Font.Black, size, alignment).Sized(300, size * 1.3f);
        (word.Text.OutlineWidth, word.Text.OutlineColor) = (Math.Max(5, size * 0.2f), Ink);
        return word;
    }

    /// <summary>A number on dark glass.</summary>
    public SceneObject Amount(string text, float size = 28, TextAlignment alignment = TextAlignment.Center) =>
        Text("amount", text, Font.ExtraBold, size, alignment).Sized(120, size * 1.3f);

    public SceneObject Sentence(string text, float size = 26, TextAlignment alignment = TextAlignment.Center)
    {
        var sentence = Text("sentence", text, Font.Sentence, size, alignment).Sized(600, size * 2.6f);
        sentence.Text.Wraps = true;
        return sentence;
    }

    static SceneObject Text(string name, string text, Font font, float size, TextAlignment alignment) =>
        New(name).With(new FluidText { Text = text, Font = font, FontSize = size, Color = Cream, Alignment = alignment });

    public static SceneObject New(string name) => new(name, new RectTransform());

    /// <summary>A part that stretches over its parent and sticks out by that much.</summary>
    static SceneObject Part(string name, float reach = 0, bool catchesTouches = false)
    {
        var image = new FluidImage { Sprite = Sprites.Find("parts/" + name), CatchesTouches = catchesTouches };
        return New(name).Filling(-reach, -reach, -reach, -reach).With(image);
    }
}
