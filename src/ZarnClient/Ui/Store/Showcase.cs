/*
 * Places offers by their index, within a width that DisplayProductCategory sets. Arrange handles
 * one axis per call, and GetPreferred derives the height from the same constants, so a change to
 * the placement must be made in both.
 */
using Engine.Interface;

namespace ZarnClient.UI;

/// <summary>The first offer is large. Two more stand beside it, one above the other, and the rest in rows below.</summary>
public sealed class Showcase : LayoutGroup
{
    const float Gap = 20, RowHigh = 276, LeadHigh = 2 * RowHigh + Gap, Share = 0.326f, Narrowest = 440;
    const int Beside = 2, InRow = 3;

    public float Width { get; set => Change(ref field, value); } = 1768;

    public override float GetPreferred(int axis)
    {
        // Rounds up: 5 offers leave 2 for the rows, (2 + 2) / 3 = 1, so the height is 572 + 296 =
        // 868.
        var rows = (Math.Max(0, Arranged().Count - 1 - Beside) + InRow - 1) / InRow;
        return axis == 0 ? Width : LeadHigh + rows * (RowHigh + Gap);
    }

    protected override void SetHorizontal() => Arrange(0);
    protected override void SetVertical() => Arrange(1);

    void Arrange(int axis)
    {
        var offers = Arranged();
        var side = Math.Max(Narrowest, Width * Share);
        var (lead, each) = (offers.Count > 1 ? Width - side - Gap : Width, (Width + Gap) / InRow - Gap);
        for (var i = 0; i < offers.Count; i++)
        {
            // Used only from index 3 on; index 6 gives column 0 of row 1.
            var (column, row) = ((i - 1 - Beside) % InRow, (i - 1 - Beside) / InRow);
            // With exactly two offers, the second is as high as the first.
            var (from, length) = i switch
            {
                0 => axis == 0 ? (0, lead) : (0, LeadHigh),
                <= Beside when axis == 0 => (lead + Gap, side),
                <= Beside => ((i - 1) * (RowHigh + Gap), offers.Count == 2 ? LeadHigh : RowHigh),
                _ => axis == 0 ? (column * (each + Gap), each) : (LeadHigh + Gap + row * (RowHigh + Gap), RowHigh),
            };
            Set(offers[i], axis, from, length);
        }
    }
}
