using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Somebody who plays the attacker's cards.</summary>
public interface ICardPlayer
{
    /// <summary>Called before each turn; plays a card or waits.</summary>
    void Play(CombatSim sim);
}

/// <summary>
/// Plays cards like an attentive player: the best card where it has the most effect. Weak cards wait until action points would be wasted,
/// useless ones are played only then, and cards of a hero wait until he fights.
/// </summary>
/// <param name="turnsBetweenLooks">How seldom he looks at his cards.</param>
public sealed class CardPlayer(int turnsBetweenLooks) : ICardPlayer
{
    const float NearlyFull = 0.8f;

    const int Nothing = 1;

    /// <summary>The worth of a status effect or a summoned creature, in points of damage.</summary>
    const int Help = 100;

    static readonly Int3 Aside = new(4 * AStarInterface.NodeDistance, 0, 0);

    DoActionOnTarget? weigh;
    int worth;

    public CardPlayer() : this(1) { }

    public void Play(CombatSim sim)
    {
        if (sim.Turn % turnsBetweenLooks != 0) return;
        weigh ??= (_, target, tuning) => worth += WorthOn(target, tuning);
        var points = sim.ActionPointManager;
        (Card Card, Int3 Place, int Worth)? best = null;
        foreach (var card in sim.CombatDeckManager.PlayerHand)
            if (CostOf(card) <= points.ActionPoints && BestPlace(sim, card) is { } found && found.Worth > (best?.Worth ?? 0))
                best = (card, found.Place, found.Worth);
        if (best is not { } play) return;
        if (play.Worth >= CostOf(play.Card) || points.PercentageFull >= (play.Worth == Nothing ? 1 : NearlyFull))
            CombatExternalActionPlayCard.SendMessage(play.Card, play.Place);
    }

    (Int3 Place, int Worth)? BestPlace(CombatSim sim, Card card)
    {
        var hero = CombatUtilities.AttackingCombatantFromAbilityCard(card);
        if (card.CardType == CardType.Ability && hero is not { CanActivateAbility: true, OutOfCombat: false }) return null;
        if (AbilityOf(sim, card) is not { } ability) return null;

        (Int3 Place, int Worth)? best = null;
        foreach (var attacker in sim.State.Attackers)
        {
            if (!attacker.IsHero || attacker.OutOfCombat || (hero is not null && attacker != hero)) continue;
            foreach (var place in new[]
            {
                attacker.TargetPosition,
                attacker.Position,
                attacker.Position + Aside,
                attacker.Position - Aside,
            })
            {
                worth = HelpsByItself(ability.TuningData) ? Help : Nothing;
                if (!CallsAway(ability.TuningData)) ability.GetTargets(hero, place, weigh!);
                if (worth > (best?.Worth ?? 0)) best = (place, worth);
            }
        }
        return best;
    }

    /// <summary>Whether the card would move its hero. A hero who is fighting should stay where he is.</summary>
    static bool CallsAway(AbilityTuningData tuning)
    {
        var brings = tuning.SpawningType == AbilitySpawnType.Stationary
            ? Tables.Abilities[tuning.Spawn!.PrimaryAbilityId].SpawnId
            : tuning.SpawnID;
        return tuning.SpawningType is AbilitySpawnType.Stationary or AbilitySpawnType.StatusEffect && brings == (int)StatusBehaviorID.Rally;
    }

    /// <summary>
    /// Whether the card is useful without a visible target: it summons, strengthens the hero, or finds targets on its way.
    /// </summary>
    static bool HelpsByItself(AbilityTuningData tuning) =>
        (tuning.SpawningType is AbilitySpawnType.Character or AbilitySpawnType.Stationary && !CallsAway(tuning))
        || tuning.CanApplyStatus(TargetValidations.Self)
        || tuning.BehaviorType is AbilityBehaviorID.WraithWalk or AbilityBehaviorID.SetStance or AbilityBehaviorID.RandomAbility;

    static int WorthOn(Combatant target, AbilityTuningData tuning)
    {
        var damage = tuning.IsValidDamageTarget(Constants.AttackerTeamID, target)
            ? Math.Min(tuning.GetPower(Constants.AttackerTeamID, target) * Blows(tuning), target.CombatStats.Health)
            : 0;
        return Math.Max(damage, 0) + (tuning.IsValidStatusTarget(Constants.AttackerTeamID, target) ? Help : 0);
    }

    static int Blows(AbilityTuningData tuning) => tuning.BehaviorType switch
    {
        AbilityBehaviorID.Channeled => (tuning.Duration - tuning.TriggerTime) / tuning.SpawnTuning2,
        AbilityBehaviorID.DoubleProjectile => 2,
        _ => 1,
    };

    static CombatAbility? AbilityOf(CombatSim sim, Card card) => sim.AbilityManager.GetAbility(RulesOf(card), card.Level);

    public static int CostOf(Card card) => RulesOf(card).ActionPoints;

    public static AbilityRow RulesOf(Card card) =>
        Tables.Abilities[card.CardType == CardType.Spell ? Tables.Spells[card.TargetId].AbilityId : card.TargetId];
}
