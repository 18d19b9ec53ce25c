using Engine;
using Engine.Interface;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Turns a group of pieces to face the other way. Texts among them turn back, so that they can be read.</summary>
public sealed class MirrorUtility
{
    readonly List<Transform> transformsToFlip = [];
    readonly List<FluidText> textToFlip = [];
    bool flipped;

    public void AddToFlip(Transform piece) => transformsToFlip.Add(piece);
    public void AddToFlip(FluidText text) => textToFlip.Add(text);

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

    /// <summary>Left and right change places in each row of three.</summary>
    static TextAlignment Mirrored(TextAlignment alignment) => alignment + 2 * (1 - (int)alignment % 3);
}
