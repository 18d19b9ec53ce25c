using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

public sealed partial class CombatDependencyBuilder
{
    const int CharactersToDrawFrom = 10;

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
        var rules = RoomRulesDataFacade.Instance;
        if (rules.GetTableIndex(roomId) is not (>= 0 and var row)) return;
        rooms.Add(roomId, 0);
        var options = rules.Options(row);
        if (options.HasFlag(RoomOptions.NonHeartAsSecondaryTarget)) AddForAbility(Constants.TransferAbilityID, 1, rarity);
        rules.GetPatrolData(row, out var radius, out var awareness);
        if (radius != 0 && awareness != 0) AddForAbility(0, 0, rarity);
        for (var i = 0; i < rules.GetTroopCount(row); i++)
            AddCharacter(rules.GetTroopCombatant(row, i), level + rules.GetTroopLevelAdjustement(row));
        if (options.HasFlag(RoomOptions.HasLeader) && KingdomBattleInfo.Current is { OutpostLeaderId: not -1 and var leader })
            AddCharacter(leader, level);
        for (var i = 0; i < rules.GetStationaryObjectCount(row); i++)
        {
            rules.GetStationaryCombatant(row, i, out var id, out _);
            if (id != 0) AddStationary(id, level, rarity);
        }
    }

    void AddSpell(int id, int level, CardRarity rarity)
    {
        AddAbilitiesOf(SpellDataFacade.Instance, id, level, rarity);
        spells.Add(id, level);
    }

    void AddCharacter(int id, int level)
    {
        if (CharacterSimDataFacade.Instance.IndexFromID(id) is not (>= 0 and var row)) return;
        characters.Add(row, level);
        AddAbilitiesOf(CharacterSimDataFacade.Instance, id, level, CardRarityFor(id, CardType.Hero));
    }

    void AddStationary(int id, int level, CardRarity rarity)
    {
        if (StationaryCombatantSimDataFacade.Instance.IndexFromID(id) is not (>= 0 and var row)) return;
        stationaryObjects.Add(row, level);
        AddAbilitiesOf(StationaryCombatantSimDataFacade.Instance, id, level, rarity);
    }

    void AddAbilitiesOf(ICombatantSimDataProvider table, int id, int level, CardRarity rarity)
    {
        if (table.IndexFromID(id) is not (>= 0 and var row)) return;
        AddForAbility(table.GetBasicAbilityID(row, true), level, rarity);
        AddForAbility(table.GetBasicAbilityID(row, false), level, rarity);
        AddForAbility(table.GetDeathAbilityID(row), level, rarity);
    }

    /// <summary>Ends at abilities that are already known, and so also at circular references.</summary>
    void AddForAbility(int id, int level, CardRarity rarity)
    {
        var rules = AbilitySimDataFacade.Instance;
        if (rules.GetIndexOfAbilityID(id) is not (>= 0 and var row) || !abilities.Add(CombatAbilityManager.AbilityKey(row, level), 0))
            return;
        if (rules.GetProjectileID(row) is var projectile and not 0 && rules.GetAbilityBehaviorID(row) != AbilityBehaviorID.DeathSummon)
            AddAbilitiesOf(ProjectileSimDataFacade.Instance, projectile, level, rarity);

        var spawnId = rules.GetAbilitySpawnId(row);
        var spawnLevel = level + new AbilityTuningData(row, level).SpawnTuning3;
        switch (rules.GetAbilityBehaviorID(row))
        {
            case AbilityBehaviorID.SetStance or AbilityBehaviorID.RandomAbility:
                if (AbilityGroupSimDataFacade.Instance.GetIndexFromId(id) is >= 0 and var group)
                    foreach (var member in AbilityGroupSimDataFacade.Instance.GetAbilities(group))
                        AddForAbility(member, level, CardRarity.Common);
                return;
            case AbilityBehaviorID.AbilityChainMovement:
                AddForAbility(spawnId, level, rarity);
                return;
            case AbilityBehaviorID.RandomTroopSpawn:
                minCharacters = CharactersToDrawFrom;
                additionalCharacterLevels.Add((spawnLevel, rarity));
                return;
            case AbilityBehaviorID.DeathSummon when rules.GetSpawnType(row) == AbilitySpawnType.Character:
                AddCharacter(rules.GetProjectileID(row), spawnLevel);
                break;
            case AbilityBehaviorID.DeathSummon:
                AddStationary(rules.GetProjectileID(row), spawnLevel, rarity);
                break;
        }
        switch (rules.GetSpawnType(row))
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
        var rules = CharacterSimDataFacade.Instance;
        if (minCharacters > characters.Count)
        {
            var candidates = Enumerable.Range(0, rules.Count)
                .Where(row => !characters.Contains(row, 0) && rules.HasOptions(row, CharacterOptions.ReplicatorTarget)).ToList();
            var random = new CombatRandom(CombatStateContainer.RandomSeed);
            while (characters.Count < minCharacters && candidates.Count > 0)
            {
                var drawn = random.Next(0, candidates.Count);
                characters.Add(candidates[drawn], 0);
                candidates.RemoveAt(drawn);
            }
        }
        for (var i = 0; i < characters.Count; i++)
            foreach (var (baseLevel, rarity) in additionalCharacterLevels)
            {
                var id = rules.IDFromIndex(characters[i].Index);
                AddCharacter(id, CombatUtilities.LevelConversion(baseLevel, rarity, CardRarityFor(id, CardType.Hero)));
            }
    }
}
