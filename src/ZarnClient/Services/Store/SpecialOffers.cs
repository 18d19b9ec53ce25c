using TolmCommon.Core;
using ZarnClient.SpecialOffer;
using ZarnClient.UI;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient;

/// <summary>Keeps the offers that were made to the player until there is a moment to show them.</summary>
public sealed class SpecialOffers : IGameComponent
{
    /// <summary>The category of the store that has them.</summary>
    public const string CategoryId = "Special";

    readonly List<PendingSpecialOffer> pendingSpecialOffers = [];
    SpecialOfferBase[] specialOffersTrackers = [];

    sealed record PendingSpecialOffer(string Type, List<string> ProductIds);

    public static SpecialOffers? Instance { get; private set; }

    public bool HasPendingSpecialOffer => pendingSpecialOffers.Count > 0;

    public void Create()
    {
        ShowSpecialOffer.AddListener(this, OnShowSpecialOffer);
        StoreScreenRefreshed.AddListener(this, pendingSpecialOffers.Clear);
        specialOffersTrackers = [new BattleComplete(), new GameStart(), new LeagueUp(), new LevelUp()];
        foreach (var tracker in specialOffersTrackers) tracker.Init();
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null;
        foreach (var tracker in specialOffersTrackers) tracker.Deinit();
    }

    /// <summary>Opens the most important offer.</summary>
    /// <returns>False if there is none, if it is over, or if another is open.</returns>
    public bool ShowPendingSpecialOffer()
    {
        if (!GetHighestPriorityProduct(out var product, out var offer) || !SpecialOfferDialog.Open(CategoryId, product)) return false;
        TelemetrySpecialOfferShown.SendMessage(product, offer.Type);
        offer.ProductIds.Remove(product.ProductId!);
        if (offer.ProductIds.Count == 0) pendingSpecialOffers.Remove(offer);
        return true;
    }

    bool GetHighestPriorityProduct(
        [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Product? product,
        [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out PendingSpecialOffer? offer)
    {
        (product, offer) = (null, null);
        if (!HasPendingSpecialOffer) return false;
        if (StoreManagerComponent.Instance!.TryGetProducts(CategoryId, out var onSale))
        {
            // the most important ones come first
            foreach (var candidate in onSale)
            {
                offer = pendingSpecialOffers.Find(pending => pending.ProductIds.Contains(candidate.ProductId!));
                if (offer is null) continue;
                product = candidate;
                return true;
            }
        }
        Breadcrumbs.Add("!SpecialOffers...");
        Breadcrumbs.Add($">Offer: {pendingSpecialOffers[0].Type}");
        Breadcrumbs.Add($">Wanted: {pendingSpecialOffers[0].ProductIds[0]}");
        Log.Warning("Special Offer: Failed Get");
        pendingSpecialOffers.Clear();
        return false;
    }

    /// <summary>In the store the player sees the offer anyway.</summary>
    void OnShowSpecialOffer(SpecialOfferBase offer)
    {
        if (GameModeStateMachineContainer.Instance!.StateMachine.IsInState(typeof(GameModeStoreState))) return;
        pendingSpecialOffers.Add(new(offer.Name, [.. offer.ProductIds]));
    }
}
