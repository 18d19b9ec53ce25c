namespace Workbench.Packing;

static class StandinPacker
{
    /// <summary>
    /// Files that the game would otherwise download: a configuration, which the game also requests to test the connection.
    /// </summary>
    [Packer("standin", Reads = ["src/Content/Standin"])]
    public static void Pack(PackingRun run)
    {
        foreach (var file in run.Sources) run.Write(Path.GetFileName(file), File.ReadAllBytes(file));
    }
}
