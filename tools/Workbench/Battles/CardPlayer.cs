/*
 * Chooses at most one card per call and sends it into the fight. Play goes through the hand in
 * order, skips what is too dear or has no place, and takes the first card worth its points.
 * BestPlace tries spots around the living heroes and lets the ability itself report its targets to
 * CountOne, which counts them in a shared field.
 */
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Battles;

/// <summary>
/// Plays as somebody would who watches the fight: a card goes where it touches most, fewer will do when points would be wasted, and what
/// helps a hero waits until he fights.
/// </summary>
sealed class CardPlayer
{
    const int Enough = 2;
    const float NearlyFull = 0.8f;

    static readonly Int3 Aside = new(4 * AStarInterface.NodeDistance, 0, 0);

    /// <summary>
    /// GetTargets reports through a callback, so the count lives in a field and must be set to zero
    /// before each place is tried.
    /// </summary>
    int touched;

    public void Play(CombatSim sim)
    {
        var points = sim.ActionPointManager;
        foreach (var card in sim.CombatDeckManager.PlayerHand)
        {
            if (CostOf(card) > points.ActionPoints || BestPlace(sim, card) is not { } best) continue;
            // A card that touches only one waits until PercentageFull reaches 0.8, while one that
            // touches two goes at once.
            if (best.Touched < Enough && points.PercentageFull < NearlyFull) continue;
            CombatExternalActionPlayCard.SendMessage(card, best.Place);
            return;
        }
    }

    (Int3 Place, int Touched)? BestPlace(CombatSim sim, Card card)
    {
        var hero = CombatUtilities.AttackingCombatantFromAbilityCard(card);
        // An ability card whose hero is null is refused here too, since null fails the pattern.
        if (card.CardType == CardType.Ability && hero is not { CanActivateAbility: true, OutOfCombat: false }) return null;
        if (AbilityOf(sim, card) is not { } ability) return null;

        (Int3 Place, int Touched)? best = null;
        foreach (var attacker in sim.State.Attackers)
        {
            if (!attacker.IsHero || attacker.OutOfCombat || (hero is not null && attacker != hero)) continue;
            foreach (var place in new[] { attacker.TargetPosition, attacker.Position, attacker.Position + Aside, attacker.Position - Aside })
            {
                touched = 0;
                ability.GetTargets(hero, place, CountOne);
                // A hero's own ability that touches nobody counts as one, so it stays playable but
                // waits for nearly full points.
                if (hero is not null && touched == 0) touched = 1;
                // Only a higher count replaces the best, so on a tie the earlier place wins, the
                // target position before the hero's own. A count of zero leaves the result null.
                if (touched > (best?.Touched ?? 0)) best = (place, touched);
            }
        }
        return best;
    }

    int CountOne(Combatant? caster, Combatant target, AbilityTuningData tuning) => ++touched;

    static CombatAbility? AbilityOf(CombatSim sim, Card card) => sim.AbilityManager.GetAbility(AbilityRowOf(card), card.Level);

    static int CostOf(Card card) => AbilitySimDataFacade.Instance.GetAbilityActionPointCost(AbilityRowOf(card));

    public static int AbilityRowOf(Card card)
    {
        var spells = SpellDataFacade.Instance;
        // A spell card points to a spell, whose basic ability must be looked up first. Other cards
        // hold the ability's ID already.
        var id = card.CardType == CardType.Spell ? spells.GetBasicAbilityID(spells.IndexFromID(card.TargetId), true) : card.TargetId;
        return AbilitySimDataFacade.Instance.GetIndexOfAbilityID(id);
    }
}
