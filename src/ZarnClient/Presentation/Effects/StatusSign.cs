using System.Numerics;
using Engine;

namespace ZarnClient;

/// <summary>The picture of a status over its owner's head. Several stand in rows that are no broader than the owner.</summary>
public sealed class StatusSign : Component
{
    const int InRow = 3;

    public required Vector3 Place { get; init; }
    public required float Size { get; init; }

    public static void Arrange(IReadOnlyCollection<VFX> effects)
    {
        var count = effects.Count(static effect => effect.Sign is not null);
        var next = 0;
        foreach (var effect in effects)
        {
            if (effect.Sign is not { } sign) continue;
            var (row, column) = (next / InRow, next++ % InRow);
            var inThisRow = Math.Min(InRow, count - row * InRow);
            sign.Transform.LocalPosition = sign.Place + new Vector3(column - (inThisRow - 1) / 2f, row, 0) * sign.Size;
        }
    }
}
