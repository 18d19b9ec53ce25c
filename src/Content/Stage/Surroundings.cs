using Content.World;
using Content.World.Land;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnClient;

namespace Content.Stage;

/// <summary>The countries that holds stand in, by the names of the bundles that layouts ask for.</summary>
static class Surroundings
{
    static readonly Lazy<Material> Clouds = new(() => new Material("cloud") { Queue = Material.Transparent }
        .Set("_MainTex", CloudSheet.Read(File.ReadAllBytes(PackedContent.PathOf("world/clouds.sheet"))))
        .Set("_SrcBlend", (int)Blend.SourceAlpha).Set("_DstBlend", (int)Blend.OneMinusSourceAlpha));

    [Template("defaultbackground")]
    public static SceneObject DefaultBackground()
    {
        var earth = Piece("land-earth").With(new Diggings());
        var clouds = Piece("land-clouds");
        clouds.GetAllBelow<MeshRenderer>().Last().SharedMaterial = Clouds.Value;
        var land = new SceneObject("").Add(earth, Piece("land-meadow").With(new Diggings()), Piece("land-hills"), Piece("land-birds"), clouds);
        land.Transform.LocalPosition = new(0, Site.Ground, 0);
        return land;
    }

    static SceneObject Piece(string name) => ModelObjects.Still(ModelTemplates.Load(name), name);
}
