/*
 * Stores each text that the lessons write as a .json file under the name that comes with it.
 */
using Content.Tutorials;

namespace Workbench.Packing;

static class TutorialPacker
{
    /// <summary>Writes the lessons as scripts.</summary>
    [Packer("tutorials")]
    public static void Pack(PackingRun run)
    {
        foreach (var (name, text) in Lessons.All.SelectMany(lesson => lesson.Write())) run.Write(name + ".json", text);
    }
}
