using Engine.Graphics;
using Engine.Interface;
using Raylib_cs;
using TolmCommon.Core;

namespace Engine.Desktop.Drawing;

/// <summary>
/// Draws whole frames: the world, and the interface over it, into the window or into a picture for tests and tools. Without a wanted
/// drawing class it begins with High on a graphics card, and changes to Low when frames take too long. If they still do, edges stay rough.
/// </summary>
public sealed class FrameRenderer(DrawingClass? wanted = null, bool intoPicture = false) : IRenderer, IDisposable
{
    Pace pace = new();
    DrawingClass drawingClass = wanted ?? (GraphicsCard.IsSoftware ? DrawingClass.Low : DrawingClass.High);
    readonly InterfaceRenderer drawing = new();
    readonly Screen cover = new();
    readonly Dictionary<CameraImage, WorldRenderer> models = [];
    WorldRenderer? world;
    StillMaker? stills;
    Target? picture;

    /// <summary>With the High class the world's edges are smooth already.</summary>
    bool smoothsEdges = true;

    public void Draw()
    {
        if (wanted is null && (smoothsEdges || drawingClass == DrawingClass.High) && World.Camera is not null && pace.IsTooSlow())
            DrawLess();
        var (width, height) = (Engine.Screen.Width, Engine.Screen.Height);
        if (!Engine.Screen.IsWatched && Still.Ordered is null)
        {
            World.Camera?.Aspect = (float)width / height;
            GpuMesh.FreeLeftovers();
            GpuTexture.FreeLeftovers();
            drawing.Paint();
            return;
        }
        GpuTexture.DropIdle();
        if (World.Camera is { } camera)
        {
            world ??= new(drawingClass, width, height);
            world.Resize(width, height);
            world.Prepare(World.Stage, camera, (float)GameTime.Now);
        }
        DrawModels();
        if (Still.Ordered is { } order)
        {
            Still.Ordered = null;
            MakeStill(order, width, height);
        }
        Begin(width, height);
        ShowWorld();
        drawing.Draw(width, height);
        if (intoPicture) Rlgl.DisableFramebuffer();
    }

    /// <summary>Reads the last frame back from the graphics card.</summary>
    public Picture Read() => Picture.Read(picture ?? throw new InvalidOperationException("Nothing has been drawn into a picture yet"));

    /// <summary>Waits until the graphics card has finished the last frame.</summary>
    public void Wait() => picture?.Wait();

    public void Dispose()
    {
        drawing.Dispose();
        world?.Dispose();
        foreach (var model in models.Values) model.Dispose();
        stills?.Dispose();
        picture?.Dispose();
    }

    void MakeStill(Still order, int width, int height) => (stills ??= new(cover)).Make(order, width, height, () =>
    {
        ShowWorld();
        if (order.WithInterface) drawing.DrawAgain(width, height);
    });

    void DrawLess()
    {
        Log.Message("Drawing takes too long here, so less is drawn from now on");
        pace = new();
        if (drawingClass == DrawingClass.Low)
        {
            smoothsEdges = false;
            return;
        }
        drawingClass = DrawingClass.Low;
        world?.Dispose();
        world = null;
        foreach (var model in models.Values) model.Dispose();
        models.Clear();
    }

    /// <summary>Draws the models inside the interface, each into a picture of its widget's size.</summary>
    void DrawModels()
    {
        foreach (var image in CameraImage.Shown)
        {
            if (image.Camera is not { IsRunning: true } camera) continue;
            var size = image.RectTransform.ScreenRect.Size;
            var (width, height) = (Math.Max(1, (int)MathF.Round(size.X)), Math.Max(1, (int)MathF.Round(size.Y)));
            if (!models.TryGetValue(image, out var model)) models[image] = model = new(drawingClass, width, height, alone: true);
            model.Resize(width, height);
            model.Draw(World.Stage, camera, (float)GameTime.Now);
            GpuTexture.Lend(image.Texture!, model.Target);
        }
        foreach (var (image, model) in models)
        {
            if (image.IsRunning) continue;
            model.Dispose();
            models.Remove(image);
        }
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
        world!.Show(smoothsEdges);
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
    }
}
