/*
 * Switches between two camera views, depending on whether all heroes of a battle stand in an area.
 * Battle events keep a table of hero positions, and each late update tests that table against the
 * area and asks for the fitting view by message. It asks only if the view of the opposite state is
 * active or if there is no active view. Otherwise it just notes the new state.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnClient.GameModes;

namespace ZarnClient;

/// <summary>Shows one view while all living heroes stand in an area, and another as soon as one of them leaves it.</summary>
public sealed class CameraTrigger : Component
{
    readonly Dictionary<int, Vector3> heroes = [];
    bool isInside = true, hearsOfHeroes;

    /// <summary>Relative to the object.</summary>
    public required Bounds Area { get; init; }

    public required string EnterCamera { get; init; }
    public required string ExitCamera { get; init; }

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
        // The view that doesn't fit the current state. While it is shown, the request is repeated
        // in each late update, even if isInside already has the right value.
        var (shown, other) = (CameraControllerComponent.Instance?.ActiveCameraBehavior.Id, areAllInside ? ExitCamera : EnterCamera);
        if (areAllInside == isInside && shown != other) return;
        isInside = areAllInside;
        // a view that the player or the end of the battle has chosen stays
        if (shown is not null && shown != other) return;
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
        // The indexer would add an unknown id, so a late move of a killed hero would bring him
        // back into the test.
        if (heroes.ContainsKey(combatantId)) heroes[combatantId] = updatedPosition;
    }

    void HeroRemoved(int combatantId) => heroes.Remove(combatantId);
}
