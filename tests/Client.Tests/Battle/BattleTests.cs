/*
 * Runs battles without a screen and checks their results, either through the workbench commands
 * and their exit codes or by reaching into the simulation. The second kind of test loads the
 * rules, builds a battle, opens its world with World.Enter, changes the state by hand and advances
 * turns to see how the simulation answers. The scope from World.Enter stays open while a test uses
 * registers such as RoomPlacementRegister or the static combat events. Begin gives many of them a
 * small level1 match one turn old.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using Workbench.Battles;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Client.Tests.Battle;

public class BattleTests : CoreTest
{
    /// <summary>
    /// The asset register lives in a factory shared through a static instance, so it is taken down
    /// here and isn't left to the next test.
    /// </summary>
    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        base.End();
    }

    /// <summary>
    /// Path of the recording itself; its turns lie beside it under the same name with ".ticks"
    /// added.
    /// </summary>
    string Recording => Path.Combine(DataFolder, "battle");

    [Fact]
    public void BattlesInEveryHoldEndByThemselves() => Assert.Equal(0, BattlesCommand.Battles(new(["--count", "90"])));

    /// <summary>
    /// The text selects the damage done to a freshly made recording. "nothing" matches no case of
    /// the switch, so both files are written back with the content that was read and the replay
    /// must return 0.
    /// </summary>
    [Theory]
    [InlineData("nothing", 0)]
    [InlineData("the end is missing", 1)]
    [InlineData("one letter differs", 1)]
    [InlineData("one turn came out otherwise", 1)]
    public void ARecordingIsPlayedAgainUnlessSomethingIsWrongWithIt(string wrong, int exitCode)
    {
        // The seed must stay 3, because one of the cases below looks for exactly this number in
        // the recorded text.
        Assert.Equal(
            0,
            BattleCommand.Battle(new(["--hold", "level5", "--party", "starter", "--seed", "3", "--cards", "auto", "--record", Recording])));
        var (content, turns) = (File.ReadAllText(Recording), File.ReadAllLines(Recording + ".ticks"));
        switch (wrong)
        {
            // Cuts the last 100 characters, so the recording has to be at least that long or the
            // range throws.
            case "the end is missing": content = content[..^100]; break;
            // Replace returns the text unchanged when it finds nothing; the replay would then
            // succeed and this case would fail.
            case "one letter differs": content = content.Replace("\"Seed\":3", "\"Seed\":4"); break;
            case "one turn came out otherwise": turns[40] = turns[41]; break;
        }
        File.WriteAllText(Recording, content);
        File.WriteAllLines(Recording + ".ticks", turns);
        Assert.Equal(exitCode, ReplayCommand.Replay(new([Recording])));
    }

    [Fact]
    public void ARoomGetsBackOnlyWhatItHasLost()
    {
        var match = Begin();
        using var inside = match.Battle.World.Enter();
        var all = Things();
        var room = RoomPlacementRegister.Instance.First(room => CombatLevelSetup.GetHeart(room) is not null);
        // Clearing the flag doesn't change what Things counts, as it doesn't look at IsActive. The
        // heart leaves the list of defenders during the turn that follows.
        CombatLevelSetup.GetHeart(room)!.IsActive = false;
        match.Battle.AdvanceTurn();
        Assert.Equal(all - 1, Things());

        // The second call finds nothing missing and must add nothing; if it did, the count would
        // come to more than before the loss.
        for (var i = 0; i < 2; i++) CombatLevelSetup.RestoreStationaryCombatantsForRoom(room);
        Assert.Equal(all, Things());
        Assert.NotNull(CombatLevelSetup.GetHeart(room));

        int Things() => match.Battle.Sim.State.Defenders.Count(one => one.Type == CombatantType.Stationary);
    }

    [Fact]
    public void AFallenHeroTakesHisCardsWithHim()
    {
        var match = Begin();
        using var inside = match.Battle.World.Enter();
        var deck = match.Battle.Sim.CombatDeckManager;
        var hero = match.Battle.Sim.State.Attackers[0];
        hero.IsActive = false;
        match.Battle.AdvanceTurn();

        // A function and not a variable, so that each assertion reads the pile as it is at that
        // moment.
        List<Card> OutOfPlay() => match.Battle.Sim.CombatState.CombatDeck.GetPile(CombatDeckPile.OutOfPlay);
        // Two ability cards go out of play with the hero, and three cards are still in the hand.
        Assert.Equal(2, OutOfPlay().Count);
        Assert.All(OutOfPlay(), card => Assert.Equal(CardType.Ability, card.CardType));
        Assert.Equal(3, deck.PlayerHand.Count);
    }

    [Fact]
    public void ACardComesBackWhoseHeroCannotUseIt()
    {
        var match = Begin();
        using var inside = match.Battle.World.Enter();
        var sim = match.Battle.Sim;
        // Adds as many points as the maximum, so that the card can't be refused for its price and
        // the stunned hero is the reason left.
        CombatEvents.ModifyActionPoints(sim.ActionPointManager.ActionPointsMax);
        var card = sim.CombatDeckManager.PlayerHand.First(card => card.CardType == CardType.Ability);
        // The hero is found through the card, because stunning another one wouldn't keep this card
        // from being used.
        var hero = CombatUtilities.AttackingCombatantFromAbilityCard(card)!;
        hero.CombatStats.Status.ApplyBehavior(BehaviorStatus.Stunned);
        var failed = 0;
        CombatExternalActionCastFailed.AddListener(CountFailure);
        CombatExternalActionPlayCard.SendMessage(card, hero.Position);
        // The message above asks for the card to be played; the failure is expected by the end of
        // this turn, so the listener has to stay until then.
        match.Battle.AdvanceTurn();
        CombatExternalActionCastFailed.RemoveListener(CountFailure);
        Assert.Equal(1, failed);
        Assert.Contains(card, sim.CombatDeckManager.PlayerHand);

        void CountFailure() => failed++;
    }

    [Fact]
    public void NewcomersWhoFindNoRoomLeaveNothingBehind()
    {
        // The error is announced beforehand, because the test provokes it on purpose by asking for
        // more newcomers than can be created.
        ExpectError("Combatant Factory unable to create new combatant");
        var match = Begin();
        using var inside = match.Battle.World.Enter();
        var sim = match.Battle.Sim;
        // Any defending character will do: he lends the newcomers his team and rules, and the
        // search for free nodes starts from his position.
        var guard = sim.State.Defenders.Find(defender => defender.Type == CombatantType.Character)!;
        var places = new List<GraphNode>();
        for (var i = 0; i < 150; i++)
        {
            if (AStarInterface.GetClosestUnoccipiedNode(guard.Position, flying: false) is not { } node) break;
            // Marks the node as occupied before the next search, which would otherwise find the
            // same one again. NodeAlreadyOccupied below tells the simulation that this has been
            // done.
            AStarInterface.SetCharacterPenalty(node, true, false);
            places.Add(node);
            sim.AddToPendingCreation(new()
            {
                Id = sim.CombatantFactory.NewId(),
                Level = 1,
                TeamId = guard.TeamId,
                Rules = guard.Rules,
                Node = node,
                NodeAlreadyOccupied = true,
            }, false);
        }
        match.Battle.AdvanceTurn();
        var taken = sim.State.Combatants.Select(combatant => combatant.Node).ToHashSet();
        // At least one newcomer must have been turned away, or the check below would say nothing
        // about nodes that have to be given back.
        Assert.Contains(places, place => !taken.Contains(place));
        // Works in both directions: a node with somebody on it keeps its penalty, and a node whose
        // newcomer was refused has a penalty of 0 again.
        Assert.All(places, place => Assert.Equal(taken.Contains(place), place.OccupationPenalty(false) != 0));
    }

    [Fact]
    public void EveryChallengeIsFoughtOut()
    {
        Arena.LoadRules();
        var (defender, timesHeld) = (Arena.Defender(5, Arena.Hold("level5")), 0);
        Assert.All(Tables.Challenges.Rows, challenge =>
        {
            var battle = new HeadlessBattle(defender.Layout!, defender.Profile(), new(), 1, challenge: challenge);
            battle.Enter();
            battle.FightToTheEnd();
            // The outcome is told from the defender's side, so dead heroes mean Victory and
            // anything else must be a Loss.
            var held = battle.Results.CompleteCondition == CombatCompleteCondition.HeroesDead;
            Assert.Equal(held ? CombatOutcome.Victory : CombatOutcome.Loss, battle.Outcome);
            if (!held) return;
            timesHeld++;
            // An entry can stand for several raiders, so the counts are added up: entries of 2 and
            // 1 heroes require 3 killed. Entries that aren't heroes are left out.
            var heroes = challenge.Entries.Where(entry => Tables.Characters[entry.CombatantId].IsHero);
            Assert.Equal(heroes.Sum(entry => entry.Count), battle.Results.HeroesKilled.Count);
        });
        // With no hold defended, the comparison of killed heroes would have been skipped for every
        // challenge, so at least one is required.
        Assert.InRange(timesHeld, 1, Tables.Challenges.Count);
    }

    [Fact]
    public void ABattleBeginsAsIfNobodyHadWalkedTheHoldDuringPlanning()
    {
        Arena.LoadRules();
        var match = new Match(Arena.Attacker(10, "starter"), Arena.Defender(10, Arena.Hold("level10")), 1);
        using var inside = match.Battle.World.Enter();
        var sim = match.Battle.Sim;
        var before = Everybody();
        // Keeps the twenty turns of planning from being judged as a battle, in which no attackers
        // have entered.
        sim.VictoryConditions.EnforceVictoryConditions = false;
        for (var turn = 0; turn < 20; turn++) match.Battle.AdvanceTurn();
        sim.Reset();
        // Compares ids together with rules, in order, so a combatant who came back under another
        // number or in another place of the list is noticed too.
        Assert.Equal(before, Everybody());

        List<(int, int)> Everybody() => [.. sim.State.Combatants.Select(combatant => (combatant.Id, combatant.Rules.Id))];
    }

    /// <summary>Otherwise there are twice as many things as can be shown, and a large hold fights without its seat.</summary>
    [Fact]
    public void WhatWasShownDuringPlanningIsGoneBeforeTheBattleIsSetUp()
    {
        var match = Begin();
        using var inside = match.Battle.World.Enter();
        var (stillShown, came, comeTooEarly) = (0, 0, 0);
        // Three listeners work together: a removal raises stillShown, the processing of pending
        // events sets it back to 0, and a creation while it is above 0 counts as too early. Two
        // removals followed directly by a creation give came 1 and comeTooEarly 1.
        CombatEventsCombatantRemoved.AddListener(_ => stillShown++);
        ProcessPendingSimEventsImmediately.AddListener(() => stillShown = 0);
        CombatEventsCombatantCreated.AddListener(_ => (came, comeTooEarly) = (came + 1, comeTooEarly + (stillShown > 0 ? 1 : 0)));
        match.Battle.Sim.Reset();
        // Without this the test would also pass if the reset created nobody.
        Assert.NotEqual(0, came);
        Assert.Equal(0, comeTooEarly);
    }

    [Fact]
    public void ABattleGoesOnAfterATurnThatFailed()
    {
        var match = Begin();
        using var inside = match.Battle.World.Enter();
        CombatEventsTurnUpdated.AddListener(Fail);
        Assert.Throws<InvalidOperationException>(() => match.Battle.AdvanceTurn());
        CombatEventsTurnUpdated.RemoveListener(Fail);
        // Read after the failure, so the next turn must count on from wherever the failed one left
        // the number.
        var failed = match.Battle.Sim.Turn;
        match.Battle.AdvanceTurn();
        Assert.Equal(failed + 1, match.Battle.Sim.Turn);

        static void Fail(int turn) => throw new InvalidOperationException();
    }

    /// <summary>The game itself advances as in the first case.</summary>
    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 1)]
    public void AFailureAsTheHeroesEnterIsLoggedAndNobodyEntersTwice(bool finishesAnyway, int heroes)
    {
        ExpectError("somebody who watches");
        Arena.LoadRules();
        var battle = new Match(Arena.Attacker(1, "starter"), Arena.Defender(1, Arena.Hold("level1")), 1).Battle;
        using var inside = battle.World.Enter();
        var hasFailed = false;
        // Throws for the first hero alone; later calls return at once, so that a second failure
        // can't hide a hero who enters twice.
        CombatEventsHeroCombatantCreated.AddListener((_, _) =>
        {
            if (hasFailed) return;
            hasFailed = true;
            throw new InvalidOperationException("somebody who watches");
        });
        battle.Enter();
        if (finishesAnyway) Listening.FinishAnyway(battle.Sim.AdvanceTurn);
        else battle.AdvanceTurn();
        // One more turn after the failure would show heroes entering again: the count must still
        // be 3 when the turn was finished anyway, and 1 when it was broken off.
        battle.AdvanceTurn();
        Assert.Equal(heroes, battle.Sim.State.Attackers.Count);
        Assert.NotEmpty(battle.TakeRecording());
    }

    [Fact]
    public void RaidersWhoFallWhileTheyAreCharmedAreBeaten()
    {
        Arena.LoadRules();
        var defender = Arena.Defender(5, Arena.Hold("level5"));
        var battle = new HeadlessBattle(defender.Layout!, defender.Profile(), new(), 1, challenge: Tables.Challenges.Rows[0]);
        using var inside = battle.World.Enter();
        battle.Enter();
        battle.AdvanceTurn();
        // A copy, because the charmed raiders disappear from Attackers and could no longer be
        // reached through it.
        List<Combatant> raiders = [.. battle.Sim.State.Attackers];
        foreach (var raider in raiders)
            battle.Sim.StatusEffectManager.CreateSimpleStatusEffect(0, raider, StatusBehaviorID.Charmed, 100, 0);
        battle.AdvanceTurn();
        Assert.Empty(battle.Sim.State.Attackers);
        // They fall while charmed, when the list of attackers is already empty, and the defender
        // must still be given the victory.
        foreach (var raider in raiders) raider.IsActive = false;
        battle.AdvanceTurn();
        Assert.Equal(CombatOutcome.Victory, battle.Outcome);
    }

    /// <summary>
    /// The turn is played here because callers rely on its result, such as the heroes in Attackers
    /// and the cards in the hand. The world is not left open; a caller enters it himself.
    /// </summary>
    static Match Begin()
    {
        Arena.LoadRules();
        var match = new Match(Arena.Attacker(1, "starter"), Arena.Defender(1, Arena.Hold("level1")), 1);
        match.Battle.Enter();
        match.Battle.AdvanceTurn();
        return match;
    }
}
