/*
 * Checks the daily things a player earns from: missions, bonus vaults, campaign levels and portal
 * challenges. Most tests sign in at level 6, because rewards grow with the level, and then compare
 * the local profile before and after a request. Moving the clock past the day's end brings new
 * missions and challenges. Collecting missions fills Profile.BonusVault, whose points turn into
 * vaults.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

public class MissionTests : HouseTest
{
    /// <summary>
    /// Id of the mission that opening one vault completes.
    /// </summary>
    const int TeaBreak = 103;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    [Fact]
    public void AMissionIsPaidOnceAndMakesRoomForTheNextDay()
    {
        SignInAtLevel(6);
        Assert.Equal(7, Profile.MissionsPlus.Count);
        // Nothing is paid before the mission is completed.
        Assert.Empty(Collect(TeaBreak));

        OpenTheFreeVault();
        Assert.Equal((1, true), (Mission(TeaBreak).TrackedProgressSinceReset, Mission(TeaBreak).Completed));
        AssertInStep();

        var crystals = Profile.Crystals;
        var paid = Assert.Single(Collect(TeaBreak));
        // At level 6 the mission pays 15 + 3 * 6 = 33 crystals and 10 points towards the bonus
        // vault.
        Assert.Equal((crystals + 15 + 3 * 6, 10), (Profile.Crystals, Profile.BonusVault!.Mission!.Points));
        Assert.Equal(15 + 3 * 6, paid.Count);
        // Collecting again brings neither rewards nor points.
        Assert.Empty(Collect(TeaBreak));
        Assert.Equal(10, Profile.BonusVault.Mission.Points);
        AssertInStep();

        var yesterday = Profile.MissionsPlus.Select(mission => mission.InternalId).ToList();
        PassTime(TimeSpan.FromDays(1));
        Ask(Backend.GetChallengeStatus());
        Assert.Equal(7, Profile.MissionsPlus.Count);
        // Compares InternalId, which names one day's copy of a mission, and not MissionId, which
        // may come back.
        Assert.Empty(yesterday.Intersect(Profile.MissionsPlus.Select(mission => mission.InternalId)));
        AssertInStep();
    }

    [Fact]
    public void AnErrandCanBeReplacedForCrownsButNotWhatEverybodyHas()
    {
        SignInAtLevel(6);
        var (crowns, old) = (Profile.Crowns, Profile.MissionsPlus[0]);
        Ask(Backend.RerollMission(old.InternalId));
        // Seven different missions remain, so the new one doesn't double any of the others.
        Assert.Equal(7, Profile.MissionsPlus.Select(mission => mission.MissionId).Distinct().Count());
        Assert.DoesNotContain(Profile.MissionsPlus, mission => mission.MissionId == old.MissionId);
        Assert.InRange(crowns - Profile.Crowns, 1, 8);

        crowns = Profile.Crowns;
        Ask(Backend.RerollMission(Mission(TeaBreak).InternalId));
        // This mission can't be replaced: the request costs nothing and the list keeps its length.
        Assert.Equal((crowns, 7), (Profile.Crowns, Profile.MissionsPlus.Count));
        AssertInStep();
    }

    /// <summary>For some hours, the machine's clock was half a day ahead.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(14)]
    public void AnotherErrandCostsWhatThePlayerIsAsked(int hoursAhead)
    {
        SignInAtLevel(6);
        PassTime(TimeSpan.FromHours(hoursAhead));
        Ask(Backend.GetChallengeStatus());
        PassTime(-TimeSpan.FromHours(hoursAhead));
        Ask(Backend.GetChallengeStatus());

        // The price depends on the seconds left of the player's day, so it is read just before the
        // request, after the clock has gone forward and back.
        var (crowns, asked) = (Profile.Crowns, Tables.MissionPrices.GetCrownCosts((int)Profile.LeftOfToday.TotalSeconds));
        Ask(Backend.RerollMission(Profile.MissionsPlus[0].InternalId));
        Assert.Equal(asked, crowns - Profile.Crowns);
    }

    /// <summary>The player's day doesn't end with the machine's, as in time zones that are half an hour apart from all others.</summary>
    [Fact]
    public void ALevelOfTheCampaignPaysAgainAsSoonAsThePlayerIsPromisedIt()
    {
        SignInAtLevel(6);
        var level = Tables.Chapters.Find(1, 1)!;
        Assert.NotEmpty(Win());
        var left = TimeSpan.FromMilliseconds(CampaignUtilities.PaysFrom(level) - BackendManager.UtcNowServerAdjustedTs);
        // Win takes two minutes itself. Started three minutes early, it ends one minute before the
        // level pays again and brings nothing. Two minutes more lead to one minute after that
        // time.
        PassTime(left - TimeSpan.FromMinutes(3));
        Assert.Empty(Win());
        PassTime(TimeSpan.FromMinutes(2));
        Assert.True(BackendManager.UtcNowServerAdjustedTs >= CampaignUtilities.PaysFrom(level));
        Assert.NotEmpty(Win());

        List<Reward> Win()
        {
            var opponent = Ask(Backend.FindCampaignOpponent(1, 1));
            PassTime(TimeSpan.FromMinutes(2));
            // Experience is left out, as it doesn't count as pay here.
            return Ask(Backend.CombatComplete(FoughtBattle.Won(opponent))).Rewards.FindAll(reward => reward.Type != RewardType.Xp);
        }
    }

    [Fact]
    public void AHundredPointsFillAVaultAndTheNextOneWaitsForIt()
    {
        SignInAtLevel(6);
        // With the mission's 10 points this makes 205. One vault takes 100, and 105 stay because
        // the next has to wait.
        House.Profile!.BonusVault!.Mission!.Points = 195;
        OpenTheFreeVault();
        Collect(TeaBreak);
        var bonus = Assert.Single(Profile.Vaults, vault => vault.Type == VaultType.Bonus);
        Assert.Equal(105, Profile.BonusVault!.Mission!.Points);

        Open(bonus);
        Assert.Single(Profile.Vaults, vault => vault.Type == VaultType.Bonus && vault.Id != bonus.Id);
        // Opening the first vault lets the second one in, which takes another 100 of the 105.
        Assert.Equal(5, Profile.BonusVault!.Mission!.Points);
        AssertInStep();
    }

    [Fact]
    public void AChallengeIsHeldOnceAtEachPortalAndAnotherComesTheNextDay()
    {
        SignIn();
        // Before the level is raised, the challenge pays nothing.
        Assert.Empty(Hold(0));
        SignInAtLevel(6);
        // 40 + 5 * 6 = 70 at level 6, the same number that PEP shows below.
        Assert.Equal(40 + 5 * 6, Assert.Single(Hold(0)).Count);
        Assert.Empty(Hold(0));
        // Portal 7 pays nothing, and the count of completed portals stays at 1.
        Assert.Empty(Hold(7));
        Assert.Equal((1, 70), (Profile.CompletedChallengePortals, Profile.PEP));
        AssertInStep();

        var challenge = Profile.ActiveChallenge;
        PassTime(TimeSpan.FromDays(1));
        Assert.NotEmpty(Hold(0));
        Assert.NotEqual(challenge, Profile.ActiveChallenge);
        AssertInStep();

        List<Reward> Hold(int portal) =>
            Ask(Backend.GoddessChallengeComplete(portal)).Rewards;
    }

    [Fact]
    public void TheNewDayComesByItselfButNotIntoABattle()
    {
        SignInAtLevel(6);
        var today = Profile.ChallengeRefreshTs;
        // Stops one minute before the new day. The battle starts there, and two minutes later the
        // day is due but must not have come.
        PassTime(BackendManager.ServerTimestampToDateTime(today) - BackendManager.UtcNowServerAdjusted - TimeSpan.FromMinutes(1));
        Ask(Backend.FindOpponent());
        PassTime(TimeSpan.FromMinutes(2));
        Frames(3);
        Assert.Equal(today, Profile.ChallengeRefreshTs);

        // The battle is never reported. Half an hour later it no longer holds up the new day.
        PassTime(TimeSpan.FromMinutes(30));
        Frames(3);
        Assert.True(Profile.ChallengeRefreshTs > today);
        AssertInStep();
    }

    /// <summary>
    /// Raises the level in House and syncs, so that the local profile has it before the test goes
    /// on.
    /// </summary>
    void SignInAtLevel(int level)
    {
        SignIn();
        House.Profile!.Level = level;
        Ask(Backend.SyncCompleteProfile("test"));
        AssertInStep();
    }

    static PlusMission Mission(int id) => Profile.MissionsPlus.Find(mission => mission.MissionId == id)!;

    /// <summary>
    /// Looks up today's copy of the mission first, because the request wants its InternalId.
    /// </summary>
    List<Reward> Collect(int id) => Ask(Backend.CollectMission(Mission(id).InternalId)).Rewards;

    void OpenTheFreeVault() => Open(Profile.Vaults.First(vault => vault.State == VaultState.Unlocked));

    /// <summary>
    /// Both steps are needed to finish a vault: the start and the completion.
    /// </summary>
    void Open(Vault vault)
    {
        Ask(Backend.StartOpenVault(vault.Id));
        Ask(Backend.CompleteOpenVault(vault.Id, false, []));
    }
}
