using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Graphics;
using Raylib_cs;
using Camera = Engine.Graphics.Camera;
using Material = Engine.Graphics.Material;

namespace Engine.Desktop.Drawing;

/// <summary>Something in the picture, and how far away it begins.</summary>
readonly record struct Seen(MeshRenderer Renderer, float Distance);

/// <summary>
/// All solid things that stand still, with the sky behind them. While the camera stands still, too, they are drawn once, as finely as it
/// goes, and each frame begins with a copy of them. A single picture is drawn in the same way. What changes slowly by itself is drawn anew
/// in strips, a few rows a frame.
/// </summary>
/// <param name="shadows">What shadows of moving things are thrown with; null where there are none.</param>
sealed partial class Backdrop(ShadowMap? shadows, Screen screen) : IDisposable
{
    const uint ReadFrom = 0x8CA8, DrawInto = 0x8CA9;
    const int ColourAndDepth = 0x4100;

    /// <summary>After as many frames they come round. Shadows of clouds hardly move, water and stars do.</summary>
    const int StripsUnderClouds = 12, StripsOfWater = 4;

    /// <summary>
    /// In pixels: how much slower than that a camera moves that rests, and how far it may have gone on. Many never quite arrive.
    /// </summary>
    const float Slowest = 0.02f, Farthest = 0.25f;

    /// <summary>Without shadows those of clouds fall on the land only.</summary>
    static readonly Predicate<Material> IsWater = static material => material.Shader == "sea",
        IsDry = static material => material.Shader != "sea",
        IsLand = static material => material.Shader is "ground" or "turf";

    readonly Stillness stillness = new();
    readonly List<Seen> things = [], some = [];
    readonly Thrown? thrown = shadows is null ? null : new(shadows, screen);
    readonly Gaze before = new(), whenDrawn = new();
    Target? kept;
    float nearest;
    int gathered, last, drawn, frame, lastFrame = -2;
    bool hasWater, isUnderClouds;

    /// <summary>Draws things into whatever is open, and the sky where nothing else is.</summary>
    public delegate void Painter(List<Seen> things, Purpose purpose);

    public enum Purpose
    {
        /// <summary>The picture that is shown.</summary>
        Picture,

        /// <summary>One that is kept.</summary>
        Backdrop,

        /// <summary>The one that is kept, from the same place as before.</summary>
        SameBackdrop,
    }

    /// <summary>Whether only what moves by itself has changed since the last frame.</summary>
    public bool IsSteady { get; private set; }

    /// <summary>Begins a frame, with all that changes how the things look.</summary>
    public void Begin(Air air, List<Spark> sparks)
    {
        things.Clear();
        nearest = float.MaxValue;
        (hasWater, isUnderClouds) = (false, air.CloudShade > 0);
        gathered = HashCode.Combine(RuntimeHelpers.GetHashCode(air), shadows?.StateOfStill);
        // without the last bits: the light of a portal changes by less than anyone can see
        foreach (var spark in sparks)
            gathered = HashCode.Combine(gathered, spark.At, BitConverter.SingleToInt32Bits(spark.Colour.Length()) >> 16);
    }

    /// <summary>Takes a thing if it stands still.</summary>
    public bool Take(Seen thing)
    {
        var (renderer, material) = (thing.Renderer, thing.Renderer.SharedMaterial);
        if (renderer is JointedRenderer || material.Shader is not ("lit" or "ground" or "turf" or "sea")) return false;
        var look = HashCode.Combine(
            RuntimeHelpers.GetHashCode(renderer.Mesh), RuntimeHelpers.GetHashCode(material), material.Changes,
            material.Shader == "lit" ? 0 : material.Texture("_MainTex")?.Changes);
        if (!stillness.IsAtRest(renderer, look)) return false;
        hasWater |= material.Shader == "sea";
        nearest = MathF.Min(nearest, thing.Distance);
        things.Add(thing);
        // a sum, because they may come in another order
        gathered += HashCode.Combine(look, renderer.Transform.ToWorld);
        return true;
    }

    /// <summary>Begins a picture with all that was taken.</summary>
    /// <param name="hasLivelySky">Whether there are stars that twinkle.</param>
    public void Show(Target into, Camera camera, bool hasLivelySky, Painter draw)
    {
        var view = camera.View * camera.Projection;
        var isAlone = GameTime.Frame > lastFrame + 1;
        // meanwhile the shadows of clouds have gone on, and a strip at a time would show an edge
        var isOutdated = isAlone && isUnderClouds;
        var isDrawn = gathered == drawn && !isOutdated && whenDrawn.MovedTo(view) * into.Height < Farthest;
        var rests = isDrawn || isAlone || gathered == last && before.MovedTo(view) * into.Height < Slowest;
        (last, lastFrame) = (gathered, GameTime.Frame);
        before.Remember(camera, view, nearest);
        IsSteady = isDrawn && !isAlone;
        if (!rests)
        {
            // while the camera moves, a copy would only take time
            draw(things, Purpose.Picture);
            return;
        }
        if (kept is null || (kept.Width, kept.Height) != (into.Width, into.Height))
        {
            kept?.Dispose();
            var format = shadows is null ? PixelFormat.UncompressedR8G8B8A8 : WorldRenderer.Lit;
            kept = new(into.Width, into.Height, format, depth: true, twice: shadows is not null);
            IsSteady = isDrawn = false;
        }
        frame++;
        kept.Begin();
        if (!isDrawn)
        {
            drawn = gathered;
            whenDrawn.Remember(camera, view, nearest);
            Rlgl.ClearScreenBuffers();
            draw(things, Purpose.Backdrop);
            thrown?.Learn(kept, camera);
        }
        else
        {
            if (isUnderClouds) Refresh(StripsUnderClouds, camera, draw, shadows is null ? IsLand : IsDry);
            if (hasWater || hasLivelySky) Refresh(StripsOfWater, camera, draw, IsWater);
        }

        Rlgl.BindFramebuffer(ReadFrom, kept.Id);
        Rlgl.BindFramebuffer(DrawInto, into.Id);
        Blit(0, 0, into.Width, into.Height, 0, 0, into.Width, into.Height, ColourAndDepth);
        into.Begin();
        thrown?.Draw(kept);
    }

    public void Dispose()
    {
        thrown?.Dispose();
        kept?.Dispose();
    }

    /// <summary>Draws what changes by itself once more over itself, in one strip of the picture.</summary>
    void Refresh(int strips, Camera camera, Painter draw, Predicate<Material> changes)
    {
        var height = kept!.Height;
        var rows = (height + strips - 1) / strips;
        var (first, from) = (frame % strips * rows, frame % strips * rows * 2f / height - 1);
        some.Clear();
        foreach (var thing in things)
        {
            if (!changes(thing.Renderer.SharedMaterial)) continue;
            var bounds = thing.Renderer.Bounds;
            if (camera.Sees(bounds.Centre, bounds.Extents.Length(), from, from + rows * 2f / height)) some.Add(thing);
        }
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, first, kept.Width, rows);
        draw(some, Purpose.SameBackdrop);
        Rlgl.DisableScissorTest();
    }

    /// <summary>Raylib-cs declares it without its parameters.</summary>
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void Blit(
        int fromX, int fromY, int fromWidth, int fromHeight, int toX, int toY, int toWidth, int toHeight, int buffers);
}
