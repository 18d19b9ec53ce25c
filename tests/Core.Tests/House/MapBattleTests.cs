/*
 * Follows raid parties from the march to the report and checks what a victory changes: loot, hero
 * health, the state of the target and the party's way. Reach sends a party, waits out its journey
 * and opens the assault; the test then hands in a FoughtBattle made from the answer. Send gives
 * null when no party can set out, which the tests use to prove that a hero is too tired or a
 * target is closed. AssertInStep at the end compares the client's state with the service's.
 */
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

public class MapBattleTests : MapTest
{
    static readonly TimeSpan WeekOfTheGames = TimeSpan.FromDays(7);

    [Fact]
    public void ABeatenCampBurnsPaysAndSendsTheHeroesHomeTired()
    {
        PassTime(WeekOfTheGames);
        Join(level: 7);
        var camp = NearestCamp();
        var (party, battle) = Reach(camp, Backend.AssaultOutpost);
        var hero = party.HeroCards![0];
        var report = FoughtBattle.Won(battle, percent: 100, heroHealth: new() { [hero] = 100 });
        var won = Ask(Backend.AssaultOutpostFinished(report));
        var gain = won.Rewards.Find(reward => reward.Type == RewardType.Gold)!.Count;
        // The gold must be an amount from the loot table, and the player, who had 500 before, must
        // have received just that.
        Assert.Contains(Tables.OutpostLoot.Rows, promised => promised.Gold == gain);
        Assert.Equal(gain, Profile.Gold - 500);
        Assert.True(won.GetStatValue(CombatStatType.VictoryPoints) > 0);
        Assert.Equal(RaidPartyStatus.returning, Kingdom.RaidParties!.Single().Status);
        Assert.NotEqual(0, HexAt(camp).LastDefeatedTs);
        // A beaten camp no longer counts as a target, so the nearest one is now another.
        Assert.NotEqual(camp, NearestCamp());
        AssertInStep();

        var gold = Profile.Gold;
        // Handing in the same report again must not pay a second time.
        Ask(Backend.AssaultOutpostFinished(report));
        Assert.Equal(gold, Profile.Gold);

        // The way home takes as long as the way there. Afterwards the hero is back with about the
        // 100 health of the report, too little to be sent again until he is healed for crowns.
        Wait(TimeSpan.FromSeconds(party.TravelTime));
        Assert.InRange(Kingdom.CardHealth!.Single(health => health.CardId == hero).Health, 1, 100);
        Assert.Null(Send(NearestCamp()));
        Ask(Backend.HealParty([hero]));
        Assert.InRange(Profile.Crowns, 0, 49);
        Assert.NotNull(Send(NearestCamp()));
        PassTime(TimeSpan.FromHours(4));
        // Four hours later the camp stands again, and its time of defeat is back at zero.
        Assert.Equal(0, HexAt(camp).LastDefeatedTs);
        AssertInStep();
    }

    [Fact]
    public void AHeroWhoHasRestedGoesIntoHisNextBattleRested()
    {
        Join(level: 7);
        var (party, battle) = Reach(NearestCamp(), Backend.AssaultOutpost);
        var hero = party.HeroCards![0];
        Ask(Backend.AssaultOutpostFinished(FoughtBattle.Won(battle, percent: 100, heroHealth: new() { [hero] = 1 })));
        PassTime(TimeSpan.FromDays(1));
        Reach(NearestCamp(), Backend.AssaultOutpost);
        // The report left him with 1 health. The value is read after the next assault has begun,
        // so it is the one with which he enters that battle.
        Assert.True(Kingdom.CardHealth!.Single(health => health.CardId == hero).Health > 100);
        AssertInStep();
    }

    [Fact]
    public void ABeatenHoldLosesHealthAndIsShielded()
    {
        Join();
        var place = Ask(Backend.SearchForNearbyOpponent()).Results[0].DefenderProfile!.KingdomMap!.FortressInfo!;
        var (_, battle) = Reach(place.Position, Backend.AssaultFortress);
        Assert.NotEmpty(battle.PlayerProfile!.FortressDeck!);
        var won = Ask(Backend.AssaultFortressFinished(FoughtBattle.Won(battle)));
        Assert.Equal(150, won.GetStatValue(CombatStatType.KingdomsDamage));
        Assert.InRange(won.GetStatValue(CombatStatType.Medals), 10, 26);
        Assert.Contains(won.Rewards, reward => reward.Type == RewardType.Gold);
        var hold = HexAt(place.Position).Building!;
        // The shield lasts more than seven hours, and while it holds no party can be sent there.
        Assert.True(hold.FortHlth < place.FortressHealth && hold.GetBuildingShielded() > TimeSpan.FromHours(7));
        Assert.Null(Send(place.Position));
        AssertInStep();
    }

    /// <summary>
    /// The border lies between 6 and 7 levels: against a hold of level 5, a player of level 11
    /// still gets gold and a vault, one of level 12 gets neither.
    /// </summary>
    [Theory]
    [InlineData(6, true)]
    [InlineData(7, false)]
    public void AHoldFarBelowThePlayersLevelHasNothingForHim(int levelsBelow, bool pays)
    {
        Join();
        var place = Ask(Backend.SearchForNearbyOpponent()).Results[0].DefenderProfile!.KingdomMap!.FortressInfo!;
        var (_, battle) = Reach(place.Position, Backend.AssaultFortress);
        // Changed only after the battle has begun, so the level at the time of the report decides
        // about the rewards.
        House.Profile!.Level = place.FortressLevel + levelsBelow;
        var won = Ask(Backend.AssaultFortressFinished(FoughtBattle.Won(battle)));
        Assert.Equal(pays, won.Rewards.Exists(reward => reward.Type == RewardType.Gold));
        Assert.Equal(pays, won.Rewards.Exists(reward => reward.Type == RewardType.Vault));
    }

    [Fact]
    public void AGameThatEndsInTheMiddleOfAnAssaultLeavesThePartyBeforeItsTarget()
    {
        Join();
        var (party, _) = Reach(NearestCamp(), Backend.AssaultOutpost);
        Assert.Equal(RaidPartyStatus.assaulting, Kingdom.RaidParties!.Single().Status);
        Restart();
        SignIn();
        // The interrupted assault falls back to a siege, so the party needs no new march and can
        // attack again at once.
        Assert.Equal(RaidPartyStatus.sieging, Kingdom.RaidParties!.Single().Status);
        Assert.NotEmpty(Ask(Backend.AssaultOutpost(party.Id!)).BattleId);
    }

    (KingdomRaidParty, FindOpponentResponse) Reach(Int2 target, Func<string, Task<FindOpponentResponse>> assault)
    {
        var party = Send(target)!;
        Wait(TimeSpan.FromSeconds(party.TravelTime));
        var battle = Ask(assault(party.Id!));
        Assert.False(battle.BaseResponse.HasErrors);
        // Lets some time pass between the beginning of a battle and its report, as a fought one
        // would take.
        PassTime(TimeSpan.FromMinutes(2));
        return (party, battle);
    }
}
