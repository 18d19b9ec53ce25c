/*
 * Plays through the seasonal events of the map: the kingdom games and the two gate keepers. The
 * tests move the clock into a season, join the map and a guild, fight with Reach and a won battle,
 * and then compare leaderboards, guild damage and prize vaults. SeasonDataComponent supplies the
 * season records and needs frames to do so, which is why SeasonRecord and IsAwake run some before
 * they return. Prizes appear only after the clock has left the season and the player has signed in
 * again.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

public class MapSeasonTests : MapTest
{
    static readonly TimeSpan ToTheGames = TimeSpan.FromDays(7);
    /// <summary>
    /// Counted from the start of a test. The first gate keeper is awake after three days and asleep
    /// again after six.
    /// </summary>
    static readonly TimeSpan ToTheGateKeeper = TimeSpan.FromDays(3);

    protected override void Start()
    {
        base.Start();
        GameComponentFactory.Instance.CreateComponent<SeasonDataComponent>();
    }

    protected override void End()
    {
        // The component is reached through a shared Instance, so it is destroyed before the base
        // class cleans up.
        GameComponentFactory.Instance.DestroyComponent<SeasonDataComponent>();
        base.End();
    }

    [Fact]
    public void TheGamesEndWithVaultsForThePlayersRankAndForHisGuilds()
    {
        PassTime(ToTheGames);
        Join(level: 10);
        JoinAGuild();
        var battle = Reach(Send(NearestCamp())!);
        Ask(Backend.AssaultOutpostFinished(FoughtBattle.Won(battle, 100, [])));
        var board = Board(KingdomGamesLeaderboardType.Player);
        // The board's entry at the player's own rank must be the player, so both parts of the
        // answer agree.
        Assert.Equal(Profile.PlayerId, board.Entries.Single(entry => entry.Rank == board.ThisPlayerEntry!.Rank).PlayerId);
        Assert.True(board.ThisPlayerEntry!.VictoryPoints > 0);
        Assert.Equal(Profile.Guild!.Hash, Board(KingdomGamesLeaderboardType.GuildTop).ThisPlayerEntry!.Hash);

        PassTime(TimeSpan.FromDays(30));
        SignIn();
        var prizes = Profile.Vaults.FindAll(vault => vault.AdditionalData?.EventType == EventType.KingdomGames);
        // One vault is for the player's rank and has no key, the other is for the guild. Order
        // puts null first.
        Assert.Equal([null, "guildPrizeData"], prizes.Select(prize => prize.AdditionalData!.PrizeDataKey).Order());
        foreach (var prize in prizes)
            Assert.Contains(Ask(Backend.StartOpenVault(prize.Id)).Rewards, IsCard);
        SignIn();
        // Opening was only started, so both vaults are still there, and signing in again has not
        // handed out the prizes twice.
        Assert.Equal(2, Profile.Vaults.Count(vault => vault.AdditionalData?.EventType == EventType.KingdomGames));
        AssertInStep();
    }

    /// <summary>The machine's clock may have been ahead for a while. The service's clock stays there.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(22)]
    public void AGateKeeperCanBeRaidedFiveTimesADayAndEachMilestoneBringsAVault(int hoursAhead)
    {
        Join(level: 10);
        // The id is kept now, while the season is still the next one. Later it is found under
        // another placement.
        var (keeper, season) = (GateKeeper(), SeasonRecord(SeasonPlacement.Next).SeasonId);
        Assert.Null(Send(keeper));
        // With 22 hours ahead, the player signs in at three days and 22 hours, and then the
        // machine's clock goes back to three days.
        PassTime(ToTheGateKeeper + TimeSpan.FromHours(hoursAhead));
        SignIn();
        PassTime(-TimeSpan.FromHours(hoursAhead));
        // The season runs, but a player without a guild is still refused.
        Assert.Null(Send(keeper));
        JoinAGuild();
        for (var raid = 1; raid <= 5; raid++)
        {
            var party = Send(keeper)!;
            // A party sent to a gate keeper lays siege at once.
            Assert.Equal(RaidPartyStatus.sieging, party.Status);
            var battle = Reach(party);
            Ask(Backend.AssaultOutpostFinished(FoughtBattle.Won(battle, 0, [], damage: 1500)));
            var info = Ask(Backend.GetGateKeeperInfo(season));
            // Damage adds up over the raids: after the third it is 4500 with a count of 3.
            Assert.Equal((1500 * raid, raid), (info.Damage, info.RaidCount));
            Assert.Equal(info.GuildDamageDone!.Value, Profile.Guild!.GateKeeper1!.Damage, tolerance: 100);
            // Shared once only, because ShowTheGuild expects a single replay message on the
            // guild's wall.
            if (raid == 1) ShowTheGuild(battle.BattleId!, damage: 1500);
        }
        // The sixth raid of the day is refused.
        Assert.Null(Send(keeper));
        Assert.Equal([0, 1], Profile.Vaults.Where(vault => vault.Tier == 15).Select(vault => vault.PlayerLeagueLevel));
        var board = Ask(Backend.GetGateKeeperLeaderboard(season));
        // Five raids of 1500 make 7500.
        Assert.Equal(7500, board.GateKeeperThisPlayerWithinGuildAll.Single(entry => entry.PlayerId == Profile.PlayerId).DamageDone);
        Assert.Contains(board.GateKeeperThisPlayerGuildNeighbors, entry => entry.Hash == Profile.Guild!.Hash);

        PassTime(TimeSpan.FromDays(2));
        SignIn();
        var prize = Profile.Vaults.Single(vault => vault.AdditionalData?.EventType == EventType.GateKeeper1);
        // The season is over by now, so its record is the previous one. The guild's vault must
        // contain the special card named there.
        var special = SeasonRecord(SeasonPlacement.Previous).GuildPrizeData![0].UniqueCards[0].CardId;
        Assert.Contains(
            Ask(Backend.StartOpenVault(prize.Id)).Rewards,
            reward => IsCard(reward) && reward.TypeId == special);
        AssertInStep();
    }

    [Fact]
    public void OnlyGuildsThatHaveBrokenTheFirstGateKeeperHurtTheSecond()
    {
        Join(level: 10);
        PassTime(TimeSpan.FromDays(10));
        SignIn();
        var season = SeasonRecord(SeasonPlacement.Current, EventType.GateKeeper2).SeasonId;
        var hurt = Ask(Backend.GetGateKeeper2Leaderboard(season)).GateKeeperTop200Guild
            .ToDictionary(entry => entry.Hash!, entry => entry.DamageDone > 0);
        var guilds = Ask(Backend.SearchGuilds(new() { MaxMembers = 30, Limit = 30, RegionId = -1 })).Guilds;
        // Both kinds of guild must be among those found, or the comparison below would prove only
        // half. False sorts before true.
        Assert.Equal([false, true], guilds.Select(guild => guild.UnlockedBiome > 1).Distinct().Order());
        Assert.All(guilds, guild => Assert.Equal(guild.UnlockedBiome > 1, hurt[guild.Hash!]));
    }

    [Fact]
    public void WhatAGuildCouldNotFightItHasNotHurtLater()
    {
        PassTime(TimeSpan.FromDays(10));
        Join(level: 10);
        // A guild still in the first biome can't hurt the second gate keeper.
        JoinAGuild(guild => guild.UnlockedBiome == 1);
        var season = SeasonRecord(SeasonPlacement.Current, EventType.GateKeeper2).SeasonId;
        PassTime(TimeSpan.FromDays(9));
        SignIn();
        Ask(Backend.GetGuildWallMessages(Profile.Guild!.Hash!, 1, 0));
        SignIn();
        // Nine days later the guild has reached the second biome, yet the damage of the season it
        // could not fight stays 0, in the profile as on the board.
        Assert.Equal((2, 0), (Profile.Guild!.UnlockedBiome, Profile.Guild.GateKeeper2!.Damage));
        var board = Ask(Backend.GetGateKeeper2Leaderboard(season)).GateKeeperTop200Guild;
        Assert.Equal(0, board.Single(entry => entry.Hash == Profile.Guild.Hash).DamageDone);
    }

    [Fact]
    public void WhoeverStaysInTheGameSeesAGateKeeperWakeAndFallAsleep()
    {
        Join(level: 10);
        SeasonRecord(SeasonPlacement.Next);
        Assert.False(IsAwake());
        PassTime(ToTheGateKeeper);
        Assert.True(IsAwake());
        PassTime(ToTheGateKeeper);
        Assert.False(IsAwake());

        bool IsAwake()
        {
            // Renew alone is not enough: the frames let the component work before the placement is
            // read.
            SeasonDataComponent.Instance!.Renew();
            Frames(10);
            return SeasonDataComponent.Instance.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.GateKeeper1) is not null;
        }
    }

    static bool IsCard(Reward reward) => reward.Type == RewardType.Card;

    void ShowTheGuild(string battle, int damage)
    {
        var guild = Profile.Guild!.Hash!;
        Ask(Backend.ShareReplayToGuild(guild, battle, ""));
        var shared = Ask(Backend.GetGuildWallMessages(guild, 50, 0)).Messages!
            .Single(message => message.Type == WallMessageType.BossShareReplay);
        // The replay on the wall must carry the damage of the raid it shows.
        Assert.Equal(damage, ((GuildWallMessageShareReplay)shared.CustomData!).Damage);
    }

    /// <summary>
    /// Nearest to the hold, so the player must have joined the map.
    /// </summary>
    static Int2 GateKeeper() => Tables.SpecialOutposts.Nearest(OutpostEncounter.gateKeeper, Hold.Position)!.Hex;

    static Season SeasonRecord(SeasonPlacement placement, EventType kind = EventType.GateKeeper1)
    {
        Season? season = null;
        // The record may come back directly or through the callback during the frames below. Both
        // ways end in the same variable.
        season = SeasonDataComponent.Instance!.GetSeasonFromPlacement(placement, kind, true, found => season = found);
        Frames(10);
        return season!;
    }

    KingdomMapLeaderboardEntriesResponse Board(KingdomGamesLeaderboardType type) =>
        Ask(Backend.GetKingdomGamesLeaderboardEntries(type));

    void JoinAGuild(Predicate<Guild>? wanted = null)
    {
        var query = new GuildSearchQuery { JoinMethod = "auto", MaxMembers = 25, Limit = 30, RegionId = -1 };
        // Without a predicate the comparison is null != false, which is true, so the first guild
        // found will do.
        var guild = Ask(Backend.SearchGuilds(query)).Guilds.First(found => wanted?.Invoke(found) != false);
        Ask(Backend.JoinGuild(guild.Hash!));
        Assert.NotNull(Profile.Guild);
    }

    /// <summary>
    /// Waits until the party is there, starts the assault and lets two minutes pass for the fight,
    /// so that the caller can report its result next.
    /// </summary>
    FindOpponentResponse Reach(KingdomRaidParty party)
    {
        Wait(TimeSpan.FromSeconds(party.TravelTime));
        var battle = Ask(Backend.AssaultOutpost(party.Id!));
        Assert.NotEmpty(battle.BattleId);
        PassTime(TimeSpan.FromMinutes(2));
        return battle;
    }
}
