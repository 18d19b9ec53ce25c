/*
 * Reports enabled tutorials that can't be opened, or that say something without an English text.
 * Find reads the English keys once and hands every enabled row to In, which follows the row's
 * script to its conversations and yields problems that Find ties to the row's BundleId.
 */
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnClient.FirstTimeUserExperience;
using ZarnClient.UI;
using ZarnCore;

namespace Workbench.Lint.Checks;

static class LessonsUntold
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables)
    {
        var known = EnglishTexts.Keys();
        return
        [
            .. from table in tables.All
               from row in table.Rows.OfType<TutorialRow>()
               where row.IsEnabled
               from problem in In(row, known)
               select table.Wrong(row, nameof(row.BundleId), problem),
        ];
    }

    static IEnumerable<string> In(TutorialRow lesson, HashSet<string> texts)
    {
        // A lesson that is absent or can't be read gives this one problem, since nothing in it can
        // be examined.
        if (PackedContent.Find(lesson.BundleId) is not { } written) return [$"there is no lesson {lesson.BundleId}"];
        if (FTUESerializer.DeserializeTutorialFull(written.Text, lesson) is not { } script)
            return [$"{lesson.BundleId} can't be read"];
        // Dialogue commands with an empty key name no conversation, so they are dropped before
        // anything is read.
        return
            from key in script.Commands!.OfType<FTUECommandDialogue>().Select(speech => speech.DialogueKey)
            where key.Length > 0
            from set in JsonRecord.Read<Conversation>(PackedContent.ReadText(key)).Sets
            from piece in set.Pieces
            from text in (string[])[piece.Text, DialogueBubble.NameOf(piece.Image)]
            where !texts.Contains(text)
            select $"there is no English text {text}";
    }
}
