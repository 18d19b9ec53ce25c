using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Finds an opponent and stores both profiles as they are at the beginning of the battle.</summary>
static class FindOpponent
{
    public const string Raid = "raid";
    public const string Vengeance = "revenge";
    public const string Campaign = "campaign";

    const int RaidsToWarmUp = 5;
    const int Remembered = 10;

    [Answers("FindOpponent")]
    public static void Neighbour(Visit visit, Fields request)
    {
        var (profile, notes) = (visit.Profile, visit.Notes);
        var rival = visit.Rivals.Find(
            visit.Roll("opponent"), FairLevel(profile, notes.LossesInARow), profile.Medals, visit.Now, notes.RivalsMet);
        notes.RivalsMet = [.. notes.RivalsMet.Append(rival.Number).TakeLast(Remembered)];
        Begin(visit, Raid, visit.Rivals.Profile(rival, visit.Now));
    }

    [Answers("FindCampaignOpponent")]
    public static void FindCampaignOpponent(Visit visit, Fields request)
    {
        var level = CampaignProgress.RequireOpen(visit.Profile, request, CampaignStructureLevelType.Attack);
        Begin(visit, $"{Campaign} {level.Chapter.Id} {level.Id}", Rivals.OwnerOf($"campaign-{level.Chapter.Id}-{level.Id}"));
    }

    /// <summary>Each raid on the player can be avenged once, by attacking the raider.</summary>
    [Answers("RevengeAttack")]
    public static void Revenge(Visit visit, Fields request)
    {
        var (book, name) = (new StoredBattles(visit.Database), request.Text("battleId"));
        if (book.Summaries(visit.Player.Id, int.MaxValue, defences: true).Find(raid => raid.Id == name) is not { Revengeable: true } raid)
            throw new Refusal("REVENGE_ATTACK_ALREADY_DONE", $"battle {name} can't be avenged");
        var battle = book.Find(visit.Player.Id, name)!;
        raid.Revengeable = false;
        book.Change(battle.Id, raid);
        Begin(visit, Vengeance, battle.Attacker);
    }

    /// <summary>The player may still change his deck and his bottles until the battle is reported.</summary>
    public static void ChangeAttacker(Visit visit, string battleId, Action<PlayerProfile> change)
    {
        var book = new StoredBattles(visit.Database);
        if (book.Find(visit.Player.Id, battleId) is not { State: BattleState.Open } battle) return;
        change(battle.Attacker);
        book.ChangeAttacker(battle);
    }

    /// <summary>
    /// The opponent's level follows from the strength of the player's heroes, not of his fortress. It is lower for beginners and after
    /// defeats.
    /// </summary>
    static int FairLevel(PlayerProfile profile, int lossesInARow)
    {
        var handicap = lossesInARow + (profile.Stats!.RaidsWon < RaidsToWarmUp ? 1 : 0);
        return Math.Clamp(StrengthOf(profile) - handicap, 1, profile.Level + 1);
    }

    /// <summary>The level of players who have heroes like his.</summary>
    public static int StrengthOf(PlayerProfile profile)
    {
        var heroes = profile.CurrentCoreRaidParty.Cards.OfType<Card>().Where(card => card.CardType == CardType.Hero).ToList();
        return heroes.Count == 0 ? 1 : Rivals.LevelWithCards(heroes.Average(hero => hero.DisplayLevel));
    }

    public static void Begin(Visit visit, string kind, PlayerProfile defender)
    {
        Begin(visit, kind, Frozen(visit.Profile), defender);
        visit.Answer["opponentProfile"] = defender;
    }

    public static void Begin(Visit visit, string kind, PlayerProfile attacker, PlayerProfile defender)
    {
        var seed = visit.Roll("seed").Next(int.MaxValue);
        var id = new StoredBattles(visit.Database).Begin(visit.Player.Id, kind, visit.Now, seed, attacker, defender);
        visit.Answer["seed"] = seed;
        visit.Answer["battleId"] = StoredBattles.NameOf(id);
    }

    /// <summary>The parts of the attacker's profile that the battle and its replay need.</summary>
    public static PlayerProfile Frozen(PlayerProfile profile) => new()
    {
        Id = profile.Id,
        PlayerId = profile.PlayerId,
        PlayerName = profile.PlayerName,
        Avatar = profile.Avatar,
        Level = profile.Level,
        LeagueLevel = profile.LeagueLevel,
        Medals = profile.Medals,
        Gold = profile.Gold,
        Crystals = profile.Crystals,
        Stone = profile.Stone,
        PEP = profile.PEP,
        DailyAccumulators = profile.DailyAccumulators,
        PlayerCards = profile.PlayerCards,
        Fortress = profile.Fortress,
        RaidParties = [profile.CurrentCoreRaidParty],
        PlayBoostInfo = profile.PlayBoostInfo,
        Guild = profile.Guild is { } guild ? new() { Hash = guild.Hash, Name = guild.Name } : null,
        VaultSlotCount = profile.VaultSlotCount,
    };
}
