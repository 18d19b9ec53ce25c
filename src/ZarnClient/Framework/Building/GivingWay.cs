using Engine;

namespace TolmCommon.Client;

/// <summary>Leaves out what there is no room for.</summary>
public sealed class GivingWay : Component
{
    /// <summary>The width from which on everything shows.</summary>
    public required float Least { get; init; }

    public required SceneObject[] Pieces { get; init; }

    protected override void OnUpdate()
    {
        var isWide = RectTransform.Size.X >= Least;
        foreach (var piece in Pieces) piece.SetActive(isWide);
    }
}
