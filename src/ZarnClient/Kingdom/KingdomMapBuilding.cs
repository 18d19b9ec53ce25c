using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnCore;
using ZarnCore.Backend;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

public enum KingdomMapBuildingType { Fortress, Outpost, Card }

/// <summary>Something that was built on the kingdom map: whose it is, and what can be seen of its fate.</summary>
public sealed class KingdomMapBuilding : Component
{
    /// <summary>A gatekeeper stands on much ground and in his own light. Taps beside him are meant for others.</summary>
    static readonly Vector3 LargestTouch = new(10, 7, 6);

    /// <summary>Damage is seen at this share of a building's height.</summary>
    const float Roof = 0.6f;

    SceneObject? destroyedInstance;
    ParticleSystem? placementInstance;
    DateTime burnsUntil;
    Int2 hexPos;

    /// <summary>Templates of the fire in an outpost that was beaten, and of the dust when something is set down.</summary>
    public SceneObject? destroyedVFX, placementVFX;

    /// <summary>What shows slight, heavy and heaviest damage.</summary>
    public SceneObject[] destructionStatesVFX = [];

    public SceneObject? harvestVFX;

    /// <summary>Holds all effects, in the size that they have on the map.</summary>
    public required Transform effects;

    public Transform Effects => effects;

    public SceneObject? Look { get; private set; }

    public KingdomMapBuildingType BuildingType { get; set; }

    /// <summary>Empty for an outpost.</summary>
    public string BuildingOwnerId { get; set; } = "";

    /// <summary>Set while the label of a fortress shows a shield around it.</summary>
    public SceneObject? ShieldedVFXInstance { get; set; }

    /// <summary>An outpost that was beaten, or a building that is broken. Nobody can do anything to it until it is back.</summary>
    public bool IsBurning => destroyedInstance is not null;

    public bool IsShielded => ShieldedVFXInstance is { ActiveSelf: true };

    /// <summary>Gives it the shape that is seen and can be tapped.</summary>
    public void ShowLook(SceneObject template)
    {
        Look = Templates.Copy(template, Transform);
        var shape = Bounds.Nothing;
        foreach (var piece in template.GetAllBelow<MeshRenderer>(inactiveToo: true))
            if (piece.Mesh is { } mesh) shape = shape.With(mesh.Bounds.Placed(piece.Transform.ToWorld));
        foreach (var damage in destructionStatesVFX)
            damage.Transform.LocalPosition = new(0, shape.Size.Y * Roof / effects.LocalScale.Y, 0);
        if (SceneObject.Get<BoxCollider>() is not { } collider) return;
        collider.Size = Vector3.Min(shape.Size, LargestTouch);
        collider.Center = new(0, collider.Size.Y / 2, 0);
    }

    /// <param name="health">The share of its full health that a fortress has left.</param>
    public void SetDestructionVFX(float health)
    {
        var tuning = Tuning.Kingdom;
        int[] thresholds =
            [tuning.FortressDestructionFirstThreshold, tuning.FortressDestructionSecondThreshold, tuning.FortressDestructionThirdThreshold];
        var state = Array.FindLastIndex(thresholds, percent => health * 100 < percent);
        for (var i = 0; i < destructionStatesVFX.Length; i++) destructionStatesVFX[i].SetActive(i == state);
    }

    /// <param name="secondsToDestroy">How long a beaten outpost still burns; none from zero down.</param>
    public void SetOutpostData(float secondsToDestroy, Int2 hex)
    {
        Reset();
        (hexPos, BuildingOwnerId) = (hex, "");
        if (secondsToDestroy <= 0 || destroyedVFX is null) return;
        burnsUntil = BackendManager.UtcNowServerAdjusted.AddSeconds(secondsToDestroy);
        destroyedInstance = Templates.Copy(destroyedVFX, effects);
    }

    /// <param name="isPlacing">The player is placing cards, and this is new.</param>
    /// <param name="isInRuins">Others have broken it. It is built anew when it stands again.</param>
    public void SetBuildingData(string ownerId, bool isPlacing, bool isInRuins = false)
    {
        Reset();
        BuildingOwnerId = ownerId;
        if (isInRuins && destroyedVFX is not null)
            (burnsUntil, destroyedInstance) = (DateTime.MaxValue, Templates.Copy(destroyedVFX, effects));
        var isOwn = ownerId == LocalPlayer.Instance?.Profile?.PlayerId;
        if (isPlacing && (BuildingType == KingdomMapBuildingType.Card || isOwn)) SetPlacementVFX();
    }

    public void SetPlacementVFX()
    {
        if (placementVFX is not null) placementInstance = Templates.Copy(placementVFX, effects).GetBelow<ParticleSystem>();
    }

    public void ShowHarvestVFX()
    {
        harvestVFX?.SetActive(false);
        harvestVFX?.SetActive(true);
    }

    public void Reset()
    {
        Scene.Destroy(destroyedInstance);
        Scene.Destroy(placementInstance?.SceneObject);
        (destroyedInstance, placementInstance) = (null, null);
    }

    protected override void OnLateUpdate()
    {
        if (placementInstance is { IsAlive: false })
        {
            Scene.Destroy(placementInstance.SceneObject);
            placementInstance = null;
        }
        if (destroyedInstance is null || BackendManager.UtcNowServerAdjusted < burnsUntil) return;
        Reset();
        KingdomMapOutpostDestroyed.SendMessage(hexPos);
    }

    protected override void OnDestroy() => Reset();
}
