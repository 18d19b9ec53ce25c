/*
 * Draws a scene at full size, shrinks it, blurs it, adjusts its saturation and brightness, and
 * lends the result to the texture named in the order. Make runs these steps through targets that
 * are kept between calls and replaced only when their size changes. Each step reads the colour of
 * the target before it, so their order matters.
 */
using System.Numerics;
using Engine.Graphics;
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>Makes the blurred pictures behind windows. Each one replaces the one before.</summary>
sealed class StillMaker(Screen cover) : IDisposable
{
    readonly ShaderProgram copy = new("screen.vert", "copy.frag");
    readonly ShaderProgram blur = new("screen.vert", "blur.frag");
    readonly ShaderProgram tone = new("screen.vert", "tone.frag");
    Target? whole, small, other, result, clear;

    public void Dispose()
    {
        foreach (var one in (Target?[])[whole, small, other, result, clear]) one?.Dispose();
    }

    /// <param name="drawWhole">Draws the scene at the size of the screen.</param>
    public void Make(Still order, int width, int height, Action drawWhole)
    {
        var (smallWidth, smallHeight) = (Math.Max(1, width / order.Reduction), Math.Max(1, height / order.Reduction));
        // A clear picture that was asked for gets a target of its own, so a later order without
        // one doesn't draw over it.
        var scene = order.Clear is null ? Fit(ref whole, width, height) : Fit(ref clear, width, height);
        scene.Begin();
        drawWhole();
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        if (order.Clear is not null) GpuTexture.Lend(order.Clear, scene);
        Fit(ref small, smallWidth, smallHeight).Begin();
        Cover(copy.Use(), scene);
        // Each pass blurs sideways into the other target and then upwards back into the small one,
        // so the result is in the small one even after no passes. The offset grows with the pass:
        // in the third, at a width of 320, it is 3/320, or three pixels.
        for (var pass = 1; pass <= order.BlurPasses; pass++)
        {
            Fit(ref other, smallWidth, smallHeight).Begin();
            Cover(blur.Use().Set("offset", new Vector2((float)pass / smallWidth, 0)), small!);
            small!.Begin();
            Cover(blur.Use().Set("offset", new Vector2(0, (float)pass / smallHeight)), other!);
        }
        Fit(ref result, smallWidth, smallHeight).Begin();
        tone.Use().Set("saturation", Math.Clamp(order.Saturation, 0, 1)).Set("brightness", Math.Clamp(order.Brightness, 0, 1));
        Cover(tone, small!);
        Rlgl.DisableFramebuffer();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        GpuTexture.Lend(order.Into, result!);
    }

    void Cover(ShaderProgram program, Target from)
    {
        program.Texture("picture", 0, from.Colour);
        cover.Draw();
    }

    static Target Fit(ref Target? target, int width, int height)
    {
        // Without a target both sizes are null and never match, so the first call creates one.
        if ((target?.Width, target?.Height) == (width, height)) return target!;
        target?.Dispose();
        return target = new(width, height, PixelFormat.UncompressedR8G8B8A8);
    }
}
