/*
 * Plays through guild life from the client's side: searching, joining, chatting, founding,
 * admitting, donating and leaving. Enter signs a player in and sets his level, then requests go
 * through Ask, and the results are read from the answer, the client's profile or the service's
 * House. Some things happen without a request of the player, so tests move the clock with PassTime
 * and run Frames before they look. Values set by hand on House.Profile exist only in the service
 * until an answer carries them over, which is why gold and level are set on both sides.
 */
using Microsoft.Data.Sqlite;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

public class GuildTests : HouseTest
{
    /// <summary>
    /// Read anew at each use, because Restart clears the profile and the next sign-in brings
    /// another object.
    /// </summary>
    static PlayerProfile Player => LocalPlayer.LocalProfile;

    [Fact]
    public void APlayerFindsAGuildJoinsItAndHearsAnAnswerToWhatHeWrites()
    {
        Enter(level: 5);
        // The first hit is enough, but there must be one: an empty result throws at the index.
        var guild = Search(new() { JoinMethod = "auto", MaxMembers = 25 })[0];
        Assert.True(guild is { JoinMethod: "auto", MemberCount: > 0 and <= 25 });

        Assert.False(Ask(Backend.JoinGuild(guild.Hash!)).BaseResponse.HasErrors);
        Assert.Equal((guild.Hash, MemberRank.member), (Player.Guild!.Hash, GuildUtilities.LocalPlayerGuildRank));
        Assert.Contains(Ask(Backend.GetGuildMemberList(guild.Hash!)).MemberList, member =>
            member.PlayerId == Player.PlayerId);

        List<GuildWallMessage> heard = [];
        EventManager.Instance.AddListener<GuildChatMessageReceived>(Listen);
        Ask(Backend.PostGuildWallMessage(guild.Hash!, "Hello!", false));
        // Nothing is requested in this loop; messages can only arrive through the passing of time
        // and the frames that run.
        for (var minute = 0; minute < 3; minute++)
        {
            PassTime(TimeSpan.FromMinutes(1));
            Frames();
            Frames();
        }
        // Both uses of Listen give equal delegates, so this takes off the listener added above,
        // which would otherwise stay with the shared event manager.
        EventManager.Instance.RemoveListener<GuildChatMessageReceived>(Listen);
        Assert.Equal(("Hello!", Player.PlayerId), (heard[0].Message, heard[0].AuthorId));
        // Time and text together identify a message, so one that was delivered twice makes the
        // distinct count smaller than the full count.
        Assert.Equal(heard.Count, heard.Select(message => (message.CreatedTs, message.Message)).Distinct().Count());
        var wall = Wall();
        Assert.Contains(wall, message => message.Type == WallMessageType.PlayerJoined);
        // The wall must run from newest to oldest. The sort is stable, so messages with the same
        // time keep their order and can't fail the comparison.
        Assert.Equal(wall.OrderByDescending(message => message.CreatedTs), wall);

        // A new start and sign-in show that the membership is stored by the service and not merely
        // remembered by the client.
        Restart();
        SignIn();
        Assert.Equal(guild.Hash, Player.Guild?.Hash);
        Ask(Backend.LeaveGuild(""));
        Assert.Null(Player.Guild);
        // the guild's screen may still ask for it
        Assert.True(Ask(Backend.GetMyGuildInfo(guild.Hash!)).BaseResponse.ErrorsHandled);

        void Listen(GuildChatMessageReceived received) => heard.Add(received.Message!);
    }

    [Fact]
    public void AGuildHasAsManyMembersAsTheListSaysAlsoWhenOneComesBack()
    {
        Enter(level: 5);
        var first = Join(null);
        PassTime(TimeSpan.FromDays(4));
        Join(first);

        string Join(string? hash)
        {
            // The first visit takes a guild with fewer than 22 members; the second looks for the
            // same hash. The search allows 30, which leaves room for the guild to have grown in
            // the four days between.
            var listed = Search(new() { JoinMethod = "auto", MaxMembers = 30 })
                .First(guild => hash is null ? guild.MemberCount < 22 : guild.Hash == hash);
            Ask(Backend.JoinGuild(listed.Hash!));
            // The listed number was taken before joining, so a guild listed with 21 members must
            // now count 22, the player included.
            Assert.Equal(listed.MemberCount + 1, Player.Guild!.MemberCount);
            Ask(Backend.LeaveGuild(""));
            return listed.Hash!;
        }
    }

    [Fact]
    public void SomeGuildsWantManyMedals()
    {
        Enter(level: 5);
        Assert.NotEmpty(Search(new() { MedalRequirement = 750, MaxMembers = 30 }));
    }

    /// <summary>The lists of members and the boards of the season lead to profiles.</summary>
    [Fact]
    public void WhatSomebodyHasDoneIsTheSameWhereverItStands()
    {
        Enter(level: 5);
        var guild = Search(new() { MaxMembers = 30 })[0];
        foreach (var member in Ask(Backend.GetGuildMemberList(guild.Hash!)).MemberList.Take(3))
            AssertDeeds(member.PlayerId!, member.Stats!.RaidsWon, member.Stats.DefenseWon);
        foreach (var entry in Ask(Backend.GetLeaderboardEntries(LeaderboardType.Top, 0, "")).Entries.Take(3))
            AssertDeeds(entry.PlayerId!, entry.AttackWins, entry.DefenseWins);

        // Compares the numbers shown in a list with those of the full profile. A number that is
        // missing on one side only fails as well.
        void AssertDeeds(string id, int? won, int? held)
        {
            var his = Ask(Backend.GetAnyPlayerProfile(id)).PlayerProfile!.Stats!;
            Assert.Equal((his.RaidsWon, his.DefenseWon), (won, held));
        }
    }

    [Fact]
    public void AFounderPaysLeadsAndHandsOver()
    {
        Enter(level: 5);
        // Set on both sides, so that client and service agree before the founding; the price of
        // 1000 then leaves 200.
        House.Profile!.Gold = Player.Gold = 1200;
        var papers = new Guild
        {
            Name = "Late Lanterns", Description = "We sleep in.", JoinMethod = "auto", RegionId = 1,
            Banner = new() { Frame = "frame-kite" },
        };
        Assert.False(Found(papers).BaseResponse.HasErrors);
        Assert.Equal(
            (200, "frame-kite", MemberRank.leader), (Player.Gold, Player.Guild!.Banner.Frame, GuildUtilities.LocalPlayerGuildRank));
        // The remaining 200 gold wouldn't pay for a second guild either, yet the answer must name
        // the membership as the reason.
        Assert.Equal(ErrorCode.GuildAlreadyInGuild, Found(papers).BaseResponse.ErrorContainer.ErrorCode);

        // more members join during this time
        PassTime(TimeSpan.FromMinutes(10));
        Frames();
        // Asking for the guild renews the client's copy, whose member ranks are counted next. The
        // founder is one of the 5 to 8.
        Ask(Backend.GetMyGuildInfo(Player.Guild.Hash!));
        Assert.InRange(Player.Guild.MemberRanks.Count, 5, 8);

        // The hash is kept because the player's own guild is gone once he has left, and the guild
        // must then be looked up from outside.
        var hash = Player.Guild.Hash!;
        var heir = Player.Guild.MemberRanks.Keys.First(id => id != Player.PlayerId);
        // The id handed over here names the member who becomes leader in place of the founder.
        Ask(Backend.LeaveGuild(heir));
        var left = Ask(Backend.GetDetailedGuildInfo(hash)).Guild!;
        Assert.Equal(MemberRank.leader, left.MemberRanks[heir]);
        Assert.DoesNotContain(Player.PlayerId!, left.MemberRanks.Keys);
    }

    [Fact]
    public void WhoeverKnocksWaitsForTheFoundersAnswer()
    {
        Enter(level: 5);
        House.Profile!.Gold = Player.Gold = 1000;
        Found(new() { Name = "Late Lanterns", JoinMethod = "open", RegionId = 1 });
        PassTime(TimeSpan.FromDays(2));
        // Each request on the wall carries the id of the player who asks; two days bring exactly
        // two of them to this guild.
        var asking = Wall()
            .FindAll(message => message.Type == WallMessageType.JoinRequest)
            .ConvertAll(message => ((GuildWallMessageRequestInvite)message.CustomData!).PlayerId!);
        Assert.Equal(2, asking.Count);
        Assert.Equal(
            ErrorCode.GuildPlayerAlreadyInvited,
            Ask(Backend.InviteToGuild(asking[0])).BaseResponse.ErrorContainer.ErrorCode);

        Answer(asking[0], approved: true);
        Answer(asking[1], approved: false);
        Assert.Equal((true, false), (Player.Guild!.MemberRanks.ContainsKey(asking[0]), Player.Guild.MemberRanks.ContainsKey(asking[1])));
        // An answer of either kind takes the request off the wall. Answering the refused player
        // once more therefore has no effect, even with an approval.
        Assert.DoesNotContain(Wall(), message => message.Type == WallMessageType.JoinRequest);
        Assert.Equal(ErrorCode.ActionHasNoEffect, Answer(asking[1], approved: true).BaseResponse.ErrorContainer.ErrorCode);

        BackendResponse Answer(string id, bool approved) => Ask(Backend.ApproveInvite(id, Player.Guild!.Hash!, approved));
    }

    [Fact]
    public void SpareCardsFillTheChestUpToADailyLimitAndTheChestIsOpenedAfterTheWeek()
    {
        Enter(level: 5);
        var guild = Search(new() { JoinMethod = "auto", MaxMembers = 25 })[0];
        Ask(Backend.JoinGuild(guild.Hash!));
        var card = House.Profile!.PlayerCards.First(card => card.Rarity == CardRarity.Common && card.CardType != CardType.Ability);
        // Only the service's count is raised, so the 450 that the client shows after the gift must
        // have come from the service.
        card.Count = 500;
        var gold = Player.Gold;
        Give(50);
        // Fifty cards leave 300 points, and one card on the next day leaves 398. With a fixed
        // daily limit that makes 2 points a card and a limit of 400: 400 - 100 = 300 and 400 - 2 =
        // 398. The gold comes to 5 a card.
        Assert.Equal(
            (450, gold + 250, 300), (Player.GetPlayerCard(card.CardId)!.Count, Player.Gold, GuildUtilities.PointsRemainingToDonate));
        // 151 cards are worth 302 points, 2 more than are left today. The gift is refused as a
        // whole and not cut down to 150, so the count stays at 450.
        Give(151);
        Assert.Equal(450, House.Profile.GetPlayerCard(card.CardId)!.Count);

        PassTime(TimeSpan.FromDays(1));
        Give(1);
        Assert.Equal(398, GuildUtilities.PointsRemainingToDonate);
        PassTime(TimeSpan.FromDays(4));
        // The guild's vault must reach the player without any request, just by hours and frames
        // going by, and it must come only once.
        for (var i = 0; i < 3; i++)
        {
            PassTime(TimeSpan.FromHours(1));
            Frames(3);
        }
        Assert.Single(Player.Vaults, vault => vault.Type == VaultType.Guild);

        void Give(int count) => Ask(Backend.DonateToGuildVault(guild.Hash!, card.CardId, count));
    }

    /// <summary>What the player has given earlier in the day already counts as part of the tier.</summary>
    [Fact]
    public void TheLastTierTakesAllThatItLacksAndKeepsWhatAFormerMemberHasGiven()
    {
        Enter(level: 5);
        var guild = Search(new() { JoinMethod = "auto", MaxMembers = 25 })[0];
        Ask(Backend.JoinGuild(guild.Hash!));
        var card = House.Profile!.PlayerCards.First(card => card.Rarity == CardRarity.Common && card.CardType != CardType.Ability);
        card.Count = 500;
        Give(50);

        // The points for all tiers together, from tier 0 up to the one before the maximum.
        var needed = Enumerable.Range(0, GuildUtilities.MaxGuildVaultTier).Sum(GuildUtilities.VaultTierRequirements);
        // The friend's gift is sized so that the chest lacks exactly 60 points. Given() covers all
        // gifts so far, also those of other members. In this kind of string only doubled braces
        // insert a value; single ones belong to the JSON.
        var friend = $$"""[{"createdTs":1,"cardsDonated":1,"pointsDonated":{{needed - 60 - Given()}}}]""";
        // The running game is taken down before its database is changed from outside. Restart then
        // brings up a service that reads the changed guild.
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        // Without pooling the connection really closes at the end of the block and doesn't hold
        // the file when the service opens it again.
        using (var book = new SqliteConnection($"Data Source={Path.Combine(DataFolder, "house", "house.db")};Pooling=False"))
        {
            book.Open();
            using var write = book.CreateCommand();
            // json() makes the parameters go in as JSON values; without it json_set would store
            // them as quoted text. The rank of leader is written because the player has to dismiss
            // a member further down.
            write.CommandText =
                "UPDATE guild SET data = json_set(data, '$.guild.guildVault.donationHistory.friend', json($friend), $own, json($rank))";
            write.Parameters.AddWithValue("$friend", friend);
            // The quotes in the path make the id count as one key, whatever characters it
            // contains.
            write.Parameters.AddWithValue("$own", $"$.guild.memberRanks.\"{Player.PlayerId}\"");
            write.Parameters.AddWithValue("$rank", ModelJson.Write(MemberRank.leader));
            write.ExecuteNonQuery();
        }
        Restart();
        SignIn();
        Ask(Backend.GetMyGuildInfo(guild.Hash!));
        // The day's limit alone would still allow 300 points, but the last tier lacks only 60, and
        // the smaller number holds.
        Assert.Equal((needed - 60, 60), (Given(), GuildUtilities.PointsRemainingToDonate));

        // Finds a giver who can be dismissed. The friend has no rank and is passed over, and so is
        // the player, who is now leader.
        var generous = Player.Guild!.GuildVault!.DonationHistory.Keys
            .First(id => Player.Guild.MemberRanks.TryGetValue(id, out var rank) && rank < MemberRank.leader);
        Assert.False(Ask(Backend.KickPlayerFromGuild(guild.Hash!, generous)).BaseResponse.HasErrors);
        Assert.Equal(needed - 60, Given());

        // whatever comes together counts together
        var half = new { card.CardId, count = 20 };
        House.Answer(ServiceRequest.Event("DonateGuildVault", new { data = new { cardsToDonate = new[] { half, half } } }));
        Assert.Equal(450, House.Profile.GetPlayerCard(card.CardId)!.Count);
        // 30 cards are exactly the 60 points that are missing, which completes the last tier and
        // leaves 420 cards.
        Give(30);
        Assert.Equal((420, GuildUtilities.MaxGuildVaultTier), (Player.GetPlayerCard(card.CardId)!.Count, Player.Guild.GuildVault!.Tier));

        int Given() => Player.Guild!.GuildVault!.DonationHistory.Values.SelectMany(gifts => gifts).Sum(gift => gift.PointsDonated);
        void Give(int count) => Ask(Backend.DonateToGuildVault(guild.Hash!, card.CardId, count));
    }

    [Fact]
    public void WhoeverAsksIsLetInAfterAWhile()
    {
        Enter(level: 5);
        // The medal requirement must be met, so that the refusal below comes from the way of
        // joining and not from too few medals.
        var guild = Search(new() { JoinMethod = "open", MaxMembers = 25 }).First(guild => guild.MedalRequirement <= Player.Medals);
        Assert.Equal(
            ErrorCode.PermissionDenied,
            Ask(Backend.JoinGuild(guild.Hash!)).BaseResponse.ErrorContainer.ErrorCode);
        Assert.False(Ask(Backend.RequestInviteToGuild(guild.Hash!)).BaseResponse.HasErrors);
        Assert.True(Ask(Backend.GetDetailedGuildInfo(guild.Hash!)).Guild!.HasInvite);
        Assert.Null(Player.Guild);

        // The request alone only marks the guild as asked; the admission follows with time, and
        // the client learns of it while frames run.
        PassTime(TimeSpan.FromMinutes(2));
        Frames();
        Assert.Equal(guild.Hash, Player.Guild?.Hash);
    }

    [Fact]
    public void AMemberMayNotDoWhatHisRankForbids()
    {
        Enter(level: 5);
        var guild = Search(new() { JoinMethod = "auto", MaxMembers = 25 })[0];
        Ask(Backend.JoinGuild(guild.Hash!));
        var other = Player.Guild!.MemberRanks.Keys.First(id => id != Player.PlayerId);

        // Asks for every action there is, so an action added to the enum is checked here too and
        // must be forbidden to a plain member.
        var answer = Ask(Backend.CheckForPermission(
                guild.Hash!, Enum.GetValues<GuildAction>().Select(action => new PermissionsCheckMetaData(action))));
        Assert.DoesNotContain(true, answer.Results!);
        Assert.Equal(
            ErrorCode.PermissionDenied,
            Ask(Backend.KickPlayerFromGuild(guild.Hash!, other)).BaseResponse.ErrorContainer.ErrorCode);
        Assert.Equal(
            ErrorCode.PermissionDenied,
            Ask(Backend.UpdateGuild(new() { Hash = guild.Hash, Name = "Mine", MedalRequirement = -1, RegionId = -1 }))
                .BaseResponse.ErrorContainer.ErrorCode);
        Assert.Contains(other, Player.Guild.MemberRanks.Keys);
    }

    void Enter(int level)
    {
        SignIn();
        // There is no profile to change before the sign-in. Both sides get the level, or they
        // would disagree about what the player may do.
        House.Profile!.Level = Player.Level = level;
    }

    /// <summary>
    /// The price is always 1000 gold, so the caller must have provided at least that much on both
    /// sides.
    /// </summary>
    GetGuildResponse Found(Guild papers) =>
        Ask(Backend.CreateGuild(papers, [new() { Type = RewardType.Gold, Count = 1000 }]));

    /// <summary>
    /// Overwrites limit and region in the query it is given; callers set only the other conditions.
    /// </summary>
    List<Guild> Search(GuildSearchQuery query)
    {
        query.Limit = 30;
        query.RegionId = -1;
        return Ask(Backend.SearchGuilds(query)).Guilds;
    }

    /// <summary>
    /// Works only for a player who is in a guild, and asks the service anew at each call.
    /// </summary>
    List<GuildWallMessage> Wall() =>
        Ask(Backend.GetGuildWallMessages(Player.Guild!.Hash!, 50, 0)).Messages!;
}
