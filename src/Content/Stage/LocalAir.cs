using Engine;
using Engine.Graphics;

namespace Content.Stage;

/// <summary>Sets the light and the sky as long as its place is shown.</summary>
sealed class LocalAir : Component
{
    public required Air Air { get; init; }

    protected override void OnEnable() => Engine.Graphics.World.Stage.Air = Air;
    protected override void OnDisable() => Engine.Graphics.World.Stage.Air = new();
}
