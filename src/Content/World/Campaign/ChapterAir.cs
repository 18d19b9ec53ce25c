using Engine;
using Engine.Graphics;
using Scene = Engine.Graphics.World;

namespace Content.World.Campaign;

/// <summary>The light, sky and haze of a chapter while the player is there.</summary>
sealed class ChapterAir(Air air) : Component
{
    Air? before;

    protected override void OnEnable()
    {
        before = Scene.Stage.Air;
        Scene.Stage.Air = air with { ShadowCentre = air.ShadowCentre + Transform.Position };
    }

    protected override void OnDisable() => Scene.Stage.Air = before!;
}
