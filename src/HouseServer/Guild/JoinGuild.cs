/*
 * Handles what a player does towards guilds from outside and as a plain member: search, look, ask,
 * join, decline and leave. Seek guards the requests to get in, Enter does the joining, and Tell
 * copies the guild's state into the profile and the answer. Add and Knock change only the guild in
 * memory and its wall, so their callers must save it with AllGuilds.Keep. Requests to join are
 * kept in the notes with the time of the answer, and GuildNews.News completes them when that time
 * has come.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Searching, joining and leaving guilds.</summary>
static class JoinGuild
{
    const long Minute = 60_000;
    const int MostFound = 50;

    [Answers("SearchGuilds")]
    public static void Search(Visit visit, Fields request)
    {
        var wishes = request.Object("options");
        // A leading # is dropped, so "#AB12" finds the guild with the code AB12. An empty query is
        // contained in every name and so filters nothing.
        var query = request.Has("query") ? request.Text("query").Trim().TrimStart('#') : "";
        var limit = Math.Clamp(request.Number("limit"), 1, MostFound);
        var method = wishes.Has("joinMethod") ? wishes.Text("joinMethod") : null;
        // -1 stands for any region, as the filter below only applies from 0 on.
        var region = wishes.Has("regionId") ? wishes.Number("regionId") : -1;
        var (least, fewest, most) = (wishes.Number("medalRequirement"), wishes.Number("minMembers"), wishes.Number("maxMembers"));
        var own = visit.Profile.Guild?.Hash;
        // Member counts and join methods are compared below, so the saved guilds must be up to
        // date first.
        GuildNews.GoOnEverywhere(visit);
        // False sorts before true, so each condition in the ordering moves the guilds it applies
        // to towards the end. The guild's number comes last to settle ties; without a fixed order,
        // guilds could repeat or go missing between pages.
        visit.Answer["result"] = (from file in AllGuilds.All(visit)
                                  let guild = file.Guild
                                  where guild.Hash != own
                                      && (method is null || guild.JoinMethod == method)
                                      && (region < 0 || guild.RegionId == region)
                                      && guild.MedalRequirement >= least
                                      && guild.MemberRanks.Count >= fewest
                                      && guild.MemberRanks.Count <= most
                                      && (guild.Name!.Contains(query, StringComparison.OrdinalIgnoreCase)
                                          || guild.Hash!.Equals(query, StringComparison.OrdinalIgnoreCase))
                                  // guilds that the player can join at once come first
                                  orderby guild.MedalRequirement > visit.Profile.Medals, guild.JoinMethod != "auto",
                                      guild.MemberRanks.Count >= GuildUtilities.MaxGuildMemberCount, guild.MedalRequirement descending,
                                      file.Number
                                  select file)
            .Skip(limit * Math.Max(0, request.Number("page"))).Take(limit)
            .Select(file => AllGuilds.Describe(visit, file, withMembers: false)).ToList();
    }

    [Answers("GetDetailedGuildInfo")]
    public static void GetDetails(Visit visit, Fields request)
    {
        GuildNews.GoOnEverywhere(visit);
        visit.Answer["guildInfo"] = AllGuilds.Describe(visit, AllGuilds.Find(visit, request.Text("guildHash")));
    }

    [Answers("GetMyGuildInfo", ProfileShape.Core)]
    public static void GetOwn(Visit visit, Fields request)
    {
        var file = AllGuilds.Own(visit);
        GuildNews.GoOn(visit, file);
        Tell(visit, file);
    }

    [Answers("GetGuildMemberList")]
    public static void GetMembers(Visit visit, Fields request)
    {
        GuildNews.GoOnEverywhere(visit);
        var guild = AllGuilds.Describe(visit, AllGuilds.Find(visit, request.Text("guildHash")));
        // A member who isn't found among the rivals is taken to be the player, and gets the stats
        // of his profile. The player is always online; the others are by chance.
        visit.Answer["memberList"] = guild.MemberInfo.Select(member => new
        {
            member.PlayerId,
            playerName = member.Name,
            member.Avatar,
            member.Level,
            member.Medals,
            member.LeagueLevel,
            stats = visit.Rivals.Named(member.PlayerId!, visit.Now) is { } rival ? visit.Rivals.StatsOf(rival) : visit.Profile.Stats,
            online = member.PlayerId == visit.Profile.PlayerId || IsHere(visit, member.PlayerId!),
        });
    }

    [Answers("JoinGuild", ProfileShape.Core)]
    public static void Join(Visit visit, Fields request)
    {
        var file = Seek(visit, request.Text("guildHash"));
        if (file.Guild.MemberRanks.Count >= GuildUtilities.MaxGuildMemberCount)
            throw new Refusal("GUILD_MAX_MEMBERS_REACHED", "the guild is full");
        // Only "auto" lets a player in at once. For "open" and "private" he needs an invitation,
        // or has to go through Ask if the guild isn't private.
        if (file.Guild.JoinMethod != "auto" && !AllGuilds.IsInvited(visit, file.Guild.Hash!))
            throw new Refusal("PERMISSION_DENIED", "he wasn't invited");
        Enter(visit, file, visit.Profile.PlayerId!);
        Tell(visit, file);
    }

    [Answers("RequestInviteToGuild")]
    public static void Ask(Visit visit, Fields request)
    {
        var guild = Seek(visit, request.Text("guildHash")).Guild;
        if (guild.JoinMethod == "private" || visit.Profile.Medals < guild.MedalRequirement)
            throw Refusal.TooLate("the guild is private or wants more medals than he has");
        // The guild answers after 10 to 60 seconds, the time at which News lets him in if he is
        // still without a guild and there is room. TryAdd keeps the first time, so asking again
        // can't put it off or hurry it.
        if (!visit.Notes.GuildAsked.TryAdd(guild.Hash!, visit.Now + visit.Roll("asked").Between(10, 60) * 1000))
            throw new Refusal("GUILD_PLAYER_ALREADY_INVITED", "he has asked this guild already");
    }

    [Answers("DeclineGuildInvite", ProfileShape.Core)]
    public static void Decline(Visit visit, Fields request)
    {
        var hash = request.Text("guildId");
        // RemoveAll returns how many it removed, so no list and no matching invitation are refused
        // alike.
        if (visit.Profile.GuildInvites is not { } invites || invites.RemoveAll(invite => invite.GuildId == hash) == 0)
            throw Refusal.TooLate($"no invitation from {hash}");
    }

    [Answers("LeaveGuild", ProfileShape.Core)]
    public static void Leave(Visit visit, Fields request)
    {
        var (file, own) = (AllGuilds.Own(visit), visit.Profile.PlayerId!);
        var ranks = file.Guild.MemberRanks;
        // He is taken out before a successor is sought, so that MaxBy can't choose him. The rank
        // he had is kept to see whether one is needed.
        ranks.Remove(own, out var rank);
        GuildWall.Write(
            visit, file, visit.Now, WallMessageType.PlayerLeft, new GuildWallMessagePlayerLeft { PlayerName = visit.Profile.PlayerName });
        if (ranks.Count == 0) AllGuilds.Close(visit, file);
        else
        {
            var named = request.Has("newLeaderPlayerId") ? request.Text("newLeaderPlayerId") : "";
            // The named successor counts only if he is a member; otherwise the highest remaining
            // rank takes over, and among equals the first one found. If the player wasn't the
            // leader, the name is ignored.
            if (rank == MemberRank.leader)
                ranks[ranks.ContainsKey(named) ? named : ranks.MaxBy(member => member.Value).Key] = MemberRank.leader;
            AllGuilds.Keep(visit, file);
        }
        visit.Profile.Guild = null;
        // HasNews ignores 0, so this stops the news of a guild he no longer belongs to.
        visit.Notes.GuildNewsAt = 0;
        visit.Answer["guild"] = new { };
    }

    /// <summary>Sends the player the current state of his guild.</summary>
    public static void Tell(Visit visit, StoredGuild file)
    {
        visit.Profile.Guild = AllGuilds.Describe(visit, file);
        // Depends on LivedUntil and Invited, so call Tell after changing the guild, or the next
        // news is set by old values.
        visit.Notes.GuildNewsAt = GuildNews.NextNews(file);
        visit.Answer["guild"] = visit.Profile.Guild;
    }

    /// <summary>
    /// Doesn't check for room, invitation or medals; the callers do that first.
    /// </summary>
    public static void Enter(Visit visit, StoredGuild file, string playerId)
    {
        // The missed hours are simulated before he is added. The other way round, they would be
        // played as if he had been a member all the time.
        GuildNews.GoOn(visit, file);
        Add(visit, file, playerId, visit.Now);
        AllGuilds.Keep(visit, file);
        // The rest concerns only the player himself: once he is in a guild, his open requests and
        // invitations are void.
        if (playerId != visit.Profile.PlayerId) return;
        visit.Notes.GuildAsked.Clear();
        visit.Notes.GuildJoined = visit.Now;
        visit.Profile.GuildInvites?.Clear();
        visit.Profile.Guild = file.Guild;
    }

    /// <summary>
    /// Somebody who is a member already is set back to the lowest rank given here, so call this
    /// only for newcomers.
    /// </summary>
    public static void Add(Visit visit, StoredGuild file, string playerId, long at)
    {
        file.Guild.MemberRanks[playerId] = MemberRank.member;
        GuildWall.Write(visit, file, at, WallMessageType.PlayerJoined, new GuildWallMessagePlayerJoined
        {
            PlayerName = AllGuilds.NameOf(visit, playerId),
        });
    }

    /// <summary>
    /// The request stays in Asking, and on the wall, until LeadGuild.Approve answers it.
    /// </summary>
    public static void Knock(Visit visit, StoredGuild file, string playerId, long at)
    {
        file.Asking.Add(playerId);
        GuildWall.Write(visit, file, at, WallMessageType.JoinRequest, new GuildWallMessageRequestInvite
        {
            PlayerId = playerId,
            PlayerName = AllGuilds.NameOf(visit, playerId),
        });
    }

    /// <summary>With each new level, another guild invites a player who is in none.</summary>
    public static void Woo(Visit visit)
    {
        var profile = visit.Profile;
        profile.GuildInvites ??= [];
        // Expired invitations go first, as a single one left over would prevent a new one below.
        profile.GuildInvites.RemoveAll(invite => invite.ExpireTs <= visit.Now);
        if (!profile.GuildsUnlocked
            || profile.Guild is not null
            || profile.GuildInvites.Count > 0
            || visit.Notes.WooedAtLevel >= profile.Level)
        {
            return;
        }
        // Noted before the search, so a level is used up even if no guild fits. The next chance
        // comes with the next level.
        visit.Notes.WooedAtLevel = profile.Level;
        // The join method isn't looked at, so an invitation can also come from a private guild.
        var guilds = AllGuilds.All(visit)
            .Where(file =>
                file.Guild.MemberRanks.Count < GuildUtilities.MaxGuildMemberCount && file.Guild.MedalRequirement <= profile.Medals)
            .ToList();
        if (guilds.Count == 0) return;
        var guild = visit.Roll("wooed").Pick(guilds).Guild;
        // The first member in the list is named as the sender, which needs a guild with at least
        // one. The invitation lasts 7 days, or 604,800,000 milliseconds.
        profile.GuildInvites.Add(new()
        {
            GuildId = guild.Hash,
            SenderId = guild.MemberRanks.First().Key,
            ReceiverId = profile.PlayerId,
            InviteType = InviteType.Invited,
            CreatedTs = visit.Now,
            ExpireTs = visit.Now + 7 * 24 * 60 * Minute,
        });
    }

    /// <summary>
    /// Shared by Join and Ask: the player must be without a guild and have unlocked guilds before
    /// the hash is looked up.
    /// </summary>
    static StoredGuild Seek(Visit visit, string hash)
    {
        if (visit.Profile.Guild is not null) throw new Refusal("GUILD_ALREADY_IN_GUILD", "he is in a guild already");
        if (!visit.Profile.GuildsUnlocked) throw new Refusal("PERMISSION_DENIED", "he hasn't unlocked guilds");
        return AllGuilds.Find(visit, hash);
    }

    /// <summary>
    /// The dice are chosen by the rival's number and the half hour, and one roll in six means he is
    /// here. Somebody who is no rival counts as absent.
    /// </summary>
    static bool IsHere(Visit visit, string id) =>
        visit.Rivals.Named(id, visit.Now) is { } rival && visit.Chance.For("here", rival.Number, visit.Now / (30 * Minute)).Next(6) == 0;
}
