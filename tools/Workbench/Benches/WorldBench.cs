using System.Numerics;
using Engine.Desktop.Drawing;
using TolmCommon.Core;
using Workbench.World;
using Staged = Engine.Graphics.World;

namespace Workbench.Benches;

static class WorldBench
{
    /// <summary>
    /// Measures drawing a fortress with its guards at 1280 x 720, with the settings for machines with and without a graphics card; with the
    /// latter also while the camera stands still.
    /// </summary>
    [Bench("world")]
    public static object Measure(Arguments arguments)
    {
        Luck.Seed(1);  // always the same picture
        using var window = new HiddenWindow();
        using var scene = new HoldScene("level5");
        scene.Frame();
        HoldScene.Pass(1);
        var (lowFrameMs, lowProcessorMs, low) = Draw(DrawingClass.Low);
        var (lowStillMs, lowStillProcessorMs, _) = Draw(DrawingClass.Low, moves: false);
        var (highFrameMs, highProcessorMs, high) = Draw(DrawingClass.High);
        return new
        {
            bench = "world", lowFrameMs, lowStillMs, highFrameMs, lowProcessorMs, lowStillProcessorMs, highProcessorMs,
            lowDrawCalls = low.DrawCalls, lowTriangles = low.Triangles, highDrawCalls = high.DrawCalls, highTriangles = high.Triangles,
        };

        (double Milliseconds, double Processor, WorldRenderer Renderer) Draw(DrawingClass drawingClass, bool moves = true)
        {
            using var renderer = new WorldRenderer(drawingClass, 1280, 720);
            var time = 0f;
            var step = new Vector3(moves ? 0.001f : 0, 0, 0);
            Action frame = () =>
            {
                scene.Camera.Transform.Position += step = -step;
                renderer.Draw(Staged.Stage, scene.Camera, time += 1 / 30f);
                renderer.Wait();
            };
            var milliseconds = BenchCommand.Milliseconds(frame);
            var processor = BenchCommand.ProcessorMilliseconds(frame);
            if (arguments["png"] is { } folder) renderer.Read().Save(Path.Combine(folder, $"world-{drawingClass}.png"));
            return (milliseconds, processor, renderer);
        }
    }
}
