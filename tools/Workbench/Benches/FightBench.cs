using Engine;
using Engine.Desktop.Drawing;
using TolmCommon.Core;
using Workbench.Battles;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Benches;

static class FightBench
{
    const int Level = 10, SecondsBefore = 25, Seconds = 20;

    /// <summary>A hold of the bench's own, full of guards, and with gongs that call them together.</summary>
    static readonly FortressLayout Hold = new()
    {
        Title = "Bench",
        Grid = FortressJSONSerialization.DefaultGrid,
        LayoutKey = "default_fort",
        Rooms =
        [
            new(110, 7, 7), new(124, 10, 7), new(110, 7, 8), new(111, 10, 8), new(112, 7, 9), new(124, 10, 9), new(111, 7, 10),
            new(110, 10, 10), new(9, 7, 11),
        ],
        Items = [],
    };

    /// <summary>
    /// Measures frames in the midst of a crowded battle at 1280 x 720, interface included: what all processors spend on one, and what it
    /// leaves to the garbage collector.
    /// </summary>
    [Bench("fight")]
    public static object Measure(Arguments arguments)
    {
        Luck.Seed(1);
        using var battle = new SeenBattle(DrawingClass.Low, 1280, 720, "Bench", Level, "starter", layout: Hold.ToString());
        battle.Begin();
        var cards = new CardPlayer();
        // now and then it is drawn, so that pictures are on the graphics card already
        for (var frame = 0; frame < SecondsBefore / GameRun.FrameSeconds; frame++)
            Play(() =>
            {
                if (frame % 10 == 0) battle.Game.Draw();
                else Host.Frame(GameRun.FrameSeconds);
            });

        var (frames, bytes, processor) = (0, 0L, TimeSpan.Zero);
        for (var time = 0f; time < Seconds && !SeenBattle.IsOver; time += GameRun.FrameSeconds, frames++)
            Play(() =>
            {
                var (spent, allocated) = (Environment.CpuUsage.TotalTime, GC.GetAllocatedBytesForCurrentThread());
                battle.Game.Draw();
                bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
                processor += Environment.CpuUsage.TotalTime - spent;
            });
        if (arguments["png"] is { } folder) battle.Game.Read().Save(Path.Combine(folder, "fight.png"));
        return new
        {
            bench = "fight", frames, bytesPerFrame = bytes / frames, processorMs = Math.Round(processor.TotalMilliseconds / frames, 1),
        };

        void Play(Action frame)
        {
            battle.Play(cards);
            frame();
        }
    }
}
