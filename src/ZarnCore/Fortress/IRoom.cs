using XnaGeometry;

namespace ZarnCore.FortressMap;

[Flags]
public enum RoomOptions
{
    SupportsRooms = 1,
    StairwellPlaceable = 2,

    /// <summary>The player may pick the room up, and it is raised or lowered when other rooms are moved.</summary>
    Selectable = 4,

    OpenRoof = 8,
    Removable = 16,
    Hidden = 32,
    Harvester = 64,

    /// <summary>A tall room with a second floor half way up.</summary>
    HasMiddleNavs = 128,

    /// <summary>When the room's heart is destroyed, its other objects stop working.</summary>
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
    RoomRow Rules { get; }
    bool SupportsRooms { get; }
    bool OpenRoof { get; }
    bool IsHarvester { get; }

    /// <summary>A stair room that exists only because of a hatch.</summary>
    bool TemporarilySupportingHatch { get; set; }

    /// <summary>In world units.</summary>
    Int3 CentrePoint { get; }

    Int2 ToNavNodeScaler { get; }

    /// <summary>The spells in the room, each with its offset from the room in cells.</summary>
    IReadOnlyDictionary<ISpell, Int2>? Children { get; }

    bool HasOptions(RoomOptions options);

    /// <summary>Makes the room's navigation, or moves it to the room's current position.</summary>
    void UpdateNavPosition();

    bool ContainsGridPos(Int2 pos);
    void AddChild(ISpell spell, Int2 offset);
    void RemoveChild(ISpell spell);
    void RemoveAllChildren();

    /// <summary>The end of the lane to which the guard with this index walks.</summary>
    Int3 GetPatrolPoint(int index, bool patrolingLeft);

    StatusEffectData CreatePatrolData(Combatant creator);
    void InitPatrolData();
    void ResetPatrolData();
}
