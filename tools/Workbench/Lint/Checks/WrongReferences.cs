/*
 * Reports values that refer to a row which the target table doesn't have. The target comes from an
 * attribute on the member that implements IRefers.
 */
using System.Reflection;
using TolmCommon.Core.RulesDataSets;

namespace Workbench.Lint.Checks;

static class WrongReferences
{
    /// <summary>
    /// A target without rows is passed over; otherwise every reference to it would become a
    /// finding.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from table in tables.All
        from row in table.Rows
        from value in Value.Of(row)
        let refers = value.Member.GetCustomAttributes().OfType<IRefers>().FirstOrDefault()
        where refers is not null && !value.IsNothing
        let target = tables.Of(refers.Facade)
        where target.Rows.Count > 0 && !target.Ids.Contains(value.Content)
        select table.Wrong(row, value.Key, $"{target.Id} has no {value.Content}");
}
