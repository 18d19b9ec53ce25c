using Engine;

namespace TolmCommon.Client;

/// <summary>Leaves pieces out where the object is too narrow for them.</summary>
public sealed class Sparing : Component
{
    /// <summary>Each with the width that the whole object needs for it to be there.</summary>
    public required (SceneObject Piece, float Width)[] Pieces { get; init; }

    protected override void OnUpdate()
    {
        foreach (var (piece, width) in Pieces) piece.SetActive(RectTransform.Size.X >= width);
    }
}
