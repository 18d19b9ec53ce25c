using TolmCommon.Core;

namespace ZarnCore.FortressMap;

/// <summary>The grid description of this name is needed.</summary>
public sealed class LoadFortressGrid : StaticBaseEvent<LoadFortressGrid, string>;

/// <summary>Switches the grid to another of its unlock levels.</summary>
public sealed class UpdateFortressProgression : StaticBaseEvent<UpdateFortressProgression, int>;

public sealed class StartingFortressProgressionUpdate : StaticBaseEvent<StartingFortressProgressionUpdate>;

/// <summary>The grid has switched; the player level that its new unlock level asks for.</summary>
public sealed class UpdateFortressProgressionPlayerLevel : StaticBaseEvent<UpdateFortressProgressionPlayerLevel, int>;

/// <summary>Columns of a row, first and last included, that need ground to walk on.</summary>
public sealed class FortressMapTerrainRowPopulateEvent : GameEvent
{
    public int PosBeginX { get; set; }
    public int PosEndX { get; set; }
    public int PosY { get; set; }
}
