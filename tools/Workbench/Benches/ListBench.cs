/*
 * Scrolls the gallery's long list up and down and reports time and allocated bytes per frame.
 * Scroll does the work of one frame: it moves the list, runs Host and paints into a draw list that
 * is used again each time. The same function first warms up, then has its bytes counted and is
 * timed last.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;

namespace Workbench.Benches;

static class ListBench
{
    const int Frames = 2000;

    /// <summary>Measures scrolling through a list of a thousand rows: layout and triangles.</summary>
    [Bench("lists")]
    public static object Measure(Arguments arguments)
    {
        var drawn = new DrawList();
        var canvas = new SceneObject("canvas", new RectTransform()).With(new Canvas(), new CanvasScaler());
        var list = Templates.Copy(Templates.Find("GalleryLongList")!, canvas.Transform).Part<FluidDynamicScrollRect>();
        var frame = 0;
        Host.Frame(0.02f);
        for (var i = 0; i < Frames; i++) Scroll();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++) Scroll();
        var bytesPerFrame = (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
        var frameMs = BenchCommand.Milliseconds(Scroll, Frames);
        Host.Reset();
        return new { bench = "lists", frameMs, bytesPerFrame };

        void Scroll()
        {
            // Moves by 0.001 a frame: frame 500 and frame 1500 are both at 0.5, once on the way up
            // and once on the way back. 2000 frames make a full round, so the warm-up and the
            // counted pass cover the same rows.
            list.VerticalNormalizedPosition = Maths.PingPong(frame++ * 0.001f, 1);
            Host.Frame(0.02f);
            Canvas.Paint(drawn);
        }
    }
}
