using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Graphics;
using Raylib_cs;
using Material = Engine.Graphics.Material;
using Mesh = Engine.Graphics.Mesh;

namespace Engine.Desktop.Drawing;

/// <summary>
/// All solid things that stand still, with the sky behind them. While the camera stands still, too, they are drawn once, and each frame
/// begins with a copy of them. Only for drawing without shadows: those of figures fall on what stands still.
/// </summary>
sealed partial class Backdrop : IDisposable
{
    const uint ReadFrom = 0x8CA8, DrawInto = 0x8CA9;
    const int ColourAndDepth = 0x4100;

    readonly Stillness stillness = new();
    readonly Crowds things = new();
    Target? kept;
    int gathered, last, drawn;

    /// <summary>Begins a frame, with all that changes how the things look.</summary>
    public void Begin(Matrix4x4 view, Air air, List<Spark> sparks)
    {
        gathered = HashCode.Combine(view, RuntimeHelpers.GetHashCode(air));
        // without the last bits: the light of a portal changes by less than anyone can see
        foreach (var spark in sparks)
            gathered = HashCode.Combine(gathered, spark.At, BitConverter.SingleToInt32Bits(spark.Colour.Length()) >> 16);
    }

    /// <summary>Takes a thing if it stands still.</summary>
    public bool Take(MeshRenderer renderer, Mesh mesh, Material material, float distance)
    {
        if (!stillness.IsAtRest(renderer)) return false;
        var place = renderer.Transform.ToWorld;
        things.Add(mesh, material, place, distance);
        // a sum, because they may come in another order
        gathered += HashCode.Combine(RuntimeHelpers.GetHashCode(mesh), RuntimeHelpers.GetHashCode(material), material.Changes, place);
        return true;
    }

    /// <summary>The things to draw now, with the sky, into what is then open for drawing. Null while nothing has changed.</summary>
    public Crowds? Changed(Target into)
    {
        if ((kept?.Width, kept?.Height) != (into.Width, into.Height))
        {
            kept?.Dispose();
            kept = new(into.Width, into.Height, PixelFormat.UncompressedR8G8B8A8, true);
            into.Begin();
            drawn = 0;
        }
        var rests = gathered == last;
        last = gathered;
        if (gathered == drawn)
        {
            things.Clear();
            return null;
        }
        // while the camera moves, a copy would only take time
        if (!rests) return things;
        drawn = gathered;
        kept!.Begin();
        Rlgl.ClearScreenBuffers();
        return things;
    }

    /// <summary>Puts what is kept into a picture, as its first part.</summary>
    public void Show(Target into)
    {
        if (gathered != drawn) return;
        Rlgl.BindFramebuffer(ReadFrom, kept!.Id);
        Rlgl.BindFramebuffer(DrawInto, into.Id);
        Blit(0, 0, into.Width, into.Height, 0, 0, into.Width, into.Height, ColourAndDepth);
        into.Begin();
    }

    public void Dispose()
    {
        things.Dispose();
        kept?.Dispose();
    }

    /// <summary>Raylib-cs declares it without its parameters.</summary>
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void Blit(
        int fromX, int fromY, int fromWidth, int fromHeight, int toX, int toY, int toWidth, int toHeight, int buffers);
}
