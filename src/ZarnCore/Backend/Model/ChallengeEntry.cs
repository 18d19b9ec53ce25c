/*
 * Describes attackers by combatant, level, count, rarity and spawn turn. The slots run from 0 to 4
 * in declaration order, and CombatantId refers to a CharacterSimDataFacade record.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore.Backend.Model;

/// <summary>One group of attackers in a defence challenge.</summary>
public sealed class ChallengeEntry
{
    [Slot(0), Refers<CharacterSimDataFacade>] public int CombatantId { get; set; }
    [Slot(1)] public int SpawnTurn { get; set; }
    [Slot(2)] public int Level { get; set; }
    [Slot(3)] public int Count { get; set; }
    [Slot(4)] public CardRarity Rarity { get; set; }
}
