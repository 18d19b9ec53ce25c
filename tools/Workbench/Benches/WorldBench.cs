using System.Numerics;
using Engine.Desktop.Drawing;
using TolmCommon.Core;
using Workbench.World;
using Staged = Engine.Graphics.World;

namespace Workbench.Benches;

static class WorldBench
{
    /// <param name="Ms">What the clock says.</param>
    /// <param name="ProcessorMs">What all processors spend together.</param>
    readonly record struct Price(double Ms, double ProcessorMs);

    /// <summary>
    /// Measures drawing a fortress with its guards at 1280 x 720, with the settings for machines with and without a graphics card, while
    /// the camera moves and while it rests; and whole frames of the game at home, interface included.
    /// </summary>
    [Bench("world")]
    public static object Measure(Arguments arguments)
    {
        var (lowMoving, lowResting, highMoving, highResting) = World(arguments["png"]);
        var (lowHome, lowBytes) = Home(DrawingClass.Low);
        var (highHome, highBytes) = Home(DrawingClass.High);
        return new { bench = "world", lowMoving, lowResting, highMoving, highResting, lowHome, lowBytes, highHome, highBytes };
    }

    static (Price LowMoving, Price LowResting, Price HighMoving, Price HighResting) World(string? pictures)
    {
        Luck.Seed(1);  // always the same picture
        using var window = new HiddenWindow();
        using var scene = new HoldScene("level5");
        scene.Frame();
        HoldScene.Pass(1);
        return (
            Draw(DrawingClass.Low, true), Draw(DrawingClass.Low, false), Draw(DrawingClass.High, true), Draw(DrawingClass.High, false));

        Price Draw(DrawingClass drawingClass, bool moves)
        {
            using var renderer = new WorldRenderer(drawingClass, 1280, 720);
            var (time, place) = (0f, scene.Camera.Transform.Position);
            var price = PriceOf(() =>
            {
                if (moves) scene.Camera.Transform.Position += new Vector3(0.3f, 0, 0);
                renderer.Draw(Staged.Stage, scene.Camera, time += 1 / 30f);
                renderer.Wait();
            });
            scene.Camera.Transform.Position = place;
            if (pictures is null) return price;
            renderer.Draw(Staged.Stage, scene.Camera, time);
            renderer.Read().Save(Path.Combine(pictures, $"world-{drawingClass}-{(moves ? "moving" : "resting")}.png"));
            return price;
        }
    }

    static (Price Frame, long Bytes) Home(DrawingClass drawingClass)
    {
        const int frames = 60;
        using var game = new GameRun(drawingClass, 1280, 720, "level5");
        for (var frame = 0; frame < frames; frame++) game.Draw();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < frames; frame++) game.Draw();
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / frames;
        return (PriceOf(() => game.Draw()), bytes);
    }

    static Price PriceOf(Action frame) => new(BenchCommand.Milliseconds(frame), BenchCommand.ProcessorMilliseconds(frame));
}
