using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Engine.Graphics;

/// <summary>
/// A picture for the graphics card. With <see cref="Pixels"/> it is uploaded when first drawn and after each call of <see cref="Changed"/>,
/// with a <see cref="Source"/> only when first drawn; without either, a renderer draws into it.
/// </summary>
public class Texture(string name, int width, int height)
{
    static readonly ConcurrentQueue<Texture> Unwanted = [];

    byte[]? pixels, readAgain;
    bool isFinished;

    public string Name => name;
    public int Width { get; protected set; } = width;
    public int Height { get; protected set; } = height;
    public Vector2 Size => new(Width, Height);

    /// <summary>Red, green, blue and opacity as bytes, the upper row first. The colours are multiplied by the opacity.</summary>
    public byte[]? Pixels
    {
        get => pixels;
        init => pixels = value;
    }

    /// <summary>Reads the pixels of a picture that never changes, so that only the graphics card keeps them.</summary>
    public Func<byte[]>? Source { get; init; }

    /// <summary>Also makes smaller versions, for pictures that are shown much smaller than they are.</summary>
    public bool Mipmaps { get; init; }

    public bool Repeats { get; init; }

    /// <summary>The rows that have changed since the last upload, from the first to before the last.</summary>
    public (int First, int End) ChangedRows { get; private set; } = (0, height);

    /// <summary>How often its pixels have changed.</summary>
    public int Changes { get; private set; }

    public void Changed(int firstRow, int endRow)
    {
        ChangedRows = ChangedRows.First == ChangedRows.End ? (firstRow, endRow)
            : (Math.Min(ChangedRows.First, firstRow), Math.Max(ChangedRows.End, endRow));
        Changes++;
    }

    /// <summary>Frees it on the graphics card. If it is drawn again, it is read again.</summary>
    public void Drop() => Unwanted.Enqueue(this);

    public static bool TakeDropped([NotNullWhen(true)] out Texture? texture) => Unwanted.TryDequeue(out texture);

    /// <summary>The pixels won't change any more, so that only the graphics card needs them.</summary>
    public void Finish()
    {
        isFinished = true;
        if (ChangedRows.First == ChangedRows.End) pixels = null;
    }

    public void Uploaded()
    {
        ChangedRows = default;
        if (isFinished) pixels = null;
    }

    /// <summary>How opaque it is at a place from (0, 0) to (1, 1). What a renderer draws counts as clear.</summary>
    public float OpacityAt(Vector2 uv)
    {
        if ((pixels ?? (readAgain ??= Source?.Invoke())) is not { } known) return 0;
        var (x, y) = (Math.Clamp((int)(uv.X * Width), 0, Width - 1), Math.Clamp((int)(uv.Y * Height), 0, Height - 1));
        return known[(y * Width + x) * 4 + 3] / 255f;
    }

    public override string ToString() => $"{name} {Width} x {Height}";
}
