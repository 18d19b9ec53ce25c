/*
 * Fights one campaign battle to its end and compares the drawn figures with the simulation every
 * 20 turns. Expected and Shown write both sides as sorted lines of id, health and, until the end
 * state, position. Afterwards the collected complaints must hold no exception.
 */
using Client.Tests.Flow;
using ZarnClient;
using ZarnCore;
using Modes = ZarnCore.GameModes;
using Simulation = ZarnCore.Accessors;
using Stage = ZarnClient.Accessors;

namespace Client.Tests.Battles;

public class StageTests : GameTest
{
    [Fact]
    public void EverybodyIsSeenWhereAndAsTheBattleHasThem()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(0, 0);
        GoFromPlanningToTheFight();
        PlayUntil(IsIn<Modes.GameModeAttackState>, "The fight");
        // The loop asks for the outcome, the wait inside also for EndState, so the last comparison
        // does not wait for a turn that never comes.
        for (var turn = 20; Stage.CombatGameMode!.CombatOutcome == CombatOutcome.InProgress; turn += 20)
        {
            PlayUntil(() => Simulation.Sim!.Turn >= turn || Stage.CombatGameMode.EndState, $"Turn {turn}");
            // whatever is still under way gets where it goes
            for (var i = 0; i < 12; i++) ProcessPendingSimEventsImmediately.SendMessage();
            // when it is over, the heroes pose where they are seen best
            var over = Stage.CombatGameMode.EndState;
            Assert.Equal(Expected(!over), Shown(!over));
        }
        Assert.DoesNotContain(Complaints, line => line.Contains("Exception"));
    }

    static IEnumerable<string> Expected(bool places) =>
        from combatant in Simulation.Sim!.State.Combatants
        where combatant.IsActive && !combatant.SimOnly && combatant.Type is CombatantType.Character or CombatantType.Stationary
        orderby combatant.Id
        select $"{combatant.Id} with {combatant.CombatStats.Health}" + (places ? $" at {combatant.Position}" : "");

    /// <summary>
    /// Nobody is filtered out here, so a figure still drawn after it has left the active combatants
    /// makes the lists differ.
    /// </summary>
    static IEnumerable<string> Shown(bool places) =>
        from seen in Stage.CombatRenderer!.GetCharacters().Cast<BaseObject>().Concat(Stage.CombatRenderer.GetStationaries())
        orderby seen.RenderObject.Id
        select $"{seen.RenderObject.Id} with {seen.Health}" + (places ? $" at {(XnaGeometry.Int3)seen.RenderObject.Root.Transform.Position}" : "");
}
