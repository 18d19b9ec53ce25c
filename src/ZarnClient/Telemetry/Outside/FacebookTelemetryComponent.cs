/*
 * Passes the milestones that its base class detects, and purchases in the store, on to
 * FacebookComponent; while that has no instance, they are dropped.
 */
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient;

public sealed class FacebookTelemetryComponent : MilestoneTelemetry
{
    public override void Create()
    {
        base.Create();
        TelemetrySendStorePurchase.AddListener(this, OnStorePurchase);
    }

    protected override void OnTutorialComplete(string lesson) =>
        FacebookComponent.Instance?.LogAppEvent("fb_mobile_tutorial_completion", parameters: new() { ["fb_level"] = lesson });

    protected override void OnKingdomLevel() => FacebookComponent.Instance?.LogAppEvent("fb_mobile_level_achieved");

    static void OnStorePurchase(Product product, List<Reward> rewards)
    {
        // Only soft products with a cost count. The item is the type of the cost, not the product:
        // a cost of 500 gives a valueToSum of 500.
        if (product is { ProductType: ProductType.Soft, Cost: { } cost })
            FacebookComponent.Instance?.LogAppEvent(
                "fb_mobile_spent_credits", cost.Count, new() { ["mygame_purchased_item"] = $"{cost.Type}" });
    }
}
