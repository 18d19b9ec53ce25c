using Engine;
using Engine.Interface;

namespace ZarnClient.UI;

/// <summary>
/// Notes side by side, which fill the width: three in a row if there are few, else as many as can be read. They hang on a board that grows
/// with them, so that the household always stands below the last row.
/// </summary>
public sealed class NoteGrid : GridLayoutGroup
{
    const float Gap = 22, Edge = 28, Narrowest = 400, NaturalScale = 2;
    const int Few = 3;

    public required float High { get; init; }

    /// <summary>The picture of the board and of those who wait below it.</summary>
    public required RectTransform Board { get; init; }

    /// <summary>The height of the household in the picture.</summary>
    public required float Household { get; init; }

    protected override void OnUpdate()
    {
        var (notes, view) = (Arranged().Count, ((RectTransform)Transform.Parent!).Size);
        var width = view.X - 2 * Edge;
        var columns = Math.Clamp(notes, Few, Math.Max(Few, (int)((width + Gap) / (Narrowest + Gap))));
        var rows = Math.Max(0, (notes + columns - 1) / columns * (High + Gap) - Gap);
        var scale = Math.Max(NaturalScale, view.X / Board.SizeDelta.X);
        var (household, free) = (Household * scale, Math.Max(0, view.Y - Edge - rows));
        // where it hasn't room in full, one scrolls to it, so that no hats look over the edge
        (Padding, Spacing) = (new(Edge, Edge, Edge, free < household ? free + household : free), new(Gap));
        (Constraint, ConstraintCount, CellSize) = (GridConstraint.FixedColumnCount, columns, new((width + Gap) / columns - Gap, High));

        if (Board.SiblingIndex > 0) Board.SetAsFirstSibling();
        Board.LocalScale = new(scale, scale, 1);
        Board.SizeDelta = Board.SizeDelta with { Y = RectTransform.Size.Y / scale };
    }
}
