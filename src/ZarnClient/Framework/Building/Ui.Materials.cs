using System.Numerics;
using Engine.Graphics;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    /// <summary>Draws a picture without its colours, breathing with light, or with a bright band that goes over it now and then.</summary>
    public static readonly Material Greyed = new("grey"), Pulsing = new("pulse"), Shining = new("shine");

    /// <summary>
    /// Lights a picture from below: "_Fill" tells how far up, "_UVTransform" where on its page the picture is, "_GreyOverride" whether the
    /// lit part is pale. Each picture needs a copy of its own.
    /// </summary>
    public static readonly Material Filling = new Material("fill").Set("_UVTransform", new Vector4(1, 1, 0, 0)).Set("_Fill", 1);

    /// <summary>
    /// For a cover with two soft holes: "_v0" and "_v1" are their middles and half sizes in shares of the screen, "_v2" how square and
    /// how sharp they are. Everybody who darkens the screen needs one of his own.
    /// </summary>
    public static Material WithHoles() =>
        new Material("holes").Set("_v0", new Vector4(-1, -1, 1, 1)).Set("_v1", new Vector4(-1, -1, 1, 1)).Set("_v2", Vector4.One);
}
