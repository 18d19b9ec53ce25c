using System.Numerics;
using Content.World.Map;
using Engine.Graphics;
using TolmCommon.Core;

namespace Content.World.Campaign;

/// <summary>Makes the land of all chapters, and reads it when the game shows one.</summary>
public static class ChapterPacking
{
    internal const string Folder = "chapters";

    /// <summary>The files of the packed chapters by name.</summary>
    public static IEnumerable<(string Name, byte[] Content)> Pack()
    {
        foreach (var chapter in Chapter.All)
        {
            var ways = new ChapterWays(chapter);
            using var model = new MemoryStream();
            new ChapterLand(chapter, ways).Build().Write(model);
            yield return (chapter.Name + ".model", model.ToArray());
            yield return (chapter.Name + ".sheet", ChapterSheet.Paint(chapter, ways));
        }
    }

    /// <summary>How many levels are somewhere on a map.</summary>
    public static int LevelsOn(string map) =>
        Array.Find(Chapter.All, chapter => CampaignMaps.NameOf(chapter) == map)?.Houses.Length + 1 ?? 0;

    internal static string LandOf(Chapter chapter) => $"{Folder}/{chapter.Name}.model";

    internal static Model ReadLand(Chapter chapter) => Model.Read(() => Read(chapter.Name + ".model"));

    /// <param name="place">Where the middle of the chapter lies in the world.</param>
    internal static LandSheet ReadSheet(Chapter chapter, Vector2 place) =>
        new(ChapterSheet.Grid with { Corner = ChapterSheet.Grid.Corner + place }, Read(chapter.Name + ".sheet"));

    static byte[] Read(string file) => PackedContent.Read($"{Folder}/{file}");
}
