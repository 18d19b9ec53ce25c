using XnaGeometry;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

public enum CombatType { Attack, Replay, Challenge, DefenseCampaign }

public static partial class CombatUtilities
{
    /// <summary>When the heroes pose, the one with the shortest range stands this far from the portal.</summary>
    const int IntroDistance = 32;

    /// <summary>The card level of a common card that fits the player's level.</summary>
    public static int ConvertPlayerToCommonCardLevel(int playerLevel, int[]? requirements = null)
    {
        requirements ??= Tuning.Game.CommonLevelRequirements;
        return Array.FindIndex(requirements, required => required > playerLevel) is >= 0 and var index ? index : requirements.Length;
    }

    /// <summary>The level at which a card of another rarity is as strong.</summary>
    public static int LevelConversion(int level, CardRarity from, CardRarity to) =>
        from == to
            ? level
            : Math.Max(1, level + CardUtilities.GetLevelDisplayAdjustment(from) - CardUtilities.GetLevelDisplayAdjustment(to));

    public static CardRarity RarityFromCombatant(Combatant combatant) => combatant.Type switch
    {
        CombatantType.Stationary when combatant.OwningBuildItem is IRoom room =>
            CombatDependencyBuilder.CardRarityFor(room.TypeId, CardType.Room),
        CombatantType.Spell => CombatDependencyBuilder.CardRarityFor(combatant.Rules.Id, CardType.Spell),
        CombatantType.Character when !combatant.IsBasic(combatant.CurrentAbility) => CombatDependencyBuilder.CardRarityFor(
            combatant.CurrentAbility.Rules.Id, CardType.Ability),
        CombatantType.Character => CombatDependencyBuilder.CardRarityFor(combatant.Rules.Id, CardType.Hero),
        _ => CardRarity.Common,
    };

    /// <summary>The card for the character, spell, ability or room, or -1.</summary>
    public static int CardOf(int targetId, CardType type) => Tables.Cards.Find(targetId, type)?.Id ?? -1;

    public static Combatant? AttackingCombatantFromAbilityCard(Card card) =>
        card.CardType == CardType.Ability ? AttackingCombatantFromAbilityID(card.TargetId) : null;

    /// <summary>The attacker who has this ability.</summary>
    public static Combatant? AttackingCombatantFromAbilityID(int abilityId)
    {
        foreach (var attacker in State.Attackers)
            if (attacker is CombatCharacter character && character.Rules.AbilityIds.Contains(abilityId)) return attacker;
        return null;
    }

    public static CombatType GetCombatType() => CombatMetadataComponent.Instance switch
    {
        { IsReplay: true } => CombatType.Replay,
        { IsDefenseMode: true, IsCampaign: true } => CombatType.DefenseCampaign,
        { IsDefenseMode: true } => CombatType.Challenge,
        _ => CombatType.Attack,
    };

    public static bool FullRaidParty(RaidParty party)
    {
        return party.Cards.Count(card => card?.CardType is CardType.Hero or CardType.Spell)
            == Tuning.Game.HeroesPerParty + Tuning.Game.SpellsPerParty;
    }

    /// <summary>Heroes in the order in which they enter: by range, shortest first, then by health.</summary>
    public static List<Card> HeroesByRange(RaidParty party)
    {
        var heroes = party.Cards.OfType<Card>().Where(card => card.CardType == CardType.Hero).ToList();
        heroes.Sort((a, b) => BasicRange(a.TargetId) != BasicRange(b.TargetId)
            ? BasicRange(a.TargetId).CompareTo(BasicRange(b.TargetId))
            : MaxHealth(b).CompareTo(MaxHealth(a)));
        return heroes;

        static int MaxHealth(Card hero) => Tables.Characters[hero.TargetId].MaxHealth(hero.Level);
    }

    /// <summary>The same, with the position of each hero during the intro.</summary>
    public static void SortedHeroesByRange(RaidParty party, List<Card> heroes, List<Int3> offsets)
    {
        heroes.AddRange(HeroesByRange(party));
        foreach (var hero in heroes)
        {
            var x = (BasicRange(heroes[0].TargetId) - BasicRange(hero.TargetId)) * AStarInterface.NodeDistance + IntroDistance;
            var z = offsets is [.., var previous] && previous.x == x ? previous.z + AStarInterface.NodeDistance : 0;
            offsets.Add(new(x, 0, z));
        }
    }

    public static int BasicRange(int characterId) => Tables.Abilities[Tables.Characters[characterId].PrimaryAbilityId].Range;
}
