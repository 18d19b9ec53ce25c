using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient;

/// <summary>
/// The times and positions of the intro: the heroes appear outside the portal one after the other, then all walk in together.
/// </summary>
public static class IntroUtilities
{
    const int StandingDepth = 3 * AStarInterface.NodeDistance, Approach = 8 * AStarInterface.NodeDistance;

    /// <summary>Whether there is room for the intro: always outside battles, else only if the battle has one.</summary>
    public static bool UseIntroSpacing
    {
        get
        {
            var modes = GameModeStateMachineContainer.Instance?.StateMachine;
            return modes is not null
                && (modes.IsInState(typeof(GameModeDeserializeFortressSave))
                    || modes.IsInState(typeof(GameModeCombatToFortressTransition))
                    || modes.IsInState(typeof(GameModeYourFortressState)))
                || CombatMetadataComponent.Instance is { UseIntro: true };
        }
    }

    /// <summary>The seconds from the first hero's appearance to the fight.</summary>
    public static float TotalIntroTime => DelayPerCharacter + PathingTime + SpawnTime * (Tuning.Game.HeroesPerParty - 1);

    /// <summary>The distance between the portal and the place where the party appears.</summary>
    static float StartZoneOffest => Tuning.Client.AttackIntroOffset;

    /// <summary>One turn for every three units.</summary>
    internal static float PathingTime => StartZoneOffest * 0.25f / 3;

    /// <summary>The pause after the last hero has appeared.</summary>
    internal static float DelayPerCharacter => Tuning.Client.AttackIntroDelayPerCharacter;

    /// <summary>The time between two heroes.</summary>
    internal static float SpawnTime => Tuning.Client.AttackIntroSpawnTiming;

    /// <summary>1 for portals from which raiders walk to the right, else -1.</summary>
    internal static int DirectionOf(int portalIndex) => portalIndex % 2 == 0 ? 1 : -1;

    /// <summary>Where the party will stand, a little inside the portal.</summary>
    public static Int3 GetStartingSimPoint(IPortal portal)
    {
        var spawn = Nodes.ToSpawnPosition(portal);
        return UseIntroSpacing
            ? new(spawn.x + DirectionOf(PortalPlacementRegister.Instance.PortalIndex(portal)) * Approach, spawn.y, 0)
            : spawn;
    }

    public static Int3 GetStartingPoint(IPortal portal) => GetStartingPoint(portal, -1);

    public static Int3 GetStartingPoint(IPortal portal, int spawnIndex)
    {
        var spawn = Nodes.ToSpawnPosition(portal);
        return GetStartingPoint(
            new(spawn.x, spawn.y, StandingDepth), spawnIndex, DirectionOf(PortalPlacementRegister.Instance.PortalIndex(portal)));
    }

    /// <summary>-1 is the middle of the formation, other numbers are its places.</summary>
    public static Int3 GetStartingPoint(Int3 centre, int spawnIndex, int direction)
    {
        var x = centre.x - (int)(StartZoneOffest * direction);
        if (spawnIndex < 0) return new(x, centre.y, centre.z);
        var tuning = Tuning.Client;
        return new(
            x + direction * Shift(tuning.AttackIntroXSpacing, spawnIndex), centre.y + Shift(tuning.AttackIntroYSpacing, spawnIndex),
            StandingDepth + Shift(tuning.AttackIntroZSpacing, spawnIndex));
    }

    static int Shift(int[] shifts, int spawnIndex) => spawnIndex < shifts.Length ? shifts[spawnIndex] : 0;
}
