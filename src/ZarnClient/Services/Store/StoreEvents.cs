using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>What is for sale has changed, or may have.</summary>
public sealed class StoreRefreshed : StaticBaseEvent<StoreRefreshed>;

public sealed class StoreShuttingDown : StaticBaseEvent<StoreShuttingDown>;

/// <summary>The player has bought that and got these.</summary>
public sealed class ProductPurchased : StaticBaseEvent<ProductPurchased, Product, List<Reward>>;

/// <summary>Whoever shows goods shall show them anew.</summary>
public sealed class ManualStoreRefresh : StaticBaseEvent<ManualStoreRefresh>;
