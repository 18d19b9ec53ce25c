using Content.World;
using Content.World.Shaping;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient;

namespace Content.Stage;

/// <summary>Marks in the world: shadows under figures, portals, and the flags of leagues.</summary>
static class Marks
{
    static readonly Material Shade = new Material("shade") { Queue = Material.Transparent }
        .Set("_SrcBlend", (int)Blend.Zero)
        .Set("_DstBlend", (int)Blend.SourceColour);

    /// <summary>A dark soft spot on the ground.</summary>
    [Template("Template_BlobShadow")]
    public static SceneObject BlobShadow()
    {
        const float soft = 2;
        Vertex At(float u, float v) => new(new(u, 0.12f, v * 0.45f), new(u, v, soft / 2), new(0.75f), default, glow: 0.8f);
        return new SceneObject("").With(new MeshRenderer
        {
            Mesh = new([At(-1, -1), At(1, -1), At(1, 1), At(-1, 1)], [0, 1, 2, 0, 2, 3]),
            SharedMaterial = Shade,
        });
    }

    /// <summary>
    /// The light of the lamps around a house, which makes it stand out from the sky. One unit wide and high; the game scales it.
    /// </summary>
    [Template("fortress-glow")]
    public static SceneObject FortressGlow()
    {
        var glows = new Glows();
        foreach (var x in (float[])[-0.25f, 0.25f])
            glows.Patch(new(x, -0.06f, 0), new(0.62f, 0, 0), new(0, 0.95f, 0), GlowKind.Halo, "#FF9C5A", 0.1f);
        return new SceneObject("").With(new MeshRenderer { Mesh = glows.ToMesh(), SharedMaterial = ModelObjects.Glow });
    }

    /// <summary>A portal: a ring of old stones, a whirl, and its number on a plate.</summary>
    [Template("VFX_Cast_Portal_Spawner")]
    public static SceneObject PortalSpawner(Ui ui)
    {
        var whirl = Effects.Gate(seconds: 1, loops: true);
        var plate = ui.Picture("parts/disc").With(new WorldGraphic());
        plate.Image.Color = Ui.Ink;
        var number = ui.Word("1", 58).With(new WorldGraphic());
        var sign = new SceneObject("sign", new RectTransform()).Add(plate, number);
        (sign.Transform.LocalPosition, sign.Transform.LocalScale) = (new(0, 20.4f, -2), new(0.095f));
        number.Transform.LocalPosition = new(0, 0, -4);
        return ModelObjects.Still(ModelTemplates.Load("portal")).Add(whirl, sign);
    }

    [Template("Template_WP_TowerShield")]
    public static SceneObject TowerShield()
    {
        const float half = 2.5f, high = 3;
        Vertex At(float x, float y) =>
            FlatMaterial.Vertex(new(x * half, y * high, -0.3f), new((x + 1) / 2, (1 - y) / 2), new(0.86f, 0.82f, 0.8f));
        return new SceneObject("").With(new MeshRenderer
        {
            Mesh = new([At(-1, -1), At(-1, 1), At(1, 1), At(1, -1)], [0, 2, 1, 0, 3, 2]),
            SharedMaterial = FlatMaterial.Of(null),
        });
    }

    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> LeagueFlags() =>
        from league in ZarnClient.BannerRenderer.Leagues
        select ($"Template_WP_{league}_Flag", (Func<SceneObject>)(() => LeagueFlag(league)));

    /// <summary>A flag that swings about its pole.</summary>
    public static SceneObject LeagueFlag(string league)
    {
        var swing = Curve.Through((0, -14), (0.7f, 12), (1.3f, -6), (2, 16), (2.6f, -14));
        var wave = new ClipPlayer(("Wave", new Clip(2.6f) { Loops = true }.Turn("Cloth", y: swing))) { PlaysAtOnce = "Wave" };
        return ModelObjects.Still(ModelTemplates.Load($"flag-{league}")).With(wave, new RandomAnimationSpeed { anim = wave });
    }
}
