using Engine;
using Engine.Graphics;

namespace ZarnClient;

/// <summary>Takes the colours out of the world, all but a tint, for as long as it is enabled.</summary>
public sealed class PostProcess_TintedGreyscale : Component
{
    Air? before;

    public required Color Tint { get; init; }

    protected override void OnEnable()
    {
        before = World.Stage.Air;
        World.Stage.Air = before with { Saturation = 0, LightTint = new(Tint.R, Tint.G, Tint.B) };
    }

    protected override void OnDisable() => World.Stage.Air = before!;
}
