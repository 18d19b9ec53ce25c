using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnClient.GameModes;

namespace ZarnClient;

/// <summary>The whole party stands in a place that has a view of its own, so there is nobody to follow.</summary>
public sealed class HideFollowCamButton : StaticBaseEvent<HideFollowCamButton>;

/// <summary>Shows one view while all living heroes stand in an area, and another as soon as one of them leaves it.</summary>
public sealed class CameraTrigger : Component
{
    readonly Dictionary<int, Vector3> heroes = [];
    bool isInside = true, hearsOfHeroes;

    /// <summary>Relative to the object.</summary>
    public required Bounds Area { get; init; }

    public required string EnterCamera { get; init; }
    public required string ExitCamera { get; init; }
    public bool HideFollowCamButtonOnEnter { get; init; } = true;

    protected override void OnWake()
    {
        if (GameModeCombatBaseState.Instance is not null) CombatStarted();
        else EnteringCombatEvent.AddListener(this, CombatStarted);
        ExitingCombatEvent.AddListener(this, CombatEnded);
    }

    protected override void OnDestroy() => CombatEnded();

    protected override void OnLateUpdate()
    {
        if (heroes.Count == 0) return;
        var area = Area.Placed(Transform.ToWorld);
        var areAllInside = heroes.Values.All(area.Contains);
        if (areAllInside == isInside) return;
        isInside = areAllInside;
        // a view that the player or the end of the battle has chosen stays
        if (CameraControllerComponent.Instance is { } cameras
            && cameras.ActiveCameraBehavior.Id != (isInside ? ExitCamera : EnterCamera)) return;
        if (isInside && HideFollowCamButtonOnEnter) HideFollowCamButton.SendMessage();
        CameraEventEnableCamera.SendMessage(isInside ? EnterCamera : ExitCamera, true, true);
    }

    void CombatStarted()
    {
        isInside = false;
        heroes.Clear();
        if (hearsOfHeroes) return;
        hearsOfHeroes = true;
        CombatRendererEventsHeroCreated.AddListener(HeroCreated);
        CombatRendererEventsHeroMoved.AddListener(HeroPositionUpdated);
        CombatRendererEventsHeroKilled.AddListener(HeroRemoved);
    }

    void CombatEnded()
    {
        if (!hearsOfHeroes) return;
        hearsOfHeroes = false;
        CombatRendererEventsHeroKilled.RemoveListener(HeroRemoved);
        CombatRendererEventsHeroMoved.RemoveListener(HeroPositionUpdated);
        CombatRendererEventsHeroCreated.RemoveListener(HeroCreated);
    }

    void HeroCreated(int combatantId) => heroes.TryAdd(combatantId, default);

    void HeroPositionUpdated(int combatantId, Vector3 updatedPosition)
    {
        if (heroes.ContainsKey(combatantId)) heroes[combatantId] = updatedPosition;
    }

    void HeroRemoved(int combatantId) => heroes.Remove(combatantId);
}
