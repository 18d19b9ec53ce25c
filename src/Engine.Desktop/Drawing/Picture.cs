/*
 * Copies a target's texture from the graphics card into tightly packed rows of bytes, and writes
 * such a picture to an image file.
 */
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>A picture that was read back from the graphics card: red, green and blue with a byte each, the upper row first.</summary>
public sealed class Picture(int width, int height, byte[] pixels)
{
    public unsafe void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        fixed (byte* first = pixels)
        {
            // The image only borrows the pinned bytes, so it mustn't be used after this block or
            // be unloaded by Raylib.
            var image = new Image { Data = first, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8 };
            if (!Raylib.ExportImage(image, path)) throw new IOException($"{path} can't be written");
        }
    }

    internal static unsafe Picture Read(Target target)
    {
        var drawn = (byte*)Rlgl.ReadTexturePixels(target.Colour, target.Width, target.Height, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new byte[target.Width * target.Height * 3];
        // OpenGL's first row is the lowest, so rows are swapped and alpha is dropped. In a picture
        // 2 high, y = 0 reads from width * 4, the start of the second row, while "to" simply runs
        // on.
        for (int y = 0, to = 0; y < target.Height; y++)
            for (var from = (target.Height - 1 - y) * target.Width * 4; to < (y + 1) * target.Width * 3; from += 4, to += 3)
                (pixels[to], pixels[to + 1], pixels[to + 2]) = (drawn[from], drawn[from + 1], drawn[from + 2]);
        Raylib.MemFree(drawn);
        return new(target.Width, target.Height, pixels);
    }
}
