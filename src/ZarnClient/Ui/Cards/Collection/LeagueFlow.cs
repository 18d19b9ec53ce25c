/*
 * Computes line breaks from the children's sizes in one method, which measures the height or
 * places one axis. Each pass repeats the same walk, so both axes agree on the breaks.
 */
using System.Numerics;
using Engine;
using Engine.Interface;

namespace ZarnClient.UI;

/// <summary>Arranges cards in lines, like words in a text. A league's banner is never the last item of a line.</summary>
public sealed class LeagueFlow : LayoutGroup
{
    public Vector2 Spacing { get; set => Change(ref field, value); }

    public override float GetPreferred(int axis) => axis == 0 ? -1 : Flow(null);

    protected override void SetHorizontal() => Flow(0);
    protected override void SetVertical() => Flow(1);

    /// <returns>The needed height.</returns>
    float Flow(int? placed)
    {
        // The height depends on the width, which must be set before the height is asked for.
        var room = RectTransform.Size.X - Padding.Horizontal;
        var children = Arranged();
        var (at, line) = (Vector2.Zero, 0f);
        for (var i = 0; i < children.Count; i++)
        {
            var size = children[i].SizeDelta;
            var needed = size.X;
            if (i + 1 < children.Count && children[i].SceneObject.Get<CollectionsHeader>() is not null)
                needed += Spacing.X + children[i + 1].SizeDelta.X;
            // With room 300, spacing 10 and cards of 100, the third would end at 320 and starts a
            // new line. The first item of a line stays there even if it is too wide.
            if (at.X > 0 && at.X + needed > room) (at, line) = (new(0, at.Y + line + Spacing.Y), 0);
            if (placed == 0) Set(children[i], 0, Padding.Left + at.X, size.X);
            else if (placed == 1) Set(children[i], 1, Padding.Top + at.Y, size.Y);
            at.X += size.X + Spacing.X;
            line = Math.Max(line, size.Y);
        }
        return at.Y + line + Padding.Vertical;
    }
}
