using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace HouseServer;

/// <summary>Corrects a battle report: what can't have happened between the two stored profiles doesn't count.</summary>
sealed class ReportCheck
{
    const int TurnsPerSecond = 4 * Constants.FastestCombatSpeed;
    const int NonePlayed = 0;
    const int MostEnemies = 100;

    readonly OpenBattle battle;
    readonly PlayerProfile player;
    readonly List<string> doubts = [];

    public ReportCheck(OpenBattle battle, PlayerProfile player, Fields report, long now)
    {
        (this.battle, this.player) = (battle, player);
        CompleteCondition = (CombatCompleteCondition)report.Number("completeCondition");
        var deck = battle.Attacker.RaidParties[0].Cards.OfType<Card>()
            .Where(card => card.CardType == CardType.Hero)
            .Select(card => card.CardId).ToList();
        HeroesKilled = [.. report.Numbers("heroesKilled").Distinct().Where(deck.Contains)];
        RoomsDestroyed = Standing(report.Numbers("roomsDestroyed"));
        EnemiesKilled = Math.Min(MostEnemies, report.Numbers("enemiesKilled").Count);
        TurnCount = report.Number("turnCount");

        DefenderStars = CompleteCondition is CombatCompleteCondition.Surrender or CombatCompleteCondition.AutoSurrender
            ? 3
            : Math.Min(3, HeroesKilled.Count);
        AttackerStars = Lower("attackerStars", report.Number("attackerStars"), PossibleStars());
        if (TurnCount != NonePlayed && !HasPlayed(TurnCount, now))
        {
            doubts.Add($"{TurnCount} turns in {(now - battle.Started) / 1000} s");
            (AttackerStars, RoomsDestroyed) = (0, []);
        }
        HeroHealth = report.Amounts("remainingHeroHealth").ToDictionary(hero => hero.Name, hero => hero.Number);
        BossDamage = Math.Max(0, report.Number("damage"));
        var recovered = report.Amounts("attackerRecoveredCurrencies").ToList();
        if (AssaultOutpost.IsKindOf(battle))
            PercentDestroyed = Lower("percent", recovered.Select(part => part.Number).DefaultIfEmpty().Max(), 100);
        else
        {
            foreach (var (name, reported) in recovered)
                if (int.TryParse(name, out var type) && CoreUtilities.RaidableCurrencies.Contains((CurrencyType)type) && reported > 0)
                    Loot[(CurrencyType)type] = Lower($"loot {name}", reported, PossibleLoot((CurrencyType)type));
        }
    }

    public CombatCompleteCondition CompleteCondition { get; }
    public int AttackerStars { get; }
    public int DefenderStars { get; }
    public List<int> HeroesKilled { get; }

    /// <summary>The ids of the rooms' cards.</summary>
    public List<int> RoomsDestroyed { get; }

    /// <summary>What is left of the heroes who fought, by "card_" and the card's id.</summary>
    public Dictionary<string, int> HeroHealth { get; }

    public int BossDamage { get; }

    /// <summary>The destroyed share of an outpost. It is reported in the place of a currency.</summary>
    public int PercentDestroyed { get; }

    /// <summary>The destroyed share of a fortress, from 0 to 1.</summary>
    public double ShareDestroyed => Layout().Rooms.Length is > 0 and var rooms ? (double)RoomsDestroyed.Count / rooms : 0;

    public int EnemiesKilled { get; }
    public int TurnCount { get; }
    public Dictionary<CurrencyType, int> Loot { get; } = [];
    public bool Won => AttackerStars > DefenderStars;
    public bool Tie => AttackerStars == DefenderStars;

    /// <summary>What was reported although it is impossible.</summary>
    public IReadOnlyList<string> Doubts => doubts;

    int Lower(string what, int reported, int possible)
    {
        if (reported > possible) doubts.Add($"{what} {reported} where {possible} are possible");
        return Math.Clamp(reported, 0, possible);
    }

    bool HasPlayed(int turns, long now)
    {
        var limit = AssaultOutpost.IsKindOf(battle) ? Tuning.Game.GateKeeperCombatTurnLimit : Tuning.Game.CombatTurnLimit;
        return turns > 0 && turns <= limit + 1 && turns <= (now - battle.Started) / 1000.0 * TurnsPerSecond + TurnsPerSecond;
    }

    /// <summary>Removes rooms that were reported more often than the fortress has them.</summary>
    List<int> Standing(List<int> reported)
    {
        var standing = Layout().Rooms.Select(room => CardOf(room.TypeHashId)).ToList();
        return [.. reported.Where(standing.Remove)];
    }

    /// <summary>The first two stars are given for rooms, the third for the seat.</summary>
    int PossibleStars()
    {
        var all = Layout().Rooms.Sum(room => StarsIn(room.TypeHashId));
        var destroyed = RoomsDestroyed.Sum(card => StarsIn(Tables.Cards[card].TargetId));
        var forRooms = all <= 3
            ? Math.Min(2, destroyed)
            : (destroyed * 100 / all >= Tuning.Game.PercentForFirstStar ? 1 : 0)
              + (destroyed * 100 / all >= Tuning.Game.PercentForSecondStar ? 1 : 0);
        return forRooms + (HasSeatFallen() ? 1 : 0);
    }

    /// <summary>The last hero may fall in the same turn as the seat, and then the battle ends because of him.</summary>
    bool HasSeatFallen()
    {
        if (CompleteCondition == CombatCompleteCondition.ObjectivesDestroyed) return true;
        return Layout().Rooms
            .Where(room => Tables.Rooms[room.TypeHashId].IsObjective)
            .All(room => RoomsDestroyed.Contains(CardOf(room.TypeHashId)));
    }

    /// <summary>Each destroyed storage gives its share of the loot; a player's only storage gives everything.</summary>
    int PossibleLoot(CurrencyType currency)
    {
        var isOnMap = AssaultFortress.IsKindOf(battle);
        CoreUtilities.GetTotalRaidableCurrencyAmountBeforeLimits(player, battle.Defender, currency, isOnMap, out var raidable, out _);
        var limited = CoreUtilities.LimitRaidAmount(player, currency, raidable, isOnMap);
        var capacity = CoreUtilities.CalculateFortressCapacity(battle.Defender, currency);
        var share = Tuning.Game.LootPercentOfStorages;
        var percent = (from card in RoomsDestroyed
                       let level = battle.Defender.GetPlayerCard(card)?.Level ?? 1
                       let storage = Tables.Storages.Find(Tables.Cards[card].TargetId, level, currency)
                       where storage is not null
                       select storage.Capacity == capacity ? 100 : share).Sum();
        return (int)Math.Ceiling(limited * percent / 100.0);
    }

    FortressLayout Layout() => FortressLayout.Parse(System.Text.Encoding.UTF8.GetBytes(battle.Defender.Fortress!.RawData!));

    static int CardOf(int roomType) => Tables.Cards.Find(roomType, CardType.Room)?.Id ?? 0;

    static int StarsIn(int roomType) => Tables.Rooms[roomType].Objects.Count(thing => thing.Rules.CountsTowardsStars);
}
