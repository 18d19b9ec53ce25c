using System.Numerics;
using Engine.Graphics;
using Raylib_cs;
using Camera = Engine.Graphics.Camera;

namespace Engine.Desktop.Drawing;

/// <summary>Draws the sky behind everything. With the Low class it keeps a small picture of it until the camera turns.</summary>
sealed class SkyDrawing(Screen screen, bool low) : IDisposable
{
    const int Reduction = 2;

    /// <summary>A smaller turn moves the sky by less than half a pixel. In battles the camera sways a little all the time.</summary>
    const float LeastTurn = 0.0005f;

    readonly ShaderProgram program = new("screen.vert", "sky.frag", low ? ["LOW"] : []);
    readonly ShaderProgram copy = new("screen.vert", "copy.frag");
    Target? kept;
    (Vector3 Ahead, Vector3 Up, float Lens, float Aspect, Air Air) keptView;

    /// <summary>Whether any of it is in the picture. Whoever looks down on a map sees none, unless the sky there hangs lower.</summary>
    public static bool IsSeenBy(Camera camera, Air air)
    {
        var highest = camera.Transform.Forward + camera.Transform.Up * MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        return highest.Y / highest.Length() > MathF.Min(0, air.SkyStops.W);
    }

    /// <summary>Call it before the scene is drawn.</summary>
    public void Prepare(Camera camera, Air air, int width, int height, float time, uint detail)
    {
        if (!low) return;
        var view = (Ahead: camera.Transform.Forward, camera.Transform.Up, camera.FieldOfView, camera.Aspect, air);
        var (smallWidth, smallHeight) = (Math.Max(1, width / Reduction), Math.Max(1, height / Reduction));
        var fits = (kept?.Width, kept?.Height) == (smallWidth, smallHeight);
        var turned = MathF.Max(Vector3.Distance(view.Ahead, keptView.Ahead), Vector3.Distance(view.Up, keptView.Up));
        if (fits && turned < LeastTurn && (view with { Ahead = keptView.Ahead, Up = keptView.Up }) == keptView) return;
        if (!fits)
        {
            kept?.Dispose();
            kept = new(smallWidth, smallHeight, PixelFormat.UncompressedR8G8B8A8);
        }
        keptView = view;
        kept!.Begin();
        Rlgl.DisableDepthTest();
        DrawAnew(camera, air, time, detail);
        Rlgl.EnableDepthTest();
    }

    public int Draw(Camera camera, Air air, float time, uint detail)
    {
        if (!low) return DrawAnew(camera, air, time, detail);
        copy.Use().Texture("picture", 0, kept!.Colour);
        return screen.Draw();
    }

    public void Dispose() => kept?.Dispose();

    int DrawAnew(Camera camera, Air air, float time, uint detail)
    {
        var lens = MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        program.Use().Set("forward", camera.Transform.Forward).Set("right", camera.Transform.Right).Set("up", camera.Transform.Up)
            .Set("lens", new Vector2(lens * camera.Aspect, lens)).Set("time", time).Set("toMoon", air.ToMoon).Set("moonSize", air.MoonSize)
            .Set("band", air.Sky).Set("stops", air.SkyStops).Texture("detail", 2, detail);
        if (low) program.SetGrading(air, alone: false);
        return screen.Draw();
    }
}
