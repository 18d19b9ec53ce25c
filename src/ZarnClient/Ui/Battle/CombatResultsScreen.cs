/*
 * Takes the results from the simulation, which must still exist when the screen is shown, and
 * gives outcome and stars with the attacker first; the button sends the message that finishes the
 * battle.
 */
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>How a battle ended, and what it brought.</summary>
public sealed class CombatResultsScreen : GameScreen
{
    public required FluidText outcome, stars;
    public required FluidButton proceed;

    protected override void InitViews() => proceed.Clicked.Add(CombatExitEventFinishBattle.SendMessage);

    protected override void OnShowBegin()
    {
        var results = ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults;
        outcome.Text = results.AttackerWon ? "$TEXT_VICTORY" : "$TEXT_DEFEAT";
        stars.Text = $"{results.AttackerStars} : {results.DefenderStars}";
    }
}
