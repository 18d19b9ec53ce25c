using System.Text.Json;
using TolmCommon.Client.RulesDataSets;
using TolmCommon.Core;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

/// <summary>Fetches the fighters: holds and parties by name, at equal strength.</summary>
static class Arena
{
    const int LevelOfOtherHolds = 10;

    public static IEnumerable<string> Holds => StoredHolds.Owners.Keys;
    public static readonly string[] Parties = ["starter"];

    /// <summary>Binds the design tables from the packed content.</summary>
    public static void LoadRules()
    {
        if (!EventManager.Instance.IsActive) EventManager.Instance.Init();
        var registry = ZarnRulesDataKeysRegistry.Instance;
        registry.RegisterKeys();
        foreach (var key in registry.KeysRegistry)
        {
            if (Packed(key.Id + "_binary") is { } binary) Loader.MapToFacade(key, File.ReadAllBytes(binary));
            else if (Packed(key.Id) is { } text) Loader.MapToFacade(key, File.ReadAllText(text));
        }
        LoadFortressGrid.AddListener(grid => FortressGridManager.Instance.AddFortressGrid(grid, File.ReadAllBytes(PackedContent.FileOf(grid))));
    }

    public static string Hold(string nameOrFile) => File.ReadAllText(File.Exists(nameOrFile) ? nameOrFile : PackedContent.FileOf(nameOrFile));

    public static int LevelOf(string hold) => StoredHolds.Owners.TryGetValue(hold, out var owner) ? owner.Level : LevelOfOtherHolds;

    public static Fighter Defender(int level, string layout) =>
        new(level, [.. CardsOf(CardType.Room, CardType.Spell).Select(card => AtLevel(card, level))], [], layout);

    public static Fighter Attacker(int level, string party)
    {
        using var stored = JsonDocument.Parse(File.ReadAllText(PackedContent.FileOf(party)));
        int[] deck = [.. stored.RootElement.GetProperty("deck").EnumerateArray().Select(card => card.GetInt32())];
        return new(level, [.. deck.Concat(CardsOf(CardType.Ability)).Select(card => AtLevel(card, level))], deck, null);
    }

    static FighterCard AtLevel(int cardId, int playerLevel)
    {
        var cards = CardSimDataFacade.Instance;
        var common = CombatUtilities.ConvertPlayerToCommonCardLevel(playerLevel);
        return new(cardId, CombatUtilities.LevelConversion(common, CardRarity.Common, cards.GetRarity(cards.GetIndex(cardId))));
    }

    static IEnumerable<int> CardsOf(params CardType[] types)
    {
        var cards = CardSimDataFacade.Instance;
        return from row in Enumerable.Range(0, cards.Count) where types.Contains(cards.GetCardType(row)) select cards.GetCardID(row);
    }

    static string? Packed(string asset)
    {
        var files = Directory.GetFiles(PackedContent.Folder, asset + ".*", SearchOption.AllDirectories);
        return files.Length == 0 ? null : files[0];
    }
}

sealed record FighterCard(int CardId, int Level);

/// <summary>A side of a battle, with what a battle reads of its profile.</summary>
sealed record Fighter(int Level, FighterCard[] Cards, int[] Deck, string? Layout)
{
    public PlayerProfile Profile()
    {
        var profile = new PlayerProfile
        {
            Level = Level,
            PlayerCards = [.. Cards.Select(card => new Card { CardId = card.CardId, Level = card.Level, Count = 1 })],
            Fortress = Layout is null ? null : new() { RawData = Layout },
        };
        profile.RaidParties = [new() { Cards = [.. Deck.Select(profile.GetPlayerCard)] }];
        return profile;
    }
}
