/*
 * Tests the requests that are open only while BuildConfigurator.OverridesEnabled is set: resetting
 * a player, rewriting his profile and loading a chosen fortress. Start signs in and sets the flag,
 * and End clears it. The flag is static, so it would otherwise reach into later tests.
 */
using ZarnCore;

namespace Core.Tests.House;

public class MakersRequestTests : HouseTest
{
    protected override void Start()
    {
        base.Start();
        SignIn();
        BuildConfigurator.OverridesEnabled = true;
    }

    [Fact]
    public void WhoeverIsResetBeginsAnew()
    {
        var (id, first) = (LocalPlayer.LocalProfile.PlayerId, House.Profile!.Crowns);
        // One crown more than at the start makes the reset visible: the new player must have the
        // first amount again.
        House.Profile.Crowns = first + 1;
        Assert.False(Ask(Backend.ResetPlayer()).BaseResponse.HasErrors);
        Restart();
        SignIn();
        Assert.NotEqual(id, LocalPlayer.LocalProfile.PlayerId);
        Assert.Equal(first, LocalPlayer.LocalProfile.Crowns);
    }

    [Fact]
    public void PartsOfAProfileAreReplacedAndTheLedgerAgrees()
    {
        var cards = LocalPlayer.LocalProfile.PlayerCards.Count;
        // Only the two named parts may change; the number of cards shows that the rest of the
        // profile survives.
        Assert.False(Ask(Backend.AdminUpdatePlayer("""{"crowns":4321,"playerName":"Maker"}""")).BaseResponse.HasErrors);
        var now = LocalPlayer.LocalProfile;
        Assert.Equal((4321, "Maker", cards), (now.Crowns, now.PlayerName, now.PlayerCards.Count));
        Assert.Empty(House.Mistakes());
        AssertInStep();
    }

    [Fact]
    public void ACertainPlayerCanBeRaided()
    {
        var wanted = Ask(Backend.FindOpponent()).PlayerProfile!;
        // Another search comes in between, so the wanted opponent has to be found by his id and
        // not as the latest result.
        Ask(Backend.FindOpponent());
        Assert.Equal(wanted.PlayerName, Ask(Backend.LoadFortress(wanted.PlayerId!)).PlayerProfile!.PlayerName);
        Assert.True(Ask(Backend.LoadFortress("nobody")).BaseResponse.HasErrors);
    }

    [Fact]
    public void PlayersMayDoNoneOfIt()
    {
        BuildConfigurator.OverridesEnabled = false;
        var id = LocalPlayer.LocalProfile.PlayerId;
        Assert.True(Ask(Backend.AdminUpdatePlayer("""{"crowns":4321}""")).BaseResponse.HasErrors);
        Assert.True(Ask(Backend.ResetPlayer()).BaseResponse.HasErrors);
        // Looks at the service's own profile, since a refused reset must not have replaced the
        // player there.
        Assert.Equal(id, House.Profile!.PlayerId);
    }

    protected override void End()
    {
        BuildConfigurator.OverridesEnabled = false;
        base.End();
    }
}
