/*
 * Takes a signed-in player through simulated time and checks when the service answers an
 * engagement decision with an offer or a news item. The tests sign in, move the clock with
 * PassTime and then ask through Decide, which reads one named member of the answer; null means
 * that nothing was decided. Offers are also compared with the product list, because an offer has
 * to be on sale while it stands and gone once it is bought.
 */
using ZarnCore;
using ZarnCore.Backend;

namespace Core.Tests.House;

public class OfferTests : HouseTest
{
    [Fact]
    public void ALostBattleBringsAnOfferButNotEveryOne()
    {
        SignIn();
        // Outcome -1 brings nothing on the first day, and outcome 1 brings nothing even after it;
        // only both conditions together give the offer below.
        Assert.Null(Decide(-1));
        PassTime(TimeSpan.FromDays(1));
        Assert.Null(Decide(1));
        var offer = Decide(-1);
        Assert.NotNull(offer);
        Assert.Contains(offer, OnSale());
        PassTime(TimeSpan.FromHours(1));
        Assert.Null(Decide(-1));

        Assert.NotEmpty(Ask(Backend.PurchaseWithSoftCurrency(offer)).Rewards);
        Assert.DoesNotContain(offer, OnSale());
        AssertInStep();
        PassTime(TimeSpan.FromDays(2));
        Assert.Equal(offer, Decide(-1));
        Assert.Contains(offer, OnSale());
    }

    [Fact]
    public void NobodyIsOfferedWhatHeCantPay()
    {
        SignIn();
        PassTime(TimeSpan.FromDays(1));
        // Set on the service's own profile, so the next decision sees it without a sync.
        House.Profile!.Crowns = 0;
        Assert.Null(Decide(-1));
        House.Profile.Crowns = 50;
        Assert.NotNull(Decide(-1));
    }

    [Fact]
    public void NewsAreRareAndDontRepeatThemselves()
    {
        SignIn();
        Assert.Null(News());
        PassTime(TimeSpan.FromDays(1));
        var first = News();
        Assert.NotNull(first);
        PassTime(TimeSpan.FromDays(1));
        Assert.Null(News());
        PassTime(TimeSpan.FromDays(1));
        Assert.NotEqual(first, News());

        static string? News() => Decide("NewsfeedRequest", new { userLevel = 10, userLeague = 0 }, "newsName");
    }

    IEnumerable<string> OnSale() =>
        Ask(Backend.GetProductList(null, true)).SoftCurrencyProducts
            .Select(product => product.ProductId!);

    static string? Decide(int outcome) => Decide(
        "BattleComplete",
        new { eventName = "battle", outcome, userLeague = 0, userLevel = LocalPlayer.LocalProfile.Level },
        "hardCurrencyProductId");

    static string? Decide(string decisionPoint, object parameters, string decided)
    {
        var data = new { decisionPoint, parameters };
        // Send reports through a callback; the completion source turns that into a task that Ask
        // can wait for.
        var answered = new TaskCompletionSource<ServiceAnswer>();
        GameSparksHostObject.Instance.Send(
            ServiceRequest.Event("EngagementDecision", new { data }), RequestTimeout.Short, answered.SetResult);
        // A link missing anywhere in this chain gives null, the same result as a decision for
        // nothing.
        return Ask(answered.Task).ScriptData?.Member("parameters")?.Member(decided)?.GetString();
    }
}
