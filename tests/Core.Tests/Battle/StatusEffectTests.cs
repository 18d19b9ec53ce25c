/*
 * Tries out status effects by fighting small battles in a Skirmish and comparing how they end.
 * Each row of Cases names a fight method, which sets up combatants, calls the Give it was handed,
 * lets turns pass and returns a measure such as a node, wounds or points. The first theory runs
 * that method in two fresh battles, once with a Give that does nothing and once with one that
 * applies the effect, and expects the two listed results. The second theory checks that an
 * effect's traces on a combatant are gone once it is over.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;
using static ZarnCore.StatusBehaviorID;
using Give = System.Action<ZarnCore.Combatant, ZarnCore.Combatant>;

namespace Core.Tests.Battle;

public class StatusEffectTests : CoreTest
{
    /// <summary>A short battle for each kind of effect, which must end differently with the effect than without.</summary>
    sealed record Case(StatusBehaviorID Id, int Turns, int[] Values, Func<Skirmish, Give, object> Fight, object Without, object With);

    /// <summary>
    /// The results are compared as boxed objects, so a row must list exactly the type its fight
    /// returns, such as an int, a bool or a tuple of the same shape. Two rows that differ only in
    /// Turns would get the same name, and the lookup by name would run the first of them twice.
    /// </summary>
    static readonly Case[] Cases =
    [
        new(Haste, 20, [], Run, 6, 7),
        new(HasteOutOfCombat, 0, [], Run, 6, 7),
        new(Slow, 20, [], Run, 6, 4),
        new(SlowAll, 20, [50], Run, 6, 4),
        new(SlowAll, 20, [50], Strike, 50, 30),
        new(AttackSpeedAndHaste, 20, [50], Run, 6, 7),
        new(AttackSpeedAndHaste, 20, [50], Strike, 50, 90),
        new(HasteAttack, 20, [50], Strike, 50, 90),
        new(AttackSpeedAndPower, 20, [0, 20], Strike, 50, 60),
        new(AttackSpeedAndPower, 20, [0, 20], Shoot, 40, 48),
        new(BuffAndDebuffPower, 20, [20, 50], Strike, 50, 60),
        new(BuffAndDebuffPower, 20, [20, 50], Shoot, 40, 48),
        new(BuffAndDebuffPower, 20, [20, 50], BeSpared, 50, 25),
        new(Shrink, 20, [50, 20], Shoot, 40, 20),
        new(Shrink, 20, [50, 20], Suffer, 50, 60),
        new(NextBasicAttackPowerIncrease, 2, [200], Strike, 50, 70),
        new(NextBasicAttackPowerIncrease, 2, [200], Shoot, 40, 60),
        new(AddPoisonToBasic, 20, [3, 4, 2], Strike, 50, 80),
        new(AddPoisonToBasic, 20, [3, 4, 2], Shoot, 40, 64),
        new(Ricochet, 2, [75], Skip, 40, 20),
        new(Stance, 9, [0, 1], Strike, 50, 90),
        new(Stance, 9, [0, 1], Approach, 40, 80),
        new(Stun, 9, [], Strike, 50, 30),
        new(ShockStun, 9, [], Strike, 50, 20),
        new(BreakableStun, 9, [], Strike, 50, 30),
        new(Disabled, 0, [], Strike, 50, 0),
        new(Fear, 9, [], Strike, 50, 0),
        new(Charmed, 40, [], Strike, 50, 0),
        new(Charmed, 40, [], Betray, 0, 50),
        new(StartDelay, 10, [], Strike, 50, 20),
        new(StartDelay, 10, [], Suffer, 50, 20),
        new(Stealth, 20, [], Suffer, 50, 0),
        new(Shielded, 20, [], Suffer, 50, 0),
        new(DamageReduction, 20, [40], Suffer, 50, 30),
        new(DamageIncrease, 20, [40], Suffer, 50, 70),
        new(DamageOverTime, 6, [10, 20, 2], Suffer, 50, 99),
        new(HealOverTime, 6, [5, 5, 2], Suffer, 50, 35),
        new(HealingAura, 20, [4, 4, 2], Suffer, 50, 14),
        new(DamagingAura, 20, [4, 4, 2], Strike, 50, 90),
        new(Temporary, 3, [], Suffer, 50, 10),
        new(Unkillable, 20, [], SufferTheWorst, 1000, 999),
        new(DamagingVirus, 40, [5, 3, 20], Infect, (0, 0), (20, 15)),
        new(DamageReflect, 20, [50], Share, (50, 0, 0), (25, 0, 25)),
        new(DamageTransfer, 20, [50, 0], Share, (50, 0, 0), (25, 25, 0)),
        new(DamageTransfer, 20, [50, 1], Share, (50, 0, 0), (25, 25, 0)),
        new(Taunt, 40, [], Choose, (50, 0), (0, 40)),
        new(PriorityTarget, 40, [], Choose, (50, 0), (0, 40)),
        new(Rally, 40, [2], Go, (0, true), (-7, true)),
        new(TeleportRally, 0, [2], Go, (0, true), (-10, true)),
        new(WeaponRally, 0, [0], Go, (0, true), (-10, false)),
        new(PetAggressive, 40, [2, 5], Go, (0, true), (-7, false)),
        new(GuardPatrol, 0, [5, 1], Patrol, (-6, -6), (-7, -1)),
        new(GoToPortal, 0, [], Leave, true, false),
        new(APBonus, 10, [50], Earn, 200, 250),
        new(Dispell, 10, [], RunSlowed, 4, 6),
    ];

    /// <summary>
    /// The guard gets from node 0 to 6 in eight turns without an effect, so haste shows as 7 and
    /// slowness as 4.
    /// </summary>
    static object Run(Skirmish battle, Give give)
    {
        var (guard, _) = (battle.Defender(0), battle.Attacker(20));
        give(guard, guard);
        battle.Turns(8);
        return Skirmish.NodeOf(guard);
    }

    /// <summary>
    /// Slow is given directly and not through the parameter, so it is there in both battles. That
    /// is why the plain result is 4, as for Slow in Run, and 6 once Dispell has taken it away.
    /// </summary>
    static object RunSlowed(Skirmish battle, Give give)
    {
        var (guard, foe) = (battle.Defender(0), battle.Attacker(20));
        Skirmish.Give(Slow, guard, foe, 20);
        give(guard, guard);
        battle.Turns(8);
        return Skirmish.NodeOf(guard);
    }

    static object Strike(Skirmish battle, Give give) => DamageTo(battle, Skirmish.Fighter, 1, give);
    static object Approach(Skirmish battle, Give give) => DamageTo(battle, Skirmish.Fighter, 3, give);
    static object Shoot(Skirmish battle, Give give) => DamageTo(battle, Skirmish.Archer, 8, give);

    /// <summary>
    /// The effect sits on the guard who deals the damage, but the wounds counted are the foe's. A
    /// guard stunned for 9 of the 20 turns, for example, inflicts 30 instead of 50.
    /// </summary>
    static object DamageTo(Skirmish battle, int character, int distance, Give give)
    {
        var (guard, foe) = (battle.Defender(0, character), battle.Attacker(distance));
        give(guard, guard);
        battle.Turns(20);
        return Skirmish.WoundsOf(foe);
    }

    static object Suffer(Skirmish battle, Give give) => DamageFrom(battle, (guard, _) => give(guard, guard));
    /// <summary>
    /// Here the effect sits on the one who strikes, with his victim as the giver, so the 50 of
    /// BuffAndDebuffPower halves the victim's wounds from 50 to 25.
    /// </summary>
    static object BeSpared(Skirmish battle, Give give) => DamageFrom(battle, (guard, foe) => give(foe, guard));

    static object SufferTheWorst(Skirmish battle, Give give) => DamageFrom(battle, (guard, _) =>
    {
        // The blows of 20 turns do 50 damage in Suffer, so 15 health is certain to run out. The
        // expected 1000 against 999 is the one point that Unkillable leaves him.
        guard.CombatStats.Health = 15;
        give(guard, guard);
    });

    /// <summary>
    /// Takes the whole beginning as a callback that gets guard and foe, so each caller decides who
    /// bears the effect and what else happens before the first turn.
    /// </summary>
    static object DamageFrom(Skirmish battle, Give begin)
    {
        var (guard, foe) = (battle.Defender(0, Skirmish.Target), battle.Attacker(1, Skirmish.Fighter));
        begin(guard, foe);
        battle.Turns(20);
        return Skirmish.WoundsOf(guard);
    }

    /// <summary>A raider and his ally, who don't see each other.</summary>
    static object Betray(Skirmish battle, Give give)
    {
        var (raider, friend) = (battle.Attacker(0, Skirmish.Fighter), battle.Attacker(15));
        // The defender is needed only as the giver. He is created even when give does nothing,
        // because arguments are evaluated first, so both battles have the same combatants.
        give(raider, battle.Defender(-20, Skirmish.Target));
        battle.Turns(40);
        return Skirmish.WoundsOf(friend);
    }

    /// <summary>A raider who has already hit two others.</summary>
    static object Skip(Skirmish battle, Give give)
    {
        var (archer, foe) = (battle.Defender(0, Skirmish.Archer), battle.Attacker(8));
        // Archer and foe are made before the listener is added, so it hears only of combatants
        // created during the battle, which are the projectiles.
        CombatEventsCombatantCreated.AddListener(HitTwice);
        battle.Turns(20);
        // The event is static and outlives this battle. The local function gives an equal delegate
        // both times, so this removes the one added above.
        CombatEventsCombatantCreated.RemoveListener(HitTwice);
        return Skirmish.WoundsOf(foe);

        void HitTwice(Combatant projectile)
        {
            // Two made-up ids stand for the targets already hit. They must be in place before the
            // effect is given and before the projectile lands.
            projectile.AbilityTrackingData.UnionWith([-1, -2]);
            give(projectile, archer);
        }
    }

    /// <summary>
    /// Only the first defender is given the effect, so the wounds of the second, two nodes away,
    /// show that it has spread.
    /// </summary>
    static object Infect(Skirmish battle, Give give)
    {
        var (first, second, foe) = (battle.Defender(0, Skirmish.Target), battle.Defender(2, Skirmish.Target), battle.Attacker(9));
        give(first, foe);
        battle.Turns(30);
        return (Skirmish.WoundsOf(first), Skirmish.WoundsOf(second));
    }

    /// <summary>
    /// The three wounds show where the damage went: of 50 points, DamageReflect sends 25 to the foe
    /// and DamageTransfer sends 25 to the protector.
    /// </summary>
    static object Share(Skirmish battle, Give give)
    {
        var (guard, protector) = (battle.Defender(0, Skirmish.Target), battle.Defender(-5, Skirmish.Target));
        var foe = battle.Attacker(1, Skirmish.Fighter);
        give(guard, protector);
        battle.Turns(20);
        return (Skirmish.WoundsOf(guard), Skirmish.WoundsOf(protector), Skirmish.WoundsOf(foe));
    }

    /// <summary>Without the effect the guard would fight the nearer one.</summary>
    static object Choose(Skirmish battle, Give give)
    {
        var (guard, near, far) = (battle.Defender(0), battle.Attacker(1), battle.Attacker(-4));
        // The effect is given in both directions, so one fight serves whether it belongs on the
        // one who chooses or on the one to be chosen.
        give(far, guard);
        give(guard, far);
        battle.Turns(20);
        return (Skirmish.WoundsOf(near), Skirmish.WoundsOf(far));
    }

    /// <summary>The guard is called away from a fight.</summary>
    static object Go(Skirmish battle, Give give)
    {
        var (guard, _) = (battle.Defender(0), battle.Attacker(1));
        var marker = battle.Marker(-10);
        // Three turns pass first, so that the call has to draw the guard out of a fight and not
        // merely set his first goal.
        battle.Turns(3);
        give(guard, marker);
        battle.Turns(11);
        // The marker's state is part of the result because effects with the same destination
        // differ in it: TeleportRally leaves the marker active and WeaponRally does not.
        return (Skirmish.NodeOf(guard), marker.IsActive);
    }

    static object Patrol(Skirmish battle, Give give)
    {
        var guard = battle.Defender(-6);
        give(guard, guard);
        var nodes = new List<int>();
        for (var turn = 0; turn < 30; turn++)
        {
            // The node is noted after every single turn, because the last one alone would not show
            // a patrol. Without the effect lowest and highest are both -6, with it they are -7 and
            // -1.
            battle.Turns(1);
            nodes.Add(Skirmish.NodeOf(guard));
        }
        return (nodes.Min(), nodes.Max());
    }

    static object Leave(Skirmish battle, Give give)
    {
        GameModeDefinitionsRegister.RegisterState(typeof(GameModeYourFortressState), GameModeStateCategory.NonCombat);
        // The container is created in both battles, so that only the effect differs, and destroyed
        // again below because the factory is shared beyond this battle.
        GameComponentFactory.Instance.CreateComponent<GameModeStateMachineContainer>();
        var guard = battle.Defender(0);
        give(guard, guard);
        battle.Turns(40);
        GameComponentFactory.Instance.DestroyComponent<GameModeStateMachineContainer>();
        return guard.IsActive;
    }

    static object Earn(Skirmish battle, Give give)
    {
        var hero = battle.Attacker(0);
        give(hero, hero);
        battle.Turns(20);
        return battle.Sim.ActionPointManager.ActionPoints;
    }

    /// <summary>
    /// xUnit gets names instead of cases, since a string can be displayed and serialized while a
    /// Case holds a delegate.
    /// </summary>
    public static TheoryData<string> Battles => [.. Cases.Select(NameOf)];

    [Theory, MemberData(nameof(Battles))]
    public void EveryEffectDoesWhatItsTextSays(string name)
    {
        var (id, turns, values, fight, without, with) = Array.Find(Cases, candidate => NameOf(candidate) == name)!;
        // The battle without the effect guards the measure itself: if the plain fight changes,
        // this line fails and not the one for the effect. It is disposed before the second battle
        // starts.
        using (var battle = new Skirmish()) Assert.Equal(without, fight(battle, (_, _) => { }));
        using (var battle = new Skirmish()) Assert.Equal(with, fight(battle, (to, from) => Skirmish.Give(id, to, from, turns, values)));
    }

    public static TheoryData<StatusBehaviorID> Kinds => [.. Enum.GetValues<StatusBehaviorID>().Where(id => id != None)];

    [Theory, MemberData(nameof(Kinds))]
    public void NoEffectLeavesAnythingBehind(StatusBehaviorID id)
    {
        using var battle = new Skirmish();
        var (guard, foe) = (battle.Defender(0), battle.Attacker(1, Skirmish.Fighter));
        battle.Turns(6);
        var before = battle.StateOf(guard);
        // The effect is given for 5 turns, so it is removed once while still running, after 2, and
        // once when it has long run out, after 12. Removing it then must do no harm.
        foreach (var turnsUntilRemoved in new[] { 2, 12 })
        {
            Skirmish.Give(id, guard, battle.Marker(-10), 5, 1, 1, 2);
            // Unless the state has changed first, finding it unchanged afterwards would prove
            // nothing.
            Assert.NotEqual(before, battle.StateOf(guard));
            battle.Turns(turnsUntilRemoved);
            CombatEvents.RemoveStatusEffect(guard, id);
            battle.Turns(1);
            // These two take away the combatant himself, so there is no earlier state to return
            // to.
            if (id is Temporary or GoToPortal) return;
            Assert.Equal(before, battle.StateOf(guard));
        }

        Skirmish.Give(id, guard, battle.Marker(-10), 5, 1, 1, 2);
        battle.Turns(2);
        var node = guard.Node;
        // The guard now leaves with the effect still running, after 2 of its 5 turns. What it did
        // to others must end too: the penalty on his node, the foe's engagement and priority
        // target, and the bonus on action points.
        guard.IsActive = false;
        battle.Turns(1);
        Assert.Equal((0u, 0, 0), (node.OccupationPenalty(false), foe.EngagedTargetCount, battle.Sim.ActionPointManager.CurrentAPBonus));
        Assert.False(battle.Sim.TargetingManager.GetPriorityTarget(foe));
    }

    /// <summary>
    /// The method name is readable only because the rows pass named methods; a lambda would give a
    /// generated name. A row reads like "Strike with SlowAll 50".
    /// </summary>
    static string NameOf(Case battle) => $"{battle.Fight.Method.Name} with {battle.Id} {string.Join(' ', battle.Values)}";
}
