using Engine;
using ZarnCore;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class FortressLifeTests : GameTest
{
    [Fact]
    public void EverybodyLeavesWhileTheFortressIsRebuiltAndComesBack()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var sim = Accessors.Sim!;
        List<(CombatantType, int)> Inhabitants() => sim.State.Combatants.ConvertAll(combatant => (combatant.Type, combatant.DataSetIndex));
        var before = Inhabitants();
        Assert.NotEmpty(before);
        PlayUntil(() => sim.Turn == 20, "Some time");

        FortressStateChanging.SendMessage(true);
        Assert.Empty(Inhabitants());
        var turn = sim.Turn;
        Host.Frame(10);
        Assert.Equal(turn, sim.Turn);

        FortressStateChanging.SendMessage(false);
        Assert.Equal(before, Inhabitants());
        PlayUntil(() => sim.Turn > turn + 20, "More time");
    }
}
