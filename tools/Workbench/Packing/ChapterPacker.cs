/*
 * Hands each named result of ChapterPacking.Pack to the run, which leaves files with the same
 * bytes untouched.
 */
using Content.World.Campaign;

namespace Workbench.Packing;

static class ChapterPacker
{
    /// <summary>Makes the land of the campaign's chapters.</summary>
    [Packer("chapters", Reads = ["src/Content/World/Campaign/Land", "src/Content/World/Map/Land"])]
    public static void Pack(PackingRun run)
    {
        foreach (var (name, content) in ChapterPacking.Pack()) run.Write(name, content);
    }
}
