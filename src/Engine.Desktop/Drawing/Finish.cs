/*
 * Turns a lit scene into the final picture by full-screen passes through one Screen, which the
 * caller owns. Draw renews the glow in the bloom targets and grades scene and glow into graded.
 * Show then smooths graded into whatever target is open, and Keep opens Output before it calls
 * Show. Draw therefore has to run before Show or Keep.
 */
using System.Numerics;
using Engine.Graphics;
using Raylib_cs;
using Camera = Engine.Graphics.Camera;

namespace Engine.Desktop.Drawing;

/// <summary>
/// The last steps of a picture: glow, tone mapping and smooth edges. The last of them can go straight to where the picture is wanted.
/// </summary>
sealed class Finish : IDisposable
{
    readonly Screen screen;
    readonly int width, height, scale;
    readonly bool alone;
    readonly ShaderProgram down = new("screen.vert", "down.frag");
    readonly ShaderProgram up = new("screen.vert", "up.frag");
    readonly ShaderProgram grade, smooth;
    readonly Target[] bloom;
    readonly Target graded;
    /// <summary>
    /// Stays null until Output is first read, so a picture shown straight to the window never needs
    /// this target.
    /// </summary>
    Target? output;
    bool isGlowNew;

    public Finish(int width, int height, int scale, Screen screen, bool alone)
    {
        this.screen = screen;
        (this.width, this.height, this.scale) = (width, height, scale);
        this.alone = alone;
        string[] defines = alone ? ["ALONE"] : [];
        grade = new("screen.vert", "grade.frag", scale > 1 ? [.. defines, "FAR_BLUR"] : defines);
        smooth = new("screen.vert", "smooth.frag", scale > 1 ? [.. defines, "SHRINK"] : defines);
        // Each level halves the one before, with at least 4 pixels a side: 1920 by 1080 gives 960
        // by 540 down to 30 by 16.
        bloom = [.. Enumerable.Range(1, 6).Select(i => new Target(Math.Max(4, width >> i), Math.Max(4, height >> i), WorldRenderer.Lit))];
        graded = new(width * scale, height * scale, PixelFormat.UncompressedR8G8B8A8);
    }

    /// <summary>Holds the finished picture after <see cref="Keep"/>.</summary>
    public Target Output => output ??= new(width, height, PixelFormat.UncompressedR8G8B8A8);

    /// <param name="isSteady">Hardly anything has changed since the last picture. Every second one then keeps the glow.</param>
    public int Draw(Target scene, Camera camera, Air air, bool isSteady)
    {
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        // Starts false, so the first call draws the glow whatever isSteady says, and grade never
        // reads an unfilled bloom[0]. In steady calls it then goes true, false, true.
        isGlowNew = !isSteady || !isGlowNew;
        var draws = isGlowNew ? DrawGlow(scene, air) : 0;

        graded.Begin();
        grade.Use().Set("bloomStrength", air.Bloom / bloom.Length).SetGrading(air, alone)
            .Texture("picture", 0, scene.Colour).Texture("bloom", 1, bloom[0].Colour);
        // Only programs built with FAR_BLUR, which needs a scale above 1, get the depth picture
        // and these values.
        if (scale > 1)
            grade.Set("focus", new Vector4(camera.Near, camera.Far, air.FarBlur.X, air.FarBlur.Y))
                .Set("blur", new Vector2(air.FarBlur.Z / camera.Aspect, air.FarBlur.Z)).Texture("depth", 4, scene.Depth);
        return draws + screen.Draw();
    }

    /// <summary>Draws the finished picture into whatever is open for drawing.</summary>
    public int Show()
    {
        smooth.Use().Set("texel", new Vector2(1f / graded.Width, 1f / graded.Height)).Texture("picture", 0, graded.Colour);
        return screen.Draw();
    }

    public int Keep()
    {
        Output.Begin();
        return Show();
    }

    public void Dispose()
    {
        foreach (var target in (Target[])[graded, .. bloom]) target.Dispose();
        output?.Dispose();
    }

    int DrawGlow(Target scene, Air air)
    {
        for (var i = 0; i < bloom.Length; i++)
        {
            var from = i == 0 ? scene : bloom[i - 1];
            bloom[i].Begin();
            // Only the first pass cuts off dark parts by the threshold; the later ones read what
            // is glow already.
            down.Use().Set("texel", new Vector2(1f / from.Width, 1f / from.Height) * (i == 0 ? scale : 1))
                .Set("threshold", i == 0 ? air.BloomThreshold : 0f).Texture("picture", 0, from.Colour);
            screen.Draw();
        }
        // Going up, each smaller level is added to what the way down left in the next larger one,
        // so bloom[0] ends up holding all of them.
        Rlgl.EnableColorBlend();
        Blending.Set(Blend.One, Blend.One);
        for (var i = bloom.Length - 1; i > 0; i--)
        {
            bloom[i - 1].Begin();
            up.Use()
                .Set("texel", new Vector2(1f / bloom[i].Width, 1f / bloom[i].Height)).Set("strength", 0.85f)
                .Texture("picture", 0, bloom[i].Colour);
            screen.Draw();
        }
        Rlgl.DisableColorBlend();
        // Six passes down and five up make 11.
        return bloom.Length * 2 - 1;
    }
}
