/*
 * Checks that a fighter sent on a one-turn run returns to its earlier state, apart from health and
 * position, and then wounds its foe, so that nothing of the run keeps it from fighting.
 */
using ZarnCore;

namespace Core.Tests.Battle;

public class RunTests : CoreTest
{
    [Fact]
    public void WhoeverRunsOnlyForAMomentCanFightAfterwards()
    {
        using var battle = new Skirmish();
        var (runner, foe) = (battle.Defender(0), battle.Attacker(3));
        var before = battle.StateOf(runner);
        var run = Tables.Abilities[Skirmish.Run];
        runner.SetAbility(CombatAbilityManager.AbilityKey(run, 1), foe.Position);
        battle.Turns(20);
        Assert.Equal(before, battle.StateOf(runner));
        Assert.True(Skirmish.WoundsOf(foe) > 0);
    }
}
