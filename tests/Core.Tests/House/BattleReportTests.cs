/*
 * Plays raids against the house, the service side of these tests, and checks what a battle report
 * is paid and what its replay keeps. The usual path is SignIn, FindOpponent, a report made by
 * FoughtBattle.Won, some passing time and then CombatComplete. The time matters, because a report
 * that arrives at once earns no gold. House.Profile is the service's view of the player and
 * LocalPlayer.LocalProfile the game's; AssertInStep is called where the two have to agree.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

public class BattleReportTests : HouseTest
{
    /// <summary>
    /// Looked up on each use, so it follows whatever profile the game holds after a sign-in or an
    /// answer.
    /// </summary>
    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    [Fact]
    public void AWonRaidPaysOnceHoweverOftenItIsReported()
    {
        SignIn();
        var opponent = Ask(Backend.FindOpponent());
        Assert.NotEmpty(opponent.PlayerProfile!.FortressDeck!);
        PassTime(TimeSpan.FromMinutes(2));

        var report = FoughtBattle.Won(opponent);
        var answer = Ask(Backend.CombatComplete(report));
        Assert.Contains(answer.Rewards, reward => reward.Type == RewardType.Gold);
        Assert.Equal(VaultState.Locked, Assert.Single(answer.Vaults!).State);
        Assert.InRange(answer.GetStatValue(CombatStatType.Medals), 10, 26);
        AssertInStep();

        // Copies the numbers, not the profile, so that the second report can be measured against
        // them.
        var after = (Profile.Gold, Profile.Medals, Profile.Vaults.Count);
        var again = Ask(Backend.CombatComplete(report));
        // The repeated report gets the same rewards in its answer, but gold, medals and vaults
        // stay as they were: the battle id has been paid already.
        Assert.Equal(answer.Rewards.Select(reward => reward.Count), again.Rewards.Select(reward => reward.Count));
        Assert.Equal(after, (Profile.Gold, Profile.Medals, Profile.Vaults.Count));
        AssertInStep();
    }

    [Fact]
    public void TheFirstTenOpponentsLiveInTenDifferentHolds()
    {
        SignIn();
        // The query is lazy. The battles are fought while Assert.Distinct walks it, each opponent
        // being asked for after the last one was beaten; walking it a second time would fight
        // further raids.
        var homes = Enumerable.Range(0, 10).Select(_ =>
        {
            var opponent = Ask(Backend.FindOpponent());
            PassTime(TimeSpan.FromMinutes(2));
            Ask(Backend.CombatComplete(FoughtBattle.Won(opponent)));
            return opponent.PlayerProfile!.Fortress!.RawData;
        });
        Assert.Distinct(homes);
    }

    [Fact]
    public void AReplayHasRoomForTheGoldThatWasWon()
    {
        SignIn();
        // Asking for int.MaxValue gives the limit itself, that is, how much gold the player can
        // still take. It has to be read before the raid pays out.
        var room = CoreUtilities.LimitRaidAmount(Profile, CurrencyType.Gold, int.MaxValue);
        var report = FoughtBattle.Won(Ask(Backend.FindOpponent()));
        PassTime(TimeSpan.FromMinutes(2));
        Ask(Backend.CombatComplete(report));
        var seen = Ask(Backend.LoadBattle(report.BattleId)).Attacker!;
        // The replay must show the attacker as he was before payment. With the won gold already in
        // his stores, the room left would be smaller.
        Assert.Equal(room, CoreUtilities.LimitRaidAmount(seen, CurrencyType.Gold, int.MaxValue));
    }

    [Fact]
    public void ARecordingCanBeSentAfterTheReport()
    {
        SignIn();
        var report = FoughtBattle.Won(Ask(Backend.FindOpponent()));
        PassTime(TimeSpan.FromMinutes(2));
        Ask(Backend.CombatComplete(report));
        // The battle can be loaded as soon as it is reported, with Data null until the recording
        // arrives separately under the same battle id.
        Assert.Null(Ask(Backend.LoadBattle(report.BattleId)).Replay!.Data);
        Assert.False(Ask(Backend.SaveReplay("", "AAEC", report.BattleId)).BaseResponse.HasErrors);
        Assert.Equal("AAEC", Ask(Backend.LoadBattle(report.BattleId)).Replay!.Data);
    }

    [Fact]
    public void ABottleThatWasPackedInFrontOfTheHouseIsThereInTheReplay()
    {
        SignIn();
        // Lifts the service's profile to the level that opens the first boost slot.
        House.Profile!.Level = Tuning.Game.PlayBoostUnlockLevels[0];
        var (bottle, report) = (Tables.Boosts.Rows[0].Id, FoughtBattle.Won(Ask(Backend.FindOpponent())));
        // The bottle is bought before it is put in a slot, as a slot can't take one the player
        // doesn't own. Both requests name the battle, so the report has to exist first.
        Ask(Backend.BuyPlayBoost(bottle, [], report.BattleId));
        Ask(Backend.UpdatePlayBoostSlots([new() { BoostId = bottle }], report.BattleId));
        PassTime(TimeSpan.FromMinutes(2));
        Ask(Backend.CombatComplete(report));
        var seen = Ask(Backend.LoadBattle(report.BattleId)).Attacker!.PlayBoostInfo;
        // The replay shows the bottle both in its slot and still counted as owned, so the attacker
        // is kept as he was before using it up.
        Assert.Equal((bottle, 1), (seen.Slots[0]!.BoostId, seen.CountOf(bottle)));
    }

    [Fact]
    public void ARaidWatchedAtTheHighestSpeedIsPaidInFull()
    {
        SignIn();
        var opponent = Ask(Backend.FindOpponent());
        var report = FoughtBattle.Won(opponent);
        // The shortest honest duration: a battle of 480 turns would take 480 / 4 / 4 = 30 seconds.
        // A stricter check on time would cost such a player the vault.
        PassTime(TimeSpan.FromSeconds(report.TurnCount / 4 / 4));
        var answer = Ask(Backend.CombatComplete(report));
        Assert.NotEmpty(answer.Vaults!);
    }

    [Fact]
    public void ARaidIsPaidAlthoughTheMachinesClockWasPutRightBeforeIt()
    {
        SignIn();
        // The clock goes back two minutes after the first sign-in. With the 2:01 that pass later
        // it ends one second after that sign-in, so time measured from there would look far too
        // short for the battle.
        PassTime(-TimeSpan.FromMinutes(2));
        Restart();
        SignIn();
        var report = FoughtBattle.Won(Ask(Backend.FindOpponent()));
        PassTime(TimeSpan.FromMinutes(2) + TimeSpan.FromSeconds(1));
        Assert.NotEmpty(Ask(Backend.CombatComplete(report)).Vaults!);
    }

    [Fact]
    public void ANewcomersFirstVaultHasWhatItSaysAndLetsAHeroGrow()
    {
        const int tobin = 71003;
        SignIn();
        var report = FoughtBattle.Won(Ask(Backend.FindOpponent()));
        PassTime(TimeSpan.FromMinutes(2));
        var won = Ask(Backend.CombatComplete(report)).Vaults![0];
        // The lock runs from this request, so the time has to pass after it and not before.
        Ask(Backend.StartUnlockingVault(won.Id));
        // the service's clock runs a little ahead when several requests come at once
        PassTime(TimeSpan.FromSeconds(won.UnlockDuration + 1));
        var cards = Ask(Backend.StartOpenVault(won.Id)).Rewards
            .FindAll(reward => reward.Type == RewardType.Card);
        var copies = Tables.CardLevels[(CardRarity.Common, 2)].Copies;
        // If the card is missing, the comparison with null is false and the test fails, just as it
        // does with too few copies for level 2.
        Assert.True(cards.Find(card => card.TypeId == tobin)?.Count >= copies);
        Assert.Equal(Tables.VaultContents.GetGuaranteedCardCounts(won.Tier, 0).Total, cards.Sum(card => card.Count));
    }

    [Fact]
    public void TheSeatCountsEvenIfTheLastHeroFallsWithIt()
    {
        SignIn();
        var opponent = Ask(Backend.FindOpponent());
        var report = FoughtBattle.Won(opponent);
        // Overrides how the won battle ended while leaving its stars, a pair that must not bring a
        // complaint about attackerStars.
        report.CompleteCondition = CombatCompleteCondition.HeroesDead;
        PassTime(TimeSpan.FromMinutes(2));
        Ask(Backend.CombatComplete(report));
        Assert.DoesNotContain(Complaints, line => line.Contains("attackerStars"));
    }

    /// <summary>
    /// One part of the report is false in each case. A million in gold is cut down to a believable
    /// sum between 1 and 300, while the other two earn no gold at all.
    /// </summary>
    [Theory]
    [InlineData("gold")]
    [InlineData("time")]
    [InlineData("rooms")]
    public void AReportThatSaysTooMuchIsPaidForWhatCanBe(string lie)
    {
        SignIn();
        var opponent = Ask(Backend.FindOpponent());
        var report = FoughtBattle.Won(opponent);
        // For "time" the clock stands still, so the report comes in the moment the opponent was
        // found.
        if (lie != "time") PassTime(TimeSpan.FromMinutes(2));
        if (lie == "gold") report.CombatCurrencyRecovered.SetAttackerCurrency(RewardType.Gold, 1_000_000);
        if (lie == "rooms") report.RoomsDestroyed = [71001, 71002, 71003];
        var gold = Profile.Gold;
        Ask(Backend.CombatComplete(report));
        Assert.InRange(Profile.Gold - gold, lie == "gold" ? 1 : 0, lie == "gold" ? 300 : 0);
        AssertInStep();
    }
}
