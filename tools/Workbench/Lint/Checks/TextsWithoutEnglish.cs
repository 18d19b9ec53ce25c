/*
 * Reports values of members marked with LocalizeAttribute whose key has no English text. Values
 * that are nothing are passed over, and the others must be strings, because Find casts them.
 */
using System.Reflection;
using ZarnCore;

namespace Workbench.Lint.Checks;

static class TextsWithoutEnglish
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables)
    {
        var known = EnglishTexts.Keys();
        return
        [
            .. from table in tables.All
               from row in table.Rows
               from value in Value.Of(row)
               where value.Member.IsDefined(typeof(LocalizeAttribute)) && !value.IsNothing && !known.Contains((string)value.Content)
               select table.Wrong(row, value.Key, $"there is no English text {value.Content}"),
        ];
    }
}
