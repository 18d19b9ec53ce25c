using Engine;
using Engine.Graphics;
using Engine.Interface;
using ZarnClient.Audio;
using ZarnClient.UI;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    const float Lip = 6;

    /// <summary>A button in one of the colours amber, blue, red and night, with a text, an icon, or both side by side.</summary>
    public SceneObject Button(string color, string text = "", string icon = "", float size = 34, float iconSize = 64)
    {
        var content = Row(14);
        content.Part<HorizontalLayoutGroup>().Padding = new(20, 0, 20, 0);
        if (icon.Length > 0) content.Add(Icon(icon, iconSize));
        if (text.Length > 0) content.Add(Word(text, size));
        return Block(color, content).Sized(376, 90);
    }

    /// <summary>A small square button with an icon.</summary>
    public SceneObject Square(string icon, string color = "night", float size = 72) =>
        Square(icon, color, size, icon == "close" ? Closing : new FluidButton());

    /// <summary>A button that leads to another screen, with a picture above a text.</summary>
    public SceneObject Tile(string icon, string text, string color = "night") => Receding(Block(color, New("content").Add(
        Icon(icon, 72).Centered(0, -17),
        Word(text, 24).Sized(124, 34).Centered(0, 38))).Sized(136, 132));

    /// <summary>Lets a button step back into the night while it is disabled, so that those which lead somewhere stand out.</summary>
    public static SceneObject Receding(SceneObject button)
    {
        var look = button.Part<ButtonLook>();
        (look.Faces[^1], look.Faintest) = (Sprites.Find("parts/button-closed"), 0.45f);
        return button;
    }

    /// <summary>A button that opens a page in the browser.</summary>
    public SceneObject Link(string text, string address) => Block("night", New("content").Add(
        Word(text, 30, TextAlignment.Left).Filling(28, 0, 80, 0),
        Icon("open", 44).At(Hang.R, 1920 - 72, 540 - 22)), new FluidWebButton { webUrl = address }).Sized(410, 90);

    /// <summary>Sounds as if something were shut.</summary>
    static FluidButton Closing => new SoundButton { clipID = UIAudioClipID.BasicClose };

    SceneObject Square(string icon, string color, float size, FluidButton control) =>
        Block(color, New("content").Add(Icon(icon, size * 0.62f).Centered()), control).Sized(size, size + Lip);

    /// <summary>A button with any content.</summary>
    public SceneObject Block(string color, SceneObject content) => Block(color, content, new FluidButton());

    public SceneObject Block(string color, SceneObject content, Selectable control)
    {
        var face = Part("button-" + color, 4, catchesTouches: true).Named("face");
        var ring = Part("ring", 11).With(new CanvasGroup { Alpha = 0 });
        content.Filling(bottom: Lip);
        return New("button").Add(ring, face, content).With(control, new ButtonLook
        {
            Control = control,
            Ring = ring.Part<CanvasGroup>(),
            Body = content.RectTransform,
            Content = content.GetOrAdd<CanvasGroup>(),
            Face = face.Image,
            Faces = Faces(color),
        });
    }

    /// <summary>The pictures of a button of that colour for each state.</summary>
    public static Sprite?[] Faces(string color) =>
        [.. ((string[])[color, color + "-hover", color + "-pressed", "off"]).Select(name => Sprites.Find("parts/button-" + name))];
}
