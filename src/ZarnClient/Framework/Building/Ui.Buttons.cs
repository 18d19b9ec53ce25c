using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    const float Lip = 6;

    /// <summary>A block of that colour (amber, blue, red, night) with words, an icon, or both side by side.</summary>
    public SceneObject Button(string color, string text = "", string icon = "", float size = 34, float iconSize = 64)
    {
        var content = Row(14);
        content.Part<HorizontalLayoutGroup>().Padding = new(20, 0, 20, 0);
        if (icon.Length > 0) content.Add(Icon(icon, iconSize));
        if (text.Length > 0) content.Add(Word(text, size));
        return Block(color, content).Sized(376, 90);
    }

    /// <summary>A small square one with only an icon.</summary>
    public SceneObject Square(string icon, string color = "night", float size = 72) =>
        Block(color, New("content").Add(Icon(icon, size * 0.62f).Centered())).Sized(size, size + Lip);

    /// <summary>A place to go: the picture above, the word below.</summary>
    public SceneObject Tile(string icon, string text, string color = "night") => Block(color, New("content").Add(
        Icon(icon, 72).Centered(0, -17),
        Word(text, 24).Sized(124, 34).Centered(0, 38))).Sized(136, 132);

    /// <summary>Opens a page in the browser.</summary>
    public SceneObject Link(string text, string address) => Block("night", New("content").Add(
        Word(text, 30, TextAlignment.Left).Filling(28, 0, 80, 0),
        Icon("open", 44).At(Hang.R, 1920 - 72, 540 - 22)), new FluidWebButton { webUrl = address }).Sized(410, 90);

    /// <summary>The block itself, with anything on it.</summary>
    public SceneObject Block(string color, SceneObject content) => Block(color, content, new FluidButton());

    public SceneObject Block(string color, SceneObject content, Selectable control)
    {
        var face = Part("button-" + color, 4, catchesTouches: true).Named("face");
        var ring = Part("ring", 11).With(new CanvasGroup { Alpha = 0 });
        content.Filling(bottom: Lip);
        return New("button").Add(ring, face, content).With(control, new ButtonLook
        {
            Control = control, Ring = ring.Part<CanvasGroup>(), Body = content.RectTransform, Content = content.GetOrAdd<CanvasGroup>(), Face = face.Image, Faces = Faces(color),
        });
    }

    /// <summary>What a block of that colour looks like in each state.</summary>
    public static Sprite?[] Faces(string color) =>
        [.. ((string[])[color, color + "-hover", color + "-pressed", "off"]).Select(name => Sprites.Find("parts/button-" + name))];
}
