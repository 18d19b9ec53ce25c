using Core.Tests.Backend;
using Microsoft.Data.Sqlite;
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
        Assert.Equal(profile.PlayerId, LocalPlayer.LocalProfile.PlayerId);
        SignIn("another device");
        Assert.NotEqual(profile.PlayerId, LocalPlayer.LocalProfile.PlayerId);
    }

    [Fact]
    public void NothingOfAProfileIsLostOnItsWay()
    {
        ExpectError("The ledger of player 1 is wrong");
        SignIn();
        var full = FilledRecord.Of<PlayerProfile>();
        full.DailyAccumulators!.ExpirationTs = long.MaxValue;
        full.ShieldedUntilTs = long.MaxValue;
        GameSparksHostObject.Instance.DestroyGAASSceneObject();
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
        Assert.Empty(
            from member in typeof(PlayerProfile).GetProperties()
            where member.CanWrite && member.Name != nameof(BaseModel.Id) && Equals(member.GetValue(arrived), member.GetValue(fresh))
            select member.Name);
        Assert.Equal((full.PEP, full.Stats!.HeroesKilled, full.Vaults[0].AdditionalData!.PrizeDataKey),
            (arrived.PEP, arrived.Stats!.HeroesKilled, arrived.Vaults[0].AdditionalData!.PrizeDataKey));
    }

    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{\"eventKey\":7}")]
    [InlineData("{\"eventKey\":\"SyncCompleteProfile\",")]
    public void NonsenseIsAnsweredAndChangesNothing(string text)
    {
        SignIn();
        var before = ModelJson.Write(House.Profile!);
        var answer = new ServiceAnswer(House.Answer(new(ServiceRequest.EventKind, "Nonsense", text)));
        Assert.False(answer.HasErrors);
        Assert.Equal(before, ModelJson.Write(House.Profile!));
    }
}
