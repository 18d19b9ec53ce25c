/*
 * Represents an active spell or trap by an object without a model, driven by a queue of states.
 * Init resets the queue and puts the root at the combatant's position, StartAttack stores the
 * duration and queues the attack, and Update advances the current state. Once Dead has been queued
 * and reached, IsOver becomes true.
 */
using ZarnCore;

namespace ZarnClient;

public enum SpellState { Idle, Attack, Dead }

/// <summary>Marks the position of a spell or trap while it is active. Only its effects are visible.</summary>
public sealed class Spell : BaseObject
{
    /// <summary>
    /// One set of states serves all spells, so whatever belongs to a single spell is kept in the
    /// Spell, such as AttackTimeRemaining.
    /// </summary>
    static readonly Dictionary<SpellState, BaseState<Spell>> States = new()
    {
        [SpellState.Idle] = new SpellIdleState(),
        [SpellState.Attack] = new SpellAttackState(),
        [SpellState.Dead] = new SpellDeadState(),
    };

    readonly StateQueue<Spell, SpellState> statesToProcess;

    public Spell() : base(new SpellRenderObject()) => statesToProcess = new(this, States);

    public override CombatantType Type => CombatantType.Spell;
    public SpellState CurrentState => statesToProcess.Current;

    /// <summary>It has had its effect, or was removed before.</summary>
    public bool IsOver => CurrentState == SpellState.Dead || CurrentState == SpellState.Idle && DeadInTheSimulation;

    public float AttackTimeRemaining { get; set; }

    /// <summary>In turns.</summary>
    public float AttackDuration { get; private set; }

    public override void Init(Combatant combatant)
    {
        base.Init(combatant);
        statesToProcess.Reset();
        RenderObject.Show(combatant);
    }

    public override void StartAttack(BaseObject? objToAttack, int abilityId, int abilityType, int duration)
    {
        base.StartAttack(objToAttack, abilityId, abilityType, duration);
        // Must be set before the state is queued, because SpellAttackState.Enter computes the
        // remaining time from it.
        AttackDuration = duration;
        statesToProcess.Enqueue(SpellState.Attack);
        statesToProcess.GoOn();
    }

    /// <summary>
    /// Queues the state without calling GoOn, unlike StationaryObject.Dead, which pushes the
    /// current state aside.
    /// </summary>
    public override void Dead() => statesToProcess.Enqueue(SpellState.Dead);

    public override void Update(float deltaTime)
    {
        statesToProcess.Update(deltaTime);
        base.Update(deltaTime);
    }
}

sealed class SpellRenderObject : BaseRenderObject
{
    protected override CombatantType Type => CombatantType.Spell;

    public override void Show(Combatant combatant)
    {
        base.Show(combatant);
        Root.Transform.Position = combatant.Position;
        Root.SetActive(true);
    }
}

sealed class SpellIdleState : BaseState<Spell>;

sealed class SpellAttackState : BaseState<Spell>
{
    public override void Enter(Spell spell) => spell.AttackTimeRemaining = spell.AttackDuration * CombatRendererConstants.SecondsPerTurn;
    /// <summary>
    /// Subtracts first, then compares: with 0.1 left and a frame of 0.16 the attack ends in this
    /// update. A duration of 0 ends at the first one.
    /// </summary>
    public override bool Update(Spell spell, float deltaTime) => (spell.AttackTimeRemaining -= deltaTime) <= 0;
}

sealed class SpellDeadState : BaseState<Spell>;
