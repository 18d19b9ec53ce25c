using Engine;
using Engine.Interface;

namespace ZarnClient.UI;

/// <summary>Mirrors a group of objects. Texts among them are mirrored back, so that they stay readable.</summary>
public sealed class MirrorUtility
{
    readonly List<Transform> transformsToFlip = [];
    readonly List<Label> textToFlip = [];
    bool flipped;

    public void AddToFlip(Transform piece) => transformsToFlip.Add(piece);
    public void AddToFlip(Label text) => textToFlip.Add(text);

    public void SetFlip(bool flip)
    {
        if (flipped == flip) return;
        flipped = flip;
        foreach (var piece in transformsToFlip) Turn(piece);
        foreach (var text in textToFlip)
        {
            Turn(text.Transform);
            text.Alignment = Mirrored(text.Alignment);
        }
    }

    void Turn(Transform piece) => piece.LocalEulerAngles = piece.LocalEulerAngles with { Y = flipped ? 180 : 0 };

    /// <summary>Swaps left and right. The values of the alignment come in rows of three.</summary>
    static TextAlignment Mirrored(TextAlignment alignment) => alignment + 2 * (1 - (int)alignment % 3);
}
