namespace HouseServer;

/// <summary>Decides what is shown to the player at certain points of the game.</summary>
static class Decisions
{
    /// <summary>Nobody is made another offer so soon, and newcomers are left alone.</summary>
    const long Pause = 20 * 60_000, FirstDay = Ware.Day;

    [Answers("EngagementDecision")]
    public static void Decide(Visit visit, Fields request)
    {
        var (point, known) = (request.Text("decisionPoint"), request.Object("parameters"));
        visit.Answer["parameters"] = MakeOffer(visit, point, known) is { } offer ? new { hardCurrencyProductId = offer } : new { };
    }

    /// <summary>Begins the sale of the first offer that fits.</summary>
    static string? MakeOffer(Visit visit, string point, Fields known)
    {
        var made = visit.Notes.Offers;
        if (visit.Now < visit.Profile.CreatedTs + FirstDay || made.Values.Any(time => visit.Now < time + Pause)) return null;
        var offer = Shop.Instance.Wares.Find(ware =>
            ware.When?.Fits(point, known) == true
            && !(made.TryGetValue(ware.Product.ProductId!, out var last) && visit.Now < last + ware.Every * Ware.Day));
        if (offer is null) return null;
        made[offer.Product.ProductId!] = visit.Now;
        return offer.Product.ProductId;
    }
}
