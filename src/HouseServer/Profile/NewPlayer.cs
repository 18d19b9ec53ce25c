/*
 * Builds the first profile of a player and gives him his starting money. Make combines the packed
 * starter deck with a stored hold: the hold sets his level, medals, rooms and harvesters, and the
 * cards of both go into his collection. It only returns the new PlayerFile and puts no currency
 * into it. Welcome does that later, because earning needs a visit.
 */
using System.Text.Json;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace HouseServer;

/// <summary>Makes the profile of a new player.</summary>
static class NewPlayer
{
    public const string FirstHold = "level1";

    const string FirstParty = "starter";
    const int Decks = 3, MedalsALevel = 12;

    /// <summary>
    /// Both arrays hold card ids. The deck also fills the raid parties, while the rooms just join
    /// the collection.
    /// </summary>
    sealed record Starter(int[] Deck, int[] Rooms);

    /// <param name="hold">The name of his first fortress. He starts at the level of its owner, with the cards that it consists of.</param>
    /// <param name="language">He is called a stranger in it until he says his name.</param>
    public static PlayerFile Make(long id, long now, int utcOffset, string hold, string language)
    {
        // The same name goes into the profile and the title of his hold, so both use the language
        // that he arrived with.
        var name = TalkBook.In(language).Topics["stranger"][0].Line;
        var starter = JsonSerializer.Deserialize<Starter>(PackedContent.ReadText(FirstParty), JsonSerializerOptions.Web)!;
        // The layout is a changed copy of the packed one. Its rooms decide below which harvesters
        // he has, and its text is stored as RawData.
        var layout = FortressLayout.Parse(PackedContent.Read(hold)) with { Title = name, FortressName = "" };
        var (key, level) = ($"p-{id}", StoredHolds.LevelOf(hold));
        // at a higher level he also has more copies and some won raids
        var copies = 2 * level - 1;
        // A hold of level 1 gives one copy of each card and no medals; one of level 3 gives 5
        // copies and 24 medals. The cards themselves start at level 1 in either case.
        var medals = (level - 1) * MedalsALevel;
        var profile = new PlayerProfile
        {
            Id = key,
            PlayerId = key,
            PlayerName = name,
            Tag = "",
            Avatar = FirstAvatar.Texture,
            Online = true,
            CreatedTs = now,
            ServerTime = now,
            UtcOffset = utcOffset,
            Level = level,
            Medals = medals,
            RaidVaultSequence = new() { Selected = Tables.RaidVaults[0].Index },
            PlayBoostInfo = new()
            {
                Slots = [.. Tuning.Game.PlayBoostUnlockLevels.Select(_ => (PlayBoostSlot?)null)],
            },
            ActiveLayout = FortressJSONSerialization.DefaultFortKey,
            OwnedLayouts = [FortressJSONSerialization.DefaultFortKey],
            Fortress = new() { LayoutKey = layout.LayoutKey, FortressName = "", Description = "", RawData = layout.ToString() },
            PlayerCards = [.. starter.Deck.Concat(AbilitiesOf(starter.Deck))
                .Concat(starter.Rooms)
                .Concat(CardsOf(layout)).Distinct()
                .Select(card => new Card { CardId = card, Count = copies, Level = 1 })],
            RaidParties = [.. Enumerable.Range(0, Decks)
                .Select(_ => new RaidParty { Cards = [.. starter.Deck.Select(card => new Card { CardId = card })] })],
            Harvesters =
            [
                .. layout.Rooms.Select(room => room.TypeHashId)
                    .Where(Tables.Harvesters.IsHarvesterRoom).Distinct()
                    .Select(room => new Harvester { RoomId = room, StartTime = now }),
            ],
            BonusVault = new() { Mission = new(), GoddessChallenge = new() },
            // the first day has rewards of its own
            LoginBonus = new() { LastCollection = now },
            Stats = new() { RaidsWon = 0, DefenseWon = 0, HighestLeagueLevel = 0, HighestMedals = medals, HeroesKilled = 0 },
            KingdomMap = new() { KingdomGames = new(), RaidParties = [], CardHealth = [] },
            GuildInvites = [],
            Features = [new() { Name = "seasons" }],
        };
        // The parties were filled with bare card ids, so this has to wait until both they and
        // PlayerCards are in place.
        profile.FixupRaidPartyCards();
        return new(id, profile, new());
    }

    /// <summary>
    /// It has no check of its own against being called twice; a second call would pay the crowns
    /// and gold again.
    /// </summary>
    public static void Welcome(this Visit visit)
    {
        visit.Earn(CurrencyType.Crowns, 50, "welcome");
        visit.Earn(CurrencyType.Gold, 500, "welcome");
        visit.StockFreeVaults();
    }

    /// <summary>
    /// Rooms and items carry a type hash, and the table finds a card by that hash together with the
    /// card type. Things without a card are left out. A room that stands twice in the hold yields
    /// its card twice, which is why Make applies Distinct.
    /// </summary>
    static IEnumerable<int> CardsOf(FortressLayout layout) =>
        from thing in layout.Rooms.Select(room => (room.TypeHashId, CardType.Room))
            .Concat(layout.Items.Select(item => (item.TypeHashId, CoreUtilities.GetCardType(item.BuildItemType))))
        let card = Tables.Cards.Find(thing.Item1, thing.Item2)
        where card is not null
        select card.Id;

    /// <summary>The face that new players have, by its row.</summary>
    public static AvatarRow FirstAvatar => Tables.Avatars.Rows.First(avatar => avatar.IsGlobal);

    /// <summary>The cards of both abilities of each hero.</summary>
    public static IEnumerable<int> AbilitiesOf(int[] deck) =>
        from card in deck
        let hero = Tables.Cards[card]
        where hero.Type == CardType.Hero
        from ability in Tables.Characters[hero.TargetId].AbilityIds
        select Tables.Cards[ability, CardType.Ability].Id;
}
