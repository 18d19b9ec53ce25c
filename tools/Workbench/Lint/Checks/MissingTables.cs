using TolmCommon.Core.RulesDataSets;
using ZarnCore;

namespace Workbench.Lint.Checks;

static class MissingTables
{
    [LintCheck]
    public static IEnumerable<Finding> Find(Tables tables) =>
        from key in ZarnRulesDataKeysRegistry.Instance.KeysRegistry.Skip(1)
        where ((key.Facade as IBasicTuningData)?.BasicTuningData ?? (IRulesData)key.Facade).Title is null
        select new Finding(key.Id, "", "", "the table is missing");
}
