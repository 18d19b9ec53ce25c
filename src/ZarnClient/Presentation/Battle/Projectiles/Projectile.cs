using System.Numerics;
using ZarnCore;

namespace ZarnClient;

public enum ProjectileState { Idle, Move, Death }

/// <summary>
/// A projectile on the screen: first held by the one who shoots it, then flying, then where it has landed. Its damage is shown when it
/// arrives.
/// </summary>
public sealed class Projectile : BaseObject
{
    static readonly Dictionary<ProjectileState, BaseState<Projectile>> States = new()
    {
        [ProjectileState.Idle] = new ProjectileIdleState(),
        [ProjectileState.Move] = new ProjectileMoveState(),
        [ProjectileState.Death] = new ProjectileDeathState(),
    };

    readonly StateQueue<Projectile, ProjectileState> statesToProcess;
    readonly Queue<AttackData> attackData = [];

    public Projectile() : base(new ProjectileRendererObject()) => statesToProcess = new(this, States);

    public override CombatantType Type => CombatantType.Projectile;
    public new ProjectileRendererObject RenderObject => (ProjectileRendererObject)base.RenderObject;
    public ProjectileState CurrentState => statesToProcess.Current;

    /// <summary>What has shot it.</summary>
    public AbilityRow Ability { get; private set; } = null!;

    public Vector3 StartingPosition { get; set; }
    public float TimeTravelled { get; set; }
    public Vector3 Velocity { get; set; }
    public float ReleaseTime { get; set; }

    public float Gravity => RenderObject.Look.Gravity;

    public override void Init(Combatant combatant)
    {
        base.Init(combatant);
        Ability = combatant.CurrentAbility.Rules;
        RenderObject.Show(combatant);
        statesToProcess.Reset();
        statesToProcess.Enqueue(ProjectileState.Move);
        statesToProcess.Enqueue(ProjectileState.Death);
    }

    public override void StartAttack(BaseObject? objToAttack, int abilityId, int abilityType, int duration)
    {
        base.StartAttack(objToAttack, abilityId, abilityType, duration);
        CacheAttackData(abilityId, abilityType);
    }

    /// <summary>Whether the damage of this execution of an ability is shown when the projectile arrives.</summary>
    public bool Carries(int abilityId) => attackData.Any(data => data.AbilityId == abilityId);

    /// <summary>Null if the projectile has no damage.</summary>
    public AttackData? GetAndRemoveFirstDamageData()
    {
        if (!attackData.TryDequeue(out var data)) return null;
        AttackData.Release(data);
        return data;
    }

    /// <summary>A projectile that is flying continues to its target.</summary>
    public override void Dead() => statesToProcess.Enqueue(ProjectileState.Death);

    public override void Update(float deltaTime)
    {
        statesToProcess.Update(deltaTime);
        base.Update(deltaTime);
    }

    /// <summary>The seconds for the way from the start to the target's current position.</summary>
    public float CalcTravelTime()
    {
        var distance = Vector3.Distance(StartingPosition, RenderObject.TargetPosition);
        switch (RenderObject.Look.Timing)
        {
            case ProjectileTiming.SetSpeed:
                return distance / RenderObject.Look.Speed;
            case ProjectileTiming.SetTime:
                return Math.Max(Ability.ProjectileTiming - 1, 1) * CombatRendererConstants.SecondsPerTurn;
            default:
                var angle = RenderObject.Look.FiringAngle * MathF.PI / 180;
                return MathF.Sqrt(distance * Gravity / MathF.Sin(2 * angle)) / MathF.Cos(angle);
        }
    }

    void CacheAttackData(int abilityId, int abilityType)
    {
        if (abilityType < 0 || Tables.Abilities.Rows[abilityType] is { Look.IsInstant: true } or { EnemyPower: 0, AllyPower: 0 }) return;
        if (AttackData.GetNewAttackData(abilityId, abilityType) is { } data) attackData.Enqueue(data);
    }
}
