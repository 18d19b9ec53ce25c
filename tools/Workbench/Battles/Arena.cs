/*
 * Turns names from the command line into the fighters of a test battle. LoadRules has to run
 * first, because building a fighter looks up its cards in the rules tables. Attacker and Defender
 * then collect card ids and bring each to a level that matches the player's, and the resulting
 * Fighter makes the profile that a battle reads.
 */
using System.Text.Json;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

/// <summary>Makes the two sides of a test battle: fortresses and raid parties by name, at the same level.</summary>
static class Arena
{
    public const int MarauderCaptain = 1030;

    public static IEnumerable<string> Holds => StoredHolds.Owners.Keys;
    /// <summary>
    /// Read anew at each access; the names are also the paths of the party files in the packed
    /// content.
    /// </summary>
    public static string[] Parties => JsonSerializer.Deserialize<string[]>(PackedContent.ReadText("holds/parties.json"))!;

    /// <summary>What is attacked where an outpost of the kingdom map is drawn; null for a hold.</summary>
    public static KingdomBattleInfo? OutpostOf(string hold, int level) =>
        hold.StartsWith("outpost-", StringComparison.Ordinal)
            ? new()
            {
                AttackType = Enum.Parse<KingdomBattleInfo.KingdomAttackType>(hold.Split('-')[1], ignoreCase: true),
                OutpostLevel = level,
                OutpostLeaderId = MarauderCaptain,
                RaidPartyId = "workbench",
            }
            : null;

    /// <summary>Loads the rules from the packed content.</summary>
    public static void LoadRules()
    {
        // Init is skipped if the events are already running, so a host that has started them can
        // call this too.
        if (!EventManager.Instance.IsActive) EventManager.Instance.Init();
        PackedAssets.Load();
    }

    /// <summary>
    /// A file on disk comes before a packed hold of the same name. If neither exists, the error
    /// lists the packed names in order.
    /// </summary>
    public static string Hold(string nameOrFile) =>
        File.Exists(nameOrFile) ? File.ReadAllText(nameOrFile)
        : PackedContent.Find($"holds/{nameOrFile}.json") is { } packed ? packed.Text
        : throw new UsageException(
            $"there is no hold {nameOrFile}, but: "
            + string.Join(", ", PackedContent.In("holds").Select(file => Path.GetFileNameWithoutExtension(file.Name)).Order()));

    public static string Party(string name) =>
        Parties.Contains(name) ? name : throw new UsageException($"there is no party {name}, but: {string.Join(", ", Parties)}");

    /// <summary>
    /// Owns all room and spell cards, whatever the layout uses, and has an empty deck.
    /// </summary>
    public static Fighter Defender(int level, string layout) =>
        new(level, [.. CardsOf(CardType.Room, CardType.Spell).Select(card => AtLevel(card, level))], [], layout);

    public static Fighter Attacker(int level, string party)
    {
        // The party file gives the deck. Ability cards are added to those owned, but not to the
        // deck. The ids are copied into an array before the document is disposed.
        using var stored = JsonDocument.Parse(PackedContent.ReadText(Party(party)));
        int[] deck = [.. stored.RootElement.GetProperty("deck").EnumerateArray().Select(card => card.GetInt32())];
        return new(level, [.. deck.Concat(CardsOf(CardType.Ability)).Select(card => AtLevel(card, level))], deck, null);
    }

    /// <summary>
    /// The player's level is first turned into that of a common card and then converted to the
    /// card's own rarity, so cards of different rarity match in strength rather than in number.
    /// </summary>
    static FighterCard AtLevel(int cardId, int playerLevel)
    {
        var common = CombatUtilities.ConvertPlayerToCommonCardLevel(playerLevel);
        return new(cardId, CombatUtilities.LevelConversion(common, CardRarity.Common, Tables.Cards[cardId].Rarity));
    }

    static IEnumerable<int> CardsOf(params CardType[] types) => from row in Tables.Cards.Rows where types.Contains(row.Type) select row.Id;
}

/// <summary>
/// The level is on the scale of the card's own rarity.
/// </summary>
sealed record FighterCard(int CardId, int Level);

/// <summary>One side of a battle, with the parts of its profile that a battle reads.</summary>
sealed record Fighter(int Level, FighterCard[] Cards, int[] Deck, string? Layout)
{
    public PlayerProfile Profile()
    {
        var profile = new PlayerProfile
        {
            Level = Level,
            DailyAccumulators = new(),
            PlayerCards = [.. Cards.Select(card => new Card { CardId = card.CardId, Level = card.Level, Count = 1 })],
            Fortress = Layout is null ? null : new() { RawData = Layout },
        };
        // Follows the initializer because GetPlayerCard looks in the PlayerCards set there. Both
        // kinds of raid party get the same cards.
        profile.RaidParties = profile.KingdomRaidParty = [new() { Cards = [.. Deck.Select(profile.GetPlayerCard)] }];
        return profile;
    }
}
