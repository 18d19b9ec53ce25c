using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Decides what is shown to the player at certain points of the game: an offer, or news.</summary>
static class Decisions
{
    /// <summary>After an offer nothing else comes for a while, news are rare, and newcomers are left alone.</summary>
    const long AfterOffer = 20 * 60_000, BetweenNews = 2 * Recurring.Day, FirstDay = Recurring.Day;

    [Answers("EngagementDecision")]
    public static void Decide(Visit visit, Fields request)
    {
        var (point, known, notes) = (request.Text("decisionPoint"), request.Object("parameters"), visit.Notes);
        visit.Answer["parameters"] = new { };
        if (visit.Now < visit.Profile.CreatedTs + FirstDay || IsRecent(notes.Offers, AfterOffer)) return;
        if (Choose(Shop.Instance.Wares.Where(CanPay), ware => ware.Product.ProductId!, notes.Offers) is { } offer)
            visit.Answer["parameters"] = new { hardCurrencyProductId = offer.Product.ProductId };
        else if (!IsRecent(notes.News, BetweenNews) && Choose(NewsBook.Items, item => item.Name, notes.News) is { } news)
            visit.Answer["parameters"] = new { newsName = news.Name, news.Picture, news.Title, news.Text, news.Button, news.Action };

        // an offer comes by itself, and nobody wants to be shown what he can't have
        bool CanPay(Ware ware) =>
            visit.Profile.GetCurrencyAmount((CurrencyType)ware.Product.Cost!.Type) >= ware.Product.Cost.Count;

        bool IsRecent(Dictionary<string, long> shown, long time) => shown.Values.Any(last => visit.Now < last + time);

        // the first that fits; it is noted when it came
        T? Choose<T>(IEnumerable<T> all, Func<T, string> nameOf, Dictionary<string, long> shown) where T : Recurring
        {
            var found = all.FirstOrDefault(one =>
                one.MayCome(visit.Now, shown.TryGetValue(nameOf(one), out var last) ? last : null, point, known));
            if (found is not null) shown[nameOf(found)] = visit.Now;
            return found;
        }
    }
}
