/*
 * Links each stair-making object of the battle with the nearest one above it in the same column,
 * using the same Connect step as stairwell rooms. Without a battle state nothing happens.
 */
namespace ZarnCore;

public sealed partial class AStarManager
{
    /// <summary>The greatest height of stairs that objects make, in rows.</summary>
    const int HighestObjectStairs = 2;

    /// <summary>Connects objects above each other that make stairs.</summary>
    public void SetupVerticalConnectionsForObjects()
    {
        if (Accessors.CombatSim?.State is not { } state) return;
        foreach (var combatant in state.Combatants)
            if (combatant.CreatesStairs) CreateVerticalConnections(combatant, state);
    }

    void CreateVerticalConnections(Combatant combatant, BaseSimState state)
    {
        var height = int.MaxValue;
        foreach (var other in state.Combatants)
        {
            // Only positive differences count, which leaves out the object itself.
            var rows = other.RoomGridPosition.y - combatant.RoomGridPosition.y;
            if (other.CreatesStairs && other.Position.x == combatant.Position.x && rows > 0) height = Math.Min(height, rows);
        }
        // Without a partner, height is still int.MaxValue and fails this test.
        if (height <= HighestObjectStairs) Connect(CombatLevelSetup.VerticalConnectionsFromPos(combatant.Position, height), false);
    }
}
