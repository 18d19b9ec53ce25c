/*
 * Turns a touch into a portal selection: a ray through the finger finds a collider of
 * PortalsColliders, which is mapped back to its portal, and Choose hands the portal, or null, to
 * the register.
 */
using Engine;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Selects the portal that the player touches. Outside battles a second touch deselects it.</summary>
public sealed class PortalSelectorComponent : IGameComponent
{
    public void Create() => Fingers.Down.Add(this, OnFingerDown);

    static void OnFingerDown(Finger finger)
    {
        if (World.Camera is not { } camera || finger.Index != 0 || finger.OverInterface) return;
        // The mask has only bit 10 set, so colliders on other layers can't take the hit.
        if (Colliders.Cast(camera.RayThrough(finger.Position), 1u << PortalsColliders.Layer) is not { } hit) return;
        if (GameComponentFactory.Instance.GetComponent<PortalsColliders>()
            .GetPortalColliderObjectFor(hit.SceneObject)?.Portal is not { } portal)
        {
            return;
        }

        var register = PortalPlacementRegister.Instance;
        if (GameModeCombatBaseState.Instance is null && portal == register.SelectedPortal) Choose(null);
        else if (portal.Enabled && CanBeReached(portal)) Choose(portal);

        void Choose(IPortal? chosen)
        {
            register.SetNewPortal(chosen);
            AudioManager.Instance?.PlayUIAudio(UIAudioClipID.ButtonClick1);
        }
    }

    /// <summary>
    /// Refuses only an underground portal while the grid has no underground rooms; a position
    /// without a cell counts as reachable.
    /// </summary>
    static bool CanBeReached(IPortal portal) =>
        Grid.Instance.HasUndergroundRooms
        || Grid.Instance.CellVerified(portal.GridPos)?.HasProperty(GridCell.PropertiesMasks.Underground) != true;
}
