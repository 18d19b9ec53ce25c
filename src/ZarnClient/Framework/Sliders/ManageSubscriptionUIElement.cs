/*
 * Looks up one subscription type in the local player's profile whenever it is enabled or
 * refreshed, and switches the target by the result.
 */
using Engine;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace TolmCommon.Client;

/// <summary>Shows or hides something depending on the player's subscription.</summary>
public sealed class ManageSubscriptionUIElement : Component
{
    /// <summary>By default the element itself.</summary>
    public SceneObject? targetObject;

    public SubscriptionType targetSubscriptionType;
    public bool stateWhenSubscribed = true;

    public void RefreshSubscriptionStatus()
    {
        var subscription = LocalPlayer.Instance?.Profile?.PlayerSubscriptions.GetValueOrDefault(targetSubscriptionType);
        // A missing player, profile or entry counts as not subscribed, so the target is then shown
        // only if stateWhenSubscribed is false.
        ForceToggle(subscription is { Active: true } == stateWhenSubscribed);
    }

    public void ForceToggle(bool shown) => (targetObject ?? SceneObject).SetActive(shown);

    protected override void OnEnable() => RefreshSubscriptionStatus();
}
