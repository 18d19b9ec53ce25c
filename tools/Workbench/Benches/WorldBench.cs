using System.Numerics;
using Engine.Desktop.Drawing;
using Workbench.World;
using Staged = Engine.Graphics.World;

namespace Workbench.Benches;

static class WorldBench
{
    /// <summary>
    /// Measures drawing a fortress with its guards at 1280 x 720, with the settings for machines with and without a graphics card.
    /// </summary>
    [Bench("world")]
    public static object Measure(Arguments arguments)
    {
        using var window = new HiddenWindow();
        using var scene = new HoldScene("level5");
        scene.Frame();
        HoldScene.Pass(1);
        var (lowFrameMs, low) = Draw(DrawingClass.Low);
        var (highFrameMs, high) = Draw(DrawingClass.High);
        return new
        {
            bench = "world", lowFrameMs, highFrameMs,
            lowDrawCalls = low.DrawCalls, lowTriangles = low.Triangles, highDrawCalls = high.DrawCalls, highTriangles = high.Triangles,
        };

        (double Milliseconds, WorldRenderer Renderer) Draw(DrawingClass drawingClass)
        {
            using var renderer = new WorldRenderer(drawingClass, 1280, 720);
            var time = 0f;
            var milliseconds = BenchCommand.Milliseconds(() =>
            {
                renderer.Draw(Staged.Stage, scene.Camera, time += 1 / 30f);
                renderer.Wait();
            });
            if (arguments["png"] is { } folder) renderer.Read().Save(Path.Combine(folder, $"world-{drawingClass}.png"));
            return (milliseconds, renderer);
        }
    }
}
