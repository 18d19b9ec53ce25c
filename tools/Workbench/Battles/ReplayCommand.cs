/*
 * Loads a recording, fights it again and compares it turn by turn with the checksums saved beside
 * it. Refusals from loading, from damaged inputs and from a differing turn all arrive as
 * RecordingRefusedException, which becomes one line on the error output and exit code 1.
 */
using ZarnCore;

namespace Workbench.Battles;

static class ReplayCommand
{
    [Command(
        "replay",
        "fights a recorded battle again, and names the first turn that comes out otherwise",
        "FILE",
        Notes = "battle --record FILE makes one.")]
    public static int Replay(Arguments arguments)
    {
        Arena.LoadRules();
        var file = arguments.Word(0, "the recording");
        try
        {
            var match = Recording.Load(file).Replay();
            // This comparison is also what plays the battle, so the summary below must come after
            // it.
            if (FirstDifference(match, Recording.Checksums(file)) is { } turn)
                throw new RecordingRefusedException($"the playback differs from the recording since turn {turn}");
            Console.WriteLine(match.Summary());
            return 0;
        }
        catch (RecordingRefusedException refusal)
        {
            Console.Error.WriteLine($"{file}: {refusal.Message}");
            return 1;
        }
    }

    static int? FirstDifference(Match match, string[] checksums)
    {
        using var inside = match.Battle.World.Enter();
        // The checksum of turn 1 is at index 0. Turns beyond the end of the list, or all of them
        // when it is empty, are judged by FirstDifferentTick alone.
        foreach (var turn in match.Turns())
            if (CombatReplaySerialization.FirstDifferentTick is not null
                || (turn <= checksums.Length && checksums[turn - 1] != match.Battle.Checksum))
            {
                return turn;
            }
        return null;
    }
}
