using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    void GetProductList(Action<GetProductListResponse> onComplete, IEnumerable<string>? productIds, bool getSubscriptions) =>
        Ask("GetProductList", new { data = new { productIds = productIds ?? [], getSubscriptions } }, onComplete);

    void ProductPresented(Action<ProductPresentedResponse> onComplete, IEnumerable<string>? productIds) =>
        Ask("ProductPresented", new { data = new { productIds = productIds ?? [] } }, onComplete);

    void PurchaseWithSoftCurrency(string productId, Action<PurchaseWithSoftCurrencyResponse> onComplete) =>
        Ask("PurchaseWithSoftCurrency", new { data = new { tolmProductId = productId } }, onComplete);

    void SpendAdAction(string adAction, string targetId, Action<BasicResponse> onComplete) =>
        Ask("SpendAdAction", new { data = new { adAction, targetId } }, onComplete);
}

public partial class BackendResponse
{
    public sealed class GetProductListResponse : BackendResponse
    {
        [JsonPropertyName("categories")] public List<ProductCategory> ProductCategories { get; set; } = [];
        [JsonPropertyName("softProducts")] public List<Product> SoftCurrencyProducts { get; set; } = [];
        [JsonPropertyName("hardProducts")] public List<Product> HardCurrencyProducts { get; set; } = [];
        public List<Product> SpecialOffers { get; set; } = [];
    }

    public sealed class ProductPresentedResponse : BackendResponse
    {
        public List<Product> Products { get; set; } = [];
    }

    public sealed class PurchaseWithSoftCurrencyResponse : BackendResponse
    {
        public List<Reward> Rewards { get; set; } = [];
    }
}
