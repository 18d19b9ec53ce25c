namespace Workbench.Packing;

static class StandinPacker
{
    /// <summary>What the game would otherwise ask a server for: the configuration that is also the proof of a connection.</summary>
    [Packer("standin", Reads = ["src/Content/Standin"])]
    public static void Pack(PackingRun run)
    {
        foreach (var file in run.Sources) run.Write(Path.GetFileName(file), File.ReadAllBytes(file));
    }
}
