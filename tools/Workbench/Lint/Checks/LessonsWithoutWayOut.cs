using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.FirstTimeUserExperience;
using ZarnCore;
using Saying = ZarnClient.FirstTimeUserExperience.FTUECommandDialogue.ActionType;

namespace Workbench.Lint.Checks;

/// <summary>
/// Something can always come between a lesson and what it waits for, so the player must be able to skip it meanwhile. And what a lesson
/// takes out of his hands it has to give back.
/// </summary>
static class LessonsWithoutWayOut
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
    [
        .. from table in tables.All
           from row in table.Rows.OfType<TutorialRow>()
           where row.IsEnabled
           let script = PackedContent.Find(row.BundleId) is { } written ? FTUESerializer.DeserializeTutorialFull(written.Text, row) : null
           where script is not null
           from problem in In(script)
           select table.Wrong(row, nameof(row.BundleId), $"{row.BundleId} {problem}"),
    ];

    public static IEnumerable<string> In(FTUETutorial lesson)
    {
        var (first, count) = (lesson.Metadata.SkipAvailabilityStart, lesson.Metadata.SkipAvailabilityCount);
        var isTied = false;
        foreach (var (step, command) in lesson.Commands!.Index())
        {
            var what = $"{command.GetType().Name}, step {step + 1},";
            if (command is FTUECommandSetNonTutorialInputBlock block)
            {
                if (block.Enabled == isTied) yield return $"{(isTied ? "ties" : "frees")} the player's hands twice in step {step + 1}";
                isTied = block.Enabled;
            }
            else if (!EndsByItself(command) && (isTied || !CanBeClosed(command)) && (step < first || step >= first + count))
                yield return $"may wait for ever: {what} can't be skipped";
            if (!isTied && LeavesOneThing(command)) yield return $"ties no hands, but {what} frees them";
        }
        if (isTied) yield return "leaves the player's hands tied";
    }

    static bool EndsByItself(IFTUETutorialElementCommand command) => command is FTUEImmediateCommand or FTUEBattleWait
        or FTUECommandWaitForCombatComplete or FTUECommandWaitSeconds or FTUECommandWaitForFortressUnlockAnimation
        or FTUECommandSetTransition or FTUECommandDialogue { Action: Saying.Start or Saying.Step or Saying.Stop };

    /// <summary>With free hands the player can make anything go away that he has been shown.</summary>
    static bool CanBeClosed(IFTUETutorialElementCommand command) => command
        is FTUECommandWaitForLayoutElementActive { Active: false } or FTUECommandDialogue { Action: Saying.WaitForComplete };

    /// <summary>These free the player's hands for what they show, and tie them again afterwards.</summary>
    static bool LeavesOneThing(IFTUETutorialElementCommand command) => command
        is FTUECommandUiHighlight { Mode: not FTUECommandUiHighlight.TargetingMode.Hide }
        or FTUECommandInstructPlayCard or FTUECommandInstructPlaceCard or FTUECommandInstructUseCamera;
}
