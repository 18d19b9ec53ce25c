/*
 * Gives new combatants an object from the pool of their type, and lets the heroes walk in before
 * the battle. CreateRenderer chooses by type, and the Create methods add the health bar, attach
 * the object to its room outside battles and tell the card trail. Figures of the intro are taken
 * from the same pool before they have a combatant, and keep the Id 0 until IntroFigureOf finds
 * them for a hero with the same rules. The intro therefore has to start before the heroes are
 * created, or they get second figures.
 */
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

public sealed partial class CombatRenderer
{
    /// <summary>Shows a new combatant, if the pool has an object left.</summary>
    internal void CreateRenderer(Combatant combatant)
    {
        // Nothing is taken from the pools while the app quits or resets, nor for combatants that
        // exist only in the simulation.
        if (combatant.SimOnly || AppState.Instance.OnQuitting || AppResetStateController.IsDeinit) return;
        switch (combatant.Type)
        {
            case CombatantType.Stationary: Create(combatant, staticContainer.Take()); break;
            case CombatantType.Projectile: projectileContainer.Take()?.Init(combatant); break;
            case CombatantType.Character: Create(combatant, IntroFigureOf(combatant) ?? characterContainer.Take()); break;
            case CombatantType.Spell: spellContainer.Take()?.Init(combatant); break;
        }
        // Doesn't depend on the pool: the throne room is remembered even if no object was left to
        // show its objective.
        if (combatant is { IsObjective: true, OwningBuildItem: IRoom room }) endGame.ThroneRoom = room;
    }

    /// <summary>Null outside battles.</summary>
    public HealthBar? GetHealthBar(Combatant combatant) => healthBarPools?.GetHealthBar(combatant);

    public void ReleaseHealthBar(HealthBar healthBar) => healthBarPools?.Release(healthBar);

    void Create(Combatant combatant, StationaryObject? thing)
    {
        if (thing is null) return;
        // No health bar is even asked for when the look of the object says it has none.
        var hidesHealth = combatant.Rules is ObjectRow { Look.HasNoHealthBar: true };
        thing.Init(combatant, hidesHealth ? null : GetHealthBar(combatant));
        SetupObjectForOutsideCombat(combatant, thing);
        cardTrail.Call(thing);
    }

    void Create(Combatant combatant, Character? character)
    {
        if (character is null) return;
        character.Init(combatant, GetHealthBar(combatant));
        // The counterpart of the message that ReleaseImmediately sends when a followed hero goes.
        if (character.RenderObject.IsFollowed) CombatRendererEventsHeroCreated.SendMessage(combatant.Id);
        SetupObjectForOutsideCombat(combatant, character);
        if (combatant.OwnerId != 0) character.PlaySpawnVFX();
        cardTrail.Call(character);
    }

    /// <summary>Returns the object of a hero who has already walked in during the intro, and is nobody's yet.</summary>
    Character? IntroFigureOf(Combatant combatant) =>
        combatant.IsHero
            ? characterContainer.Visible.Find(character =>
                character.RenderObject is { Id: 0 } model && model.Rules.Id == combatant.Rules.Id)
            : null;

    /// <summary>Outside battles all combatants belong to a room or hatch and move with it.</summary>
    void SetupObjectForOutsideCombat(Combatant combatant, BaseObject shown)
    {
        if (isInCombat) return;
        var root = shown.RenderObject.Root.Transform;
        if (combatant is StationaryCombatant { IsHatch: true })
        {
            if (combatant.OwningBuildItem is not IHatch hatch || HatchesRenderer.Instance?.GetRenderObjectFor(hatch) is not { } inFloor)
                return;
            inFloor.ParentCombatRendererType(root);
            // Set after the hatch has taken the root, because a local position counts from the
            // parent.
            root.LocalPosition = HatchRenderObject.CalculateStationaryCombatantOffset(hatch);
        }
        else if (Grid.Instance.CellVerified(combatant.RoomGridPosition)?.Room is { } room)
            RoomsRenderer.Instance?.GetRenderObjectFor(room)?.ParentCombatRendererType(root);
    }

    /// <summary>The heroes appear at the portal in the order of their range, and walk to the places where they begin the battle.</summary>
    internal void StartIntroSequence(RaidParty party, int portalIndex)
    {
        if (PortalPlacementRegister.Instance.PortalByIndex(portalIndex) is not { } portal) return;
        List<Card> heroes = [];
        List<XnaGeometry.Int3> places = [];
        // Fills both lists in step, so that heroes[i] walks to places[i].
        CombatUtilities.SortedHeroesByRange(party, heroes, places);
        var spawn = ZarnCore.FortressMap.GridSpaceConvertor.ToSpawnPosition(portal);
        var direction = IntroUtilities.DirectionOf(portalIndex);
        var slots = Tuning.Game.HeroesPerParty;
        // A party that isn't full leaves the first slot empty. With 3 slots, 2 heroes take slots 1
        // and 2, and a single hero takes slot 1; 3 heroes take 0 to 2.
        var first = heroes.Count < slots ? 1 : 0;
        for (var i = 0; i < heroes.Count; i++)
        {
            var start = IntroUtilities.GetStartingPoint(spawn, i + first, direction);
            CreateIntroRenderer(heroes[i], start, spawn + places[i] * (short)direction, i + first, slots);
        }
        CombatVFXManager.Instance.ShowAt("Prop_GrandstandInitialPortal", IntroUtilities.GetStartingPoint(portal), direction);
    }

    void CreateIntroRenderer(
        Card card, System.Numerics.Vector3 start, System.Numerics.Vector3 end, int spawnIndex, int totalSpawns)
    {
        if (characterContainer.Take() is not { } hero) return;
        hero.InitIntro(Tables.Characters[card.TargetId], card.Level);
        // Counts the slots and not the heroes, so the intro lasts equally long for a small party.
        // With 3 slots the delay is twice SpawnTime plus DelayPerCharacter. It is the same for all
        // heroes; only the moment of appearing, SpawnTime * spawnIndex, differs between them.
        var totalDelay = IntroUtilities.SpawnTime * (totalSpawns - 1) + IntroUtilities.DelayPerCharacter;
        hero.StartIntroSequence(
            start, end,
            IntroUtilities.SpawnTime * spawnIndex,
            IntroUtilities.PathingTime + totalDelay + CombatRendererConstants.SecondsPerTurn,
            totalDelay);
    }

    internal void EndIntroSequence()
    {
        // Goes through all visible characters, not just those of the intro.
        foreach (var character in characterContainer.Visible) character.GoToIdle();
    }
}
