using Engine;

namespace TolmCommon.Client;

/// <summary>Scales the object down when its parent isn't wide enough.</summary>
public sealed class Shrinking : Component
{
    /// <summary>What has to be wide enough instead of the parent.</summary>
    public RectTransform? Within { get; init; }

    /// <summary>The width that other pieces need there.</summary>
    public required float Taken { get; init; }

    /// <summary>How many such objects share the rest of the width.</summary>
    public int Sharers { get; init; } = 2;

    protected override void OnUpdate()
    {
        var whole = Within ?? (RectTransform)Transform.Parent!;
        var scale = Math.Clamp((whole.Size.X - Taken) / Sharers / RectTransform.Size.X, 0.1f, 1);
        if (Transform.LocalScale.X != scale) Transform.LocalScale = new(scale, scale, 1);
    }
}
