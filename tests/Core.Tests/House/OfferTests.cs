using ZarnCore;
using ZarnCore.Backend;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

public class OfferTests : HouseTest
{
    [Fact]
    public void ALostBattleBringsAnOfferButNotEveryOne()
    {
        SignIn();
        Assert.Null(Decide(-1));
        PassTime(TimeSpan.FromDays(1));
        Assert.Null(Decide(1));
        var offer = Decide(-1);
        Assert.NotNull(offer);
        Assert.Contains(offer, OnSale());
        PassTime(TimeSpan.FromHours(1));
        Assert.Null(Decide(-1));

        Assert.NotEmpty(Ask<PurchaseWithSoftCurrencyResponse>(done => Backend.PurchaseWithSoftCurrency(offer, done)).Rewards);
        Assert.DoesNotContain(offer, OnSale());
        AssertInStep();
        PassTime(TimeSpan.FromDays(2));
        Assert.Equal(offer, Decide(-1));
        Assert.Contains(offer, OnSale());
    }

    IEnumerable<string> OnSale() =>
        Ask<GetProductListResponse>(done => Backend.GetProductList(done, null, true)).SoftCurrencyProducts
            .Select(product => product.ProductId!);

    static string? Decide(int outcome)
    {
        var data = new
        {
            decisionPoint = "BattleComplete",
            parameters = new { eventName = "battle", outcome, userLeague = 0, userLevel = LocalPlayer.LocalProfile.Level },
        };
        var answer = Ask<ServiceAnswer>(done => GameSparksHostObject.Instance.Send(
            ServiceRequest.Event("EngagementDecision", new { data }), RequestTimeout.Short, done));
        return answer.ScriptData?.Member("parameters")?.Member("hardCurrencyProductId")?.GetString();
    }
}
