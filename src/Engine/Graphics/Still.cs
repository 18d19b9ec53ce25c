namespace Engine.Graphics;

/// <summary>
/// Orders a picture of the screen to be shown behind a window: smaller, blurred and tinted. It is made when the next frame is drawn, with
/// the interface as it was in the frame before, so without the window itself.
/// </summary>
public sealed record Still(Texture Into)
{
    /// <summary>The picture to make with the next frame. A later order replaces an earlier one.</summary>
    public static Still? Ordered { get; set; }

    public bool WithInterface { get; init; }

    /// <summary>Gets the same picture as large and clear as the screen. It begins with its lowest row.</summary>
    public Texture? Clear { get; init; }

    /// <summary>How many pixels of the screen become one, in each direction.</summary>
    public int Reduction { get; init; } = 4;

    public int BlurPasses { get; init; } = 3;
    public float Saturation { get; init; } = 1;
    public float Brightness { get; init; } = 1;
}
