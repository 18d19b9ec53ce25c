using System.Globalization;
using SkiaSharp;
using TolmCommon.Core;

namespace Engine.Graphics;

/// <summary>Finds packed pictures by folder and name, such as "icons/gold". A picture is loaded when it is first needed.</summary>
public static class Sprites
{
    static readonly Lazy<Dictionary<string, string[]>> Index = new(() =>
        File.ReadLines(PackedContent.PathOf("pictures/index.tsv")).Select(line => line.Split('\t')).ToDictionary(entry => entry[0]));

    static readonly Dictionary<string, Sprite?> Known = [];
    static readonly Dictionary<string, Texture> Textures = [];

    public static IEnumerable<string> Names => Index.Value.Keys;

    public static Sprite? Find(string name)
    {
        if (Known.TryGetValue(name, out var known)) return known;
        if (Index.Value.TryGetValue(name, out var entry)) return Known[name] = Read(entry);
        Log.Error($"There is no picture {name}");
        return Known[name] = null;
    }

    public static SpriteAtlas Atlas(string folder) => new(folder);

    static Sprite Read(string[] entry)
    {
        var texture = TextureOf(entry[1]);
        var number = entry.Skip(2).Select(part => float.Parse(part, CultureInfo.InvariantCulture)).ToArray();
        return number is [var x, var y, var width, var height, var drawnWidth, var drawnHeight, var left, var top, var right, var bottom]
            ? new(entry[0], texture, new(x / texture.Width, y / texture.Height, width / texture.Width, height / texture.Height),
                new(drawnWidth, drawnHeight), new(left, top, right, bottom))
            : throw new InvalidDataException($"The entry of {entry[0]} is incomplete");
    }

    static Texture TextureOf(string name)
    {
        if (Textures.TryGetValue(name, out var texture)) return texture;
        var path = PackedContent.PathOf($"pictures/{name}.png");
        using var codec = SKCodec.Create(path) ?? throw new FileNotFoundException($"{path} is no picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* first = pixels) codec.GetPixels(info, (nint)first);
        }
        return Textures[name] = new(name, info.Width, info.Height) { Pixels = pixels, Mipmaps = true };
    }
}

/// <summary>The pictures of one folder, by their own names.</summary>
public sealed record SpriteAtlas(string Name)
{
    public Sprite? Find(string sprite) => Sprites.Find($"{Name}/{sprite}");
}
