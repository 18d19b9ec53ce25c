using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>Makes a card for every hero, ability, spell and room that players use.</summary>
sealed class CardRows(CardIds ids)
{
    /// <summary>
    /// Keeps cards apart from the things they stand for: hero 12 gets card 70012 unless the entry
    /// sets "card".
    /// </summary>
    const int Offset = 70000;

    public List<CardRow> Sim { get; } = [];
    public List<CardLookRow> Rendering { get; } = [];

    /// <summary>
    /// Adds the hero's own card and one for each "card" child.
    /// </summary>
    public void AddHero(Entry hero, AbilityRows abilities)
    {
        // The hero's ability cards take over its rarity and league and don't have their own read.
        var (rarity, league) = (hero.Needed<CardRarity>(), LeagueOf(hero));
        Add(hero, CardType.Hero, rarity, league, "hero-" + hero.Slug, CardStats.OfHero);
        foreach (var card in hero.Children.Where(child => child.Kind == "card"))
        {
            // The ability must be in Sim under the id of the card entry; the code below relies on
            // finding it.
            var ability = abilities.Sim.Find(row => row.Id == card.Id)!;
            // Category and range follow from the numbers here, not from words in the entry: any
            // enemy power means Damage, and a range up to 3 is Melee, 4 to 9 Mid, and 10 or more
            // Ranged.
            Add(card, CardType.Ability, rarity, league, card.Slug, CardStats.OfAbility(ability),
                ability.EnemyPower != 0 ? CardCategoryType.Damage : CardCategoryType.Support,
                card.Number("range") switch { <= 3 => CardRangeType.Melee, < 10 => CardRangeType.Mid, _ => CardRangeType.Ranged });
        }
    }

    public void AddSpell(Entry spell, AbilityRows abilities)
    {
        // A spell's first child has to be its ability, with a row already in Sim.
        var ability = abilities.Sim.Find(row => row.Id == spell.Children[0].Id)!;
        Add(spell, CardType.Spell, spell.Needed<CardRarity>(), LeagueOf(spell), spell.Slug, CardStats.OfAbility(ability));
    }

    public void AddRoom(Entry room, RoomRow row)
    {
        // Stairs get no card, so no reward can name them.
        if (room.Kind == "stairs") return;
        Add(
            room, CardType.Room, room.Needed<CardRarity>(), LeagueOf(room), "room-" + room.Slug,
            CardStats.OfRoom(room, row.GuardIds.Length > 0),
            status: room.Kind == "hall" ? CardStatus.NoDistribute : CardStatus.Normal);
    }

    /// <summary>
    /// The card has the building's own id, without Offset, as long as the entry sets no other.
    /// </summary>
    public void AddBuilding(Entry building) => Add(
        building, CardType.Kingdom, building.Needed<CardRarity>(), LeagueOf(building), "map-" + building.Slug,
        CardStats.OfBuilding(building));

    /// <summary>A card without a function that is only shown.</summary>
    public void AddFace(Entry face) => Add(face, CardType.Room, CardRarity.Common, 0, face.Slug, [], status: CardStatus.NoDistribute);

    /// <summary>
    /// Category and range come from the caller if given, then from a word in the entry, and else
    /// are Support and Ranged.
    /// </summary>
    void Add(Entry entry, CardType type, CardRarity rarity, int league, string image, StatDescription[] stats,
        CardCategoryType? category = null, CardRangeType? range = null, CardStatus status = CardStatus.Normal)
    {
        var id = IdOf(entry);
        // Slugs are the keys for rewards, so a second card with the same slug is refused before
        // any row is written.
        if (!ids.TryAdd(entry.Slug, id)) throw entry.Mistake($"there are two cards called {entry.Name}");
        // Id is the card itself, TargetId the hero, ability, room or other thing behind it.
        Sim.Add(new()
        {
            Id = id,
            TargetId = entry.NeededId,
            Type = type,
            Status = status,
            Rarity = rarity,
            League = league,
        });
        Rendering.Add(new()
        {
            CardId = id,
            Name = TextKeys.Name(entry),
            Description = TextKeys.Description(entry),
            Image = image,
            Category = category ?? entry.OneOf<CardCategoryType>()?.member ?? CardCategoryType.Support,
            Range = range ?? entry.OneOf<CardRangeType>()?.member ?? CardRangeType.Ranged,
            Stats = stats,
        });
    }

    /// <summary>Buildings on the map are found by the id of the card or of the building, so both are the same.</summary>
    public static int IdOf(Entry entry) => entry.Number("card", entry.NeededId + (entry.Kind == "building" ? 0 : Offset));

    /// <summary>New players own the cards of league 0.</summary>
    static int LeagueOf(Entry entry) => entry.Has("starter") ? 0 : entry.Number("league");
}
