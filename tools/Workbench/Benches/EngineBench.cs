/*
 * Times the engine alone, without a window: making and destroying small pieces, a frame with 5000
 * hidden ones, and frames of two gallery pages on which nothing changes. Measure uses one canvas
 * throughout, so what a step leaves there is part of the later figures and the order of the steps
 * matters. Host is shared by the whole process, so its renderer is taken away and it is reset at
 * the end.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;

namespace Workbench.Benches;

static class EngineBench
{
    /// <summary>Collects what would be drawn, without a graphics card.</summary>
    sealed class ListRenderer : IRenderer
    {
        public DrawList List { get; } = new();
        public void Draw() => Canvas.Paint(List);
    }

    sealed class Busy : Component
    {
        public int Frames { get; private set; }
        protected override void OnUpdate() => Frames++;
    }

    [Bench("engine")]
    public static object Measure(Arguments arguments)
    {
        var renderer = new ListRenderer();
        Host.Renderer = renderer;
        var canvas = new SceneObject("canvas", new RectTransform()).With(new Canvas(), new CanvasScaler());

        var create500Ms = BenchCommand.Milliseconds(() =>
        {
            // Each piece is destroyed as soon as it is made, so they don't pile up, and the figure
            // covers making, destroying and the one frame after it.
            for (var i = 0; i < 500; i++) Scene.Destroy(Piece(canvas.Transform));
            Host.Frame(0.02f);
        });

        var hidden = new SceneObject("hidden", new RectTransform());
        canvas.Add(hidden);
        hidden.SetActive(false);
        // The first 2500 pieces lie under an inactive parent, the others directly on the active
        // canvas, and each is switched off itself as well.
        for (var i = 0; i < 5000; i++) Piece(i < 2500 ? hidden.Transform : canvas.Transform).SetActive(false);
        var hidden5000Ms = BenchCommand.Milliseconds(() => Host.Frame(0.02f));

        foreach (var page in (string[])["GalleryButtons", "GalleryControls"]) Templates.Copy(Templates.Find(page)!, canvas.Transform);
        const int frames = 200;
        // These frames aren't measured, so that building the fresh pages doesn't count towards the
        // still ones.
        for (var i = 0; i < frames; i++) Host.Frame(0.02f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        var stillMs = BenchCommand.Milliseconds(() => Host.Frame(0.02f), frames);
        before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++) Host.Frame(0.02f);
        // Counts this thread only and drops the fraction: 19,900 bytes over 200 frames give 99.
        var bytesPerFrame = (GC.GetAllocatedBytesForCurrentThread() - before) / frames;

        Host.Renderer = null;
        Host.Reset();
        return new { bench = "engine", create500Ms, hidden5000Ms, bytesPerFrame, stillMs, drawCalls = renderer.List.Calls.Count };
    }

    /// <summary>
    /// Makes two objects, a button with an animator and a face inside it, so 500 pieces are 1000
    /// objects.
    /// </summary>
    static SceneObject Piece(Transform parent)
    {
        var piece = new SceneObject("piece", new RectTransform());
        piece.Transform.SetParent(parent);
        var face = new SceneObject("face", new RectTransform());
        piece.Add(face);
        face.With(new Image(), new Busy());
        return piece.With(new Button(), new Animator(new AnimatorState("Idle")));
    }
}
