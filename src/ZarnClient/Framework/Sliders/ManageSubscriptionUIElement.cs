using Engine;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace TolmCommon.Client;

/// <summary>Shows something only to those who have a subscription.</summary>
public sealed class ManageSubscriptionUIElement : Component
{
    /// <summary>By default the element itself.</summary>
    public SceneObject? targetObject;

    public SubscriptionType targetSubscriptionType;

    public void RefreshSubscriptionStatus()
    {
        var subscription = LocalPlayer.Instance?.Profile?.PlayerSubscriptions.GetValueOrDefault(targetSubscriptionType);
        (targetObject ?? SceneObject).SetActive(subscription is { Active: true });
    }

    protected override void OnEnable() => RefreshSubscriptionStatus();
}
