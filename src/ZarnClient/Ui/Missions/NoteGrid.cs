using Engine;
using Engine.Interface;

namespace ZarnClient.UI;

/// <summary>Notes side by side, which fill the width: three in a row if there are few, else as many as can be read.</summary>
public sealed class NoteGrid : GridLayoutGroup
{
    const float Gap = 22, Edge = 16, Narrowest = 400;
    const int Few = 3;

    public required float High { get; init; }

    protected override void OnUpdate()
    {
        var width = ((RectTransform)Transform.Parent!).Size.X - 2 * Edge;
        var columns = Math.Clamp(Arranged().Count, Few, Math.Max(Few, (int)((width + Gap) / (Narrowest + Gap))));
        (Padding, Spacing, Constraint, ConstraintCount) = (Edge, new(Gap), GridConstraint.FixedColumnCount, columns);
        CellSize = new((width + Gap) / columns - Gap, High);
    }
}
