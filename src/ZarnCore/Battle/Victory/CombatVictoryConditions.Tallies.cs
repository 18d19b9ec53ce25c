/*
 * Keeps the tallies of a battle current from the simulation's events. A removal only raises flags
 * for changed stars, which Evaluate announces later, but it books loot at once through
 * RaidStorage. Heroes are tracked by combatant id in heroesAlive and reported by card id in
 * CombatResults.
 */
using ZarnCore.Backend.Model;

namespace ZarnCore;

public sealed partial class CombatVictoryConditions
{
    /// <summary>
    /// In a challenge, each character of the attacking team takes the place of a hero, so Fallen
    /// and the end of the battle depend on all of them.
    /// </summary>
    bool CountsTowardHero(Combatant combatant) =>
        combatant.Type == CombatantType.Character && (IsGoddessChallenge ? combatant.TeamId == Constants.AttackerTeamID : combatant.IsHero);

    void CombatantCreated(Combatant combatant)
    {
        if (CountsTowardHero(combatant))
        {
            heroesCreated++;
            heroesAlive.Add(combatant.Id);
            // TryAdd leaves an entry that HeroCreated or HealthChanged has already made.
            if (!combatConfig.Defensive) CombatResults.HeroHealth.TryAdd(CardOfHero(combatant), combatant.CombatStats.Health);
        }
        // The star total comes from what is created on turn 0, so later arrivals don't make stars
        // dearer. Objectives count on any turn.
        if (sim.Turn == 0)
        {
            if (combatant.IsBoss) CombatResults.Damage = 0;
            if (combatant.CountsTowardsStars || BringsStarObject(combatant)) CountsTowardsStarsTotal++;
        }
        if (combatant.IsObjective) CombatResults.ObjectivesPossible++;
    }

    void CombatantRemoved(Combatant combatant)
    {
        if (combatant is { Type: CombatantType.Character, TeamId: Constants.DefenderTeamID, IsHero: false })
            CombatResults.EnemiesKilled.Add(combatant.Rules.Id);
        // Remove fails for an id that is already gone, so a fallen hero isn't listed twice. IsHero
        // keeps a challenge's ordinary attackers out of the list.
        if (heroesAlive.Remove(combatant.Id) && combatant.IsHero)
        {
            defenderStarsChanged = true;
            var card = CardOfHero(combatant);
            CombatResults.HeroesKilled.Add(card);
            CombatResults.HeroHealth[card] = 0;
        }
        var room = combatant.IsRoomHeart ? combatant.OwningBuildItem : null;
        if (room is not null) CombatResults.RoomsDestroyed.Add(CombatUtilities.CardOf(room.TypeId, CardType.Room));
        // A challenge tallies no stars, destroyed objectives or loot, but the kills and rooms
        // above are still listed.
        if (IsGoddessChallenge) return;
        if (combatant.CountsTowardsStars) CountsTowardsStarsDestroyed++;
        if (combatant.IsObjective) CombatResults.ObjectivesDestroyed++;
        attackerStarsChanged |= combatant.CountsTowardsStars || combatant.IsObjective;
        if (room is not null && !combatConfig.Defensive) RaidStorage(combatant, room.TypeId);
    }

    /// <summary>Whether the combatant's current ability will create an object that counts for stars.</summary>
    static bool BringsStarObject(Combatant combatant) =>
        combatant.CurrentAbility.TuningData.Spawn is ObjectRow { CountsTowardsStars: true };

    /// <summary>By now he has the health that earlier battles have left him.</summary>
    void HeroCreated(Combatant combatant, int cardId)
    {
        if (!combatant.IsHero) return;
        CombatResults.HeroStartingHealth[cardId] = combatant.CombatStats.Health;
        if (!combatConfig.Defensive) CombatResults.HeroHealth[cardId] = combatant.CombatStats.Health;
    }

    void HealthChanged(Combatant target, int delta, int abilityId, int abilityType, Combatant? source)
    {
        if (target.IsHero) CombatResults.HeroHealth[CardOfHero(target)] = target.CombatStats.Health;
        if (target.IsBoss) CombatResults.Damage += delta;
    }

    void OnPlayBoostUsed(CombatPlayBoost boost) => CombatResults.PlayBoostUsage[boost.Slot.BoostId] = boost.UseCount;

    void AddToEmojiCount(EmojiTypeEnum emoji) => CombatResults.EmojiCount++;

    static int CardOfHero(Combatant hero) => CombatUtilities.CardOf(hero.Rules.Id, CardType.Hero);
}
