using System.Text.Json;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// Somebody stands before the player's hold. The hold is a copy, as it is at that moment, so the raid can be fought in any thread while the
/// player goes on.
/// </summary>
/// <param name="Neighbour">Where the raider lives on the map, if he does.</param>
sealed record ComingRaid(PlayerProfile Raider, Neighbour? Neighbour, PlayerProfile Hold, long At, int Seed, int Door)
{
    /// <summary>Where on the map his party flew to: the hold, or a building of the player.</summary>
    public Int2 Target { get; init; }

    /// <summary>Beginners look at their cards once or twice a minute, old hands every second.</summary>
    int TurnsBetweenLooks => Math.Max(4, 600 / (Raider.Level * Raider.Level));

    public static ComingRaid On(PlayerProfile owner, PlayerProfile raider, Neighbour? neighbour, long at, Dice dice)
    {
        var hold = FindOpponent.Frozen(owner);
        if (neighbour is not null)
        {
            hold.KingdomMap = new() { FortressInfo = owner.KingdomMap!.FortressInfo };
            raider.KingdomRaidParty = raider.RaidParties;
            raider.KingdomMap!.CardHealth = Weakened(raider.RaidParties[0], CoreUtilities.GetTurretDamage(owner, at));
        }
        hold = ModelJson.Read<PlayerProfile>(ModelJson.Write(hold));
        return new(raider, neighbour, hold, at, Seed: dice.Next(int.MaxValue), Door: dice.Next(int.MaxValue));
    }

    /// <summary>Turn by turn, to the end. A fight that fails is logged; then nobody has come.</summary>
    public SufferedRaid? Fight(ICardPlayer? cards = null)
    {
        try
        {
            var target = Neighbour is null ? null : new KingdomBattleInfo { AttackType = KingdomBattleInfo.KingdomAttackType.Fortress };
            var battle = new HeadlessBattle(Hold.Fortress!.RawData!, Hold, Raider, Seed, target: target);
            battle.Enter(DoorOf(battle.PortalsByWay));
            battle.FightToTheEnd(cards ?? new CardPlayer(TurnsBetweenLooks));
            return new(this, battle.Results, Convert.ToBase64String(battle.TakeRecording()));
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"The raid by {Raider.PlayerId} with the seed {Seed}");
            return null;
        }
    }

    /// <summary>Two raiders of three choose the shortest way, the others whatever they like.</summary>
    int DoorOf(List<int> portals) => portals[Door % 3 < 2 ? 0 : Door / 3 % portals.Count];

    /// <summary>What the player's buildings on the map take from every hero before he arrives.</summary>
    static List<CardHealth> Weakened(RaidParty party, int taken) =>
    [
        .. from hero in party.Cards.OfType<Card>()
           where hero.CardType == CardType.Hero
           select new CardHealth { CardId = hero.CardId, Health = Math.Max(1, HealHeroes.FullHealth(hero) - taken) },
    ];
}

/// <summary>A raid on the player's hold that has been fought.</summary>
sealed record SufferedRaid(ComingRaid Raid, CombatResults Results, string Recording)
{
    public const string Kind = "defence";

    const long Shield = 8 * 3_600_000;
    const int PercentToLose = 10;

    /// <summary>The rules by which it was fought, for its replay.</summary>
    static Dictionary<string, JsonElement> Rules =>
        JsonElement.Parse(ZarnRulesDataKeysRegistry.Instance.GenerateSimVersions()).GetProperty("rulesDataVersions")
            .Deserialize<Dictionary<string, JsonElement>>()!;

    public static BattleType TypeOf(PlayerProfile raider) => raider.KingdomMap is null ? BattleType.Raid : BattleType.Fortress;

    /// <summary>The player pays for it, and finds it in his log.</summary>
    public BattleSummary Settle(Visit visit)
    {
        var (profile, raider, at) = (visit.Profile, Raid.Raider, Raid.At);
        var summary = new BattleSummary
        {
            CompletedTs = at,
            BattleType = TypeOf(raider),
            CompleteCondition = Results.CompleteCondition,
            AttackerStars = Results.AttackerStars,
            DefenderStars = Results.DefenderStars,
            Attacker = CombatComplete.SideOf(raider),
            Defender = CombatComplete.SideOf(profile),
            TurnCount = Results.TurnCount,
            HeroesKilled = Results.HeroesKilled,
            Revengeable = Results.AttackerWon,
            Rewards = Plunder(visit),
        };
        summary.Attacker.RulesDataVersions = Rules;
        if (Results.AttackerWon) visit.Notes.HeldInARow = 0;
        else if (!Results.Tie)
        {
            visit.Notes.HeldInARow++;
            profile.Stats!.DefenseWon++;
        }
        profile.Stats!.HeroesKilled += Results.HeroesKilled.Count;
        if (Results.AttackerStars >= 2) profile.ShieldedUntilTs = at + Shield;
        new StoredBattles(visit.Database).Keep(visit.Player.Id, this, summary);
        if (Raid.Neighbour is { } neighbour) SettleOnMap(visit, neighbour, summary);
        return summary;
    }

    Dictionary<RewardType, int> Plunder(Visit visit)
    {
        var plunder = new Dictionary<RewardType, int>();
        foreach (var currency in CoreUtilities.RaidableCurrencies)
        {
            var taken = Results.CurrencyRecovered.GetDefenderCurrency((RewardType)currency);
            var lost = Math.Min(taken, visit.Profile.GetCurrencyAmount(currency) * PercentToLose / 100);
            if (lost <= 0) continue;
            visit.Earn(currency, -lost, $"raid by {Raid.Raider.PlayerId} at {Raid.At}");
            plunder[(RewardType)currency] = -lost;
        }
        return plunder;
    }

    /// <summary>
    /// The same raid hits the purse and the walls. Raiders who have taken everything also break the building that is nearest to their way
    /// home; those who have come for a building need only win.
    /// </summary>
    void SettleOnMap(Visit visit, Neighbour raider, BattleSummary summary)
    {
        var (hold, place) = (visit.Hold(), visit.Hold().Position);
        var result = summary.Victor == raider.Id ? KingdomBattleResults.attackerWin : KingdomBattleResults.defenderWin;
        var wanted = hold.CardAt(Raid.Target) is { } building && CoreUtilities.IsStanding(building, Raid.At) ? building : null;
        Walls.Suffer(visit, raider.Rival.Level, summary.AttackerStars, Raid.At);
        if (summary.Victor == visit.Profile.PlayerId) KingdomGames.CountDefence(visit, Raid.At);
        // who has lost his place altogether finds everything whole at the new one
        if (hold.Position == place)
        {
            if (wanted is not null)
            {
                KingdomCards.Suffer(visit, wanted, raider, result, Raid.At);
                return;
            }
            if (summary.AttackerStars == Constants.CombatStars && KingdomCards.NearestTo(visit, raider, Raid.At) is { } nearest)
                KingdomCards.Suffer(visit, nearest, raider, result, Raid.At);
        }
        MapLog.Write(visit, KingdomEventType.self_DefenseBattleReportFortress, Raid.At, new()
        {
            AttackerId = raider.Id,
            AttackerName = summary.Attacker!.PlayerName,
            AttackerGuildName = raider.Guild?.Name,
            X = raider.Hex.x,
            Y = raider.Hex.y,
            BattleResults = result,
        });
    }
}
