using Engine;

namespace TolmCommon.Client;

/// <summary>Hides pieces when there isn't enough room for them.</summary>
public sealed class GivingWay : Component
{
    /// <summary>The width from which on all pieces are visible.</summary>
    public required float Least { get; init; }

    public required SceneObject[] Pieces { get; init; }

    protected override void OnUpdate()
    {
        var isWide = RectTransform.Size.X >= Least;
        foreach (var piece in Pieces) piece.SetActive(isWide);
    }
}
