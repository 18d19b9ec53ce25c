using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Simulates the computed members of a guild hour by hour: they write, donate, join and are promoted.</summary>
static class GuildNews
{
    const long Hour = 3_600_000;
    const int HoursToCatchUp = 7 * 24, ChanceToTalk = 20;

    /// <summary>Simulates the guild up to the end of the current hour.</summary>
    public static void GoOn(Visit visit, StoredGuild file)
    {
        var now = visit.Now / Hour;
        if (file.LivedUntil > now) return;
        for (var hour = Math.Max(file.LivedUntil, now - HoursToCatchUp); hour <= now; hour++) Live(visit, file, hour);
        file.LivedUntil = now + 1;
        AllGuilds.Keep(visit, file);
    }

    /// <summary>Guilds that the player has left live on, too, so that he is shown what he would find there.</summary>
    public static void GoOnEverywhere(Visit visit)
    {
        foreach (var file in AllGuilds.Kept(visit)) GoOn(visit, file);
    }

    /// <summary>Sends the player what has happened since: answers to his requests to join, and news of his own guild.</summary>
    [Answers("GuildNews", ProfileShape.Core)]
    public static void News(Visit visit, Fields request)
    {
        foreach (var (hash, at) in visit.Notes.GuildAsked.ToArray())
        {
            if (at > visit.Now) continue;
            visit.Notes.GuildAsked.Remove(hash);
            var file = AllGuilds.Find(visit, hash);
            if (visit.Profile.Guild is null && file.Guild.MemberRanks.Count < GuildUtilities.MaxGuildMemberCount)
                JoinGuild.Enter(visit, file, visit.Profile.PlayerId!);
        }
        if (visit.Profile.Guild is null) return;
        var own = AllGuilds.Own(visit);
        GoOn(visit, own);
        foreach (var (id, at) in own.Invited.ToArray())
        {
            if (at > visit.Now) continue;
            own.Invited.Remove(id);
            if (own.Guild.MemberRanks.Count < GuildUtilities.MaxGuildMemberCount) JoinGuild.Enter(visit, own, id);
            AllGuilds.Keep(visit, own);
        }
        JoinGuild.Tell(visit, own);
        visit.Answer["dataGenerationTime"] = visit.Now;
    }

    public static bool HasNews(Notes notes, long now) =>
        notes.GuildAsked.Values.Any(at => at <= now) || notes.GuildNewsAt is > 0 and var next && next <= now;

    /// <summary>When the client should next be told about its guild.</summary>
    public static long NextNews(StoredGuild file) =>
        Math.Min(file.LivedUntil * Hour, file.Invited.Values.DefaultIfEmpty(long.MaxValue).Min());

    static void Live(Visit visit, StoredGuild file, long hour)
    {
        var (guild, dice) = (file.Guild, visit.Chance.For("guild life", file.Number, hour));
        if (dice.Next(100) < ChanceToTalk)
        {
            var at = hour * Hour + dice.Next((int)Hour);
            GuildWall.TalkAmong(visit, file).Begin(at, Gossip.OfGuild(visit, file, at), dice);
        }
        WeeklyGuildVault.LiveOn(visit, file, hour * Hour);
        if (guild.MemberRanks.ContainsKey(visit.Profile.PlayerId!)) GateKeepers.Watch(visit, file, hour * Hour);
        if (hour % 24 == file.Number % 24) Day(visit, file, hour * Hour, dice);
    }

    /// <summary>Once a day a computed player asks to join, and the player himself may be promoted.</summary>
    static void Day(Visit visit, StoredGuild file, long at, Dice dice)
    {
        var (guild, own) = (file.Guild, visit.Profile.PlayerId!);
        var isMember = guild.MemberRanks.TryGetValue(own, out var rank);
        if (at / Hour > file.DrawnAt
            && guild.MemberRanks.Count < GuildUtilities.MaxGuildMemberCount - 2 && guild.JoinMethod != "private")
        {
            var newcomer = AllGuilds.Stranger(visit, dice, file).Id;
            if (guild.JoinMethod == "open" && isMember && LeadGuild.MayDo(rank, GuildAction.inviteToGuild))
                JoinGuild.Knock(visit, file, newcomer, at);
            else JoinGuild.Add(visit, file, newcomer, at);
        }
        if (!isMember || rank >= MemberRank.officer || dice.Next(3) > 0 || at < visit.Notes.GuildJoined + 12 * Hour) return;
        LeadGuild.SetRank(visit, file, own, rank + 1, guild.MemberRanks.MaxBy(member => member.Value).Key, at);
    }
}
