using ZarnCore;

namespace Workbench.Battles;

/// <summary>Throws whatever can be paid onto the first of his own heroes, as soon as it can be paid.</summary>
sealed class CarelessCardPlayer : ICardPlayer
{
    public void Play(CombatSim sim)
    {
        var payable = sim.CombatDeckManager.PlayerHand.Find(card => CardPlayer.CostOf(card) <= sim.ActionPointManager.ActionPoints);
        if (payable is null) return;
        var hero = CombatUtilities.AttackingCombatantFromAbilityCard(payable)
            ?? sim.State.Attackers.Find(attacker => attacker is { IsHero: true, OutOfCombat: false });
        if (hero is not null) CombatExternalActionPlayCard.SendMessage(payable, hero.Position);
    }
}
