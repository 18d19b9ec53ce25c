using Engine.Graphics;
using Raylib_cs;

namespace Engine.Desktop.Drawing;

static class Blending
{
    public static void Set(Blend source, Blend destination)
    {
        // OpenGL uses new factors only after the mode has been set again.
        Rlgl.SetBlendFactors(Factor(source), Factor(destination), Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.Custom);
    }

    static int Factor(Blend blend) => blend switch
    {
        Blend.Zero => Rlgl.ZERO,
        Blend.SourceColour => Rlgl.SRC_COLOR,
        Blend.SourceAlpha => Rlgl.SRC_ALPHA,
        Blend.OneMinusSourceAlpha => Rlgl.ONE_MINUS_SRC_ALPHA,
        _ => Rlgl.ONE,
    };
}
