/*
 * Sweeps one line over an area by animating the transform of a LineRenderer instead of
 * recalculating its points. A Set method shapes the line and works out pulseTime, the length of
 * one pass. StartPulse reads that time, so it comes after the Set method; Update then advances the
 * pass, turns its value into a scale or an offset, and begins the next pass when one ends.
 */
using Engine.Animation;
using Engine.Graphics;
using XnaGeometry;

namespace ZarnClient.UI;

/// <summary>A line that repeatedly moves over the ability's area: from the middle to the edge, or across it in one direction.</summary>
public sealed class Pulse
{
    public sealed record PulseData(Curve SpeedForRadius, float MaxWidth, Curve TransparencyLifetime);

    /// <summary>
    /// Update scales the line from the middle only if both x and y are non-zero, as they are here.
    /// </summary>
    static readonly Int3 Expanding = new(1, 1, 1);

    public required LineRenderer lineRenderer;

    /// <summary>The second one is for abilities that reach everywhere.</summary>
    public required PulseData normalPulse, globalPulse;

    public int rectangularCorners = 10;

    readonly FloatTween pulseTween = new();
    PulseData pulseData = null!;
    float pulseTime;
    Int3 movementDirection;

    public void SetCircular(bool global, float x, float y, bool half, int points)
    {
        // Pulls the outline in by half the line's width, so that the stroke's outer edge ends at
        // the area's edge: a line of width 1 around a radius of 4 runs at 3.5.
        var width = Begin(global, Expanding, Math.Min(x, y) / 2, loop: !half, corners: 0);
        (x, y) = (x - width / 2, y - width / 2);
        Outlines.Circle(lineRenderer, points, x, y, half);
        pulseTime = Math.Min(x, y) / pulseData.SpeedForRadius.Evaluate(Math.Max(x, y));
    }

    public void SetRectangular(bool global, float x, float y)
    {
        var width = Begin(global, Expanding, Math.Min(x, y) / 2, loop: true, rectangularCorners);
        (x, y) = (x - width / 2, y - width / 2);
        // With no segments and no corner size, this gives only sharp corners; any rounding is left
        // to the CornerPoints set in Begin.
        Outlines.Rectangle(lineRenderer, x, y, 0, 0);
        var reach = Math.Max(Math.Abs(x), Math.Abs(y));
        pulseTime = reach / pulseData.SpeedForRadius.Evaluate(reach);
    }

    /// <param name="direction">The direction of the movement. Its z is the distance.</param>
    public void SetDirectional(bool global, float x, float y, Int3 direction, bool withOffset)
    {
        Begin(global, direction, direction.y != 0 ? y : x, loop: false, corners: 0);
        // The line stands across its movement: a direction of (0, 1) with x = 3 gives across = 3
        // and up = 0, a level line from -3 to 3 that moves up.
        var (across, up) = (x * direction.y, y * direction.x);
        lineRenderer.Transform.LocalPosition = withOffset ? new(-across, -up, 0) : default;
        lineRenderer.SetPoints(new(-across, up, 0), new(across, -up, 0));
        var reach = Math.Max(2 * across, 2 * up);
        pulseTime = Math.Max(Math.Abs(2 * across), Math.Abs(2 * up)) / pulseData.SpeedForRadius.Evaluate(reach);
    }

    public void StartPulse(bool reversed)
    {
        var start = reversed ? 1 : 0;
        lineRenderer.Transform.LocalScale = new(start);
        pulseTween.Start(start, 1 - start, pulseTime, static share => share * share);
    }

    public void Clear()
    {
        // A time of zero makes Update return early.
        pulseTime = 0;
        Outlines.Clear(lineRenderer);
    }

    public void Update(float seconds, float directionModifier, in PreviewData data)
    {
        if (pulseTime <= 0) return;
        pulseTween.Advance(seconds);
        var value = pulseTween.Value;
        var transform = lineRenderer.Transform;
        if (movementDirection.x != 0 && movementDirection.y != 0) (transform.LocalScale, transform.LocalPosition) = (new(value), default);
        else
        {
            var reach = movementDirection.z - lineRenderer.Width / 2;
            // Across a rectangle the line runs from one edge to the other, otherwise from the
            // caster's side outwards. With a distance of 5 and a width of 1, reach is 4.5; a value
            // of 0.5 puts the line at 0 in a rectangle and at 2.25 elsewhere.
            var from = data.Outline == PreviewData.Shape.Rectangle ? -reach : 0;
            var at = from + (reach - from) * value;
            transform.LocalPosition = new(movementDirection.x * at, movementDirection.y * at, 0);
            transform.LocalScale = new(1, movementDirection.y == 0 ? directionModifier : 1, 1);
        }
        // A reversed pass runs from 1 to 0, so 1 - value is its progress and the transparency
        // curve is still read from its start.
        var reversed = data.HasFlags(PreviewData.Flags.ReversePulse);
        lineRenderer.Colors = lineRenderer.Colors.Evaluate(1)
            .WithAlpha(pulseData.TransparencyLifetime.Evaluate(reversed ? 1 - value : value));
        if (!pulseTween.IsRunning) StartPulse(reversed);
    }

    /// <summary>
    /// Returns the chosen width, which the callers need to pull the outline in.
    /// </summary>
    float Begin(bool global, Int3 direction, float room, bool loop, int corners)
    {
        (pulseData, movementDirection) = (global ? globalPulse : normalPulse, direction);
        (lineRenderer.Loop, lineRenderer.CornerPoints) = (loop, corners);
        lineRenderer.Transform.LocalPosition = default;
        return lineRenderer.Width = Math.Min(pulseData.MaxWidth, room);
    }
}
