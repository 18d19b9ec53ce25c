/*
 * Turns hits into one offset and one scale by playing curves for each hit and combining the
 * results. Refresh has to come first: it loads the combatant's curves and marks the slots as free.
 * ApplyHit then fills the next slot of a ring, and Update advances the running hits by the frame's
 * time and rewrites Offset and Scale. A hit is running while its Time is below maxTime, the length
 * of the longest curve.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using XnaGeometry;
using ZarnCore;

namespace ZarnClient;

/// <summary>
/// Pushes and squeezes a combatant that is hit. The number of hits at the same time is limited; others have no visible effect.
/// </summary>
public sealed class KnockBack(int maxConcurrentHits)
{
    [Flags]
    public enum Direction { None = 0, Left = 1, Right = 2, Up = 4, Down = 8 }

    public class Curves
    {
        public Curve HorizontalHitOffsetX { get; init; } = new();
        public Curve HorizontalHitOffsetY { get; init; } = new();
        public Curve VerticalHitOffsetY { get; init; } = new();
        public Curve VerticalHitScaleY { get; init; } = new();

        /// <summary>Weaker hits count like this share of the health, stronger ones like the maximum.</summary>
        public float MinMultiplier { get; init; }

        public float MaxMultiplier { get; init; } = 1;
    }

    public struct Hit
    {
        public Vector2 Direction;
        public float Multiplier, Time;
    }

    readonly Hit[] hits = new Hit[maxConcurrentHits];
    Curves curves = new();
    int currentIndex;
    float maxTime;

    public Vector3 Offset { get; private set; }
    public Vector3 Scale { get; private set; } = Vector3.One;

    /// <summary>
    /// Only the signs of x and y count: (-3, 0, 5) becomes Left, and DecodeDirection turns that
    /// into (-1, 0, 0).
    /// </summary>
    public static Direction EncodeDirection(Int3 direction) =>
        (direction.x < 0 ? Direction.Left : direction.x > 0 ? Direction.Right : 0)
        | (direction.y < 0 ? Direction.Down : direction.y > 0 ? Direction.Up : 0);

    public static Vector3 DecodeDirection(Direction direction)
    {
        return new(One(Direction.Right) - One(Direction.Left), One(Direction.Up) - One(Direction.Down), 0);

        int One(Direction flag) => direction.HasFlag(flag) ? 1 : 0;
    }

    public void Refresh(Combatant combatant)
    {
        curves = CombatRendererAssetReferences.GetKnockBackCurves(combatant);
        maxTime = new[] { curves.HorizontalHitOffsetX, curves.HorizontalHitOffsetY, curves.VerticalHitOffsetY, curves.VerticalHitScaleY }
            .Max(curve => curve.Length);
        // Time 0 would mean a hit that has just begun, so free slots are set to the end.
        foreach (ref var hit in hits.AsSpan()) hit.Time = maxTime;
    }

    public void ApplyHit(Direction direction, float multiplier)
    {
        // All hits last equally long, so this slot is the first to become free. If its hit still
        // runs, the ring is full and the new hit is dropped.
        if (hits[currentIndex].Time < maxTime) return;
        var way = DecodeDirection(direction);
        hits[currentIndex] = new() { Direction = new(way.X, way.Y), Multiplier = RemapMultiplier(multiplier) };
        currentIndex = (currentIndex + 1) % hits.Length;
    }

    public float RemapMultiplier(float multiplier)
    {
        var (min, max) = (curves.MinMultiplier, curves.MaxMultiplier);
        // Stretches min..max to min..1. With 0.2 and 0.6, a multiplier of 0.4 gives 0.2 + 0.8 /
        // 0.4 * 0.2 = 0.6. The maximum has to be above the minimum, as their difference is the
        // divisor.
        return min + (1 - min) / (max - min) * (Math.Clamp(multiplier, min, max) - min);
    }

    /// <summary>Returns true while a hit has a visible effect, including the frame in which it ends.</summary>
    public bool Update()
    {
        var (x, y, squash, running) = (0f, 0f, 1f, false);
        foreach (ref var hit in hits.AsSpan())
        {
            if (hit.Time >= maxTime) continue;
            running = true;
            hit.Time += GameTime.Delta;
            if (hit.Time >= maxTime) continue;
            if (hit.Direction.X != 0)
            {
                x += hit.Multiplier * hit.Direction.X * curves.HorizontalHitOffsetX.Evaluate(hit.Time);
                y += hit.Multiplier * curves.HorizontalHitOffsetY.Evaluate(hit.Time);
            }
            if (hit.Direction.Y > 0) y += hit.Multiplier * curves.VerticalHitOffsetY.Evaluate(hit.Time);
            // Scales only the distance from 1: a curve value of 0.8 at multiplier 0.5 gives 0.9,
            // and two such hits give 0.81.
            squash *= hit.Multiplier * (curves.VerticalHitScaleY.Evaluate(hit.Time) - 1) + 1;
        }
        (Offset, Scale) = (new(x, y, 0), new(1, squash, 1));
        return running;
    }
}
