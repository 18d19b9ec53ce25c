using HouseServer;

namespace Workbench.Packing;

static class TalkPacker
{
    /// <summary>What neighbours say, and words that nobody may say. Both are read by the game service.</summary>
    [Packer("talk", Reads = ["src/Content/Talk"])]
    public static void Pack(PackingRun run)
    {
        foreach (var file in run.Sources)
        {
            var text = File.ReadAllText(file);
            if (Path.GetExtension(file) == ".txt")
            {
                TalkBook.Read(text);
                run.Write(TalkBook.FileName, text);
            }
            else run.Write(Path.GetFileName(file), text);
        }
    }
}
