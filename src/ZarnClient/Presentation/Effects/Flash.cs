/*
 * Keeps at most one spark of its own on the stage, and replaces it in each late update to follow
 * the object and the curve.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;

namespace ZarnClient;

/// <summary>Lights the surroundings for the duration of its curve.</summary>
public sealed class Flash : Component
{
    Spark? shown;
    float age;

    public required Vector3 Color { get; init; }
    public float Reach { get; init; } = 24;
    public required Curve Strength { get; init; }

    protected override void OnEnable() => age = 0;
    protected override void OnDisable() => Show(null);

    protected override void OnLateUpdate()
    {
        age += GameTime.Delta;
        // Once the age reaches the curve's length, null removes the last spark, and none follows
        // until the component is enabled again.
        Show(age < Strength.Length ? new(Transform.Position, Reach, Color * Strength.Evaluate(age)) : null);
    }

    void Show(Spark? next)
    {
        if (shown is { } old) World.Stage.Sparks.Remove(old);
        shown = next;
        if (next is { } spark) World.Stage.Sparks.Add(spark);
    }
}
