/*
 * Stands between the simulation and CombatRenderer. The handlers registered in Init turn most
 * simulation events into a QueuedEvent with a combatant's id and up to four numbers; ProcessEvents
 * counts these down each frame and gives the due ones to the renderer's Show. Creation, starting
 * health, the intro, projectile attacks and the alternate animations go straight to the renderer
 * or its objects. CombatRenderer makes an instance, calls Init once, and calls DeInit before
 * dropping it.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnClient.GameModes;
using ZarnCore;
using static ZarnClient.CombatEventType;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>
/// Collects the events of a battle and passes them on a turn later, when they can be shown. A few are passed on at once, for example the
/// creation of a combatant.
/// </summary>
public sealed class CombatRendererEvents(CombatRenderer renderer)
{
    /// <summary>
    /// The upper limit of the random extra wait before a character cheers, in the unit of the
    /// event's countdown.
    /// </summary>
    const float LatestCheer = 2;

    readonly List<QueuedEvent> queuedEvents = new(32);

    public IReadOnlyList<QueuedEvent> QueuedEvents => queuedEvents;

    public void Init()
    {
        CombatEventsTurnUpdated.AddListener(this, OnTurnUpdated);
        CombatEventsAbilityTriggered.AddListener(this, OnAbilityTriggered);
        CombatEventsAbilityInterupted.AddListener(this, OnAbilityInterupted);
        // Not queued, because other handlers here look up the object by its id as soon as their
        // events arrive and would find nothing.
        CombatEventsCombatantCreated.AddListener(this, renderer.CreateRenderer);
        CombatEventsCombatantRemoved.AddListener(this, OnRemoved);
        CombatEventsCombatantHealthChanged.AddListener(this, OnHealthChanged);
        CombatEventsChangeCombatantStartingHealth.AddListener(this, renderer.ChangeStartingHealth);
        CombatEventsCombatantStartAbility.AddListener(this, OnStartAbility);
        CombatEventsCombatantTriggerTimeHit.AddListener(this, OnTriggerTimeHit);
        CombatEventsCombatantMoved.AddListener(this, OnMoved);
        CombatEventsStatusEffectApplied.AddListener(this, OnStatusApplied);
        CombatEventsStatusEffectRemoved.AddListener(this, OnStatusRemoved);
        CombatEventsStatusEffectRefreshed.AddListener(this, OnStatusRefreshed);
        CombatEventEnableAlternateRun.AddListener(this, OnAlternateRun);
        CombatEventEnableAlternateIdle.AddListener(this, OnAlternateIdle);
        CombatEventCombatantDeathCountdown.AddListener(this, OnDeathCountdown);
        CombatEventsAbilityStatusChanged.AddListener(this, OnStatsChanged);
        CombatEventsNonDamageHit.AddListener(this, OnNonDamageHit);
        CombatRendererEventCharacterWin.AddListener(this, OnWin);
        CombatRendererEventCharacterDefeat.AddListener(this, OnDefeat);
        CombatRendererEventCharacterTie.AddListener(this, OnTie);
        CombatEventsCooldownTriggered.AddListener(this, OnCooldownTriggered);
        CombatEventsCooldownChanged.AddListener(this, OnCooldownChanged);
        CombatEventsAlterScale.AddListener(this, OnAlterScale);
        CombatEventsCombatantSecondaryHealthChanged.AddListener(this, OnSecondaryHealthChanged);
        CombatRendererEventIntroSequence.AddListener(this, renderer.StartIntroSequence);
        CombatRendererEventIntroSequenceSkipped.AddListener(this, renderer.EndIntroSequence);
    }

    public void DeInit()
    {
        // Events that are still waiting are dropped without being shown.
        queuedEvents.Clear();
        Listening.End(this);
    }

    /// <summary>
    /// Shows the events whose time has come, including those that are added meanwhile. The objects that they belong to are looked up now.
    /// </summary>
    public void ProcessEvents(float deltaTime)
    {
        // The count is read anew each time, so events that Show adds are reached in this same
        // pass. After a removal the index stays, because the next event has moved to it.
        for (var i = 0; i < queuedEvents.Count;)
        {
            var next = queuedEvents[i];
            // Turn is a remaining time, not the number of a turn. An event with 0.25 left and
            // frames of 0.1 goes to 0.15, 0.05 and -0.05, and is shown in the third frame. One
            // with less time left can overtake an older one.
            if ((next.Turn -= deltaTime) > 0)
            {
                i++;
                continue;
            }
            // Removed before it is shown, so that the list is already consistent if Show adds
            // events or the queue is cleared meanwhile.
            queuedEvents.RemoveAt(i);
            renderer.Show(next);
        }
    }

    /// <summary>
    /// Events without a combatant, such as a new turn, are stored under the id Nobody.
    /// </summary>
    QueuedEvent Add(CombatEventType type, Combatant? combatant, int a = 0, int b = 0, int c = 0, int d = 1) =>
        Add(type, combatant?.Id ?? QueuedEvent.Nobody, a, b, c, d);

    QueuedEvent Add(CombatEventType type, int id, int a = 0, int b = 0, int c = 0, int d = 1)
    {
        // What the four numbers mean depends on the type of event. A handler here and the code
        // that shows its type must agree on their order.
        var added = new QueuedEvent(type, id) { UserData0 = a, UserData1 = b, UserData2 = c, UserData3 = d };
        queuedEvents.Add(added);
        return added;
    }

    void OnTurnUpdated(int turn) => Add(TurnUpdated, null, turn);
    void OnAbilityInterupted(Combatant combatant, bool completed) => Add(CombatEventType.AbilityInterupted, combatant, completed ? 1 : 0);
    void OnStatsChanged(Combatant combatant) => Add(StatsChanged, combatant);
    void OnNonDamageHit(Combatant combatant, int ability, bool statusTick) => Add(NonDamageHit, combatant, ability, statusTick ? 1 : 0);
    void OnDefeat(int id, CombatantType type) => Add(CombatantDefeat, id);
    void OnTie(int id, CombatantType type) => Add(CombatantTie, id);
    void OnCooldownTriggered(Combatant combatant, int cooldown, int trigger) => Add(CooldownTriggered, combatant, cooldown, trigger);
    void OnCooldownChanged(Combatant combatant, int cooldown) => Add(CooldownChanged, combatant, cooldown);
    void OnAlterScale(Combatant combatant, int direction, bool plump) => Add(ScaleChanged, combatant, direction, plump ? 1 : 0);

    void OnTriggerTimeHit(Combatant combatant, int targetId, int ability, int duration) =>
        Add(CombatantTriggerTime, combatant, targetId, ability, duration);

    void OnStatusApplied(Combatant combatant, int status, int ability, int duration, int source) =>
        Add(BuffApplied, combatant, status, ability, duration, source);

    void OnStatusRefreshed(Combatant combatant, int status, int ability, int duration, int source) =>
        Add(BuffRefreshed, combatant, status, ability, duration, source);

    void OnSecondaryHealthChanged(Combatant combatant, int current, int maximum, bool enabled) =>
        Add(CombatantSecondaryHealthBarChanged, combatant, current, maximum, enabled ? 1 : 0);

    void OnStatusRemoved(Combatant combatant, int status, int ability, int source)
    {
        // The end of an effect on a projectile that is no longer active is left out. The 0 fills
        // the place of the duration, so that the source is in the same place as for an applied
        // effect.
        if (combatant is not { Type: CombatantType.Projectile, IsActive: false }) Add(BuffRemoved, combatant, status, ability, 0, source);
    }

    void OnDeathCountdown(Combatant combatant, int duration)
    {
        // Other combatants that cannot be targeted get no countdown; stationary ones made by a
        // spell are the exception.
        if (combatant.IsTargetable || combatant is { Type: CombatantType.Stationary, FromSpell: true })
            Add(DeathCountdown, combatant, duration);
    }

    void OnRemoved(Combatant combatant)
    {
        // Combatants that exist only in the simulation are skipped. The last number tells a death,
        // 1, from a plain removal, 0.
        if (!combatant.SimOnly) Add(CombatantRemoved, combatant, d: combatant.Dead ? 1 : 0);
    }

    /// <summary>Characters begin to cheer at different times.</summary>
    void OnWin(int id, CombatantType type)
    {
        var cheer = Add(CombatantWin, id);
        // Added to the normal delay after queuing, between 0 and just under 2. Winners that are
        // not characters react without it.
        if (type == CombatantType.Character) cheer.Turn += Luck.Dice.NextSingle() * LatestCheer;
    }

    /// <summary>The hero who uses a card turns to the side of its effect.</summary>
    void OnAbilityTriggered(Combatant combatant, int abilityId, bool facingUpdate)
    {
        // The last number is the side: 0 for no turn, -1 for left, 1 for right. A character at X
        // 12 with an effect at 5 gets -1; with equal positions, or without a character to compare,
        // it is 1. The position is that of the moment of the event, not of its showing.
        var side = facingUpdate ? 1 : 0;
        if (facingUpdate && renderer.GetSpawnedObject(combatant.Id) is Character character)
            side = character.RenderObject.Root.Transform.Position.X > combatant.AbilityLocation.x ? -1 : 1;
        Add(CombatEventType.AbilityTriggered, combatant, abilityId, 0, 0, side);
    }

    /// <summary>The damage of a projectile is shown when it arrives.</summary>
    void OnHealthChanged(Combatant target, int delta, int abilityId, int ability, Combatant? source)
    {
        // Worked out now, since the queue keeps only numbers and the source itself is not passed
        // on.
        var direction = KnockBack.EncodeDirection(Push(target, source));
        // If the renderer keeps the change for later, it must not be queued as well, or it would
        // be shown twice. A target without an object goes to the queue.
        if (renderer.GetSpawnedObject(target.Id) is { } shown && renderer.CacheHealthChange(shown, delta, abilityId, ability, direction))
            return;
        Add(CombatantHealthChanged, target, delta, abilityId, ability, (int)direction);
    }

    static Int3 Push(Combatant target, Combatant? source)
    {
        if (source is null) return default;
        var push = target.Position - source.Position;
        // A projectile that is exactly at the target gives no direction, so the place it was aimed
        // at is used instead. With the target at X 10 and the aim at X 8, the push is 2 along X.
        // Without a source there is no push.
        return push == Int3.zero && source.Type == CombatantType.Projectile ? target.Position - source.TargetPosition : push;
    }

    void OnStartAbility(Combatant combatant, int targetId, int ability, int duration)
    {
        // A projectile starts at once, and its target's object may be missing. For others the
        // attack waits in the queue, with the ability's id as the last number.
        if (renderer.GetSpawnedObject(combatant.Id) is Projectile projectile)
            projectile.StartAttack(renderer.GetSpawnedObject(targetId), combatant.AbilityId, ability, duration);
        else Add(CombatantStartAbility, combatant, targetId, ability, duration, combatant.AbilityId);
    }

    void OnMoved(Combatant combatant, Int3 position, SpecialMovementType special, bool forced)
    {
        var options = special switch
        {
            SpecialMovementType.Teleport => MovementOptions.Teleport,
            SpecialMovementType.IgnoreRotation => MovementOptions.IgnoreRotation,
            _ => MovementOptions.None,
        };
        // Added as a flag, so a forced teleport keeps both properties.
        if (forced) options |= MovementOptions.Force;
        // The current ability is read only while one is being executed, which the first condition
        // ensures.
        if (combatant.IsExecutingAbility && combatant.CurrentAbility.TuningData.BehaviorType == AbilityBehaviorID.WraithWalk)
            options |= MovementOptions.IgnoreExtraVerticalNodes;
        Add(CombatantMoved, combatant, position.x, position.y, position.z, (int)options);
    }

    void OnAlternateRun(Combatant combatant, bool enabled) => SetParameter(combatant, ANIMATIONPARAMALTERNATERUN, enabled);
    void OnAlternateIdle(Combatant combatant, bool enabled) => SetParameter(combatant, ANIMATIONPARAMALTERNATEIDLE, enabled);

    /// <summary>
    /// Takes effect immediately, ahead of events still in the queue. Nothing happens if the object,
    /// its model or its animator is missing.
    /// </summary>
    void SetParameter(Combatant combatant, int parameter, bool enabled) =>
        renderer.GetSpawnedObject(combatant.Id)?.RenderObject.Render?.Animated?.SetBoolAnimationParameter(parameter, enabled);
}
