/*
 * Turns the placed rooms, hatches and spells into combatants of the defending team. For a room the
 * objects come first, then an anchor if a patrol lacks a heart, then the leader and the guards;
 * for a whole level the hatches and spells follow after the last room. An id is taken when a
 * combatant's info is made, so a step added in between shifts the later ids. Accessors.Sim must be
 * set beforehand, and AStarManager too for a whole level. Creation may give null, and the code
 * here then goes on without that combatant.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>
/// Creates all combatants of a fortress. They get ids in order, so the order must be the same in every battle for this fortress.
/// </summary>
public static partial class CombatLevelSetup
{
    const int AllDamage = 100;

    static SimBase Sim => Accessors.Sim!;

    public static void AddStartingCombatantsFromLevel()
    {
        CreateCombatantsFromRooms();
        CreateIndependentItems();
        Accessors.AStarManager!.SetupVerticalConnectionsForObjects();
    }

    public static void CreateCombatantsFromRooms()
    {
        foreach (var room in RoomPlacementRegister.Instance) CreateCombatantsForRoom(room);
    }

    public static void CreateIndependentItems()
    {
        foreach (var hatch in HatchPlacementRegister.Instance) CreateHatchCombatant(hatch);
        foreach (var spell in SpellPlacementRegister.Instance) CreateSpellCombatant(spell);
    }

    /// <summary>
    /// Takes a room or a hatch; another kind of item fails the cast.
    /// </summary>
    public static void CreateCombatantsForBuildItem(IBuildItem item)
    {
        if (item is IRoom room) CreateCombatantsForRoom(room);
        else CreateHatchCombatant((IHatch)item);
    }

    public static void CreateCombatantsForRoom(IRoom room)
    {
        var root = CalculateRootNavPositionOfRoom(room);
        // The inner call is evaluated first, so the objects have their ids before the troops,
        // which need the heart.
        CreateTroopsForRoom(room, root, CreateStationaryCombatantsForRoom(room, root));
    }

    /// <summary>Returns the room's heart. In some rooms the other objects pass their damage on to it.</summary>
    public static StationaryCombatant? CreateStationaryCombatantsForRoom(IRoom room, Int3 root)
    {
        StationaryCombatant? heart = null;
        var others = new List<Combatant>();
        foreach (var (thing, offset) in room.Rules.Objects)
        {
            if (CreateStationaryObject(room, thing, root + offset * AStarInterface.NodeDistance) is not { } created) continue;
            if (created.IsRoomHeart) heart = (StationaryCombatant)created;
            else others.Add(created);
        }
        // Linked after the loop, since the heart may come after other objects in the list. Without
        // a heart nothing is linked; with several, the last one takes the damage.
        if (heart is not null && room.HasOptions(RoomOptions.NonHeartAsSecondaryTarget))
            foreach (var other in others) LinkDamage(other, heart);
        return heart;
    }

    /// <summary>Creates the objects again that the room has lost.</summary>
    [Offered]
    public static void RestoreStationaryCombatantsForRoom(IRoom room)
    {
        var root = CalculateRootNavPositionOfRoom(room);
        foreach (var (thing, offset) in room.Rules.Objects)
        {
            var place = root + offset * AStarInterface.NodeDistance;
            // The node is compared too, so that two equal objects on different nodes of a room are
            // told apart: if one is lost, that one alone is made again.
            var node = AStarInterface.GetClosestNavigableNode(place);
            if (!Sim.State.Combatants.Exists(IsThere)) CreateStationaryObject(room, thing, place);

            bool IsThere(Combatant other) =>
                other is StationaryCombatant && other.OwningBuildItem == room && other.Rules.Id == thing.Id && other.Node == node;
        }
    }

    public static StationaryCombatant? GetHeart(IRoom room) =>
        Sim.State.Defenders.Find(combatant => combatant.IsRoomHeart && combatant.OwningBuildItem == room) as StationaryCombatant;

    /// <summary>Guards walk about the room's heart, or about an invisible object if it has none.</summary>
    public static void CreateTroopsForRoom(IRoom room, Int3 root, StationaryCombatant? heart)
    {
        var rules = room.Rules;
        // -1 stands for no leader: outside the kingdoms, in a room without the option, or without
        // a current kingdom battle.
        var leaderId = KingdomsStateContainer.IsInKingdoms && room.HasOptions(RoomOptions.HasLeader)
            ? KingdomBattleInfo.Current?.OutpostLeaderId ?? -1
            : -1;
        // Leaves before an anchor is made, so a room without troops doesn't use up an id for it.
        if (rules.GuardIds.Length == 0 && leaderId == -1) return;

        var halfWidth = room.GridSize.x * GridSpaceConvertor.RoomCellToNavNodeScaler.x * AStarInterface.NodeDistance / 2;
        var spawnPoint = root + new Int3(halfWidth, 0, 2);
        // Without a patrol centre may be null, which does no harm because it is read just for the
        // patrol status.
        var centre = rules.HasPatrol ? heart ?? CreatePatrolAnchor(room, spawnPoint) : heart;

        if (leaderId != -1 && CreateTroop(leaderId, room.Level) is { } leader) ScaleCharacter.SendMessage(leader.Id);
        foreach (var guard in rules.GuardIds) CreateTroop(guard, room.Level + rules.GuardLevels);

        Combatant? CreateTroop(int characterId, int level)
        {
            var character = Tables.Characters[characterId];
            // Looked up for each troop after the one before was created, so that the search can
            // take that one into account. There must be a free node, as reading the position of a
            // null node throws.
            var node = AStarInterface.GetClosestUnoccipiedNode(spawnPoint, character.IsFlying);
            // The troop's level replaces the room's, while DisplayLevel stays that of the room.
            var troop = CombatEvents.CreateCombatant(
                InfoOf(room, character, node) with { Level = level, TargetPosition = node!.Position });
            if (troop is not null && rules.HasPatrol && centre is not null)
                Sim.StatusEffectManager.CreateStatusEffect(troop, room.CreatePatrolData(centre));
            return troop;
        }
    }

    public static void CreateHatchCombatant(IHatch hatch) =>
        CreateStationaryCombatantHelper(hatch, hatch.Object, AStarInterface.GetClosestNavigableNode(hatch.CombatPos));

    /// <summary>
    /// Sets no owning build item, so searches by OwningBuildItem, such as GetHeart, don't find a
    /// spell under its placement.
    /// </summary>
    public static void CreateSpellCombatant(ISpell spell) => CombatEvents.CreateCombatant(new()
    {
        Id = Sim.CombatantFactory.NewId(),
        Level = spell.Level,
        DisplayLevel = CardUtilities.GetDisplayLevel(spell),
        TeamId = Constants.DefenderTeamID,
        Rules = spell.Rules,
        Node = AStarInterface.GetClosestNavigableNode(spell.CombatPos),
    });

    public static Combatant? CreateStationaryCombatantHelper(IBuildItem item, ObjectRow thing, GraphNode? node)
    {
        var created = CombatEvents.CreateCombatant(InfoOf(item, thing, node));
        // The guild's damage comes from the present profile and not from a recording, so a replay
        // leaves the health as created.
        if (created is { IsBoss: true } && CombatMetadataComponent.Instance is { IsReplay: false, KingdomBattleInfo: { } target })
            SetBossHealth(target, created);
        return created;
    }

    /// <summary>A gatekeeper begins with the damage that the guild has already done to him.</summary>
    public static void SetBossHealth(KingdomBattleInfo target, Combatant boss)
    {
        if (!target.IsGateKeeper) return;
        var second = target.AttackType == KingdomBattleInfo.KingdomAttackType.GateKeeper2;
        var full = (second ? Tuning.GateKeepers.Second : Tuning.GateKeepers.First).Health;
        // Without a profile, or with a guild whose hash is null or empty, the damage is 0 and the
        // boss starts at full health.
        var guild = LocalPlayer.Instance?.Profile?.Guild is { Hash: not (null or "") } member ? member : null;
        var damage = (second ? guild?.GateKeeper2 : guild?.GateKeeper1)?.Damage ?? 0;
        // With a full health of 1000 and 300 damage, MaxHealth is 1000 and Health 700.
        boss.CombatStats.MaxHealth = full;
        boss.CombatStats.Health = full - damage;
        BossCombatantCreated.SendMessage(full, full - damage);
    }

    static Combatant? CreateStationaryObject(IRoom room, ObjectRow thing, Int3 place) =>
        CreateStationaryCombatantHelper(room, thing, AStarInterface.GetClosestNavigableNode(place));

    /// <summary>
    /// The anchor is a combatant like the others: it takes an id, belongs to the defenders and has
    /// the room as its owner.
    /// </summary>
    static Combatant? CreatePatrolAnchor(IRoom room, Int3 spawnPoint)
    {
        var anchor = Tables.Objects[Constants.GuardCenterID];
        return CombatEvents.CreateCombatant(
            InfoOf(room, anchor, AStarInterface.GetClosestNavigableNode(spawnPoint)) with
            {
                Level = 0,
                DisplayLevel = 0,
            });
    }

    /// <summary>Damage to the one hits the heart of its room instead.</summary>
    internal static void LinkDamage(Combatant other, Combatant heart)
    {
        // The status lies on the object and names the heart as its creator, which ties the two
        // together. If there is no data object to fill, the object stays unlinked. AddFromRoom
        // lists the transfer ability for rooms with the same option.
        if (Sim.StatusEffectManager.NewDataObject() is not { } link) return;
        link.StatusType = StatusBehaviorID.DamageTransfer;
        link.CreatorId = heart.Id;
        link.CreatorTeamId = Constants.DefenderTeamID;
        link.UserData = AllDamage;
        link.UserData2 = 1;
        link.InitialDuration = -1;
        CombatEvents.CreateStatusEffect(other, link);
    }

    /// <summary>
    /// Takes a new id at each call, even if creation then fails, so call it once for each
    /// combatant. Changes made by with keep that id.
    /// </summary>
    static CombatantInfo InfoOf(IBuildItem item, ICombatantRow rules, GraphNode? node) => new()
    {
        Id = Sim.CombatantFactory.NewId(),
        Level = item.Level,
        DisplayLevel = CardUtilities.GetDisplayLevel(item),
        OwningBuildItem = item,
        TeamId = Constants.DefenderTeamID,
        Rules = rules,
        Node = node,
        RoomGridPosition = item.GridPos,
    };
}
