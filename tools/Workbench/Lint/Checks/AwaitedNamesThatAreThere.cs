using Engine;
using TolmCommon.Core;

namespace Workbench.Lint.Checks;

/// <summary>
/// A name whose feature has landed is taken off the list. A class in another namespace than the awaited one counts as landed.
/// </summary>
static class AwaitedNamesThatAreThere
{
    [LintCheck]
    public static IEnumerable<Finding> Find(Tables tables)
    {
        var components = ProgramTypes.All.Where(type => type.IsAssignableTo(typeof(IGameComponent))).ToLookup(type => type.Name);
        return
            from name in AwaitedNames.All
            let there = components[name.Split('.')[^1]].FirstOrDefault()?.FullName
                ?? (Templates.Exists(name) ? name : null)
            where there is not null
            select new Finding(nameof(AwaitedNames), "", name, $"{there} is there");
    }
}
