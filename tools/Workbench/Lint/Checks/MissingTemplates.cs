using Engine;
using TolmCommon.Core;

namespace Workbench.Lint.Checks;

static class MissingTemplates
{
    static readonly string[] Keys = ["template", "model", "templateFileName", "buildingTemplate", "mapTemplate"];

    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from table in tables.All
        from row in table.Rows
        from value in Value.Of(row)
        where Keys.Contains(value.Member.Name) && !value.IsNothing
        let name = (string)value.Content
        where !Templates.Exists(name)
        select table.Wrong(row, value.Key, $"there is no template {name}");
}
