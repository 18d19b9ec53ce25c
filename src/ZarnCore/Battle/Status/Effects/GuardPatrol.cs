/*
 * Lets guards patrol between two ends of a lane, or hands them to the Leisure object if the
 * fortress simulation has one. Update checks whether the guard is still walking to his end and
 * calls SwitchDirection when he isn't; the event for blocked movement does the same through
 * TurnBack. The direction is kept in UserData3 of the effect, so the behaviour itself holds no
 * state per guard.
 */
using TolmCommon.Core;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnCore.StatusEffects;

/// <summary>The guard walks to and fro in a lane of his room. The second value is the lane, the third the end to which he walks.</summary>
public sealed class GuardPatrol() : Modifier(StatusBehaviorID.GuardPatrol, StatusTraits.Undispellable | StatusTraits.Unlimited)
{
    public enum State { Disabled = -1, None, Left, Right }

    static bool IsRebuilding =>
        GameModeStateMachineContainer.Instance?.StateMachine is { } modes
        && (modes.IsInState(typeof(GameModeBuildState)) || modes.IsInState(typeof(GameModeBuildStateEntering)));

    public override void Init(int index)
    {
        base.Init(index);
        CombatEventsCombatantMovementBlocked.AddListener(TurnBack);
    }

    /// <summary>
    /// Takes back the listener from Init, so the two calls have to be paired.
    /// </summary>
    public override void Deinit() => CombatEventsCombatantMovementBlocked.RemoveListener(TurnBack);

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        base.Attach(combatant, data);
        data.UserData3 = (int)State.None;
        if (Accessors.Sim is FortressEnvSim { Leisure: { } leisure }) leisure.Begin(combatant);
        else SwitchDirection(combatant, data);
    }

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        if (combatant.BehaviorStatus != BehaviorStatus.Normal) return;
        // While the fortress is being rebuilt he gets no new target, and the patrol goes on after
        // that.
        if (IsRebuilding) combatant.ResetTarget(true);
        else if (Accessors.Sim is FortressEnvSim { Leisure: { } leisure }) leisure.Update(combatant, effect.UserData2);
        else if (combatant.TargetType is not (TargetType.None or TargetType.Patrol)) effect.UserData3 = (int)State.None;
        else if (!IsWalking(combatant, (State)effect.UserData3)) SwitchDirection(combatant, effect.Data);
    }

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Change(combatant, BodyStatus.AwarenessOverride, sign * data.UserData);

    /// <summary>
    /// Reaching the end counts as not walking: going right to x = 9, he walks at 8 and turns at 9.
    /// </summary>
    static bool IsWalking(Combatant combatant, State state) => state switch
    {
        State.Right => combatant.Position.x < combatant.TargetPosition.x,
        State.Left => combatant.Position.x > combatant.TargetPosition.x,
        _ => false,
    };

    static void TurnBack(Combatant combatant)
    {
        if (combatant.CombatStats.EffectFromID(StatusBehaviorID.GuardPatrol) is not { } patrol) return;
        if (Accessors.Sim is FortressEnvSim { Leisure: { } leisure }) leisure.Stay(combatant);
        else SwitchDirection(combatant, patrol.Data);
    }

    static void SwitchDirection(Combatant combatant, StatusEffectData data)
    {
        if (combatant is not CombatCharacter || combatant.OwningBuildItem is not IRoom room)
        {
            data.End();
            return;
        }
        // None and Right both lead to Left, so a patrol begins to the left.
        var left = data.UserData3 != (int)State.Left;
        data.UserData3 = (int)(left ? State.Left : State.Right);
        combatant.Reset();
        combatant.SetTarget(room.GetPatrolPoint(data.UserData2, left));
        // Set last so that it stands whatever SetTarget leaves there; Update would take another
        // type for an interruption.
        combatant.TargetType = TargetType.Patrol;
    }
}
