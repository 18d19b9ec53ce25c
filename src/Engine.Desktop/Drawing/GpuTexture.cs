using System.Runtime.CompilerServices;
using Engine.Graphics;
using Raylib_cs;
using TolmCommon.Core;

namespace Engine.Desktop.Drawing;

/// <summary>A texture on the graphics card. It is freed after its texture object has been garbage collected.</summary>
sealed unsafe class GpuTexture
{
    /// <summary>Uploading binds another texture to the active slot, so it happens in one that no shader needs.</summary>
    const int SpareSlot = 7;

    static readonly ConditionalWeakTable<Texture, GpuTexture> Known = [];
    static readonly ConditionalWeakTable<Texture, Target> Lent = [];
    static readonly Lock Gate = new();
    static readonly List<(uint Id, int Context)> Left = [];

    /// <summary>A picture half as large as the window takes much room, and goes when nobody has seen it for so many seconds.</summary>
    const int Large = 1 << 19, LongestIdle = 15;

    /// <summary>When it was looked for such pictures, and when the last two frames were drawn, which may be long ago.</summary>
    static double looked, thisFrame, lastFrame;

    readonly int context = GpuContext.Current;
    double shown;

    GpuTexture(Texture texture)
    {
        Rlgl.ActiveTextureSlot(SpareSlot);
        fixed (byte* first = texture.Pixels ?? PixelsOf(texture))
            Id = Rlgl.LoadTexture(first, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        var smaller = Rlgl.TEXTURE_FILTER_LINEAR;
        if (texture.Mipmaps)
        {
            int levels;
            Rlgl.GenTextureMipmaps(Id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
            // Mixing two sizes looks a little smoother, but without a graphics card it takes twice as long.
            smaller = GraphicsCard.IsSoftware ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_MIP_LINEAR;
        }
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, smaller);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        var edge = texture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_S, edge);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_T, edge);
        texture.Uploaded();
    }

    ~GpuTexture()
    {
        lock (Gate) Left.Add((Id, context));
    }

    public uint Id { get; }

    /// <summary>Lets the texture show what was drawn into the target.</summary>
    public static void Lend(Texture texture, Target drawn) => Lent.AddOrUpdate(texture, drawn);

    public static uint Of(Texture texture)
    {
        if (texture.Pixels is null && Lent.TryGetValue(texture, out var drawn)) return drawn.Colour;
        if (!Known.TryGetValue(texture, out var known) || known.context != GpuContext.Current)
            Known.AddOrUpdate(texture, known = new(texture));
        var id = known.Id;
        known.shown = GameTime.RealNow;
        if (texture is { Pixels: not null, ChangedRows: var (first, end) } && first < end)
        {
            Rlgl.ActiveTextureSlot(SpareSlot);
            fixed (byte* row = &texture.Pixels[first * texture.Width * 4])
                Rlgl.UpdateTexture(id, 0, first, texture.Width, end - first, PixelFormat.UncompressedR8G8B8A8, row);
            texture.Uploaded();
        }
        return id;
    }

    /// <summary>Call it once in each frame that is drawn.</summary>
    public static void DropIdle()
    {
        var now = GameTime.RealNow;
        (lastFrame, thisFrame) = (thisFrame, now);
        if (now - looked < LongestIdle && now >= looked) return;
        looked = now;
        foreach (var (texture, known) in Known)
            if (texture.Source is not null && texture.Width * texture.Height > Large
                && now - known.shown > LongestIdle && known.shown < lastFrame)
                texture.Drop();
    }

    /// <summary>A picture that can't be read is empty; that is logged once, because it isn't read again.</summary>
    static byte[]? PixelsOf(Texture texture)
    {
        if (texture.Source is null) return null;
        var size = texture.Width * texture.Height * 4;
        try
        {
            return texture.Source() is { } pixels && pixels.Length == size
                ? pixels
                : throw new InvalidDataException($"{texture} has another size");
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"The picture {texture.Name}");
            return new byte[size];
        }
    }

    public static void FreeLeftovers()
    {
        while (Texture.TakeDropped(out var dropped))
        {
            if (!Known.TryGetValue(dropped, out var known)) continue;
            Known.Remove(dropped);
            GC.SuppressFinalize(known);
            lock (Gate) Left.Add((known.Id, known.context));
        }
        lock (Gate)
        {
            foreach (var (id, context) in Left)
                if (context == GpuContext.Current) Rlgl.UnloadTexture(id);
            Left.Clear();
        }
    }
}
