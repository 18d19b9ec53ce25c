/*
 * Copies the talk files into the pack and stops if the books of talk don't share the same topics.
 */
using HouseServer;

namespace Workbench.Packing;

static class TalkPacker
{
    /// <summary>What neighbours say, and words that nobody may say. Both are read by the game service.</summary>
    [Packer("talk", Reads = ["src/Content/Talk"])]
    public static void Pack(PackingRun run)
    {
        var topics = new HashSet<string>();
        foreach (var file in run.Sources)
        {
            var text = File.ReadAllText(file);
            if (Path.GetExtension(file) == ".txt")
            {
                var book = TalkBook.Read(text);
                // The first book that has topics sets them for the rest. Order doesn't matter, but
                // one topic more or less ends the packing. The parsed book serves this check only.
                if (topics.Count == 0) topics.UnionWith(book.Topics.Keys);
                if (!topics.SetEquals(book.Topics.Keys)) throw new ContentException($"{Path.GetFileName(file)} has other topics");
                run.Write(Path.GetFileNameWithoutExtension(file) + ".talk", text);
            }
            else run.Write(Path.GetFileName(file), text);
        }
    }
}
