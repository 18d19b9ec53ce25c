/*
 * Turns the combat's events for an immobile combatant into a queue of visible states. TargetSet
 * and StartAttack queue turning and attacking, Dead cuts in, and Update runs the current state
 * before the base class. The states read and write the target, duration and remaining time kept
 * here, because one static set of states serves all objects. Init has to come first: it fills the
 * stats and lets the render object build the model that the states move.
 */
using ZarnClient.UI;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

public enum StationaryState { Idle, Rotate, Attack, Dead }

/// <summary>A turret, heart, gate or hatch on the screen. It turns to its target and attacks.</summary>
public sealed class StationaryObject : CombatantObject
{
    static readonly Dictionary<StationaryState, BaseState<StationaryObject>> States = new()
    {
        [StationaryState.Idle] = new StationaryIdleState(),
        [StationaryState.Rotate] = new StationaryRotateState(),
        [StationaryState.Attack] = new StationaryAttackState(),
        [StationaryState.Dead] = new StationaryDeadState(),
    };

    readonly StateQueue<StationaryObject, StationaryState> statesToProcess;

    public StationaryObject() : base(new StationaryRendererObject()) => statesToProcess = new(this, States);

    public override CombatantType Type => CombatantType.Stationary;
    public new StationaryRendererObject RenderObject => (StationaryRendererObject)base.RenderObject;
    public StationaryState CurrentState => statesToProcess.Current;

    /// <summary>In turns.</summary>
    public int AttackDuration { get; private set; }

    /// <summary>
    /// Holds the abilityType given to StartAttack, not its abilityId. StationaryAttackState looks
    /// up the ability's appearance with it.
    /// </summary>
    public int AttackAbilityIndex { get; private set; }
    public float AttackTimeRemaining { get; internal set; }
    public bool RotateDuringAttack { get; internal set; }

    public StationaryRenderingOptions Options => RenderObject.Look.Options;

    /// <summary>
    /// Objects with speed 0 skip the Rotate state and go straight to the attack.
    /// </summary>
    bool CanTurn => RenderObject.RotationSpeed != 0;

    public void Init(Combatant combatant, HealthBar? healthBar)
    {
        base.Init(combatant);
        // Has to precede the lines below, which read Stats.MaxHealth.
        combatant.CombatStats.Copy(Stats);
        LastSimPosition = combatant.Position;
        statesToProcess.Reset();
        RenderObject.Init(combatant, healthBar, Stats.MaxHealth);
        // Comes after RenderObject.Init, which finds the HealthEventVFX that ChangeHealth informs.
        ChangeHealth(Stats.MaxHealth);
    }

    /// <summary>The choice of a target is shown without delay, so that there is time to turn.</summary>
    public void TargetSet(Combatant combatant)
    {
        ShowTarget(combatant);
        // Losing the target is taken over in any state, and it lets a running Rotate end. A new
        // target is taken over here only by an object that can turn and isn't turning already.
        if (combatant.TargetCombatantId == INVALIDTARGETID) TargetId = INVALIDTARGETID;
        else if (CanTurn && CurrentState != StationaryState.Rotate)
        {
            TargetId = combatant.TargetCombatantId;
            statesToProcess.Enqueue(StationaryState.Rotate);
        }
    }

    public override void ChangeHealth(int delta)
    {
        base.ChangeHealth(delta);
        RenderObject.HealthEventVFX?.SetHealthState(Health, MaxHealth, this);
    }

    /// <summary>In turns: the pause before it sends out the next creature, and how long that takes.</summary>
    public void CooldownTriggered(int cooldown, int trigger)
    {
        if (!Options.HasFlag(StationaryRenderingOptions.HasSpawnTimer) || RenderObject.HealthBar?.SpawnTimer is not { } timer) return;
        // The first value is the whole time, the second its last part: a cooldown of 6 and a
        // trigger of 2 turns give 8 and 2 turns, converted to seconds.
        timer.Init((cooldown + trigger) * SecondsPerTurn, trigger * SecondsPerTurn);
        timer.SceneObject.SetActive(true);
    }

    public void CooldownChanged(int cooldown) => RenderObject.HealthBar?.SpawnTimer?.CooldownChanged(cooldown);

    public override void StartAttack(BaseObject? objToAttack, int abilityId, int abilityType, int duration)
    {
        base.StartAttack(objToAttack, abilityId, abilityType, duration);
        (AttackDuration, AttackAbilityIndex) = (duration, abilityType);
        // Nothing more is queued during an attack. The running one keeps the remaining time that
        // it computed on entering.
        if (CurrentState == StationaryState.Attack) return;
        // Turning is queued before the attack, so that the object faces its target first. If it is
        // turning already, the attack just waits behind that.
        if (CurrentState != StationaryState.Rotate && CanTurn) statesToProcess.Enqueue(StationaryState.Rotate);
        statesToProcess.Enqueue(StationaryState.Attack);
    }

    public override void InteruptAttack()
    {
        base.InteruptAttack();
        // GoOn leaves whatever state is current, so the check keeps an interruption from cutting
        // short a turn or death.
        if (CurrentState == StationaryState.Attack) statesToProcess.GoOn();
    }

    public override void Dead()
    {
        statesToProcess.Enqueue(StationaryState.Dead);
        // Death doesn't wait for a turn or an attack to finish.
        statesToProcess.GoOn();
    }

    public override void Update(float deltaTime)
    {
        statesToProcess.Update(deltaTime);
        base.Update(deltaTime);
        // The timer runs while it is visible: CooldownTriggered shows it and leaving the attack
        // state hides it. A stun pauses it.
        if (Stats.BehaviorStatus != BehaviorStatus.Stunned && RenderObject.HealthBar?.SpawnTimer is { SceneObject.ActiveSelf: true } timer)
            timer.UpdateTimer(deltaTime);
    }

    /// <summary>Some turrets show a line to their target.</summary>
    void ShowTarget(Combatant combatant)
    {
        var effect = RenderObject.Look.TargetingEffect;
        if (effect.Length == 0) return;
        // The line needs a living, active target that also has an object on the screen. If one of
        // these is missing, a line shown earlier is ended.
        if (combatant.TargetCombatant is { IsActive: true, Dead: false } target
            && Accessors.CombatRenderer?.GetSpawnedObject(target.Id) is { } shown)
        {
            CombatVFXManager.Instance.StartTargetingVFX(combatant, effect, this, shown);
        }
        else CombatVFXManager.Instance.EndInfiniteVFX(combatant.Id, effect);
    }
}
