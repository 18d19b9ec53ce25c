using TolmCommon.Client;
using TolmCommon.Core;
using Workbench.Battles;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Client.Tests.Battle;

/// <summary>The same hold, party, seed and cards lead to the same turns, whatever was before.</summary>
public class SameTurnsTests : CoreTest
{
    const int Seed = 5;

    public static TheoryData<string> Holds => [.. Arena.Holds];

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        base.End();
    }

    [Theory]
    [MemberData(nameof(Holds))]
    public void AFightIsTheSameAfterPlanningAfterADefenceAndInItsReplay(string hold)
    {
        Arena.LoadRules();
        var first = Turns(hold, planning: 0);
        Defend(hold);
        Assert.Equal(first, Turns(hold, planning: 30));
        CombatReplaySerialization.Deserialize(CombatReplaySerialization.Serialize(), 0);
        using var replay = new Match(Attacker(hold), Defender(hold), Seed, isReplay: true);
        Assert.Equal(first, replay.Turns().Select(_ => replay.Checksum));
    }

    /// <summary>One of them in the game's own world, all turn about.</summary>
    [Fact]
    public void BattlesInWorldsOfTheirOwnDontTouchEachOther()
    {
        Arena.LoadRules();
        string[] holds = ["level5", "level10", "level5"];
        var alone = holds.Select(hold => Turns(hold, planning: 0)).ToList();
        GameWorld?[] worlds = [null, new(), new()];
        var together = holds.Select(_ => new List<string>()).ToList();
        var fights = holds.Select(hold => Checksums(hold).GetEnumerator()).ToList();
        for (var anybody = true; anybody;)
        {
            anybody = false;
            for (var i = 0; i < holds.Length; i++)
            {
                var fight = fights[i];
                if (!(worlds[i]?.Run(fight.MoveNext) ?? fight.MoveNext())) continue;
                together[i].Add(fight.Current);
                anybody = true;
            }
        }
        Assert.Equal(alone, together);
    }

    static IEnumerable<string> Checksums(string hold)
    {
        using var match = new Match(Attacker(hold), Defender(hold), Seed);
        match.Battle.Enter();
        foreach (var _ in match.Turns(new CardPlayer())) yield return match.Checksum;
    }

    static List<string> Turns(string hold, int planning)
    {
        using var match = new Match(Attacker(hold), Defender(hold), Seed);
        if (planning > 0)
        {
            match.Battle.Sim.VictoryConditions.EnforceVictoryConditions = false;
            for (var turn = 0; turn < planning; turn++) match.Battle.AdvanceTurn();
            match.Battle.Sim.Reset();
            // the cards are dealt once the player has chosen his way in
            var attacker = AttackingPlayer.Instance!.Profile!;
            CombatDependencyBuilder.Instance!.AddDependenciesAndSetDeck(attacker, attacker.CurrentRaidParty!);
        }
        match.Battle.Enter();
        return [.. match.Turns(new CardPlayer()).Select(_ => match.Checksum)];
    }

    static void Defend(string hold)
    {
        var defender = Defender(hold);
        using var battle = new HeadlessBattle(defender.Layout!, defender.Profile(), new(), 1, challenge: Tables.Challenges.Rows[0]);
        battle.Enter();
        while (battle.Outcome == CombatOutcome.InProgress) battle.AdvanceTurn();
    }

    static Fighter Attacker(string hold) => Arena.Attacker(StoredHolds.LevelOf(hold), "starter");
    static Fighter Defender(string hold) => Arena.Defender(StoredHolds.LevelOf(hold), Arena.Hold(hold));
}
