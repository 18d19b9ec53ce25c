using System.Diagnostics;
using Engine.Desktop.Drawing;
using TolmCommon.Client;
using Workbench.World;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore.GameModes;

namespace Workbench.Benches;

static class MapBench
{
    const int Visits = 5, FramesToRest = 60;

    /// <summary>
    /// Measures whole frames of the kingdom map at 1280 x 720, interface included, from as far above the player's hold as he can go, by the
    /// clock and by what all processors spend; and the real time from the press on the way there until the map takes input.
    /// </summary>
    [Bench("map")]
    public static object Measure(Arguments arguments)
    {
        var (lowFrameMs, lowProcessorMs, openMs) = Measure(DrawingClass.Low, arguments.Number("visits", Visits));
        var (highFrameMs, highProcessorMs, _) = Measure(DrawingClass.High, 1);
        return new { bench = "map", lowFrameMs, highFrameMs, lowProcessorMs, highProcessorMs, openMs };
    }

    static (double FrameMs, double ProcessorMs, double OpenMs) Measure(DrawingClass drawing, int visits)
    {
        using var game = new GameRun(drawing, 1280, 720, "level5");
        List<double> visited = [];
        while (true)
        {
            while (IsBlocked) game.Draw();
            game.Draw();
            visited.Add(Open(game));
            if (visited.Count == visits) break;
            KingdomsHUDWidget.TransitionToFortress();
            GameRun.Pass(GameRun.IsIn<GameModeYourFortressState>);
        }
        MapCommand.Zoom(0);
        for (var frame = 0; frame < FramesToRest; frame++) game.Draw();
        var frameMs = BenchCommand.Milliseconds(() => game.Draw());
        return (frameMs, BenchCommand.ProcessorMilliseconds(() => game.Draw()), Math.Round(visited.Order().ElementAt(visits / 2)));
    }

    static bool IsBlocked => Hands.Knots > 0;

    /// <summary>The game runs and is drawn as on a player's machine: each frame moves it as far as the one before took.</summary>
    static double Open(GameRun game)
    {
        var pressed = Stopwatch.GetTimestamp();
        KingdomsHUDWidget.TransitionToKingdoms("workbench");
        for (var before = pressed; KingdomMapHelper.KingdomMap is not { Initialized: true } || IsBlocked;)
        {
            var now = Stopwatch.GetTimestamp();
            game.Draw((float)Stopwatch.GetElapsedTime(before, now).TotalSeconds);
            before = now;
        }
        return Stopwatch.GetElapsedTime(pressed).TotalMilliseconds;
    }
}
