using System.Numerics;
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.Kingdoms;

/// <summary>Who lives in a fortress on the kingdom map, and the shield around it.</summary>
public sealed class PlayerBasicInfo : MapLabel
{
    public required FluidText nameText, playerLevelText, briefLevelText;

    /// <summary>The plate with the name, and what hangs over the player's own fortress instead.</summary>
    public required SceneObject plate, own;

    public Vector3 plateOffset, ownOffset;

    public required SceneObject shieldVFXTemplate;

    SceneObject? shield;
    float shieldTimeRemaining;

    public void SetFortressData(Building fortress, KingdomMapBuilding building)
    {
        var isOwn = fortress.OwnerId == LocalPlayer.LocalProfile.PlayerId;
        nameOffset = isOwn ? ownOffset : plateOffset;
        plate.SetActive(!isOwn);
        own.SetActive(isOwn);
        nameText.Text = fortress.Name ?? "";
        playerLevelText.Text = briefLevelText.Text = $"{fortress.Lvl}";
        shieldTimeRemaining = (float)fortress.GetBuildingShielded().TotalSeconds;
        if (shieldTimeRemaining > 0) building.ShieldedVFXInstance = shield = Templates.Copy(shieldVFXTemplate, building.Effects);
    }

    protected override void OnUpdate()
    {
        if (shieldTimeRemaining > 0 && (shieldTimeRemaining -= GameTime.Delta) <= 0) shield?.SetActive(false);
    }

    /// <summary>The shield goes with the building.</summary>
    protected override void OnDisable() => (shield, shieldTimeRemaining) = (null, 0);
}
