using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    /// <summary>A blue panel with a brass edge and a soft shadow. Windows also have nails.</summary>
    public SceneObject Panel(float width, float height, bool nails = false, params ReadOnlySpan<SceneObject> children) =>
        New("panel").Sized(width, height).Add(Shadow(), Part(nails ? "panel" : "panel-plain", catchesTouches: true)).Add(children);

    /// <summary>A panel in the middle of the screen with a title. Its other pieces are placed from the upper left corner.</summary>
    public SceneObject Window(float width, float height, SceneObject title, params ReadOnlySpan<SceneObject> children) =>
        Window(width, height, 92, title, children);

    public SceneObject Window(float width, float height, float band, SceneObject title, params ReadOnlySpan<SceneObject> children)
    {
        var window = Panel(width, height, nails: true).Named("window").Centered();
        return window.Add(
            Part("band").At(5, 5, width - 10, band),
            Picture("parts/nail").At(11, 11),
            Picture("parts/nail").At(width - 23, 11),
            title.At(60, 0, width - 120, band + 5)).Add(children);
    }

    /// <summary>A darker area inside a panel.</summary>
    public SceneObject Inset(float width, float height, params ReadOnlySpan<SceneObject> children) =>
        New("inset").Sized(width, height).Add(Part("inset")).Add(children);

    /// <summary>Dark glass for pieces that float over the world.</summary>
    public SceneObject Tray(float width, float height, params ReadOnlySpan<SceneObject> children) =>
        New("tray").Sized(width, height).Add(Part("tray", catchesTouches: true)).Add(children);

    /// <summary>A darkness that falls over its parent: there is none at one edge, and all of it at the opposite one.</summary>
    public static SceneObject Nightfall(Color color, Hang darkest = Hang.B)
    {
        Color Full(Hang edge) => edge == darkest ? Color.White : new(1, 1, 1, 0);
        var isUpright = darkest is Hang.T or Hang.B;
        return New("dusk").Filling().With(new RoundedBox
        {
            Radius = 0, Color = color, CatchesTouches = false,
            UpperColor = isUpright ? Full(Hang.T) : Color.White, LowerColor = isUpright ? Full(Hang.B) : Color.White,
            LeftColor = isUpright ? Color.White : Full(Hang.L), RightColor = isUpright ? Color.White : Full(Hang.R),
        });
    }

    SceneObject Shadow() => Part("shadow").Filling(-28, -20, -28, -36);
}
