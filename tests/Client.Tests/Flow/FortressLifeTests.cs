/*
 * Checks that the life of the home fortress follows its messages: inhabitants leave and return
 * around a rebuilding, and flags change with the league. Effects that must be immediate are
 * checked without waiting, or after one frame.
 */
using Engine;
using TolmCommon.Core;
using ZarnClient;
using ZarnCore;
using ZarnCore.Backend;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class FortressLifeTests : GameTest
{
    [Fact]
    public void EverybodyLeavesWhileTheFortressIsRebuiltAndComesBack()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var sim = ZarnCore.Accessors.Sim!;
        // ConvertAll makes a new list, so "before" keeps the inhabitants after the simulation has
        // dropped them.
        List<ICombatantRow> Inhabitants() => sim.State.Combatants.ConvertAll(combatant => combatant.Rules);
        var before = Inhabitants();
        Assert.NotEmpty(before);
        PlayUntil(() => sim.Turn == 20, "Some time");

        FortressStateChanging.SendMessage(true);
        Assert.Empty(Inhabitants());
        var turn = sim.Turn;
        // A frame of ten seconds would bring many turns if the simulation weren't at rest.
        Host.Frame(10);
        Assert.Equal(turn, sim.Turn);

        FortressStateChanging.SendMessage(false);
        Assert.Equal(before, Inhabitants());
        PlayUntil(() => sim.Turn > turn + 20, "More time");
    }

    [Fact]
    public void TheFlagsOfANewLeagueFlyAtOnce()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        Assert.Contains("Template_WP_Bronze_Flag(Clone)", Flags());
        var player = LocalPlayer.LocalProfile;
        player.LeagueLevel = 3;
        EventManager.Instance.SendEvent(new PlayerProfileUpdated(null, player));
        Host.Frame(0.1f);
        // Distinct allows several flags but no second kind, so a bronze one left over fails.
        Assert.Equal(["Template_WP_Gold_Flag(Clone)"], Flags().Distinct());

        static IEnumerable<string> Flags() => FortressSkinningComponent.Instance!.RootObject
            .GetAllBelow<RandomAnimationSpeed>().Select(flag => flag.SceneObject.Name);
    }
}
