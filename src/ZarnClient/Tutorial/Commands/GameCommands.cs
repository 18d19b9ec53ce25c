/*
 * Lets the tutorial start battles, interfere in a running one and place items in the fortress.
 * Each command does its work at once in Do and waits for nothing. Characters and rooms are looked
 * up by id through FTUEBattle when the command runs, and the action is left out if the lookup
 * finds nothing. Commands that change the course of a battle also send MarkInvalidReplay.
 */
using System.Numerics;
using TolmCommon.Client.FirstTimeUserExperience;
using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>
/// Type decides how the two values are read. Attack ignores both, Defend takes a challenge and a
/// portal index, and Campaign needs a chapter and level that exist together: 2 and 5 look up level
/// 5 of chapter 2.
/// </summary>
public sealed class FTUECommandStartBattle : FTUEImmediateCommand
{
    public enum BattleType { Campaign, Attack, Defend }

    public BattleType Type { get; set; }

    /// <summary>The id of the chapter or the challenge.</summary>
    public int IntValue0 { get; set; }

    /// <summary>The id of the level, or the index of the portal.</summary>
    public int IntValue1 { get; set; }

    protected override void Do()
    {
        if (Type == BattleType.Attack) CombatEntryEventStartAttackBattle.SendMessage();
        else if (Type == BattleType.Defend) CombatEntryEventStartDefensiveBattle.SendMessage(Tables.Challenges[IntValue0], IntValue1);
        else if (Type == BattleType.Campaign)
            CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Find(IntValue0, IntValue1)!);
    }
}

public sealed class FTUECommandStunCharacter : FTUEImmediateCommand
{
    public int Id { get; set; }
    public int TurnCount { get; set; }

    protected override void Do()
    {
        if (FTUEBattle.FindCharacter(Id) is { } character)
            ZarnCore.Accessors.CombatSim!.StatusEffectManager.CreateSimpleStatusEffect(Id, character, StatusBehaviorID.Stun, TurnCount, 0);
        // Sent whether or not the character was found.
        MarkInvalidReplay.SendMessage();
    }
}

/// <summary>
/// Moves an attacker to a free node near a computed position. If the hero, the reference or a free
/// node is missing, it returns before anything is changed and the replay stays valid.
/// </summary>
public sealed class FTUECommandTeleportCharacter : FTUEImmediateCommand
{
    public enum TeleportMode { NodePosition, SelfOffset, AttackerOffset, CombatantOffset, RoomOffset }

    public int Id { get; set; }
    public TeleportMode Mode { get; set; }

    /// <summary>The character or room that the offset is relative to.</summary>
    public int TargetId { get; set; }

    public Int3 TargetOffset { get; set; }

    protected override void Do()
    {
        if (FTUEBattle.FindAttacker(Id) is not { } hero) return;
        // NodePosition starts from zero, so TargetOffset is then the position itself. With a hero
        // at (4, 2, 0) and an offset of (1, 0, 0), SelfOffset searches around (5, 2, 0), but
        // NodePosition around (1, 0, 0). Null means that the reference wasn't found.
        Int3? from = Mode switch
        {
            TeleportMode.NodePosition => default(Int3),
            TeleportMode.SelfOffset => hero.Position,
            TeleportMode.AttackerOffset => FTUEBattle.FindAttacker(TargetId)?.Position,
            TeleportMode.CombatantOffset => FTUEBattle.FindCharacter(TargetId)?.Position,
            TeleportMode.RoomOffset when FTUEBattle.FindRoom(TargetId) is { } room => new Int3(room.NavNodePos.x, room.NavNodePos.y, 0),
            _ => null,
        };
        // The hero may land beside the wanted position, because the closest unoccupied node is
        // taken. Whether he flies is part of the search.
        if (from is not { } start || AStarInterface.GetClosestUnoccipiedNode(start + TargetOffset, hero.IsFlying) is not { } node) return;
        CombatEvents.Move(hero, node, SpecialMovementType.Teleport, false);
        hero.ResetTarget(true);
        hero.Reset();
        MarkInvalidReplay.SendMessage();
    }
}

public sealed class FTUECommandTriggerVfx : FTUEImmediateCommand
{
    public enum TargetingMode { Room, Character }

    public TargetingMode Mode { get; set; }
    public string VfxId { get; set; } = "";
    public int TargetId { get; set; }
    public Vector3 TargetOffset { get; set; }

    protected override void Do()
    {
        // Finds the transform that the effect is attached to. A character can exist in the battle
        // without a spawned object; parent is then null and no effect is created.
        var parent = Mode switch
        {
            TargetingMode.Room when FTUEBattle.FindRoom(TargetId) is { } room => BuildItemUtilities.GetRootModelTransform(room),
            TargetingMode.Character when FTUEBattle.FindCharacter(TargetId) is { } character =>
                Accessors.CombatRenderer?.GetSpawnedObject(character.Id)?.RenderObject.Root.Transform,
            _ => null,
        };
        if (parent is not null) CombatVFXManager.Instance?.CreateFiniteVFX(VfxId, parent, TargetOffset, null, VFX.VFXType.FTUE);
    }
}

/// <summary>Adds an item to the fortress.</summary>
public sealed class FTUECommandCreateBuildItem : FTUEImmediateCommand
{
    public int CardId { get; set; }
    public Int2 GridPos { get; set; }

    protected override void Do()
    {
        // The player must own the card, since the type, target and level of the item are taken
        // from his copy. Without it nothing is built.
        if (LocalPlayer.LocalProfile.PlayerCards.Find(card => card.CardId == CardId) is not { } owned) return;
        // The factory may return null, and then there is nothing to place.
        BuildItemFactory.CreateBuildItem(CardUtilities.GetBuildItemType(owned.CardType, owned.TargetId), owned.TargetId, owned.Level)
            ?.SetGridPosition(GridPos, false);
    }
}
