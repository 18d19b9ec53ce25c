using ZarnCore.Backend.Model;

namespace ZarnCore.FortressMap;

/// <summary>
/// The points that the player has used for his fortress and around it, and those that his level allows: fortress points for rooms and
/// hatches, might points for spells and traps, kingdom points for buildings on the kingdom map.
/// </summary>
public static class PlayerGamePointsCounter
{
    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    public static int FortressPoints
    {
        get
        {
            var (rooms, hatches) = (RoomPlacementRegister.Instance, HatchPlacementRegister.Instance);
            if (rooms is not null && hatches is not null && rooms.Count + hatches.Count > 0) return Sum(rooms.Concat<IBuildItem>(hatches));
            return Sum([.. Stored(fortress => fortress.GetRooms), .. Stored(fortress => fortress.GetHatches)]);
        }
    }

    public static int MightPoints => SpellPlacementRegister.Instance is { } spells && !KingdomsStateContainer.IsInKingdoms
        ? MightPointsFromRegisters(spells)
        : Sum(Stored(fortress => fortress.GetSpells));

    public static int KingdomPoints => Sum(
        from placed in Profile.KingdomMap?.FortressInfo?.KingdomCardsPlaced ?? []
        select Profile.GetPlayerCard(placed.CardId) ?? new() { CardId = placed.CardId });

    public static int MightPointsFromRegisters(SpellPlacementRegister spells) => Sum(spells);

    public static int PointsLeft(CardType cardType)
    {
        if (Tables.PlayerLevels.Find(Profile.Level) is not { } level) return 0;
        return cardType switch
        {
            CardType.Room => level.MaxFortressPoints - FortressPoints,
            CardType.Spell => level.MaxMightPoints - MightPoints,
            CardType.Kingdom => level.MaxKingdomCardPoints - KingdomPoints,
            _ => 0,
        };
    }

    /// <summary>Whether there are enough points for one more copy of the card.</summary>
    public static bool CanAfford(Card card) => PointsLeft(card.CardType) >= CardUtilities.GetDynamicBuildModeCost(card);

    static List<Card> Stored(Func<Fortress, Func<List<Card>, List<Card>>> kind) =>
        Profile.Fortress is { } fortress ? kind(fortress)(Profile.PlayerCards) : [];

    static int Sum(IEnumerable<IBuildItem> items) => Sum(items, item => item.TypeId, CardUtilities.GetDynamicBuildModeCost);
    static int Sum(IEnumerable<Card> cards) => Sum(cards, card => card.TargetId, CardUtilities.GetDynamicBuildModeCost);

    static int Sum<T>(IEnumerable<T> items, Func<T, int> typeOf, Func<T, int, int> costOf)
    {
        var copies = new Dictionary<int, int>();
        var sum = 0;
        foreach (var item in items)
        {
            var earlier = copies.GetValueOrDefault(typeOf(item));
            copies[typeOf(item)] = earlier + 1;
            sum += costOf(item, earlier);
        }
        return sum;
    }
}
