/*
 * Owns a framebuffer and the textures attached to it. The constructor creates and attaches what is
 * asked for, checks that the card accepts the combination, and closes the framebuffer again. Begin
 * opens it for drawing, and Dispose frees the textures and the framebuffer.
 */
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>A texture to draw into, with or without a depth buffer and a second texture.</summary>
sealed unsafe class Target : IDisposable
{
    /// <param name="twice">Shaders then draw two pictures at once.</param>
    public Target(int width, int height, PixelFormat? colour, bool depth = false, bool twice = false)
    {
        (Width, Height) = (width, height);
        Id = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Id);
        if (colour is { } format)
        {
            Colour = Attach(FramebufferAttachType.ColorChannel0);
            if (twice)
            {
                Other = Attach(FramebufferAttachType.ColorChannel1);
                Rlgl.EnableFramebuffer(Id);  // whoever attaches something leaves it closed
                // This setting belongs to the framebuffer that is open, which is why it had to be
                // opened again first.
                Rlgl.ActiveDrawBuffers(2);
            }

            uint Attach(FramebufferAttachType channel)
            {
                var texture = Rlgl.LoadTexture(null, width, height, format, 1);
                Clamp(texture, Rlgl.TEXTURE_FILTER_LINEAR);
                Rlgl.FramebufferAttach(Id, texture, channel, FramebufferAttachTextureType.Texture2D, 0);
                return texture;
            }
        }
        if (depth)
        {
            // False asks for a texture instead of a render buffer, so that shaders can read the
            // depths. They are read unfiltered, since a mean of two neighbours could be a depth
            // where no surface is.
            Depth = Rlgl.LoadTextureDepth(width, height, false);
            Clamp(Depth, Rlgl.TEXTURE_FILTER_NEAREST);
            Rlgl.FramebufferAttach(Id, Depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        }
        if (!Rlgl.FramebufferComplete(Id))
            throw new InvalidOperationException($"The graphics card can't draw into {width} x {height} {colour}");
        Rlgl.DisableFramebuffer();
    }

    public uint Id { get; }
    public int Width { get; }
    public int Height { get; }
    /// <summary>
    /// The ids of textures that weren't asked for stay 0, which Dispose relies on.
    /// </summary>
    public uint Colour { get; }
    public uint Other { get; }
    public uint Depth { get; }

    public void Begin()
    {
        // Targets differ in size, so the viewport has to follow each change. Nothing is cleared
        // here; that is up to the caller.
        Rlgl.EnableFramebuffer(Id);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Waits until all that was drawn into it is there.</summary>
    public void Wait()
    {
        Begin();
        // Reading even one pixel makes the processor wait for the drawing before it. The pixel
        // itself is of no use, but its memory must be freed.
        Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));
        Rlgl.DisableFramebuffer();
    }

    public void Dispose()
    {
        if (Colour != 0) Rlgl.UnloadTexture(Colour);
        if (Other != 0) Rlgl.UnloadTexture(Other);
        if (Depth != 0) Rlgl.UnloadTexture(Depth);
        Rlgl.UnloadFramebuffer(Id);
    }

    static void Clamp(uint texture, int filter)
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, filter);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, filter);
        // Looks beyond the edge get the edge pixel instead of one from the opposite side.
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
    }
}
