using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using Engine.Text;

namespace TolmCommon.Client;

/// <summary>Makes the drawn pieces of the interface. Each has the size at which it was drawn until it is placed.</summary>
public sealed partial class Ui
{
    public static readonly Color Cream = "#FFF6E5", Quiet = "#A9B4C8", Ink = "#17203A", Veil = "#0E1530BD";

    /// <summary>A price is red while the player can't pay it.</summary>
    public static Color PriceColor(bool canPay) => canPay ? Cream : "#FF8A7A";

    /// <summary>An invisible rectangle that contains other pieces and fills its parent.</summary>
    public SceneObject Group(params ReadOnlySpan<SceneObject> children) => New("group").Filling().Add(children);

    /// <summary>A picture by folder and name, at the size at which it was drawn.</summary>
    public SceneObject Picture(string name)
    {
        var picture = New(name[(name.LastIndexOf('/') + 1)..]);
        var image = picture.Add(new FluidImage { Sprite = Sprites.Find(name), CatchesTouches = false });
        image.SetNativeSize();
        return picture;
    }

    /// <summary>A picture that covers its whole parent in its own shape. What has no room lies outside.</summary>
    /// <param name="keeps">The point of the picture that is always seen, from its lower left corner; the middle by itself.</param>
    public SceneObject Landscape(string name, Vector2? keeps = null)
    {
        var picture = Picture(name);
        var (size, rect) = (picture.RectTransform.SizeDelta, picture.RectTransform);
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = keeps ?? new(0.5f);
        return picture.With(new AspectRatioFitter { Ratio = size.X / size.Y, Covers = true });
    }

    /// <summary>A landscape that fills its parent. What has no room is cut off, least of all at the top.</summary>
    public (SceneObject View, FluidImage Land) View(string name)
    {
        var land = Landscape("parts/" + name, new(0.5f, 0.8f));
        return (New("view").Filling().With(new Mask()).Add(land), land.Image);
    }

    public SceneObject Icon(string name, float size = 64) => Picture("icons/" + name).Sized(size, size);

    /// <summary>A colour over the whole parent, for example behind windows. It keeps touches from what is below.</summary>
    public SceneObject Cover(Color color) => New("cover").Filling().With(new FluidImage { Color = color });

    /// <summary>Darkens the whole window, even where it is wider than the screen that the shade belongs to.</summary>
    public SceneObject Shade() => Cover(Veil).Filling(-2000, -1000, -2000, -1000);

    // texts

    public SceneObject Title(string text, float size = 46) => Word(text, size).Named("title");

    /// <summary>A text of one line with an outline, for buttons, names and signs.</summary>
    public SceneObject Word(string text, float size = 30, TextAlignment alignment = TextAlignment.Center)
    {
        var word = Text("word", text, Font.Black, size, alignment).Sized(300, size * 1.3f);
        (word.Text.OutlineWidth, word.Text.OutlineColor) = (Math.Max(5, size * 0.2f), Ink);
        return word;
    }

    /// <summary>A number.</summary>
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

    /// <summary>A picture that is stretched over its parent and exceeds it by this much.</summary>
    static SceneObject Part(string name, float reach = 0, bool catchesTouches = false)
    {
        var image = new FluidImage { Sprite = Sprites.Find("parts/" + name), CatchesTouches = catchesTouches };
        return New(name).Filling(-reach, -reach, -reach, -reach).With(image);
    }
}
