/*
 * Reports pictures that are named somewhere but not among the sprites. Four checks cover table
 * columns, campaign levels, owners of stored holds, and news with competitions; the last two share
 * Missing, because their entries aren't table rows.
 */
using Engine.Graphics;
using HouseServer;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Lint.Checks;

static class MissingPictures
{
    /// <summary>
    /// Names are compared exactly, which is why imagename stands here in two spellings. Find passes
    /// over columns that aren't listed.
    /// </summary>
    static readonly string[] Columns =
    [
        "imagename", "imageName", "maskName", "textureName", "icon", "troopSprite", "backgroundImage", "foregroundImage",
        "avatar",
    ];

    /// <summary>
    /// Holds file names without their folders, so a table has to give the bare name to be found.
    /// </summary>
    static readonly HashSet<string?> Drawn = [.. Sprites.Names.Select(Path.GetFileName)];

    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from table in tables.All
        from row in table.Rows
        from value in Value.Of(row)
        where Columns.Contains(value.Column) && !value.IsNothing && !Drawn.Contains((string)value.Content)
        select table.Wrong(row, value.Key, $"there is no picture {value.Content}");

    /// <summary>
    /// Levels give the full sprite name, folder included, so they are compared with Sprites.Names
    /// and not with Drawn.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> FindOfLevels(AllTables tables) =>
        from chapter in tables.Rows<CampaignStructureSharedDataFacade, ChapterRow>()
        from level in chapter.row.Levels
        where !Sprites.Names.Contains(level.Picture)
        select chapter.table.Wrong(chapter.row, $"levels, {level.TelemetryId}", $"there is no picture {level.Picture}");

    [LintCheck]
    public static IEnumerable<Finding> FindOfOwners(AllTables tables) =>
        StoredHolds.Owners.SelectMany(hold => Missing("holds", hold.Key, hold.Value.Avatar ?? ""));

    /// <summary>What the game service tells isn't in the tables.</summary>
    [LintCheck]
    public static IEnumerable<Finding> FindInNews(AllTables tables) =>
    [
        .. NewsBook.Items.SelectMany(news => Missing(NewsBook.FileName, news.Name, news.Picture)),
        .. SeasonBook.Instance.Competitions.SelectMany(one => Missing(SeasonBook.FileName, one.Name, one.Picture, one.Avatar)),
    ];

    /// <summary>
    /// An empty name means that no picture is wanted; FindOfOwners turns a null avatar into one for
    /// this reason. Folders are cut off before the comparison with Drawn.
    /// </summary>
    static IEnumerable<Finding> Missing(string file, string name, params string[] pictures) =>
        from picture in pictures
        where picture != "" && !Drawn.Contains(Path.GetFileName(picture))
        select new Finding(file, name, "", $"there is no picture {picture}");
}
