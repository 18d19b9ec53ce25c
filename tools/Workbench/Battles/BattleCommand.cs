/*
 * Fights a single battle from the options given and prints its summary. Optional extras hang on
 * the same run: a tale that listens to the battle's events, and a checksum per turn that is saved
 * with the match. A refused layout ends in a message and exit code 1.
 */
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

static class BattleCommand
{
    [Command(
        "battle",
        "fights a battle and says how it ended",
        "--hold NAME|FILE --party NAME [--seed N] [--level N] [--portal N] [--cards none|auto] [--record FILE] [--trace FILE]",
        Notes = "--trace tells it turn by turn, --record keeps it for replay.")]
    public static int Battle(Arguments arguments)
    {
        Arena.LoadRules();
        var hold = arguments["hold"] ?? throw new UsageException("--hold is missing: " + string.Join(", ", Arena.Holds) + " or a file");
        var party = arguments["party"] ?? throw new UsageException("--party is missing: " + string.Join(", ", Arena.Parties));
        var level = arguments.Number("level", StoredHolds.LevelOf(hold));
        // Unlike in the balance command, cards stay unplayed unless auto is given.
        var cards = arguments["cards"] switch
        {
            null or "none" => null,
            "auto" => new CardPlayer(),
            var other => throw new UsageException($"--cards takes none or auto, not {other}"),
        };
        var (attacker, defender) = (Arena.Attacker(level, party), Arena.Defender(level, Arena.Hold(hold)));
        try
        {
            var match = new Match(attacker, defender, arguments.Number("seed", 0));
            using var inside = match.Battle.World.Enter();
            // Made inside the battle's world and before the sides enter, so that arrivals are
            // told. Usings end in reverse order, so the tale closes before the world is left.
            using var tale = arguments["trace"] is { } trace ? new BattleTale(trace, match.Battle.Sim) : null;
            // Null leaves the portal open, which is different from asking for portal 0.
            match.Battle.Enter(arguments["portal"] is null ? null : arguments.Number("portal", 0));
            List<string>? checksums = arguments["record"] is null ? null : [];
            // This loop drives the battle, so it must run even when no checksums are kept.
            foreach (var _ in match.Turns(cards)) checksums?.Add(match.Battle.Checksum);
            if (checksums is not null) Recording.Save(arguments["record"]!, match, checksums);
            Console.WriteLine(match.Summary());
            return 0;
        }
        catch (LayoutRefusedException refusal)
        {
            Console.Error.WriteLine($"{hold}: {refusal.Message}");
            return 1;
        }
    }
}
