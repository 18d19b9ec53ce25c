using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// The game service of one machine. Each request is one transaction: its changes are stored before the answer is sent, and a request that
/// fails changes nothing.
/// </summary>
public sealed class House : IDisposable
{
    const int SlowMilliseconds = 200;

    readonly Database database;
    readonly PlayerStore players;
    readonly Chance chance;
    readonly Rivals rivals;
    readonly Lazy<KingdomMap> map;
    readonly Queue<Push> pushes = [];
    string? heardGuild;
    long heardUntil;

    /// <summary>
    /// The seed is used only when a new database is made; the first fortress applies to players who sign in for the first time.
    /// </summary>
    public House(string folder, long? worldSeed = null, string? firstHold = null)
    {
        HouseRules.Bind();
        database = new(Path.Combine(folder, "house.db"));
        players = new(database) { FirstHold = firstHold ?? NewPlayer.FirstHold };
        database.Execute("INSERT OR IGNORE INTO meta VALUES('worldSeed', ?1)", worldSeed ?? Luck.Dice.NextInt64());
        chance = new(database.Value<long>("SELECT value FROM meta WHERE key = 'worldSeed'"));
        rivals = new(chance);
        map = new(() => new(chance, rivals));
    }

    /// <summary>The service's profile of the player who is signed in.</summary>
    public PlayerProfile? Profile => players.Current?.Profile;

    /// <summary>Where the ledger and the balances of the player who is signed in differ.</summary>
    public IEnumerable<string> Mistakes() => players.Current is { } player ? Audit.Mistakes(database, player.Id, player.Profile) : [];

    public string Answer(ServiceRequest request) => Answer(request, isHere: true);

    string Answer(ServiceRequest request, bool isHere)
    {
        var begun = Stopwatch.GetTimestamp();
        try
        {
            try
            {
                var fields = Fields.Parse(request.Text);
                var handler = Handler.For(request.Kind == ServiceRequest.EventKind ? fields.Text("eventKey") : request.Kind);
                return Work(handler, fields.Data, begun, isHere);
            }
            catch (Refusal refusal)
            {
                players.Forget();
                Log.Message($"{request.Name} is refused: {refusal.Code}: {refusal.Message}");
                return new Answer().Write(players.Copy(ProfileShape.Core), ProfileShape.Core, MillisecondsSince(begun), refusal);
            }
        }
        catch (Exception failure)
        {
            players.Forget();
            Log.Exception(failure, $"Answering {request.Name}");
            var kind = Log.IsDiskFull(failure) ? ServiceAnswer.DiskFull : "internal";
            return $$$"""{"error":{"error":"{{{kind}}}"}}""";
        }
        finally
        {
            if (MillisecondsSince(begun) is > SlowMilliseconds and var took) Log.Warning($"{request.Name} took {took} ms");
        }
    }

    /// <summary>
    /// The event to send to a client that hasn't asked for anything, when a new day has begun or there is news of its guild; else null.
    /// </summary>
    /// <param name="isClockPutBack">The client has to learn anew how far the service's clock is ahead of the machine's.</param>
    public string? News(bool isClockPutBack = false)
    {
        if (players.Current is not { } player || new StoredBattles(database).IsFighting(player.Id, players.Now)) return null;
        var news = isClockPutBack || DailyBonus.IsOver(player.Profile, players.Now) || player.Notes.HasLostInRaid ? "SyncCompleteProfile"
            : GuildNews.HasNews(player.Notes, players.Now) ? "GuildNews"
            : null;
        return news is null ? null : Answer(ServiceRequest.Event(news, null), isHere: false);
    }

    /// <summary>Lets happen on the map what has come due since the last request.</summary>
    /// <returns>Whether there was anything.</returns>
    public bool GoOn()
    {
        if (players.Current is not { } player
            || RaidParties.NextDue(player.Profile) > players.Now
            && MapNews.NextDue(player.Notes) > players.Now
            && (InboundRaid.NextDue(player.Notes) > players.Now || new StoredBattles(database).IsFighting(player.Id, players.Now)))
            return false;
        Answer(ServiceRequest.Event("MapGoesOn", null), isHere: false);
        return true;
    }

    /// <summary>Messages on the wall of the player's guild that his client hasn't been sent yet.</summary>
    public IEnumerable<string> GuildTalk()
    {
        if (players.Current?.Profile.Guild?.Hash is not { } guild) return [];
        var (from, until) = (guild == heardGuild ? heardUntil : players.Now, players.Now);
        (heardGuild, heardUntil) = (guild, until);
        return GuildWall.Since(database, guild, from, until);
    }

    /// <summary>The next message that the client hasn't asked for.</summary>
    public bool TryTakePush([NotNullWhen(true)] out Push? push) => pushes.TryDequeue(out push);

    public void Dispose() => database.Dispose();

    string Work(Handler handler, Fields fields, long begun, bool isHere)
    {
        using var transaction = database.Begin();
        var visit = new Visit(database, players, chance, rivals, map);
        if (handler.Shape == ProfileShape.Core) DailyBonus.Renew(visit);
        if (handler.Shape != ProfileShape.Full && players.Current is not null) RaidParties.GoOn(visit);
        // what a raid has taken is told with the same answer
        if (handler.Shape == ProfileShape.Core) InboundRaid.GoOn(visit);
        handler.Run(visit, fields);
        if (handler.Shape != ProfileShape.None)
        {
            DailyBonus.Renew(visit);
            RaidParties.GoOn(visit);
            visit.Notes.HasLostInRaid = false;
            if (isHere) visit.Notes.LastSeen = visit.Now;
        }
        var answer = visit.Answer.Write(players.Copy(handler.Shape), handler.Shape, MillisecondsSince(begun));
        players.Store();
        transaction.Commit();
        visit.Pushes.ForEach(pushes.Enqueue);
        return answer;
    }

    static int MillisecondsSince(long begun) => (int)Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
}
