/*
 * Builds the model of an immobile combatant, aims its movable bones and shows the reach of a heart
 * when its room is selected. Init creates the model, then finds the bones, effects and health bar
 * position in it, so it must run before any rotation. UpdateRotation and UpdateIdleRotation pass a
 * point to DoYaw and DoPitch, which share DoRotation. RoomSelect fills the ability preview that
 * belongs to the combat renderer, and previewActive remembers this until ClearPreviewObject.
 */
using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>The scene objects of a combatant that never moves. One part of the model turns to the target, another one tilts.</summary>
public sealed class StationaryRendererObject : CombatantRenderObject
{
    /// <summary>
    /// A bone closer to its goal than this counts as aimed. Some tolerance is needed, because each
    /// step covers just a share of the remaining angle.
    /// </summary>
    const float AngleError = 10;

    Transform? rotateBoneTransform, tiltBoneTransform;
    /// <summary>
    /// True after RoomSelect has filled the preview for this object, so that hiding other objects
    /// doesn't switch it off.
    /// </summary>
    bool previewActive;

    static AbilityPreview? Preview => Accessors.CombatRenderer?.AbilityPreview;

    protected override CombatantType Type => CombatantType.Stationary;
    new ObjectRow Rules => (ObjectRow)base.Rules;
    public ObjectLookRow Look => Rules.Look;

    /// <summary>Null for objects that show no damage.</summary>
    public HealthEventVFX? HealthEventVFX { get; private set; }

    /// <summary>How much of the floor it takes to each side.</summary>
    public float HalfWidth { get; private set; }

    /// <summary>Whether people can be seen on both sides of it.</summary>
    public bool CanBePassed { get; private set; }

    public int RotationSpeed => Look.RotationSpeed;

    public void Init(Combatant combatant, HealthBar? healthBar, int maxHealth)
    {
        Show(combatant);
        Root.Transform.Position = combatant.Position + new Vector3(0, Look.Elevation * AStarInterface.NodeDistance, 0);
        // Sets up Render, on which the width, the effects and the bones below depend.
        CreateRender(Models.At(Look, combatant.Level));
        // a gatekeeper's horns and flails are over people's heads
        HalfWidth = combatant.IsBoss ? Rules.Width * AStarInterface.NodeDistance / 2 : Render!.Bounds.Extents.X;
        CanBePassed = !combatant.IsBoss && Rules.ObstacleType == ObstacleType.None;
        HealthEventVFX = Render!.RenderSceneObject.GetBelow<HealthEventVFX>(inactiveToo: true);
        HealthEventVFX?.Init();
        rotateBoneTransform = Bone(Look.RotationBone);
        tiltBoneTransform = Bone(Look.TiltBone);
        if (rotateBoneTransform is not null) Root.Transform.LocalEulerAngles = new(0, 180, 0);
        MyTargetPoint = BoneOrRoot(Look.TargetNode);
        HealthBar = healthBar;
        healthBar?.Follow(combatant, Root.Transform, maxHealth, Look.HealthBarOffset, Look.HealthBarScale / INTTOFLOATSCALE);
        Root.SetActive(true);
        // The room may have been selected before this object appeared.
        RoomSelect(RoomSelectionComponent.Instance?.Selected);
        // Mirrors the object if its owner stands further right. The owner must have been spawned
        // already, otherwise the scale stays as it is.
        if (Look.Options.HasFlag(StationaryRenderingOptions.DirectionScaleToOwner)
            && Accessors.CombatRenderer?.GetSpawnedObject(combatant.OwnerId) is { } owner
            && owner.RenderObject.Root.Transform.Position.X > Root.Transform.Position.X) Root.Transform.LocalScale = new(-1, 1, 1);
    }

    /// <summary>A boss flashes in his own way.</summary>
    public override void SetDamageHighlightTime(Vector3 color)
    {
        if (Render?.RenderSceneObject.Get<BossRenderObject>() is null) base.SetDamageHighlightTime(color);
    }

    /// <summary>Whoever selects a room sees how far what stands in it reaches.</summary>
    public void RoomSelect(IBuildItem? selected)
    {
        if (selected is null || selected != OwningBuildItem || !AbilityPreview.ShouldShow || Preview is not { } preview) return;
        // Only hearts fill the preview, and a room that is already shown isn't set up again.
        if (preview.CurrentBuildItem == selected || !Rules.IsHeart) return;
        var ability = Tables.Abilities[Rules.PrimaryAbilityId];
        if (ability.Look.Has(AbilityRenderingOptions.HidePreviewInAttack)
            && GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(GameModeAttackPlanningState))) return;
        // For a summoning ability the preview shows the primary ability of the summoned creature.
        // The check for hiding above still concerned the heart's own ability.
        if (ability.Look.Has(AbilityRenderingOptions.UseSummonPreview) && ability.Summon is { } summoned)
            ability = Tables.Abilities[summoned.PrimaryAbilityId];
        // The pattern matches when PreviewData is 0, and the preview is then switched off.
        // Otherwise data receives the value for SetData below.
        if (ability.Look.PreviewData is not (not 0 and var data))
        {
            preview.Disable();
            return;
        }
        (preview.CombatantId, preview.PreviewOffset, preview.AbilityType) = (Id, ability.Look.PreviewOffset, CardType.Room);
        (preview.Ability, preview.AbilityLevel, preview.CasterTransform) = (ability, 0, Root.Transform);
        preview.Room = (selected as IRoom)?.Rules;
        preview.SetData(data);
        preview.CurrentBuildItem = selected;
        previewActive = true;
    }

    public void ClearPreviewObject()
    {
        if (previewActive) Preview?.Disable();
        previewActive = false;
    }

    public override void Hide()
    {
        // Done before hiding, because the preview uses this object's root as its caster.
        ClearPreviewObject();
        base.Hide();
    }

    /// <summary>Returns true when it points at the target.</summary>
    public bool UpdateRotation(Vector3 point, float deltaTime)
    {
        // Both parts are moved before the results are combined. Writing DoYaw && DoPitch directly
        // would hold back the tilt until the yaw was finished.
        var (yaw, pitch) = (DoYaw(point, deltaTime), DoPitch(point, deltaTime));
        return yaw && pitch;
    }

    public void UpdateIdleRotation(float deltaTime)
    {
        // The rest position looks along negative Z: the point lies one unit from the tilting bone
        // in that direction. Without such a bone nothing returns to rest.
        if (tiltBoneTransform is not null) UpdateRotation(tiltBoneTransform.Position - Vector3.UnitZ, deltaTime);
    }

    bool DoYaw(Vector3 point, float deltaTime)
    {
        // A missing bone counts as aimed, as in DoPitch, so that it can't keep the Rotate state
        // from ending.
        if (rotateBoneTransform is null) return true;
        var way = point - rotateBoneTransform.Position;
        // Without the height difference the bone turns about the vertical axis; the height is left
        // to DoPitch.
        return DoRotation(rotateBoneTransform, way with { Y = 0 }, RotationSpeed * deltaTime);
    }

    bool DoPitch(Vector3 point, float deltaTime) =>
        tiltBoneTransform is null
        || DoRotation(tiltBoneTransform, point - tiltBoneTransform.Position, Look.TiltSpeed * deltaTime);

    /// <summary>Turns by a share of the remaining angle.</summary>
    static bool DoRotation(Transform bone, Vector3 direction, float share)
    {
        var goal = Maths.LookRotation(direction);
        // With a speed of 5 and a frame of 0.1 the share is 0.5: an angle of 80 becomes 40, 20, 10
        // and 5, and the fourth step returns true. The limit of 1 keeps a long frame from turning
        // past the goal.
        bone.Rotation = Quaternion.Slerp(bone.Rotation, goal, Math.Min(share, 1));
        return Maths.Angle(goal, bone.Rotation) < AngleError;
    }

    /// <summary>
    /// An empty or unknown name gives null, and that part then stays still.
    /// </summary>
    Transform? Bone(string name) => name.Length == 0 ? null : Render!.RenderSceneObject.Find(name)?.Transform;
}
