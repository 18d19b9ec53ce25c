using TolmCommon.Core;

namespace ZarnCore.FortressMap;

/// <summary>Requests the grid description of this name.</summary>
public sealed class LoadFortressGrid : StaticBaseEvent<LoadFortressGrid, string>;

/// <summary>Changes the unlock level of the grid.</summary>
public sealed class UpdateFortressProgression : StaticBaseEvent<UpdateFortressProgression, int>;

public sealed class StartingFortressProgressionUpdate : StaticBaseEvent<StartingFortressProgressionUpdate>;

/// <summary>The unlock level of the grid has changed. The argument is the player level that it needs.</summary>
public sealed class UpdateFortressProgressionPlayerLevel : StaticBaseEvent<UpdateFortressProgressionPlayerLevel, int>;

/// <summary>The first and last column of a row that need a floor on the ground.</summary>
public sealed class FortressMapTerrainRowPopulateEvent : GameEvent
{
    public int PosBeginX { get; set; }
    public int PosEndX { get; set; }
    public int PosY { get; set; }
}
