/*
 * Finds, founds, stores and describes guilds. A guild comes either from its JSON in the database
 * or, if its number is below Guilds and nothing is stored, from Draw; the stored version goes
 * first. Find, Own and GuildOf build on TryFind. Callers change the StoredGuild they receive and
 * have to pass it to Keep, or the change is lost. Describe fills in what depends on the player who
 * asks.
 */
using System.Text.Json;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// All guilds. A guild of computed players is computed from its number; as soon as the player has to do with it, it is stored.
/// </summary>
static class AllGuilds
{
    /// <summary>
    /// Computed players 0 to 3599 are dealt out in blocks of 30, so guild 2 has the numbers 60 to
    /// 89. Hashes count from 100, so guild 2 has 102 in its hash.
    /// </summary>
    const int Guilds = 120, Chairs = 30, FirstHash = 100;
    /// <summary>
    /// In milliseconds, like the timestamps they are used with.
    /// </summary>
    const long Hour = 3_600_000, Day = 24 * Hour;

    /// <summary>Tells the client that its own guild is meant.</summary>
    static readonly JsonElement Nothing = JsonElement.Parse("null");

    public static IEnumerable<StoredGuild> All(Visit visit)
    {
        var kept = Kept(visit);
        // Stored guilds replace the computed ones of the same number. The rest are drawn only as
        // the caller enumerates them, and again at each enumeration.
        return kept.Concat(
            Enumerable.Range(0, Guilds).Where(number => !kept.Exists(file => file.Number == number)).Select(number => Draw(visit, number)));
    }

    /// <summary>Those that the player has been in.</summary>
    public static List<StoredGuild> Kept(Visit visit) =>
        visit.Database.Rows("SELECT data FROM guild", row => ModelJson.Read<StoredGuild>(row.GetString(0)));

    /// <summary>
    /// For hashes that have to exist; TryFind gives null instead.
    /// </summary>
    public static StoredGuild Find(Visit visit, string hash) =>
        TryFind(visit, hash) ?? throw new Refusal("GUILD_NOT_FOUND", $"no guild {hash}", new { hash });

    /// <summary>The guild of the player who asks. Players can change only their own guild, whatever the request names.</summary>
    public static StoredGuild Own(Visit visit) =>
        visit.Profile.Guild?.Hash is { } hash
            ? Find(visit, hash)
            : throw new Refusal("GUILD_NOT_FOUND", "the player has no guild", Nothing);

    /// <summary>
    /// The hash is the key, so an earlier version of the same guild is replaced as a whole.
    /// </summary>
    public static void Keep(Visit visit, StoredGuild file) =>
        visit.Database.Execute("INSERT OR REPLACE INTO guild VALUES(?1, ?2)", file.Guild.Hash, ModelJson.Write(file));

    /// <summary>Deletes a guild when its last member has left.</summary>
    public static void Close(Visit visit, StoredGuild file)
    {
        visit.Database.Execute("DELETE FROM guild WHERE hash = ?1", file.Guild.Hash);
        // The tables aren't linked by a foreign key, so the messages have to be deleted
        // separately.
        visit.Database.Execute("DELETE FROM guild_message WHERE guild = ?1", file.Guild.Hash);
    }

    /// <summary>Makes a new guild. The caller has to store it.</summary>
    public static StoredGuild Found(Visit visit, Guild guild)
    {
        // Starts past the computed numbers: with three stored guilds the first try is 123, hashed
        // with 223. The count can point at a number in use once guilds have been deleted, so the
        // loop goes on until the hash is free.
        var number = Guilds + (int)visit.Database.Value<long>("SELECT count(*) FROM guild");
        while (TryFind(visit, GuildNames.Hash(guild.Name!, FirstHash + number)) is not null) number++;
        guild.Hash = GuildNames.Hash(guild.Name!, FirstHash + number);
        (guild.CreatedTs, guild.CreatedPlayerId, guild.UtcOffset) = (visit.Now, visit.Profile.PlayerId, visit.Profile.UtcOffset);
        return new() { Number = number, Guild = guild, LivedUntil = visit.Now / Hour + 1 };
    }

    /// <summary>The guild as the player who asks gets to see it.</summary>
    public static Guild Describe(Visit visit, StoredGuild file, bool withMembers = true)
    {
        // Writes into the guild of the given file and returns that same object, so a later Keep
        // stores these fields too.
        var (guild, own) = (file.Guild, visit.Profile.PlayerId);
        // Members without information drop out here, so the count and the medals below cover only
        // those that can be shown.
        List<MemberInfo> members = [.. guild.MemberRanks.Select(member => InfoOf(visit, member.Key, member.Value)).OfType<MemberInfo>()];
        (guild.MemberCount, guild.GuildMedals) = (members.Count, members.Sum(member => member.Medals));
        // The count and the medals stay right without the list, as they were taken from it before.
        guild.MemberInfo = withMembers ? members : [];
        // Also true while his own request to join is recorded; only a real invitation sets
        // InviteApproved.
        guild.HasInvite = visit.Notes.GuildAsked.ContainsKey(guild.Hash!) || IsInvited(visit, guild.Hash!);
        guild.InviteApproved = IsInvited(visit, guild.Hash!);
        guild.PendingJoinRequestCount = file.Asking.Count;
        // Wall dates and, further down, gate keeper damage are filled in for members only.
        if (own is not null && guild.MemberRanks.ContainsKey(own)) guild.LatestWallPostDate = GuildWall.Latest(visit, guild.Hash!);
        WeeklyGuildVault.Fill(visit, file);
        if (own is not null && guild.MemberRanks.ContainsKey(own))
        {
            guild.GateKeeper1 = GateKeepers.DamageOf(visit, file, EventType.GateKeeper1);
            guild.GateKeeper2 = GateKeepers.DamageOf(visit, file, EventType.GateKeeper2);
        }
        return guild;
    }

    /// <summary>
    /// A player without a list of invitations has none.
    /// </summary>
    public static bool IsInvited(Visit visit, string hash) => visit.Profile.GuildInvites?.Exists(invite => invite.GuildId == hash) == true;

    public static string NameOf(Visit visit, string playerId) =>
        playerId == visit.Profile.PlayerId ? visit.Profile.PlayerName ?? ""
        : visit.Rivals.Named(playerId, visit.Now) is { } rival ? visit.Rivals.NameOf(rival) : "";

    /// <summary>The guild of a computed player, or null.</summary>
    public static Guild? GuildOf(Visit visit, Rival rival)
    {
        // Stored guilds are searched first, because a computed player may have joined one that his
        // number doesn't lead to.
        var joined = visit.Database.Value<string>(
            "SELECT data FROM guild WHERE data -> '$.guild.memberRanks' ->> ?1 IS NOT NULL", rival.Id);
        // Otherwise his number gives the guild: 75 / 30 is 2. From 3600 on, computed players have
        // no chair in any drawn guild.
        var file = joined is not null ? ModelJson.Read<StoredGuild>(joined)
            : rival.Number < Guilds * Chairs ? TryFind(visit, HashOf(rival.Number / Chairs))
            : null;
        // A number within the block doesn't prove membership, as a guild may have fewer than 30
        // members or have lost this one.
        return file?.Guild.MemberRanks.ContainsKey(rival.Id) == true ? file.Guild : null;
    }

    /// <summary>A computed player who is in no guild.</summary>
    public static Rival Stranger(Visit visit, Dice dice, StoredGuild file)
    {
        while (true)
        {
            var rival = visit.Rivals.At(Rivals.Anybody(dice), visit.Now);
            // Numbers below 3600 are passed over even if their guild left that chair empty.
            // Members of this guild and those already asking to join it are passed over too.
            if (rival.Number >= Guilds * Chairs && !file.Guild.MemberRanks.ContainsKey(rival.Id) && !file.Asking.Contains(rival.Id))
                return rival;
        }
    }

    public static StoredGuild? TryFind(Visit visit, string hash)
    {
        if (visit.Database.Value<string>("SELECT data FROM guild WHERE hash = ?1", hash) is { } kept)
            return ModelJson.Read<StoredGuild>(kept);
        // Reads the number from the first digit to the end of the hash. Without a digit the span
        // is empty, parsing fails and the result is null.
        if (!int.TryParse(
            hash.AsSpan(hash.AsSpan().IndexOfAnyInRange('0', '9') is >= 0 and var digits ? digits : hash.Length), out var number))
        {
            return null;
        }
        // Only 100 to 219 belong to computed guilds. The hash is built again and compared, so a
        // right number behind a wrong name finds nothing.
        return number - FirstHash is >= 0 and < Guilds and var drawn && HashOf(drawn) == hash ? Draw(visit, drawn) : null;
    }

    static StoredGuild Draw(Visit visit, int number)
    {
        // The draws below share these dice, so adding, removing or moving one changes what the
        // later ones yield. UnlockedBiome has dice of its own and stays out of that order.
        var dice = visit.Chance.For("guild", number);
        var name = GuildNames.Name(number);
        // At most 28 members, or 30 for one guild in eight. Sorting by medals makes the index the
        // place that RankAt turns into a rank.
        var members = Enumerable.Range(number * Chairs, dice.Between(12, dice.Next(8) == 0 ? Chairs : Chairs - 2))
            .Select(member => visit.Rivals.At(member, visit.Now)).OrderByDescending(member => member.Medals).ToList();
        // The medal requirement is rounded down to a multiple of 250 by integer division: 1130 /
        // 250 * 250 gives 1000.
        return new()
        {
            Number = number,
            LivedUntil = (visit.Now - 2 * Day) / Hour,
            DrawnAt = visit.Now / Hour,
            Guild = new()
            {
                Name = name,
                Hash = HashOf(number),
                Description = GuildNames.Description(number, visit.Notes.Language),
                JoinMethod = dice.Next(10) switch { < 6 => "auto", < 9 => "open", _ => "private" },
                RegionId = dice.Pick(Tables.Regions.Rows).Id,
                Banner = GuildNames.Banner(dice),
                // as many as one of its members has, though not the best of them
                MedalRequirement = members[dice.Between(members.Count / 5, members.Count - 1)].Medals / 250 * 250,
                MemberRanks = members.Index().ToDictionary(member => member.Item.Id, member => RankAt(member.Index)),
                CreatedTs = visit.Now - dice.Between(60, 900) * Day,
                UtcOffset = visit.Profile.UtcOffset,
                UnlockedBiome = visit.Chance.For("guild lands", number).Next(10) switch { < 5 => 1, < 9 => 2, _ => 3 },
            },
        };
    }

    static string HashOf(int drawn) => GuildNames.Hash(GuildNames.Name(drawn), FirstHash + drawn);

    /// <summary>
    /// Places count from 0, so there are three officers, at 2 to 4, and five veterans, at 5 to 9.
    /// </summary>
    static MemberRank RankAt(int place) => place switch
    {
        0 => MemberRank.leader,
        1 => MemberRank.coLeader,
        < 5 => MemberRank.officer,
        < 10 => MemberRank.veteran,
        _ => MemberRank.member,
    };

    /// <summary>Null for another player of this machine, who isn't signed in.</summary>
    static MemberInfo? InfoOf(Visit visit, string id, MemberRank rank)
    {
        // The player who asks is described from his profile, everybody else from the computed
        // players.
        if (id == visit.Profile.PlayerId)
        {
            return new()
            {
                PlayerId = id,
                Rank = rank,
                Name = visit.Profile.PlayerName,
                Avatar = visit.Profile.Avatar,
                Level = visit.Profile.Level,
                Medals = visit.Profile.Medals,
                LeagueLevel = visit.Profile.LeagueLevel,
            };
        }
        return visit.Rivals.Named(id, visit.Now) is { } rival
            ? new()
            {
                PlayerId = id,
                Rank = rank,
                Name = visit.Rivals.NameOf(rival),
                Avatar = visit.Rivals.AvatarOf(rival),
                Level = rival.Level,
                Medals = rival.Medals,
                LeagueLevel = rival.LeagueLevel,
            }
            : null;
    }
}
