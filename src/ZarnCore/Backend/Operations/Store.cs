/*
 * Requests the store's products, reports which were presented, and spends soft currency or ad
 * actions. The responses hold only lists that start empty, so a failed request yields empty lists
 * and has to be told apart from an empty store by BaseResponse.
 */
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    /// <summary>
    /// Null ids are sent as an empty array, so the service receives the member either way.
    /// </summary>
    Task<GetProductListResponse> GetProductList(IEnumerable<string>? productIds, bool getSubscriptions) =>
        Ask<GetProductListResponse>("GetProductList", new { data = new { productIds = productIds ?? [], getSubscriptions } });

    Task<ProductPresentedResponse> ProductPresented(IEnumerable<string>? productIds) =>
        Ask<ProductPresentedResponse>("ProductPresented", new { data = new { productIds = productIds ?? [] } });

    /// <summary>
    /// The service expects the id under another name than the parameter's.
    /// </summary>
    Task<PurchaseWithSoftCurrencyResponse> PurchaseWithSoftCurrency(string productId) =>
        Ask<PurchaseWithSoftCurrencyResponse>("PurchaseWithSoftCurrency", new { data = new { tolmProductId = productId } });

    Task<BasicResponse> SpendAdAction(string adAction, string targetId) => Ask("SpendAdAction", new { data = new { adAction, targetId } });
}

public partial class BackendResponse
{
    public sealed class GetProductListResponse : BackendResponse
    {
        /// <summary>
        /// The attributes here and below give the JSON names, which differ from the property names.
        /// Renaming a property is harmless only where such an attribute exists.
        /// </summary>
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
