using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>The products of the store may have changed.</summary>
public sealed class StoreRefreshed : StaticBaseEvent<StoreRefreshed>;

/// <summary>The game ends or begins anew, and nothing more can be bought.</summary>
[Offered]
public sealed class StoreShuttingDown : StaticBaseEvent<StoreShuttingDown>;

/// <summary>The player has bought a product and received these rewards.</summary>
public sealed class ProductPurchased : StaticBaseEvent<ProductPurchased, Product, List<Reward>>;

/// <summary>The player sees all products that are for sale.</summary>
public sealed class StoreScreenRefreshed : StaticBaseEvent<StoreScreenRefreshed>;

/// <summary>Screens with products should update them.</summary>
public sealed class ManualStoreRefresh : StaticBaseEvent<ManualStoreRefresh>;
