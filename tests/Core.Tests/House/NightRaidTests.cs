/*
 * Leaves a player alone for a while and checks the raids in his activity log, the gold they cost
 * and the revenge he may take. Raids reads the log afresh each time, so a change to a raid shows
 * only after another call. Avenge asks for the raider as an opponent, and the won battle is then
 * reported like any other.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

public class NightRaidTests : HouseTest
{
    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    [Fact]
    public void WhoeverStaysAwayIsRaidedAndCanTakeRevengeOnce()
    {
        SignIn();
        House.Profile!.Level = 5;
        Ask(Backend.SyncCompleteProfile("test"));
        var gold = Profile.Gold;

        PassTime(TimeSpan.FromHours(20));
        SignIn();
        // Twenty hours away are too short for a raid.
        Assert.Empty(Raids());

        PassTime(TimeSpan.FromDays(20));
        SignIn();
        var raids = Raids();
        Assert.Equal(3, raids.Count);
        Assert.All(raids, raid => Assert.Equal(raid.Victor == raid.Attacker!.PlayerId, raid.Revengeable));
        // The raids together may take at most 30 percent: of 1000 gold, between 700 and 999 must
        // be left.
        Assert.InRange(Profile.Gold, gold * 7 / 10, gold - 1);
        // The log holds the gold of a defence as a negative amount, so the negated sum is the
        // loss.
        Assert.Equal(gold - Profile.Gold, -raids.Sum(raid => raid.GetRewardAmount(RewardType.Gold)));
        AssertReplaysAgree(raids);
        Assert.Empty(House.Mistakes());
        AssertInStep();

        // Needs at least one lost raid among the three, since only those can be avenged.
        var lost = raids.First(raid => raid.Revengeable);
        var opponent = Avenge(lost);
        Assert.Equal(lost.Attacker!.PlayerId, opponent.PlayerProfile!.PlayerId);
        PassTime(TimeSpan.FromMinutes(2));
        Assert.NotEmpty(Ask(Backend.CombatComplete(FoughtBattle.Won(opponent))).Rewards);
        // The second attempt is answered with an error, and the log no longer offers the revenge.
        Assert.Equal(ErrorCode.RevengeAttackAlreadyDone, Avenge(lost).BaseResponse.ErrorContainer.ErrorCode);
        Assert.False(Raids().Find(raid => raid.Id == lost.Id)!.Revengeable);

        var raider = Ask(Backend.GetAnyPlayerProfile(lost.Attacker.PlayerId!)).PlayerProfile!;
        Assert.Equal(lost.Attacker.PlayerName, raider.PlayerName);
        Assert.NotEmpty(raider.FortressDeck!);
    }

    List<BattleSummary> Raids() => Ask(Backend.GetActivityLog()).DefenseLog;
    FindOpponentResponse Avenge(BattleSummary raid) => Ask(Backend.RevengeAttack(raid.Id));
}
