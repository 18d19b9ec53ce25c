/*
 * Reports effects whose status picture isn't among the sprites. StatusSign.PictureOf derives the
 * picture from the effect's id; null means that the effect shows none, and such effects are passed
 * over.
 */
using Engine.Graphics;
using ZarnClient;
using ZarnCore;

namespace Workbench.Lint.Checks;

static class StatusesWithoutSign
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables)
    {
        var drawn = Sprites.Names.ToHashSet();
        return
        [
            .. from effect in tables.Rows<VFXDataFacade, EffectRow>()
               let picture = StatusSign.PictureOf(effect.row.Id!)
               where picture is not null && !drawn.Contains(picture)
               select effect.table.Wrong(effect.row, "vfxid", $"there is no picture {picture}"),
        ];
    }
}
