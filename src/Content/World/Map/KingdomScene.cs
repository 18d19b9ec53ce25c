using Engine;
using Engine.Graphics;

namespace Content.World.Map;

/// <summary>The land of the kingdom map, with all that grows on it, and the air over it.</summary>
static class KingdomScene
{
    /// <summary>Things on the map are small, and change to their far meshes that much earlier than those in a hold.</summary>
    public const float Fineness = 0.2f;

    /// <summary>One wants to see the rooms of a hold from a little farther away.</summary>
    public const float FinenessOfBuildings = 0.36f;

    static readonly Lazy<Model> Land = new(LandPacking.ReadGround);

    [Template("kingdomsscene")]
    public static SceneObject Scenery()
    {
        var (ground, sea) = (OnSheet("ground", Material.Opaque), OnSheet("sea", Material.Opaque + 10));
        return new SceneObject("")
            .Add([.. Land.Value.Parts.Select(part => new SceneObject(part.Name).With(new MeshRenderer
            {
                Mesh = part.Near,
                FarMesh = part.Far,
                Fineness = Fineness,
                SharedMaterial = part.Name.Split(' ')[0] switch { "ground" => ground, "sea" => sea, _ => ModelObjects.Lit },
            }))])
            .With(new MapAir(), new Wilds());
    }

    /// <summary>What is drawn with this shader reads the land sheet.</summary>
    static Material OnSheet(string shader, int queue) => new Material(shader) { Queue = queue }
        .Set("_MainTex", LandSheet.Instance.Texture)
        .Set("_MainTex_ST", LandSheet.Instance.ToPicture);
}
