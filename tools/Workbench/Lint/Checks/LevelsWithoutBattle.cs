/*
 * Checks each campaign level in three ways: its chapter's map must have a place for it, a defence
 * needs a challenge that can be fought, and an attack needs a stored hold. Find joins the chapters
 * with the map templates of the client table and takes the first problem of a level; ProblemOf and
 * DoorsAt judge the defences.
 */
using Content.World.Campaign;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnCore;
using ZarnCore.FlatBuffersAutoGen;
using ZarnCore.FortressMap;

namespace Workbench.Lint.Checks;

/// <summary>Levels of the campaign that can't be reached, or whose battle would be over before it begins.</summary>
static class LevelsWithoutBattle
{
    /// <summary>
    /// Level ids count from 1 here: with 5 places, level 5 passes and level 6 is reported. A
    /// chapter without a look row is asked for with an empty map name.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables)
    {
        var maps = tables.Rows<CampaignStructureClientDataFacade, ChapterLookRow>()
            .ToDictionary(look => look.row.ChapterId, look => look.row.MapTemplate);
        return
            from chapter in tables.Rows<CampaignStructureSharedDataFacade, ChapterRow>()
            let places = ChapterPacking.LevelsOn(maps.GetValueOrDefault(chapter.row.Id, ""))
            from level in chapter.row.Levels
            let problem = level.Id > places ? $"the map of the chapter has only places for {places} levels"
                : level.IsDefence ? ProblemOf(level)
                : StoredHolds.Owners.ContainsKey($"campaign-{chapter.row.Id}-{level.Id}") ? null
                : $"there is no hold campaign-{chapter.row.Id}-{level.Id}"
            where problem is not null
            select chapter.table.Wrong(chapter.row, $"levels, {level.TelemetryId}", problem);
    }

    /// <summary>
    /// The order matters, since the later questions need the challenge found by the first. Portal
    /// counts from 0, so portal 2 needs at least 3 doors.
    /// </summary>
    static string? ProblemOf(CampaignLevel level) =>
        Tables.Challenges.Find(level.ChallengeId) is not { } challenge ? $"there is no challenge {level.ChallengeId}"
        : !challenge.Heroes.Any() ? "no hero leads the attackers, and the battle ends with the last hero"
        : level.Portal >= DoorsAt(level.Chapter.MinPlayerLevel)
            ? $"at level {level.Chapter.MinPlayerLevel} there is no door {level.Portal + 1}"
        : null;

    /// <summary>
    /// Takes the last unlock that the player level satisfies, so the unlocks have to be in
    /// ascending order. Last throws if none fits.
    /// </summary>
    static int DoorsAt(int playerLevel) =>
        FlatRecord.Read<FortressGridData>(PackedContent.Read(FortressJSONSerialization.DefaultGrid)).UnlockLevels
            .Last(unlock => unlock.RequiredPlayerLevel <= playerLevel).Portals.Length;
}
