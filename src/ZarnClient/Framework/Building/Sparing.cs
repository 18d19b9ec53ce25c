using Engine;

namespace TolmCommon.Client;

/// <summary>Hides pieces when the object is too narrow for them.</summary>
public sealed class Sparing : Component
{
    /// <summary>The pieces, and the width of the object from which on each is visible.</summary>
    public required (SceneObject Piece, float Width)[] Pieces { get; init; }

    protected override void OnUpdate()
    {
        foreach (var (piece, width) in Pieces) piece.SetActive(RectTransform.Size.X >= width);
    }
}
