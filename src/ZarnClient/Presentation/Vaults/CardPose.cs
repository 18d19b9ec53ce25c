using System.Numerics;

namespace ZarnClient;

/// <summary>The position, angles and size of a reward's card. The vault stands in the middle, 2 above the ground.</summary>
public readonly record struct CardPose(Vector3 At, Vector3 Turned, float Size)
{
    const float WidestStep = 28, WidestArc = 62, ArcRadius = 16.4f;

    /// <summary>In front of everything, left of the middle, beside the reward's name. Facing the camera, its edges are straight.</summary>
    public static readonly CardPose InFront = new(new(-3.1f, 17.2f, -16), new(1.64f, 0, 0), 1.05f);

    /// <summary>Out of the picture, above.</summary>
    public static readonly CardPose Gone = new(new(-9, 27, -12), new(0, 0, 30), 0.7f);

    /// <summary>A place in the arc over the vault, by the order in which the rewards will be shown.</summary>
    public static CardPose InArc(int number, int count)
    {
        if (number == 0) return new(new(0, 21.2f, -5), new(6, 0, 0), 1.14f);
        var (aside, side) = ((number + 1) / 2, number % 2 == 0 ? 1 : -1);
        var onThisSide = side < 0 ? count / 2 : (count - 1) / 2;
        var angle = side * aside * Math.Min(WidestStep, WidestArc / onThisSide);
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        // the outer ones are farther back, so that those of a full vault overlap in order
        return new(
            new(sin * ArcRadius, 5.6f + cos * 15.2f, -3.4f + aside * 0.12f),
            new(6, side * 8, -angle * 0.5f),
            Math.Max(0.7f, 0.95f - aside * 0.05f));
    }

    /// <summary>Where the others wait while one is in front, above the heads of the heroes.</summary>
    public static CardPose Aside(int number)
    {
        const int places = 4;
        var (row, side) = (Math.Min(number / 2, places - 1), number % 2 == 0 ? -1 : 1);
        var behind = Math.Max(0, number / 2 - places + 1);
        return new(
            new(side * (12.2f + row * 2.6f + behind * 0.25f), 15.4f - row * 1.05f, -3.4f + behind * 0.12f),
            new(6, side * 8, side * -(6 + row * 5)), 0.62f);
    }

    public static CardPose Between(CardPose from, CardPose to, float share) =>
        new(Vector3.Lerp(from.At, to.At, share), Vector3.Lerp(from.Turned, to.Turned, share), float.Lerp(from.Size, to.Size, share));
}
