using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The player has pressed a currency in the display at the top.</summary>
public sealed class ResourceSelected : StaticBaseEvent<ResourceSelected, CurrencyResource>;

/// <summary>One currency in the display at the top.</summary>
public sealed class CurrencyResource : Component
{
    public required FluidText text;
    public required FluidButton button;
    public required RewardType rewardType;

    /// <summary>The effect that flies here from a harvester.</summary>
    public SceneObject? harvestVfx;

    public RectTransform? highlightTarget;

    /// <summary>The minimum width.</summary>
    public float width;

    public FluidText Text => text;
    public RewardType RewardType => rewardType;
    public CurrencyType CurrencyType => (CurrencyType)rewardType;
    public SceneObject? HarvestVfx => harvestVfx;
    public RectTransform HighlightTarget => highlightTarget ?? RectTransform;

    /// <summary>The position that rewards fly to, in shares of the screen.</summary>
    [Offered]
    public Vector3 ViewportPosition => Transform.Position / new Vector3(Screen.Width, Screen.Height, 1);

    protected override void OnEnable() => button.Clicked.Add(this, OnPressed);

    void OnPressed() => ResourceSelected.SendMessage(this);
}
