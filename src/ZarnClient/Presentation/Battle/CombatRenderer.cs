/*
 * Turns what the battle simulation reports into visible characters, stationary objects,
 * projectiles and spells, with a container for each kind. Init builds the containers and helpers
 * and then subscribes to events. From then on the game loop calls OnUpdate, which lets
 * CombatRendererEvents hand over its due events before the objects, bars, pointers and texts are
 * updated. While queuedEvents is null the whole update stands still; OnPathPreviewToggled sets and
 * clears it. Objects that have ended are released during the update, which shortens the Visible
 * lists. Deinit needs a preceding Init, because it uses the containers made there.
 */
using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient;

/// <summary>
/// Shows a battle, or the player's own fortress between battles, one turn late. It makes and removes the objects of all combatants and
/// passes events to them. All objects are made at the beginning.
/// </summary>
public sealed partial class CombatRenderer
{
    const string InterfaceCanvas = "Screen3DCanvas(Clone)";
    const int Characters = 105, Stationaries = 65, Projectiles = 40, Spells = 25;

    /// <summary>
    /// Decided once, at construction. Without a CombatSim at that moment Init makes no floating
    /// texts, health bars or hero pointers, and a simulation that appears later does not change
    /// this.
    /// </summary>
    readonly bool isInCombat = ZarnCore.Accessors.CombatSim is not null;
    /// <summary>
    /// The test is repeated because a field initializer cannot read another instance field such as
    /// isInCombat.
    /// </summary>
    readonly CombatRendererStats combatRendererStats = new(collect: ZarnCore.Accessors.CombatSim is not null);
    readonly CombatRendererEndGame endGame = new();
    readonly ElbowRoom elbowRoom = new();
    readonly CardTrail cardTrail = new();
    Container<Character> characterContainer = null!;
    Container<StationaryObject> staticContainer = null!;
    Container<Projectile> projectileContainer = null!;
    Container<Spell> spellContainer = null!;

    // only in battles
    FloatingTexts? floatingTexts;
    HealthBarPools? healthBarPools;
    HeroPointers? heroPointers;

    /// <summary>Null while the paths of a raid are being tested, because those events must not be shown.</summary>
    CombatRendererEvents? queuedEvents;

    /// <summary>Shows where the player's card would have its effect.</summary>
    public AbilityPreview? AbilityPreview { get; private set; }

    /// <summary>Whether the player defends.</summary>
    public bool Defensive { get; private set; }

    /// <summary>Whether the end of the battle has been shown.</summary>
    [Offered] public bool IsFinished => endGame.EndGameFinished;

    /// <summary>Whether nothing of the battle is shown, because only ways are.</summary>
    [Offered] public bool IgnoringRenderingCommands => queuedEvents is null;

    /// <summary>
    /// Turn updates are left out because they are queued for the passing of turns even when nothing
    /// else happens. Without a queue the comparison with true gives false.
    /// </summary>
    public bool HasQueuedEvents => queuedEvents?.QueuedEvents.Any(waiting => waiting.Type != CombatEventType.TurnUpdated) == true;

    public void Init(CombatConfig config)
    {
        Defensive = config.Defensive;
        CombatRendererAssetReferences.Init();
        endGame.Init();
        CombatVFXManager.Instance.Init();
        AttackData.Init();
        characterContainer = new(Characters, "Characters");
        staticContainer = new(Stationaries, "Static Objects");
        projectileContainer = new(Projectiles, "Projectiles");
        spellContainer = new(Spells, "Spells");
        // Makes the first event queue. The containers must exist by now, because the queue's
        // handlers look up objects in them as soon as they listen.
        OnPathPreviewToggled(false);
        if (Templates.Find("Preview_Dynamic") is { } preview)
        {
            AbilityPreview = Templates.Copy(preview).Get<AbilityPreview>();
            AbilityPreview!.Init();
        }
        // Both conditions must hold, so the three helpers stay null in a battle whose canvas is
        // not found. That is why they are used with a null check elsewhere.
        if (isInCombat && Scene.Find(InterfaceCanvas) is { } canvas)
        {
            floatingTexts = new(canvas.Transform);
            healthBarPools = new(config, canvas.Transform);
            heroPointers = new(healthBarPools.Container);
        }
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
        ProcessPendingSimEventsImmediately.AddListener(this, OnProcessPendingSimEventsImmediately);
        ShowAllCharacters.AddListener(this, OnShowAllCharacters);
        CombatantTargetSetEvent.AddListener(this, CombatantTargetSet);
        PathPreviewToggled.AddListener(this, OnPathPreviewToggled);
        ScaleCharacter.AddListener(this, ScaleCharacterRender);
        CombatEventStartDelay.AddListener(this, StartDelay);
        CombatEventSetRendererActive.AddListener(this, SetRendererActive);
        RoomSelected.AddListener(this, OnRoomSelected);
        RoomDeSelected.AddListener(this, OnRoomDeSelected);
    }

    public void Deinit()
    {
        // Comes first, so that no event reaches this object while its containers and helpers are
        // being taken down.
        Listening.End(this);
        // Switching the preview on is the way to drop the queue: its waiting events are discarded
        // and its own listeners end.
        OnPathPreviewToggled(true);
        if (AbilityPreview is { IsDestroyed: false } preview)
        {
            preview.Deinit();
            Scene.Destroy(preview.SceneObject);
        }
        AbilityPreview = null;
        endGame.DeInit();
        healthChanges.Clear();
        characterContainer.DeInit();
        staticContainer.DeInit();
        projectileContainer.DeInit();
        spellContainer.DeInit();
        floatingTexts?.Deinit();
        healthBarPools?.Deinit();
        healthBarPools = null;
        AttackData.DeInit();
        CombatVFXManager.Instance.DeInit();
        CombatRendererAssetReferences.Deinit();
        combatRendererStats.LogStats();
        combatRendererStats.DeInit();
    }

    /// <summary>
    /// Asks the containers one after the other, and the first one that knows the id wins. The
    /// result is null if none has an object for it, so callers must allow for that.
    /// </summary>
    public BaseObject? GetSpawnedObject(int combatantId) =>
        (BaseObject?)characterContainer.GetObject(combatantId) ?? (BaseObject?)staticContainer.GetObject(combatantId)
        ?? (BaseObject?)projectileContainer.GetObject(combatantId) ?? spellContainer.GetObject(combatantId);

    /// <summary>
    /// Hands out the list that the update loops work on, and releasing a character shortens it. Do
    /// not release characters while enumerating it.
    /// </summary>
    public IReadOnlyList<Character> GetCharacters() => characterContainer.Visible;
    public IEnumerable<Character> GetHeroes() => characterContainer.Visible.Where(character => character.IsHero);

    /// <summary>Includes heroes who are just falling.</summary>
    public int GetNumHeroes() => characterContainer.Visible.Count(character => character.IsHero);

    /// <summary>The id of the character at exactly this position, or -1.</summary>
    [Offered]
    public int GetCharacterIdFromPosition(Vector3 position) =>
        characterContainer.Visible.Find(one => Maths.Nearly(one.RenderObject.Root.Transform.Position, position))?.RenderObject.Id ?? -1;

    /// <summary>
    /// A paused battle, a closing or resetting application or a path preview stops the presentation
    /// as a whole. The last test also guarantees the queue that Update takes for granted.
    /// </summary>
    void OnUpdate(float seconds)
    {
        if (!AppState.Instance.OnQuitting
            && !AppResetStateController.IsDeinit
            && Accessors.BaseSimMode is { Paused: false }
            && queuedEvents is not null)
        {
            Update(seconds);
        }
    }

    void Update(float deltaTime)
    {
        // Due events go first, so that the objects already act on them in the updates below, in
        // the same frame.
        queuedEvents!.ProcessEvents(deltaTime);
        UpdateCharacters(deltaTime);
        UpdateStationaries(deltaTime);
        UpdateProjectiles(deltaTime);
        UpdateSpells(deltaTime);
        healthBarPools?.Update();
        heroPointers?.Update(characterContainer.Visible);
        floatingTexts?.Update();
        endGame.Update(deltaTime);
        combatRendererStats.Update();
    }

    /// <summary>Removes fallen characters; the last hero of a party stays.</summary>
    void UpdateCharacters(float deltaTime)
    {
        var visible = characterContainer.Visible;
        elbowRoom.Arrange(visible, staticContainer.Visible);
        // The index advances only past characters that stay. Release takes the character out of
        // this list, so the next one moves to the same index; advancing there would skip it.
        for (var i = 0; i < visible.Count;)
        {
            var character = visible[i];
            // A character without an animator gives null here, which is not true, so it goes on
            // being updated and is not removed by this loop.
            if (character.Animated?.IsInAnimationState(CombatRendererConstants.ANIMATIONSTATEDESTROY) != true) character.Update(deltaTime);
            else if (!IsLastHero(character))
            {
                // Sent before the release, while the character still has its id and is known to be
                // followed.
                if (character.RenderObject.IsFollowed) CombatRendererEventsHeroKilled.SendMessage(character.RenderObject.Id);
                character.PlayDeathVFX();
                characterContainer.Release(character);
                continue;
            }
            i++;
        }
    }

    void UpdateStationaries(float deltaTime)
    {
        var visible = staticContainer.Visible;
        for (var i = 0; i < visible.Count;)
        {
            var thing = visible[i];
            // Tested before the update, so a dead object is released without another one. With
            // KeepRendererOnDeath it stays in the list and goes on being updated.
            if (thing.CurrentState == StationaryState.Dead && !thing.Options.HasFlag(StationaryRenderingOptions.KeepRendererOnDeath))
            {
                staticContainer.Release(thing);
                continue;
            }
            thing.Update(deltaTime);
            i++;
        }
    }

    void UpdateProjectiles(float deltaTime)
    {
        var visible = projectileContainer.Visible;
        for (var i = 0; i < visible.Count;)
        {
            var projectile = visible[i];
            projectile.Update(deltaTime);
            if (projectile.CurrentState != ProjectileState.Death)
            {
                i++;
                continue;
            }
            // Must precede the release, because the damage held back for this projectile is looked
            // up through it.
            ApplyCachedProjectileDamage(projectile);
            projectileContainer.Release(projectile);
        }
    }

    void UpdateSpells(float deltaTime)
    {
        var visible = spellContainer.Visible;
        for (var i = 0; i < visible.Count;)
        {
            visible[i].Update(deltaTime);
            if (visible[i].IsOver) spellContainer.Release(visible[i]);
            else i++;
        }
    }

    /// <summary>
    /// Falling heroes count too, which keeps one of them when several fall together. If two are in
    /// the destroy state, the count is 2 for the first, who is released, and then 1 for the second,
    /// who stays.
    /// </summary>
    bool IsLastHero(Character character) => character.IsHero && GetNumHeroes() == 1;

    /// <summary>Everything that waits happens now, and everybody gets to where he was going.</summary>
    void OnProcessPendingSimEventsImmediately()
    {
        // A step of 1000 brings every event with no more than that left to its end at once. The
        // call goes past OnUpdate, so it also works while the battle is paused.
        if (queuedEvents is not null) Update(1000);
    }

    void OnShowAllCharacters(bool show) => characterContainer.ContainerObject.SetActive(show);

    /// <summary>
    /// Repeated calls with the same value do no harm: an existing queue is kept, and a missing one
    /// is not ended twice. Events that were waiting when the preview began are lost, not shown
    /// afterwards.
    /// </summary>
    void OnPathPreviewToggled(bool on)
    {
        if (on)
        {
            queuedEvents?.DeInit();
            queuedEvents = null;
        }
        else if (queuedEvents is null)
        {
            queuedEvents = new(this);
            queuedEvents.Init();
        }
    }

    /// <summary>
    /// Acts at once instead of through the queue. Apart from stationary combatants, it concerns
    /// only spells of the defending team that name a trap effect and already have an object.
    /// </summary>
    void CombatantTargetSet(Combatant combatant)
    {
        if (queuedEvents is null) return;
        if (combatant.Type == CombatantType.Stationary) staticContainer.GetObject(combatant.Id)?.TargetSet(combatant);
        else if (combatant is { Rules: SpellRow { TrapEffect: { Length: > 0 } effect }, TeamId: Constants.DefenderTeamID }
            && spellContainer.GetObject(combatant.Id) is { } trap)
            CombatVFXManager.StartTrapVFX(combatant, effect, trap.RenderObject.Root.Transform, trap);
    }

    void ScaleCharacterRender(int combatantId)
    {
        // Multiplies the present scale, so the effect adds up: with a LeaderScale of 1.2, a second
        // call for the same character would give 1.44.
        if (characterContainer.GetObject(combatantId)?.RenderObject is { Render: { } model } leader)
            model.Transform.LocalScale *= leader.Look.LeaderScale;
    }

    void StartDelay(Combatant combatant, int turns)
    {
        if (turns > 0) characterContainer.GetObject(combatant.Id)?.SetDelayState(combatant, turns);
    }

    void OnRoomSelected(ZarnCore.FortressMap.IBuildItem room)
    {
        foreach (var thing in staticContainer.Visible) thing.RenderObject.RoomSelect(room);
    }

    void OnRoomDeSelected()
    {
        foreach (var thing in staticContainer.Visible) thing.RenderObject.ClearPreviewObject();
    }

    /// <summary>
    /// The flag has the opposite sense to the method's name: true hides the object, false shows it
    /// again.
    /// </summary>
    void SetRendererActive(Combatant combatant, bool disable) => GetSpawnedObject(combatant.Id)?.SetRenderActive(!disable);
}
