/*
 * Lets a player found a guild and, as far as his rank allows, change its settings and its members.
 * LeastRank holds the lowest rank for each action: MayDo checks the action alone, and MayActOn
 * also compares the two members and the new rank. The requests follow one pattern: check and throw
 * a Refusal, change the guild, report on the wall where members are concerned, save with
 * AllGuilds.Keep, then refresh the profile with JoinGuild.Tell. Computed players who are invited
 * join later, when GuildNews.News finds their time has come.
 */
using System.Text.Json;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Creating and managing a guild. Each rank may do everything that lower ranks may, and more.</summary>
static class LeadGuild
{
    const int Founders = 5, ShortestName = 3, LongestName = 24;

    /// <summary>
    /// An action that is to be checked needs an entry here, because MayDo reads it with the
    /// indexer, which throws if the key is missing.
    /// </summary>
    static readonly Dictionary<GuildAction, MemberRank> LeastRank = new()
    {
        [GuildAction.inviteToGuild] = MemberRank.veteran,
        [GuildAction.updateMotd] = MemberRank.officer,
        [GuildAction.changeMedalRequirement] = MemberRank.officer,
        [GuildAction.kickMember] = MemberRank.officer,
        [GuildAction.changeMemberRank] = MemberRank.officer,
        [GuildAction.updateDescription] = MemberRank.coLeader,
        [GuildAction.changeJoinMethod] = MemberRank.coLeader,
        [GuildAction.updateBanner] = MemberRank.coLeader,
        [GuildAction.changeRegion] = MemberRank.coLeader,
        [GuildAction.updateName] = MemberRank.leader,
    };

    /// <summary>
    /// Relies on the ranks being declared in ascending order.
    /// </summary>
    public static bool MayDo(MemberRank rank, GuildAction action) => rank >= LeastRank[action];

    /// <summary>
    /// Answers for several actions at once whether they would be allowed, without doing them. Each
    /// answer repeats the action and its metadata, so that the client can match it to the question.
    /// </summary>
    [Answers("CheckForPermission")]
    public static void CheckForPermission(Visit visit, Fields request)
    {
        var guild = AllGuilds.Own(visit).Guild;
        visit.Answer["hasPermission"] = request.Objects("actions").Select(asked =>
        {
            var (action, about) = (Action(asked.Text("action")), asked.Object("metaData"));
            // The person concerned goes by one of two names, depending on the action. Without one,
            // only the player's rank is checked; with one, the full rules of MayActOn apply.
            var on = about.Has("kickee") ? about.Text("kickee") : about.Has("actingOnId") ? about.Text("actingOnId") : null;
            var rank = about.Has("newRank") ? Rank(about.Text("newRank")) : (MemberRank?)null;
            return new
            {
                action = asked.Text("action"),
                metaData = JsonElement.Parse(asked.Raw("metaData")),
                result = on is null ? MayDo(OwnRank(visit, guild), action) : MayActOn(visit, guild, action, on, rank),
            };
        }).ToList();
    }

    [Answers("CreateGuild", ProfileShape.Core)]
    public static void Create(Visit visit, Fields request)
    {
        if (visit.Profile.Guild is not null) throw new Refusal("GUILD_ALREADY_IN_GUILD", "he is in a guild already");
        if (visit.Profile.Level < Tuning.Unlocks.GuildCreation)
            throw new Refusal("GUILD_VALIDATION_FAILED", "$UNLOCK_MESSAGE_GUILDCREATION");
        var (wanted, guild) = (request.Object("guildInfo"), new Guild { JoinMethod = "auto", Description = "" });
        // Change skips fields that are missing, so without this check a guild could be founded
        // without a name.
        if (!wanted.Has("name")) throw new Refusal("GUILD_VALIDATION_FAILED", "$GUILD_NAME_ERROR");
        // He counts as leader here, though he isn't a member yet, so that each field may be set.
        // This comes before the charge, so a refused name costs nothing.
        Change(visit, guild, wanted, MemberRank.leader);
        visit.Charge(CurrencyType.Gold, Tuning.Game.GuildCreateCost, request.Costs(), "guild");
        var file = AllGuilds.Found(visit, guild);
        // Enter gives him the rank of a plain member, so he can only be made leader after it.
        JoinGuild.Enter(visit, file, visit.Profile.PlayerId!);
        guild.MemberRanks[visit.Profile.PlayerId!] = MemberRank.leader;
        // a new guild begins with some computed members
        var dice = visit.Roll("founders");
        // Each founder gets his own time, 5 to 300 seconds from now, and joins when News finds it
        // has passed, so they arrive one after another. This must come before Tell, which sets the
        // next news to the earliest of these times.
        for (var i = 0; i < Founders; i++) file.Invited[AllGuilds.Stranger(visit, dice, file).Id] = visit.Now + dice.Between(5, 300) * 1000;
        AllGuilds.Keep(visit, file);
        JoinGuild.Tell(visit, file);
        if (visit.Profile.KingdomMap?.FortressInfo is not null)
            MapLog.Write(visit, KingdomEventType.map_NewGuild, visit.Now, new() { GuildName = guild.Name });
    }

    [Answers("UpdateGuild", ProfileShape.Core)]
    public static void Update(Visit visit, Fields request)
    {
        var file = AllGuilds.Own(visit);
        // If a wish is refused, Change throws, and neither Keep nor Tell is reached.
        Change(visit, file.Guild, request.Object("guildInfo"), OwnRank(visit, file.Guild));
        AllGuilds.Keep(visit, file);
        JoinGuild.Tell(visit, file);
    }

    [Answers("ApproveGuildInvite", ProfileShape.Core)]
    public static void Approve(Visit visit, Fields request)
    {
        var (file, id) = (Allowed(visit), request.Text("inviteePlayerId"));
        // Refuses a request that has been answered already, as it leaves Asking with the first
        // answer.
        if (!file.Asking.Contains(id)) throw Refusal.TooLate($"{id} hasn't asked to join");
        if (request.Flag("approved"))
        {
            // Thrown before the request is removed, so it stays open and can be approved once
            // there is room.
            if (file.Guild.MemberRanks.Count >= GuildUtilities.MaxGuildMemberCount)
                throw new Refusal("GUILD_MAX_MEMBERS_REACHED", "the guild is full");
            JoinGuild.Add(visit, file, id, visit.Now);
        }
        else
        {
            // A rejection is reported here, while an approval is reported by JoinGuild.Add.
            GuildWall.Write(visit, file, visit.Now, WallMessageType.PlayerInviteRejected, new GuildWallMessagePlayerInviteRejected
            {
                DisplayName = AllGuilds.NameOf(visit, id),
                RespondingPlayer = visit.Profile.PlayerName,
            });
        }
        file.Asking.Remove(id);
        // removes the request from the wall, since it has been answered
        visit.Database.Execute(
            "DELETE FROM guild_message WHERE guild = ?1 AND message ->> '$.type' = ?2 AND message ->> '$.data.playerId' = ?3",
            file.Guild.Hash,
            (int)WallMessageType.JoinRequest,
            id);
        // Saves the new member and the answered request together.
        AllGuilds.Keep(visit, file);
        JoinGuild.Tell(visit, file);
    }

    [Answers("InviteToGuild")]
    public static void Invite(Visit visit, Fields request)
    {
        var (file, id) = (Allowed(visit), request.Text("receiverId"));
        // Only players known as rivals can be invited, since they are the ones who can join by
        // themselves later.
        if (visit.Rivals.Named(id, visit.Now) is null) throw new Refusal("PLAYER_NOT_FOUND", $"there is no player {id}");
        if (file.Guild.MemberRanks.ContainsKey(id)) throw new Refusal("GUILD_ALREADY_IN_GUILD", $"{id} is in a guild already");
        // TryAdd comes last, so the invitation is only entered if he hasn't asked himself. He
        // joins 30 to 600 seconds later, provided there is still room; if the guild is full by
        // then, News drops the invitation.
        if (file.Asking.Contains(id) || !file.Invited.TryAdd(id, visit.Now + visit.Roll("invited").Between(30, 600) * 1000))
            throw new Refusal("GUILD_PLAYER_ALREADY_INVITED", $"{id} has asked to join or is invited already");
        GuildWall.Write(visit, file, visit.Now, WallMessageType.PlayerInvited, new GuildWallMessagePlayerInvited
        {
            DisplayName = AllGuilds.NameOf(visit, id),
            SenderName = visit.Profile.PlayerName,
        });
        AllGuilds.Keep(visit, file);
        // Tell isn't called here, so the time is set directly. Otherwise the client would hear of
        // somebody who joins after 90 seconds only with the next hour's news.
        visit.Notes.GuildNewsAt = GuildNews.NextNews(file);
    }

    /// <summary>The invitation of that neighbour to the player's guild, or null.</summary>
    public static GuildInvite? InvitationTo(Visit visit, string id) =>
        visit.Profile.Guild?.Hash is { } hash && AllGuilds.TryFind(visit, hash)?.Invited.ContainsKey(id) == true
            ? new() { GuildId = hash, SenderId = visit.Profile.PlayerId, ReceiverId = id, InviteType = InviteType.Invited }
            : null;

    [Answers("RescindGuildInvite")]
    public static void Rescind(Visit visit, Fields request)
    {
        var (file, id) = (Allowed(visit), request.Text("receiverId"));
        // Remove both checks and withdraws. Once he has joined, he is no longer in Invited, and it
        // is too late.
        if (!file.Invited.Remove(id)) throw Refusal.TooLate($"{id} isn't invited");
        GuildWall.Write(visit, file, visit.Now, WallMessageType.JoinRequestRescinded, new GuildWallMessageJoinRequestRescinded
        {
            ReceiverDisplayname = AllGuilds.NameOf(visit, id),
            AdminDisplayName = visit.Profile.PlayerName,
        });
        AllGuilds.Keep(visit, file);
    }

    [Answers("KickGuildMember", ProfileShape.Core)]
    public static void Kick(Visit visit, Fields request)
    {
        var (file, id) = (AllGuilds.Own(visit), request.Text("kickeePlayerId"));
        // Also refuses somebody who isn't a member and the player himself, who has to use Leave.
        if (!MayActOn(visit, file.Guild, GuildAction.kickMember, id, null))
            throw new Refusal("PERMISSION_DENIED", $"he may not remove {id}");
        // what he has given stays in the guild's vault
        WeeklyGuildVault.Fill(visit, file);
        file.Guild.MemberRanks.Remove(id);
        GuildWall.Write(visit, file, visit.Now, WallMessageType.PlayerKicked, new GuildWallMessagePlayerKicked
        {
            KickeePlayerName = AllGuilds.NameOf(visit, id),
            KickerPlayerName = visit.Profile.PlayerName,
        });
        AllGuilds.Keep(visit, file);
        JoinGuild.Tell(visit, file);
    }

    [Answers("ChangeMemberRank", ProfileShape.Core)]
    public static void ChangeRank(Visit visit, Fields request)
    {
        var (file, id, rank) = (AllGuilds.Own(visit), request.Text("actingOnId"), Rank(request.Text("newRank")));
        // Must be checked before the ranks change: the demotion below lowers the player's own
        // rank, and he could then no longer name a leader.
        if (!MayActOn(visit, file.Guild, GuildAction.changeMemberRank, id, rank))
            throw new Refusal("PERMISSION_DENIED", $"he may not make {id} {rank}");
        // a guild has one leader: naming another one demotes the player
        if (rank == MemberRank.leader) file.Guild.MemberRanks[visit.Profile.PlayerId!] = MemberRank.coLeader;
        SetRank(visit, file, id, rank, visit.Profile.PlayerId!, visit.Now);
        AllGuilds.Keep(visit, file);
        JoinGuild.Tell(visit, file);
        // Comes after Tell, which puts the new state into the profile that is sent here.
        visit.Push("GuildSync", new { dataGenerationTime = visit.Now, guild = visit.Profile.Guild });
    }

    /// <summary>
    /// Sets the rank without asking for permission, so the caller has to check first and save
    /// afterwards. The id must belong to a member, or reading the old rank throws. GuildNews also
    /// uses it for promotions, with the time of the simulated hour.
    /// </summary>
    public static void SetRank(Visit visit, StoredGuild file, string id, MemberRank rank, string by, long at)
    {
        // Written before the change, because OldRank is read from the guild.
        GuildWall.Write(visit, file, at, WallMessageType.PlayerRankChanged, new GuildWallMessageRoleChange
        {
            PlayerName = AllGuilds.NameOf(visit, id),
            RequesterName = AllGuilds.NameOf(visit, by),
            NewRank = rank,
            OldRank = file.Guild.MemberRanks[id],
        });
        file.Guild.MemberRanks[id] = rank;
    }

    /// <summary>
    /// Somebody who isn't in the list gets the enum's zero value rather than an error.
    /// </summary>
    static MemberRank OwnRank(Visit visit, Guild guild) => guild.MemberRanks.GetValueOrDefault(visit.Profile.PlayerId!);

    /// <summary>
    /// The common guard of Approve, Invite and Rescind: one permission covers answering, inviting
    /// and withdrawing.
    /// </summary>
    static StoredGuild Allowed(Visit visit)
    {
        var file = AllGuilds.Own(visit);
        return MayDo(OwnRank(visit, file.Guild), GuildAction.inviteToGuild)
            ? file
            : throw new Refusal("PERMISSION_DENIED", $"his rank doesn't allow {GuildAction.inviteToGuild}");
    }

    /// <summary>
    /// Members can only be changed by those of a higher rank, and not be promoted to the same rank; only a leader can name another leader.
    /// </summary>
    static bool MayActOn(Visit visit, Guild guild, GuildAction action, string id, MemberRank? rank)
    {
        var own = OwnRank(visit, guild);
        // The new rank must differ from the present one and be lower than the player's own, so an
        // officer can't make anybody an officer. A leader is exempt from the second part, which
        // lets him hand over the guild. With null, as for a removal, the new rank isn't looked at.
        return MayDo(own, action) && id != visit.Profile.PlayerId && guild.MemberRanks.TryGetValue(id, out var his) && his < own
            && (rank is null || rank != his && (rank < own || own == MemberRank.leader));
    }

    /// <summary>Takes over the values that the player's rank allows him to change. If one value is invalid, nothing changes.</summary>
    static void Change(Visit visit, Guild guild, Fields wanted, MemberRank rank)
    {
        if (Asks("name", GuildAction.updateName))
        {
            var name = wanted.Text("name").Trim();
            // Spaces at the ends don't count: 3 to 24 characters must remain.
            if (name.Length is < ShortestName or > LongestName || name.Any(char.IsControl))
                throw new Refusal("GUILD_VALIDATION_FAILED", "$ERROR_MSG_GUILD_NAME_LENGTH");
            if (!WordList.Allows(name)) throw new Refusal("GUILD_VALIDATION_FAILED", "$ERROR_MSG_PROFANE_PLAYER_NAME");
            // Names are compared without regard to case. The guild itself is left out, so it can
            // keep its name or change only its capitals.
            if (AllGuilds.All(visit)
                .Any(file => file.Guild.Hash != guild.Hash && string.Equals(file.Guild.Name, name, StringComparison.OrdinalIgnoreCase)))
            {
                throw new Refusal("GUILD_VALIDATION_FAILED", "$ERROR_MSG_GUILD_NAME_TAKEN");
            }
            guild.Name = name;
        }
        if (Asks("description", GuildAction.updateDescription))
        {
            var words = wanted.Text("description").Trim();
            // An empty description passes, which is how it can be cleared.
            if (words.Length > Tuning.Game.GuildDescriptionMaxLength)
                throw new Refusal("GUILD_VALIDATION_FAILED", "$ERROR_MSG_GUILD_DESCRIPTION_LENGTH");
            if (!WordList.Allows(words)) throw new Refusal("GUILD_VALIDATION_FAILED", "$ERROR_MSG_PROFANE_GUILD_MESSAGE");
            guild.Description = words;
        }
        if (Asks("joinMethod", GuildAction.changeJoinMethod))
        {
            // The spelling must match exactly, because the other classes compare the join method
            // with these same strings.
            guild.JoinMethod = wanted.Text("joinMethod") is "open" or "private" or "auto"
                ? wanted.Text("joinMethod")
                : throw Refusal.BadData("no such way to join");
        }
        if (Asks("medalRequirement", GuildAction.changeMedalRequirement))
            guild.MedalRequirement = Math.Clamp(wanted.Number("medalRequirement"), 0, Constants.GuildMedalRequirements[^1]);
        // An unknown region has no entry in the table, so Find gives null and the request is
        // refused.
        if (Asks("regionId", GuildAction.changeRegion))
            guild.RegionId = Tables.Regions.Find(wanted.Number("regionId"))?.Id ?? throw Refusal.BadData("no such region");
        if (Asks("banner", GuildAction.updateBanner)) guild.Banner = wanted.Read<Banner>("banner");

        // A missing field gives false and is skipped. A field beyond the player's rank throws,
        // even if its value is the present one, so the client should send only what he may change.
        bool Asks(string field, GuildAction action) =>
            wanted.Has(field) && (MayDo(rank, action) ? true : throw new Refusal("PERMISSION_DENIED", $"his rank doesn't allow {action}"));
    }

    /// <summary>
    /// TryParse also accepts digits, even for numbers that name no action, so IsDefined is needed
    /// to refuse those.
    /// </summary>
    static GuildAction Action(string name) =>
        Enum.TryParse<GuildAction>(name, out var action) && Enum.IsDefined(action) ? action : throw Refusal.BadData($"no action {name}");
    /// <summary>
    /// Count is the end marker of the enum and no rank, so it is refused together with everything
    /// above it.
    /// </summary>
    static MemberRank Rank(string name) =>
        Enum.TryParse<MemberRank>(name, out var rank) && rank < MemberRank.Count ? rank : throw Refusal.BadData($"no rank {name}");
}
