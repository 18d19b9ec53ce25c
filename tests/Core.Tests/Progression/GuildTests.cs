/*
 * Checks the donation limits, vault times and ranks that GuildUtilities works out for the local
 * player. Start puts the player into a guild as an officer, with a vault that ends in 48 hours;
 * tests then change that same vault object, which the guild refers to. GuildUtilities takes no
 * vault argument, so the state must be set on the player before a property is read. Times are
 * given as offsets from the test clock through In.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.Progression;

public class GuildTests : ProgressionTest
{
    /// <summary>
    /// Field initialisers run before base constructors, so the vault exists by the time Start hands
    /// it to the guild.
    /// </summary>
    readonly GuildVault vault = new() { CreatedTs = 1, EndTs = In(TimeSpan.FromHours(48)) };

    protected override void Start()
    {
        base.Start();
        Player.Guild = new() { Hash = "guild", GuildVault = vault, MemberRanks = { ["me"] = MemberRank.officer } };
        Player.GuildInvites = [];
    }

    /// <summary>At level 5 a player may donate 400 points a day; the last of the three tiers takes 3500.</summary>
    [Theory]
    [InlineData(0, 0, 30, 1, 370)]
    [InlineData(0, 0, 30, 25, 400)]
    [InlineData(2, 3450, 30, 1, 50)]
    [InlineData(3, 0, 0, 1, 0)]
    public void WhatAMemberMayStillDonate(int tier, int collected, int donated, int hoursAgo, int remaining)
    {
        (vault.Tier, vault.DonatedPoints) = (tier, collected);
        // The 999 points have no time stamp and count towards the total but not the day. Of the
        // second entry, 30 points from an hour ago leave 370, while 25 hours ago is outside the
        // window and leaves 400. At 3450 of 3500 in the last tier the vault's own 50 is the
        // tighter limit, and tier 3 lies past the last tier.
        vault.DonationHistory["me"] =
        [
            new() { PointsDonated = 999 },
            new() { CreatedTs = In(TimeSpan.FromHours(-hoursAgo)), PointsDonated = donated },
        ];
        Assert.Equal(remaining, GuildUtilities.PointsRemainingToDonate);
        Assert.Equal(remaining > 0, GuildUtilities.HasPendingGuildActivity);
        Assert.Equal(999 + donated, GuildUtilities.TotalPointsDonated(Player));

        var legendary = CardOf(CardType.Hero, 1009);
        Assert.Equal(250, Tables.Donations[legendary.Rarity].Points);
        // A legendary card is worth 250, so it fits into 370 or 400 but not into 50; a card is not
        // donated in part.
        Assert.Equal(remaining >= 250, GuildUtilities.CanLocalPlayerDonate(legendary, remaining));
        // With no copy left the answer is no, however many points remain.
        legendary.Count = 0;
        Assert.False(GuildUtilities.CanLocalPlayerDonate(legendary, remaining));
    }

    /// <summary>
    /// The donation an hour ago leaves 23 hours of its 24-hour window. A vault that ends in 2 hours
    /// cuts this to 2, and no new window follows.
    /// </summary>
    [Theory]
    [InlineData(48, true, 23)]
    [InlineData(2, false, 2)]
    public void AWindowMayOutlastTheVault(int hoursToEnd, bool refreshes, int hoursLeft)
    {
        vault.EndTs = In(TimeSpan.FromHours(hoursToEnd));
        vault.DonationHistory["me"] = [new() { CreatedTs = In(TimeSpan.FromHours(-1)) }];
        Assert.Equal(refreshes, GuildUtilities.IsThereRemainingTimeInCurrentDonationSession(out var left));
        Assert.Equal(hoursLeft, left.TotalHours, 0.01);
    }

    /// <summary>
    /// At UTC+2 the first moment is Saturday 10:00, 38 hours before Monday. The second is still
    /// Sunday in UTC but already Monday 00:30 for the guild, so the next start is 167.5 hours away.
    /// </summary>
    [Theory]
    [InlineData("2026-03-07 08:00", 38)]
    [InlineData("2026-03-08 22:30", 167.5)]
    public void VaultsStartOnMondayByTheGuildsOwnClock(string utc, double hours)
    {
        Player.Guild!.UtcOffset = 2;
        TravelTo(DateTime.Parse(utc, System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal(hours, GuildUtilities.TimeUntilGuildVaulStart.TotalHours, 0.01);
    }

    [Fact]
    public void RanksComeFromTheNewestCopyOfTheGuild()
    {
        // An outdated profile of the same player. While the guild hash matches, the local player's
        // copy decides; with another hash the profile's own ranks count, and an id missing there
        // gives null.
        var old = new PlayerProfile { PlayerId = "me", Guild = new() { Hash = "guild", MemberRanks = { ["me"] = MemberRank.member } } };
        Assert.Equal(MemberRank.officer, GuildUtilities.GetMemberRank(old));
        old.Guild.Hash = "another";
        Assert.Equal(MemberRank.member, GuildUtilities.GetMemberRank(old));
        old.PlayerId = "you";
        Assert.Null(GuildUtilities.GetMemberRank(old));
    }

    static long In(TimeSpan time) => BackendManager.ToServerTimestamp(Clock.UtcNow + time);
}
