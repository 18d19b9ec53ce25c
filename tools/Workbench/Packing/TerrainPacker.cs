using Content.World.Map;

namespace Workbench.Packing;

static class TerrainPacker
{
    /// <summary>Makes the land of the kingdom from the drawn map, which is packed before.</summary>
    [Packer("terrain", Reads = ["src/Content/Map", "src/Content/World/Map/Land"])]
    public static void Pack(PackingRun run)
    {
        var map = File.ReadAllBytes(Repository.PathOf("artifacts/packed/map/PropData.bytes"));
        var width = File.ReadLines(run.Sources[0]).Last().Length;
        foreach (var (name, content) in LandPacking.Pack(map, width)) run.Write(name, content);
    }
}
