using Engine;

namespace TolmCommon.Client;

/// <summary>Becomes smaller, about its own corner, when the parent isn't wide enough for it.</summary>
public sealed class Shrinking : Component
{
    /// <summary>The part of the parent's width that others need.</summary>
    public required float Taken { get; init; }

    /// <summary>How many such things share the rest.</summary>
    public int Sharers { get; init; } = 2;

    protected override void OnUpdate()
    {
        var parent = (RectTransform)Transform.Parent!;
        var scale = Math.Clamp((parent.Size.X - Taken) / Sharers / RectTransform.Size.X, 0.1f, 1);
        if (Transform.LocalScale.X != scale) Transform.LocalScale = new(scale, scale, 1);
    }
}
