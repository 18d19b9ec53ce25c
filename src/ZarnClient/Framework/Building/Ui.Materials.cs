using System.Numerics;
using Engine.Graphics;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    /// <summary>Draws a picture in grey, with pulsing light, or with a bright band that crosses it from time to time.</summary>
    public static readonly Material Greyed = new("grey"), Pulsing = new("pulse"), Shining = new("shine");

    /// <summary>For cards that can't be used now: they sleep in moonlight, and can still be told from one another.</summary>
    public static readonly Material Asleep = new("asleep");

    /// <summary>
    /// Lights a picture from below: "_Fill" is how far up, "_UVTransform" the picture's place on its page, "_GreyOverride" whether the lit
    /// part is pale. Each picture needs its own copy.
    /// </summary>
    public static readonly Material Filling = new Material("fill").Set("_UVTransform", new Vector4(1, 1, 0, 0)).Set("_Fill", 1);

    /// <summary>
    /// For a cover with two soft holes: "_v0" and "_v1" are their centres and half sizes as shares of the screen, "_v2" how square and how
    /// sharp they are. Each cover needs its own copy.
    /// </summary>
    public static Material WithHoles() =>
        new Material("holes").Set("_v0", new Vector4(-1, -1, 1, 1)).Set("_v1", new Vector4(-1, -1, 1, 1)).Set("_v2", Vector4.One);
}
