using System.Numerics;
using Engine;

namespace ZarnClient;

/// <summary>
/// Shows a fight against somebody so large that he fills the picture. The view comes along with the party until it stands before him, and
/// then stays. Whoever drags or zooms it gets the free view.
/// </summary>
public sealed class DuelCameraBehavior : Component, ICameraBehavior
{
    const float Haste = 1.6f, Breath = 0.55f, BreathSeconds = 9;

    float middle, age;

    public string Id { get; set; } = "";
    public bool EnableAutoPanning { get; set; }

    /// <summary>The place of the eye and the point that it looks at when the party has arrived.</summary>
    public required Vector3 Eye { get; init; }

    public required Vector3 Goal { get; init; }

    /// <summary>How far to the left the view may begin, and how much room the last of the party has on his side.</summary>
    public required float LongestWay { get; init; }

    public required float HalfWidth { get; init; }

    public Vector3 FocalPoint => Goal with { X = middle };
    public CameraTransform CameraTransform { get; } = new() { FieldOfView = 40 };

    public void Activate(ICameraBehavior? previous)
    {
        (middle, age) = (Wanted(), 0);
        UpdateCamera();
    }

    public void OnDragUpdate(Vector2 dragScreenPositionStart, Vector2 dragScreenPositionEnd) =>
        FollowCameraBehavior.SwapToCombatCamera()?.OnDragStart();

    public void OnPinch(float amount) => FollowCameraBehavior.SwapToCombatCamera()?.OnPinch(amount);

    public void UpdateCamera()
    {
        age += GameTime.Delta;
        middle += (Wanted() - middle) * (1 - MathF.Exp(-Haste * GameTime.Delta));
        var (sway, nod) = MathF.SinCos(age / BreathSeconds * MathF.Tau);
        CameraTransform.Position = Eye with { X = middle } + new Vector3(sway, nod * 0.3f, 0) * Breath;
        CameraTransform.Rotation = Maths.LookRotation(FocalPoint - CameraTransform.Position);
        CameraTransform.FocalDistance = Vector3.Distance(FocalPoint, CameraTransform.Position);
    }

    float Wanted()
    {
        var last = float.MaxValue;
        foreach (var hero in Accessors.CombatRenderer?.GetHeroes() ?? []) last = Math.Min(last, hero.RenderObject.Seen.X);
        return last == float.MaxValue ? Goal.X : Math.Clamp(last + HalfWidth, Goal.X - LongestWay, Goal.X);
    }
}
