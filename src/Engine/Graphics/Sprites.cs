/*
 * Looks up interface pictures in a tab-separated index and builds sprites and textures from it on
 * demand. Find fills Known from Index, which is read at first use, and sprites cut from the same
 * picture share one Texture. The pixels come later, when the texture calls its Source and takes
 * the decoded bytes from Decoded. Shelf has pictures decoded ahead and forgets what was kept of a
 * file.
 */
using System.Globalization;
using SkiaSharp;
using TolmCommon.Core;

namespace Engine.Graphics;

/// <summary>Finds packed pictures by folder and name, such as "icons/gold". A picture is read when it is first drawn.</summary>
public static class Sprites
{
    const string Folder = "pictures", IndexFile = Folder + "/index.tsv";

    /// <summary>
    /// A null value marks a name that was looked up in vain, so its error isn't logged again at the
    /// next search.
    /// </summary>
    static readonly Dictionary<string, Sprite?> Known = [];
    static readonly Dictionary<string, Texture> Textures = [];
    static readonly ReadAhead<byte[]> Decoded = new(Decode);
    static Dictionary<string, string[]>? index;

    public static IEnumerable<string> Names => Index.Keys;

    static Dictionary<string, string[]> Index => index ??= PackedContent.ReadText(IndexFile)
        .Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split('\t')).ToDictionary(entry => entry[0]);

    public static Sprite? Find(string name)
    {
        if (Known.TryGetValue(name, out var known)) return known;
        if (Index.TryGetValue(name, out var entry)) return Known[name] = Read(entry);
        Log.Error($"There is no picture {name}");
        return Known[name] = null;
    }

    public static SpriteAtlas Atlas(string folder) => new(folder);

    static Sprite Read(string[] entry)
    {
        var texture = TextureOf(entry[1]);
        var number = NumbersOf(entry);
        // An entry needs exactly ten numbers: place and size in pixels, size when drawn, and four
        // borders. Uv is a share of the texture: x = 256 in a texture 1024 wide becomes 0.25.
        return number is [var x, var y, var width, var height, var drawnWidth, var drawnHeight, var left, var top, var right, var bottom]
            ? new(entry[0], texture, new(x / texture.Width, y / texture.Height, width / texture.Width, height / texture.Height),
                new(drawnWidth, drawnHeight), new(left, top, right, bottom))
            : throw new InvalidDataException($"The entry of {entry[0]} is incomplete");
    }

    static float[] NumbersOf(string[] entry) => [.. entry.Skip(2).Select(part => float.Parse(part, CultureInfo.InvariantCulture))];

    static Texture TextureOf(string name)
    {
        if (Textures.TryGetValue(name, out var texture)) return texture;
        var file = PackedContent.Find($"{Folder}/{name}.png") ?? PackedContent.Find($"{Folder}/{name}.jpg")
            ?? throw new FileNotFoundException($"There is no packed picture {name}");
        // The texture's own name must be in the index too. The third and fourth numbers there give
        // its size, so it is known before the file is decoded.
        var size = NumbersOf(Index[name]);
        return Textures[name] = new(name, (int)size[2], (int)size[3]) { Source = () => Decoded.Take(file), Mipmaps = true };
    }

    static byte[] Decode(ContentFile file)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(file.Read())) ?? throw new InvalidDataException($"{file.Name} is no picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* first = pixels) codec.GetPixels(info, (nint)first);
        }
        return pixels;
    }

    sealed class Shelf : IShelf
    {
        public string Folder => Sprites.Folder;

        public void Prepare(ContentFile file)
        {
            if (Path.GetExtension(file.Name) is ".png" or ".jpg") Decoded.Prepare(file);
        }

        public void Forget(string file)
        {
            if (file == IndexFile)
            {
                index = null;
                Known.Clear();
                Textures.Clear();
            }
            Decoded.Forget(file);
            // Without folder and extension, "pictures/icons/gold.png" finds the texture
            // "icons/gold". Sprites keep the same object, which takes its pixels again when drawn.
            if (Textures.TryGetValue(Path.ChangeExtension(file[(Sprites.Folder.Length + 1)..], null), out var texture)) texture.Drop();
        }
    }
}

/// <summary>The pictures of one folder, by their own names.</summary>
public sealed record SpriteAtlas(string Name)
{
    public Sprite? Find(string sprite) => Sprites.Find($"{Name}/{sprite}");
}
