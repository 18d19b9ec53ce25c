using System.Text.Json;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace HouseServer;

/// <summary>The basic values of a computed player.</summary>
readonly record struct Rival(int Number, int Generation, int Level, int Medals, int LeagueLevel)
{
    public string Id => $"n-{Number}";
}

/// <summary>
/// Computes the other players of the world. They aren't stored: their names, levels and cards follow from their number and the time.
/// </summary>
sealed class Rivals(Chance chance)
{
    public const int Population = 20_000;
    const int DaysOfPlay = 400;

    /// <summary>Up to this level all have about equally many medals. Later the best go on to the highest league.</summary>
    const int Beginnings = 10;

    const long Hour = 3_600_000;
    const long Epoch = 1_735_689_600_000;

    static readonly Lazy<string[]> Outposts = new(() => JsonSerializer.Deserialize<string[]>(PackedContent.ReadText("outposts"))!);

    static readonly string[] Starts =
    [
        "Od", "Bram", "Nett", "Pell", "Hask", "Mur", "Tib", "Wren", "Cob", "Fen", "Gar", "Ives", "Jory", "Kell", "Lod", "Marr", "Ossi",
        "Quin", "Rudd", "Sorr", "Thim", "Ulf", "Vess", "Yar",
    ];
    static readonly string[] Ends = ["o", "le", "win", "a", "ock", "by", "kin", "ett", "ley", "an", "us", "ith"];
    static readonly string[] Families =
    [
        "Fennick", "Gantry", "Bramble", "Oxgate", "Slate", "Tallow", "Pemberwick", "Quarry", "Lampwright", "Millstair", "Hatch",
        "Ropewalk", "Cinder", "Thistle", "Undertow", "Marrow", "Larder", "Kettle", "Bellows", "Dray",
    ];

    /// <summary>A rival lives in one of the holds of his level, or in one of so many that are nearest to it from below.</summary>
    const int HoldsToChooseFrom = 6;

    /// <summary>How many players are looked at before one may be a little stronger or weaker. One in three hundred is a beginner.</summary>
    const int TriesToMatch = 20_000;

    /// <summary>Hardly anybody has more. Who has collected them for years would look for his like in vain, and for long.</summary>
    const int MostMedals = 2300;

    static readonly Lazy<(int Level, string Name)[]> Holds = new(() =>
    [
        .. from owner in JsonSerializer.Deserialize<Dictionary<string, Owner>>(
               PackedContent.ReadText("owners"), JsonSerializerOptions.Web)!
           where !owner.Key.StartsWith("campaign-", StringComparison.Ordinal) && owner.Key != NewPlayer.FirstHold
           orderby owner.Value.Level, owner.Key
           select (owner.Value.Level, owner.Key),
    ]);

    List<Rival> byMedals = [];
    long sortedAt;

    public sealed record Owner(int Level, string Avatar);

    /// <summary>
    /// The player with this number at that time. His level rises fast at first, then more slowly up to a limit. After some time he leaves,
    /// and a new player takes his number.
    /// </summary>
    public Rival At(int number, long now)
    {
        var days = chance.For("arrival", number).Next(DaysOfPlay) + (now - Epoch) / 86_400_000.0;
        var generation = (int)(days / DaysOfPlay);
        var dice = chance.For("rival", number, generation);
        var ceiling = 2 + dice.Next(19);
        var level = (int)Math.Min(ceiling, 1 + Math.Sqrt(days % DaysOfPlay * (0.2 + dice.Share())));
        var skill = dice.Share();
        var climbed = 1 + Math.Max(0, level - Beginnings) / 12.0 * skill * skill;
        var medals = (int)((level - 1) * 90 * (0.6 + 0.8 * skill) * climbed);
        return new(number, generation, level, medals, LeagueOf(medals));
    }

    /// <summary>
    /// Finds a player near the given level and medals whom the player hasn't met recently, and who lives in another hold than those.
    /// </summary>
    public Rival Find(Dice dice, int level, int medals, long now, ICollection<int> met)
    {
        medals = Math.Min(medals, MostMedals);
        var seen = met.Select(number => HoldOf(At(number, now))).ToHashSet();
        for (var tried = 0; ; tried++)
        {
            var rival = At(Anybody(dice), now);
            var patience = tried / TriesToMatch;
            if (Math.Abs(rival.Level - level) <= patience
                && Math.Abs(rival.Medals - medals) <= 150 * (1 + patience)
                && !met.Contains(rival.Number)
                && (tried > TriesToMatch / 2 || !seen.Contains(HoldOf(rival))))
            {
                return rival;
            }
        }
    }

    public PlayerProfile Profile(Rival rival, long now)
    {
        var dice = chance.For("wealth", rival.Number, rival.Generation * 100 + rival.Level);
        var profile = WithHold(HoldOf(rival), rival.Level);
        var wealth = 1 + 0.5 * Math.Sin((now / 86_400_000.0 + dice.Share()) * 2 * Math.PI);
        profile.Id = profile.PlayerId = rival.Id;
        profile.PlayerName = NameOf(rival);
        profile.Tag = TagFrom(chance.For("tag", rival.Number, rival.Generation));
        profile.Avatar = AvatarOf(rival);
        profile.Stats = StatsOf(rival);
        profile.Medals = rival.Medals;
        profile.LeagueLevel = rival.LeagueLevel;
        profile.Gold = (int)(500 * rival.Level * wealth);
        profile.Crystals = rival.Level < 4 ? 0 : (int)(250 * rival.Level * wealth);
        profile.PEP = rival.Level < 5 ? 0 : (int)(60 * rival.Level * wealth);
        profile.RaidParties = [PartyOf(rival)];
        var party = profile.RaidParties[0].Cards.OfType<Card>().ToArray();
        var abilities = NewPlayer.AbilitiesOf([.. party.Select(card => card.CardId)])
            .Select(ability => CardOf(Tables.Cards[ability], rival.Level));
        profile.PlayerCards.AddRange(party.Concat(abilities).Where(card => profile.GetPlayerCard(card.CardId) is null).ToArray());
        return profile;
    }

    /// <summary>A short code that tells players of the same name apart.</summary>
    public static string TagFrom(Dice dice)
    {
        const string signs = "23456789CDFGHJKLMNPQRTVWXY";
        return string.Concat(Enumerable.Range(0, 5).Select(_ => signs[dice.Next(signs.Length)]));
    }

    /// <summary>Invents statistics that fit the player's medals.</summary>
    public PlayerStats StatsOf(Rival rival)
    {
        var dice = chance.For("deeds", rival.Number, rival.Generation);
        var (won, held) = (rival.Medals / dice.Between(8, 12) + rival.Level, rival.Level * dice.Between(1, 6));
        return new()
        {
            RaidsWon = won,
            DefenseWon = held,
            HeroesKilled = held * 2 + dice.Next(10),
            HighestMedals = rival.Medals + dice.Next(40),
            HighestLeagueLevel = rival.LeagueLevel,
        };
    }

    public RaidParty PartyOf(Rival rival)
    {
        var dice = chance.For("party", rival.Number, rival.Generation);
        return new() { Cards = [.. Three(CardType.Hero), .. Three(CardType.Spell)] };

        IEnumerable<Card> Three(CardType type)
        {
            var left = Tables.Cards.Rows
                .Where(card => card.Type == type && card.Status == CardStatus.Normal && card.League <= rival.LeagueLevel)
                .ToList();
            for (var i = 0; i < 3 && left.Count > 0; i++)
            {
                var card = dice.Pick(left);
                left.Remove(card);
                yield return CardOf(card, rival.Level);
            }
        }
    }

    /// <summary>The profile of the owner of a campaign's fortress. His name is the key of a text.</summary>
    public static PlayerProfile OwnerOf(string hold)
    {
        var owners = JsonSerializer.Deserialize<Dictionary<string, Owner>>(
            PackedContent.ReadText("owners"), JsonSerializerOptions.Web)!;
        var owner = owners[hold];
        var profile = WithHold(hold, owner.Level);
        profile.Id = profile.PlayerId = hold;
        profile.PlayerName = "$OWNER_" + hold.ToUpperInvariant().Replace('-', '_');
        profile.Avatar = owner.Avatar;
        profile.Gold = 300 * owner.Level;
        profile.PlayerType = PlayerType.NPC;
        return profile;
    }

    /// <summary>The defenders of an outpost on the kingdom map.</summary>
    /// <param name="hex">Where it stands.</param>
    /// <param name="rebuilt">When the last one there burned down. The next one is built in another way, if there are several.</param>
    public PlayerProfile OutpostProfile(OutpostEncounter type, int level, int hex, long rebuilt)
    {
        var looks = Array.FindAll(Outposts.Value, name => name.Split('-')[0] == $"{type}");
        var profile = WithHold($"outpost-{chance.For("outpost", hex, rebuilt).Pick(looks)}", level);
        profile.Id = profile.PlayerId = $"outpost-{type}";
        profile.PlayerName = "";
        profile.PlayerType = PlayerType.NPC;
        return profile;
    }

    /// <summary>Null if the id isn't that of a computed player.</summary>
    public Rival? Named(string id, long now) =>
        id.StartsWith("n-", StringComparison.Ordinal) && int.TryParse(id.AsSpan(2), out var number) && number is >= 0 and < Population
            ? At(number, now)
            : null;

    public string NameOf(Rival rival)
    {
        var dice = chance.For("name", rival.Number, rival.Generation);
        var given = (dice.Pick(Starts) + dice.Pick(Ends)).Replace("lll", "ll").Replace("ii", "i");
        return $"{given} {dice.Pick(Families)}";
    }

    /// <summary>Any face but that of new players, who should know themselves among others.</summary>
    public string AvatarOf(Rival rival)
    {
        var other = chance.For("avatar", rival.Number, rival.Generation).Next(Tables.Avatars.Count - 1);
        return Tables.Avatars.Rows[(NewPlayer.FirstAvatar.Index + 1 + other) % Tables.Avatars.Count].Texture;
    }

    /// <summary>The number of a random player.</summary>
    public static int Anybody(Dice dice) => dice.Next(Population);

    /// <summary>All players by their medals; the order is updated every hour.</summary>
    public List<Rival> ByMedals(long now)
    {
        if (now / Hour == sortedAt) return byMedals;
        sortedAt = now / Hour;
        return byMedals = [.. Enumerable.Range(0, Population).Select(number => At(number, now)).OrderByDescending(rival => rival.Medals)];
    }

    public static int LeagueOf(int medals) => Tables.Leagues.Rows.Last(row => row.StartingMedals <= Math.Max(0, medals)).Level;

    /// <summary>The level of his common cards. Rarer cards have lower levels, because each of their levels is worth more.</summary>
    public static int CardLevelAt(int level) => Math.Max(1, (level + 1) * 2 / 3);

    /// <summary>The player level at which a computed player has cards of this level.</summary>
    public static int LevelWithCards(double displayLevel) => Math.Max(1, (int)Math.Round(displayLevel * 3 / 2 - 0.5));

    /// <summary>
    /// Gives him the cards of all rooms of the fortress. Without its card a room would fight at level 1 and hold no loot.
    /// </summary>
    static PlayerProfile WithHold(string hold, int level)
    {
        var text = PackedContent.ReadText(hold);
        var layout = FortressLayout.Parse(System.Text.Encoding.UTF8.GetBytes(text));
        return new()
        {
            Level = level,
            ActiveLayout = layout.LayoutKey,
            Fortress = new() { LayoutKey = layout.LayoutKey, FortressName = "", RawData = text },
            BonusVault = null,
            PlayerCards =
            [
                .. from type in layout.Rooms.Select(room => (room.TypeHashId, CardType.Room))
                       .Concat(layout.Items.Select(item =>
                           (item.TypeHashId, item.BuildItemType == BuildItemType.Spell ? CardType.Spell : CardType.Room)))
                       .Distinct()
                   let card = Tables.Cards.Find(type.TypeHashId, type.Item2)
                   where card is not null
                   select CardOf(card, level),
            ],
        };
    }

    string HoldOf(Rival rival)
    {
        var fitting = Array.FindAll(Holds.Value, hold => hold.Level <= rival.Level);
        var nearest = Math.Max(HoldsToChooseFrom, fitting.Count(hold => hold.Level == rival.Level));
        return fitting[^(1 + chance.For("hold", rival.Number, rival.Generation * 100 + rival.Level).Next(nearest))].Name;
    }

    static Card CardOf(CardRow card, int playerLevel) => new()
    {
        CardId = card.Id,
        Count = 1,
        Level = Math.Max(1, CardLevelAt(playerLevel) - CardUtilities.GetLevelDisplayAdjustment(card.Rarity)),
    };
}
