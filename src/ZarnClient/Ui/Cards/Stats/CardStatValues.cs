/*
 * Turns a line of a card's rules into two texts, the value and the gain of the next level.
 * GetDisplayValue picks the table row by the card's type and passes it to the method for that
 * type. Heroes, spells and rooms answer some values themselves and hand the rest to OfCombatant,
 * which ends in OfAbility. Growing and Stepping compare a level with the next one. Nothing is
 * cached, so a call after an upgrade sees the card's new level.
 */
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using static ZarnClient.UI.StatFormats;
using static ZarnCore.CardDisplayStatType;
using static ZarnCore.CardStatDisplayOptions;

namespace ZarnClient.UI;

/// <summary>
/// Calculates the lines of a card's details: the value at its level, and what the next level would add. The rules define which lines a card
/// has.
/// </summary>
public static partial class CardStatValues
{
    /// <summary>
    /// In whole percent, as Percent expects. It doesn't depend on the level, so its line has no
    /// gain.
    /// </summary>
    const int SeatShield = 70;

    /// <summary>The value that a line shows, and the options that tell where to find it.</summary>
    readonly record struct Line(CardDisplayStatType Value, CardStatDisplayOptions Options)
    {
        /// <summary>
        /// One common flag is enough; a combined argument doesn't require all of its flags.
        /// </summary>
        public bool Has(CardStatDisplayOptions any) => (Options & any) != 0;
    }

    public static bool IsNested(StatDescription line) => (line.Options & Nested) != 0;

    public static StatItemDescription Describe(Card card, int lineIndex)
    {
        var line = card.Look.Stats[lineIndex];
        var value = GetDisplayValue(card, line, out var gain);
        // The index is kept so that StatList can describe the same line again after an upgrade. An
        // empty icon name gives no sprite.
        return new(lineIndex, line.Title, value, gain, line.Icon.Length > 0 ? Sprites.Find("icons/" + line.Icon) : null);
    }

    public static string GetDisplayValue(Card card, StatDescription item, out string upgradeDelta)
    {
        upgradeDelta = "";
        var line = new Line(item.Value, item.Options);
        if (line.Value == CardDisplayStatType.None) return "";
        // A card at level 0 is shown with the values of level 1, and its gain is that of level 2.
        var level = Math.Max(1, card.Level);
        // The arm for a spell's CardPlay must come before the general one, which would derive the
        // aim from the spell's ability.
        return card.CardType switch
        {
            CardType.Hero => OfCharacter(line, Tables.Characters[card.TargetId], level, out upgradeDelta),
            CardType.Spell when line.Value == CardDisplayStatType.CardPlay => StatFormats.CardPlay((int)CardPlayType.Spell),
            CardType.Spell => OfCombatant(line, Tables.Spells[card.TargetId], level, out upgradeDelta),
            CardType.Ability => OfAbility(line, Tables.Abilities[card.TargetId], level, out upgradeDelta),
            CardType.Room => OfRoom(line, Tables.Rooms[card.TargetId], level, out upgradeDelta),
            CardType.Kingdom => OfBuilding(line, Tables.MapBuildings[card.TargetId], level, out upgradeDelta),
            _ => "",
        };
    }

    static string OfCharacter(Line line, CharacterRow character, int level, out string gain)
    {
        // A character's own speed is the same at every level, so it has no gain. The speed of a
        // summoned one has to be found through the ability.
        if (line.Value != MovementSpeed || line.Has(LookAtSpawnedCombatant)) return OfCombatant(line, character, level, out gain);
        gain = "";
        return Speed((int)character.Speed);
    }

    static string OfCombatant(Line line, ICombatantRow combatant, int level, out string gain)
    {
        if (line.Value == Health && !line.Has(LookAtSpawnedCombatant)) return Growing(combatant.MaxHealth, level, RawValue, out gain);
        // With LookAtSpawnedCombatant, LookAtSecondaryBasic is left for Follow, which applies it
        // to the summoned one. The summoner's own ability is then chosen by
        // UseSecondaryBasicForSpawn. Both flags together mean the secondary ability of each.
        var ability = line.Has(line.Has(LookAtSpawnedCombatant) ? UseSecondaryBasicForSpawn : LookAtSecondaryBasic)
            ? combatant.SecondaryAbilityId
            : combatant.PrimaryAbilityId;
        return OfAbility(line, Tables.Abilities[ability], level, out gain);
    }

    static string OfRoom(Line line, RoomRow room, int level, out string gain)
    {
        gain = "";
        switch (line.Value)
        {
            case GuardCount: return RawValue(room.GuardIds.Length);
            case GoldStorage: return Stored(room.Id, CurrencyType.Gold, level, out gain);
            case CrystalStorage: return Stored(room.Id, CurrencyType.Crystals, level, out gain);
            case StoneStorage: return Stored(room.Id, CurrencyType.Stone, level, out gain);
            case PEPStorage: return Stored(room.Id, CurrencyType.PEP, level, out gain);
            case ThroneShield: return Percent(SeatShield);
            // The rate is per second: 0.5 becomes 1,800 an hour. A missing row stays null through
            // the cast, so Stepping can handle it.
            case HarvestRate: return Stepping(at => (int?)(Tables.Harvesters.Find(room.Id, at)?.Rate * 3600), level, PerHour, out gain);
            case HarvestCapacity: return Stepping(at => Tables.Harvesters.Find(room.Id, at)?.Capacity, level, RawValue, out gain);
        }
        // Guards have a level of their own: a room at level 3 with GuardLevels 2 shows guards of
        // level 5.
        if (line.Has(LookAtGuards)) return OfGuards(line, room, level + room.GuardLevels, out gain);

        var defence = Tables.Objects[room.ObjectIds[line.Has(LookAtSecondObject) ? 1 : 0]];
        if (room.Has(RoomOptions.Hidden))
        {
            // such a defence may be hidden until it springs up; then its values are those of the object that it spawns
            var springing = line.Has(LookAtSecondaryBasic) ? defence.SecondaryAbilityId : defence.PrimaryAbilityId;
            // If the ability spawns no known object, the values stay those of the first object.
            defence = Tables.Objects.Find(Tables.Abilities[springing].SpawnId) ?? defence;
        }
        // LookAtSecondaryBasic counts again here, now for the abilities of the object that was
        // found.
        return OfCombatant(line, defence, level, out gain);
    }

    static string OfGuards(Line line, RoomRow room, int level, out string gain)
    {
        // Only the first guard is described, so a room with such a line needs at least one.
        if (line.Value != SpawnLevel) return OfCharacter(line, Tables.Characters[room.GuardIds[0]], level, out gain);
        gain = RawValue(level + 1);
        return RawValue(level);
    }

    static string Stored(int id, CurrencyType currency, int level, out string gain) =>
        Stepping(at => Tables.Storages.Find(id, at, currency)?.Capacity, level, RawValue, out gain);

    static string OfBuilding(Line line, MapBuildingRow building, int level, out string gain)
    {
        var growth = building.PercentPerLevel;
        gain = "";
        switch (line.Value)
        {
            case StoneStorage: return Stored(building.Id, CurrencyType.Stone, level, out gain);
            case HarvestCapacity:
                return Growing(at => CombatUtilities.GetPercentageGrowth(building.HarvestCapacity, growth, at), level, RawValue, out gain);
            // A building without turret damage fails this condition and falls to the default, an
            // empty text.
            case DPSEnemyCharacter when building.TurretDamage is not 0 and var damage:
                return Growing(at => CombatUtilities.GetPercentageGrowth(damage, growth, at), level, RawValue, out gain);
            case HarvestRate:
                var (now, next) = (Brought(level), Brought(level + 1));
                gain = PerHour((int)MathF.Ceiling(next - now));
                return PerHour((int)MathF.Ceiling(now));
            // For a building this line tells the healing it gives in percent, not its hit points.
            case Health:
                var healed = Healed(level);
                gain = Regeneration(Healed(level + 1) - healed);
                return Regeneration(healed);
            default: return "";
        }

        // The float literal matters: at 5,400 seconds for a harvest it gives 0.67 harvests an
        // hour, where a division of integers would give 0.
        float Brought(int at) =>
            3600f / building.HarvestSeconds * CombatUtilities.GetPercentageGrowth((float)building.HarvestAmount, growth, at);
        float Healed(int at) => CombatUtilities.GetPercentageGrowth((float)building.HealingPercent, growth, at);
        // The percent sign is appended outside the format, since inside it would multiply the
        // value by 100.
        static string Regeneration(float percent) => "+" + percent.ToString("##.00", StringTableComponent.CultureInfo) + "%";
    }

    /// <summary>For a value that exists at every level.</summary>
    static string Growing(Func<int, int> value, int level, Func<int, string> format, out string gain)
    {
        var now = value(level);
        gain = UpgradeValue(value(level + 1) - now, format);
        return format(now);
    }

    /// <summary>For a value from a table that has a row for each level and ends at some level.</summary>
    static string Stepping(Func<int, int?> value, int level, Func<int, string> format, out string gain)
    {
        // The difference is null if either row is missing. In a table that ends at level 10, a
        // card of level 10 therefore shows its value without a gain.
        gain = value(level + 1) - value(level) is { } more ? UpgradeValue(more, format) : "";
        // Without a row for the level itself, a plain 0 without a unit is shown.
        return value(level) is { } now ? format(now) : RawValue(0);
    }
}
