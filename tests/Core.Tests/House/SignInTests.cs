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
