/*
 * Runs a label from the number it shows to a new one. SetValue records both ends and the time,
 * OnUpdate interpolates between them, and Show keeps currentNumber in step with the label.
 */
using System.Globalization;
using Engine;

namespace TolmCommon.Client;

/// <summary>Counts from the current number to the next one.</summary>
public sealed class Odometer : Component
{
    public required FluidText number;
    public float duration = 0.5f;

    int startingNumber, endingNumber, currentNumber;
    float timeLeft;

    public int Value => endingNumber;
    public FluidText Text => number;

    /// <returns>Whether the number has changed.</returns>
    public bool SetValue(int value, bool immediate)
    {
        // Compared with the number on show, not with the earlier target, because a count may still
        // be running.
        var changes = currentNumber != value;
        (startingNumber, endingNumber) = (currentNumber, value);
        timeLeft = immediate ? 0 : duration;
        if (immediate) Show(value);
        return changes;
    }

    protected override void OnUpdate()
    {
        if (timeLeft <= 0) return;
        timeLeft -= GameTime.Delta;
        // From 10 to 20 with 0.25 of 0.5 seconds left this gives 15.
        var next = timeLeft <= 0 ? endingNumber
            : startingNumber + (int)MathF.Round((duration - timeLeft) / duration * (endingNumber - startingNumber));
        if (next != currentNumber) Show(next);
    }

    void Show(int value)
    {
        currentNumber = value;
        number.Text = value.ToString(CultureInfo.InvariantCulture);
    }
}
