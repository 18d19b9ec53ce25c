/*
 * Stores a guild's messages as JSON in the table guild_message and reads them back for the client.
 * Write does the inserting; Say and Share go through it, and so do the other guild classes when
 * they report an event. The column at decides when a message appears: GetMessages and Latest leave
 * out what lies after the visit's time, so a conversation can be written ahead. Post stores the
 * player's words and then lets the computed members answer through TalkAmong, whose callback leads
 * back to Say.
 */
using System.Text.Json;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The messages on a guild's wall. A message may be stored with a time in the future; it is shown from then on.</summary>
static class GuildWall
{
    const int Longest = 300, RecentBattles = 50;

    /// <summary>
    /// The time goes into the column, for sorting and filtering, and into the message as createdTs.
    /// Queries look into the JSON by path, such as $.type, $.data.battleId and $.data.playerId, so
    /// renaming one of these properties breaks them.
    /// </summary>
    public static void Write(
        Visit visit, StoredGuild file, long at, WallMessageType type, object? data, string? author = null, string? text = null) =>
        visit.Database.Execute(
            "INSERT INTO guild_message(guild, at, message) VALUES(?1, ?2, ?3)",
            file.Guild.Hash, at,
            ModelJson.Write(new { type, message = text, authorId = author, createdTs = at, data }));

    /// <summary>
    /// Messages written ahead don't count, so the result can't lie after the visit's time.
    /// </summary>
    public static long Latest(Visit visit, string hash) =>
        visit.Database.Value<long>("SELECT max(at) FROM guild_message WHERE guild = ?1 AND at <= ?2", hash, visit.Now);

    /// <summary>The messages from one time until just before the other, oldest first.</summary>
    public static List<string> Since(Database database, string hash, long from, long until) =>
        database.Rows(
            "SELECT message FROM guild_message WHERE guild = ?1 AND at >= ?2 AND at < ?3 ORDER BY at, id",
            row => row.GetString(0),
            hash, from, until);

    [Answers("GetGuildWallMessages")]
    public static void GetMessages(Visit visit, Fields request)
    {
        // Pages count from 0: with limit 20, page 2 skips 40 messages. A limit of 0 becomes 1, and
        // a negative page becomes 0.
        var (file, limit, page) = (AllGuilds.Own(visit), Math.Clamp(request.Number("limit"), 1, 100), Math.Max(0, request.Number("page")));
        // Comes before the query, so that what the members have done in the meantime is on the
        // wall when it is read.
        GuildNews.GoOn(visit, file);
        visit.Answer["wallMessageInfo"] = new
        {
            messages = visit.Database.Rows(
                "SELECT message FROM guild_message WHERE guild = ?1 AND at <= ?2 ORDER BY at DESC, id DESC LIMIT ?3 OFFSET ?4",
                row => JsonElement.Parse(row.GetString(0)),
                file.Guild.Hash, visit.Now, limit, limit * page),
        };
    }

    [Answers("PostGuildWallMessage")]
    public static void Post(Visit visit, Fields request)
    {
        var (file, text) = (AllGuilds.Own(visit), request.Text("message").Trim());
        // The length counts after trimming: 300 characters pass, 301 don't, and a message of
        // nothing but spaces is empty. Line breaks and tabs are control characters, so a message
        // is always a single line.
        if (text.Length is 0 or > Longest || text.Any(char.IsControl))
            throw new Refusal("GUILD_WALL_MESSAGE_VALIDATION_FAILED", $"the message has {text.Length} letters");
        if (!WordList.Allows(text)) throw new Refusal("PROFANE", "the message isn't for others to read");
        // By now the checks are done, so a refused message leaves nothing on the wall and nobody
        // answers it.
        Say(visit, file, visit.Now, visit.Profile.PlayerId!, text);
        TalkAmong(visit, file).Answer(text, visit.Roll("reply"));
    }

    [Answers("ShareReplayToGuild")]
    public static void Share(Visit visit, Fields request)
    {
        var (file, id, book) = (AllGuilds.Own(visit), request.Text("battleId"), new StoredBattles(visit.Database));
        // Attacks are searched first, then defences, with RecentBattles passed for each list. A
        // battle that is in neither is refused as bad data.
        var battle = book.Summaries(visit.Player.Id, RecentBattles)
            .Concat(book.Summaries(visit.Player.Id, RecentBattles, defences: true))
            .FirstOrDefault(battle => battle.Id == id)
            ?? throw Refusal.BadData($"no battle {id}");
        // The count is limited to this guild, so a battle that was shared in one guild can be
        // shared once more in another.
        if (visit.Database.Value<long>(
            "SELECT count(*) FROM guild_message WHERE guild = ?1 AND message ->> '$.data.battleId' = ?2", file.Guild.Hash, id) > 0)
        {
            throw new Refusal("GUILD_REPLAY_ALREADY_SHARED", $"battle {id} is on the wall already");
        }
        var (attacker, defender, rules) = (battle.Attacker!, battle.Defender!, RulesOf(visit, battle));
        Write(
            visit, file, visit.Now, battle.GateKeeper is null ? WallMessageType.ShareReplay : WallMessageType.BossShareReplay,
            new GuildWallMessageShareReplay
            {
                Message = request.Has("message") ? request.Text("message") : "",
                BattleId = id,
                BattleType = battle.BattleType,
                PlayerIdAttacker = attacker.PlayerId,
                PlayerNameAttacker = attacker.PlayerName,
                AvatarAttacker = attacker.AvatarId,
                GuildNameAttacker = attacker.GuildName,
                StarsAttacker = battle.AttackerStars,
                LevelAttacker = attacker.Level,
                LeagueLevelAttacker = attacker.LeagueLevel,
                RulesDataVersionsHashAttacker = rules,
                PlayerIdDefender = defender.PlayerId,
                PlayerNameDefender = defender.PlayerName,
                AvatarDefender = defender.AvatarId,
                GuildNameDefender = defender.GuildName,
                StarsDefender = battle.DefenderStars,
                LevelDefender = defender.Level,
                LeagueLevelDefender = defender.LeagueLevel,
                RulesDataVersionsHashDefender = rules,
                EncounterType = battle.GateKeeper ?? default,
                Damage = battle.Damage,
            },
            visit.Profile.PlayerId);
    }

    /// <summary>
    /// The author's name is stored beside his id, as it is at the time of writing. The time may lie
    /// ahead when a conversation of computed members is written.
    /// </summary>
    public static void Say(Visit visit, StoredGuild file, long at, string author, string text) =>
        Write(
            visit, file, at, WallMessageType.Message,
            new GuildWallMessageText { AuthorName = AllGuilds.NameOf(visit, author) },
            author, text);

    /// <summary>The hash of the rules of the battle, or 0 if the rules have changed and it can't be replayed.</summary>
    static int RulesOf(Visit visit, BattleSummary battle) =>
        visit.Notes is { VersionInfo: { } known, RulesDataVersions: { } rules }
            && battle.Attacker?.RulesDataVersions is { } then
            && ModelJson.Write(then) == ModelJson.Write(rules)
            ? JsonElement.Parse(known).GetProperty("rulesDataVersionsHash").GetInt32()
            : 0;

    /// <summary>The computed members, who talk on the wall.</summary>
    public static Conversation TalkAmong(Visit visit, StoredGuild file) => new(
        visit,
        [.. file.Guild.MemberRanks.Keys.Select(id => visit.Rivals.Named(id, visit.Now)).OfType<Rival>()],
        (at, speaker, text) => Say(visit, file, at, speaker.Id, text));
}
