/*
 * Checks signing in and the state it leaves behind: a new player's cards, the same player found
 * again by his device, a full profile read back, seasons in distant years and starts with a wrong
 * clock. House.Profile is the service's side and LocalPlayer.LocalProfile the client's. Tests
 * change the former, then sync or restart and sign in again, and look at what has arrived.
 * PassTime moves the clock between these steps, so their order is part of each case.
 */
using System.Globalization;
using Core.Tests.Backend;
using Microsoft.Data.Sqlite;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

public class SignInTests : HouseTest
{
    [Fact]
    public void ANewPlayerCanFightAtOnceAndIsKnownAgain()
    {
        SignIn();
        AssertInStep();
        var profile = LocalPlayer.LocalProfile;
        Assert.Equal([CardType.Hero, CardType.Hero, CardType.Hero, CardType.Spell, CardType.Spell, CardType.Spell],
            profile.CurrentCoreRaidParty.Cards.Select(card => card!.CardType));
        Assert.Equal(7, profile.FortressDeck!.Count);
        Assert.Equal(6, profile.PlayerCards.Count(card => card.CardType == CardType.Ability));

        Restart();
        SignIn();
        AssertInStep();
        // A player belongs to a device name: the same one finds him again after a restart, another
        // one gets a player of its own.
        Assert.Equal(profile.PlayerId, LocalPlayer.LocalProfile.PlayerId);
        SignIn("another device");
        Assert.NotEqual(profile.PlayerId, LocalPlayer.LocalProfile.PlayerId);
    }

    [Fact]
    public void NothingOfAProfileIsLostOnItsWay()
    {
        // The stored profile is replaced below without the ledger knowing, so this complaint has
        // to be announced beforehand.
        ExpectError("The ledger of player 1 is wrong");
        SignIn();
        var full = FilledRecord.Of<PlayerProfile>();
        // With the largest possible value neither time can have run out when the profiles are
        // compared.
        full.DailyAccumulators!.ExpirationTs = long.MaxValue;
        full.ShieldedUntilTs = long.MaxValue;
        // The service object has to go before the database is written from outside; the sign-in
        // after Restart then reads the new row.
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
        // Without pooling, disposing the connection really closes the file. A pooled one would
        // keep it open while the house starts again.
        using (var book = new SqliteConnection($"Data Source={Path.Combine(DataFolder, "house", "house.db")};Pooling=False"))
        {
            book.Open();
            using var write = book.CreateCommand();
            write.CommandText = "UPDATE player SET profile = $profile";
            write.Parameters.AddWithValue("$profile", ModelJson.Write(full));
            write.ExecuteNonQuery();
        }
        Restart();
        SignIn();
        AssertInStep();

        var (arrived, fresh) = (LocalPlayer.LocalProfile, new PlayerProfile { VaultSlotCount = 1 });
        // A writable property counts as lost if it still equals that of a fresh profile. Lists are
        // compared by reference, so nested values need the separate comparison below.
        Assert.Empty(
            from member in typeof(PlayerProfile).GetProperties()
            where member.CanWrite && member.Name != nameof(BaseModel.Id) && Equals(member.GetValue(arrived), member.GetValue(fresh))
            select member.Name);
        Assert.Equal((full.PEP, full.Stats!.HeroesKilled, full.Vaults[0].AdditionalData!.PrizeDataKey),
            (arrived.PEP, arrived.Stats!.HeroesKilled, arrived.Vaults[0].AdditionalData!.PrizeDataKey));
    }

    [Fact]
    public void MoreVaultSlotsAreForThoseWhoPlayAlreadyToo()
    {
        SignIn();
        // One slot stands for a player who began with fewer; signing in again has to raise him to
        // the tuned number.
        House.Profile!.VaultSlotCount = 1;
        Ask(Backend.SyncCompleteProfile("test"));
        Restart();
        SignIn();
        Assert.Equal(Tuning.Game.VaultSlots, LocalPlayer.LocalProfile.VaultSlotCount);
    }

    [Theory]
    [InlineData("2043-02-23")]
    [InlineData("2061-08-01")]
    public void ThereAreSeasonsForAsLongAsSomebodyPlays(string date)
    {
        // PassTime takes a duration, so the date is turned into its distance from the present
        // clock.
        PassTime(DateTime.Parse(date, CultureInfo.InvariantCulture) - Clock.UtcNow);
        SignIn();
        // Two weeks are longer than a tour, so the sync meets another season than the sign-in did.
        PassTime(TimeSpan.FromDays(14));
        Assert.False(Ask(Backend.SyncCompleteProfile("test")).BaseResponse.HasErrors);
    }

    /// <summary>A guild has invited him. Whoever has only been out for a moment knows that.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(10, true)]
    public void AfterSomeHoursThePlayerIsToldWhatWaitsForHim(int hours, bool isTold)
    {
        SignIn();
        House.Profile!.GuildInvites = [new() { GuildId = "LK100", ExpireTs = long.MaxValue }];
        Ask(Backend.SyncCompleteProfile("test"));
        Assert.False(RecentActivityComponent.Existing().CheckIsWorthTelling());
        PassTime(TimeSpan.FromHours(hours));
        Restart();
        SignIn();
        // The invitation is known after one hour as well as after ten; only whether it is worth
        // telling depends on the time away.
        Assert.True(LocalPlayer.Instance!.HasNonCombatEventNotifications);
        Assert.Equal(isTold, RecentActivityComponent.Existing().CheckIsWorthTelling());
    }

    /// <summary>The first one is that of a machine without a battery; the last is a slip of one day.</summary>
    [Theory]
    [InlineData("1970-01-01")]
    [InlineData("2000-01-01")]
    [InlineData("2027-03-02")]
    public void AStartWithAWrongClockHurtsNobodyOnceItIsRightAgain(string date)
    {
        // Negative for a date in the past, so PassTime then turns the clock back.
        var wrong = DateTime.Parse(date, CultureInfo.InvariantCulture) - Clock.UtcNow;
        SignIn();
        var known = LocalPlayer.LocalProfile.PlayerId;

        PassTime(wrong);
        Restart();
        SignIn();
        SignIn("new machine");
        // Takes the shift back and adds an hour, so the clock ends one hour after the first
        // sign-in, whatever the wrong date was.
        PassTime(-wrong + TimeSpan.FromHours(1));
        // The first of these players was created under the wrong clock, the second only visited
        // under it. "test" has to come last, because the id compared after the loop is his.
        foreach (var device in (string[])["new machine", "test"])
        {
            Restart();
            SignIn(device);
            Assert.Equal(Clock.UtcNow, BackendManager.ServerTimestampToDateTime(House.Profile!.ServerTime), TimeSpan.FromSeconds(10));
        }
        Assert.Equal(known, LocalPlayer.LocalProfile.PlayerId);
    }

    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{\"eventKey\":7}")]
    [InlineData("{\"eventKey\":\"SyncCompleteProfile\",")]
    public void NonsenseIsRefusedAndChangesNothing(string text)
    {
        SignIn();
        var before = Truth();
        var answer = new ServiceAnswer(House.Answer(new(ServiceRequest.EventKind, "Nonsense", text)));
        Assert.Contains("BAD_DATA", answer.ErrorText);
        Assert.Equal(before, Truth());

        string Truth()
        {
            // Cleared before each reading, so that a new server time alone doesn't look like a
            // change of the profile.
            House.Profile!.ServerTime = 0;
            return ModelJson.Write(House.Profile);
        }
    }
}
