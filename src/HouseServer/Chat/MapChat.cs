/*
 * Runs the chat of the kingdom map, kept in the table map_message. Send stores the player's
 * message and lets a neighbour answer. Reading works in two steps: GoOn first makes up the talks
 * that have fallen due since the last visit, with NextMapTalk in the notes as its clock, and then
 * Tell picks the messages to show. Player and neighbours both write through Write, and messages
 * may be dated ahead of now.
 */
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The chat of the kingdom map. The player's nearest neighbours talk there.</summary>
static class MapChat
{
    const long Second = 1000, Day = 24 * 60 * 60 * Second;
    const int Regulars = 30, PageSize = 50, DaysKept = 7;

    [Answers("SendMapChatMessage")]
    public static void Send(Visit visit, Fields request)
    {
        var text = request.Text("message").Trim();
        if (!visit.Profile.GlobalChatUnlocked) throw new Refusal("PERMISSION_DENIED", "he is too new for the chat");
        if (text.Length == 0 || text.Length > Tuning.Game.ChatMessageMaxLength
            || text.Any(char.IsControl) || !WordList.Allows(text))
        {
            throw new Refusal("GLOBAL_CHAT_MESSAGE_INVALID", $"the message has {text.Length} letters, or a word that isn't for here");
        }
        var own = visit.Profile;
        var home = own.KingdomMap?.FortressInfo?.Position ?? default;
        Write(visit, visit.Now, own.PlayerId!, own.PlayerName, own.Level, text, home, own.Guild);
        // The answer is dated at least 8 seconds ahead, and stays hidden until then because
        // readers ask for messages up to now.
        TalkAmong(visit).Answer(text, visit.Roll("map answer"));
    }

    [Answers("GetMapChatHistory")]
    public static void GetPage(Visit visit, Fields request)
    {
        GoOn(visit);
        Tell(visit, 0, visit.Now, Math.Max(0, request.Number("page")));
    }

    [Answers("GetMapChatHistoryWithinDateRange")]
    public static void GetRange(Visit visit, Fields request)
    {
        GoOn(visit);
        // An end in the future is cut to now, or answers would show before their time. There are
        // no further pages here: of a longer range, the newest 50 come.
        Tell(visit, request.Time("startTs"), Math.Min(visit.Now, request.Time("endTs")), 0);
    }

    [Answers("GlobalChatIgnorePlayer")]
    public static void Ignore(Visit visit, Fields request) => visit.Notes.IgnoredPlayers.Add(request.Text("ignoredPlayerId"));

    [Answers("ReportGlobalChatMessage")]
    public static void Report(Visit visit, Fields request) => visit.Notes.ReportedMessages.Add(request.Text("messageId"));

    /// <summary>The messages after one time up to the other, newest first.</summary>
    static void Tell(Visit visit, long from, long until, int page)
    {
        // The id settles the order of messages with the same time. Page 2 skips the first 100
        // rows.
        var (notes, messages) = (visit.Notes, visit.Database.Rows(
            "SELECT id, message FROM map_message WHERE at > ?1 AND at <= ?2 ORDER BY at DESC, id DESC LIMIT ?3 OFFSET ?4",
            row => (Id: $"{row.GetInt64(0)}", Message: ModelJson.Read<StoredMapMessage>(row.GetString(1))),
            from, until, PageSize, PageSize * page));
        foreach (var (id, message) in messages)
        {
            message.Id = id;
            if (notes.ReportedMessages.Contains(id)) message.Admin = new() { Reported = true, ReportedBy = [visit.Profile.PlayerId!] };
        }
        // Ignored players are taken out after the page has been cut, so a page can hold fewer than
        // 50 messages although older ones follow.
        visit.Answer["kingdomMapChatMessages"] = messages.Select(entry => entry.Message)
            .Where(message => !notes.IgnoredPlayers.Contains(message.PlayerId!)).ToList();
    }

    /// <summary>Lets the neighbours talk until now, for at most a day.</summary>
    static void GoOn(Visit visit)
    {
        var notes = visit.Notes;
        // After five days away, talks are made up for the last day alone.
        notes.NextMapTalk = Math.Max(notes.NextMapTalk, visit.Now - Day);
        if (notes.NextMapTalk > visit.Now) return;
        // The news is gathered once for the whole loop; Begin checks it against the time of each
        // talk.
        var (news, people) = (Gossip.OfMap(visit), TalkAmong(visit));
        while (notes.NextMapTalk <= visit.Now)
        {
            var dice = visit.Roll("map talk");
            people.Begin(notes.NextMapTalk, news, dice);
            // The clock moves on by 15 to 75 minutes even if nobody has spoken, so the loop comes
            // to its end.
            notes.NextMapTalk += dice.Between(15 * 60, 75 * 60) * Second;
        }
        visit.Database.Execute("DELETE FROM map_message WHERE at < ?1", visit.Now - DaysKept * Day);
    }

    static Conversation TalkAmong(Visit visit)
    {
        var home = visit.Profile.KingdomMap?.FortressInfo?.Position ?? default;
        // A speaker is one of the rivals handed over here, so the callback finds his hold and
        // guild by his number.
        var near = visit.Map.Neighbours.All(visit).OrderBy(neighbour => HexGrid.Distance(neighbour.Hex, home)).Take(Regulars)
            .ToDictionary(neighbour => neighbour.Rival.Number);
        return new(visit, [.. near.Values.Select(neighbour => neighbour.Rival)], (at, speaker, text) =>
        {
            var neighbour = near[speaker.Number];
            Write(
                visit, at, neighbour.Id, visit.Rivals.NameOf(speaker), speaker.Level, text, neighbour.Hex, neighbour.Guild);
        });
    }

    /// <summary>
    /// Level, hold and guild are stored as they are at the time of writing; a later move doesn't
    /// change old messages. The id is left out and filled in by Tell.
    /// </summary>
    static void Write(Visit visit, long at, string author, string? name, int level, string text, Int2 hold, Guild? guild)
    {
        var details = new StoredMapMessage.MetaData
        {
            FortressX = hold.x, FortressY = hold.y, GuildHash = guild?.Hash, GuildName = guild?.Name,
        };
        if (guild?.Banner is { } banner) details.CopyProperties(banner);
        visit.Database.Execute("INSERT INTO map_message(at, message) VALUES(?1, ?2)", at, ModelJson.Write(new StoredMapMessage
        {
            PlayerId = author,
            PlayerName = name,
            PlayerLevel = level,
            Message = text,
            CreatedTs = at,
            ExtraMetaData = details,
        }));
    }
}
