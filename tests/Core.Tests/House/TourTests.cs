/*
 * Checks the weekly tour from its season data and prizes, through the group a player is ranked in,
 * to the vault and title at its end. Start adds a SeasonDataComponent to the set-up of HouseTest,
 * and End removes it before the base is torn down. The component gets its seasons after
 * AppStartUpComplete and some frames, while standings and raids go through Backend calls. Where a
 * test needs a certain level or group, it writes that into House.Profile.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

public class TourTests : HouseTest
{
    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    protected override void Start()
    {
        base.Start();
        GameComponentFactory.Instance.CreateComponent<SeasonDataComponent>();
    }

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<SeasonDataComponent>();
        base.End();
    }

    [Fact]
    public void TheTourOfTheWeekIsFetchedWithItsPrizes()
    {
        SignIn();
        EventManager.Instance.SendEvent(new AppStartUpComplete());
        Frames(10);
        var seasons = SeasonDataComponent.Instance!;
        var tour = seasons.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour)!;
        Assert.InRange(seasons.TimeToSeasonEnd(EventType.Tour), TimeSpan.Zero, TimeSpan.FromDays(7));
        Assert.InRange(seasons.TimeSinceLastSeason(EventType.Tour), TimeSpan.Zero, TimeSpan.FromDays(7));
        foreach (var title in Tables.Titles.Rows)
        {
            // FindAll keeps the order of the table, so the first prize of a title must begin at
            // rank 1 and the last must end at rank 50, the size of a group.
            var prizes = tour.PrizeData.FindAll(prize => prize.Title == title.Tier);
            Assert.Equal((1, 50), (prizes[0].LowRank, prizes[^1].HighRank));
        }
    }

    [Fact]
    public void ATourEndsWithAVaultForTheRankAndANewTitle()
    {
        SignIn();
        House.Profile!.Level = 6;
        WinARaid();
        // A raid won before the seasons feature is switched on doesn't bring the player into a
        // group.
        Assert.Empty(Group().Entries);
        Ask(Backend.ChangeFeatureStatus("seasons", true));
        for (var raid = 0; raid < 12; raid++) WinARaid();
        var group = Group();
        Assert.Equal((50, 1, 0), (group.TotalEntriesCount, group.ThisPlayerEntry!.Rank, group.ThisPlayerEntry.Title));
        Assert.Equal(Enumerable.Range(1, 50), group.Entries.Select(entry => entry.Rank));
        AssertInStep();

        var seasons = SeasonDataComponent.Instance!;
        EventManager.Instance.SendEvent(new AppStartUpComplete());
        Frames(10);
        // Has to be read before the clock moves, as the next season is recognised by an id one
        // higher.
        var before = seasons.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour)!;
        PassTime(TimeSpan.FromDays(7));
        // The new season is there only after Renew and some more frames.
        seasons.Renew();
        Frames(10);
        Assert.Equal(before.SeasonId + 1, seasons.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour)!.SeasonId);
        Assert.True(seasons.TimeToSeasonEnd(EventType.Tour) > TimeSpan.Zero);
        var prize = Assert.Single(Profile.Vaults, vault => vault.Type == VaultType.League);
        Assert.Equal(Profile.SeasonTourBracket.SeasonId, prize.AdditionalData!.SeasonId);
        // Ranks 1 to 10 are the best fifth of 50 and rise from title 0 to 1; the others stay, as
        // there is no title below. The test goes by the rank in the prize and doesn't assume that
        // the first place was kept.
        Assert.Equal(prize.AdditionalData.Rank <= 10 ? 1 : 0, Profile.SeasonTourBracket.Title);
        var inside = Ask(Backend.StartOpenVault(prize.Id)).Rewards;
        Ask(Backend.CompleteOpenVault(prize.Id, false, []));
        Assert.Contains(inside, reward => reward.Type == RewardType.Card);
        // The new week begins without a group, just as before the first counted raid.
        Assert.Empty(Group().Entries);
        AssertInStep();

        LeaderboardEntriesResponse Group() =>
            Ask(Backend.GetLeaderboardEntries(LeaderboardType.Bracket, -1, ""));
    }

    [Fact]
    public void NobodyIsTwiceInAGroup()
    {
        SignIn();
        House.Profile!.Level = 6;
        Ask(Backend.ChangeFeatureStatus("seasons", true));
        WinARaid();
        for (var group = 1; group <= 20; group++)
        {
            // Changing the id on the service's side makes each request ask for another group, so
            // twenty are examined for one player.
            House.Profile.SeasonTourBracket.BracketId = group;
            Assert.Distinct(Ask(Backend.GetLeaderboardEntries(LeaderboardType.Bracket, -1, "")).Entries.Select(entry => entry.PlayerId));
        }
    }

    [Fact]
    public void TheBestOfTheWorldAreInTheHighestLeague()
    {
        SignIn();
        var world = Ask(Backend.GetLeaderboardEntries(LeaderboardType.Top, -1, "")).Entries;
        Assert.All(world.Take(10), player => Assert.Equal(Tables.Leagues.Rows[^1].Level, player.LeagueLevel));
    }

    /// <summary>
    /// A fifth of 30 is 6: rank 6 rises and rank 7 stays, rank 24 stays and rank 25 falls. A fifth
    /// of 12 is 2.4, so rank 3 stays. Title 5 can't rise, title 0 can't fall, and -1 stays -1 even
    /// for the first.
    /// </summary>
    [Theory]
    [InlineData(6, 1, 30, 2)]
    [InlineData(7, 1, 30, 1)]
    [InlineData(24, 1, 30, 1)]
    [InlineData(25, 1, 30, 0)]
    [InlineData(1, 5, 30, 5)]
    [InlineData(30, 0, 30, 0)]
    [InlineData(3, 1, 12, 1)]
    [InlineData(1, -1, 30, -1)]
    public void AFifthOfAGroupRisesAndAFifthFalls(int rank, int title, int players, int next)
    {
        SignIn();
        Assert.Equal(next, TourRules.CalculateBracketChange(rank, title, players));
    }

    void WinARaid()
    {
        var opponent = Ask(Backend.FindOpponent());
        // Lets time pass between finding the opponent and reporting the result, as a real battle
        // would.
        PassTime(TimeSpan.FromMinutes(2));
        Ask(Backend.CombatComplete(FoughtBattle.Won(opponent)));
    }
}
