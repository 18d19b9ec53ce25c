/*
 * Walks from cards, rooms, spells and combatants down to what they need, and puts it into the
 * lists. The walk is recursive: a combatant leads to its abilities, and an ability to its
 * projectile, its group and what it spawns, which may be combatants again. Random troop spawns are
 * just noted on the way. AddRandomTroopIndexes settles them, so it has to run after the fortress
 * and the attackers have been walked.
 */
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

public sealed partial class CombatDependencyBuilder
{
    const int CharactersToDrawFrom = 10;

    /// <summary>
    /// Levels and rarities of the random spawns found so far, kept until AddRandomTroopIndexes
    /// turns them into levels for the listed characters.
    /// </summary>
    readonly HashSet<(int BaseLevel, CardRarity Rarity)> additionalCharacterLevels = [];
    int minCharacters;

    void AddFromCards(IEnumerable<Card> cards)
    {
        foreach (var card in cards)
            switch (card.CardType)
            {
                case CardType.Hero: AddCharacter(card.TargetId, card.Level); break;
                case CardType.Spell: AddSpell(card.TargetId, card.Level, card.Rarity); break;
                case CardType.Ability: AddForAbility(card.TargetId, card.Level, card.Rarity); break;
                case CardType.Room: AddFromRoom(card.TargetId, card.Level, card.Rarity); break;
            }
    }

    void AddFromRoom(int roomId, int level, CardRarity rarity)
    {
        if (Tables.Rooms.Find(roomId) is not { } room) return;
        // A room type is listed at level 0, whatever the room's level. The walk goes on even if
        // the type is known, because another room of that type may need its guards and objects at
        // another level.
        rooms.Add(roomId, 0);
        if (room.Has(RoomOptions.NonHeartAsSecondaryTarget)) AddForAbility(Constants.TransferAbilityID, 1, rarity);
        if (room.HasPatrol) AddForAbility(0, 0, rarity);
        // With GuardLevels 2, a room of level 3 needs its guards at level 5, but its leader at 3.
        // CreateTroopsForRoom uses the same levels.
        foreach (var guard in room.GuardIds) AddCharacter(guard, level + room.GuardLevels);
        if (room.Has(RoomOptions.HasLeader) && KingdomBattleInfo.Current is { OutpostLeaderId: not -1 and var leader })
            AddCharacter(leader, level);
        foreach (var thing in room.ObjectIds) AddStationary(thing, level, rarity);
    }

    void AddSpell(int id, int level, CardRarity rarity)
    {
        AddAbilitiesOf(Tables.Spells.Find(id), level, rarity);
        spells.Add(id, level);
    }

    void AddCharacter(int id, int level)
    {
        if (Tables.Characters.Find(id) is not { } character) return;
        // Holds the row's index, not its id, because Character(i) reads the table by position.
        characters.Add(character.Index, level);
        AddAbilitiesOf(character, level, CardRarityFor(id, CardType.Hero));
    }

    void AddStationary(int id, int level, CardRarity rarity)
    {
        if (Tables.Objects.Find(id) is not { } thing) return;
        stationaryObjects.Add(thing.Index, level);
        AddAbilitiesOf(thing, level, rarity);
    }

    void AddAbilitiesOf(ICombatantRow? combatant, int level, CardRarity rarity)
    {
        if (combatant is null) return;
        AddForAbility(combatant.PrimaryAbilityId, level, rarity);
        AddForAbility(combatant.SecondaryAbilityId, level, rarity);
        AddForAbility(combatant.DeathAbilityId, level, rarity);
    }

    /// <summary>Ends at abilities that are already known, and so also at circular references.</summary>
    void AddForAbility(int id, int level, CardRarity rarity)
    {
        // The key is made from ability and level, so the level field stays 0. The ability is added
        // before its parts are walked; that stops a chain in which two abilities lead to each
        // other.
        if (Tables.Abilities.Find(id) is not { } ability || !abilities.Add(CombatAbilityManager.AbilityKey(ability, level), 0)) return;
        // For a death summon ProjectileId holds the character or object to summon, so it is looked
        // up further down instead.
        if (ability.ProjectileId != 0 && ability.BehaviorType != AbilityBehaviorID.DeathSummon)
            AddAbilitiesOf(Tables.Projectiles.Find(ability.ProjectileId), level, rarity);

        var spawnId = ability.SpawnId;
        // Level 4 with a SpawnTuning3 of 2 spawns at level 6.
        var spawnLevel = level + new AbilityTuningData(ability, level).SpawnTuning3;
        switch (ability.BehaviorType)
        {
            case AbilityBehaviorID.SetStance or AbilityBehaviorID.RandomAbility:
                foreach (var member in ability.Group ?? []) AddForAbility(member, level, CardRarity.Common);
                return;
            case AbilityBehaviorID.AbilityChainMovement:
                AddForAbility(spawnId, level, rarity);
                return;
            case AbilityBehaviorID.RandomTroopSpawn:
                minCharacters = CharactersToDrawFrom;
                additionalCharacterLevels.Add((spawnLevel, rarity));
                return;
            // Ends with break and not return, so the spawning type below can add spawnId as well.
            case AbilityBehaviorID.DeathSummon when ability.SpawningType == AbilitySpawnType.Character:
                AddCharacter(ability.ProjectileId, spawnLevel);
                break;
            case AbilityBehaviorID.DeathSummon:
                AddStationary(ability.ProjectileId, spawnLevel, rarity);
                break;
        }
        switch (ability.SpawningType)
        {
            case AbilitySpawnType.StatusEffect when (StatusBehaviorID)spawnId is StatusBehaviorID.DamageReflect
                or StatusBehaviorID.DamageTransfer:
                AddForAbility(Constants.TransferAbilityID, 1, rarity);
                break;
            case AbilitySpawnType.Stationary: AddStationary(spawnId, spawnLevel, rarity); break;
            case AbilitySpawnType.Character: AddCharacter(spawnId, spawnLevel); break;
        }
    }

    /// <summary>Random troops need some characters to choose from.</summary>
    void AddRandomTroopIndexes()
    {
        // Count is the number of pairs of character and level, so with 7 pairs 3 more are drawn.
        // Candidates aren't listed at level 0 yet, so each draw adds exactly one pair. The seed
        // makes the draw repeatable for the same list and tables.
        if (minCharacters > characters.Count)
        {
            var candidates = Tables.Characters.Rows
                .Where(character => character.Has(CharacterOptions.ReplicatorTarget) && !characters.Contains(character.Index, 0)).ToList();
            var random = new CombatRandom(CombatStateContainer.RandomSeed);
            while (characters.Count < minCharacters && candidates.Count > 0)
            {
                var drawn = random.Next(0, candidates.Count);
                characters.Add(candidates[drawn].Index, 0);
                candidates.RemoveAt(drawn);
            }
        }
        // Count is read again on each pass because AddCharacter can lengthen the list, so
        // characters added here are visited too.
        for (var i = 0; i < characters.Count; i++)
            foreach (var (baseLevel, rarity) in additionalCharacterLevels)
            {
                var id = Character(i).Id;
                AddCharacter(id, CombatUtilities.LevelConversion(baseLevel, rarity, CardRarityFor(id, CardType.Hero)));
            }
    }
}
