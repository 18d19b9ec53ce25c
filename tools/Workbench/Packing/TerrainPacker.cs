using Content.World.Map;

namespace Workbench.Packing;

static class TerrainPacker
{
    /// <summary>Makes the land of the kingdom from the drawn map.</summary>
    [Packer("terrain", Reads = ["src/Content/Map"])]
    public static void Pack(PackingRun run)
    {
        var (map, width) = MapPacker.Read(run.Sources.Single());
        foreach (var (name, content) in LandPacking.Pack(map, width)) run.Write(name, content);
    }
}
