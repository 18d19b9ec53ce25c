namespace Engine.Graphics;

/// <summary>
/// An order for a picture of what is on the screen, to lie behind a window: made smaller, blurred and toned. It is carried out when
/// the frame is drawn, and shows the interface as the frame before showed it, without what has just been opened over it.
/// </summary>
public sealed record Still(Texture Into)
{
    /// <summary>Waits for the next drawing; a later order takes its place.</summary>
    public static Still? Ordered { get; set; }

    public bool WithInterface { get; init; }

    /// <summary>How many of the screen's pixels make one, in each direction.</summary>
    public int Reduction { get; init; } = 4;

    public int BlurPasses { get; init; } = 3;
    public float Saturation { get; init; } = 1;
    public float Brightness { get; init; } = 1;
}
