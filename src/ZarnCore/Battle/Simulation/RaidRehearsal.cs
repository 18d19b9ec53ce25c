/*
 * Runs a trial raid inside the live simulation and records the raider's path. Begin freezes
 * whoever isn't an obstacle and starts listening, Send puts the raider in at a portal, and while
 * turns run OnMoved fills the way and OnRemoved notes what he breaks. End undoes it: it removes
 * the raider, thaws the frozen, heals the obstacles and recreates the broken ones. The calls must
 * come in that order, and the way can still be read after End.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>
/// Sends an invisible raider through the player's own fortress, to see which way he takes because of gates and hatches. Meanwhile everybody
/// else stands still and can neither be seen nor be hit. Afterwards all is as it was.
/// </summary>
public sealed class RaidRehearsal
{
    /// <summary>
    /// What was destroyed since Begin, with the id of the combatant that its damage was passed on
    /// to, or InvalidId if there was no such link.
    /// </summary>
    readonly List<(CombatantInfo Info, int Heart)> broken = new(16);
    readonly List<Int3> way = new(128);
    Combatant? raider;

    /// <summary>Where the raider has been.</summary>
    public IReadOnlyList<Int3> Way => way;

    /// <summary>He strikes what raiders come for.</summary>
    public bool HasArrived => raider is { IsExecutingAbility: true, TargetCombatant.IsObjective: true };

    static SimBase Sim => Accessors.Sim!;

    /// <summary>Everybody stops except for what stands in the way.</summary>
    public void Begin()
    {
        foreach (var combatant in Sim.State.Combatants)
            if (!StandsInTheWay(combatant)) Freeze(combatant);
        CombatEventsCombatantMoved.AddListener(this, OnMoved);
        CombatEventsCombatantRemoved.AddListener(this, OnRemoved);
    }

    public void Send(IPortal from)
    {
        // Cleared here and not in End, so that the last way stays readable until the next raider
        // is sent.
        way.Clear();
        raider = CombatEvents.CreateCombatant(new()
        {
            Id = Sim.CombatantFactory.NewId(),
            Level = 1,
            TeamId = Constants.AttackerTeamID,
            Rules = Tables.Characters[Constants.PathPreviewID],
            Node = AStarInterface.GetClosestNavigableNode(GridSpaceConvertor.ToSpawnPosition(from)),
            SimOnly = true,
        });
    }

    public void End()
    {
        // Listening ends first, so that removing the raider and recreating what was broken aren't
        // recorded.
        Listening.End(this);
        if (raider is not null) CombatEvents.Remove(raider);
        raider = null;
        foreach (var combatant in Sim.State.Combatants)
        {
            // The Disabled status marks who was frozen. Obstacles were left active and could be
            // damaged, so they get full health instead.
            if (combatant.CombatStats.HasStatus(StatusBehaviorID.Disabled)) Thaw(combatant);
            else if (StandsInTheWay(combatant)) combatant.CombatStats.Health = combatant.CombatStats.MaxHealth;
        }
        // Recreated under their former ids. The damage link is restored only if the protector is
        // found.
        foreach (var (info, heart) in broken)
            if (CombatEvents.CreateCombatant(info) is { } again && CombatUtilities.GetCombatantFromId(heart) is { } protector)
                CombatLevelSetup.LinkDamage(again, protector);
        broken.Clear();
    }

    static bool StandsInTheWay(Combatant combatant) => combatant.Rules is ObjectRow { StandsInTheWay: true };

    static void Freeze(Combatant combatant)
    {
        if (!combatant.IsActive) return;
        Sim.StatusEffectManager.CreateSimpleStatusEffect(combatant.Id, combatant, StatusBehaviorID.Disabled, 0, 0);
        combatant.CombatStats.Status.ApplyBody(BodyStatus.Shield, 1);
        // Objectives stay visible because HasArrived waits until the raider targets one.
        if (!combatant.IsObjective) combatant.CombatStats.Status.ApplyBody(BodyStatus.Stealth, 1);
        (combatant as CombatCharacter)?.SetNodeOccupation(false);
    }

    static void Thaw(Combatant combatant)
    {
        // Must mirror Freeze step by step: the body statuses are changed by +1 there and by -1
        // here, which leaves amounts from other causes intact.
        CombatEvents.RemoveStatusEffect(combatant, StatusBehaviorID.Disabled);
        combatant.CombatStats.Status.ApplyBody(BodyStatus.Shield, -1);
        if (!combatant.IsObjective) combatant.CombatStats.Status.ApplyBody(BodyStatus.Stealth, -1);
        (combatant as CombatCharacter)?.SetNodeOccupation(true);
    }

    void OnMoved(Combatant combatant, Int3 to, SpecialMovementType movement, bool forced)
    {
        if (combatant == raider) way.Add(to);
    }

    void OnRemoved(Combatant combatant)
    {
        if (combatant.OwningBuildItem is null) return;
        // The link is read now, while the effect can still be found on the combatant.
        var link = combatant.CombatStats.EffectFromID(StatusBehaviorID.DamageTransfer);
        broken.Add((new()
        {
            Id = combatant.Id,
            Level = combatant.Level,
            DisplayLevel = combatant.DisplayLevel,
            OwningBuildItem = combatant.OwningBuildItem,
            TeamId = combatant.TeamId,
            Rules = combatant.Rules,
            Node = combatant.Node,
            RoomGridPosition = combatant.RoomGridPosition,
        }, link?.CreatorId ?? CombatantFactory.InvalidId));
    }
}
