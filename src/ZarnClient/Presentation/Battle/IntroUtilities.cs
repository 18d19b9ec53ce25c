using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient;

/// <summary>When and where the raid party appears: outside at its portal, one hero after the other, then all walk in together.</summary>
public static class IntroUtilities
{
    const int StandingDepth = 3 * AStarInterface.NodeDistance, Approach = 8 * AStarInterface.NodeDistance;

    /// <summary>Fortresses at peace keep room for the entrance; battles do when they have one.</summary>
    public static bool UseIntroSpacing
    {
        get
        {
            var modes = GameModeStateMachineContainer.Instance?.StateMachine;
            return modes is not null && (modes.IsInState(typeof(GameModeDeserializeFortressSave)) || modes.IsInState(typeof(GameModeCombatToFortressTransition))
                || modes.IsInState(typeof(GameModeYourFortressState))) || CombatMetadataComponent.Instance is { UseIntro: true };
        }
    }

    /// <summary>Seconds from the first hero's entrance to the fight.</summary>
    public static float TotalIntroTime => DelayPerCharacter + PathingTime + SpawnTime * (GameTuningDataFacade.Instance.GetIntValue("raidPartyHeroCount") - 1);

    /// <summary>How far outside the portal the party appears.</summary>
    static float StartZoneOffest => Tuning.GetFloatValue("attackIntroOffset");

    /// <summary>A turn for every three units.</summary>
    internal static float PathingTime => StartZoneOffest * 0.25f / 3;

    /// <summary>The rest after the last hero has appeared.</summary>
    internal static float DelayPerCharacter => Tuning.GetFloatValue("attackIntroDelayPerCharacter");

    /// <summary>Between one hero and the next.</summary>
    internal static float SpawnTime => Tuning.GetFloatValue("attackIntroSpawnTiming");

    static ClientGameTuningDataFacade Tuning => ClientGameTuningDataFacade.Instance;

    /// <summary>1 for portals whose raiders walk to the right, -1 for the others.</summary>
    internal static int DirectionOf(int portalIndex) => portalIndex % 2 == 0 ? 1 : -1;

    /// <summary>Where the party will stand, a little way inside.</summary>
    public static Int3 GetStartingSimPoint(IPortal portal)
    {
        var spawn = Nodes.ToSpawnPosition(portal);
        return UseIntroSpacing ? new(spawn.x + DirectionOf(PortalPlacementRegister.Instance.PortalIndex(portal)) * Approach, spawn.y, 0) : spawn;
    }

    public static Int3 GetStartingPoint(IPortal portal) => GetStartingPoint(portal, -1);

    public static Int3 GetStartingPoint(IPortal portal, int spawnIndex)
    {
        var spawn = Nodes.ToSpawnPosition(portal);
        return GetStartingPoint(new(spawn.x, spawn.y, StandingDepth), spawnIndex, DirectionOf(PortalPlacementRegister.Instance.PortalIndex(portal)));
    }

    /// <summary>-1 is the middle of the formation, other numbers are the places in it.</summary>
    public static Int3 GetStartingPoint(Int3 centre, int spawnIndex, int direction)
    {
        var x = centre.x - (int)(StartZoneOffest * direction);
        if (spawnIndex < 0) return new(x, centre.y, centre.z);
        return new(
            x + direction * Shift("attackIntroXSpacing", spawnIndex), centre.y + Shift("attackIntroYSpacing", spawnIndex),
            StandingDepth + Shift("attackIntroZSpacing", spawnIndex));
    }

    static int Shift(string spacing, int spawnIndex) => Tuning.GetIntArrayValue(spacing) is { } shifts && spawnIndex < shifts.Length ? shifts[spawnIndex] : 0;
}
