using Engine;
using Engine.Graphics;
using Scene = Engine.Graphics.World;

namespace Content.World.Campaign;

/// <summary>The light, sky and haze of a chapter while the player is there.</summary>
sealed class ChapterAir(Air air) : Component
{
    Air here = null!;

    protected override void OnEnable() =>
        Scene.Stage.Air = here = air with { ShadowCentre = air.ShadowCentre + Transform.Position };

    /// <summary>The kingdom map, if the player came from there, still changes the light whenever the camera moves.</summary>
    protected override void OnLateUpdate() => Scene.Stage.Air = here;

    protected override void OnDisable() => Scene.Stage.Air = new();
}
