using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Knows which ability the player is aiming, where it would act, and which combatants it would hit.</summary>
public abstract class AbilityPreviewBase : Component
{
    /// <summary>Outside battles, previews are drawn in front of the rooms.</summary>
    protected const float SpellPreviewShift = -8;

    const int NoTurn = -1;

    public required LineRenderer[] tintTargets;

    readonly List<CombatantRenderObject> newTargets = [], currentTargets = [];
    readonly List<bool> bonuses = [];
    int lastTargetUpdateTurn = NoTurn;
    Int3 lastTargetPosition;
    bool castingWillFail;

    public CardType AbilityType { get; set; }

    /// <summary>0 if the ability has no caster.</summary>
    public int CombatantId { get; set; }

    public AbilityRow? Ability { get; set; }
    public int AbilityLevel { get; set; }

    /// <summary>How far above the target the preview is drawn.</summary>
    public int PreviewOffset { get; set; }

    /// <summary>The pointer's position on the screen.</summary>
    public Vector2 ScreenPos { get; set; }

    public Vector3 CastPosition { get; protected set; }
    public Transform? CasterTransform { get; set; }

    /// <summary>Where the ability comes from. Without a room, the reach of those that it summons is shown.</summary>
    public RoomRow? Room { get; set; }

    /// <summary>1 if the pointer is right of the target, -1 if it is left of it.</summary>
    public float DirectionModifier { get; private set; } = 1;

    public bool CastingWillFail
    {
        get => castingWillFail;
        set
        {
            if (castingWillFail == value) return;
            castingWillFail = value;
            foreach (var line in tintTargets) line.Colors = (Color)(value ? "#FF5A4A" : "#FFF6E5");
        }
    }

    /// <summary>Not shown in the player's own fortress outside build mode.</summary>
    public static bool ShouldShow =>
        GameModeStateMachineContainer.Instance is { } modes && !modes.StateMachine.IsInState(typeof(GameModeYourFortressState));

    protected static CombatSim? Sim => ZarnCore.Accessors.CombatSim;

    // in world units

    protected float GetRange => ShownAbility.Range * AStarInterface.NodeDistance;
    protected float GetMinRange => ShownAbility.MinRange * AStarInterface.NodeDistance;
    protected float GetAoeRange => Grown(ShownAbility.AoERange, ShownAbility.AoERangeGrowth);
    protected float GetAoeHeight => Grown(ShownAbility.AoEHeight, ShownAbility.AoEHeightGrowth);

    /// <summary>The ability whose range is shown. If the ability summons something, this is the summoned one's ability.</summary>
    protected virtual AbilityRow ShownAbility
    {
        get
        {
            var ability = Ability!;
            if (ability.BehaviorType == AbilityBehaviorID.AbilityChainMovement) ability = Tables.Abilities[ability.SpawnId];
            return Room is null && ability.Summon is { } summoned ? Tables.Abilities[summoned.PrimaryAbilityId] : ability;
        }
    }

    public virtual void Disable()
    {
        ClearAbilityTargets();
        CasterTransform = null;
        AbilityLevel = 0;
        PreviewOffset = 0;
        Room = null;
        AbilityType = 0;
        CombatantId = 0;
        Ability = null;
        (ScreenPos, CastPosition, lastTargetUpdateTurn) = (default, default, NoTurn);
    }

    protected abstract void SetCastPosition();

    protected virtual int GetSpawnLevel(AbilityTuningData tuning) => AbilityLevel + tuning.SpawnTuning3;

    protected override void OnDestroy() => ClearAbilityTargets();

    /// <summary>Highlights the combatants that the ability would hit.</summary>
    protected void UpdateTargets()
    {
        DirectionModifier = Fingers.List.Count > 0 && ScreenInputTransform.GetTouchWorldPosition(ScreenPos).X < CastPosition.X ? -1 : 1;
        SetCastPosition();
        var at = (Int3)ScreenInputTransform.GetTouchWorldPosition(ScreenPos);
        if (AbilityType == CardType.Spell && CombatUtilities.SpellCastingNodeFromWorldPosition(at) is { } node) at = node.Position;
        newTargets.Clear();
        bonuses.Clear();
        if (!GetAbilityTargets(CombatantId, at)) return;
        foreach (var old in currentTargets)
            if (!newTargets.Contains(old)) old.Unhighlight();
        currentTargets.Clear();
        currentTargets.AddRange(newTargets);
        for (var i = 0; i < currentTargets.Count; i++) currentTargets[i].Highlight(bonuses[i]);
    }

    /// <returns>False if nothing can have changed since the last call.</returns>
    protected virtual bool GetAbilityTargets(int casterId, Int3 position)
    {
        if (Sim is not { } sim || sim.Turn == lastTargetUpdateTurn && position == lastTargetPosition) return false;
        var caster = casterId == 0 ? null : CombatUtilities.GetCombatantFromId(casterId);
        if (caster is null && casterId != 0) return false;
        (lastTargetUpdateTurn, lastTargetPosition) = (sim.Turn, position);
        if (Ability is null || sim.AbilityManager.GetAbility(Ability, AbilityLevel) is not { } ability) return false;
        if (ability.TuningData is { SpawningType: AbilitySpawnType.Stationary or AbilitySpawnType.Character, Projectile: null } summons)
        {
            if (caster is not null) position = ability.GetSpawnLocation(caster, position);
            (ability, caster) = (sim.AbilityManager.GetAbility(ShownAbility, GetSpawnLevel(summons)), null);
        }
        ability?.GetTargets(caster, position, FillList);
        return true;
    }

    protected int FillList(Combatant? caster, Combatant target, AbilityTuningData tuning)
    {
        var isValid = caster is null ? tuning.IsValidTarget(Constants.AttackerTeamID, target) : tuning.IsValidTarget(caster, target);
        if (!isValid) return 0;
        if (Accessors.CombatRenderer?.GetSpawnedObject(target.Id)?.RenderObject is CombatantRenderObject shown)
        {
            newTargets.Add(shown);
            bonuses.Add(CombatUtilities.UseDamageTypeBonus(tuning.DamageType, target.DamageType));
        }
        return 1;
    }

    void ClearAbilityTargets()
    {
        foreach (var target in currentTargets) target.Unhighlight();
        currentTargets.Clear();
    }

    float Grown(int nodes, int percent) =>
        (percent > 0 ? CombatUtilities.GetPercentageGrowth(nodes, percent, AbilityLevel) : nodes) * AStarInterface.NodeDistance;
}
