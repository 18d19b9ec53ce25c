/*
 * Reduces a fight to a list of checksums, one for each turn, and compares such lists: with and
 * without planning, fight and replay, alone and in turns with others. Begin sets a match up to the
 * entry of the heroes, and Checksums plays it to the end. A difference in one turn or in the
 * number of turns makes the lists unequal.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using Workbench.Battles;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Client.Tests.Battle;

/// <summary>The same hold, party, seed and cards lead to the same turns, whatever was before or is going on beside them.</summary>
public class SameTurnsTests : CoreTest
{
    /// <summary>
    /// Shared by Begin and the replay, which would otherwise fight another battle.
    /// </summary>
    const int Seed = 5;

    public static TheoryData<string> Holds => [.. Arena.Holds];

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        base.End();
    }

    [Theory]
    [MemberData(nameof(Holds))]
    public void AFightIsTheSameAfterPlanningAndInItsReplay(string hold)
    {
        Arena.LoadRules();
        var (match, replayed) = (Begin(hold), Begin(hold, planning: 30));
        var first = Checksums(match);
        Assert.Equal(first, Checksums(replayed));
        // The replay gets no card player, so the cards played have to come from the recording.
        Assert.Equal(first, Checksums(Match.Replay(match.Battle.TakeRecording(), match.Attacker, match.Defender, Seed), cards: null));
    }

    /// <summary>They stand on different grounds, as on the kingdom map.</summary>
    [Fact]
    public void BattlesThatTakeTurnsDontTouchEachOther()
    {
        Arena.LoadRules();
        string[] holds = ["level5", "outpost-citadel", "level10", "outpost-camp"];
        var alone = holds.Select(hold => Checksums(Begin(hold))).ToList();
        var fights = holds.Select(hold => Begin(hold)).ToList();
        var together = fights.ConvertAll(_ => new List<string>());
        // Each fight has a card player of its own, as in the fights that were played alone.
        var cards = fights.ConvertAll(_ => new CardPlayer());
        while (fights.Exists(fight => fight.Battle.Outcome == CombatOutcome.InProgress))
        {
            for (var i = 0; i < fights.Count; i++)
            {
                // A fight that is over gets no more turns, so its list ends where the one played
                // alone ends.
                if (fights[i].Battle.Outcome != CombatOutcome.InProgress) continue;
                fights[i].Battle.AdvanceTurn(cards[i]);
                together[i].Add(fights[i].Battle.Checksum);
            }
        }
        Assert.Equal(alone, together);
    }

    static List<string> Checksums(Match match) => Checksums(match, new CardPlayer());

    /// <summary>
    /// The checksum is read as each turn is handed over; after the loop it would describe the last
    /// turn alone.
    /// </summary>
    static List<string> Checksums(Match match, ICardPlayer? cards) => [.. match.Turns(cards).Select(_ => match.Battle.Checksum)];

    static Match Begin(string hold, int planning = 0)
    {
        var level = StoredHolds.LevelOf(hold);
        var match = new Match(
            Arena.Attacker(level, "starter"), Arena.Defender(level, Arena.Hold(hold)), Seed, Arena.OutpostOf(hold, level));
        if (planning > 0) Plan(match.Battle, planning);
        match.Battle.Enter();
        return match;
    }

    /// <summary>
    /// Imitates what happens before a battle: turns pass without a decision, then the simulation is
    /// reset. It must run before Enter, as Begin does it.
    /// </summary>
    static void Plan(HeadlessBattle battle, int turns)
    {
        using var inside = battle.World.Enter();
        battle.Sim.VictoryConditions.EnforceVictoryConditions = false;
        for (var turn = 0; turn < turns; turn++) battle.AdvanceTurn();
        battle.Sim.Reset();
        // the cards are dealt once the player has chosen his way in
        var attacker = AttackingPlayer.Instance!.Profile!;
        // Deals the deck again after the reset, from the raid party of the attacking player; the
        // world must still be open, because both instances are reached through statics.
        CombatDependencyBuilder.Instance!.AddDependenciesAndSetDeck(attacker, attacker.CurrentRaidParty!);
    }
}
