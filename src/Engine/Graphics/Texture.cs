using System.Numerics;

namespace Engine.Graphics;

/// <summary>
/// A picture for the graphics card. With <see cref="Pixels"/> it is uploaded when first drawn and whenever
/// <see cref="Changed"/> was called; without, whoever draws fills it.
/// </summary>
public class Texture(string name, int width, int height)
{
    public string Name => name;
    public int Width { get; protected set; } = width;
    public int Height { get; protected set; } = height;
    public Vector2 Size => new(Width, Height);

    /// <summary>Red, green, blue, opacity in bytes, upper row first, colours multiplied by opacity.</summary>
    public byte[]? Pixels { get; init; }

    /// <summary>Keeps smaller versions beside the picture, for what is shown much smaller than it is.</summary>
    public bool Mipmaps { get; init; }

    public bool Repeats { get; init; }

    /// <summary>Rows that changed since the last upload: from the first to before the second.</summary>
    public (int First, int End) ChangedRows { get; private set; } = (0, height);

    public void Changed(int firstRow, int endRow) =>
        ChangedRows = ChangedRows.First == ChangedRows.End ? (firstRow, endRow)
            : (Math.Min(ChangedRows.First, firstRow), Math.Max(ChangedRows.End, endRow));

    public void Uploaded() => ChangedRows = default;

    public override string ToString() => $"{name} {Width} x {Height}";
}
