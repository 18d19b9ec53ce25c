using XnaGeometry;

namespace ZarnCore.FortressMap;

[Flags]
public enum RoomOptions
{
    SupportsRooms = 1,
    StairwellPlaceable = 2,

    /// <summary>The player may pick the room up, and other rooms may lift it or let it drop.</summary>
    Selectable = 4,

    OpenRoof = 8,
    Removable = 16,
    Hidden = 32,
    Harvester = 64,

    /// <summary>A tall room with a second floor half way up.</summary>
    HasMiddleNavs = 128,

    /// <summary>When the room's heart falls, its other objects fall silent.</summary>
    LinkCombatantsToHeart = 256,

    /// <summary>The room's other objects pass their damage on to its heart.</summary>
    NonHeartAsSecondaryTarget = 512,

    HasLeader = 1024,
    NoNav = 2048,
    OpenFloor = 4096,
    SkinAsClosed = 8192,
}

public interface IRoom : IBuildItem
{
    bool SupportsRooms { get; }
    bool OpenRoof { get; }
    bool IsHarvester { get; }
    RoomOptions Options { get; }

    /// <summary>A stair room that is only there because a hatch stands on its flight.</summary>
    bool TemporarilySupportingHatch { get; set; }

    /// <summary>In world units.</summary>
    Int3 CentrePoint { get; }

    Int2 ToNavNodeScaler { get; }

    /// <summary>The spells in the room, each with its offset from the room in cells.</summary>
    IReadOnlyDictionary<ISpell, Int2>? Children { get; }

    bool HasOptions(RoomOptions options);

    /// <summary>Makes the room's navigation graphs, or moves them to where the room now stands.</summary>
    void UpdateNavPosition();

    bool ContainsGridPos(Int2 pos);
    void AddChild(ISpell spell, Int2 offset);
    void RemoveChild(ISpell spell);
    void RemoveAllChildren();

    /// <summary>The end of the lane that the guard in this patrol slot walks to.</summary>
    Int3 GetPatrolPoint(int index, bool patrolingLeft);

    StatusEffectData CreatePatrolData(Combatant creator);
    void InitPatrolData();
    void ResetPatrolData();
}
