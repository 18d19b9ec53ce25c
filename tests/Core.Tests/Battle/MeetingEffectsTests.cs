/*
 * Checks how status effects on one combatant overlap, expire and clean up after themselves. Each
 * test opens a Skirmish, hands out effects with Skirmish.Give, lets turns pass and compares the
 * fighter with the result of StateOf taken beforehand. An effect that leaves a counter or modifier
 * behind therefore shows up as a different text. The last test does the same with hundreds of
 * random effects.
 */
using ZarnCore;
using static ZarnCore.StatusBehaviorID;

namespace Core.Tests.Battle;

/// <summary>Several effects on one combatant.</summary>
public class MeetingEffectsTests : CoreTest
{
    /// <summary>
    /// The number beside PriorityTarget is the length of its stun in turns. With 2 it is over at
    /// the check after five turns, so a Taunt shows; with 9 it still holds and hides the Taunt.
    /// </summary>
    [Theory]
    [InlineData(PriorityTarget, 2, Stun, 0, BehaviorStatus.Stunned)]
    [InlineData(Stun, 0, PriorityTarget, 9, BehaviorStatus.Stunned)]
    [InlineData(PriorityTarget, 9, Taunt, 0, BehaviorStatus.Stunned)]
    [InlineData(PriorityTarget, 2, Taunt, 0, BehaviorStatus.Taunted)]
    [InlineData(Taunt, 2, PriorityTarget, 9, BehaviorStatus.Stunned)]
    [InlineData(Stun, 0, Taunt, 0, BehaviorStatus.Taunted)]
    public void OneEffectDoesNotEndTheStunOfAnother(
        StatusBehaviorID first, int firstStun, StatusBehaviorID second, int secondStun, BehaviorStatus then)
    {
        using var battle = new Skirmish();
        var (guard, foe) = (battle.Defender(0), battle.Attacker(1));
        // A Stun given first lasts 3 turns, so that it ends before the check while the second
        // effect is still running.
        Skirmish.Give(first, guard, foe, first == Stun ? 3 : 20, firstStun);
        Skirmish.Give(second, guard, foe, 20, secondStun);
        battle.Turns(5);
        Assert.Equal(then, guard.BehaviorStatus);
        // Thirty turns in all are past the longest duration of 20.
        battle.Turns(25);
        Assert.Equal(BehaviorStatus.Normal, guard.BehaviorStatus);
    }

    [Fact]
    public void EffectsOfOneKindFromSeveralCreatorsEndOneByOne()
    {
        using var battle = new Skirmish();
        var (guard, friend) = (battle.Defender(0), battle.Defender(-3, Skirmish.Target));
        var foes = Enumerable.Range(3, 6).Select(node => battle.Attacker(node)).ToList();
        var before = battle.StateOf(guard);

        // The same effect works both ways: from a friend it adds the first value, 30, and from a
        // foe it takes off the second, 10, which makes 20. After five turns the friend's three are
        // over and -10 remains.
        Skirmish.Give(BuffAndDebuffPower, guard, friend, 3, 30, 10);
        Skirmish.Give(BuffAndDebuffPower, guard, foes[0], 6, 30, 10);
        Assert.Equal(20, guard.CombatStats.AttackPowerModifier);
        battle.Turns(5);
        Assert.Equal(-10, guard.CombatStats.AttackPowerModifier);

        foreach (var foe in foes) Skirmish.Give(DamagingVirus, guard, foe, 20, 1, 0, 6);
        battle.Turns(5);
        Assert.Equal(foes.Count, Skirmish.WoundsOf(guard));
        battle.Turns(5);
        // StateOf leaves out health, so the wounds from the viruses don't disturb the comparison.
        Assert.Equal(before, battle.StateOf(guard));
    }

    [Fact]
    public void WhoeverLosesHisProtectorIsHurtAgain()
    {
        using var battle = new Skirmish();
        var (guard, protector) = (battle.Defender(0, Skirmish.Target), battle.Defender(-5, Skirmish.Target));
        battle.Attacker(1, Skirmish.Fighter);
        // At 10 per strike and one strike every four turns, 20 turns hold five. Two use up the
        // protector's 15 health, and the remaining three give the guard 30 wounds; the excess of
        // the second strike isn't passed on.
        protector.CombatStats.Health = 15;
        Skirmish.Give(DamageTransfer, guard, protector, 99, 100, 1);
        battle.Turns(20);
        Assert.Equal((0, 30), (protector.CombatStats.Health, Skirmish.WoundsOf(guard)));
    }

    [Fact]
    public void WhatAStanceBroughtGoesWithIt()
    {
        using var battle = new Skirmish();
        var guard = battle.Defender(0);
        var before = battle.StateOf(guard);
        Skirmish.Give(Stance, guard, guard, 25, (int)ZarnCore.StatusEffects.Stance.RemovalType.Damage, 1, 4);
        Skirmish.Give(DamageReduction, guard, guard, 2, 50);
        // Marked as part of the stance, the reduction outlives its own 2 turns. After twelve turns
        // it and the stance are the two effects left, and the Dispell of 5 turns is over.
        guard.CombatStats.EffectFromID(DamageReduction)!.Data.FromStance = true;
        Skirmish.Give(Dispell, guard, battle.Attacker(9), 5);
        battle.Turns(12);
        Assert.Equal((4, 2), (guard.CombatStats.Awareness, guard.CombatStats.NumberOfStatusEffects));

        // The stance was given the removal type Damage, so this hit ends it, and the reduction
        // must go with it.
        CombatResolution.ResolveCombat(guard, null, 50, -1, -1);
        battle.Turns(1);
        Assert.Equal(before, battle.StateOf(guard));
    }

    [Fact]
    public void EffectsForWhichThereIsNoRoomAreDropped()
    {
        ExpectError("Unable to create new status effect.");
        using var battle = new Skirmish();
        var guard = battle.Defender(0);
        var before = battle.StateOf(guard);
        for (var creator = 1; creator <= 200; creator++)
        {
            Skirmish.Give(Haste, guard, guard, 3);
            // Another creator is written into the newest effect, so that the next Haste from the
            // guard gets an entry of its own and the list fills up. At 160 it is full, and the
            // rest are dropped with the expected error.
            guard.CombatStats.EffectFromIndex(guard.CombatStats.NumberOfStatusEffects - 1).Data.CreatorId = -creator;
        }
        Assert.Equal(160, guard.CombatStats.NumberOfStatusEffects);
        battle.Turns(5);
        Assert.Equal(before, battle.StateOf(guard));
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void AStormOfEffectsBlowsOver(int seed)
    {
        using var battle = new Skirmish();
        var random = new CombatRandom(seed);
        Combatant[] all =
        [
            battle.Defender(-4),
            battle.Defender(0),
            battle.Defender(4),
            battle.Attacker(1),
            battle.Attacker(6, Skirmish.Archer),
        ];
        battle.Turns(3);
        var before = all.Select(battle.StateOf).ToList();

        for (var turn = 0; turn < 400; turn++)
        {
            // The upper bound is exclusive, so ids run from 1 to 43. Giver and receiver may be the
            // same fighter, and the duration drawn below can be 0.
            var (id, to, from) = ((StatusBehaviorID)random.Next(1, 44), all[random.Next(0, all.Length)], all[random.Next(0, all.Length)]);
            if (!TakesSomebodyAway(id)) Skirmish.Give(id, to, from, random.Next(0, 12), random.Next(0, 3), 1, random.Next(1, 6));
            // Health is refilled each turn so that nobody dies, as all five are compared at the
            // end.
            foreach (var one in all) one.CombatStats.Health = one.CombatStats.MaxHealth;
            battle.Turns(1);
        }
        foreach (var one in all) one.CombatStats.Reset(one);
        battle.Turns(1);
        Assert.Equal(before, all.Select(battle.StateOf));
    }

    /// <summary>
    /// These are left out because the final comparison needs each fighter to be still there.
    /// </summary>
    static bool TakesSomebodyAway(StatusBehaviorID id) => id is Temporary or GoToPortal or WeaponRally or PetAggressive;
}
