/*
 * Finds visual effects whose row names a template that isn't among the known ones.
 */
using Engine;
using ZarnCore;

namespace Workbench.Lint.Checks;

static class EffectsWithoutLook
{
    [LintCheck]
    public static IEnumerable<Finding> Find(Tables tables) =>
        from effect in tables.Rows<VFXDataFacade, VFXDataFacade.MappedRows>()
        where !Templates.Names.Contains(effect.row.template)
        select effect.table.Wrong(effect.row, "template", $"there is no template {effect.row.template}");
}
