using TolmCommon.Core;

namespace Workbench.Lint.Checks;

static class MissingPictures
{
    static readonly string[] Keys =
    [
        "imagename", "imageName", "maskName", "textureName", "icon", "headerImage", "troopSprite", "backgroundImage", "foregroundImage",
        "avatar",
    ];

    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables)
    {
        var drawn = Engine.Graphics.Sprites.Names.Select(Path.GetFileName).ToHashSet();
        return
        [
            .. from table in tables.All
               from row in table.Rows
               from value in Value.Of(row)
               where Keys.Contains(value.Member.Name) && !value.IsNothing && !drawn.Contains((string)value.Content)
               select table.Wrong(row, value.Key, $"there is no picture {value.Content}"),
        ];
    }
}
