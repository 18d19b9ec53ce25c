using System.Runtime.CompilerServices;
using Engine.Graphics;
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>A picture on the graphics card. It goes when its texture is gone.</summary>
sealed unsafe class GpuTexture
{
    static readonly ConditionalWeakTable<Texture, GpuTexture> Known = [];
    static readonly Lock Gate = new();
    static readonly List<uint> Left = [];

    GpuTexture(Texture texture)
    {
        fixed (byte* first = texture.Pixels)
            Id = Rlgl.LoadTexture(first, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        var smaller = Rlgl.TEXTURE_FILTER_LINEAR;
        if (texture.Mipmaps)
        {
            int levels;
            Rlgl.GenTextureMipmaps(Id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
            smaller = Rlgl.TEXTURE_FILTER_MIP_LINEAR;
        }
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, smaller);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        var edge = texture.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_S, edge);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_T, edge);
    }

    ~GpuTexture()
    {
        lock (Gate) Left.Add(Id);
    }

    public uint Id { get; }

    public static uint Of(Texture texture) => Known.GetValue(texture, static texture => new(texture)).Id;

    public static void FreeLeftovers()
    {
        lock (Gate)
        {
            foreach (var id in Left) Rlgl.UnloadTexture(id);
            Left.Clear();
        }
    }
}
