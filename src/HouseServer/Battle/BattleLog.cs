/*
 * Serves the player's own view of stored battles. Each handler opens StoredBattles on the visit's
 * database, looks battles up under the visiting player's id, and either fills visit.Answer or
 * changes the stored battle. A battle that isn't found ends the request with a thrown Refusal,
 * before anything is changed or counted. The type of a battle and the test for a recording come
 * from CombatComplete, so both classes must agree on them.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Answers requests about past battles: the lists, the recordings and the emojis.</summary>
static class BattleLog
{
    /// <summary>
    /// Holds for attacks and defences separately, so the activity log can have up to 50 battles.
    /// </summary>
    const int InActivityLog = 25;

    /// <summary>All battles against a player of that name, no matter who began them.</summary>
    [Answers("ListBattles")]
    public static void List(Visit visit, Fields request)
    {
        var search = request.Text("search");
        var suffered = new StoredBattles(visit.Database).Summaries(visit.Player.Id, StoredBattles.Listed, defences: true);
        // A part of either side's name is enough and case doesn't matter: "ann" finds "Hannah".
        // Both lists are read now, but filtering and sorting only happen when the answer is
        // enumerated.
        visit.Answer["battles"] = Battles(visit, StoredBattles.Listed)
            .Concat(suffered)
            .Where(battle => battle.Attacker!.PlayerName!.Contains(search, StringComparison.OrdinalIgnoreCase)
                || battle.Defender!.PlayerName!.Contains(search, StringComparison.OrdinalIgnoreCase))
            .OrderByDescending(battle => battle.CompletedTs);
    }

    [Answers("GetActivityLog")]
    public static void ActivityLog(Visit visit, Fields request) =>
        visit.Answer["activityLog"] = new
        {
            defenseLog = new StoredBattles(visit.Database).Summaries(visit.Player.Id, InActivityLog, defences: true),
            attackLog = Battles(visit, InActivityLog),
        };

    [Answers("LoadBattle", ProfileShape.Core)]
    public static void Load(Visit visit, Fields request)
    {
        var book = new StoredBattles(visit.Database);
        var battle = book.Find(visit.Player.Id, request.Text("id")) ?? throw Refusal.TooLate("no such battle");
        // A suffered raid gets its type from its attacker, any other battle from
        // CombatComplete.TypeOf.
        visit.Answer["battle"] = new
        {
            _id = new _id { Oid = StoredBattles.NameOf(battle.Id) },
            battle.Seed,
            battleType = battle.Kind == SufferedRaid.Kind ? SufferedRaid.TypeOf(battle.Attacker) : CombatComplete.TypeOf(battle),
            gateKeeper = AssaultOutpost.GateKeeperOf(battle),
            startedTs = battle.Started,
            attackerPlayerProfile = battle.Attacker,
            defenderPlayerProfile = battle.Defender,
            replayData = new Replay { PlayerId = battle.Attacker.PlayerId, Created = battle.Started, Data = book.Recording(battle.Id) },
        };
        visit.Count(MissionPlusRequirementType.WatchReplay);
    }

    /// <summary>For a battle that was reported without its recording.</summary>
    [Answers("SaveReplay")]
    public static void SaveReplay(Visit visit, Fields request)
    {
        var (book, recording) = (new StoredBattles(visit.Database), request.Text("data"));
        var battle = book.Find(visit.Player.Id, request.Text("battleId")) ?? throw Refusal.TooLate("no such battle");
        // Tested before storing, by the same rule as a recording that comes with the report, so
        // both ways accept the same texts.
        if (!CombatComplete.IsRecording(recording)) throw Refusal.BadData("this is no recording");
        book.Record(battle.Id, recording);
    }

    [Answers("AddEmojiToBattleResults")]
    public static void AddEmoji(Visit visit, Fields request)
    {
        var book = new StoredBattles(visit.Database);
        var name = request.Text("battleId");
        // Looks only through the summaries that the list would give, so a battle beyond that limit
        // is refused even if Find still knows it.
        var summary = Battles(visit, StoredBattles.Listed).Find(battle => battle.Id == name)
            ?? throw Refusal.TooLate("nobody remembers this battle");
        summary.Emoji = (EmojiTypeEnum)request.Number("emojiId");
        // Change wants the stored id, not the name from the request. Find can be relied on here
        // because a summary of the same name and player was just found.
        book.Change(book.Find(visit.Player.Id, name)!.Id, summary);
    }

    static List<BattleSummary> Battles(Visit visit, int count) => new StoredBattles(visit.Database).Summaries(visit.Player.Id, count);
}
