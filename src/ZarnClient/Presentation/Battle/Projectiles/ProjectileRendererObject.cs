/*
 * Ties a projectile to the shooter's model and keeps the point it aims at. Show places it at the
 * shooter's bone, Release cuts that tie for the flight, and FollowTarget moves the aim along with
 * the target. The projectile's states call the last two.
 */
using System.Numerics;
using Engine;
using ZarnCore;

namespace ZarnClient;

public sealed class ProjectileRendererObject : BaseRenderObject
{
    int targetId;

    protected override CombatantType Type => CombatantType.Projectile;
    public ProjectileLookRow Look => ((ProjectileRow)Rules).Look;

    /// <summary>The part of the model that holds it until it is shot.</summary>
    public Transform? TransformToTrack { get; private set; }

    public Vector3 TargetPosition { get; set; }
    public bool Released { get; private set; }

    public override void Show(Combatant combatant)
    {
        base.Show(combatant);
        (TargetPosition, targetId, Released) = (combatant.TargetPosition, combatant.TargetCombatantId, false);
        CreateRender(Look.Model);
        Root.Transform.Position = combatant.Position;
        TransformToTrack = Root.Transform;
        // If the shooter isn't shown, the combatant's own position is used; if only the bone is
        // missing, the root of the shooter's model is.
        if (Accessors.CombatRenderer?.GetSpawnedObject(SpawnerId)?.RenderObject.Render is { } firer)
        {
            TransformToTrack = firer.RenderSceneObject.Find(Look.Bone)?.Transform ?? firer.Transform;
            Root.Transform.Position = TransformToTrack.Position;
        }
        Root.SetActive(true);
    }

    public void Release()
    {
        (TransformToTrack, Released) = (null, true);
        LookAtIgnoreY(TargetPosition);
        Root.SetActive(true);
    }

    /// <summary>Returns whether the target has moved.</summary>
    public bool FollowTarget()
    {
        // Without a shown target the last TargetPosition stays, so the flight goes on to that
        // point.
        if (targetId == 0 || Accessors.CombatRenderer?.GetSpawnedObject(targetId) is not { } target) return false;
        var at = target.RenderObject.MyTargetPoint.Position;
        if (Maths.Nearly(at, TargetPosition)) return false;
        TargetPosition = at;
        return true;
    }
}
