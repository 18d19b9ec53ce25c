using Engine.Graphics;
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>Draws a whole frame: the world, and the interface over it. Into the window, or into a picture for tests and tools.</summary>
public sealed class FrameRenderer(DrawingClass drawingClass, bool intoPicture = false) : IRenderer, IDisposable
{
    readonly InterfaceRenderer drawing = new();
    readonly Screen cover = new();
    readonly ShaderProgram copy = new("screen.vert", "copy.frag");
    WorldRenderer? world;
    StillMaker? stills;
    Target? picture;

    public void Draw()
    {
        var (width, height) = (Engine.Screen.Width, Engine.Screen.Height);
        if (World.Camera is { } camera)
        {
            world ??= new(drawingClass, width, height);
            world.Resize(width, height);
            world.Draw(World.Stage, camera, (float)GameTime.Now);
        }
        if (Still.Ordered is { } order)
        {
            Still.Ordered = null;
            (stills ??= new(cover)).Make(order, width, height, () =>
            {
                ShowWorld();
                if (order.WithInterface) drawing.DrawAgain(width, height);
            });
        }
        Begin(width, height);
        ShowWorld();
        drawing.Draw(width, height);
        if (intoPicture) Rlgl.DisableFramebuffer();
    }

    /// <summary>The frame drawn last.</summary>
    public Picture Read() => Picture.Read(picture ?? throw new InvalidOperationException("Nothing has been drawn into a picture yet"));

    public void Dispose()
    {
        copy.Dispose();
        drawing.Dispose();
        world?.Dispose();
        stills?.Dispose();
        picture?.Dispose();
    }

    void Begin(int width, int height)
    {
        if (intoPicture)
        {
            if ((picture?.Width, picture?.Height) != (width, height))
            {
                picture?.Dispose();
                picture = new(width, height, PixelFormat.UncompressedR8G8B8A8);
            }
            picture!.Begin();
        }
        else Rlgl.Viewport(0, 0, width, height);
    }

    void ShowWorld()
    {
        Rlgl.ClearColor(14, 21, 48, 255);
        Rlgl.ClearScreenBuffers();
        if (World.Camera is null) return;
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        copy.Use().Texture("picture", 0, world!.Output.Id);
        cover.Draw();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
    }
}
