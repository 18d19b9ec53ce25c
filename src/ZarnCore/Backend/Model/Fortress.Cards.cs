/*
 * Derives from the layout JSON the cards that the fortress contains, at the levels of the player's
 * own cards. The getters go through Sorted, which fills four lists together and hands them out
 * again until ForgetCards empties the main one, as setting RawData does. The player's cards matter
 * only on the filling call; another list passed while the cache is filled has no effect.
 */
using System.Text.Json;
using ZarnCore.FortressMap;

namespace ZarnCore.Backend.Model;

public sealed partial class Fortress
{
    /// <summary>
    /// ForgetCards replaces only this list; the other three stay stale until Sorted replaces them
    /// all. Nothing is cleared in place, so a list handed out earlier keeps its content.
    /// </summary>
    List<Card> cards = [];
    List<Card> rooms = [];
    List<Card> hatches = [];
    List<Card> spells = [];

    /// <summary>
    /// Empty doubles as the mark for not sorted yet, so a layout that yields no cards is parsed
    /// again on each call.
    /// </summary>
    public bool NeedsInitializing => cards.Count == 0;

    /// <summary>Must be called after the player's cards have changed.</summary>
    public void ForgetCards() => cards = [];

    public List<Card> GetRooms(List<Card> playerCards) => Sorted(playerCards).rooms;
    public List<Card> GetHatches(List<Card> playerCards) => Sorted(playerCards).hatches;
    public List<Card> GetSpells(List<Card> playerCards) => Sorted(playerCards).spells;

    /// <summary>A card for each thing in the fortress, at the player's level.</summary>
    public List<Card> FortressCards(List<Card> playerCards) => Sorted(playerCards).cards;

    Fortress Sorted(List<Card> playerCards)
    {
        if (!NeedsInitializing) return this;
        (cards, rooms, hatches, spells) = ([], [], [], []);
        if (string.IsNullOrEmpty(RawData)) return this;

        using var layout = JsonDocument.Parse(RawData);
        int[] stairs =
        [
            Tables.Rooms.GetId(RoomRulesDataFacade.RoomTypeStairsKeyName),
            Tables.Rooms.GetId(RoomRulesDataFacade.RoomTypeStairCapKeyName),
        ];
        foreach (var room in Elements(layout, "Rooms"))
            if (!stairs.Contains(TypeOf(room))) Add(TypeOf(room), CardType.Room, rooms);
        foreach (var item in Elements(layout, "Items"))
        {
            var kind = (BuildItemType)item.GetProperty("buildItemType").GetInt32();
            Add(TypeOf(item), CoreUtilities.GetCardType(kind), kind switch
            {
                BuildItemType.Hatch => hatches,
                BuildItemType.Spell => spells,
                _ => null,
            });
        }
        return this;

        void Add(int typeHashId, CardType cardType, List<Card>? kind)
        {
            // Things without a card row, or whose card the player doesn't own, are skipped. Two
            // equal rooms give two cards with a Count of 1 each, not one with 2.
            if (Tables.Cards.Find(typeHashId, cardType) is not { } row) return;
            if (playerCards.Find(card => card.CardId == row.Id) is not { } owned) return;
            var card = new Card { CardId = owned.CardId, Count = 1, Level = owned.Level };
            cards.Add(card);
            kind?.Add(card);
        }
    }

    /// <summary>
    /// A missing member gives a default enumerator, over which the loop makes no turns.
    /// </summary>
    static JsonElement.ArrayEnumerator Elements(JsonDocument layout, string name) =>
        layout.RootElement.TryGetProperty(name, out var list) ? list.EnumerateArray() : default;

    static int TypeOf(JsonElement item) => item.GetProperty("typeHashId").GetInt32();
}
