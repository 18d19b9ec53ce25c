using System.Numerics;
using ZarnClient.Audio;
using ZarnClient.UI;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

public enum CharacterState { Idle, Intro, Delay, Rotating, Moving, Attack, MovementBlocked, Dead }

/// <summary>
/// A hero, guard or creature on the screen. It follows the path that the battle has given it, attacks for as long as an attack takes there,
/// falls and cheers.
/// </summary>
public sealed partial class Character : CombatantObject
{
    /// <summary>Towards the camera.</summary>
    internal static readonly Vector3 ToViewer = new(0, 0, -100);

    static readonly Dictionary<CharacterState, BaseState<Character>> States = new()
    {
        [CharacterState.Idle] = new IdleState(),
        [CharacterState.Intro] = new IntroState(),
        [CharacterState.Delay] = new DelayState(),
        [CharacterState.Rotating] = new RotationState(),
        [CharacterState.Moving] = new MoveState(),
        [CharacterState.Attack] = new AttackState(),
        [CharacterState.MovementBlocked] = new CombatBlockedState(),
        [CharacterState.Dead] = new DeadState(),
    };

    readonly StateQueue<Character, CharacterState> statesToProcess;

    public Character() : base(new CharacterRendererObject())
    {
        statesToProcess = new(this, States);
        Leisure = new(this);
    }

    internal Leisure Leisure { get; }

    /// <summary>Whether something follows the current state.</summary>
    internal bool HasPlans => statesToProcess.Count > 1;

    public override CombatantType Type => CombatantType.Character;
    public new CharacterRendererObject RenderObject => (CharacterRendererObject)base.RenderObject;
    public Animated? Animated => RenderObject.Render?.Animated;
    public CharacterState CurrentState => statesToProcess.Current;
    public bool IsHero => RenderObject.IsHero;
    public bool IsPet => RenderObject.IsPet;

    /// <summary>0.25 for each gear; 1 is one step per turn.</summary>
    public float RendererSpeed => (int)Stats.SpeedGear * 0.25f;

    // The way in, during the intro or after a delay: the start, the end, and the seconds at which it begins and ends.
    internal Vector3 LastPosition { get; set; }
    internal Vector3 TargetPosition { get; set; }
    internal Vector3 TeleportPosition { get; private set; }
    internal float RotationTime { get; set; }
    internal float TimeToTraversePath { get; set; }

    /// <summary>The row of the ability that is waiting or running.</summary>
    public int AttackAbilityIndex { get; private set; }

    /// <summary>In turns; -1 if an attack was interrupted before it began.</summary>
    public int AttackDuration { get; private set; }

    public float AttackTimeRemaining { get; internal set; }

    /// <summary>A card was played for the next attack, on this side: 1 right, -1 left, 0 neither.</summary>
    public bool AbilityTriggered { get; set; }

    public int AbilityDirection { get; set; }

    /// <summary>Whether the character keeps turning to its target during the attack.</summary>
    internal bool RotateDuringAttack { get; set; }

    bool IsInAttackAnimation => Animated is { CurrentAnimationState: var tag } && ANIMATIONABILITIES.Contains(tag);

    public void Init(Combatant combatant, HealthBar? healthBar)
    {
        base.Init(combatant);
        LastSimPosition = combatant.Position;
        combatant.CombatStats.Copy(Stats);
        path.Clear();
        // a character that is still walking in continues to do so
        if (CurrentState != CharacterState.Intro) statesToProcess.Reset();
        RenderObject.Init(combatant, healthBar, Stats.MaxHealth);
        ChangeHealth(Stats.MaxHealth);
    }

    /// <summary>For the intro, before the hero exists in the battle.</summary>
    public void InitIntro(CharacterRow hero, int level)
    {
        DeadInTheSimulation = false;
        RenderObject.InitIntro(hero, level);
        path.Clear();
        statesToProcess.Reset();
    }

    public void StartIntroSequence(Vector3 startPosition, Vector3 simPosition, float delay, float time, float totalDelay)
    {
        (RotationTime, TimeToTraversePath, AttackTimeRemaining) = (time, delay, totalDelay);
        LastPosition = TargetPosition = startPosition;
        TeleportPosition = simPosition;
        statesToProcess.Enqueue(CharacterState.Intro);
    }

    /// <summary>The character will enter through the chosen portal later.</summary>
    public void SetDelayState(Combatant combatant, int turnsToDelay)
    {
        TimeToTraversePath = turnsToDelay * SecondsPerTurn;
        if (PortalPlacementRegister.Instance.SelectedPortal is { } portal) LastPosition = IntroUtilities.GetStartingPoint(portal);
        TargetPosition = combatant.Position;
        SetRenderActive(false);
        statesToProcess.Enqueue(CharacterState.Delay);
    }

    public override void StartAttack(BaseObject? objToAttack, int abilityId, int abilityType, int duration)
    {
        base.StartAttack(objToAttack, abilityId, abilityType, duration);
        if (CurrentState == CharacterState.Attack)
        {
            statesToProcess.Enqueue(CharacterState.Attack);
            if (IsInAttackAnimation) RemoveAllCombatInfiniteVFX();
            statesToProcess.ExitCurrentState();
            (AttackAbilityIndex, AttackDuration) = (abilityType, duration);
            statesToProcess.EnterNextState();
            return;
        }
        if (!statesToProcess.Contains(CharacterState.Attack)) statesToProcess.Enqueue(CharacterState.Attack);
        (AttackAbilityIndex, AttackDuration) = (abilityType, duration);
        if (Tables.AbilityLooks.At(abilityType).Has(AbilityRenderingOptions.EnterAttackStateImmediately))
            statesToProcess.GoOn();
    }

    public override void InteruptAttack()
    {
        if (CurrentState != CharacterState.Attack)
        {
            AttackDuration = -1;
            return;
        }
        Animated?.SetAnimationState(ANIMATIONSTATEIDLE);
        RemoveAllCombatInfiniteVFX();
        statesToProcess.GoOn();
    }

    public override void Dead()
    {
        statesToProcess.Enqueue(CharacterState.Dead);
        statesToProcess.GoOn();
    }

    /// <summary>Cancels everything that was waiting.</summary>
    public void GoToIdle()
    {
        while (statesToProcess.Count > 1 || CurrentState != CharacterState.Idle) statesToProcess.ExitCurrentState();
    }

    public override void Update(float deltaTime)
    {
        statesToProcess.Update(deltaTime);
        base.Update(deltaTime);
    }

    public void PlayCheerAnim() => PlayEndAnim(ANIMATIONSTATECELEBRATE, CharacterAudioEvent.Cheer);
    public void PlayDefeatAnim() => PlayEndAnim(ANIMATIONSTATEDEFEAT, CharacterAudioEvent.Lose);
    public void PlayBoredAnim() => PlayEndAnim(ANIMATIONSTATEBORED, CharacterAudioEvent.Tie);

    public void PlaySpawnAnim()
    {
        Animated?.SetAnimationState(ANIMATIONSTATESPAWN);
        Say(CharacterAudioEvent.Spawn);
    }

    internal void Say(CharacterAudioEvent moment) => RenderObject.Render?.EventHandler.PlayCharacterEvent(moment);

    /// <summary>Shows a puff where a character appears or disappears.</summary>
    internal void PlaySpawnVFX() => PlayVFX(RenderObject.Look.SummonedEffect, VFX.VFXType.Spawn);

    public void PlayDeathVFX() => PlayVFX(RenderObject.Look.DeathEffect, VFX.VFXType.Death);

    internal void FaceViewer() => RenderObject.LookAtIgnoreY(RenderObject.Root.Transform.Position + ToViewer);

    internal void RotateToAbilityDirection(int side)
    {
        if (side != 0) RenderObject.LookAtIgnoreY(RenderObject.Root.Transform.Position + new Vector3(MathF.Sign(side), 0, 0));
    }

    /// <summary>An effect that begins during an attack ends with it.</summary>
    public void AddInfiniteVFX(string effect)
    {
        if (IsInAttackAnimation) AddCombatInfiniteVFX(effect);
    }

    void PlayEndAnim(int state, CharacterAudioEvent moment)
    {
        if (DeadInTheSimulation) return;
        GoToIdle();
        FaceViewer();
        Animated?.SetAnimationState(state);
        Say(moment);
    }

    void PlayVFX(string effect, VFX.VFXType type)
    {
        if (effect.Length > 0 && RenderObject.Render is { } render)
            CombatVFXManager.Instance.CreateFiniteVFX(effect, render.Transform, default, this, type);
    }
}
