/*
 * Plays one small battle for each kind of ability and checks what it did. Kinds maps a name to a
 * scene, Names feeds these names to the theory, and the theory runs each scene with a Duel of its
 * own. The part of a name before the colon must be the name of an AbilityBehaviorID, because
 * NoKindOfAbilityIsLeftOut compares the two lists. Scenes place their fighters, cast or just wait,
 * let some turns pass and then look at blows, places or statuses.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace Client.Tests.Battle;

/// <summary>Tests that every kind of ability has its effect in a battle.</summary>
public class AbilityTests : CoreTest
{
    /// <summary>For each kind: uses an ability of the real tables in a scene of its own and asserts the result.</summary>
    static readonly Dictionary<string, Action<Duel>> Kinds = new()
    {
        ["Projectile: Pitch Pot splashes where it falls"] = duel =>
        {
            // Hero takes the id before the place, Guard the place before an optional id. The pot
            // is aimed at 0, so the guard at 1 is in the splash and the one at 6 is out of it.
            var (hero, near, far) = (duel.Hero(1003, -6), duel.Guard(1), duel.Guard(6));
            duel.Cast(hero, 3032, 0);
            duel.Turns(8);
            Assert.NotEmpty(duel.Blows(near, 3032));
            Assert.Empty(duel.Blows(far, 3032));
        },
        ["Targeted: Shield Rim hits the one before him"] = duel =>
        {
            // Nothing is cast here: the hero has to use the ability by himself within the four
            // turns. He is discarded as a variable but still stands in the scene.
            var (_, near, far) = (duel.Hero(1001), duel.Guard(1), duel.Guard(6));
            duel.Turns(4);
            Assert.Single(duel.Blows(near, 3010));
            Assert.Empty(duel.Blows(far, 3010));
        },
        ["Aura: Toll frightens all around"] = duel =>
        {
            // One guard on either side shows that the aura works in both directions.
            var (hero, near, far) = (duel.Hero(1009), duel.Guard(4), duel.Guard(-4));
            duel.Cast(hero, 3094, 0);
            duel.Turns(3);
            Assert.All([near, far], guard => Assert.Equal(BehaviorStatus.Feared, guard.BehaviorStatus));
        },
        ["Whirlwind: Reel Them In drags guards to the hero"] = duel =>
        {
            var (hero, guard) = (duel.Hero(1002), duel.Guard(6));
            duel.Cast(hero, 3021, 6);
            duel.Turns(5);
            Assert.Single(duel.Blows(guard, 3021));
            // The guard began at 6, so he must have been pulled at least four places.
            Assert.InRange(duel.PlaceOf(guard), 0, 2);
        },
        ["AbilityChainMovement: Leap the Gap ends in a slam"] = duel =>
        {
            var (hero, guard) = (duel.Hero(1002, -5), duel.Guard(5));
            duel.Cast(hero, 3022, 3);
            duel.Turns(30);
            // The leap is cast as 3022, but its slam is an ability of its own and its blows are
            // counted under 3023.
            Assert.Single(duel.Blows(guard, 3023));
            // The shield may not outlast the movement.
            Assert.Equal(0, hero.CombatStats.Status.StatusAmount(BodyStatus.MindShield));
        },
        ["Channeled: Kiln Breath grows while it lasts"] = duel =>
        {
            var (hero, guard) = (duel.Hero(1003), duel.Guard(4, 1029));
            duel.Cast(hero, 3031, 4);
            duel.Turns(17);
            var blows = duel.Blows(guard, 3031);
            Assert.Equal(7, blows.Length);
            // Equal to its own sorted copy means that no blow is weaker than the one before it.
            Assert.Equal(blows.Order(), blows);
            // The last blow must reach 1.8 times the first, in whole numbers: a first blow of 25
            // asks for 45.
            Assert.True(blows[^1] >= blows[0] * 18 / 10);
        },
        ["DoubleProjectile: Twin Shafts hit one guard twice"] = duel =>
        {
            var (hero, near, far) = (duel.Hero(1004), duel.Guard(5, 1029), duel.Guard(7, 1029));
            duel.Cast(hero, 3041, 5);
            duel.Turns(12);
            // Both shafts must go to the nearer guard, with nothing passing on to the one two
            // places behind him.
            Assert.Equal(2, duel.Blows(near, 3041).Length);
            Assert.Empty(duel.Blows(far, 3041));
        },
        ["RicochetProjectile: Skipping Arrow flies on, weaker"] = duel =>
        {
            var (hero, one, two) = (duel.Hero(1004), duel.Guard(5, 1029), duel.Guard(8, 1029));
            duel.Cast(hero, 3042, 5);
            duel.Turns(14);
            // Single returns the only blow, so this line checks that each guard was hit exactly
            // once and that the second hit was weaker.
            Assert.True(Assert.Single(duel.Blows(one, 3042)) > Assert.Single(duel.Blows(two, 3042)));
        },
        ["AoEProjectile: Ember Rain falls on several"] = duel =>
        {
            // The sides are turned round here: the heroes are the targets, and an object of the
            // defenders does the shooting.
            var guards = new[] { duel.Hero(1002, 5), duel.Hero(1001, 7), duel.Hero(1003, -5) };
            foreach (var hero in guards) hero.CombatStats.Status.ApplyBehavior(BehaviorStatus.Stunned);
            duel.Place(Tables.Objects[2014], Constants.DefenderTeamID, 0);
            duel.Turns(12);
            // Two of the three are enough, so the test doesn't depend on each hero being hit.
            Assert.True(guards.Count(hero => duel.Blows(hero, 4140).Length > 0) >= 2);
        },
        ["TeleportSingleAttack: Behind the Arras strikes the strongest"] = duel =>
        {
            // The weak guard is 3 places from the hero and the strong one 12, so a choice by
            // distance would fail the test.
            var (hero, weak, strong) = (duel.Hero(1007, -6), duel.Guard(-3), duel.Guard(6, 1029));
            duel.Cast(hero, 3071, 0);
            duel.Turns(4);
            Assert.Single(duel.Blows(strong, 3071));
            Assert.Empty(duel.Blows(weak, 3071));
            // The hero has to arrive within two places of the strong guard at 6.
            Assert.InRange(duel.PlaceOf(hero), 4, 8);
        },
        ["DisableTraps: Unpick puts a spell out"] = duel =>
        {
            var (hero, trap) = (duel.Hero(1007), duel.Place(Tables.Spells[6003], Constants.DefenderTeamID, 4));
            duel.Cast(hero, 3072, 4);
            duel.Turns(4);
            Assert.False(trap.IsActive);
        },
        ["LiftOff: Updraft carries the hero to the top"] = duel =>
        {
            var hero = duel.Hero(1008);
            // Read before the cast, since the same hero's position is compared with it afterwards.
            var height = hero.Position.y;
            duel.Cast(hero, 3081, 0);
            duel.Turns(4);
            Assert.True(hero.Position.y > height);
            Assert.Equal(0, hero.CombatStats.Status.StatusAmount(BodyStatus.MindShield));
        },
        ["Charge: Stoop goes through everybody on the floor"] = duel =>
        {
            // Both guards stand between the start at -6 and the aim at 5, so the charge has to
            // pass them.
            var (hero, one, two) = (duel.Hero(1008, -6), duel.Guard(-2), duel.Guard(3));
            duel.Cast(hero, 3082, 5);
            duel.Turns(8);
            Assert.All([one, two], guard => Assert.Single(duel.Blows(guard, 3082)));
            // Beyond 3 means that he went past the second guard and didn't stop at him.
            Assert.True(duel.PlaceOf(hero) > 3);
            Assert.Equal(0, hero.CombatStats.Status.StatusAmount(BodyStatus.MindShield));
        },
        ["WraithWalk: Walk the Grain reaps along its way"] = duel =>
        {
            var (hero, one, two) = (duel.Hero(1009, -6), duel.Guard(-2), duel.Guard(2));
            duel.Cast(hero, 3091, 6);
            duel.Turns(24);
            Assert.All([one, two], guard => Assert.Single(duel.Blows(guard, 3091)));
            // After the walk the hero must be an ordinary fighter again, with no shield left and
            // occupying his navigation node.
            Assert.Equal(0, hero.CombatStats.Status.StatusAmount(BodyStatus.Shield));
            Assert.True(hero.OccupiesNavigationNode);
        },
        ["SetStance: Empty Vigil lends wider blows for a time"] = duel =>
        {
            var (hero, one, two) = (duel.Hero(1009), duel.Guard(2, 1029), duel.Guard(3, 1029));
            // Kept before the cast, because the stance is expected to give the same attack back
            // when it ends.
            var own = hero.PrimaryBasic;
            duel.Cast(hero, 3092, 0);
            duel.Turns(12);
            // The stance is cast as 3092, while the blows that it lends are counted under 3093.
            Assert.All([one, two], guard => Assert.NotEmpty(duel.Blows(guard, 3093)));
            // With the 12 turns before, 102 have passed, by which time the stance and its statuses
            // must be gone.
            duel.Turns(90);
            Assert.Equal(own, hero.PrimaryBasic);
            Assert.False(
                hero.CombatStats.HasStatus(StatusBehaviorID.Stance) || hero.CombatStats.HasStatus(StatusBehaviorID.DamageReduction));
        },
        ["Teleport: the Cairn Walker steps to his victim"] = duel =>
        {
            // No cast here either: the walker starts 14 places from the guard and has to close in
            // on his own.
            var (hero, guard) = (duel.Hero(1033, -7), duel.Guard(7));
            duel.Turns(6);
            Assert.InRange(Math.Abs(duel.PlaceOf(hero) - duel.PlaceOf(guard)), 0, 2);
        },
        ["SimpleMovement: the Millstone rolls over everybody and is gone"] = duel =>
        {
            // The stone enters the scene as a hero would, and its way from 6 leads over the guard
            // at 0.
            var (stone, guard) = (duel.Hero(1034, 6), duel.Guard(0));
            duel.Turns(60);
            Assert.Single(duel.Blows(guard, 3340));
            Assert.False(stone.IsActive);
        },
        ["RallyAndTeleport: the War Gong sends guards to the intruder"] = duel =>
        {
            // The guard starts 11 places from the hero and must end within three of him, though
            // nobody orders him to move.
            var (hero, guard) = (duel.Hero(1001, 5), duel.Place(Tables.Characters[1021], Constants.DefenderTeamID, -6));
            hero.CombatStats.Status.ApplyBehavior(BehaviorStatus.Stunned);
            duel.Place(Tables.Objects[2015], Constants.DefenderTeamID, -8);
            duel.Turns(14);
            Assert.InRange(Math.Abs(duel.PlaceOf(guard) - 5), 0, 3);
        },
        ["DeathSummon: the Ossuary raises soot"] = duel =>
        {
            duel.Place(Tables.Objects[2016], Constants.DefenderTeamID, -8);
            // The object gets some turns in the battle before anybody falls.
            duel.Turns(3);
            // Switching a fighter off serves as his death. One of each side falls, and exactly two
            // must rise from them.
            duel.Guard(3).IsActive = false;
            duel.Hero(1001).IsActive = false;
            duel.Turns(2);
            Assert.Equal([1032, 1036], Raised().Order());

            // Counts only characters of the defenders that have an owner. The query runs when it
            // is called, so it sees the state after the last turns.
            IEnumerable<int> Raised() =>
                from raised in duel.Sim.State.Defenders
                where raised.Type == CombatantType.Character && raised.OwnerId != 0
                select raised.Rules.Id;
        },
        ["VerticalRoomTeleport: Pull the Floor drops the intruder"] = duel =>
        {
            var hero = duel.Hero(1001, 3);
            var height = hero.Position.y;
            duel.Place(Tables.Objects[2017], Constants.DefenderTeamID, 0);
            duel.Turns(4);
            Assert.True(hero.Position.y < height);
        },
        ["RoomTargeted: the Stair Bell tolls through the floors"] = duel =>
        {
            var hero = duel.Hero(1001, 3);
            duel.Place(Tables.Objects[2018], Constants.DefenderTeamID, 0);
            duel.Turns(4);
            // The hero must be struck once and slowed as well.
            Assert.Single(duel.Blows(hero, 4180));
            Assert.True(hero.CombatStats.HasStatus(StatusBehaviorID.SlowAll));
        },
        ["RandomAbility: the Dicer's Wheel does one of its three"] = duel =>
        {
            var hero = duel.Hero(1001, 6);
            duel.Place(Tables.Objects[2019], Constants.DefenderTeamID, -4);
            duel.Turns(8);
            // The outcome is drawn by chance, so either sign will do: a status on the hero or a
            // character among the defenders.
            Assert.True(
                hero.CombatStats.NumberOfStatusEffects > 0
                || duel.Sim.State.Defenders.Exists(stone => stone.Type == CombatantType.Character));
        },
        ["CreatePortal: the Lamp Door leads where it was aimed"] = duel =>
        {
            // The friend is the one who is checked, not the caster: he has to get from -6 to
            // within three places of the aim at 8.
            var (hero, friend) = (duel.Hero(1006, -7), duel.Hero(1001, -6));
            duel.Cast(hero, 3062, 8);
            duel.Turns(24);
            Assert.InRange(duel.PlaceOf(friend), 5, 11);
        },
        ["SpellTeleport: the Muster Rope gathers friends"] = duel =>
        {
            var hero = duel.Hero(1001, -8);
            duel.Place(Tables.Spells[6009], Constants.AttackerTeamID, 6);
            duel.Turns(3);
            // From -8 the hero must come within one place of the rope at 6.
            Assert.InRange(duel.PlaceOf(hero), 5, 7);
        },
        ["RandomTroopSpawn: the Masquerade brings three for a time"] = duel =>
        {
            duel.Place(Tables.Spells[6011], Constants.AttackerTeamID, 0);
            duel.Turns(3);
            // No hero is placed in this scene, so the three can only come from the spell.
            Assert.Equal(3, duel.Sim.State.Attackers.Count(troop => troop.Type == CombatantType.Character));
            duel.Turns(110);
            // After 113 turns in all the whole side must be empty, not just the three troops gone.
            Assert.Empty(duel.Sim.State.Attackers);
        },
    };

    /// <summary>
    /// Built from the table, so a new entry in Kinds becomes a test case by itself.
    /// </summary>
    public static TheoryData<string> Names => [.. Kinds.Keys];

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        base.End();
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void AnAbilityDoesWhatItsCardSays(string kind)
    {
        // A duel for each case keeps the scenes apart. Its world is entered before the scene runs
        // and left again even when an assertion throws.
        var duel = new Duel();
        using var inside = duel.World.Enter();
        Kinds[kind](duel);
    }

    /// <summary>
    /// Fails when an ability kind has no scene, when a name has an unknown prefix and when two
    /// scenes share one. The three excepted kinds must have no scene. Sorting both sides makes the
    /// order of the entries irrelevant.
    /// </summary>
    [Fact]
    public void NoKindOfAbilityIsLeftOut() =>
        Assert.Equal(
            Enum.GetNames<AbilityBehaviorID>().Except(["DebugDoNothing", "TargetedDamageBonus", "ChargeDamageBonus"]).Order(),
            Kinds.Keys.Select(kind => kind.Split(':')[0]).Order());
}
