/*
 * Pairs each id with the table that must hold it and reports the pairs whose table doesn't. The
 * third value completes the message, so it has to read on after "it".
 */
using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>Ids that are constants in the game's code.</summary>
static class MissingIds
{
    /// <summary>
    /// The finding is put together from the table's id and the wanted id, because there is no row
    /// that Wrong could point at.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from wanted in new (Table table, int id, string use)[]
        {
            (tables.Of<AbilitySimDataFacade>(), 0, "stands for no ability"),
            (tables.Of<AbilitySimDataFacade>(), Constants.ReflectionAbilityID, "carries reflected damage"),
            (tables.Of<ProjectileSimDataFacade>(), Constants.ReflectionProjectileID, "carries reflected damage"),
            (tables.Of<CharacterSimDataFacade>(), Constants.PathPreviewID, "walks the preview of an attack"),
            (tables.Of<StationaryCombatantSimDataFacade>(), Constants.GuardCenterID, "is where guards patrol"),
            (tables.Of<CardSimDataFacade>(), Constants.HiddenRoomAttackCardID, "is the face of a hidden room"),
        }
        where !wanted.table.Ids.Contains(wanted.id)
        select new Finding(wanted.table.Id, $"({wanted.id})", "", $"is missing; it {wanted.use}");
}
