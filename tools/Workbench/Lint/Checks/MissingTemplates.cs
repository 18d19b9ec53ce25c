/*
 * Reports table values that name a template which doesn't exist.
 */
using Engine;

namespace Workbench.Lint.Checks;

static class MissingTemplates
{
    /// <summary>
    /// Only columns with exactly these names are looked at, and their values must be texts, because
    /// Find casts them to string.
    /// </summary>
    static readonly string[] Columns =
        ["template", "model", "templateFileName", "buildingTemplate", "mapTemplate", "unlockSequenceName"];

    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from table in tables.All
        from row in table.Rows
        from value in Value.Of(row)
        where Columns.Contains(value.Column) && !value.IsNothing
        let name = (string)value.Content
        where !Templates.Exists(name)
        select table.Wrong(row, value.Key, $"there is no template {name}");
}
